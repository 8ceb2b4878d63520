/*
 * Opens and closes stub panels through the panel signal and checks what a UILayerView then has on
 * its layers. Most checks compare one string that lists the active panels and whether the main
 * screen is visible, while a log for each stub tells when it was built, shown and removed. Layers
 * and stubs have to be wired before the view is made, since the view creates its screens from that
 * wiring. Time is stepped by hand, because the preload overlay, the wait for server data and the
 * return to an earlier panel all depend on it.
 */
#include "engine/display/TapFilter.h"
#include "game/services/core/Core.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/PanelHop.h"
#include "game/toolkit/ui/TipsLayerView.h"
#include "game/toolkit/ui/UILayerView.h"
#include "support/Screens.h"

using namespace engine;
using namespace game;
using namespace game::ui;
using S = UILayerSignal;

namespace
{

// A panel of the layout "stub<number>", which notes what happens to it.
template<int number>
struct Stub : UILayerScreen {
    // One log for each number, readable without a pointer to the panel. It outlives a test, so the
    // fixture clears it when it wires the stub.
    static inline std::string heard;
    Stub()
    {
        // The farm stub alone asks for 2 seconds behind the overlay; the others keep the default,
        // which the tests measure as about one.
        if (number == 1) preloadTime = 2000;
    }
    void addToStage() override
    {
        // Built before the signal goes out, so that whoever hears it finds the controls in place.
        build(text("stub", number));
        signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
    }
    void removeFromStage() override { heard += "off "; }
};
template<int number>
struct StubMediator : Mediator<Stub<number>> {
    void initialize() override { this->view->signal.add(this, &StubMediator::on); }
    void on(int code, const Payload&)
    {
        // An unexpected signal leaves a question mark in the log and so breaks the comparison in
        // the test.
        Stub<number>::heard += code == ViewSignal::TYPE_ADDED_TO_STAGE ? "built " : code == ViewSignal::TYPE_START_SHOW ? "shown " : "? ";
    }
};
struct Main : UILayerScreen {
    void initialize() override { buildOnce("main"); }
};
struct Nobody : Mediator<Main> {
};
struct Sky : Container {
    Sky()
    {
        add(CindralUIParser::loadControlByJson(*Record::parse(R"({"typeName": "screen", "width": 1280, "height": 720, "alpha": 255,
        "visible": true, "backgroundskin": "bigFiles/skybox1"})")));
    }
};
struct NoSky : Mediator<Sky> {
};

struct PanelHostTest : Screens {
    PanelHostTest()
    {
        // These are static and the tutorial test changes them, so each test starts by setting them
        // back.
        Core::startGuide = false;
        Core::guideIndex = 0;
        layer<Main, Nobody>(wiring, Panels::MAIN);
        layer<Sky, NoSky>(wiring, Panels::SKY);
        // Plain containers with a name stand in for these layers; the test of the layer order
        // reads the names.
        for (const auto& [layer, name] : {std::pair{Panels::NOTICE, "notices"}, {Panels::GUIDE, "tutorial"}, {Panels::EVENTS, "events"}})
            injector.get<Panels>().layers[layer] = [name](IGuideAide&) { return named(name); };
        injector.get<Panels>().panels.erase(S::TYPE_SHOW_SHOP); // as if its module had forgotten to wire it
        // The number selects both the layout and the log: Stub<0> is the bag, Stub<3> the mail.
        // The other values place the window on the stage.
        stub<0>(S::TYPE_SHOW_BAG, 90, 60, 560, 600);
        stub<1>(S::TYPE_SHOW_FARM, 690, 60, 500, 600);
        stub<2>(S::TYPE_SHOW_HERO_TRAIN, 420, 110, 500, 420);
        stub<3>(S::TYPE_SHOW_MAIL, 180, 60, 920, 600);
        stub<4>(S::TYPE_SHOW_QUICK_BUY, 340, 180, 600, 360);
        stub<5>(S::TYPE_SHOW_CHAT, 20, 300, 460, 400);
        stub<6>(S::TYPE_SHOW_OFFLINE_BATTLE, 340, 180, 600, 360);
        stub<7>(S::TYPE_SHOW_BULLETIN_BOARD, 340, 180, 600, 360);
        stub<8>(S::TYPE_SHOW_RECHARGE, 340, 180, 600, 360);
        stub<9>(S::TYPE_SHOW_WELCOME, 340, 180, 600, 360);
        stub<10>(S::TYPE_SHOW_EMERALD_DREAM_BATTLE, 340, 180, 600, 360);
        host = stage.make<UILayerView>();
        // The sky is child 0 and the main screen child 1. The preload overlay lives in navigator
        // 3, a place it shares with the chat.
        main = static_cast<Main*>(host->child(1));
        overlay = static_cast<UILayerScreen*>(host->navigator(3).screen("NAV_PRELOAD"));
    }
    // Wires a panel code to its stub and registers a layout made for it: a screen that fills 1280
    // by 720, with a window "box" at the given place and a label "lbl" in it that shows the
    // panel's id. The code must have a row in PanelRow, as the result of find is used unchecked.
    template<int number>
    void stub(S::Code code, int x, int y, int width, int height)
    {
        Stub<number>::heard.clear();
        panel<Stub<number>, StubMediator<number>>(wiring, code);
        resources::UIConfigModel::inst().setUIConfigString(
            text("stub", number),
            text(R"({"typeName": "screen", "width": 1280, "height": 720, "alpha": 255, "visible": true, "istouch": true, "children": [
                {"typeName": "screen", "name": "box", "x": )",
                 x, R"(, "y": )", y, R"(, "width": )", width, R"(, "height": )", height,
                 R"(, "alpha": 255, "visible": true, "istouch": true, "backgroundskintype": 2, "backgroundskin": "commons/others/window",
                "backgroundrectcut9": [40, 40, 40, 40], "children": [{"typeName": "label", "name": "lbl", "x": 40, "y": 36, "alpha": 255,
                "visible": true, "width": 400, "height": 40, "label": {"fontsize": 20, "fontcolor": 15978892, "text": ")",
                 PanelRow::find(code)->id, R"("}}]}]})"));
    }
    static std::unique_ptr<Container> named(const char* name)
    {
        auto made = std::make_unique<Container>();
        made->setName(name);
        return made;
    }
    // Lists the active panel of each navigator, without the first four letters of its id:
    // NAV_PRELOAD becomes "PRELOAD ". A panel that is active but not visible gets "(hidden)". The
    // word main comes last if that screen is visible, so "BAG " with its space at the end means
    // that the bag has hidden it.
    std::string shown() const
    {
        EXPECT_EQ(host->child(0)->visible(), main->visible()) << "the sky goes with the main screen";
        std::string all;
        for (const int n : UILayerView::NAVIGATORS) {
            const Container* c = host->navigator(n).active();
            if (c) all += host->navigator(n).activeId().substr(4) + (c->visible() ? " " : "(hidden) ");
        }
        return all + (main->visible() ? "main" : "");
    }
    std::string percent() const { return CindralUIParser::get<Label>(overlay->container(), "percent")->text(); }
    // Plays 3 seconds, longer than the 2 the farm stub asks for, so the overlay has gone when it
    // returns. Tests that look at the overlay itself call panels->open instead.
    void open(S::Code code)
    {
        panels->open(code);
        play(3, 0.05);
    }

