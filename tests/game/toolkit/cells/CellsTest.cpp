/*
 * Checks the small display cells of the game: heads in frames, numbers that rise from a hit,
 * attributes, a countdown, damage lists and layered life bars. The tests build fighters from JSON,
 * hand them to cells placed in a room, send hits or clock updates to the data objects and let time
 * play. They then read back image indexes, texts and bar values, so a cell has to follow its data
 * without being told again. Animated results are looked at both on the way and at the end.
 */
#include "engine/controls/ProgressBar.h"
#include "game/mirror/battle/BattleRunning.h"
#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/mirror/battle/CombatDamageVO.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/cells/AttributeCell.h"
#include "game/toolkit/cells/CountDown.h"
#include "game/toolkit/cells/DamageStatisticsCell.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/cells/MultilayerProgressBar.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/widgets/BattleResultView.h"
#include "support/ItemScreens.h"
#include "support/heard.h"

#include <regex>

using namespace engine;
using namespace game;
using namespace game::cells;
using battle::BattleSoldierVO;

namespace
{

struct CellsTest : ItemScreens {
    // The room takes over the cell; the returned pointer is for use while the cell remains there.
    template<class T>
    T* at(float x, float y, std::unique_ptr<T> cell)
    {
        cell->move(x, y);
        return room->add(std::move(cell));
    }
    // The image indexes of head and frame.
    static std::string shown(const ui::UIView& cell)
    {
        const auto index = [&](const char* box) {
            return static_cast<ui::AsyncImage*>(ui::CindralUIParser::get<Control>(cell.container(), box)->background())->index();
        };
        return index("pic") + " " + index("frame");
    }
    static double life(const ui::UIView& cell)
    {
        return ui::ControlFactory::barIn(*ui::CindralUIParser::getControlByName(cell.container(), "fill")).value();
    }
    // Reads a number made of images by the last character of each index, so an image ending in
    // num_4_m gives "m" for minus. The children must be AsyncImages with an index that is not
    // empty.
    static std::string digits(const DisplayObject* group)
    {
        std::string all;
        const auto& characters = dynamic_cast<const Container&>(*group);
        for (size_t i = 0; i < characters.count(); ++i) all += static_cast<const ui::AsyncImage*>(characters.child(i))->index().back();
        return all;
    }
    static std::unique_ptr<BattleSoldierVO> fighter(const std::string& record)
    {
        auto soldier = std::make_unique<BattleSoldierVO>();
        soldier->parse(json(record));
        return soldier;
    }
    // The ids matter to the hits below, which name their two sides by them. The two statDamage
    // values give the bars their lengths: 2000 beside 6000 is a third.
    std::unique_ptr<BattleSoldierVO> hero = fighter(R"({"entityType": 30, "entityId": 1, "name": "暗夜公爵", "heroCardId": 21,
        "heroQuality": 7, "maxHp": 1000, "statDamage": 6000})");
    // The name holds markup on purpose: the damage list must show it as plain text.
    std::unique_ptr<BattleSoldierVO> archer = fighter(R"({"entityType": 10, "entityId": 2, "name": "<b>阿棠", "skinId": 1100,
        "maxHp": 800, "statDamage": 2000})");
};

}

