/*
 * Follows the rewards a player earns while logged out, from the reported record through the model
 * and the event queue to the panel that lists them. report() fills OfflineBattleModel, whose
 * result the injector shares as OfflineBattleVO, and showPanels() plays the moment at which the
 * game's layers appear. Order decides the outcome: a report that comes before that moment is
 * queued once, one that comes after it is not, and the end of a session clears what was gathered.
 */
#include "engine/base/Clock.h"
#include "game/features/offline/OfflineBattleMediator.h"
#include "game/features/offline/OfflineBattleModel.h"
#include "game/features/offline/OfflineBattleVO.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/transcripts/Frame.h"
#include "support/Screens.h"
#include "support/heard.h"

using namespace engine;
using namespace game;
using namespace game::offline;
using network::EventQueueSignal;
using ui::UILayerSignal;

namespace
{

struct OfflineBattleTest : Screens {
    // Fetched with the fixture, so that the model exists before a test dispatches the first signal
    // it has to react to.
    OfflineBattleModel& model = injector.get<OfflineBattleModel>();
    Heard events{injector.get<EventQueueSignal>()};

    // The fixed part yields two cells, since the item with a count of 0 is dropped; with items = 1
    // the list therefore has 3.
    void report(int farmCount, int items)
    {
        Record record = *Record::parse(R"({"exp": 48200, "coin": 316000, "killNums": [7, 389, 21, 2], "mapId": 1003, "items": [
            {"type": 43, "typeId": 890001, "itemCount": 18}, {"type": 43, "typeId": 890002, "itemCount": 0},
            {"type": 43, "typeId": 999999, "name": "星辉碎片", "itemCount": 3000000000}]})");
        record.set("farmCount", farmCount);
        for (int i = 0; i < items; ++i) record.edit("items").add(*Record::parse(R"({"type": 43, "typeId": 800001, "itemCount": 42})"));
        model.setAllReward(record);
    }
    void showPanels()
    {
        injector.get<UILayerSignal>().dispatch(UILayerSignal::TYPE_UI_LAYER_SHOW, nullptr);
        play(1.2, 0.1);
    }
};

}

TEST_F(OfflineBattleTest, ClosesClean)
{
    auto& player = injector.get<player::PlayerVO>();
    player.vip->setVip(3);
    // The logout lies 362450 s earlier: 100 h are 360000 s, 40 min are 2400 s, and 50 s remain.
    // The battle time rests on farmCount instead: 3160 is shown as 14:02:40, which is 50560 s or
    // 16 s for each.
    player.logon->loginTime = Clock::fromLocal({2026, 3, 7, 0, 9, 5, 0});
    player.logon->logoutTime = player.logon->loginTime - 362450e3;
    report(3160, 1);
    expectClosesClean<OfflineBattleView>([&](OfflineBattleView& view) {
        // The first of the four kill numbers, 7, does not appear, and the count of 3000000000 is
        // cut to 2147483647, the largest 32-bit int. Exp and coins stand as reported; the VIP
        // bonus is only named beside them.
        EXPECT_EQ(view.shownText(), R"(离线收益
上次离线: 2026-03-03 04:24:10
登陆时间: 2026-03-07 09:05:00
挂机地图: 银月森林
离线时间: 100时40分50秒
战斗时间: 14时02分40秒
击杀统计: 普通怪×389
		精英怪×21
		首领怪×2
累计收益
经验 × 48200 (VIP3加成15.00%)
银币 × 316000 (VIP3加成15.00%)
初级经验药水 × 18
星辉碎片 × 2147483647
灯油 × 42
收 下)");
        std::string seen;
        for (const transcripts::Line& line : transcripts::readFrame(window, stage)) seen += line.content + "\n";
        // The window is centred: (1280 - 640) / 2 = 320 and (720 - 560) / 2 = 80.
        EXPECT_TRUE(seen.starts_with("0,0 1280x720 #000000 75%\n320,80 640x560 window\n")) << seen;
    });
}

TEST_F(OfflineBattleTest, ClosesByEitherButtonOrByItself)
{
    for (const char* button : {"btnOk", "btnClose", ""}) {
        auto* view = stage.make<OfflineBattleView>();
        settle();
        EXPECT_NE(view->shownText().find("挂机地图: 星灯城郊"), std::string::npos) << "the first map, where the report names none";
        Heard panels(injector.get<UILayerSignal>());
        // An empty name presses nothing: the view must stay silent through the first 14 and send
        // its signal within the next 2.
        if (*button) {
            press(*ui::CindralUIParser::getControlByName(view, button));
        } else {
            play(14, 1);
            EXPECT_EQ(panels.take(), Codes());
            play(2, 1);
        }
        EXPECT_EQ(panels.take(), Codes{UILayerSignal::TYPE_SHOW_OFFLINE_BATTLE}) << button;
        view->removeFromParent();
    }
}

TEST_F(OfflineBattleTest, ShowsWhatCameBeforeTheGame)
{
    report(1, 1);
    // The later report replaces exp and the kills, which it does not name and which so return to
    // 0, but it adds to the items: 3 cells become 4.
    model.setCurrencyReward(*Record::parse(R"({"exp": 5, "items": [{"type": 43, "typeId": 800001, "itemCount": 1},
        {"type": 99, "typeId": 1, "itemCount": 1}]})"));
    const auto& known = injector.get<OfflineBattleVO>();
    EXPECT_EQ(known.exp, 5);
    EXPECT_EQ(known.arrKillNums, (std::array<int, 3>{}));
    EXPECT_EQ(known.arrItem.size(), 4); // the items of both reports, except the one with a count of 0
    EXPECT_TRUE(std::ranges::all_of(known.arrItem, [](const auto& cell) { return cell->exist(); })) << "one is of no known kind";
    showPanels();
    EXPECT_EQ(events.take(), Codes{EventQueueSignal::TYPE_SHOW_OFFLINE_BATTLE});
    showPanels();
    EXPECT_EQ(events.take(), Codes());
}

TEST_F(OfflineBattleTest, ForgetsWhoLeftBeforeTheGame)
{
    report(1, 1);
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    model.setAllReward({}); // the next player has earned nothing
    showPanels();
    EXPECT_EQ(events.take(), Codes());
    for (int login = 0; login < 2; ++login) {
        report(1, 1);
        EXPECT_EQ(injector.get<OfflineBattleVO>().arrItem.size(), 3) << "only what the last login has brought";
        injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_CONNECTION_LOST);
    }
}

TEST_F(OfflineBattleTest, NeverShowsWhatCameLater)
{
    showPanels();
    report(1, 1);
    showPanels();
    EXPECT_EQ(events.take(), Codes());
}