    S* panels = &injector.get<S>();
    UILayerView* host;
    Main* main;
    UILayerScreen* overlay;
};

}

TEST_F(PanelHostTest, HasItsLayersInOrder)
{
    host->showAlert(named("alert"));
    std::string order;
    for (size_t i = 0; i < host->count(); ++i) {
        const DisplayObject* layer = host->child(i);
        // The sky and the main screen have no name and leave just their spaces, which is why the
        // expected text starts with two.
        order += layer == host->flyWord() ? "words" : dynamic_cast<const TipsLayerView*>(layer) ? "tips" : layer->name();
        for (const int n : UILayerView::NAVIGATORS)
            if (layer == &host->navigator(n)) order += text(n);
        order += " ";
    }
    EXPECT_EQ(order, "  1 11 12 2 3 tips notices words alert tutorial events ") << "after the sky and the main screen";
}

TEST_F(PanelHostTest, APanelClosesTheTipThatWouldCoverIt)
{
    struct Dialog : UIView { // of a panel's own
        Dialog()
        {
            keepContent();
            buildDialog("stub3");
        }
    };
    open(S::TYPE_SHOW_BAG);
    Container* const bag = host->navigator(1).active();
    DisplayObject* const target = static_cast<UIView*>(bag)->container()->child(0);
    TipsPtr tip(std::make_unique<DescTips>());
    tip->setTarget(target);
    tip->setData("一件物品");
    // The first two open in other navigators, so the bag stays active and its pointer good for the
    // last two, which add a child to it.
    const std::pair<const char*, std::function<void()>> openings[] = {{"a dialog", [&] { open(S::TYPE_SHOW_QUICK_BUY); }},
                                                                      {"a panel", [&] { open(S::TYPE_SHOW_HERO_TRAIN); }},
                                                                      {"the panel's own dialog", [&] { bag->make<Dialog>(); }},
                                                                      {"a screen in the panel", [&] { bag->make<Stub<4>>(); }}};
    for (const auto& [name, opens] : openings) {
        // The tip has to go up again before each opening, as the one before has taken it down.
        ASSERT_TRUE(TipsMgr::addTips(*tip));
        opens();
        EXPECT_FALSE(tip->stage()) << name;
    }
}

