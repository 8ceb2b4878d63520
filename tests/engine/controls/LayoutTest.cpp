/*
 * Checks sizes and positions after layout: boxes with rows, columns and tiles, backgrounds, panels
 * and wrapping labels. Most tests build a small tree on the stage, change it, call stage.layOut()
 * and read where things stand, since a change to one control reaches its neighbours by way of that
 * pass. Some sizes are read without the pass, straight after the setter. Expected numbers are sums
 * of child sizes, gaps and paddings, so a changed child size or padding means working them out
 * again.
 */
#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/controls/Box.h"
#include "engine/controls/Label.h"
#include "engine/controls/Panel.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{

// The loop is declared first, so it is built before the stage and destroyed after it.
struct LayoutTest : testing::Test {
    Loop loop;
    Stage stage;
};

// An image that knows its size only once it has been loaded.
struct LatePicture : Control {
    void arrive(Point size)
    {
        // The size is stored before the change is announced, so that whoever measures in answer
        // gets the new one.
        _size = size;
        sizeChanged();
    }
    Point measure() const override { return _size; }

private:
    Point _size;
};

}

TEST_F(LayoutTest, PlacesChildrenAndTakesTheSizeTheyNeed)
{
    // Left, top, right and bottom. The plain row is thus 10 + 40 + 5 + 20 + 5 + 20 + 30 = 130 wide
    // and 20 + 30 + 40 = 90 high.
    const Padding rim{10, 20, 30, 40};
    // In the centred row 101 - 80 leaves 21, half of it is 10.5, and the first child stands at 11.
    // A row too long for its box starts at 0 even when aligned to the right, where 60 - 80 would
    // give -20. The column at the foot ends at 160 - 40 = 120 and is 60 high, so it starts at 60.
    const struct {
        const char* what;
        Layout layout;
        Point size; // 0: as the children need
        const char* places;
        Point expected;
    } cases[] = {
        // The children: 40 by 10, 20 by 30, 20 by 20.
        {"row", {.kind = Layout::ROW, .gap = 5, .padding = rim}, {}, "10,20 55,20 80,20", {130, 90}},
        {"row, centred",
         {.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE},
         {101, 51}, // positions are whole points, or images would be blurred
         "11,21 51,11 71,16",
         {101, 51}},
        {"row, too long", {.kind = Layout::ROW, .align = Align::RIGHT}, {60, 30}, "0,0 40,0 60,0", {60, 30}},
        {"column", {.kind = Layout::COLUMN, .gap = 5, .align = Align::RIGHT}, {}, "0,0 20,15 20,50", {40, 70}},
        {"column, at the foot",
         {.kind = Layout::COLUMN, .padding = rim, .valign = VAlign::BOTTOM},
         {100, 160},
         "10,60 10,70 10,100",
         {100, 160}},
        {"rows of tiles", {.kind = Layout::TILED_ROWS, .gap = 10, .rowGap = 0}, {90, 0}, "0,0 50,0 0,30", {90, 60}},
        {"rows of two tiles, in the middle",
         {.kind = Layout::TILED_ROWS, .align = Align::CENTRE, .perLine = 2},
         {200, 60},
         "60,0 110,0 70,30",
         {200, 60}},
        {"columns of tiles", {.kind = Layout::TILED_COLUMNS, .gap = 10}, {0, 70}, "0,0 0,40 50,0", {90, 70}},
        {"tiles without a limit", {.kind = Layout::TILED_ROWS}, {}, "0,0 40,0 80,0", {120, 30}},
    };
    // A tile is as large as the widest and the highest child, here 40 by 30. A width of 90 holds
    // two with a gap of 10, and the third goes to the next line. With two per line in a width of
    // 200, the line of 80 starts at 60, and the child of 20 is centred in its tile: 60 + 40 + 10 =
    // 110.
    for (const auto& c : cases) {
        auto* box = stage.make<Box>();
        for (const Point size : {Point{40, 10}, {10, 60}, {20, 20}}) box->make<Quad>(size.x, size.y);
        DisplayObject* scaled = box->child(size_t(1));
        // The 10 by 60 quad becomes 20 by 30. The pivot is off its corner, so the places come out
        // right only if the layout goes by the area that the child covers and not by its position.
        scaled->setScaleX(2);
        scaled->setScaleY(0.5f);
        scaled->setPivot(5, 30);
        box->child(size_t(0))->setVisible(false); // keeps its place
        auto* aside = box->make<Control>();
        aside->setSize(500, 500);
        // If it took part, its 500 points would show in each natural size.
        aside->setInLayout(false);
        box->setLayout(c.layout);
        // An axis left at 0 is never set, so the box goes on finding that size from its children.
        if (c.size.x) box->setWidth(c.size.x);
        if (c.size.y) box->setHeight(c.size.y);
        stage.layOut();
        std::string places;
        for (size_t i = 0; i < 3; ++i) {
            const Rect at = box->child(i)->areaIn(*box);
            places += text(i ? " " : "", at.x, ",", at.y);
        }
        EXPECT_EQ(places, c.places) << c.what;
        EXPECT_EQ(box->width(), c.expected.x) << c.what;
        EXPECT_EQ(box->height(), c.expected.y) << c.what;
    }
    auto* empty = stage.make<Box>();
    empty->setLayout({.kind = Layout::ROW, .padding = rim});
    EXPECT_EQ(empty->naturalSize(), (Point{40, 60}));
    auto* free = stage.make<Box>();
    // Without a layout the box reaches to the far edges of its children: 30 + 10 and 20 + 10.
    free->make<Quad>(10, 10)->move(30, 20);
    EXPECT_EQ(free->naturalSize(), (Point{40, 30}));
    free->setBackground(std::make_unique<Quad>(100, 20));
    // The larger of content and background counts on each axis by itself: 100 from the background,
    // 30 from the child.
    EXPECT_EQ(free->naturalSize(), (Point{100, 30}));
    free->setWidth(40); // the present size, which is kept from now on
    free->setHeight(30);
    free->make<Quad>(90, 90);
    EXPECT_EQ((Point{free->width(), free->height()}), (Point{40, 30}));
}

