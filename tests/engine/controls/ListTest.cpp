/*
 * Checks lists that make controls only for the items in view and use them again while scrolling.
 * The fixture gives a grouped list of 300 by 200 a row type and a heading type, both filled by
 * show(), which takes text and height from the item. Tests change items, layout or position, lay
 * out, and compare the rows in view or their places. Unless an item says otherwise a row is 40
 * high, so five fill the view, and most expected numbers come from that.
 */
#include "engine/controls/GroupedList.h"

#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/display/Image.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{

// Counts constructions across the whole program, headings included, so the fixture sets it back to
// 0 for each test.
int rowsMade;

// As high as its item says.
struct Row : Control {
    Row()
    {
        ++rowsMade;
        // Only the width has a minimum: it gives a tile its 60 points, while a column may stretch
        // the row to the list's width.
        setMinSize(60, 0);
    }
    std::string shown;
    bool selected = false;
};

struct Heading : Row {
};

// Fills a row anew for whichever item it now stands for. Each field is set on every call, the
// usual height of 40 too, or a used row would keep what its last item left behind.
void show(Row& row, const Record& item, bool selected)
{
    row.shown = (item.has("header") ? item["header"] : item["text"]).text();
    row.selected = selected;
    row.setHeight(item.has("height") ? float(item["height"].number()) : 40);
}

std::vector<Record> numbered(int count)
{
    std::vector<Record> items;
    for (int i = 0; i < count; ++i) items.push_back(Record::map({{"text", i}}));
    return items;
}

struct ListTest : testing::Test {
    Loop loop;
    Stage stage;
    GroupedList* list = stage.make<GroupedList>();
    ListTest()
    {
        list->setSize(300, 200);
        list->setRows<Row>(show);
        list->setHeaders<Heading>(show);
        rowsMade = 0;
    }
    std::string shown() // what stands in view, from the top
    {
        stage.layOut();
        // The map sorts by height on the stage, since the order of the children need not be that
        // of the items. Rows at the same height, such as tiles of one line, are joined in child
        // order.
        std::map<float, std::string> rows;
        for (size_t i = 0; i < list->count(); ++i)
            if (auto* r = dynamic_cast<Row*>(list->child(i)); r->visible()) rows[r->toStage({}).y] += r->shown + " ";
        std::string all;
        for (const auto& [y, row] : rows) all += row;
        return all;
    }
    // Both touches come at one point with no turn of the loop between them, so nothing has
    // scrolled in the meantime.
    void tap(Point at)
    {
        stage.touch(Touch::BEGAN, at);
        stage.touch(Touch::ENDED, at);
    }
};

}

TEST_F(ListTest, OnlyTheRowsInViewExist)
{
    list->setItems(numbered(10000));
    EXPECT_EQ(shown(), "0 1 2 3 4 ");
    EXPECT_EQ(list->largestPosition().y, 400000 - 200);
    list->setVerticalPosition(100);
    // The view reaches from 100 to 300. Row 2 ends at 120 and row 7 begins at 280, so six rows are
    // seen, the outer two in part.
    EXPECT_EQ(shown(), "2 3 4 5 6 7 ");
    for (int i = 0; i < 1000; ++i) {
        list->setVerticalPosition(float(i * 397));
        stage.layOut();
    }
    list->scrollToEnd();
    EXPECT_EQ(shown(), "9995 9996 9997 9998 9999 ");
    // A thousand jumps through 10000 items have made no more than 8 rows, because those that leave
    // the view are used again.
    EXPECT_LE(rowsMade, 8);
    EXPECT_EQ(list->row(9995)->width(), 300);
    EXPECT_EQ(list->row(0), nullptr);
    list->setRows<Row>(show); // in place of the rows that are there
    EXPECT_EQ(shown(), "9995 9996 9997 9998 9999 ");
    // The old position lies past the new end, so it is pulled back to 9990 * 40 - 200.
    list->setItems(numbered(9990)); // keeps its position, as far as there are items
    EXPECT_EQ(shown(), "9985 9986 9987 9988 9989 ");
    list->setLayout({.kind = Layout::COLUMN, .padding = {0, 30, 0, 0}});
    // The padding of 30 scrolls along with the rows: row 0 ends at 30 + 40 = 70.
    list->setVerticalPosition(60);
    EXPECT_EQ(shown(), "0 1 2 3 4 5 "); // 10 points of the first
}

