/*
 * Puts two resource screens on a test stage, sends them signals and reads the state of their
 * children. Package supplies the injector, the files and the loop, and its wiring follows the
 * stage before a view is made on it. The loading screen picks its picture by a random number, so
 * that source is replaced; the download overlay must lose its old progress when it is added again.
 */
#include "engine/base/Clock.h"
#include "engine/controls/ProgressBar.h"
#include "game/services/resources/ApkUpdateView.h"
#include "game/services/resources/LoadingView.h"
#include "support/Package.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game::resources;

TEST(ResourceScreens, loadingScreenFollowsTheReading)
{
    for (const auto& [chance, file, y] :
         {std::tuple(0.05, "ld1", 564.f), std::tuple(0.95, "ld2", 435.f), std::tuple(0.25, "ld3", 435.f), std::tuple(0.35, "ld4", 435.f)}) {
        // Just the third source is set. It fixes the draw, so 0.05 gives ld1 and 0.25 gives ld3.
        const Clock::Sources before = Clock::replace({{}, {}, [chance = chance] { return chance; }});
        Package package;
        Stage stage;
        package.wiring.follow(stage);
        // Only the expected picture and the bar are written, so another choice would get no
        // texture and the wait below would fail.
        for (const char* name : {file, "loadingProgress"}) package.writeAtlas(std::string("loader/") + name);
        auto* view = stage.make<LoadingView>();
        auto* picture = dynamic_cast<Image*>(view->child(0));
        auto* bar = dynamic_cast<Image*>(view->child(1));
        EXPECT_FALSE(bar->visible()) << "not before the picture that it lies on";
        ASSERT_TRUE(turnUntil(package.loop, [&] { return picture->texture() && bar->texture(); })) << file;
        EXPECT_TRUE(bar->visible());
        for (const Image* image : {picture, bar}) EXPECT_EQ(image->area().width, Stage::WIDTH);
        EXPECT_EQ(bar->y(), y);
        EXPECT_EQ(bar->scaleX(), 1) << "the bar is full until the first report";

        auto& signal = package.injector.get<LoadingSignal>();
        signal.dispatch(LoadingSignal::TYPE_PROGRESS, 0.25);
        EXPECT_EQ(bar->scaleX(), 0.25f);
        view->removeFromParent();
        EXPECT_FALSE(signal.hasListeners());
        Clock::replace(before);
    }
}

TEST(ResourceScreens, downloadOverlayStartsAnewEachTime)
{
    Package package;
    Stage stage;
    package.wiring.follow(stage);
    auto* view = stage.make<ApkUpdateView>();
    auto* bar = dynamic_cast<ProgressBar*>(dynamic_cast<Box*>(view->child(0))->child(1));
    package.injector.get<ApkUpdateSignal>().dispatch(ApkUpdateSignal::TYPE_UPDATE_PROGRESS, 0.4);
    EXPECT_EQ(bar->value(), 0.4);
    stage.layOut();
    EXPECT_EQ(stage.shownText(), "正在下载,请稍等...");
    EXPECT_GT(bar->width(), bar->height() * 5);
    EXPECT_EQ(stage.hit({5, 5}), view) << "nothing behind it can be touched";
    EXPECT_LT(view->background()->alpha(), 1) << "but it can be seen";
    // Taking the view off and adding the same object again must reset 0.4 to 0.
    stage.add(std::unique_ptr<DisplayObject>(stage.take(view)));
    EXPECT_EQ(bar->value(), 0);
}
