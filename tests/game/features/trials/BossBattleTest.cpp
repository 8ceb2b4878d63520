/*
 * Feeds scripted battle reports to the temple and tower screens and checks what the stage shows
 * after a given time of play. A test opens a panel, calls begin for the battle and round for a
 * list of movers, in which plain numbers are heroes and BOSS is the enemy. Then play moves the
 * time on, and labels, bars, cards and pictures are read in between. Where a blow needs a special
 * target or strength, moves yields the record to edit before it is sent. Many expected values rest
 * on one pace: about 0.7 seconds for a hero's move and no time for the boss's.
 */
#include "Trials.h"
#include "engine/controls/ProgressBar.h"
#include "engine/display/FrameClip.h"
#include "game/features/trials/SaviorTowerBattleModel.h"
#include "game/features/trials/TempleBattleModel.h"
#include "game/toolkit/cells/RisingNumber.h"
#include "game/toolkit/waiting/WaitingSignal.h"
#include "support/BossReport.h"
#include "support/loseControl.h"

namespace game::trials
{
namespace
{

constexpr int BOSS = BossReport::BOSS;

struct BossBattleTest : Trials {
    // The order of these two matters, since tower is built from temple.reports. They share one
    // report model, so a record may be sent through either one's reports.
    BossReport temple{get<network::BattleReportModel>(), "InsFaithTemple"}, tower{temple.reports, "InsSaviorTower"};
    // Needs an open battle screen: the cast throws if the element is no container, and a missing
    // bar would be a null pointer here.
    double bossBar() { return firstIn<engine::ProgressBar>(dynamic_cast<engine::Container&>(*find("bossHp.fill1")))->value(); }
    // Reads the tower's model alone; the temple keeps its soldiers in TempleBattleModel.
    double bossLife() { return get<SaviorTowerBattleModel>().soldiersB.arrSoldiers[0]->hpVO()->value(); }
    // Searches depth first: a child is tested before its own descendants, and these before its
    // next sibling. The result is null if there is no T below the box; the box itself is not
    // tested.
    template<class T>
    static T* firstIn(engine::Container& box)
    {
        for (size_t i = 0; i < box.count(); ++i) {
            if (auto* found = dynamic_cast<T*>(box.child(i))) return found;
            auto* inner = dynamic_cast<engine::Container*>(box.child(i));
            if (T* found = inner ? firstIn<T>(*inner) : nullptr) return found;
        }
        return nullptr;
    }
    // Joins the round, the living heroes and the heroes' moves told in this round. "01/10 3/3 2/3"
    // is round 1 of 10, three of three alive, two of three moves done; the boss's move is not in
    // the last count.
    std::string counters() { return shown("fightInfo.lbl1") + " " + shown("fightInfo.lbl2") + " " + shown("fightInfo.lbl3"); }
};

TEST_F(BossBattleTest, TheTempleOpensWithItsThirdRound)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    std::vector<double> progress;
    get<waiting::WaitingSignal>().add(this, [&](int, const engine::Payload& share) { progress.push_back(share.number()); });
    temple.begin(10, 3);
    for (int round = 0; round < 10; ++round) {
        // Looked up before the round is sent, so at round 3 the rounds 0, 1 and 2 have arrived and
        // the battle has to be on screen.
        EXPECT_EQ(bool(find("raid")), round > 2);
        temple.round(round, {1});
    }
    EXPECT_EQ(progress, (std::vector<double>{0, 0.1, 1}));
}

TEST_F(BossBattleTest, NoBattleBeginsOnABlackStage)
{
    for (const auto& [panel, name] : {std::pair{Panel::TYPE_SHOW_TEMPLE_FAITH, "bigFiles/templeBattleBkg"},
                                      {Panel::TYPE_SHOW_SAVIOR_TOWER, "bigFiles/towerBattleBkg"}}) {
        open(panel);
        play(6, 0.25);
        bool ground = false;
        engine::Listener ear;
        // The flag is read right after this call, so the callback has to run within it. That
        // happens only if the picture is there already, which is what the test wants to know.
        resources::ResMgr::getResourceByIndex(name, &ear, [&](const resources::ResPtr&) { ground = true; });
        EXPECT_TRUE(ground) << name;
        get<Panel>().close(panel);
    }
}

TEST_F(BossBattleTest, PlaysAMoveACard)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    temple.begin(10, 3);
    for (int round = 0; round < 10; ++round) temple.round(round, {1, 2, 3, BOSS});
    EXPECT_EQ(counters() + pictures("bossHp.scr3"), "01/10 3/3 0/3num_1_9 ");
    EXPECT_FALSE(find("pos4.raidComponent"));
    EXPECT_EQ(pictures("bossPic"), "dragon ");

