/*
 * Runs the main screen, with the sky behind it and the panels above, as a player and the server
 * would. A test changes a model, sends a signal or presses a button, lets time pass with play(),
 * and then reads labels, pictures, dots or the open panel. The fixture fills the player before it
 * builds the screen, because the screen shows those values from the start. Flags in Core are
 * static and shared by the tests, so they are set before and partly restored after each one. Tests
 * that need a screen built under other conditions remove the host and call begin() again.
 */
#include "engine/base/Clock.h"
#include "engine/display/ParticlePlayer.h"
#include "game/features/mainui/MainUILayer.h"
#include "game/features/mainui/SkyBoxView.h"
#include "game/features/mainui/WelcomeView.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/ReputationSignal.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/GatewayRespSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/ActivityTables.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/UILayerView.h"
#include "support/Screens.h"
#include "support/heard.h"

using namespace engine;
using namespace game;
using namespace game::mainui;
using M = MainUISignal;
using R = network::GatewayRespSignal;
using S = ui::UILayerSignal;

namespace
{

struct MainUITest : Screens {
    MainUITest()
    {
        // These are static and would otherwise carry over from the test before. They have to be
        // set ahead of begin(), which builds the screen.
        Core::startGuide = false;
        Core::showActivity = true;
        Core::showIndex = 0;
        get<player::PlayerVO>().parseInitData(*Record::parse(
            R"({"name": "星野流萤", "level": 70, "peakLevel": 3, "coin": 203450000, "gold": 12880, "vip": 7, "headIcon": 0, "power": 5})"));
        get<player::PlayerVO>().power = 1285000;
        // The real panel would reset `Core::showIndex`, which a test checks. The host reads the panels only when begin() makes it.
        get<ui::Panels>().panels[S::TYPE_SHOW_CHALLENGE] = [] { return std::make_unique<ui::UILayerScreen>(); };
        begin();
    }
    // Also serves to build the screen a second time: both pointers then change to the new one. In
    // the host, child 0 is the sky and child 1 the main layer.
    void begin()
    {
        host = stage.make<ui::UILayerView>();
        main = static_cast<MainUILayer*>(host->child(1));
        settle();
    }
    // Undoes what a test may have switched, such as folding the activity column or starting the
    // tutorial.
    ~MainUITest() override
    {
        Core::showActivity = true;
        Core::startGuide = false;
    }
    template<class T>
    T& get()
    {
        return injector.get<T>();
    }
    // Takes a path with dots, for example "moneyInfo.value1". Most callers use the result without
    // a check, so a renamed control ends in a crash, not in a failed expectation.
    Control* control(std::string_view path) { return main->get(path); }
    void press(std::string_view path)
    {
        // Buttons may have moved or appeared since the last frame, so their places are brought up
        // to date before the tap.
        stage.layOut();
        Screens::press(*control(path));
    }
    // The button is sought in the panel that is open in this navigator, not in the main layer. The
    // assertion leaves only this helper, so the calling test goes on.
    void pressIn(int navigator, std::string_view button)
    {
        Control* found = ui::CindralUIParser::getControlByName(host->navigator(navigator).active(), button);
        ASSERT_TRUE(found) << button;
        Screens::press(*found);
    }
    // The numbers of the visible buttons in the activity column, from above.
    std::string column()
    {
        stage.layOut();
        // The height is the key, so the map puts the buttons in order from the top, whatever order
        // they were shown in. Two at the same height would run together under one key.
        std::map<float, std::string> shown;
        for (const char* n : {"1", "2", "3", "4", "5"})
            if (const Control* c = control(std::string("activityInfo.btnActivity") + n); c->visible()) shown[c->y()] += n;
        std::string all;
        for (const auto& [y, name] : shown) all += name;
        return all;
    }

    // Coins first, then diamonds, just as the labels show them at this moment, even in the middle
    // of counting.
    std::string amounts() { return control("moneyInfo.value1")->shownText() + " " + control("moneyInfo.value2")->shownText(); }
    void comes(R::Code code, const char* json) { get<R>().send(code, *Record::parse(json)); } // from the server

