/*
 * Checks how announced activity groups end up in three lists and how the progress of their boxes
 * becomes values and signals. Group ids enter through activityGroupInit or a push, and progress
 * records through activityInit and activityChange. With hostShown set and no first entry into the
 * game the groups are applied at once; otherwise they wait about a second, and progress that
 * arrives meanwhile is held and applied with them. A logout drops both the wait and what it held.
 */
#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/services/core/Core.h"
#include "game/services/network/SessionSignal.h"
#include "support/GameState.h"
#include "support/Screens.h"
#include "support/heard.h"

using namespace engine;
using namespace game;
using namespace game::campaigns;

namespace
{

struct ActivitesTest : Screens {
    ActivitesModel& model = injector.get<ActivitesModel>();

    // Splices rest unchanged behind the id, so it must be JSON members without braces: 10102 and
    // "curVal": 1 give [{"activityId":10102,"curVal": 1}]. The result of the parse is dereferenced
    // at once, so the text has to be valid.
    static Record progress(int box, const std::string& rest) { return *Record::parse(text(R"([{"activityId":)", box, ",", rest, "}]")); }
    // Static, so that tests whose fixture derives from GameState alone can use it too. A space
    // follows each id; an empty list gives "" and the order of the groups counts.
    static std::string ids(const ActivitesModel::Groups& groups)
    {
        std::string all;
        for (const ActivityListVO* group : groups) all += text(group->tbl.id, " ");
        return all;
    }
    void logOut() { injector.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_LOGOUT); }
};

struct ActivityOrderTest : GameState {
    // 11 and 12 share sortId 2 while 13 has the lower sortId 1, so both the sorting and its ties
    // can be seen.
    ActivityOrderTest() : GameState({{"activity/activity_index", "id isOpen sortId boxId1\n 11 1 2 0\n 12 1 2 0\n 13 1 1 99"}}) {}
};

constexpr int EDGES[] = {1, 6, 7, 100, 101, 199, 200, 300, 301, 399, 400, 99000, 99001, 99999, 100000}; // of the ranges of ids
struct ActivityIdsTest : GameState {
    ActivityIdsTest() : GameState({{"activity/activity_index", table()}}) {}
    static std::string table()
    {
        std::string rows = "id isOpen";
        for (const int id : EDGES) rows += text("\n ", id, " 1");
        return rows;
    }
};

}

TEST_F(ActivitesTest, RoutesEachGroupOnceByItsId)
{
    model.hostShown = true;
    const ActivityDetailVO& early = model.getDetailVOByID(303);
    model.activityGroupInit(Record::list({102, 203, 99002, 303, 4711, 101, 201, 99001}));
    // Repeats 101 and 201 and adds 202. The repeated groups must not be doubled, and 102 and 203
    // stay although this list lacks them.
    model.activityGroupInit(Record::list({101, 201, 202})); // after a reconnection
    EXPECT_EQ(ids(model.getOpenServerActivity()), "102 101 ");
    EXPECT_EQ(ids(model.getWonderfulActivity()), "201 202 203 ");
    EXPECT_EQ(ids(model.getGuideRewardActvity()), "99001 99002 ");
    EXPECT_EQ(&model.getDetailVOByID(303), &early);
    EXPECT_EQ(early.reward.size(), 2u) << "its group has brought its row";
    EXPECT_EQ(model.getOpenServerActivity()[1]->details()[0], &model.getDetailVOByID(10101));
}

TEST_F(ActivityOrderTest, IsThatOfTheTable)
{
    auto& model = get<ActivitesModel>();
    model.hostShown = true;
    push("onActivityGroupInit", R"({"activityGroups": [12, 11, 13]})");
    EXPECT_EQ(ActivitesTest::ids(model.getWonderfulActivity()), "13 11 12 ");
    EXPECT_TRUE(model.getWonderfulActivity()[0]->details().empty()) << "its box has no row";
    push("onActivityGroupInit", R"({"activityGroups": []})");
    EXPECT_TRUE(model.getWonderfulActivity().empty()) << "nothing is left";
}

TEST_F(ActivityIdsTest, DecideWhichListHasTheGroup)
{
    auto& model = get<ActivitesModel>();
    model.hostShown = true;
    model.activityGroupInit(Record::list(std::vector<Record>(std::begin(EDGES), std::end(EDGES))));
    // 1, 6, 301 and 399 are expected in none of the three lists, although their rows are open like
    // the others.
    EXPECT_EQ(ActivitesTest::ids(model.getOpenServerActivity()), "101 199 ");
    EXPECT_EQ(ActivitesTest::ids(model.getWonderfulActivity()), "7 100 200 300 400 99000 100000 ");
    EXPECT_EQ(ActivitesTest::ids(model.getGuideRewardActvity()), "99001 99999 ");
}