TEST_F(CellsTest, ShowHeadsInTheirFrames)
{
    auto& types = injector.get<tables::StcPropMobTypeModel>();
    ViewSignal owner;
    std::string touches;
    owner.add(this, [&](int code, const Payload& payload) {
        const auto* cell = payload.as<HeadCell>();
        if (code != ViewSignal::TYPE_CHANGE_TEAM_CELL) return;
        touches += text(cell->fighting ? "place of " : "candidate ", cell->subject().is<heroes::HeroVO>() ? "a hero" : "a skin", "; ");
    });
    auto* place = at(40, 40, std::make_unique<HeadCell>(owner, true));
    place->setHero(hero->hero());
    EXPECT_EQ(shown(*place), "heros/head/21 panels/heroList/headframe5");
    // The lowest quality, 0, must still get a frame, the first one.
    const auto novice = fighter(R"({"entityType": 30, "entityId": 3, "heroCardId": 22, "heroQuality": 0})");
    place->setHero(novice->hero());
    EXPECT_EQ(shown(*place), "heros/head/22 panels/heroList/headframe1");
    place->setHero(hero->hero());
    press(*place);
    auto* candidate = at(160, 40, std::make_unique<HeadCell>(owner));
    candidate->showFightingPlayer(1100);
    EXPECT_EQ(shown(*candidate), "panels/playerSkin/skin_1100 panels/heroList/headframe5");
    press(*candidate);
    stage.touch(Touch::BEGAN, candidate->toStage({30, 30}));
    stage.takeTouch(0, nullptr); // a list begins to scroll
    // Two entries for three touches: the last one was taken away before it ended and must not
    // count as a tap.
    EXPECT_EQ(touches, "place of a hero; candidate a skin; ");

    auto* monster = at(280, 40, std::make_unique<HeadCell1>());
    const char* frames[] = {"headframe1", "headframe3", "headframe5", "headframe5"};
    for (int kind = 1; kind <= 4; ++kind) {
        // A copy, so that changing the kind leaves the shared table as it was.
        tables::TBLPropMobTypeVO type = types.rows()[0];
        type.kindType = kind;
        monster->updateMonster(&type);
        EXPECT_TRUE(shown(*monster).ends_with(frames[kind - 1])) << shown(*monster);
    }
    // Null hides the cell and the next real type brings it back, so one cell can be used again and
    // again.
    monster->updateHero(nullptr);
    EXPECT_FALSE(monster->visible());
    monster->updateMonster(&types.rows()[0]);
    EXPECT_TRUE(monster->visible());
    monster->updateMonster(nullptr);
    EXPECT_FALSE(monster->visible());
    monster->updateMonster(&types.rows()[0]);
    look();
}

// Since parts is counted before any hit, child(parts) is the first rising number and child(parts -
// 1) the last of the lasting parts, which holds the effect of the skill. Negative damage costs
// life, positive damage heals.
struct HitTest : CellsTest { // the archer strikes the hero
    HeadCell2 *cell = at(200, 200, std::make_unique<HeadCell2>()), *other = at(320, 200, std::make_unique<HeadCell2>());
    size_t parts; // of a cell on which no number rises
    battle::FightChipVO hit;
    HitTest()
    {
        cell->updateSoldier(hero.get());
        other->updateSoldier(archer.get());
        parts = cell->count();
        hit.srcId = 2;
        hit.destId = 1;
        hit.damage = -350;
        hit.skill = injector.get<tables::StcSkillBaseModel>().getSkill(123);
    }
    // The first image of a number tells its colour and its sign: num_4_m for damage, num_5_p for
    // healing.
    std::string sign(size_t part) const
    {
        return static_cast<const ui::AsyncImage*>(dynamic_cast<const Container&>(*cell->child(part)).child(0))->index();
    }
};

TEST_F(HitTest, ShakesTheOneAndCostsTheOtherLife)
{
    EXPECT_EQ(shown(*cell), "heros/head/21 panels/heroList/headframe5");
    EXPECT_EQ(shown(*other), "panels/playerSkin/skin_1100 panels/heroList/headframe5");
    // Both fighters get the same hit, and each cell reacts according to the side its fighter has
    // in it.
    archer->setFightClip(hit);
    hero->setFightClip(hit);
    EXPECT_TRUE(isTweening(*other) && !isTweening(*cell)) << "who strikes shakes";
    EXPECT_EQ(digits(cell->child(parts)), "m350");
    EXPECT_EQ(sign(parts), "commons/numbers/num_4_m");
    // 350 of 1000 lost leaves 0.65. The bar shows this at once, while the number is still to rise.
    EXPECT_NEAR(life(*cell), 0.65, 1e-6);
    EXPECT_EQ(life(*other), 1);
    play(0.3);
    EXPECT_EQ(cell->count(), parts + 1);
    EXPECT_LT(cell->child(parts)->y(), -10) << "the number rises";
    EXPECT_FALSE(isTweening(*other));
    // Shaking must bring the cell back exactly to where it stood, or it would wander a little with
    // each blow.
    EXPECT_EQ(other->y(), 200);
    look("hit");
    play(3);
    EXPECT_EQ(cell->count(), parts) << "the number has gone";
}

TEST_F(HitTest, ShowsTheEffectOfTheSkillWithinTheCell)
{
    hero->setFightClip(hit);
    EXPECT_TRUE(cell->child(parts - 1)->visible());
    settle();
    const Rect effect = dynamic_cast<Container&>(*cell->child(parts - 1)).child(0)->areaIn(*cell);
    // The width proves that there is an effect at all, since an empty area would pass the next
    // check too.
    EXPECT_GT(effect.width, 40);
    // Cutting the area down to the cell changes nothing when it already lies wholly inside.
    EXPECT_EQ(effect, effect.cut({0, 0, cell->container()->width(), cell->container()->height()}));
}

