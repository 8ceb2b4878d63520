// The client gives back what it takes, however long it is played.
#include "game/features/sound/SoundModel.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/ui/UILayerView.h"
#include "support/InGame.h"

using namespace engine;
using namespace game;

struct EnduranceTest : InGame {
    EnduranceTest() { get<sound::SoundModel>().setAway(true); } // music ends by the real clock, and its file is held a while after that
};

// Holds for every panel there is: whoever wires one has it tested here.
TEST_F(EnduranceTest, PanelsGiveBackWhatTheyTook)
{
    const auto& host = dynamic_cast<ui::UILayerView&>(*root->child(0));
    auto& signal = injector.get<ui::UILayerSignal>();
    const auto& panels = injector.get<ui::Panels>().panels;
    size_t shown = 0;
    for (const auto& [code, make] : panels) {
        const ui::PanelRow* row = ui::PanelRow::find(code);
        ASSERT_TRUE(row) << code;
        SCOPED_TRACE(row->id);
        Holdings before{};
        for (int i = 0; i < 10; ++i) {
            signal.open(ui::UILayerSignal::Code(code));
            play(3, .1);
            settle();
            if (i == 0) shown += host.navigator(row->navigator).activeId() == row->id;
            signal.close(ui::UILayerSignal::Code(code));
            play(1, .1);
            if (i < 2 || i == 9) play(10, .5); // until the last toast has gone
            sync();
            settle();                        // a late reply, dusk or dawn may have asked for another image
            if (i == 1) before = holdings(); // the first times may build models that stay
        }
        EXPECT_EQ(holdings(), before);
    }
    EXPECT_GE(shown * 2, panels.size()) << "a panel without content may close by itself, but half of them must open";
    play(60, .5);
    EXPECT_LT(injector.get<resources::ResMgr>().fileCount(), 40u) << "pictures that nobody shows have left the memory";
}

TEST_F(EnduranceTest, LostConnectionsLeaveNothingBehind)
{
    Holdings before{};
    for (int i = 0; i < 30; ++i) {
        set(R"({"cut":"now"})");
        served.clear();
        ASSERT_NO_FATAL_FAILURE(touch("alert.ok"));
        ASSERT_TRUE(until([&] { return inGame() && !find("alert"); })) << i << state();
        play(5, .5);
        settle();
        if (i == 2) before = holdings();
    }
    EXPECT_EQ(holdings(), before);
}

// A player who has declined to reconnect is asked again as soon as the connection is needed.
TEST_F(EnduranceTest, AsksAgainWhereAConnectionIsNeeded)
{
    set(R"({"cut":"now"})");
    touch("alert.cancel");
    play(60, .5);
    EXPECT_FALSE(find("alert")) << "the clock's own requests do not bring the question up again";
    const auto needServer = [this] { get<network::GatewayReqSignal>().send(network::GatewayReqSignal::TYPE_REQUEST_RANK, {1, 1, 50}); };
    for (const char* refusal : {R"({"refuse":{"gate handshake":500}})", R"({"refuse":{"areasrv.infoHandler.askPlayer":1}})"}) {
        SCOPED_TRACE(refusal);
        set(refusal);
        needServer();
        touch("alert.ok");
        ASSERT_TRUE(until([&] { return !find("alert"); }));
        touch("alert.cancel"); // of the question that the refusal leads to
        play(60, .5);
        EXPECT_FALSE(find("alert"));
    }
    mend();
    needServer();
    play(.1);
    needServer();
    served.clear();
    touch("alert.ok");
    EXPECT_TRUE(until([&] { return inGame(); })) << state();
    play(5, .5);
    EXPECT_FALSE(find("alert")) << "the second request asks no second time";
}