    play(0.6);
    EXPECT_EQ(counters() + pictures("bossHp.scr3") + pictures("card"), "01/10 3/3 1/3num_1_9 21 ");
    // The hero's cell is empty while its card is out and is filled again once the card is back, as
    // the check after the next 0.7 seconds shows.
    EXPECT_FALSE(find("pos1.raidComponent"));
    // A hero's blow takes 100. The boss's life of 4e9 is more than a signed 32-bit number holds,
    // so a narrower type on the way would show here.
    EXPECT_EQ(get<TempleBattleModel>().soldiersB.arrSoldiers[0]->hpVO()->value(), 4e9 - 100);
    play(0.7);
    EXPECT_EQ(counters(), "01/10 3/3 2/3");
    EXPECT_TRUE(sees("01.佣兵3")) << "in the statistics";
    EXPECT_NE(pictures("").find("num_4_1 num_4_0 num_4_0 "), std::string::npos) << "the damage rises from the boss";
    EXPECT_TRUE(find("pos1.raidComponent"));
    // This makes 0.6 + 0.7 + 1.5 = 2.8 seconds. At 0.7 a move, the fourth hero's move lands by 2.7
    // and is the first of round 2; a boss's move of the same length would put it off to 3.4.
    play(1.5);
    EXPECT_EQ(counters() + shown("lblRoundEffect"), "02/10 3/3 1/3第2回合") << "the boss's move has taken no time";
}

TEST_F(BossBattleTest, CountsTheFallen)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    temple.begin(3, 3);
    for (int round = 0; round < 3; ++round) temple.round(round, {1, BOSS, BOSS, BOSS, BOSS}); // 12 hits, of which hero 1 survives 9
    play(4);
    EXPECT_EQ(shown("fightInfo.lbl2"), "2/3");
    // Two thirds of the team's life means that the fallen hero has lost all of its own and the
    // others none, so the hits after its death take nothing from them.
    EXPECT_NEAR(firstIn<engine::ProgressBar>(dynamic_cast<engine::Container&>(*find("teamInfo.fill")))->value(), 2. / 3, 0.01);
}

TEST_F(BossBattleTest, TheBossLosesLifeWhenItIsHit)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(1, 1);
    tower.round(0, {1});
    // The bar must stay full until the very frame in which the number appears. The limit of 100
    // frames, or 2 seconds, ends the loop if no number ever comes.
    for (int frame = 0; frame < 100 && !firstIn<cells::RisingNumber>(stage); ++frame) {
        EXPECT_EQ(bossBar(), 1) << frame;
        play(0.02, 0.02);
    }
    // One blow of 100 from a life of 1000 leaves 0.9.
    EXPECT_NEAR(bossBar(), 0.9, 0.01);
}

TEST_F(BossBattleTest, AHealIsNoDamageToTheBoss)
{
    open(Panel::TYPE_SHOW_TEMPLE_FAITH);
    temple.begin(1, 2);
    engine::Record moves = temple.moves(0, {BOSS, 2});
    // Index 1 is the second mover, hero 2, whose blow becomes a gift of 30 life to hero 1. A
    // positive addHp heals and a negative one hurts.
    moves.edit("rounds").edit(1).edit("chips").edit(0).set("destId", 1).set("addHp", 30);
    temple.reports.battleReportRound(moves);
    std::string numbers;
    for (int frame = 0; frame < 80; ++frame) {
        play(0.02, 0.02);
        // The temple's boss shrinks when it is struck, so a scale of exactly 1 in each frame shows
        // that the heal is not played as a blow.
        EXPECT_EQ(find("bossPic")->scaleX(), 1);
        // Taken in the first frame that has a number and then kept, because the number is gone
        // again later. The digits num_5_3 and num_5_0 spell the 30; damage uses the num_4_
        // pictures.
        if (numbers.empty() && firstIn<cells::RisingNumber>(stage)) numbers = pictures("");
    }
    EXPECT_NE(numbers.find("num_5_3 num_5_0 "), std::string::npos) << numbers;
    EXPECT_EQ(numbers.find("num_4_"), std::string::npos) << numbers;
    EXPECT_FALSE(find("card"));
}