TEST_F(HitTest, HealingRisesInAnotherColour)
{
    hero->setFightClip(hit);
    play(0.3);
    battle::FightChipVO heal = hit;
    heal.damage = 120;
    heal.skill = nullptr;
    hero->setFightClip(heal);
    // The newest number is the last child, whether or not the one from the hit is still there.
    EXPECT_EQ(digits(cell->child(cell->count() - 1)), "p120");
    EXPECT_EQ(sign(cell->count() - 1), "commons/numbers/num_5_p");
    play(0.5);
    EXPECT_EQ(cell->child(parts)->alpha(), 1) << "it stays clear long enough to be read";
    look("healed");
    play(3);
    EXPECT_EQ(cell->count(), parts) << "the numbers have gone";
    // 1000 - 350 + 120 = 770, so healing adds to what the hit left.
    EXPECT_NEAR(life(*cell), 0.77, 1e-6);
}

TEST_F(HitTest, DoesNotConcernTheNextBattle)
{
    hero->setFightClip(hit);
    play(3);
    cell->updateSoldier(archer.get());
    EXPECT_EQ(life(*cell), 1);
    cell->updateSoldier(nullptr);
    EXPECT_FALSE(cell->visible());
    // The hero still gets hits, but the cell that once showed him must have let go of him, so no
    // number appears on it.
    hero->setFightClip(hit);
    EXPECT_EQ(cell->count(), parts);
}

TEST_F(CellsTest, WriteAnAttributeBesideItsCaption)
{
    Control* sheet = room->add(ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName("propDetail1")));
    // The AttributeCell is gone after this line, while the text it wrote stays in the control. The
    // angle brackets must appear as they are, not be taken for markup.
    AttributeCell(*ui::CindralUIParser::getControlByName(sheet, "prop2")).setValue("<1.5>");
    EXPECT_TRUE(has(sheet->shownText(), "攻击速度\n<1.5>\n暴击率\n0\n")) << sheet->shownText();
}