    bool dot(const char* button) { return control(std::string(button) + ".dot")->visible(); }
    // Walks down the whole tree and stops at a visible dot. Only the dot's own visibility counts,
    // so a lit dot on a hidden button is found too; the test of all kinds of news relies on that.
    static std::vector<const Container*> dots(const Container& in) // that show
    {
        if (in.name() == "dot" && in.visible()) return {&in};
        std::vector<const Container*> lit;
        for (size_t i = 0; i < in.count(); ++i)
            if (const auto* box = dynamic_cast<const Container*>(in.child(i))) std::ranges::copy(dots(*box), std::back_inserter(lit));
        return lit;
    }
    void lightAllDots()
    {
        // Relies on the codes being consecutive between these two. A kind of news outside them is
        // not lit.
        for (int code = ShowNewSignal::TYPE_NEW_CHAT; code <= ShowNewSignal::TYPE_NEW_LATTICE_BAG_ADVENTURE; ++code)
            get<ShowNewSignal>().dispatch(code);
    }
    static std::string pictureOf(const DisplayObject* box)
    {
        // The picture may be the object itself or the background of a control. Anything that is
        // neither an image nor a control throws at the cast to a reference, and a control without
        // such a background gives an empty text.
        const auto* image = dynamic_cast<const ui::AsyncImage*>(box);
        if (!image) image = dynamic_cast<const ui::AsyncImage*>(dynamic_cast<const Control&>(*box).background());
        return image ? image->index() : "";
    }
    std::string digits(const char* path) // of a number that is shown in images
    {
        std::string all;
        const auto& group = static_cast<Container&>(*control(path)->child(0));
        // Each digit is a picture of its own whose name ends in that digit, so 12 is read from two
        // names, one ending in 1 and one in 2. Every child must have a picture, as back() needs a
        // text that is not empty.
        for (size_t i = 0; i < group.count(); ++i) all += pictureOf(group.child(i)).back();
        return all;
    }

