/*
 * Drives the two-sided cards of heroes and players, with touches on the stage as well as with
 * direct calls. Two helpers of the fixture boil the sides down to short strings: front() reads the
 * ends of the image indexes and counts the lit stars, and row() reads one value on the back. The
 * tests parse small JSON records into data objects, hand these to a card and compare the strings
 * after each change. Where a check depends on a finished turn, the test first plays the clock on
 * by 1.1 seconds.
 */
#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/widgets/CardFace.h"
#include "game/toolkit/widgets/HeroSkinFrame.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;
using namespace game::widgets;

namespace
{

struct CardTest : ItemScreens {
    static Control* part(const Container& card, std::string_view path) { return ui::CindralUIParser::getMultilayerControl(&card, path); }
    // The casts are unchecked: this relies on the navigator being the card's first child. It
    // yields whichever side is active now, so it is the back only once the card has been told to
    // turn.
    static Container& back(const FlipCard& card) { return *static_cast<ScreenNavigator*>(card.child(0))->active(); }
    static std::string row(const FlipCard& card, int n)
    {
        // A number past the last row finds no control and gives "none", so a missing row fails a
        // comparison and does not crash.
        const Control* value = part(back(card), text("prop", n, ".value"));
        return value ? value->shownText() : "none";
    }
    // The ends of the indexes of portrait, quality and awakening, and how many stars are lit.
    static std::string front(const FlipCard& card)
    {
        const auto index = [&](const std::string& box) {
            // Only the part after the last slash counts: "panels/playerSkin/skinName_1101" gives
            // "skinName_1101". Without a slash rfind() gives npos, npos + 1 wraps to 0 and the
            // whole index is returned.
            const std::string& whole = static_cast<ui::AsyncImage*>(part(card.face(), box)->background())->index();
            return whole.substr(whole.rfind('/') + 1);
        };
        int lit = 0;
        // The count ends at the first number without a control, so the stars have to be numbered
        // from 1 without a gap.
        for (int n = 1; part(card.face(), text("star", n)); ++n) lit += index(text("star", n)) == "bigstar1";
        return text(index("pic"), " ", index("skinQuality"), " ", index("skinAwaken2"), " ", lit);
    }
};

}

TEST_F(CardTest, TurnsAtATapAndNotAtADragOrItsHelp)
{
    const auto hero = std::make_unique<heroes::HeroVO>();
    hero->parse(json(R"({"heroId": 23, "heroCardId": 23, "heroStar": 8, "heroQuality": 5, "mainProp": 1, "propStre": 250,
        "skillIdQ": 111, "skillLevelQ": 1, "addPhysics": 0.15, "attackMin": 12, "attackMax": 34, "incCoin": 0.05})"));
    auto* card = room->make<HeroSkinFrame>();
    card->setSize(400, 525);
    card->updateData(*hero);
    std::string turns;
    // Only the code for the attributes is told apart; any other signal of the card would be
    // written down as "front ".
    card->signal.add(this, [&](int code, const Payload&) { turns += code == ViewSignal::TYPE_SKIN_CHANG_SHOW_PROP ? "back " : "front "; });
    // Star 8 fills the five stars, and the 3 left over show as the awakening.
    EXPECT_EQ(front(*card), "skin_2300 heroQuality5 awaken_v_3 5");
    look("front");
    EXPECT_EQ(card->child(1)->areaIn(*room), (Rect{0, 0, 400, 525})) << "where the effects of skills play";

    tap({390, 515}); // beyond the document's own size
    play(1.1);
    look("back");
    // The 250 points of the main attribute become 25.00% in row 5, a tenth of a percent for each
    // point. The fractions 0.15 and 0.05 are only written as percentages.
    EXPECT_EQ(row(*card, 1) + " " + row(*card, 5) + " " + row(*card, 6) + " " + row(*card, 29), "12-34 25.00% 15.00% 5.00%");
    const auto other = std::make_unique<heroes::HeroVO>();
    other->parse(json(R"({"heroId": 24, "heroCardId": 24, "skillIdQ": 111, "skillLevelQ": 1, "attackMin": 5, "attackMax": 6})"));
    card->updateData(*other);
    EXPECT_EQ(row(*card, 1), "5-6") << "another hero is shown while the card is turned";
    // A record changes just the fields that it names: attackMax stays 6 from the record before,
    // hence "6-6".
    other->parse(json(R"({"heroId": 24, "attackMin": 6})"));
    card->updateData(*other);
    EXPECT_EQ(row(*card, 1), "6-6") << "the hero is trained while the card is turned";
    press(*part(back(*card), "btnTips"));
    EXPECT_TRUE(has(layer->shownText(), "属性"));
    // Neither the help button nor this tap may turn the card; the string of turns, compared after
    // the drag, would show a second entry.
    tap({640, 360});
    // The finger begins at (200, 400), jumps to the target in one move and is lifted there.
    const auto drag = [&](Point to) {
        stage.touch(Touch::BEGAN, {200, 400});
        stage.touch(Touch::MOVED, to);
        stage.touch(Touch::ENDED, to);
    };
    drag({200, 300});
    play(2);
    EXPECT_EQ(turns, "back ");

    // A shift of 1 and 2 points still counts as a tap and turns the card to its front, while the
    // drags of 100 points, sideways and upwards, do nothing.
    drag({201, 402}); // a finger always moves a little
    play(1.1);
    drag({300, 400});
    drag({200, 300});
    card->canFlip = false;
    tap({200, 200});
    EXPECT_EQ(turns, "back front ");
    EXPECT_TRUE(card->face().shown());
    // canFlip is still false here: it holds back the finger, not a turn that the code asks for.
    card->changShow(FlipCard::BACK);
    play(1.1);
    EXPECT_FALSE(card->face().shown());
}