TEST_F(PanelHostTest, NoTipOpensOnceItsTargetIsCovered)
{
    open(S::TYPE_SHOW_BAG);
    DisplayObject* const target = static_cast<UIView*>(host->navigator(1).active())->container()->child(0);
    TipsPtr tip(std::make_unique<DescTips>());
    tip->setTarget(target);
    tip->setData("一件物品");
    // A point in the bag's window. By the layouts it lies outside the window of the quick buying
    // stub, which starts at x 340, but beneath its screen, which fills the stage.
    const Point at = target->toStage({20, 20});
    stage.touch(Touch::BEGAN, at);
    open(S::TYPE_SHOW_QUICK_BUY); // while the finger stays down
    stage.touch(Touch::ENDED, at);
    EXPECT_FALSE(tip->stage());
}

TEST_F(PanelHostTest, TellsOfAPanelThatIsNotWired)
{
    CapturedLog log;
    // The fixture has erased this panel's wiring. The log must name its id, and the main screen
    // must stay as it was.
    open(S::TYPE_SHOW_SHOP);
    EXPECT_TRUE(log.has("NAV_EXCHANGE_SHOP")) << log.lines();
    EXPECT_EQ(shown(), "main");
}

TEST_F(PanelHostTest, OpensPanelsBehindTheOverlay)
{
    look("main");
    panels->open(S::TYPE_SHOW_BAG);
    // The panel is built at once but stays hidden, and the main screen remains visible until the
    // overlay goes after about a second.
    EXPECT_EQ(shown(), "BAG(hidden) PRELOAD main");
    EXPECT_EQ(Stub<0>::heard, "built ");
    play(0.95, 0.05);
    EXPECT_EQ(shown(), "BAG(hidden) PRELOAD main");
    play(0.15, 0.05);
    EXPECT_EQ(shown(), "BAG ");
    EXPECT_EQ(Stub<0>::heard, "built shown ");
    look("open");
    panels->close(S::TYPE_SHOW_BAG);
    EXPECT_EQ(shown(), "main");
    EXPECT_EQ(Stub<0>::heard, "built shown off ");
}