TEST_F(BossBattleTest, TheLastBlowShowsBeforeTheResult)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(1, 1);
    engine::Record moves = tower.moves(0, {1});
    // The boss has 1000 life, so this single blow empties the bar and ends the battle.
    moves.edit("rounds").edit(0).edit("chips").edit(0).set("addHp", -1000);
    tower.reports.battleReportRound(moves);
    play(1.3);
    EXPECT_EQ(bossBar(), 0);
    EXPECT_TRUE(firstIn<cells::RisingNumber>(stage));
    EXPECT_FALSE(find("saviorTower_result"));
    // Drops the reports counted so far, so that the 1 expected at the end covers the button and
    // the 2 seconds after it, in which the battle could bring a second result by itself.
    reports();
    act("saviorTower_fight.btnClose"); // the player doesn't want to wait
    EXPECT_TRUE(find("saviorTower_result"));
    play(2);
    EXPECT_EQ(reports(), 1) << "there is one result";
}

TEST_F(BossBattleTest, CardsAndDamageMeetTheBossAndOnlyThatOfTheTempleShrinks)
{
    const struct {
        Panel::Code panel;
        const BossReport& report;
        const char* boss;
    } battles[] = {{Panel::TYPE_SHOW_TEMPLE_FAITH, temple, "raid.bossPic"},
                   {Panel::TYPE_SHOW_SAVIOR_TOWER, tower, "saviorTower_fight.pic"}};
    for (const auto& battle : battles) {
        open(battle.panel);
        battle.report.begin(3, 1);
        // Round 0 is a hero's blow, for the card and the damage on the boss; rounds 1 and 2 are
        // the boss's, for the loss on the team's bar.
        for (int round = 0; round < 3; ++round) battle.report.round(round, {round ? BOSS : 1});
        float least = 1;
        bool struck = false, told = false;
        int flying = 0;                // the frames that have shown a card
        // The start value 9 lies above the limit of 0.1 used below, so a battle without a card
        // fails instead of passing unseen.
        double facing = 9, turned = 0; // the card's least and largest angles to the viewer
        bool refills = false;          // whether the team's life bar rises again after a loss
        double life = 0;               // what that bar showed in the last frame
        std::set<int> middles;         // of the round's label, which shrinks
        for (int frame = 0; frame < 100; ++frame) {
            play(0.02, 0.02);
            least = std::min(least, find(battle.boss)->scaleX());
            const engine::Rect boss = find(battle.boss)->areaIn(stage);
            const auto* card = find("card");
            const auto* damage = firstIn<cells::RisingNumber>(stage);
            struck = struck || (card && boss.contains(card->toStage({card->width() / 2, card->height() / 2})));
            told = told || (damage && boss.contains(damage->toStage({})));
            if (const auto* turns = dynamic_cast<const engine::Container*>(card)) {
                const double angle = std::abs(turns->rotationX()) + std::abs(turns->rotationY());
                facing = std::min(facing, angle);
                turned = std::max(turned, angle);
            }
            // The count goes up only in frames with a card, as && stops at a null one. In the
            // second of them the card must still be above the team it comes from.
            if (card && ++flying == 2) {
                EXPECT_TRUE(find("teamInfo")->areaIn(stage).contains(card->toStage({card->width() / 2, card->height() / 2})));
            }
            // exchange stores this frame's value and returns the last one. The first comparison is
            // with 0 and would look like a rise; the check for more than two flying frames leaves
            // it out, as well as the bar's filling at the start.
            const double before =
                std::exchange(life, firstIn<engine::ProgressBar>(dynamic_cast<engine::Container&>(*find("teamInfo")))->value());
            refills = refills || (flying > 2 && life > before);
            if (const auto* round = find("lblRoundEffect")) {
                const engine::Rect area = round->areaIn(stage);
                middles.insert(int(std::lround(area.x + area.width / 2)));
            }
        }
        EXPECT_FALSE(refills);
        // One middle for all frames means that the label shrinks about its centre. A label that
        // was never seen would leave the set empty and fail too.
        EXPECT_EQ(middles.size(), 1u);
        EXPECT_TRUE(facing < 0.1 && turned > 1) << "it turns its face up as it rises: " << facing << " " << turned;
        EXPECT_TRUE(struck && told) << battle.boss;
        // The f matters: the scale is a float, and 0.9f is not equal to the double 0.9.
        EXPECT_EQ(least, battle.panel == Panel::TYPE_SHOW_TEMPLE_FAITH ? 0.9f : 1);
        get<Panel>().close(battle.panel);
    }
}