TEST_F(ActivitesTest, HoldsProgressWhileTheGroupsWaitAndAppliesItOnce)
{
    int arrived = 0;
    // Encodes two facts in one number: 21 means announced once with the value 2 in place. An
    // announcement ahead of the progress would give 1, and two announcements with the value 2
    // would give 42.
    model.groupsArrived.add(this, [&] { arrived += 1 + 10 * model.getDetailVOByID(10102).value(); });
    Record told = Record::list({101});
    model.activityGroupInit(told);
    told = {}; // a message lasts no longer than its call
    model.activityInit(progress(10102, R"("curVal": 1)"));
    model.activityChange(progress(10102, R"("curVal": 2)"));
    play(0.9);
    EXPECT_EQ(ids(model.getOpenServerActivity()), "");
    play(0.2);
    EXPECT_EQ(model.getDetailVOByID(10102).value(), 2);
    EXPECT_EQ(arrived, 21) << "the progress is there when the groups are announced";

    // Moves the box on after the held records were used. If the second wait applied them again,
    // the value would fall from 3 back to 2.
    model.activityChange(progress(10102, R"("curVal": 3)"));
    model.hostShown = Core::firstEnterGame = true;
    model.activityGroupInit(Record::list({101, 102}));
    EXPECT_EQ(ids(model.getOpenServerActivity()), "101 ") << "a new role has time to arrive";
    play(1.1);
    EXPECT_EQ(ids(model.getOpenServerActivity()), "101 102 ");
    EXPECT_EQ(model.getDetailVOByID(10102).value(), 3);
    // This flag is static and outlives the fixture, so later tests would otherwise wait for their
    // groups.
    Core::firstEnterGame = false;
}

TEST_F(ActivitesTest, ALogoutEndsTheWaitAndWhatItHeld)
{
    model.activityGroupInit(Record::list({101, 102}));
    model.activityInit(progress(10102, R"("curVal": 9, "isGetted": 1)"));
    logOut();
    for (const int group : {101, 203}) model.activityGroupInit(Record::list({group})); // the list may come in parts
    play(1.1);
    EXPECT_EQ(ids(model.getOpenServerActivity()) + ids(model.getWonderfulActivity()), "101 203 ");
    EXPECT_FALSE(model.getDetailVOByID(10102).hasGot());
    model.activityChange(progress(10102, R"("curVal": 9, "isGetted": 1)"));
    logOut();
    EXPECT_FALSE(model.getDetailVOByID(10102).hasGot()) << "another player may come";
}

TEST_F(ActivitesTest, ABoxCountsFromItsBaselineAndTellsWhenItCanBeClaimed)
{
    model.hostShown = true;
    model.activityGroupInit(Record::list({202, 203}));
    ActivityDetailVO& box = model.getDetailVOByID(20201); // complete at 15: 5 more than its baseline of 10
    Heard heard(box.signal), ofTheGroup(model.getWonderfulActivity().at(0)->signal);
    constexpr int VALUE = VOSignal::TYPE_ACTIVITY_DETAIL_VALUE_CHANGE, CAN = VOSignal::TYPE_ACTIVITY_DETAIL_CAN_GET;
    const struct {
        const char* record;
        int value;
        Codes codes;
    } STEPS[] = {
        {R"("curVal": -2147483648)", 0, {VALUE}},
        {R"("curVal": 14)", 4, {VALUE}},
        {R"("curVal": 15)", 5, {CAN, VALUE}},
        {R"("curVal": 15)", 5, {CAN, VALUE}},
        {R"("curVal": 20, "isGetted": 1)",
         10,
         {VOSignal::TYPE_ACTIVITY_DETAIL_HAS_GOT, VOSignal::TYPE_ACTIVITY_DETAIL_STATE_CHANGE, VALUE}},
    };
    for (const auto& step : STEPS) {
        model.activityChange(progress(box.id, step.record));
        EXPECT_EQ(box.value(), step.value) << step.record;
        EXPECT_EQ(heard.take(), step.codes) << step.record;
    }
    constexpr int SOME = VOSignal::TYPE_ACTIVITY_LIST_CAN_GET, ALL_GOT = VOSignal::TYPE_ACTIVITY_LIST_ALL_HAS_GOT;
    // The group passes on what its box tells, with CAN turned into SOME and the claim into
    // ALL_GOT.
    EXPECT_EQ(ofTheGroup.take(),
              (Codes{VALUE, VALUE, SOME, VALUE, SOME, VALUE, ALL_GOT, VOSignal::TYPE_ACTIVITY_DETAIL_STATE_CHANGE, VALUE}));

    Heard ofTwo(model.getWonderfulActivity().at(1)->signal);
    for (const int id : {20301, 20302}) model.activityChange(progress(id, R"("curVal": 9)"));
    for (const int id : {20301, 20302}) {
        model.activityChange(progress(id, R"("isGetted": 1)"));
        // The count is compared with a bool, so it must be 0 after 20301 is claimed and 1 after
        // 20302.
        EXPECT_EQ(std::ranges::count(ofTwo.take(), ALL_GOT), id == 20302) << "the dot stays while another box can be claimed";
    }
}