TEST_F(PanelHostTest, TheOverlayCountsUpWhileItsSignTurns)
{
    panels->open(S::TYPE_SHOW_BAG);
    EXPECT_EQ(percent(), "");
    play(0.05, 0.05);
    // The number follows the time: 0.05 of 1 second is 5%. At 100% the overlay is still there and
    // needs one more step to go.
    EXPECT_EQ(percent(), "5%");
    play(0.45, 0.05);
    EXPECT_EQ(percent(), "50%");
    look("half");
    const Rect sign = overlay->container()->areaIn(stage);
    EXPECT_NEAR(sign.x + sign.width / 2, 640, 1);
    EXPECT_NEAR(sign.y + sign.height / 2, 360, 1);
    play(0.5, 0.05);
    EXPECT_EQ(percent(), "100%");
    play(0.05, 0.05);
    panels->close(S::TYPE_SHOW_BAG);

    panels->open(S::TYPE_SHOW_FARM); // which wants twice the time
    // The count starts again at 0 and does not show the 100% left from the bag.
    EXPECT_EQ(percent(), "0%");
    play(1.9, 0.05);
    EXPECT_EQ(shown(), "FARM(hidden) PRELOAD main");
    const Control* picture = CindralUIParser::getControlByName(overlay->container(), "pic");
    EXPECT_TRUE(dynamic_cast<EffectMovieClip&>(*picture->child(0)).clip()) << "it turns as long as it takes";
}

// Right after an entry the server is still being asked for what the panels show.
TEST_F(PanelHostTest, KeepsAQuickPlayerWaitingForTheData)
{
    // Plays the part of the session, telling the host how many queries are still without an
    // answer.
    const auto asks = [this](int unanswered) {
        injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_QUERYING, unanswered);
    };
    std::string numbers;
    for (int unanswered = 5; unanswered > 0; --unanswered) {
        asks(unanswered);
        if (unanswered == 4) panels->open(S::TYPE_SHOW_BAG);
        // Waiting ends by itself after about 8 seconds of silence. Four rounds of 7.5 seconds with
        // the bag requested make 30, so each answer must start that limit afresh.
        play(7.5, 0.25);
        EXPECT_EQ(shown(), unanswered < 5 ? "PRELOAD main" : "main") << "the overlay comes only when the player opens a panel";
        numbers += percent() + " ";
    }
    look("waiting");
    // While data is missing the panel is not even built; the last answer builds it, still hidden
    // behind the overlay.
    EXPECT_EQ(Stub<0>::heard, "");
    asks(0);
    EXPECT_EQ(shown(), "BAG(hidden) PRELOAD main");
    for (int i = 0; i < 2; ++i) {
        numbers += percent() + " ";
        play(0.5, 0.05);
    }
    // The bag was asked for with four answers due. Each is worth 20%, and the final second fills
    // the last 20%: half of it gives 80 + 10 = 90%. The 60% appears twice because the last answer
    // changes the number only with the next step. The leading space is the round before the bag
    // was opened.
    EXPECT_EQ(numbers + percent(), " 0% 20% 40% 60% 60% 90% 100%");
    play(0.05, 0.05);
    EXPECT_EQ(shown(), "BAG ");
    // New queries must leave a panel alone that is already open: it is neither hidden nor built
    // again.
    asks(1); // after a reconnect
    asks(0);
    EXPECT_EQ(shown(), "BAG ");
    EXPECT_EQ(Stub<0>::heard, "built shown ");

    panels->close(S::TYPE_SHOW_BAG);
    asks(1);
    panels->open(S::TYPE_SHOW_CHAT);
    play(7.9, 0.05);
    EXPECT_EQ(shown(), "PRELOAD main");
    play(0.2, 0.05);
    EXPECT_EQ(shown(), "CHAT main") << "the server keeps silent";
    // The query is still unanswered, yet the mail is out within 3 seconds: the wait that has run
    // out is not repeated.
    open(S::TYPE_SHOW_MAIL);
    EXPECT_EQ(shown(), "MAIL main");

    struct Case {
        S::Code comes;
        const char* seen;
    };
    for (const Case& c : {Case{S::TYPE_SHOW_OFFLINE_BATTLE, "OFFLINE_BATTLE main"}, Case{S::TYPE_SHOW_BULLETIN_BOARD, "BULLETIN_BOARD "},
                          Case{S::TYPE_SHOW_WELCOME, "WELCOME main"}, Case{S::TYPE_HIDEL_ALL, "main"}}) {
        panels->dispatch(S::TYPE_HIDEL_ALL, nullptr);
        asks(1);
        panels->open(S::TYPE_SHOW_BAG);
        panels->open(c.comes);
        // Far less than the 8 second limit, so what is seen here has not waited for the data.
        play(1.1, 0.05);
        EXPECT_EQ(shown(), c.seen) << "a panel that opens by itself replaces the one that was waited for";
        // The answer comes after the bag was replaced or all was closed, and must not bring the
        // bag up after all.
        asks(0);
        EXPECT_EQ(shown(), c.seen);
    }
}