    // Both belong to the screen built last. After the host is removed they must not be used until
    // begin() has set them again.
    ui::UILayerView* host;
    MainUILayer* main;
};

TEST_F(MainUITest, LooksAlive)
{
    lightAllDots();
    for (int code = ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE; code <= ShowButtonSignal::TYPE_SHOW_GUIDE; ++code)
        get<ShowButtonSignal>().dispatch(code, true);
    // The rows only point to `level` and `step`, so these locals must live as long as the screen
    // may read them.
    ReputationRows rows;
    tables::TBLReputationAssistVO level;
    tables::TBLGrowUpBaseVO step;
    level.level = 4, level.currentStar = 2, level.maxStar = 5;
    step.param1 = 300;
    rows.level = &level, rows.step = &step;
    get<ReputationSignal>().dispatch(ReputationSignal::TYPE_INIT, &rows);
    play(1);
    for (const auto look : {SkyBoxView::NIGHT, SkyBoxView::DAY}) {
        // The sky and the main layer are told separately, and both need the same look for a
        // fitting picture.
        static_cast<SkyBoxView*>(host->child(0))->showDay(look);
        main->showDay(look);
        // The loop variable hides the fixture's method of the same name, hence `this->`.
        this->look(look == SkyBoxView::DAY ? "day" : "night");
    }
    EXPECT_EQ(main->shownText().find("声望：0/300") != std::string::npos, true);
    // With currentStar at 2 the first blank is covered and the second still shows: the second star
    // is the one being worked for.
    EXPECT_FALSE(control("reputation.starBlank1")->visible());
    EXPECT_TRUE(control("reputation.starBlank2")->visible());
    const auto& emblem = *dynamic_cast<ui::EffectMovieClip&>(*static_cast<Container*>(control("reputation.pic"))->child(0)).clip();
    int pictures = 0;
    // One second in steps of a sixtieth, counting how often the picture changes. Three to five
    // changes pass; a clip that advanced on each frame would reach about 60.
    for (int frame = 0; frame < 60; ++frame) {
        const size_t before = emblem.frame();
        play(1. / 60);
        pictures += emblem.frame() != before;
    }
    EXPECT_NEAR(pictures, 4, 1) << "the emblem glows, it does not flicker";
}

TEST_F(MainUITest, OpensThePanelOfEachButton)
{
    struct Case {
        const char* control;
        S::Code panel;
        // 3 is what the loop sets before each tap, so the default means that the button leaves the
        // index alone. The cases with 0 or 5 expect the button to write it.
        int showIndex = 3;
        const char* seen = ""; // the dots that the tap clears
    };
    const Case cases[] = {
        {"btnSys01", S::TYPE_SHOW_PLAYER},
        {"playerInfo.btnPlayer", S::TYPE_SHOW_PLAYER_HEAD},
        {"playerInfo.btnVip", S::TYPE_SHOW_VIP},
        {"btnSys02", S::TYPE_SHOW_HEROS},
        {"btnSys03", S::TYPE_SHOW_BAG},
        {"btnSys05", S::TYPE_SHOW_COMPOSE, 0},
        {"btnSys06", S::TYPE_SHOW_ARTIFACT},
        {"btnSys07", S::TYPE_SHOW_SHOP, 0},
        {"btnSys08", S::TYPE_SHOW_RANKING_LIST},
        {"btnSys09", S::TYPE_SHOW_MAIL, 3, "entry1 btnSys09 "},
        {"btnBuilding1", S::TYPE_SHOW_MAIL, 3, "entry1 btnSys09 "},
        {"entry1", S::TYPE_SHOW_MAIL, 3, "entry1 btnSys09 "},
        {"btnSys10", S::TYPE_SHOW_SETTING},
        {"btnFarm", S::TYPE_SHOW_FARM},
        {"btnChallenge", S::TYPE_SHOW_CHALLENGE, 0},
        {"btnBuilding2", S::TYPE_SHOW_TEMPLE_FAITH},
        {"entry2", S::TYPE_SHOW_TEMPLE_FAITH},
        {"btnBuilding3", S::TYPE_SHOW_EMERALD_DREAM_INDEX, 3, "entry3 "},
        {"entry3", S::TYPE_SHOW_EMERALD_DREAM_INDEX, 3, "entry3 "},
        {"btnBuilding4", S::TYPE_SHOW_SAVIOR_TOWER},
        {"entry4", S::TYPE_SHOW_SAVIOR_TOWER},
        {"btnBuilding5", S::TYPE_SHOW_CHALLENGE, 5},
        {"entry5", S::TYPE_SHOW_CHALLENGE, 5},
        {"btnBuilding6", S::TYPE_SHOW_PERSONAL_CHALLENGES},
        {"entry6", S::TYPE_SHOW_PERSONAL_CHALLENGES},
        {"rechargeInfo.btnActivity1", S::TYPE_SHOW_LUCK_TURNTABLE},
        {"rechargeInfo.btnActivity2", S::TYPE_SHOW_DEEP_SEA_TREASURE},
        {"rechargeInfo.btnActivity3", S::TYPE_SHOW_LATTICE_BIG_ADVENTURE},
        {"activityInfo.btnActivity1", S::TYPE_SHOW_FIRST_RECHARGE, 3, "btnActivity1 "},
        {"activityInfo.btnActivity2", S::TYPE_SHOW_OPEN_SERVER, 3, "btnActivity2 "},
        {"activityInfo.btnActivity3", S::TYPE_SHOW_WONDERFUL, 3, "btnActivity3 "},
        {"activityInfo.btnActivity5", S::TYPE_SHOW_SUNMARK},
        {"moneyInfo.btnAdd1", S::TYPE_SHOW_BUY_COIN},
        {"moneyInfo.btnAdd2", S::TYPE_SHOW_RECHARGE},
        {"btnChat", S::TYPE_SHOW_CHAT, 3, "btnChat "},
    };
    // Without this the activity buttons stay hidden and could not be pressed. The range stops
    // before the guide, which has a test of its own.
    for (int code = ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE; code < ShowButtonSignal::TYPE_SHOW_GUIDE; ++code)
        get<ShowButtonSignal>().dispatch(code, true);
    Heard opened(get<S>());
    std::string pressed, endStep; // the buttons that hide the tutorial's arrow
    auto& tutorial = get<guide::GuideCmdSignal>();
    // Notes which button was pressed when the command to hide the arrow came. It reads `pressed`
    // at that moment, so the loop must set the name before the tap.
    tutorial.add(this, [&] {
        if (tutorial.type == guide::GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE) endStep += pressed + " ";
    });
    for (const Case& c : cases) {
        pressed = c.control;
        Core::showIndex = 3; // left by another panel
        lightAllDots();
        // Taken before the tap, so that the dots which went out can be told from those still lit.
        // Their parents' names, in the order of the tree, form the text compared with `seen`.
        const auto lit = dots(*main);
        press(c.control);
        const Codes codes = opened.take();
        ASSERT_FALSE(codes.empty()) << c.control;
        EXPECT_EQ(codes.back(), c.panel) << c.control; // the panel may close others as it opens
        EXPECT_EQ(Core::showIndex, c.showIndex) << c.control;
        std::string seen;
        for (const Container* dot : lit) seen += dot->visible() ? "" : dot->parent()->name() + " ";
        EXPECT_EQ(seen, c.seen) << c.control;
        // The signal alone does not prove that a panel opened, so the navigator named in the
        // panel's row is asked which one is active.
        const ui::PanelRow& row = *ui::PanelRow::find(c.panel);
        EXPECT_EQ(host->navigator(row.navigator).activeId(), row.id) << c.control << " opens nothing";
        // Closing sends signals as well. They are thrown away here, or the next case would find
        // them in front of its own.
        host->hideAll();
        opened.take();
    }
    EXPECT_EQ(endStep, "btnSys01 btnSys02 btnSys03 btnFarm ");
    // The listener holds references to locals of this test and must be gone before they are.
    tutorial.removeAll(this);
}

TEST_F(MainUITest, ShowsAndClearsDots)
{
    auto& news = get<ShowNewSignal>();
    EXPECT_FALSE(dot("btnSys09"));
    // One piece of mail news lights two places, the system bar and the building, and opening the
    // mail from either side clears both.
    news.dispatch(ShowNewSignal::TYPE_NEW_MAIL);
    EXPECT_TRUE(dot("btnSys09") && dot("entry1"));
    press("btnBuilding1");
    EXPECT_FALSE(dot("btnSys09") || dot("entry1"));
    host->hideAll();

    news.dispatch(ShowNewSignal::TYPE_NEW_HEROS, true);
    press("btnSys02");
    EXPECT_TRUE(dot("btnSys02")) << "opening the panel does not clear this dot";
    host->hideAll();
    // The dot of the heroes follows the value that is sent: it goes out when the news says false,
    // not when the player has looked.
    news.dispatch(ShowNewSignal::TYPE_NEW_HEROS, false);
    EXPECT_FALSE(dot("btnSys02"));
    news.dispatch(ShowNewSignal::TYPE_NEW_VIP_REWARD, true);
    EXPECT_TRUE(dot("playerInfo.btnVip"));
    news.dispatch(ShowNewSignal::TYPE_NEW_EMERALD_DREAM);
    press("btnBuilding3");
    EXPECT_FALSE(dot("entry3"));
    host->hideAll();

    // Logging out clears every dot, which gives the count below a start at zero.
    get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    EXPECT_EQ(dots(*main).size(), 0u);
    size_t lit = 0;
    std::string places;
    for (int code = ShowNewSignal::TYPE_NEW_CHAT; code <= ShowNewSignal::TYPE_NEW_LATTICE_BAG_ADVENTURE; ++code) {
        // Comparing the lit dots before and after each code gives the ones this code added. They
        // are named by group and button, so the text also fixes which code belongs to which
        // button.
        const auto before = dots(*main);
        news.dispatch(code);
        for (const Container* dot : dots(*main))
            if (!std::ranges::count(before, dot)) places += dot->parent()->parent()->name() + "." + dot->parent()->name() + " ";
        // The dots are left burning, so the total grows by one with each code and by two with the
        // mail. A code that lit a dot already in use would leave the total behind.
        lit += code == ShowNewSignal::TYPE_NEW_MAIL ? 2 : 1;
        EXPECT_EQ(dots(*main).size(), lit) << "each kind of news has a dot of its own, mail has two: "
                                           << code - ShowNewSignal::TYPE_NEW_CHAT;
    }
    EXPECT_EQ(places,
              "main.btnChat activityInfo.btnActivity2 activityInfo.btnActivity3 activityInfo.btnActivity5 activityInfo.btnActivity1 "
              "main.entry1 main.btnSys09 playerInfo.btnVip main.btnSys02 main.entry3 main.btnSys06 main.reputation main.entry4 "
              "main.btnSys01 main.entry2 main.btnSys03 rechargeInfo.btnActivity1 rechargeInfo.btnActivity2 "
              "rechargeInfo.btnActivity3 ");
}

TEST_F(MainUITest, ShowsWhoPlays)
{
    auto& player = get<player::PlayerVO>();
    const auto shown = [&](const char* label) { return control(label)->shownText(); };
    EXPECT_EQ(shown("playerInfo.playerLevel"), "Lv.70(3)");
    // The player's record has headIcon 0, for which a default picture stands in.
    EXPECT_EQ(pictureOf(control("playerInfo.playerPic")), "panels/playerHead/head1100") << "no picture has been chosen";
    player.setName("阿星");
    player.expValue.peakLevel = 4;
    player.vip->setVip(12);
    player.headIcon = 1201;
    player.power = 96;
    // Name, level and picture could be read sooner, but the power is given time to arrive at its
    // new value. The change from seven digits to two also checks that surplus pictures go.
    play(1.6);
    EXPECT_EQ(shown("playerInfo.playerName"), "阿星");
    EXPECT_EQ(shown("playerInfo.playerLevel"), "Lv.70(4)");
    EXPECT_EQ(digits("playerInfo.btnVip.vipLevel") + " " + digits("playerInfo.powerValue"), "12 96");
    EXPECT_EQ(pictureOf(control("playerInfo.playerPic")), "panels/playerHead/head1201");
    // No time passes after this line: the level's label has to follow at once, and the peak level
    // in brackets has to stay.
    player.expValue.setLevel(69);
    EXPECT_EQ(shown("playerInfo.playerLevel"), "Lv.69(4)");
}

TEST_F(MainUITest, CountsToNewAmounts)
{
    MoneyVO& money = *get<player::PlayerVO>().money;
    // 203450000 is 2 times 亿 (100000000) plus 345 times 万 (10000), so it is shortened, while 12880
    // diamonds are written out.
    EXPECT_EQ(amounts(), "2亿345万 12880");
    const auto expectCounting = [&](const char* label, int low, int high) {
        // The shown text is read back as a number, which works only while the label has plain
        // digits. The ranges below are chosen for that: between 9000 and 10000 no 万 appears. Both
        // ends are excluded, so a label that stands still or jumps fails.
        const int counted = Record(control(label)->shownText()).integer();
        EXPECT_TRUE(counted > low && counted < high) << "it counts on from what showed: " << counted;
    };
    money.diamonds = 13000;
    play(.5);
    expectCounting("moneyInfo.value2", 12880, 13000);
    // The count towards 13000 is still running. It must give way to the new target, and 1.6
    // seconds later both labels have to be at rest.
    money.diamonds = 100; // while it counts
    money.sliverCoin = 10000;
    play(1.6);
    EXPECT_EQ(amounts(), "1万 100");
    money.diamonds = 200;
    // The coins now fall while the diamonds rise, so counting is checked in both directions, and
    // each label starts from its own last value.
    money.sliverCoin = 9000;
    play(.5);
    expectCounting("moneyInfo.value1", 9000, 10000);
    expectCounting("moneyInfo.value2", 100, 200);
}

TEST_F(MainUITest, OffersDiamondsOnlyWhileRechargingIsOpen)
{
    auto& player = get<player::PlayerVO>();
    EXPECT_TRUE(control("moneyInfo.btnAdd2")->visible());
    // Without a player the panel has to let go of the old one: the change to 7 is made on him and
    // must not reach the label.
    main->moneyInfo().setData(nullptr);
    player.money->diamonds = 7;
    play(2);
    EXPECT_EQ(control("moneyInfo.value2")->shownText(), "12880") << "it follows nobody";
    // The result is dropped on purpose. The call stands before the exchange so that the table is
    // fetched while the usual day still applies.
    get<tables::StcASConfigModel>();
    // `serverDay` is static, so the old function is kept and put back right after setData(). The
    // later checks still see the button hidden, as it was decided within that call.
    const auto day = std::exchange(tables::StcASConfigModel::serverDay, [] { return 0.; }); // recharging opens on day 1
    main->moneyInfo().setData(&player);
    tables::StcASConfigModel::serverDay = day;
    // No time has passed, so a newly set player's amount appears at once instead of being counted
    // up to.
    EXPECT_EQ(control("moneyInfo.value2")->shownText(), "7");
    EXPECT_FALSE(control("moneyInfo.btnAdd2")->visible());
}

// The old player leaves before the new data is read, and the new session starts after it. Looking
// at once, halfway and after the usual counting time shows that the labels never run from the old
// amounts to the new ones.
TEST_F(MainUITest, ShowsTheNextPlayersAmountsWithoutCounting)
{
    get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT);
    get<player::PlayerVO>().parseInitData(*Record::parse(R"({"coin": 30, "gold": 20})"));
    get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_QUERY_STARTED);
    for (const double pause : {0., .5, 2.}) {
        play(pause);
        EXPECT_EQ(amounts(), "30 20") << pause;
    }
}