// Each attribute has a value of its own, so a row that shows another one's is seen.
TEST_F(CardTest, ListsEachAttributeBesideItsCaption)
{
    Record record = json(R"({"heroId": 23, "heroCardId": 23, "mainProp": 2, "skillIdQ": 111, "skillLevelQ": 1})");
    // Percentages are divided by 100, so the shown number is the running number again: the eighth
    // row gets 0.08 and reads 8.00%. Numbers absent from the expected text belong to attributes
    // that the card does not list in this state.
    for (double n = 1; const PropertyRow& row : PropertyType::ARR_PROPERTY) record.set(row.key, row.percentage ? n++ / 100 : n++);
    const auto hero = std::make_unique<heroes::HeroVO>();
    hero->parse(record);
    auto* card = room->make<HeroSkinFrame>();
    card->updateData(*hero);
    card->changShow(FlipCard::BACK);
    std::string all;
    for (int n = 1; const Control* caption = part(back(*card), text("prop", n)); ++n) all += caption->shownText() + "|";
    // Captions may hold line breaks; blanks in their place keep the expected text readable.
    std::ranges::replace(all, '\n', ' ');
    EXPECT_EQ(all, "攻击力 5-6|攻击速度 7|暴击率 8.00%|暴击伤害 9.00%|主属性加成 0.20%|元素伤害加成 11.00%|对精英伤害 17.00%|"
                   "对首领伤害 18.00%|暴击附加伤害 37|破甲值 39|穿透值 41|真实伤害 36|耐力 4|生命加成 28.00%|护甲 10|伤害减免 33.00%|"
                   "伤害抵挡 34-35|冰霜抗性 19|火焰抗性 20|雷电抗性 21|毒素抗性 22|神圣抗性 23|受精英减伤 26.00%|受首领减伤 27.00%|"
                   "暴击抵抗 38|护甲强度 40|抗性强度 42|经验加成 29|银币加成 30.00%|");

    std::string bonuses; // of the element of the first skill
    // Row 6 shows the bonus of one element at a time. The expected 11 to 16 are the running
    // numbers set above, which survive because these records name only the skill; the last skill
    // has no bonus and gives zero.
    for (const int skill : {111, 124, 123, 125, 121, 135, 131}) {
        hero->parse(json(text(R"({"skillIdQ": )", skill, "}")));
        card->updateData(*hero);
        bonuses += row(*card, 6) + " ";
    }
    EXPECT_EQ(bonuses, "11.00% 12.00% 13.00% 14.00% 15.00% 16.00% 0.00% ");
}