TEST_F(LayoutTest, ABackgroundIsStretchedButItsOwnSizeCounts)
{
    auto* box = stage.make<Box>();
    box->setLayout({.kind = Layout::ROW});
    auto* child = box->make<Quad>(100, 100);
    auto owned = std::make_unique<LatePicture>();
    LatePicture* picture = owned.get();
    box->setBackground(std::move(owned));
    stage.layOut();
    EXPECT_EQ(picture->width(), 100); // stretched over the content

    // The content is 100 by 100, so only the height grows. The picture stays stretched to 100,
    // though its own width is 60.
    picture->arrive({60, 150});
    stage.layOut();
    EXPECT_EQ(box->height(), 150);
    EXPECT_EQ(picture->width(), 100);

    child->setSize(10, 10); // the background, which was stretched, must not keep the box at its old width
    stage.layOut();
    EXPECT_EQ(box->width(), 60);
    EXPECT_EQ(box->height(), 150);

    // The old background's 60 by 150 must be forgotten along with it. What remains is the larger
    // of 20 and 30 across, and of 40 and 30 down.
    box->setBackground(std::make_unique<Quad>(30, 30));
    stage.layOut();
    child->setSize(20, 40);
    stage.layOut();
    EXPECT_EQ(box->width(), 30);
    EXPECT_EQ(box->height(), 40);

    auto* framed = stage.make<Control>();
    framed->setSize(100, 100);
    framed->setBackground(std::make_unique<Quad>(30, 40));
    stage.layOut();
    // A control without content falls back to the background's own 30 by 40, not to the 100 by 100
    // it was stretched to.
    framed->setNaturalSize();
    EXPECT_EQ((Point{framed->width(), framed->height()}), (Point{30, 40}));

    auto limited = std::make_unique<Control>();
    limited->setMaxSize(50, 50);
    box->setBackground(std::move(limited));
    // The background stops stretching at 50. That limit must neither hold the box down at 100 nor
    // keep it at 50 once the child shrinks to 20.
    for (const float side : {100.f, 20.f}) {
        child->setSize(side, side);
        stage.layOut();
        EXPECT_EQ(box->width(), side);
    }
}