TEST_F(PanelHostTest, HidesTheMainScreenWhileAPanelCoversIt)
{
    open(S::TYPE_SHOW_MAIL);
    EXPECT_EQ(shown(), "MAIL main");
    look("mail");
    open(S::TYPE_SHOW_FARM);
    EXPECT_EQ(shown(), "FARM ");
    // Mail and farm share navigator 1, so opening one closes the other. The mail leaves the main
    // screen visible, the farm hides it.
    open(S::TYPE_SHOW_MAIL);
    EXPECT_EQ(shown(), "MAIL main") << "it takes the place of a panel that has hidden the main screen";
    open(S::TYPE_SHOW_FARM);
    open(S::TYPE_SHOW_HERO_TRAIN);
    open(S::TYPE_SHOW_MAIL);
    EXPECT_EQ(shown(), "MAIL HERO_TRAIN ");
    open(S::TYPE_SHOW_FARM);
    panels->open(S::TYPE_SHOW_QUICK_BUY);
    panels->open(S::TYPE_SHOW_CHAT);
    EXPECT_EQ(shown(), "FARM HERO_TRAIN QUICK_BUY CHAT ");
    look("all");
    panels->close(S::TYPE_SHOW_FARM);
    // Closing a panel that is already closed changes nothing. The main screen does not return with
    // the farm either; here it comes back when quick buying closes.
    panels->close(S::TYPE_SHOW_FARM);
    EXPECT_EQ(shown(), "HERO_TRAIN QUICK_BUY CHAT ");
    panels->close(S::TYPE_SHOW_CHAT);
    EXPECT_EQ(shown(), "HERO_TRAIN QUICK_BUY ");
    panels->close(S::TYPE_SHOW_QUICK_BUY);
    EXPECT_EQ(shown(), "HERO_TRAIN main") << "quick buying may lead away from the panel";
    panels->dispatch(S::TYPE_HIDEL_ALL, nullptr);
    EXPECT_EQ(shown(), "main");
    panels->open(S::TYPE_SHOW_CHAT);
    panels->open(S::TYPE_SHOW_QUICK_BUY);
    EXPECT_EQ(shown(), "QUICK_BUY main") << "the chat would cover the price";
    open(S::TYPE_SHOW_HERO_TRAIN);
    // Quick buying remembers the bag as the panel to go back to. Recharging closes it without that
    // return, and the 3 seconds played by open are long enough for the bag to have shown up.
    panels->dispatch(S::TYPE_SHOW_QUICK_BUY, true, S::PARAM_RECORD_PREV, S::TYPE_SHOW_BAG);
    open(S::TYPE_SHOW_RECHARGE);
    EXPECT_EQ(shown(), "RECHARGE ") << "these would cover it, and so would the bag";
    panels->open(S::TYPE_SHOW_WELCOME);
    EXPECT_EQ(shown(), "WELCOME main") << "a newcomer is welcomed on the main screen";
    open(S::TYPE_SHOW_FARM);
    panels->open(S::TYPE_SHOW_CHAT);
    panels->close(S::TYPE_SHOW_FARM);
    EXPECT_EQ(shown(), "CHAT main") << "the chat stands beside the main screen";
}

