/*
 * Drives progress bars and sliders on a stage without a window, by sending touches and reading
 * back positions and values. The fixture's slider writes its announced values into `heard`, so a
 * test sees both what was told and how often. A touch may change hands between a slider and a
 * container around it, and the one that loses it must undo or stop what it was doing.
 */
#include "engine/base/Loop.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/Slider.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"

#include <gtest/gtest.h>

using namespace engine;

namespace
{

struct BarTest : testing::Test {
    Loop loop;
    Stage stage;
    Listener listener;
    std::string heard;

    // A track of 220 with a thumb of 20 leaves 200 points of travel, and the thumb's centre
    // follows the finger. At 110 the value is (110 - 10) / 200 of the range, that is 50 of 100.
    Slider* slider(Slider::Direction direction = Slider::HORIZONTAL)
    {
        auto* s = stage.make<Slider>(direction);
        s->setThumb(std::make_unique<Quad>(20, 20));
        if (direction == Slider::HORIZONTAL)
            s->setSize(220, 20);
        else
            s->setSize(20, 220);
        s->valueChanged.add(&listener, [this](Slider& now) { heard += std::to_string(int(now.value())) + " "; });
        return s;
    }
};

}

TEST_F(BarTest, AProgressBarFillsWithinItsInsets)
{
    auto* bar = stage.make<ProgressBar>();
    bar->setSize(108, 20);
    // Leaves 108 - 4 - 4 = 100 points for the fill, so a value of .25 is 25 points long. Values
    // beyond 0 to 1 are held to that range, and NaN counts as 0.
    bar->setInsets({4, 3, 4, 3});
    bar->setFill(0xe11919);
    stage.layOut();
    const struct {
        double value;
        float length;
    } cases[] = {{.25, 25}, {1, 100}, {7, 100}, {-1, 0}, {std::nan(""), 0}, {.5, 50}};
    for (const auto& c : cases) {
        bar->setValue(c.value);
        // A hidden fill counts as length 0, whatever width it still has. There is no layout in
        // this loop, so setValue() must resize the fill by itself.
        EXPECT_EQ(bar->fill()->visible() ? bar->fill()->width() : 0, c.length) << c.value;
    }
    EXPECT_EQ(bar->fill()->areaIn(stage), (Rect{4, 3, 50, 14}));
    bar->setSize(48, 26);
    stage.layOut();
    EXPECT_EQ(bar->fill()->areaIn(stage), (Rect{4, 3, 20, 20}));
    bar->setFill(0x19e119);
    stage.layOut();
    EXPECT_EQ(bar->fill()->areaIn(stage), (Rect{4, 3, 20, 20}));
}

TEST_F(BarTest, AFillWithAPictureOfItsOwnGrowsWithTheValue)
{
    auto* bar = stage.make<ProgressBar>();
    bar->setSize(100, 20);
    auto fill = std::make_unique<Control>();
    fill->setBackground(std::make_unique<Quad>(1, 1, 0xe11919));
    // Kept before the fill is moved away; the bar then owns the picture, and the pointer stays
    // good because the object itself does not move.
    const DisplayObject* picture = fill->background();
    bar->setFill(std::move(fill));
    for (const double value : {.25, .75}) {
        bar->setValue(value);
        stage.layOut();
        EXPECT_EQ(picture->width(), value * 100);
    }
}