TEST_F(LayoutTest, EachChangeOfAControlsSizeMovesWhatFollows)
{
    auto* column = stage.make<Box>();
    column->setLayout({.kind = Layout::COLUMN});
    auto* label = column->make<Label>("剑客青岚");
    label->setFormat(TextStyle{.size = 20}); // 25 high
    auto* below = column->make<Quad>(5, 5);
    // The steps build on each other, so their order matters. A minimum of 50 beats the set height
    // of 40, and still holds when setNaturalSize() drops the height of 65 while the text needs
    // only 25. On wrapping, the maximum width of 80 less a padding of 2 is too narrow for four
    // characters of 20, so a second line is added.
    const std::pair<float, std::function<void()>> changes[]{
        {25, [] {}},
        {40, [&] { label->setHeight(40); }},
        {50, [&] { label->setMinSize(0, 50); }},
        {60, [&] { label->setHeight(60); }},
        {70, [&] { label->setSize(80, 70); }},
        {65, [&] { label->setSize(80, 65); }},
        {55, [&] { label->setMaxSize(80, 55); }},
        {50, [&] { label->setNaturalSize(); }},
        {25, [&] { label->setMinSize(0, 0); }},
        {32,
         [&] {
             // 3 above and 4 below the text of 25 make 32.
             label->setPadding({2, 3, 0, 4});
         }},
        {55, [&] { label->setWordWrap(true); }},
        {0, [&] { column->setIndex(below, 0); }},
        {55, [&] { column->setIndex(below, 1); }},
        {0, [&] { label->setInLayout(false); }},
    };
    for (const auto& [y, change] : changes) {
        change();
        stage.layOut();
        EXPECT_EQ(below->y(), y);
    }
}

TEST_F(LayoutTest, WhatIsFilledWhileHiddenStandsInItsPlaceWhenShown)
{
    auto* column = stage.make<Box>();
    column->setLayout({.kind = Layout::COLUMN});
    auto* row = column->make<Box>();
    row->setLayout({.kind = Layout::ROW});
    auto* below = column->make<Quad>(5, 5);
    // The children are added while the row is hidden and after a layout has passed, so showing it
    // has to bring on a new one for both the row and the column.
    row->setVisible(false);
    stage.layOut();
    row->make<Quad>(10, 20);
    auto* second = row->make<Quad>(10, 20);
    row->setVisible(true);
    stage.layOut();
    EXPECT_EQ(second->x(), 10);
    EXPECT_EQ(below->y(), 20);
}

TEST_F(LayoutTest, APanelHasItsHeaderAboveItsBody)
{
    auto* panel = stage.make<Panel>("", UNTHEMED);
    panel->setPadding({10, 20, 30, 40}, 5);
    panel->header->setGap(4);
    std::vector<DisplayObject*> parts;
    // The left side is 20 + 4 + 20 = 44 wide, and the right one takes 44 too. With the middle and
    // two gaps that is 44 + 4 + 60 + 4 + 44 = 156, and with the paddings 196. The height is 20 +
    // 50 + 5 + 70 + 40 = 185.
    for (const auto& [place, size] : std::initializer_list<std::pair<Box*, Point>>{{panel->header->left, {20, 50}},
                                                                                   {panel->header->left, {20, 10}},
                                                                                   {panel->header->middle, {60, 30}},
                                                                                   {panel->header->right, {20, 20}},
                                                                                   {panel->body, {100, 70}}})
        parts.push_back(place->make<Quad>(size.x, size.y));
    // Lays out first, then gives the panel's size and the corner of each part in stage
    // coordinates, in the order in which they were added.
    const auto places = [&] {
        stage.layOut();
        std::string all = text(panel->width(), "x", panel->height());
        for (const DisplayObject* part : parts) all += text(" ", part->toStage({}).x, ",", part->toStage({}).y);
        return all;
    };
    EXPECT_EQ(places(), "196x185 10,20 34,40 58,30 146,35 10,75"); // the sides take as much room as the wider one
    parts.back()->setWidth(200);
    EXPECT_EQ(places(), "240x185 10,20 34,40 80,30 190,35 10,75");
    // The inner width is 301 - 40 = 261, so the middle would start at 10 + 100.5 and is rounded to
    // 111. The body gets what the header leaves: 200 - 60 - 50 - 5 = 85.
    panel->setSize(301, 200);
    EXPECT_EQ(places(), "301x200 10,20 34,40 111,30 251,35 10,75");
    EXPECT_EQ((Point{panel->body->width(), panel->body->height()}), (Point{261, 85}));
    // The right side is now 20 + 4 + 100 = 124 wide, and the left one follows: 2 * 124 + 60 + 8 +
    // 40 = 356. The header is 60 high instead of 50, which makes 195.
    panel->header->right->make<Quad>(100, 60);
    panel->setNaturalSize();
    EXPECT_EQ((Point{panel->width(), panel->height()}), (Point{356, 195}));
}

