/*
 * Follows the wait for a battle from its request to its end. FightStarter sends the request and
 * covers the stage with an overlay, progress signals fill the overlay's bar, and the wait ends as
 * the battle opens, the request is refused, the connection or the player goes, or time runs out.
 * The fixture gathers the requests in sent, so that a test can answer them by hand, even too late.
 * One wait is allowed at a time, so each must be over before the next start.
 */
#include "engine/controls/ProgressBar.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/UILayerView.h"
#include "game/toolkit/waiting/AwaitedBattle.h"
#include "game/toolkit/waiting/FightStarter.h"
#include "game/toolkit/waiting/WaitingSignal.h"
#include "game/toolkit/waiting/WaitingView.h"
#include "game/transcripts/Frame.h"
#include "support/Screens.h"

using namespace engine;
using namespace game;
using namespace game::waiting;
using network::GatewayReqSignal;
using S = ui::UILayerSignal;

namespace
{

struct WaitingTest : Screens {
    WaitingTest()
    {
        host = stage.make<ui::UILayerView>();
        requests.add(this, [this] { sent.push_back(requests.obj); });
    }
    bool start()
    {
        return fights.start(GatewayReqSignal::TYPE_SAVIOR_TOWER_BATTLE, {}, {this, [this] { ++failed; }});
    }
    // Reading also removes the toasts, so each one is seen by a single check.
    std::string told() // the toasts since the last call
    {
        const std::string text = host->flyWord()->shownText();
        host->flyWord()->removeAll();
        return text;
    }
    bool covered() { return host->navigator(2).activeId() == "NAV_WAITING"; }
    // A failure has to do all of this together: uncover the stage, show one toast, call back once
    // and let go of the battle. Toasts and count are reset on the way, so the next wait starts
    // from nothing.
    void expectFailed(const char* how)
    {
        EXPECT_FALSE(covered()) << how;
        EXPECT_EQ(told(), "网络异常，请稍后再试！") << how;
        EXPECT_EQ(std::exchange(failed, 0), 1) << how;
        EXPECT_FALSE(fights.awaitsBattle()) << how;
    }