TEST_F(PanelHostTest, HidesThePanelBeneathOneThatFillsTheStage)
{
    // Asks for shown(), not visible(): a panel beneath another can be active and listed, yet not
    // drawn.
    const auto drawn = [this](int navigator = 1) { return host->navigator(navigator).active()->shown(); };
    open(S::TYPE_SHOW_FARM);
    open(S::TYPE_SHOW_HERO_TRAIN);
    EXPECT_FALSE(drawn());
    open(S::TYPE_SHOW_EMERALD_DREAM_BATTLE);
    EXPECT_FALSE(drawn() || drawn(11));
    panels->close(S::TYPE_SHOW_EMERALD_DREAM_BATTLE);
    // Closing the top panel uncovers just the next one. The farm still lies beneath the hero
    // training and stays undrawn.
    EXPECT_TRUE(!drawn() && drawn(11));
    panels->close(S::TYPE_SHOW_HERO_TRAIN);
    EXPECT_TRUE(drawn());
    open(S::TYPE_SHOW_HERO_TRAIN);
    // Closing everything must also forget what was covered, or the mail, which uses the farm's
    // navigator, would stay undrawn.
    panels->dispatch(S::TYPE_HIDEL_ALL, nullptr);
    open(S::TYPE_SHOW_MAIL);
    EXPECT_TRUE(drawn());
}

// All panels that were opened behind the preload overlay come into view when it ends, or when another panel replaces it.
TEST_F(PanelHostTest, RevealsAllThatAnOverlayCovered)
{
    panels->open(S::TYPE_SHOW_BAG);
    panels->open(S::TYPE_SHOW_HERO_TRAIN);
    play(3, 0.05);
    EXPECT_EQ(shown(), "BAG HERO_TRAIN ");
    panels->close(S::TYPE_SHOW_HERO_TRAIN);
    panels->close(S::TYPE_SHOW_BAG);

    panels->open(S::TYPE_SHOW_BAG);
    // The chat needs no overlay and takes its navigator. That ends the preload early, so the bag
    // is revealed at once, without any time played.
    panels->open(S::TYPE_SHOW_CHAT);
    EXPECT_EQ(shown(), "BAG CHAT ");
    open(S::TYPE_SHOW_FARM);
    EXPECT_EQ(shown(), "FARM ") << "the overlay takes the chat's place";
    panels->close(S::TYPE_SHOW_FARM);
    EXPECT_EQ(shown(), "main");

    // The bag has been opened twice already in this test, so its log is emptied first.
    Stub<0>::heard.clear();
    panels->open(S::TYPE_SHOW_BAG);
    open(S::TYPE_SHOW_BAG);
    EXPECT_EQ(Stub<0>::heard, "built shown ") << "a second tap changes nothing";
    panels->open(S::TYPE_SHOW_MAIL);
    open(S::TYPE_SHOW_MAIL);
    EXPECT_EQ(Stub<3>::heard, "built shown ") << "a second tap changes nothing where the main screen stays visible";
}