TEST_F(BossBattleTest, AHitShowsOnTheFighterOnlyWhereItStandsNow)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(2, 7);
    engine::Record moves = tower.moves(0, {1, BOSS, 2, 3, BOSS, 4, 5, 6, 7}, 101);
    // The boss hits hero 7, who stands where hero 1 stood, and then hero 1, who stands in the second cell by now.
    moves.edit("rounds").edit(1).edit("chips").edit(0).set("destId", 7);
    temple.reports.battleReportRound(moves);
    tower.round(1, {1, 2});
    std::vector<std::string> hits;
    // A cell enters when its effect appears and leaves when that is gone, so an effect of several
    // frames adds one line to hits, and a later one in the same cell adds another.
    std::set<int> lit; // the cells that show an effect
    for (int frame = 0; frame < 80; ++frame) {
        play(0.05, 0.05);
        settle();
        for (int cell = 1; cell <= 6; ++cell) {
            auto* box = static_cast<engine::Container*>(find(engine::text("scrTeams.pos", cell)));
            const auto* effect = box ? firstIn<engine::FrameClip>(*box) : nullptr;
            if (!effect)
                lit.erase(cell);
            else if (lit.insert(cell).second)
                hits.push_back(engine::text(cell, ": ", effect->areaIn(*box).width, " wide"));
        }
    }
    EXPECT_EQ(hits, (std::vector<std::string>{"1: 88 wide", "2: 88 wide"}));
}

TEST_F(BossBattleTest, GoesOnAfterAMoveOfSomebodyInNoCell)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(1, 2);
    // Hero 55 is not in the team of two, yet its blow counts: four blows of 100 take the life from
    // 1000 to 600.
    tower.round(0, {1, 1, 55, 2});
    play(1.2);
    EXPECT_EQ(bossLife(), 800);
    play(1.5);
    EXPECT_EQ(bossLife(), 600);
    play(1.3);
    EXPECT_TRUE(find("saviorTower_result") && find("lblRoundEffect"));
    play(5);
    EXPECT_FALSE(find("lblRoundEffect"));
}

TEST_F(BossBattleTest, KeepsItsPaceWhenAFighterHasDied)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(4, 3);
    // Hero 3 moves in the first round only, which makes 3 + 2 + 2 + 2 = 9 blows. The loop expects
    // one every 0.7 seconds, so a pause for the missing hero would break the row.
    for (int round = 0; round < 4; ++round) tower.round(round, round ? std::vector{1, 2} : std::vector{1, 2, 3});
    play(0.5);
    for (int left = 900; left > 100; left -= 100) {
        EXPECT_EQ(bossLife(), left);
        EXPECT_FALSE(find("saviorTower_result"));
        play(0.7);
    }
    EXPECT_EQ(bossLife(), 100);
    play(1.5);
    EXPECT_TRUE(find("saviorTower_result"));
}

TEST_F(BossBattleTest, EachRoundIsToldForAsLongAsTheFirst)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(8, 2);
    for (int round = 0; round < 8; ++round) tower.round(round, {1, 2});
    // Two moves of 0.7 make 1.4 seconds a round. Four rounds end at 5.6 and the fifth at 7.0, so
    // 6.5 lies well inside the fifth; a small delay in each round would add up and show.
    play(6.5);
    EXPECT_TRUE(find("lblRoundEffect"));
    EXPECT_EQ(shown("lblRoundEffect"), "第5回合");
}

TEST_F(BossBattleTest, TheFirstRoundIsToldOnce)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(1, 1);
    tower.round(0, {1, 1});
    play(0.85, 0.05);
    EXPECT_EQ(find("lblRoundEffect")->scaleX(), 1) << "it has shrunk into place; told again, it would take longer";
}