// The three places hold the minutes, the tens of seconds and the seconds. The first is wider
// because the minutes can have two digits.
TEST_F(CellsTest, CountTheTimeDown)
{
    auto* box = room->make<Box>();
    box->move(500, 60);
    for (int i = 1; i <= 3; ++i) {
        auto* place = box->make<Box>();
        place->setName(text("num", i));
        place->setSize(i == 1 ? 48 : 24, 30);
        place->setX(std::array{0.f, 60.f, 84.f}[size_t(i - 1)]);
    }
    battle::BattleTimeVO clock;
    clock.setData(65'000);
    CountDown countDown;
    countDown.setDigital(&clock);
    countDown.setBox(*box);
    const auto time = [&] {
        std::string all;
        for (size_t i = 0; i < 3; ++i) all += digits(dynamic_cast<const Box&>(*box->child(i)).child(0)) + " ";
        return all;
    };
    // 65000 ms are 1 minute and 05 seconds, shown without waiting for an update of the clock.
    EXPECT_EQ(time(), "1 0 5 ");
    clock.setData(750'000);
    clock.type = battle::BattleTimeVO::TYPE_REVERSE;
    clock.step = 1000;
    clock.update();
    // 750000 ms are 12:30, and one step of 1000 ms backwards makes 12:29.
    EXPECT_EQ(time(), "12 2 9 ");
    look();
    countDown.setDigital(nullptr);
    clock.update();
    // Once the clock is taken away, the display keeps its last time although the clock goes on.
    EXPECT_EQ(time(), "12 2 9 ");
    clock.setData(-1000);
    countDown.setDigital(&clock);
    EXPECT_EQ(time(), "0 0 0 ") << "the last moves may take longer than the clock";
}

TEST_F(CellsTest, CountTheDamage)
{
    battle::CombatDamageVO record;
    record.setPlayerProfession(archer->player());
    record.setSoldier(*hero->hero());
    // Chosen so that the 1234 of the hit below are exactly a quarter of the total.
    record.setAllDamageSelf(4936);
    auto* box = room->make<Box>();
    box->move(40, 40);
    box->setSize(320, 200);
    box->setBackground(ui::CindralImageFactory::createScale9Image("commons/others/sheet", {12, 12, 24, 24}));
    auto* list = box->make<DamageStatisticsCell>();
    list->move(12, 12);
    list->setSize(296, 176);
    list->init(record);
    look("start");
    EXPECT_EQ(list->shownText(), "01.暗夜公爵\n0\n(00.00%)\n02.<b>阿棠\n0\n(00.00%)");

    battle::FightChipVO hit;
    hit.srcId = 2;
    hit.damage = -1234;
    archer->setFightClip(hit);
    list->updateDamage(*archer);
    play(0.7);
    // The number counts up: after 0.7 s it still has three digits, on its way to 1234.
    EXPECT_TRUE(std::regex_search(list->shownText(), std::regex("阿棠\n[0-9]{3}\n"))) << list->shownText();
    play(1);
    look("end");
    EXPECT_TRUE(list->shownText().ends_with("1234\n(25.00%)")) << list->shownText();
    // The bar and the percentage have different measures: the bar compares with the 6000 of the
    // hero, the percentage with the total of 4936.
    EXPECT_NEAR(dynamic_cast<BattleOutputCell*>(list->child(1))->prgBar().value(), 1234 / 6000., 1e-6) << "beside the greatest damage";
    // A fighter who is not in the list must be passed over without harm.
    list->updateDamage(*fighter(R"({"entityType": 30, "entityId": 9})"));
    battle::FightChipVO strong = hit;
    // More than 32 bits can hold, and added to the earlier hit: 1234 + 5000000000 = 5000001234.
    strong.damage = -5e9;
    archer->setFightClip(strong);
    list->updateDamage(*archer);
    play(2);
    EXPECT_TRUE(has(list->shownText(), "\n5000001234\n")) << list->shownText();

    battle::CombatDamageVO idle; // no damage at all: the share must be 0, not a division by 0
    auto sleeper = fighter(R"({"entityType": 10, "entityId": 2, "maxHp": 8})");
    idle.setPlayerProfession(sleeper->player());
    list->init(idle);
    list->updateDamage(*sleeper);
    play(2);
    EXPECT_TRUE(list->shownText().ends_with("0\n(0.00%)")) << list->shownText();
    EXPECT_EQ(list->count(), 1u) << "the fighters of the battle before have gone";
}

TEST_F(CellsTest, CompareTheDamageInTheResult)
{
    battle::CombatDamageVO record;
    record.setSoldier(*hero->hero());
    record.setPlayerProfession(archer->player());
    // The hero stands on both sides, so two bars end at 6000 / 6000 = 100, and the archer's at
    // 2000 / 6000 = 33.
    record.setSoldierEnemy(*hero, BattleSoldierVO::TYPE_HERO);
    ViewSignal owner;
    auto* result = stage.make<widgets::BattleResultView>(owner, "arena_result_5V5");
    const auto bars = [&] {
        std::string all;
        for (const int row : {1, 6, 7}) {
            Control* bar = ui::CindralUIParser::getMultilayerControl(result->container(), text("progress", row, ".progress"));
            all += text(std::round(ui::ControlFactory::barIn(*bar).value() * 100), " ");
        }
        return all;
    };
    for (int i = 0; i < 2; ++i) { // each result starts from empty bars
        result->updateResult(record);
        EXPECT_EQ(bars(), "0 0 0 ");
        play(3);
        EXPECT_NE(bars(), "100 100 33 ") << "the player can watch them grow";
        play(1.5);
        EXPECT_EQ(bars(), "100 100 33 ");
    }
}

// Life times the 9 layers gives the layer and what is left of it: 0.5 makes 4.5, so layer 5 is
// half full, and 0.95 makes 8.55, so layer 9 is at 0.55. Full life is layer 9 at 1, not an empty
// tenth. Negative life and NAN count as none.
TEST_F(CellsTest, LayerTheLifeOfABoss)
{
    struct {
        double life;
        int layer;
        double left; // of that layer
    } cases[] = {{1, 9, 1}, {0.5, 5, 0.5}, {0.001, 1, 0.009}, {0, 0, 0}, {-1, 0, 0}, {NAN, 0, 0}, {0.95, 9, 0.55}};
    float y = 40;
    for (const auto& c : cases) {
        auto* bar = at(40, y, std::make_unique<MultilayerProgressBar>(9, 400.f, 24.f, true));
        bar->setTotalPrgValue(c.life);
        EXPECT_EQ(bar->remainLayer(), c.layer) << c.life;
        // Layer n is child n - 1. With no layer left, the lowest bar is read instead and must be
        // empty.
        EXPECT_NEAR(dynamic_cast<ProgressBar*>(bar->child(size_t(std::max(c.layer - 1, 0))))->value(), c.left, 1e-6) << c.life;
        y += 40;
    }
    look();
}