TEST_F(ListTest, ItemsComeGoAndChange)
{
    list->setItems(numbered(3));
    list->select(1);
    int told = 0;
    list->selectionChanged.add(list, [&](int) { ++told; });
    // Selecting what is selected already tells nobody.
    list->select(1);
    list->insertItem(0, Record::map({{"text", "new"}}));
    list->setItem(3, Record::map({{"text", "other"}}));
    // There is no item 9, so the call changes nothing.
    list->setItem(9, {});
    EXPECT_EQ(shown(), "new 0 1 other ");
    // The selection stays with its item: one inserted before it moves the index from 1 to 2, and
    // nobody is told, as the item is the same.
    EXPECT_EQ(list->selected(), 2);
    EXPECT_TRUE(static_cast<Row*>(list->row(2))->selected);
    list->removeItem(0);
    EXPECT_EQ(shown(), "0 1 other ");
    EXPECT_EQ(list->selected(), 1);
    list->insertItem(1, Record::map({{"text", "in its place"}}));
    list->addItem(Record::map({{"text", "last"}}));
    list->removeItem(4);
    EXPECT_EQ(list->selected(), 2);
    list->removeItem(1);
    EXPECT_EQ(told, 0);
    // This time the selected item itself goes. The selection is cleared rather than passed to the
    // item that moves up, and this is told.
    list->removeItem(1);
    EXPECT_EQ(list->selected(), List::NONE);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(shown(), "0 other ");
    list->select(0);
    // New items clear the selection even where the index still exists. Told stands at 3: the
    // removal, select(0) and this.
    list->setItems(numbered(2));
    EXPECT_EQ(list->selected(), List::NONE);
    EXPECT_EQ(told, 3);
    // Nothing was selected, so there is no change to tell.
    list->setItems({});
    EXPECT_EQ(shown(), "");
    EXPECT_EQ(told, 3);
}

TEST_F(ListTest, ATapSelectsAndADragDoesNot)
{
    list->setItems(numbered(100));
    list->select(2);
    stage.layOut();
    std::vector<int> selected;
    list->selectionChanged.add(list, [&](int i) { selected.push_back(i); });
    tap({20, 50});
    EXPECT_EQ(selected, std::vector{1});
    EXPECT_TRUE(static_cast<Row*>(list->row(1))->selected);
    EXPECT_FALSE(static_cast<Row*>(list->row(2))->selected);
    stage.touch(Touch::BEGAN, {20, 150});
    // The finger travels upwards in steps of 10, which makes it a drag, so letting go selects
    // nothing.
    for (float y = 150; y > 100; y -= 10) stage.touch(Touch::MOVED, {20, y});
    loop.turn(0.01);
    stage.touch(Touch::ENDED, {20, 100});
    EXPECT_EQ(selected, std::vector{1});
    // Row 95 now stands at the top, so a tap at 50 hits row 96. The tap before it would hit row
    // 97, but must not count while the list is not selectable.
    list->setVerticalPosition(4000 - 200);
    list->setSelectable(false);
    tap({20, 90});
    list->setSelectable(true);
    tap({20, 50});
    EXPECT_EQ(selected, (std::vector{1, 96}));
    list->setItems(numbered(3)); // which need no scrolling
    stage.touch(Touch::BEGAN, {20, 10});
    stage.touch(Touch::ENDED, {20, 100}); // on another row
    EXPECT_EQ(list->selected(), List::NONE);
}

TEST_F(ListTest, RowsOfDifferentHeightsKeepTheViewStill)
{
    std::vector<Record> items = numbered(200);
    // The heights run from 20 to 69. As 37 and 50 share no factor, each occurs four times in 200
    // rows, 8900 points in all.
    for (size_t i = 0; i < items.size(); ++i) items[i].set("height", 20 + double(i * 37 % 50));
    float total = 0;
    for (const Record& r : items) total += float(r["height"].number());
    list->setItems(items);
    list->scrollToItem(150);
    stage.layOut();
    const float y = list->row(150)->toStage({}).y;
    EXPECT_GE(y, 0);
    // Coming from above, the list scrolls only until the foot of the row meets the foot of the
    // view at 200.
    EXPECT_NEAR(y + list->row(150)->height(), 200, 1);
    for (int notch = 0; notch < 9; ++notch) {
        const size_t top = size_t(std::stoi(shown()));
        const float before = list->row(top)->toStage({}).y;
        // One notch moves the rows down by 60, spread over several frames, so the loop is turned
        // for a third of a second before measuring.
        stage.turnWheel({50, 50}, {0, -1});
        for (int i = 0; i < 20; ++i) {
            loop.turn(1 / 60.);
            stage.layOut();
        }
        EXPECT_NEAR(list->row(top)->toStage({}).y, before + 60, 1) << top;
    }
    // A little at a time: a row that comes into view must not push the others.
    const auto scroll = [&](float by) {
        // Watches the second row in view, since the first may leave with this step.
        const size_t seen = size_t(std::stoi(shown())) + 1;
        const float before = list->row(seen)->toStage({}).y;
        list->setVerticalPosition(list->position().y + by);
        stage.layOut();
        // At either end the position is held back and the rows move by less than asked, so such
        // steps are not judged. Neither is a row that has left the view.
        const bool atEdge = list->position().y <= 0 || list->position().y >= list->largestPosition().y;
        Control* row = list->row(seen);
        EXPECT_TRUE(!row || atEdge || std::abs(row->toStage({}).y - before + by) < 1.1f) << seen;
    };
    // 1400 steps of 7 are 9800 points, more than the whole list, so this reaches the top, and the
    // 12000 of the next loop reach the end.
    for (int i = 0; i < 1400; ++i) scroll(-7);
    for (int i = 0; i < 1200; ++i) scroll(10);
    EXPECT_NEAR(list->largestPosition().y, total - 200, 1); // every row has been laid out by now
}