    ui::UILayerView* host;
    FightStarter& fights = injector.get<FightStarter>();
    GatewayReqSignal& requests = injector.get<GatewayReqSignal>();
    std::vector<network::GatewayRequest> sent;
    int failed = 0;
};

TEST_F(WaitingTest, ShowsHowFarTheReportIs)
{
    settle();
    transcripts::Story story;
    // The first reading is the baseline; the story told later holds just what has appeared since.
    story.tell(transcripts::readFrame(window, stage));
    ASSERT_TRUE(start());
    auto* view = dynamic_cast<WaitingView*>(host->navigator(2).active());
    ASSERT_TRUE(view);
    const std::string prompt = "距离Boss已经不远了,冲啊";
    EXPECT_EQ(view->shownText(), prompt + ".");
    // One dot is there from the start and one comes each second: 1 and 6 make 7. A second later
    // the row begins again with one.
    play(6.1);
    EXPECT_EQ(view->shownText(), prompt + ".......");
    injector.get<WaitingSignal>().dispatch(WaitingSignal::TYPE_UPDATE_PROGRESS, .3);
    look();
    // The bar is 344 wide, and 0.3 of that is 103.2, drawn as 103.
    EXPECT_EQ(story.tell(transcripts::readFrame(window, stage)), "  outside the documents appears:\n"
                                                                 "    0,0 1280x720 #000000 45%\n"
                                                                 "    460,262 360x196 #000000 85%\n"
                                                                 "    468,335 \"距离Boss已经不远了,冲啊.......\" #ffefcf 18\n"
                                                                 "    468,366 344x20\n" // the bar, and how far it is filled
                                                                 "    468,366 103x20\n");
    EXPECT_EQ(dynamic_cast<ProgressBar*>(view->container()->child(1))->value(), .3);
    play(1);
    EXPECT_EQ(view->shownText(), prompt + ".");

    // This adds a second dot, so that the single one after the restart proves that the reused view
    // begins anew.
    play(1);
    // Closing the overlay ends the wait as a success: no callback and no toast.
    injector.get<S>().close(S::TYPE_SHOW_WAITING); // the battle begins
    EXPECT_FALSE(fights.awaitsBattle());
    EXPECT_TRUE(start());
    EXPECT_EQ(view->shownText(), prompt + ".");
    EXPECT_EQ(failed, 0);
    EXPECT_EQ(told(), "");
}

TEST_F(WaitingTest, ABattleOpensOnceAsSoonAsItsRoundIsThere)
{
    struct Report : AwaitedBattle {
        void open() override { ++opened; }
        // With round 2 asked for, the battle opens once 3 of the 4 rounds have arrived, and the
        // fourth does not open it again: opened reads 0, 0, 1, 1 and then 1, 1, 2, 2.
        bool opensWith(int roundId) const override { return roundId == 2; }
        using AwaitedBattle::arrived;
        int opened = 0;
    } report;
    std::string told;
    injector.get<WaitingSignal>().add(this, [&](int, const Payload& part) { told += text(part.number(), " "); });
    // The same report takes a second battle, so what the first left behind must neither open it
    // early nor keep it shut. The progress starts at 0 again as well.
    for (const int battles : {1, 2}) {
        ASSERT_TRUE(start());
        report.addBattleSummary(Record::map({}));
        for (const int rounds : {1, 2, 3, 4}) {
            report.arrived(rounds, 4);
            EXPECT_EQ(covered(), rounds < 3);
            EXPECT_EQ(report.opened, rounds < 3 ? battles - 1 : battles);
        }
    }
    EXPECT_EQ(told, "0 0.25 1 0 0.25 1 ");
}

TEST_F(WaitingTest, EndsWhenNoBattleComes)
{
    const Record refusal = Record::map({{"code", 500}, {"subCode", 1329}}), granted = Record::map({{"code", 200}});
    ASSERT_TRUE(start());
    EXPECT_FALSE(start()) << "one at a time";
    EXPECT_EQ(told(), "网络异常，请稍后再试！");
    ASSERT_EQ(sent.size(), 1u);
    // A granted request does not end the wait, as the battle itself comes later; a refusal can
    // still follow.
    sent[0].answer(granted);
    EXPECT_TRUE(covered());

    sent[0].answer(refusal);
    expectFailed("refused");

    ASSERT_TRUE(start());
    // sent[0] belongs to the fight that has already failed; its late answer must not end the
    // present one, whose request is sent[1].
    sent[0].answer(refusal);
    EXPECT_TRUE(covered()) << "this refusal is about the fight before";
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_CONNECTION_LOST);
    expectFailed("connection lost");

    ASSERT_TRUE(start());
    injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    EXPECT_FALSE(covered() || fights.awaitsBattle()) << "the next player may fight at once";
    // Whether a logout brings a toast or a failure is left open here; both are dropped for the
    // next part.
    told(), failed = 0;

    ASSERT_TRUE(start());
    // Progress restarts the time limit: 30 seconds pass in all and the wait goes on, but 21
    // without news end it.
    play(15, .5);
    injector.get<WaitingSignal>().dispatch(WaitingSignal::TYPE_UPDATE_PROGRESS, .1);
    play(15, .5);
    EXPECT_TRUE(covered()) << "the report still comes";
    play(6, .5);
    expectFailed("time limit");

    ASSERT_TRUE(start());
    // The limit must not depend on the overlay, which is gone here while the wait goes on.
    host->hideAll();
    play(21, .5);
    expectFailed("time limit without the overlay");

    // Here no fight is awaited, so the overlay has to close by itself after its time.
    injector.get<S>().open(S::TYPE_SHOW_WAITING); // not by FightStarter
    EXPECT_TRUE(covered());
    play(21, .5);
    EXPECT_FALSE(covered());
}

}
