/*
 * Checks the dreams from the list of their floors up to a whole fight, mostly through the screens
 * and partly on the plain types behind them. Most tests set the server's clock, open the index,
 * enter the first dream and then push partial records, to which the open screen has to answer. The
 * fixture starts at noon on a Wednesday with level 70 reached and 20 floors cleared, so floor 21
 * is the next to fight and floor 20 the one to sweep. Time is played by hand, hence the pauses
 * between a touch and what it is expected to show.
 */
#include "engine/base/Clock.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/dream/EmeraldDreamModel.h"
#include "game/features/dream/FloorWindow.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/GreyBox.h"
#include "game/toolkit/widgets/HeadGrid.h"
#include "support/GameState.h"
#include "support/followArrow.h"

using namespace engine;
using namespace game;
using namespace game::dream;
using S = ui::UILayerSignal;
using Texts = std::vector<std::string>;

namespace
{

TEST(FloorWindowTest, EndsAtTheNextFloorToFight)
{
    // A window runs from its first number, which is left out, to its last and holds at most 16
    // floors. It ends at the smallest of place + 16, cleared + 1 and the 50 floors there are, with
    // a negative place taken as 0. For place 32 and 40 cleared that is min(48, 41, 50) = 41, so it
    // begins at 41 - 16 = 25. The INT_MAX case demands that these sums do not overflow.
    const struct {
        int place, cleared;
        FloorWindow window;
    } cases[] = {{0, 0, {0, 1}},     {10, 10, {0, 11}},  {16, 16, {1, 17}},  {-15, 16, {0, 16}},          {9, 40, {9, 25}},
                 {16, 40, {16, 32}}, {32, 40, {25, 41}}, {50, 50, {34, 50}}, {INT_MAX, INT_MAX, {34, 50}}};
    for (const auto& c : cases) EXPECT_EQ(FloorWindow::from(c.place, c.cleared, 50), c.window) << c.place << " " << c.cleared;
    EXPECT_EQ(FloorWindow::from(3, 3, 0), FloorWindow());
}

struct DreamTest : InGame {
    EmeraldDreamModel& model = get<EmeraldDreamModel>();