TEST_F(MainUITest, FoldsTheSystemBar)
{
    press("btnSysIn");
    play(.2);
    // After 0.2 seconds the bar is still folding. The tap has to be ignored, or the bar would turn
    // round halfway and the later check for hidden buttons would fail.
    press("btnSysOut"); // still moving: nothing changes
    EXPECT_TRUE(control("btnSysOut")->visible());
    play(.6);
    look("folded");
    EXPECT_FALSE(control("btnSys01")->visible() || control("btnSys10")->visible());
    press("btnSysOut");
    play(1.3);
    EXPECT_TRUE(control("btnSys10")->visible());
    // Folding shrinks or moves the buttons, so being visible is not enough: the size must be back
    // to exactly 1.
    EXPECT_EQ(control("btnSys10")->scaleX(), 1);
    EXPECT_FALSE(control("btnSysOut")->visible());

    press("btnSysIn");
    play(.2);
    // Opened only 0.2 seconds into the folding, so the request has to win over a movement under
    // way, unlike the tap above.
    get<S>().open(S::TYPE_SHOW_GUIDE_REWARD); // the tutorial needs the bar, even if it still folds
    play(1.3);
    EXPECT_TRUE(control("btnSys01")->visible() && control("btnSys10")->visible() && control("btnSysIn")->visible());
}

