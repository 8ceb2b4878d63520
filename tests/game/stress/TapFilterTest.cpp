// Somebody who goes on tapping while the server takes its time.
#include "engine/display/TapFilter.h"
#include "game/stress/Stress.h"

using namespace engine;

namespace
{

struct TapFilterTest : stress::Stress {
    TapFilterTest()
    {
        renew("1");
        logIn("1");
    }
    // Taps a point once, then another or the same one again and again, while every reply takes 0.3 s.
    void burst(Point first, Point then, int taps, double pace)
    {
        served.clear();
        order({{"delay", {{"*", 300}}}});
        tap(first);
        for (; taps > 0; --taps) {
            step(pace);
            tap(then);
        }
        step(2);
    }
    Point middleOf(std::string_view control)
    {
        stage.layOut();
        const DisplayObject* found = find(control);
        EXPECT_TRUE(found) << control << story();
        return found ? found->toStage({found->width() / 2, found->height() / 2}) : Point();
    }
    long count(std::string_view request)
    {
        long n = 0;
        for (size_t at = 0; (at = served.find(request, at)) != served.npos; ++at) ++n;
        return n;
    }
};

}

TEST_F(TapFilterTest, BelongsToWhatThePlayerCouldSee)
{
    constexpr double QUICK = 0.11, IMPATIENT = 0.45;
    struct Case {
        const char *way, *control; // the way, as in scenes.cpp, and the control that is tapped first
        int taps;                  // how many follow
        double pace;
        const char* request;
        long sent;
        Point at = {}; // where the following taps go; 0: the same control
    };
    for (const Case& c : std::initializer_list<Case>{
             {"btnSys03", "itemList.diamond.btnPlus", 11, QUICK, "/api/pay", 0, {438, 652}}, // while the recharge comes up
             {"btnSys03", "itemList.diamond.btnPlus", 3, IMPATIENT, "/api/pay", 0, {438, 652}},
             {"btnSys03 itemList.diamond.btnPlus 438,652 ~2", "alert.ok", 9, QUICK, "/api/pay", 0},
             {"btnBuilding3 btnleiya1 btnChange", "btnStart", 2, QUICK, "sweepInsEmeraldDream", 0},
             {"btnSys03 itemList.capacity.btnPlus", "alert.ok", 12, QUICK, "buyBagCell", 1},
             {"btnSys02", "btnSummon", 9, QUICK, "summonHero", 1},
             {"btnSys02 553,342 uihero_base.tab2", "btnUpgrade", 6, QUICK, "upgradeSkill", 7}, // all count, as the panel stays the same
             {"btnSys02 553,342 uihero_base.tab6", "btnUse", 6, QUICK, "upgradeDevilFruit", 7},
             {"btnSys03 itemList.btn2 itemList.coin.btnPlus", "god.btnUse", 1, IMPATIENT, "chestMidas", 1}, // the next one costs more
             {"btnSys03 itemList.btn2 itemList.coin.btnPlus", "god.btnUse", 3, 0.6, "chestMidas", 4},
             {"btnSys02 553,342 uihero_base.tab3 uihero_weapon.tab2", "growup2.btnUpgrade", 11, QUICK, "upgradeWonderQuality", 1},
             {"btnSys02 553,342 uihero_base.tab3 uihero_weapon.tab2", "growup2.btnUpgrade", 1, 0.6, "upgradeWonderQuality", 2},
             {"btnSys01 uiplayer_base.tab6 scrHunter.scr2", "anniujinglian", 3, QUICK, "rebuiltEquip", 1}, // it replaces the last result
             {"btnSys01 uiplayer_base.tab6 scrHunter.scr2", "anniujinglian", 3, 0.6, "rebuiltEquip", 4},
             {"btnSys02", "btnSummon", 2, IMPATIENT, "summonHero", 1}, // last: the list looks different afterwards
         }) {
        start({1, c.way});
        EXPECT_TRUE(walk(c.way)) << story();
        const Point first = middleOf(c.control);
        burst(first, c.at.x ? c.at : first, c.taps, c.pace);
        EXPECT_EQ(count(c.request), c.sent) << c.way << " " << c.taps << served;
        expectWayOn();
    }
}

TEST_F(TapFilterTest, ClosesPanelAfterPanelAndPressesNothingBeneath)
{
    walk("btnSys02 553,342");
    const Point back = middleOf("uihero_base.btnReturn");
    burst(back, back, 2, 0.3);
    EXPECT_FALSE(find("uihero_base") || find("heroList")) << story();
    EXPECT_FALSE(find("recharge")) << "the plus beside the diamonds lies beneath the close buttons";
}

// Both taps were made before the player could see what came of the first.
TEST_F(TapFilterTest, WaitsForAClientThatStandsStill)
{
    walk("btnBuilding3 btnleiya1 btnChange");
    const Point save = middleOf("btnStart");
    served.clear();
    for (const double time : {0., 0.5}) {
        TapFilter::when = time;
        tap(save);
    }
    TapFilter::when.reset();
    loop.frame.dispatch(1); // the client hands on two seconds of standstill in two steps
    loop.turn(1);
    tap(save);
    step(2);
    EXPECT_EQ(count("sweepInsEmeraldDream"), 0) << served;
}