    DreamTest() { setTime(12, 0); }
    void setTime(int hour, int minute, int day = 7) // the 7th is a Wednesday, when the second dream is closed
    {
        get<network::ServerTimeModel>().syncServerTime(Clock::fromLocal({2026, 1, day, 0, hour, minute, 0}));
        pass(1.25);
    }
    // Goes through the index into the first dream and then empties the log of requests, so that a
    // test counts only what is asked after the floors have opened.
    void enter()
    {
        open(S::TYPE_SHOW_EMERALD_DREAM_INDEX);
        act("btnleiya1");
        pass(1.5);
        served.clear();
    }
    // The members are raw JSON and need not be complete: what a push leaves out keeps its former
    // value. Types 1002, 1003 and 1004 stand for the first, second and third dream.
    void record(int type, const std::string& members)
    {
        push("onInstanceInfoChanged", text(R"({"instanceInfo":{"instanceTypeId":)", type, ",", members, "}}"));
    }
    // The casts are unchecked and blank3 has to exist, so this works only while the floors are
    // open. Take the list anew after a change instead of keeping a child of it.
    ScrollContainer& list() { return *static_cast<ScrollContainer*>(static_cast<Container*>(find("blank3"))->child(0)); }
    std::string onTop(const char* label) { return findIn(*static_cast<Container*>(list().child(0)), label)->shownText(); }
    void pull(float by) // drags the list beyond its end, so that it shows other floors
    {
        settle();
        // The finger moves in quarters of the way, for -120 through 400, 370, 340, 310 and 280, so
        // that the list sees a drag and not one jump.
        for (int i = 0; i <= 4; ++i) stage.touch(i ? Touch::MOVED : Touch::BEGAN, {900, 400 + by * float(i) / 4}), play(0.05);
        stage.touch(Touch::ENDED, {900, 400 + by});
        pass(2);
    }
};

TEST_F(DreamTest, TheIndexShowsRanksAndClosedDreams)
{
    act("btnBuilding3");
    pass(1.5);
    // One request for each of the three dreams.
    EXPECT_EQ(asked("queryRank").size(), 3u);
    EXPECT_EQ(shown("lucifer.scrRanking1.lblScore"), "第24层");
    EXPECT_EQ(shown("lucifer.scrRankingSelf.lblName"), "云舟");
    EXPECT_EQ(shown("lucifer.scrRankingSelf.lblScore"), "第20层");
    EXPECT_EQ(shown("beria.scrOpenDate"), "周三、周六、周日00:00-24:00开启");
    EXPECT_TRUE(static_cast<ui::GreyBox*>(find("beelzebub")->parent())->grey());
    EXPECT_FALSE(static_cast<ui::GreyBox*>(find("beria")->parent())->grey());
    look("index");
    act("btnleiya2");
    EXPECT_EQ(model.showPrepare, 0);
    act("close");
    get<ranks::RankingListModel>().getPlayerRankByType("InsEmeraldDream1")->rankItem.score = 19;
    open(S::TYPE_SHOW_EMERALD_DREAM_INDEX);
    EXPECT_EQ(shown("lucifer.scrRankingSelf.lblScore"), "第20层") << "the floor has changed, but not the rank";
    ranks::RankVO& list = *get<ranks::RankingListModel>().getRankByType("InsEmeraldDream1");
    list.clear();
    // The list is emptied behind the screen's back, so the signal is sent by hand to make the open
    // index draw it again.
    list.signal.dispatch(VOSignal::TYPE_RANK_CHANGE);
    EXPECT_FALSE(find("lucifer.scrRanking1")) << "nobody has a rank on a new server";
    EXPECT_TRUE(wraps("lucifer.scrOpenDate"));
    act("btnleiya3");
    pass(1.5);
    EXPECT_EQ(onTop("level"), "第003层");
    look("third");
}

TEST_F(DreamTest, ADreamIsOpenOnTheDaysThatItNames)
{
    const char* DAYS[] = {"周日", "周一", "周二", "周三", "周四", "周五", "周六"};
    for (int day = 0; day < 7; ++day) {
        // January 4th of 2026 is a Sunday, so day 0 meets the first name in the table and day 6,
        // the 10th, the last.
        setTime(12, 0, 4 + day);
        open(S::TYPE_SHOW_EMERALD_DREAM_INDEX);
        for (const char* dream : {"lucifer", "beelzebub", "beria"}) {
            const bool named = shown(text(dream, ".scrOpenDate")).find(DAYS[day]) != std::string::npos;
            // The two values must differ: a dream is grey exactly when its text does not name the
            // day.
            EXPECT_NE(static_cast<ui::GreyBox*>(find(dream)->parent())->grey(), named) << dream << DAYS[day];
        }
        act("close");
    }
}

TEST_F(DreamTest, RecordsThatCameLateShowWhenTheDreamsOpenAgain)
{
    // Both the records and the model are emptied, as after a logout. Without a record the floors
    // begin at the first one; the push then brings the records back, but they are looked for only
    // after the dreams have been closed and opened again.
    get<player::InstInfoListVO>().clearForLogout();
    model.clearForLogout();
    enter();
    EXPECT_EQ(onTop("level"), "第001层");
    act("btnReturn");
    act("close");
    set(R"({"push":"onInitInstanceInfos"})");
    sync();
    enter();
    EXPECT_EQ(onTop("level"), "第021层");
}

using DreamFloorTest = GameState;

TEST_F(DreamFloorTest, EachRewardHasItsItemInTheSecondColumnAndItsCountInTheFirst)
{
    tables::TBLEmeraldDreamVO row;
    // Columns get different values on purpose, 5 and 6 for the ids, 70 and 80 for the counts, so
    // that a mixed-up column shows at once. The expected "6 70" takes the id from the second and
    // the count from the first.
    for (auto* ids : {&row.serversFdId, &row.fdId, &row.farmId}) ids->cells[0] = 5, ids->cells[1] = 6;
    for (auto* counts : {&row.serversFdNum, &row.fdNum, &row.farmNum}) counts->cells[0] = 70, counts->cells[1] = 80;
    // The total prize gets a count but no id here, so its item 6 has to come from one of the id
    // lists above.
    row.totalPrizeNum.cells[0] = 70;
    const EmeraldDreamFloorVO floor(row, get<tables::StcPropMobTypeModel>());
    for (const RewardCells* reward : {&floor.svrFirstBloodItem, &floor.personFirstBloodItem, &floor.farmItem, &floor.farmCumulativeItem})
        EXPECT_EQ(text(reward->at(0)->typeId(), " ", reward->at(0)->itemCount()), "6 70");
}

TEST_F(DreamTest, TheDotShowsWhileADreamOfTheDayCanBeSwept)
{
    const auto lit = [this] { return find("entry3.dot") != nullptr; };
    // The dot stays dark until the index has been visited once, and again after a new connection,
    // so the test makes this visit whenever the dot is to have something to go by.
    const auto visit = [this] {
        act("btnBuilding3");
        pass(1.5);
        act("close");
    };
    EXPECT_FALSE(lit());
    visit();
    EXPECT_TRUE(lit()) << "nothing has been swept";
    record(1002, R"("reserve_val2":1)");
    EXPECT_TRUE(lit()) << "the third dream is left";
    record(1004, R"("reserve_val2":1)");
    EXPECT_FALSE(lit()) << "the second dream is closed";
    visit();
    EXPECT_FALSE(lit());
    setTime(12, 0, 9);
    EXPECT_TRUE(lit()) << "now it is open";
    get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_CONNECTING);
    EXPECT_FALSE(lit()) << "the records may be another player's";
    visit();
    EXPECT_TRUE(lit());
}