TEST_F(LayoutTest, WhoHearsOfANewSizeMayChangeTheContent)
{
    auto* box = stage.make<Box>();
    box->setLayout({.kind = Layout::ROW});
    auto* line = box->make<Quad>(1, 2);
    auto* after = box->make<Quad>(5, 5);
    int times = 0;
    box->resized.add(box, [&](Control& b) {
        ++times;
        // Changes a child while the box is announcing its size. The width of the box is fixed, so
        // this does not set off a second call, and the quad behind the line lands at 120 - 20 =
        // 100.
        line->setWidth(b.width() - 20);
    });
    box->setWidth(120);
    stage.layOut();
    EXPECT_EQ(after->x(), 100);
    EXPECT_EQ(times, 1);

    auto* growing = stage.make<Box>();
    growing->setLayout({.kind = Layout::ROW});
    auto* content = growing->make<Quad>(1, 1);
    // Each new width makes the content one point wider, which resizes the box again. The bound of
    // 8 is what brings this to an end.
    growing->resized.add(growing, [content](Control&) { content->setWidth(std::min(8.f, content->width() + 1)); });
    growing->setClipped(true);
    stage.layOut(); // goes on until all sizes fit each other
    EXPECT_EQ(growing->width(), 8);
    EXPECT_EQ(growing->clip()->width, 8);
    growing->setClipped(false);
    EXPECT_FALSE(growing->clip());
}

TEST_F(LayoutTest, ALabelWrapsAtItsWidthAndGrowsDownwards)
{
    auto* column = stage.make<Box>();
    column->setLayout({.kind = Layout::COLUMN});
    auto* label = column->make<Label>("一二三四五六七八九十一二三四五六七八九十");
    label->setFormat(TextStyle{.size = 20});
    auto* below = column->make<Quad>(5, 5);
    stage.layOut();
    const float line = label->height();
    EXPECT_GT(label->width(), 390);
    EXPECT_EQ(below->y(), line);

    label->setWordWrap(true);
    // Less the paddings 200 points remain, or ten characters of 20, so the twenty take two lines,
    // with 3 + 4 = 7 around them.
    label->setMaxSize(220, Control::NO_LIMIT);
    label->setPadding({10, 3, 10, 4});
    stage.layOut();
    EXPECT_LE(label->width(), 220);
    EXPECT_NEAR(label->height(), 2 * line + 7, 2);
    EXPECT_EQ(below->y(), std::round(label->height()));

    label->setWidth(115); // four characters a line between the paddings
    stage.layOut();
    EXPECT_NEAR(label->height(), 5 * line + 7, 5);
    // At twice the size only two characters fit into the 95 points, which makes ten lines, each
    // higher than before. The height is right without a layout in between.
    label->setFormat(TextStyle{.size = 40});
    EXPECT_GT(label->height(), 10 * line);

    label->setText("1 &lt; <br> 2"); // no HTML without a style sheet
    EXPECT_EQ(label->plainText(), "1 &lt; <br> 2");
}