TEST_F(BarTest, ASliderFollowsTheFinger)
{
    Slider* s = slider();
    stage.touch(Touch::BEGAN, {110, 10});
    EXPECT_GT(s->thumb()->areaIn(stage).width, 20); // it grows under the finger
    stage.touch(Touch::BEGAN, {20, 10}, 1);         // a second one changes nothing
    stage.touch(Touch::MOVED, {30, 10}, 1);
    stage.touch(Touch::MOVED, {160, 300}); // also beside the slider
    stage.touch(Touch::MOVED, {900, 300});
    stage.touch(Touch::ENDED, {900, 300});
    EXPECT_EQ(heard, "50 75 100 ");

    // The value was 100, below the new range, and is raised to 110.
    s->setRange(110, 310, 50);
    EXPECT_EQ(s->value(), 110);
    heard.clear();
    s->setLive(false);
    stage.touch(Touch::BEGAN, {110, 10});
    // 65 of 200 points would be 175. Steps of 50 count from the lower end, so the nearest is 110 +
    // 50 = 160. As the slider is not live, this is told only when the finger lifts.
    stage.touch(Touch::MOVED, {75, 10});
    EXPECT_EQ(s->value(), 160);
    EXPECT_EQ(heard, "");
    stage.touch(Touch::ENDED, {75, 10});
    EXPECT_EQ(heard, "160 ");
    stage.touch(Touch::BEGAN, {75, 10}); // where it is
    stage.touch(Touch::ENDED, {75, 10});
    EXPECT_EQ(heard, "160 ");
    EXPECT_EQ(s->thumb()->areaIn(stage), (Rect{50, 0, 20, 20}));
    s->setRange(110, 210, 50);
    // The value stays 160, now halfway between 110 and 210, so the thumb moves to half of its 200
    // points.
    EXPECT_EQ(s->thumb()->areaIn(stage), (Rect{100, 0, 20, 20}));
    s->setEnabled(false);
    stage.touch(Touch::BEGAN, {200, 10});
    stage.touch(Touch::ENDED, {200, 10});
    EXPECT_EQ(heard, "160 ");

    s->setEnabled(true);
    heard.clear();
    stage.touch(Touch::BEGAN, {200, 10});
    stage.add(stage.take(s)); // its screen closes under the finger, and opens again
    stage.touch(Touch::ENDED, {200, 10});
    stage.touch(Touch::BEGAN, {20, 10});
    stage.touch(Touch::ENDED, {20, 10});
    EXPECT_EQ(heard, "110 ");

    heard.clear();
    s->removeFromParent();
    slider(Slider::VERTICAL);
    stage.touch(Touch::BEGAN, {10, 60});
    // Upright sliders grow upwards: 60 is a quarter of the way from the top and therefore 75.
    EXPECT_EQ(heard, "75 ");
}

TEST_F(BarTest, AListAroundASliderScrollsOnlyAcrossIt)
{
    Slider* s = slider();
    s->setValue(50);
    stage.touch(Touch::BEGAN, {210, 10});
    EXPECT_EQ(s->value(), 100);
    stage.takeTouch(0, &stage); // the list scrolls
    // Losing the touch restores the value from before it began.
    EXPECT_EQ(s->value(), 50);
    stage.touch(Touch::ENDED, {210, 300});

    bool taken = false;
    // The stage hears a cancelled touch once the slider claims it for itself. The flag only ever
    // gets set here, so it has to be cleared before the next touch.
    stage.touched.add(&listener, [&](const Touch& t) { taken |= t.cancelled; });
    stage.touch(Touch::BEGAN, {110, 10});
    stage.touch(Touch::MOVED, {112, 12});
    EXPECT_FALSE(taken);
    stage.touch(Touch::MOVED, {130, 12});
    EXPECT_TRUE(taken);
    stage.touch(Touch::MOVED, {160, 12});
    EXPECT_EQ(s->value(), 75);
    stage.touch(Touch::ENDED, {160, 12});

    s->removeFromParent();
    slider(Slider::VERTICAL);
    // The first move goes 20 points across the slider and 2 along it, and is left to the list. The
    // second goes 20 along it and is claimed.
    for (const Point to : {Point{30, 62}, {12, 80}}) {
        taken = false;
        stage.touch(Touch::BEGAN, {10, 60});
        stage.touch(Touch::MOVED, to);
        EXPECT_EQ(taken, to.y == 80);
        stage.touch(Touch::ENDED, to);
    }
}