TEST_F(MainUITest, RebuildsTheActivityColumn)
{
    const auto show = [&](ShowButtonSignal::Code code, bool shown) { get<ShowButtonSignal>().dispatch(code, shown); };
    Heard taps(main->signal);
    EXPECT_EQ(column(), "");
    // Shown in the order 5, 1, 3 but expected as 135: the place in the column does not depend on
    // when a button was switched on.
    show(ShowButtonSignal::TYPE_SHOW_SUNMARK, true);
    show(ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE, true);
    show(ShowButtonSignal::TYPE_SHOW_WONDERFUL, true);
    EXPECT_EQ(column(), "135");

    press("btnActiveIn");
    // The flag changes with the tap, before the movement has ended.
    EXPECT_FALSE(Core::showActivity);
    play(1);
    EXPECT_EQ(column(), "");
    EXPECT_FALSE(control("rechargeInfo.btnActivity1")->visible());
    // Changes made while the column is folded must be remembered without showing. Button 1 leaves
    // and 2 joins, so unfolding later gives 235 instead of 135.
    show(ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE, false); // while it is folded
    show(ShowButtonSignal::TYPE_SHOW_OPEN_SERVER, true);
    EXPECT_EQ(column(), "");
    // Drops the signals heard so far, among them those of folding, so that what follows comes from
    // unfolding alone.
    taps.take();
    press("btnActiveOut");
    EXPECT_TRUE(Core::showActivity);
    // The signal is due between 0.75 and 0.95 seconds after the tap, so it marks the end of a
    // movement and not the tap. It has to come once.
    play(.75);
    EXPECT_EQ(taps.take(), Codes());
    play(.2);
    EXPECT_EQ(taps.take(), Codes{M::TYPE_BTN_ACTIVITY_SHOW});
    play(.2);
    EXPECT_EQ(column(), "235");

    for (const auto code :
         {ShowButtonSignal::TYPE_SHOW_SUNMARK, ShowButtonSignal::TYPE_SHOW_OPEN_SERVER, ShowButtonSignal::TYPE_SHOW_WONDERFUL})
        show(code, false);
    // With no button to move there is no last movement to wait for, yet the signal must still come
    // once, or whoever waits for it would wait forever.
    press("btnActiveIn"); // an empty column
    play(1);
    press("btnActiveOut");
    play(1);
    EXPECT_EQ(taps.take(), Codes{M::TYPE_BTN_ACTIVITY_SHOW});
}