TEST_F(BossBattleTest, TheTowersTeamSlidesInAndAMissHasNoNumber)
{
    loseControl("saviorTower_fight", "fill2");
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    // The third argument comes back as the total in the statistics. 3e9 is too large for a signed
    // 32-bit number and must be written out in full.
    tower.begin(1, 1, 3e9);
    engine::Record moves = tower.moves(0, {1});
    moves.edit("rounds").edit(0).edit("chips").edit(0).set("addHp", 0);
    tower.reports.battleReportRound(moves);
    stage.layOut();
    // Nothing has been played yet, so the layout is asked for by hand before places are compared.
    // The cell has to begin at or below the lower edge of its strip.
    EXPECT_GE(find("pos1.raidComponent")->areaIn(stage).y, find("scrTeams")->areaIn(stage).bottom()) << "out of sight";
    bool told = false;
    for (int frame = 0; frame < 50; ++frame) {
        play(0.05, 0.05);
        told = told || firstIn<cells::RisingNumber>(stage);
    }
    EXPECT_FALSE(told);
    EXPECT_TRUE(shown("scr155246").starts_with("00.总和\n3000000000\n")) << shown("scr155246");
}

TEST_F(BossBattleTest, PlaysAnyNumberOfTheBossesMovesInARow)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(1, 1, 0, 2);
    // The round brackets make 20000 copies of BOSS; braces would make a list of two numbers. As
    // these moves take no time, they all have to be worked off within the 1.5 seconds.
    tower.round(0, std::vector(20000, BOSS));
    play(1.5);
    EXPECT_EQ(pictures("scrResult"), "fail ");
    // 13 counts bytes: 3 for "00.", 6 for the two Chinese characters in UTF-8, and 4 for the line
    // break, the 0, the next break and the bracket. The share of a total of 0 is left out of the
    // comparison.
    EXPECT_EQ(shown("scr155246").substr(0, 13), "00.总和\n0\n(");
}

TEST_F(BossBattleTest, EndsAtOnceByItsButtonAndCountsTheResultUp)
{
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    tower.begin(5, 12, 7800);
    tower.round(0, {1, 2, 3});
    play(0.7);
    act("saviorTower_fight.btnClose");
    // Comes after the button has ended the battle, so it must not be played: the life stays at
    // 900, after the one blow before the button.
    tower.round(1, {1, 2, 3});
    play(5);
    EXPECT_EQ(bossLife(), 900);
    EXPECT_TRUE(find("card")) << "the battle has stopped where it was";
    const std::string list = shown("scr155246");
    // Hero n has dealt n times 100, which adds up to 7800 for twelve. The list runs from the
    // strongest down and stops at ten, so heroes 2 and 1 are missing. Shares are cut, not rounded:
    // 300 / 7800 is 3.846% and shows as 3.84%.
    EXPECT_TRUE(list.starts_with("00.总和\n7800\n(100.00%)\n01.佣兵12\n1200\n(15.38%)\n")) << list;
    EXPECT_TRUE(list.ends_with("10.佣兵3\n300\n(3.84%)")) << list;
    look();

    act("saviorTower_result.btnOK");
    tower.begin(1, 2);
    tower.round(0, {1, 2});
    play(3);
    EXPECT_EQ(bossLife(), 800) << "the next battle goes on after its first card";
}

TEST_F(BossBattleTest, SurvivesReportsThatItCannotPlay)
{
    tower.begin(1, 1);
    tower.round(0, {1});
    open(Panel::TYPE_SHOW_SAVIOR_TOWER);
    EXPECT_TRUE(find("saviorTower")) << "a report for a closed panel opens nothing";

    // A battle without heroes or moves still has to reach its result, since the button pressed
    // next belongs to it.
    tower.begin(1, 0);
    tower.round(0, {});
    play(1);
    act("saviorTower_result.btnOK");

    // The second battle begins 0.6 seconds into the first. Its own four moves need longer than the
    // 0.8 seconds left, so a result by then can't come from playing it through.
    for (int twice = 0; twice < 2; ++twice) {
        tower.begin(1, 2);
        tower.round(0, {1, 2, 1, 2});
        play(0.6);
    }
    play(0.2);
    EXPECT_TRUE(find("saviorTower_result")) << "the second battle has ended the first";
    get<Panel>().close(Panel::TYPE_SHOW_SAVIOR_TOWER); // with a card in the air
    // Time goes on after the panel has closed, so whatever the flying card still had under way
    // must cope with the missing screen.
    play(2);
}

}
}