TEST_F(PanelHostTest, ReturnsToThePanelBefore)
{
    panels->dispatch(S::TYPE_SHOW_BAG, true, S::PARAM_RECORD_PREV, S::TYPE_SHOW_QUICK_BUY);
    // A null payload closes the bag but keeps the remembered panel, so the close below still finds
    // it.
    panels->dispatch(S::TYPE_SHOW_BAG, nullptr);
    play(0.1);
    EXPECT_EQ(shown(), "PRELOAD main") << "this close does not lead back";
    panels->close(S::TYPE_SHOW_BAG);
    // The return takes about 0.05 seconds: nothing after 0.04, quick buying after 0.06. The bag's
    // overlay is still running all the while.
    play(0.04);
    EXPECT_EQ(shown(), "PRELOAD main");
    play(0.02);
    EXPECT_EQ(shown(), "QUICK_BUY PRELOAD main");
    panels->close(S::TYPE_SHOW_QUICK_BUY);
    panels->close(S::TYPE_SHOW_BAG);
    play(0.1);
    EXPECT_EQ(shown(), "PRELOAD main") << "it leads back only once";

    panels->dispatch(S::TYPE_SHOW_BAG, true, S::PARAM_RECORD_PREV, S::TYPE_SHOW_QUICK_BUY);
    // Closing everything drops the remembered panel, so the close that follows has nothing to
    // return to.
    panels->dispatch(S::TYPE_HIDEL_ALL, nullptr);
    panels->close(S::TYPE_SHOW_BAG);
    play(0.1);
    EXPECT_EQ(shown(), "main") << "nor after all panels have closed";

    panels->dispatch(S::TYPE_SHOW_RECHARGE, true, S::PARAM_RECORD_PREV, S::TYPE_SHOW_QUICK_BUY);
    panels->close(S::TYPE_SHOW_RECHARGE);
    play(0.1);
    EXPECT_EQ(shown(), "QUICK_BUY PRELOAD main");
}

TEST_F(PanelHostTest, OpensOnlyWhatTheTutorialWaitsFor)
{
    open(S::TYPE_SHOW_MAIL);
    panels->open(S::TYPE_SHOW_FARM);
    Core::startGuide = true;
    Core::guideIndex = 1;
    // The tutorial began while the farm was behind its overlay. The chat is refused, but the farm
    // may finish opening.
    panels->open(S::TYPE_SHOW_CHAT);
    play(3, 0.05);
    EXPECT_EQ(shown(), "FARM ") << "a panel that was already opening still opens";
    panels->close(S::TYPE_SHOW_MAIL);
    EXPECT_EQ(shown(), "FARM ") << "the mail has closed long ago";
    EXPECT_EQ(Core::guideIndex, 1);
    // Opening the panel that the lesson waits for sets the index to 0, after which the chat can
    // open again. Closing the mail above left it at 1.
    panels->open(S::TYPE_SHOW_BAG);
    EXPECT_EQ(Core::guideIndex, 0);
    panels->open(S::TYPE_SHOW_CHAT);
    panels->open(S::TYPE_SHOW_BULLETIN_BOARD);
    EXPECT_EQ(shown(), "BAG CHAT ") << "the bulletins wait for the end of the tutorial";

    std::string awaited;
    // Closes every known panel with a lesson in progress and collects those that set the index to
    // 0. The close signal is enough for this, whether or not the panel is open.
    for (const PanelRow& row : PanelRow::all()) {
        Core::guideIndex = 1;
        panels->close(row.code);
        if (!Core::guideIndex) awaited += std::string(row.id).substr(4) + " ";
    }
    EXPECT_EQ(awaited, "FARM BAG HEROS HERO_TRAIN WELCOME CHANGE_TEAM GUIDE_REWARD ") << "where the first steps of its lessons lead";
}

TEST_F(PanelHostTest, HopsFromOnePanelToAnother)
{
    open(S::TYPE_SHOW_MAIL);
    // The mail closes at once, while quick buying follows within 0.11 seconds; between them the
    // main screen stands alone.
    hop(*panels, S::TYPE_SHOW_MAIL, S::TYPE_SHOW_QUICK_BUY);
    EXPECT_EQ(shown(), "main");
    play(0.11);
    EXPECT_EQ(shown(), "QUICK_BUY main");
}