TEST_F(DreamTest, TheRecordTellsLineupAndSweep)
{
    const EmeraldDreamVO& dream = model.getShowPrepare();
    // Floors cleared beyond reserve_val1 count as done today: 7 - 5 = 2. A sweep adds the floors
    // up to reserve_val1, which makes 5 + 2 = 7. In the last case nothing lies beyond INT_MAX, so
    // the sum has to stay there and not wrap round.
    for (const auto [swept, level, cleared, done] : {std::array{1, 5, 7, 7}, {0, 5, 7, 2}, {0, 5, 5, 0}, {1, INT_MAX, 3, INT_MAX}}) {
        record(1002, text(R"("reserve_val2":)", swept, R"(,"reserve_val1":)", level, R"(,"achiveLevel":)", cleared));
        EXPECT_EQ(dream.doneToday(), done);
    }
    EXPECT_FALSE(dream.getSweepFloor());
    // The variables are JSON inside a JSON string and are parsed on their own. Of six heroes the
    // first four are kept, a record with only a skin leaves the heroes alone, and a broken one
    // changes neither.
    record(1002, R"("instanceVars":"{\"heroes\":[1,2,3,4,5,6]}")");
    record(1002, R"("instanceVars":"{\"playerSkinId\":1200}")");
    record(1002, R"("instanceVars":"{broken")");
    EXPECT_EQ(dream.team.heroes, std::vector({1, 2, 3, 4}));
    EXPECT_EQ(dream.team.skinId, 1200);
}

TEST_F(DreamTest, FloorsComeInWindowsWithTheirFirstKills)
{
    enter();
    // With 20 floors cleared the window is 6 to 21, and the highest floor stands on top.
    EXPECT_EQ(list().count(), 16u);
    EXPECT_EQ(onTop("level") + onTop("lbl") + onTop("itemNum"), "第021层个人首杀奖励：×31");
    EXPECT_TRUE(onTop("firstDown").starts_with("全服首杀："));
    look("floors");

    list().scrollToEnd();
    // The first pull beyond the end changes nothing yet; the second brings the floors below. Their
    // window would begin under the first floor, so it is moved up to 1 to 16 and overlaps the one
    // before.
    pull(-120);
    EXPECT_EQ(onTop("level"), "第021层");
    pull(-120);
    EXPECT_EQ(onTop("level") + onTop("lbl"), "第016层每日扫荡奖励：");
    // The log was emptied by enter(), so these are the questions for the 16 floors of the lower
    // window.
    EXPECT_EQ(asked("queryHostAchive").size(), 16u);
    record(1002, R"("reserve_val2":1)");
    EXPECT_EQ(onTop("level"), "第016层") << "the list stays where it is, as no floor has been won";
    pull(120);
    pull(120);
    EXPECT_EQ(onTop("level"), "第021层");
    // Coming back from below, the list stands at its far end, next to the floors that were just
    // left.
    EXPECT_EQ(list().position().y, list().largestPosition().y);
    EXPECT_TRUE(find("btnOK"));

    record(1002, R"("achiveLevel":39)");
    EXPECT_EQ(onTop("gapAtt") + onTop("gapDef"), "攻击需提升1万防御需提升2941");
    // Floor 40 is the last. Once it is cleared there is no next floor to add, so the window is 25
    // to 40 and the fight button goes.
    record(1002, R"("achiveLevel":40)");
    EXPECT_EQ(onTop("level") + onTop("lbl") + onTop("firstDown"), "第040层全服首杀奖励：");
    EXPECT_FALSE(find("btnOK"));
    look("all cleared");
    list().scrollToEnd();
    pull(-120);
    pull(-120);
    EXPECT_EQ(onTop("level"), "第024层") << "right below the floors before";
}

TEST_F(DreamTest, AFloorPromisesARewardOnceTheServerHasSaidWhoWasFirst)
{
    set(R"({"drop":{"areasrv.hostAchiveHandler.*":true}})");
    enter();
    // Whether the first kill is still to be had decides which reward is shown, so without the
    // answer there is neither label nor item. Entering again asks again.
    EXPECT_FALSE(find("blank3.lbl") || find("blank3.itemIcon") || find("blank3.itemNum"));
    set(R"({"drop":{}})");
    act("btnReturn");
    act("close");
    enter();
    EXPECT_EQ(onTop("lbl") + onTop("itemNum"), "个人首杀奖励：×31");
    EXPECT_TRUE(find("blank3.itemIcon"));
}

TEST_F(DreamTest, MonstersKeepTheirSizeWhereTheDocumentOnlyMarksTheirPlaces)
{
    Record floor = game::resources::UIConfigModel::getByName("feicuiComponent3");
    // Children 2 to 6 are the five places for monsters. The changed document must be stored before
    // enter(), which builds the floors from it; the width of 88 then has to come from the
    // monster's own component and not from the 12 of its place.
    for (Record& nodes = floor.edit("children").edit(0).edit("children"); size_t i : {2, 3, 4, 5, 6}) nodes.edit(i).set("width", 12);
    game::resources::UIConfigModel::inst().setUIConfigString("feicuiComponent3", floor.json());
    enter();
    EXPECT_EQ(find("blank3.pos1.feicuiComponent1")->areaIn(stage).width, 88);
}

TEST_F(DreamTest, AFloorIsFoughtForAndWon)
{
    enter();
    set(R"({"refuse":{"areasrv.instanceHandler.createInsEmeraldDream":1703}})");
    act("btnOK");
    EXPECT_TRUE(sees("网络异常，请稍后再试！"));
    set(R"({"refuse":{}})");
    // The refused attempt is dropped from the log, so that index 0 below is the fight that was
    // accepted.
    served.clear();
    auto& guide = get<guide::GuideCmdSignal>();
    Codes told;
    Listener ear;
    guide.add(&ear, [&] { told.push_back(guide.type); });
    act("btnOK");
    EXPECT_EQ(told.at(0), guide::GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE) << "the arrow would cover the battle that is awaited";
    EXPECT_EQ(Record::parse(asked("createInsEmeraldDream").at(0)),
              Record::parse(R"({"fightMode":1002,"fightLevel":21,"playerSkin":1201,"fightHeroes":[25,28,30,0]})"));
    EXPECT_EQ(model.soldiersB.arrSoldiers.size(), 5u);
    EXPECT_LE(model.battleReport.getAllChip(), 60);
    EXPECT_EQ(onTop("level"), "第021层") << "the floors show until the battle does, and don't tell its result";
    pass(1.25); // until the screen shows
    EXPECT_EQ(model.battleRunning.battleTime.second(), 30);
    pass(2);
    // Place 1 belongs to the player and the heroes follow, so heroes 25, 28 and 30 fill places 2
    // to 4, and the 0 leaves place 5 empty.
    EXPECT_TRUE(find("team1.pos4.pic") && !find("team1.pos5.pic") && !find("feicuiResult"));
    look("battle");
    // The clock is forced to its end while the rounds still run; it has to stop at 0 and must not
    // end the battle.
    model.battleRunning.battleTime.setData(0);
    pass(0.75);
    EXPECT_TRUE(drawn("countDown.num2").ends_with("num_force_0")) << "the fight takes longer than its clock";
    act("btnClose");
    pass(4.5);
    EXPECT_EQ(shown("progress6.name"), "云舟");
    look("result");
    act("feicuiResult.btnReturn");
    EXPECT_TRUE(find("feicuiResult")) << "until the floors show";
    pass(1.5);
    EXPECT_EQ(onTop("level"), "第022层");

    // A report that nobody has asked for.
    push("onBattleReportSummary", R"({"instanceName":"InsEmeraldDream2","instanceSeed":5,"roundCount":1})");
    push("onBattleReportRound", R"({"instanceName":"InsEmeraldDream2","instanceSeed":5,"roundId":0,"rounds":[]})");
    pass(1.5);
    EXPECT_FALSE(find("fightScene_feicui"));
}

TEST_F(DreamTest, ALineupOfNobodyIsNotSentToFight)
{
    enter();
    record(1002, R"("instanceVars":"{\"playerSkinId\":0,\"heroes\":[0,0,0,0]}")");
    act("btnOK");
    EXPECT_TRUE(sees("当前阵容为空,请选择至少1名佣兵!"));
    EXPECT_EQ(asked("createInsEmeraldDream"), Texts{});
    EXPECT_FALSE(find("feicuimengjing1.blank1.pos1.pic"));
    record(1002, R"("instanceVars":"{\"playerSkinId\":1200}")");
    EXPECT_TRUE(find("feicuimengjing1.blank1.pos1.pic"));
    // A single hero without the player is a line-up, so this one is sent.
    record(1002, R"("instanceVars":"{\"playerSkinId\":0,\"heroes\":[25]}")");
    act("btnOK");
    EXPECT_EQ(asked("createInsEmeraldDream").size(), 1u);
}

TEST_F(DreamTest, TheSweepIsGivenOnceAndOnlyWhileOpen)
{
    enter();
    get<player::PlayerVO>().expValue.setLevel(69);
    sync();
    act("btnSweep");
    EXPECT_TRUE(sees("70级开放挑战"));
    get<player::PlayerVO>().expValue.setLevel(70);
    sync();
    served.clear();
    // The day's first minute is closed: at 0:00 neither the sweep nor the fight sends anything,
    // while at 0:01 the request goes out.
    setTime(0, 0);
    act("btnSweep");
    act("btnOK");
    EXPECT_TRUE(sees("非开放时间,不能挑战."));
    EXPECT_EQ(served, "");
    setTime(0, 1);
    set(R"({"refuse":{"areasrv.instanceHandler.sweepInsEmeraldDream":1704}})");
    act("btnSweep");
    EXPECT_TRUE(sees("扫荡失败1704"));
    act("alert.ok");
    set(R"({"refuse":{}})");
    act("btnSweep");
    // The refused sweep is in the log too, so the last entry is looked at. The floor is 20, the
    // highest one cleared, where a fight would be for 21.
    EXPECT_EQ(asked("sweepInsEmeraldDream").back(), R"({"fightMode":1002,"fightLevel":20})");
    EXPECT_TRUE(sees("扫荡结束,奖励已发放到邮箱."));
    act("alert.ok");
    EXPECT_TRUE(find("isGet") && !find("btnSweep"));
    look("swept");
}

TEST_F(DreamTest, TheEditorSavesAndTheFloorsFollow)
{
    enter();
    const std::string gap = onTop("gapAtt");
    act("btnChange");
    // Leaving the editor with the line-up unchanged sends nothing, which is why the first request
    // below is the one with the new hero.
    act("btnStart");
    EXPECT_EQ(asked("InsEmeraldDream_ChangeLineup"), Texts{});

    act("btnChange");
    act("blank1.tab2");
    auto* grid = static_cast<widgets::HeadGrid*>(static_cast<Container*>(find("blank1.fill"))->child(0));
    settle();
    press(*grid->row(0));
    EXPECT_TRUE(find("powerbg.arrow"));
    look("editor");
    act("btnStart");
    const Record saved = *Record::parse(asked("InsEmeraldDream_ChangeLineup").at(0));
    EXPECT_EQ(saved["fightHeroes"].json(), "[34,25,28,30]"); // the strongest first
    EXPECT_EQ(saved["playerSkin"].integer(), 1201);
    EXPECT_TRUE(find("feicuimengjing1.blank1.pos5.pic"));
    EXPECT_NE(onTop("gapAtt"), gap);

    record(1002, R"("instanceVars":"{\"heroes\":[25,28,30]}")"); // a record that comes behind the reply
    EXPECT_FALSE(find("feicuimengjing1.blank1.pos5.pic"));
    EXPECT_EQ(onTop("gapAtt"), gap);

    set(R"({"refuse":{"areasrv.instanceHandler.InsEmeraldDream_ChangeLineup":1702}})");
    act("btnChange");
    // A touch on the player's own place takes the player out, so the request carries skin 0.
    act("blank2.pos1");
    act("btnStart");
    EXPECT_EQ((*Record::parse(asked("InsEmeraldDream_ChangeLineup").at(1)))["playerSkin"].integer(), 0);
    EXPECT_TRUE(find("feicuimengjing1.blank1.pos1.pic")) << "a refusal leads back to the line-up as it was";
}

TEST_F(DreamTest, TheNextPlayerHasNoRecordAndSeesNothingOfTheLast)
{
    enter();
    act("btnOK");
    pass(1.25); // until the screen shows
    // The battle must be running when the account changes, or the check that it has stopped would
    // prove nothing.
    ASSERT_TRUE(model.battleRunning.isPlaying());
    changeAccount("2");
    enters();
    dismissEvents();
    EXPECT_FALSE(model.battleRunning.isPlaying());
    setTime(12, 0);
    open(S::TYPE_SHOW_EMERALD_DREAM_INDEX);
    EXPECT_EQ(shown("lucifer.scrRankingSelf.lblName"), "未上榜");
    enter();
    // With nothing cleared the window holds just the first floor.
    EXPECT_EQ(list().count(), 1u);
    EXPECT_FALSE(find("feicuimengjing1.blank2") || find("feicuimengjing1.blank1.pic"));
    act("btnOK");
    EXPECT_TRUE(sees("70级开放挑战"));
    look("empty");
    act("btnChange");
    act("blank1.tab2");
    look("empty editor");
}

TEST_F(DreamTest, TheTutorialLeadsThroughLineupAndFight)
{
    EXPECT_EQ(followArrow(*this, stage, get<guide::GuideArrowModel>().getEmeraldDreamGuide(1, 1, false)),
              "btnBuilding3 btnleiya1 btnChange blank1.tab2 frame btnStart btnOK btnClose btnReturn btnReturn close ");
}

}