TEST_F(ListTest, WithoutAHeightItShowsAll)
{
    list->setNaturalSize();
    // The gap is 5 and the left padding 10. The heading is item 0, so \"a\" has index 1 and begins
    // at 2 + 40 + 5 = 47.
    list->setLayout({Layout::COLUMN, 5, {10, 2, 2, 2}});
    list->addGroup(Record::parse(R"({"header": "h", "children": [{"text": "a", "height": 10}, {"text": "b", "height": 30}]})").value());
    EXPECT_EQ(list->width(), 60 + 12);
    EXPECT_EQ(list->height(), 40 + 5 + 10 + 5 + 30 + 4);
    EXPECT_EQ(shown(), "h a b ");
    list->setItem(1, Record::map({{"text", "a"}, {"height", 20}}));
    EXPECT_EQ(list->height(), 40 + 5 + 20 + 5 + 30 + 4);
    tap({20, 10});
    EXPECT_EQ(list->selected(), List::NONE); // a heading
    tap({20, 50});
    EXPECT_EQ(list->selected(), 1);
    list->select(0);
    // Selecting a heading from code clears the selection of item 1 instead of leaving it.
    EXPECT_EQ(list->selected(), List::NONE);
    list->removeItem(1);
    EXPECT_EQ(list->height(), 40 + 5 + 30 + 4);
    // Plain items replace the group, and index 0 must no longer count as a heading.
    list->setItems(numbered(3));
    stage.layOut();
    for (size_t i = 0; i < 3; ++i) EXPECT_FALSE(dynamic_cast<Heading*>(list->row(i)));
    // Three tiles, two to a line, make two lines. No gap between lines is given, so the 10 holds
    // there too.
    list->setLayout({.kind = Layout::TILED_ROWS, .gap = 10, .padding = {1, 2, 3, 4}, .perLine = 2});
    EXPECT_EQ((Point{list->width(), list->height()}), (Point{60 + 10 + 60 + 4, 40 + 10 + 40 + 6}));
}

TEST_F(ListTest, TextsWrapAndTheSelectedOneHasAGround)
{
    auto* texts = stage.make<List>(TextStyle{.size = 20});
    texts->setSize(100, 200);
    texts->setItems({Record::map({{"text", "一二三四五六七八"}}), Record::map({{"text", "九"}})});
    for (const int selected : {0, 1}) {
        texts->select(selected);
        stage.layOut();
        for (const int i : {0, 1}) EXPECT_EQ(bool(texts->row(size_t(i))->background()), i == selected);
    }
    const float line = texts->row(1)->height();
    // Five characters of 20 fit into 100, so the eight of the first item take two lines.
    EXPECT_EQ(texts->row(0)->height(), 2 * line);
    texts->setNaturalSize();
    // At 200 the eight characters, about 160 wide, fit on one line, so the list, now without a
    // height of its own, shrinks from three lines to two.
    for (const auto& [width, lines] : {std::pair{100.f, 3.f}, {200.f, 2.f}}) {
        texts->setWidth(width);
        stage.layOut();
        EXPECT_EQ(texts->height(), lines * line);
    }
}