TEST_F(MainUITest, TheActivitiesShowThemselvesAndWhatCanBeClaimed)
{
    // An opening time of 0 lies far in the past, so the button for a newly opened server, number
    // 2, must stay away.
    get<player::PlayerVO>().parseInitData(*Record::parse(R"({"srvOpenTime": 0})"));
    // Has to come before the first message, so that the message finds its takers.
    get<network::GatewayResponseModel>().buildTakers();
    comes(R::TYPE_ACTIVITY_GROUP_INIT, R"({"activityGroups": [101, 201, 99001, 12345]})");
    play(1.1);
    EXPECT_EQ(column(), "3") << "the server opened long ago";
    EXPECT_FALSE(dot("activityInfo.btnActivity3")) << "its boxes are for sale";
    // Progress on an activity makes its reward claimable and lights the dot. Being claimed puts it
    // out, and the shorter list sent afterwards must not light it again.
    comes(R::TYPE_ACTIVITY_CHANGED, R"({"activities": [{"activityId": 20101, "curVal": 1}]})");
    EXPECT_TRUE(dot("activityInfo.btnActivity3"));
    comes(R::TYPE_ACTIVITY_CHANGED, R"({"activities": [{"activityId": 20101, "isGetted": 1}]})");
    comes(R::TYPE_ACTIVITY_GROUP_INIT, R"({"activityGroups": [201]})");
    EXPECT_FALSE(dot("activityInfo.btnActivity3"));
}

TEST_F(MainUITest, TheFirstRechargeShowsUntilItsGiftIsClaimed)
{
    // The player has paid, which is why gift 24 counts as earned. Gift 43, already taken, is there
    // to show that the VIP dot stays dark.
    get<player::PlayerVO>().parseInitData(*Record::parse(R"({"vip": 3, "vipMoney": 98})"));
    get<network::GatewayResponseModel>().buildTakers();
    comes(R::TYPE_GIFT_INIT, R"({"gifts": [{"giftId": 43, "isGetted": 1}, {"giftId": 24, "isGetted": 0}]})");
    play(0.15);
    EXPECT_EQ(column(), "1");
    EXPECT_TRUE(dot("activityInfo.btnActivity1")) << "the gift is paid for, but not claimed";
    EXPECT_FALSE(dot("playerInfo.btnVip")) << "that of the VIP level is taken";
    // Claiming the gift removes the whole button, not only its dot. The short wait lets the column
    // rebuild itself.
    comes(R::TYPE_GIFT_GET, R"({"gift": {"giftId": 24, "isGetted": 1}})");
    play(0.15);
    EXPECT_EQ(column(), "");
}

TEST_F(MainUITest, TheReputationShowsOnceItsTasksAreKnown)
{
    auto& player = get<player::PlayerVO>();
    player.honor = 10;
    get<network::GatewayResponseModel>().buildTakers();
    // The growth record arrives first and is not enough on its own; the panel appears when the
    // tasks have come as well.
    comes(R::TYPE_INIT_GROW_UP, R"({"growUps": [{"growUpId": 200, "level": 13}]})");
    EXPECT_FALSE(control("reputation")->visible());
    comes(R::TYPE_TASK_INIT, R"({"tasks": [{"taskId": 101, "curVal": 0}]})");
    EXPECT_TRUE(control("reputation")->visible());
    EXPECT_EQ(control("reputation.progress")->shownText(), "声望：10/215");
    EXPECT_FALSE(dot("reputation"));
    // The label follows the honor at once, but the dot waits for the next message about tasks,
    // even one with an empty list.
    player.honor = 215;
    EXPECT_EQ(control("reputation.progress")->shownText(), "声望：215/215");
    comes(R::TYPE_TASK_MODIFY, R"({"tasks": []})");
    EXPECT_TRUE(dot("reputation"));
    press("reputation");
    // The goal is still reached with 215 of 215, so the dot goes out because of the tap and not
    // because something was claimed.
    EXPECT_FALSE(dot("reputation")) << "it has been looked at";
    EXPECT_EQ(host->navigator(1).activeId(), "NAV_REPUTATION");
}

