/*
 * Builds the main screen for one player, sends it runs of signals that make its marks and buttons
 * appear, and compares its picture by night and by day. The fixture builds the screen first, since
 * a signal reaches only those who listen when it is dispatched.
 */
#include "engine/base/Clock.h"
#include "game/core/Core.h"
#include "game/core/ReputationSignal.h"
#include "game/core/ShowButtonSignal.h"
#include "game/core/ShowNewSignal.h"
#include "game/guide/GuideCmdSignal.h"
#include "game/guide/GuideRewardModel.h"
#include "game/mainui/MainUILayer.h"
#include "game/mainui/SkyBoxView.h"
#include "game/mainui/WelcomeView.h"
#include "game/network/ServerTimeModel.h"
#include "game/player/PlayerVO.h"
#include "game/ui/UILayerView.h"
#include "support/Screens.h"
#include "support/heard.h"

using namespace engine;
using namespace game;
using namespace game::mainui;
using M = MainUISignal;
using S = ui::UILayerSignal;

namespace
{

struct MainUITest : Screens {
    MainUITest()
    {
        // These are static and would carry over from one test to the next, so they get their
        // values before the screen is built.
        Core::startGuide = false;
        Core::showActivity = true;
        Core::showIndex = 0;
        get<player::PlayerVO>().parseInitData(*Record::parse(
            R"({"name": "星野流萤", "level": 70, "peakLevel": 3, "coin": 203450000, "gold": 12880, "vip": 7, "headIcon": 0, "power": 5})"));
        // Set directly, this replaces the 5 from the record above.
        get<player::PlayerVO>().power = 1285000;
        host = stage.make<ui::UILayerView>();
        // The host's children have fixed places: 0 is the sky, 1 is this layer. The cast checks
        // nothing, so another order there would go unnoticed here.
        main = static_cast<MainUILayer*>(host->child(1));
        settle();
    }
    ~MainUITest() override { Core::showActivity = true; }
    template<class T>
    T& get()
    {
        return injector.get<T>();
    }
    Control* control(std::string_view path) { return main->get(path); }
    void press(std::string_view path)
    {
        stage.layOut();
        Screens::press(*control(path));
    }
    // The shown ones of the column, from above.
    std::string column()
    {
        stage.layOut();
        std::map<float, std::string> shown;
        for (const char* n : {"1", "2", "3", "4", "5"})
            if (const Control* c = control(std::string("activityInfo.btnActivity") + n); c->visible()) shown[c->y()] += n;
        std::string all;
        for (const auto& [y, name] : shown) all += name;
        return all;
    }

    ui::UILayerView* host;
    MainUILayer* main;
};

TEST_F(MainUITest, LooksAlive)
{
    // Counting through the codes relies on the constants from the first to the last being
    // consecutive.
    for (int code = ShowNewSignal::TYPE_NEW_CHAT; code <= ShowNewSignal::TYPE_NEW_LATTICE_BAG_ADVENTURE; ++code)
        get<ShowNewSignal>().dispatch(code);
    for (int code = ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE; code <= ShowButtonSignal::TYPE_SHOW_GUIDE; ++code)
        get<ShowButtonSignal>().dispatch(code, true);
    // The rows only point to the level and the step, so all three must outlive the dispatch.
    ReputationRows rows;
    tables::TBLReputationAssistVO level;
    tables::TBLGrowUpBaseVO step;
    level.level = 4, level.currentStar = 2, level.maxStar = 5;
    step.param1 = 300;
    rows.level = &level, rows.step = &step;
    get<ReputationSignal>().dispatch(ReputationSignal::TYPE_INIT, &rows);
    play(1);
    for (const auto look : {SkyBoxView::NIGHT, SkyBoxView::DAY}) {
        static_cast<SkyBoxView*>(host->child(0))->showDay(look);
        this->look(look == SkyBoxView::DAY ? "day" : "night");
    }
    EXPECT_EQ(main->shownText().find("声望：0/300") != std::string::npos, true);
    // With currentStar at 2 the blank of the first star is hidden, while that of the second still
    // shows.
    EXPECT_FALSE(control("reputation.starBlank1")->visible());
    EXPECT_TRUE(control("reputation.starBlank2")->visible());
}

}