TEST_F(ListTest, ItemsStandWithinThePaddingAsTheLayoutSays)
{
    const Padding rim{10, 20, 30, 41};
    struct Case {
        Layout layout;
        size_t items;
        const char* places;
    };
    // The padding leaves 260 by 139. The column needs 130, and half of the 9 left over puts it at
    // 24.5, rounded to 25. Across a line of tiles 3 * 60 + 20 = 200 fits and a fourth does not.
    // Down a column of tiles 3 * 40 + 4 = 124 fits. In both kinds gap lies between neighbours from
    // left to right and rowGap between those above each other.
    for (const Case& c : std::initializer_list<Case>{
             {{.kind = Layout::COLUMN, .gap = 5, .padding = rim, .valign = VAlign::MIDDLE}, 3, "10,25 10,70 10,115 260x40"},
             {{.kind = Layout::ROW, .gap = 5, .padding = rim, .align = Align::RIGHT}, 3, "80,20 145,20 210,20 60x139"},
             {{.kind = Layout::TILED_ROWS, .gap = 10, .padding = rim, .rowGap = 2}, 4, "10,20 80,20 150,20 10,62 60x40"},
             {{.kind = Layout::TILED_COLUMNS, .gap = 10, .padding = rim, .rowGap = 2}, 4, "10,20 10,62 10,104 80,20 60x40"},
             {{.kind = Layout::TILED_ROWS, .gap = 10, .perLine = 2}, 3, "0,0 70,0 0,50 60x40"}}) {
        List* tiles = stage.make<List>();
        tiles->setSize(300, 200);
        tiles->setRows<Row>(show);
        tiles->setLayout(c.layout);
        tiles->setItems(numbered(int(c.items)));
        stage.layOut();
        std::string places;
        for (size_t i = 0; i < c.items; ++i) places += text(tiles->row(i)->toStage({}).x, ",", tiles->row(i)->toStage({}).y, " ");
        EXPECT_EQ(places + text(tiles->row(0)->width(), "x", tiles->row(0)->height()), c.places);
    }
}

TEST_F(ListTest, FewRowsStandInTheMiddleAndManyBeginAtTheTop)
{
    list->setLayout({.kind = Layout::COLUMN, .valign = VAlign::MIDDLE});
    // (200 - 120) / 2 = 40 for three rows. Six rows need 240, and centring them would put the
    // first at -20, out of reach of scrolling, so they start at 0.
    for (const auto& [count, top] : {std::pair{3, 40}, {5, 0}, {6, 0}}) { // rows of 40 points in a list of 200
        list->setItems(numbered(count));
        stage.layOut();
        EXPECT_EQ(list->row(0)->toStage({}).y, top) << count;
    }
}

TEST_F(ListTest, TilesFillLines)
{
    list->setLayout({Layout::TILED_ROWS, 10}); // a line has room for four tiles of 60 points
    list->setItems(numbered(1000));
    EXPECT_EQ(shown(), "0 1 2 3 4 5 6 7 8 9 10 11 12 13 14 15 ");
    // 1000 tiles make 250 lines of 40 + 10, without a gap after the last, less the 200 in view.
    EXPECT_EQ(list->largestPosition().y, 250 * 50 - 10 - 200);
    list->scrollToItem(40); // until the foot of its line is seen
    EXPECT_EQ(list->position().y, 10 * 50 + 40 - 200);
    list->scrollToItem(999);
    stage.layOut();
    EXPECT_EQ(list->row(999)->toStage({}), (Point{210, 160}));
    list->scrollToItem(4);
    EXPECT_EQ(list->position().y, 50);
    std::vector<Record> lower = numbered(6);
    // Item 4 then stands at 20 + 10 = 30, although the other tiles of the first line ask for 40.
    lower[0].set("height", 20);
    list->setItems(lower);
    stage.layOut();
    EXPECT_EQ(list->row(4)->y(), 30);
    list->setLayout({Layout::ROW, 10});
    stage.layOut();
    EXPECT_EQ(list->row(0)->height(), 200);
    list->setItems(numbered(100));
    // Rows are 60 wide and 70 apart, so row 10 begins at 700. Row 9 ended at 690, row 14 begins at
    // 280 within the view, and row 15 would begin at 350.
    list->setHorizontalPosition(700);
    stage.layOut();
    EXPECT_EQ(list->row(10)->toStage({}), Point{});
    EXPECT_TRUE(!list->row(9) && list->row(14) && !list->row(15));
    list->setLayout({.kind = Layout::COLUMN, .padding = {0, 7, 0, 9}});
    list->setItems(numbered(9));
    list->scrollToItem(5);
    EXPECT_EQ(list->position().y, 7 + 6 * 40 - 200);
}