TEST_F(MainUITest, OffersTheTutorialsReward)
{
    EXPECT_FALSE(control("guide")->visible()) << "no empty frame for who is offered nothing";
    ASSERT_TRUE(get<tables::StcActiveListModel>().getItem(99001)); // brings its rewards
    // A reference into the model: assigning to it changes what the guide button offers. The signal
    // must follow, as it is what makes the button show or hide.
    auto& reward = get<guide::GuideRewardModel>().showing;
    reward = get<tables::StcActiveDetailModel>().getItem(990011);
    get<ShowButtonSignal>().dispatch(ShowButtonSignal::TYPE_SHOW_GUIDE, true);
    play(1);
    EXPECT_EQ(pictureOf(control("guide.pic")), text("heros/head/", reward->param[6]));
    // While the tutorial is starting, a tap on the button must open nothing. With the flag
    // cleared, the same tap opens the reward.
    Core::startGuide = true;
    get<guide::GuideArrowModel>().init();
    press("guide");
    EXPECT_EQ(host->navigator(2).activeId(), "") << "the welcome panel comes first";
    Core::startGuide = false;
    press("guide");
    EXPECT_EQ(host->navigator(2).activeId(), "NAV_GUIDE_REWARD");
    host->hideAll();
    // The offer is withdrawn before the signal that hides the button, so nothing is left over for
    // another test.
    reward = nullptr;
    get<ShowButtonSignal>().dispatch(ShowButtonSignal::TYPE_SHOW_GUIDE, false);
    EXPECT_FALSE(control("guide")->visible());
}

TEST_F(MainUITest, TellsDayFromNight)
{
    // Fixes the local time at 8 hours, 28800 seconds, ahead of UTC, so the result does not depend
    // on the machine's zone. The old sources are put back at the end.
    const Clock::Sources before = Clock::replace({{}, [](double) { return 8 * 3600; }, {}});
    // Day begins at 7:00 in all tested months: 6:59 is night, 7:00 is day. Its end depends on the
    // season: at 18:00 it is still day in May and October but night in April and November, and in
    // May night falls at 19:00. The cases stand directly on these borders.
    struct Case {
        int month, hour, minute;
        SkyBoxView::Look look;
    };
    for (const Case& c : {Case{6, 18, 30, SkyBoxView::DAY}, Case{12, 18, 30, SkyBoxView::NIGHT}, Case{7, 6, 59, SkyBoxView::NIGHT},
                          Case{1, 7, 0, SkyBoxView::DAY}, Case{10, 18, 0, SkyBoxView::DAY}, Case{11, 18, 0, SkyBoxView::NIGHT},
                          Case{4, 17, 59, SkyBoxView::DAY}, Case{4, 18, 0, SkyBoxView::NIGHT}, Case{5, 18, 0, SkyBoxView::DAY},
                          Case{5, 19, 0, SkyBoxView::NIGHT}})
        EXPECT_EQ(SkyBoxMediator::lookAt(Clock::fromLocal({2026, c.month, 15, 0, c.hour, c.minute, 0})), c.look)
            << c.month << " " << c.hour;
    Clock::replace(before);
}

TEST_F(MainUITest, SkyAndBuildingsFollowTheHour)
{
    // From the host to the sky view, its moving strip, and the first picture in it.
    const auto sky = [&] { return pictureOf(static_cast<Container*>(static_cast<Container*>(host->child(0))->child(0))->child(0)); };
    // The colour that tints a building's picture. White, 0xffffff, leaves it as drawn, which is
    // how it must look by day.
    const auto light = [&](const char* building = "btnBuilding6") {
        return dynamic_cast<ui::AsyncImage*>(static_cast<Button*>(control(building))->skin(Button::DEFAULT))->image().colour();
    };
    std::vector<std::string> skies;
    // Noon comes twice, so the change is checked in both directions and the first and last sky can
    // be compared.
    for (const int hour : {12, 23, 12}) {
        get<network::ServerTimeModel>().syncServerTime(Clock::fromLocal({2026, 6, 15, 0, hour, 0, 0}));
        play(1.2, .1);
        skies.push_back(sky());
        EXPECT_EQ(light() == 0xffffff, hour == 12);
        // The shift brings the red part down: it must be above 0x80, so the picture does not turn
        // dark, and below the blue part.
        EXPECT_TRUE(light() == 0xffffff || ((light() >> 16) > 0x80 && (light() >> 16) < (light() & 0xff))) << "moonlight is blue, not dark";
        EXPECT_EQ(light("btnBuilding1"), light());
        EXPECT_EQ(SkyBoxMediator::picturesNow().front(), sky()) << "what is loaded in advance";
        const DisplayObject* land = static_cast<Container*>(host->child(0))->child(1);
        EXPECT_EQ(pictureOf(land), hour == 12 ? "bigFiles/land1" : "bigFiles/land2");
        EXPECT_EQ(land->areaIn(stage).bottom(), Stage::HEIGHT);
    }
    EXPECT_TRUE(skies[0] != skies[1] && skies[0] == skies[2]) << skies[0] << " " << skies[1];
    // Up to here the screen changed while it was open. Now the hour is set while there is none, so
    // the new one must be dark from its first picture, without a change to trigger it.
    host->removeFromParent();
    get<network::ServerTimeModel>().syncServerTime(Clock::fromLocal({2026, 6, 15, 0, 23, 0, 0}));
    play(1.2, .1);
    begin();
    EXPECT_TRUE(sky() == skies[1] && light() != 0xffffff) << "the game begins at night";
}