// Taps that were meant for the panel beneath must not press what has come up over it.
TEST_F(PanelHostTest, AQuickTapOnANewPanelOnlyLeadsBack)
{
    open(S::TYPE_SHOW_BAG);
    tap({640, 360});
    panels->open(S::TYPE_SHOW_QUICK_BUY);
    auto* button = static_cast<UILayerScreen*>(host->navigator(2).active())->make<Button>("x");
    // The button fills the stage, so the tap in the middle is sure to meet it. Only 0.1 seconds
    // have passed since the tap on the bag.
    button->setSize(1280, 720);
    loop.turn(0.1);
    // Names that close or lead back let a quick tap through, in several spellings; any other
    // button, like btnOk, drops it.
    for (const auto& [name, dropped] :
         {std::pair{"btnOk", true}, {"btnClose", false}, {"btnReturn", false}, {"btnclose", false}, {"close", false}, {"back", false}}) {
        button->setName(name);
        EXPECT_EQ(dropsTap(stage, {640, 360}), dropped) << name;
    }
}

TEST_F(PanelHostTest, AQuickTapMayCloseATipButNotPressADialogInThePanel)
{
    open(S::TYPE_SHOW_BAG);
    tap({640, 360});
    loop.turn(0.1);
    // Nothing new has come up since the first tap, so a second one on the same panel counts.
    EXPECT_FALSE(dropsTap(stage, {640, 360}));
    auto* tip = host->add(std::make_unique<Box>());
    tip->setSize(1280, 720);
    EXPECT_FALSE(dropsTap(stage, {640, 360}));
    // Taken away so that the next taps reach the dialog in the panel.
    tip->removeFromParent();
    auto* dialog = static_cast<UILayerScreen*>(host->navigator(1).active())->make<UIView>();
    dialog->setSize(1280, 720);
    EXPECT_FALSE(dropsTap(stage, {640, 360})) << "this one is only a part of the panel";
    // The background makes the difference: with a shade behind it the view counts as a dialog that
    // has come up over the panel, and the quick tap is dropped.
    dialog->setBackground(shade(0.5f));
    EXPECT_TRUE(dropsTap(stage, {640, 360}));
}

TEST_F(PanelHostTest, FindsControlsForTheTutorial)
{
    open(S::TYPE_SHOW_BAG);
    const auto find = [this](const char* ui, const char* control) { return host->getControlByName(ui, control, ""); };
    Control* label = find("stub0", "box.lbl");
    ASSERT_TRUE(label);
    // A control is found by its path or by its own name, and the name of the layout gives the
    // container itself.
    EXPECT_EQ(label, find("stub0", "lbl"));
    EXPECT_EQ(find("stub0", "stub0"), static_cast<UIView*>(host->navigator(1).active())->container());
    // A control that is disabled or invisible counts as not found, though it is still in the
    // layout.
    label->setEnabled(false);
    EXPECT_FALSE(find("stub0", "lbl"));
    label->setEnabled(true);
    label->setVisible(false);
    EXPECT_FALSE(find("stub0", "lbl"));
    EXPECT_FALSE(find("alert", "ok"));
    // The main screen's layout serves as an alert because it has a button to look for. Before it
    // is shown, a search in the alert finds nothing.
    auto alert = std::make_unique<Main>();
    alert->setName("alert");
    host->showAlert(std::move(alert));
    EXPECT_TRUE(find("alert", "btnPlayer"));
    EXPECT_FALSE(find("main", "nothing"));
    EXPECT_EQ(shown(), "BAG ");
    // Finding a control on the main screen closes the panels over it. The failed search before has
    // left the bag open.
    EXPECT_TRUE(find("main", "btnPlayer"));
    EXPECT_EQ(shown(), "main");
}