TEST_F(CardTest, ShowsRivalsAndRobots)
{
    // Without a skinId the skin follows from the profession: 13 gives skin_1300. Level 10 fills
    // seven stars and leaves 3 for the awakening. The robots' records name no profession, and
    // their skins are expected to be 1200 for ArenaRobot7 and 1100 for the negative number. An
    // entity of type 30 shows skin 0 even though its record names one.
    const struct {
        const char *record, *id, *shown;
    } CASES[] = {
        {R"({"entityType": 10, "profession": 13})", "", "skin_1300 skinQuality1 awaken_v_0 1"},
        {R"({"entityType": 10, "profession": 11, "skinId": 1102, "skinLevel": 10, "skinQuality": 4})", "",
         "skin_1102 skinQuality4 awaken_v_3 7"},
        {R"({"entityType": 20, "skinLevel": 7})", "ArenaRobot7", "skin_1200 skinQuality1 awaken_v_0 7"},
        {R"({"entityType": 20})", "ArenaRobot-5", "skin_1100 skinQuality1 awaken_v_0 1"},
        {R"({"entityType": 30, "skinId": 1100})", "", "skin_0 skinQuality0 awaken_v_0 0"},
    };
    // One card serves all cases, so each of them also has to wipe out what the case before has
    // left, above all the last one with its zeros.
    auto* card = room->make<PlayerSkinFrame>();
    for (const auto& c : CASES) {
        card->updateByObject(json(c.record), c.id);
        EXPECT_EQ(front(*card), c.shown) << c.record;
    }
}

TEST_F(CardTest, FollowsTheSkinAndTheProfession)
{
    player::PlayerSkinDataVO skin;
    skin.setSkinInfo(std::make_shared<player::SkinInfoVO>());
    skin.skinInfo()->skinid = 1101;
    auto* card = room->make<PlayerSkinFrame>();
    card->updateData(&skin);
    EXPECT_EQ(static_cast<ui::AsyncImage*>(part(card->face(), "skinName")->background())->index(), "panels/playerSkin/skinName_1101");
    // Writing the field is only half of a change: the test also dispatches the fitting type on the
    // skin's signal, which is what the card is expected to react to.
    skin.skinInfo()->quality = 4;
    skin.signal.dispatch(VOSignal::TYPE_SKIN_QUALITY_CHANGE, &skin);
    EXPECT_EQ(front(*card), "skin_1101 skinQuality4 awaken_v_0 0");
    skin.skinInfo()->setLevel(9);
    skin.signal.dispatch(VOSignal::TYPE_SKIN_AWAKEN_CHANGE, &skin);
    // Level 9 is seven stars and 2 of awakening.
    EXPECT_EQ(front(*card), "skin_1101 skinQuality4 awaken_v_2 7");
    card->updateProp(player.useProf());
    card->changShow(FlipCard::BACK);
    // Level 3 arrives while the card is turned and lights three stars. The card is then taken off
    // the skin, so the signal for level 5 must leave the three stars as they are.
    for (const int level : {3, 5}) {
        skin.skinInfo()->setLevel(level);
        skin.signal.dispatch(VOSignal::TYPE_SKIN_STAR_CHANGE, &skin);
        EXPECT_TRUE(front(*card).ends_with(" 3")) << front(*card);
        card->updateData(nullptr);
    }
    // Row 15 is the armour. The profession tells the card itself; no further call is made on the
    // card.
    player.useProf()->parse(json(R"({"armor": 77})"));
    EXPECT_EQ(row(*card, 15), "77");
    player::ProfessionVO& second = player.addOneProfession(12);
    card->updateProp(&second);
    second.parse(json(R"({"armor": 88})"));
    // The former profession changes last, so a card still bound to it would end up with 99.
    player.useProf()->parse(json(R"({"armor": 99})"));
    EXPECT_EQ(row(*card, 15), "88") << "it follows the other profession now";
}