TEST_F(MainUITest, DriftsWithoutAGap)
{
    auto* sky = static_cast<Container*>(static_cast<Container*>(host->child(0))->child(0));
    const float start = sky->x();
    settle();
    // Each picture must begin no further right than where its left neighbour ends; an overlap is
    // allowed.
    for (size_t i = 1; i < sky->count(); ++i)
        EXPECT_LE(sky->child(i)->areaIn(stage).x, sky->child(i - 1)->areaIn(stage).right()) << "no line between the pictures";
    // 1280 in 128 seconds is a speed of 10 a second. The second argument keeps the steps at half a
    // second, so the long wait needs few frames.
    play(128, .5);
    EXPECT_NEAR(sky->x(), start - 1280, 1);
    // After 255.5 seconds the strip is about 2555 to the left and must still reach the right edge
    // of the stage.
    play(127.5, .5);
    EXPECT_GE(sky->x() + sky->width(), Stage::WIDTH);
    // One second later it is back near its start. The tolerance of 12 leaves room for a little
    // more than one second of drift after the jump.
    play(1, .5);
    EXPECT_NEAR(sky->x(), start, 12);
}

TEST_F(MainUITest, GreetsANewPlayer)
{
    int told = 0;
    get<guide::GuideCmdSignal>().add(this, [&] { ++told; });
    // The first pass is a player without a reward on a computer, the second one with a reward on a
    // phone. Both differences hang on the same flag.
    for (const bool reward : {false, true}) {
        Core::startGuide = true;
        const bool wasMobile = std::exchange(Core::isMobile, reward);
        const tables::TBLActiveDetailVO box;
        get<guide::GuideRewardModel>().showing = reward ? &box : nullptr;
        get<S>().open(S::TYPE_SHOW_WELCOME);
        // Opening the panel may send commands too. Counting starts afresh here, so that the first
        // step is seen to come after 0.05 seconds and within half a second.
        told = 0;
        play(.05);
        EXPECT_EQ(told, 0);
        play(.45);
        look(reward ? "" : "welcome");
        const auto& beneath = dynamic_cast<Container&>(*dynamic_cast<Container&>(*host->navigator(3).active()).child(0));
        // The fire must be the lowest child, or it would cover the panel. The negation turns "no
        // fire" into true, which is what the phone pass expects.
        EXPECT_EQ(!dynamic_cast<ParticlePlayer*>(beneath.child(0)), reward) << "the fire burns beneath the panel, but not on a phone";
        EXPECT_GT(told, 0) << "the tutorial shows its first step";
        pressIn(3, "btn204435");
        EXPECT_EQ(host->navigator(3).activeId(), "");
        EXPECT_EQ(host->navigator(2).activeId(), reward ? "NAV_GUIDE_REWARD" : "");
        // Without a reward the tutorial's start must be over once the panel closes. With one,
        // nothing is demanded of the flag here.
        EXPECT_FALSE(Core::startGuide && !reward);
        host->hideAll();
        Core::isMobile = wasMobile;
    }
    // `box` lived only within its pass, so the model must not keep pointing to it.
    get<guide::GuideRewardModel>().showing = nullptr;
}

}

TEST_F(MainUITest, TheColumnStandsInItsMiddleWhateverGroupItsButtonsStandIn)
{
    // Shows the button and gives its corner on the stage, not within its group, so the two layouts
    // can be compared.
    const auto place = [&] {
        get<ShowButtonSignal>().dispatch(ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE, true);
        const Rect at = control("activityInfo.btnActivity1")->areaIn(stage);
        return std::pair(at.x, at.y);
    };
    const auto before = place();
    host->removeFromParent();
    // The layout is changed while no screen stands, and begin() then builds from the changed one.
    // The button must land on the same spot although its group is now nested differently.
    deepen("main", "activityInfo");
    begin();
    EXPECT_EQ(place(), before);
}
