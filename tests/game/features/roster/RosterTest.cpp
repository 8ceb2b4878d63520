/*
 * Exercises the list of heroes, the summoning of new ones and the two panels reached from a cell,
 * training and detail. The fixture opens the list before each test and finds buttons through the
 * view's own lookup, the one the tutorial uses, so a test depends on the same names and rows.
 * Presses go to the test server or to other panels, while pushed messages and direct writes to a
 * hero's entity change the data beneath the cells. The cells then have to follow, whether they are
 * in view, scrolled away or covered by another panel.
 */
#include "engine/controls/List.h"
#include "engine/controls/ProgressBar.h"
#include "game/features/roster/HerosTiledView.h"
#include "game/features/roster/HerosView.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/services/core/Core.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "support/InGame.h"

using namespace engine;
using namespace game;
using guide::GuideCmdSignal;
using ui::UILayerSignal;

namespace
{

struct RosterTest : InGame {
    heroes::HerosModel& heroes = get<heroes::HerosModel>();

    RosterTest() { open(UILayerSignal::TYPE_SHOW_HEROS); }
    roster::HerosView& view() { return *static_cast<roster::HerosView*>(find("heroList")->parent()); }
    List& list() { return *static_cast<List*>(static_cast<Container*>(find("heroList.list"))->child(0)); }
    // Collects the cells of the rows that the list has at hand; a line without a HerosTiledView
    // adds nothing. Settling comes first, so that a scroll or a message just before has taken
    // effect.
    std::vector<roster::HerosCell*> cells() // in view
    {
        settle();
        std::vector<roster::HerosCell*> all;
        for (size_t line = 0; line < list().items().size(); ++line)
            if (const auto* row = dynamic_cast<roster::HerosTiledView*>(list().row(line)))
                std::ranges::copy(row->cells, std::back_inserter(all));
        return all;
    }
    // Finds a button as the tutorial does.
    Control* button(const char* name, const char* which = "") { return view().getControlByName("heroListComponent", name, which); }
    // A missing button gives "none", so that a failed comparison shows readable text and the test
    // does not crash.
    static std::string cellOf(const Control* button) { return button ? button->parent()->shownText() : "none"; }
    static bool has(const std::string& text, const std::string& part) { return text.find(part) != text.npos; }
};

}

TEST_F(RosterTest, SummonsOnceAndRegroups)
{
    look("list");
    EXPECT_TRUE(has(cellOf(button("btnSummon")), "云顶方士\n45/40")) << cellOf(button("btnSummon"));
    for (const char* card : {"27", "29"}) {
        // Clearing what was served limits the count to this round: two presses in a row, one
        // request for this card.
        served.clear();
        Control* summon = button("btnSummon");
        ASSERT_TRUE(summon);
        press(*summon);
        press(*summon);
        pass(2);
        EXPECT_EQ(asked("summonHero"), std::vector{text(R"({"heroCardId":)", card, "}")});
        look("summoned");
        act("heroSummon");
        pass(1);
    }
    EXPECT_FALSE(button("btnSummon"));
    EXPECT_TRUE(has(cellOf(button("btnTrain")), "龙裔苍炎\n等级\nLv.70(5)")) << cellOf(button("btnTrain"));
    EXPECT_EQ(list().position().y, 0); // no gap is left above the heroes that are summoned
    EXPECT_TRUE(sees("云顶方士\n等级\nLv.1"));

    // Only the cell of the newly summoned hero is pressed, found by its name, since its place
    // depends on the order of the list.
    for (roster::HerosCell* cell : cells())
        if (has(cell->shownText(), "云顶方士")) press(*findIn(*cell, "btnTrain"));
    ASSERT_TRUE(heroes.heroCurrShow) << "the buttons of a new hero work at once";
    EXPECT_EQ(heroes.heroCurrShow->heroCardId(), 27);
}

TEST_F(RosterTest, ASecondTapDoesNotSummonTheHeroThatMovesUp)
{
    press(*button("btnSummon"));
    // Waits just until the next hero has moved to the first place and presses at once. That tap
    // was meant for the hero before and must not summon this one.
    ASSERT_TRUE(until([&] { return has(cellOf(button("btnSummon")), "影刃夜枭"); }));
    press(*button("btnSummon"));
    sync();
    EXPECT_EQ(asked("summonHero").size(), 1u);
}

TEST_F(RosterTest, ARefusedSummonLeavesTheButtonAlive)
{
    troubleExpected = true;
    set(R"({"refuse":{"areasrv.heroHandler.summonHero":1330}})");
    auto& tutorial = get<GuideCmdSignal>();
    std::vector<int> told;
    tutorial.add(this, [&] { told.push_back(tutorial.type); });
    // Each round waits for the refusal before the next press, so two requests prove that the
    // button works again. The tutorial has to hear a second signal after each wait.
    for (int i = 0; i < 2; ++i) {
        press(*button("btnSummon"));
        sync();
    }
    EXPECT_EQ(asked("summonHero").size(), 2u);
    EXPECT_EQ(told, std::vector<int>({GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING, GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT,
                                      GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING, GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT}))
        << "it must not wait for ever";
}

TEST_F(RosterTest, AHeroOutOfSightMovesUpWhenItsStonesHaveCome)
{
    EXPECT_FALSE(sees("雀翎公主"));
    list().scrollToEnd();
    look("end");
    int wanted = 0;
    auto& quickBuy = get<QuickBuySignal>();
    quickBuy.add(this, [&] { wanted = quickBuy.obj.integer(); });
    // While the tutorial runs, the button must send no signal, so `wanted` keeps its 0. The same
    // press afterwards brings the id of the stones.
    Core::startGuide = true;
    act("btnSource");
    EXPECT_EQ(wanted, 0) << "it would lead away from the tutorial";
    Core::startGuide = false;
    act("btnSource");
    EXPECT_EQ(wanted, 820042);
    // One stone is still lacking: the cell goes on offering the source, and its bar stands at 39 /
    // 40 = 0.975.
    push("onNewItem", R"({"itemData": {"type": 43, "typeId": 820042, "itemId": 9900, "itemCount": 39}})");
    EXPECT_TRUE(sees("雀翎公主\n39/40") && find("btnSource")) << stage.shownText();
    EXPECT_DOUBLE_EQ(static_cast<ProgressBar*>(static_cast<Container*>(findIn(*find("btnSource")->parent(), "fills"))->child(0))->value(),
                     39. / 40);

    // At the top this hero was out of sight when the test began. With 40 of 40 stones it has to
    // appear there without any scrolling.
    list().setVerticalPosition(0);
    push("onRecountItem", R"({"itemData": {"itemId": 9900, "itemCount": 40}})");
    EXPECT_TRUE(sees("雀翎公主\n40/40")) << stage.shownText();
}

TEST_F(RosterTest, HeroesLookTheSameWhenTheyAreScrolledBackIntoView)
{
    // Writes down the text of each badge found in the cells. A badge that is missing is left out,
    // so one that was lost or left over from another hero changes the result just as a wrong word
    // does.
    const auto badges = [&] {
        std::string all;
        for (roster::HerosCell* cell : cells())
            for (const char* badge : {"heroName", "lock", "rarity", "type", "levelValue", "btnTrain", "btnCheck", "btnSource", "btnSummon"})
                if (const DisplayObject* shown = findIn(*cell, badge)) all += text(badge, shown->shownText(), " ");
        return all;
    };
    const std::string before = badges();
    for (int i = 0; i < 3; ++i) {
        list().scrollToEnd();
        // Settling at the end of the list lets the cells there be filled before the way back;
        // without it the scroll might pass unnoticed.
        settle();
        list().setVerticalPosition(0);
        EXPECT_EQ(badges(), before);
    }
}

TEST_F(RosterTest, LeadsToTheTrainingAndFollowsItsHero)
{
    heroes::HeroVO& last = *heroes.getAllSummoned(true).back();
    // Asking for the last button has to bring its row into view, as the tutorial will point at it.
    // The area is therefore checked against the bottom of the stage.
    Control* train = button("btnTrain", "TheLastOne");
    ASSERT_TRUE(train);
    const Rect area = train->areaIn(stage);
    EXPECT_LT(area.y + area.height, Stage::HEIGHT);
    auto& tutorial = get<GuideCmdSignal>();
    bool arrowHides = false;
    tutorial.add(this, [&] { arrowHides = arrowHides || tutorial.type == GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE; });
    for (const bool on : {false, true}) {
        // The opposite value goes first, so that the second assignment is a real change whatever
        // stood there before. The dot is compared with showDot() and not with `on`, because the
        // hero decides about it as a whole.
        last.guideVO->canStar = !on;
        last.guideVO->canStar = on;
        EXPECT_EQ(findIn(*train, "dot") && static_cast<Container*>(findIn(*train, "dot"))->child(0)->visible(), last.guideVO->showDot());
    }

    press(*train);
    EXPECT_TRUE(arrowHides) << "it would point at nothing";
    tutorial.removeAll(this);
    pass(1.5);
    EXPECT_EQ(heroes.heroCurrShow.get(), &last);
    EXPECT_FALSE(find("heroList"));
    // The list cannot be found now, yet its cells have to live on: `train` is used again below.
    // What changes in the meantime must be visible once the training closes.
    push("onHeroLevelChanged", text(R"({"heroId": )", last.heroCardId(), R"(, "level": 66, "maxExp": 66000})"));
    last.entity.heroStar = 4;
    last.entity.heroQuality = 3;
    get<UILayerSignal>().close(UILayerSignal::TYPE_SHOW_HERO_TRAIN); // as the exchange shop does when it opens
    EXPECT_TRUE(has(cellOf(train), "Lv.66"));
    last.entity.expValue.peakLevel = 6;
    EXPECT_TRUE(has(cellOf(train), "Lv.66(6)"));
    last.entity.power.power = 54321;
    EXPECT_TRUE(has(cellOf(train), "54321"));
    // Gives the name of the image behind a box in the cell of `train`, so that stars and frame can
    // be checked without comparing pixels.
    const auto picture = [&](const char* box) {
        const auto* control = static_cast<const Control*>(findIn(*train->parent(), box));
        return static_cast<const ui::AsyncImage*>(control->background())->index();
    };
    EXPECT_EQ(picture("star") + " " + picture("pic"), "panels/heroList/star4 panels/heroList/headframe3");
    last.entity.heroStar = 7;
    last.entity.heroQuality = 8;
    EXPECT_EQ(picture("star") + " " + picture("pic"), "panels/heroList/star5 panels/heroList/headframe5") << "there are no more images";
    EXPECT_TRUE(find("heroList"));
}

TEST_F(RosterTest, TheDetailLeafsThroughTheHeroesAndKeepsCardAndButtonInStep)
{
    press(*button("btnCheck"));
    pass(1.5);
    look("detail");
    EXPECT_TRUE(sees("最后一条火龙的后裔"));
    EXPECT_EQ(shown("fruit.lbl"), text("0/", 50 * heroes.heroCurrShow->heroQuality())); // five fruits, ten of each for each quality
    EXPECT_EQ(shown("icon1.name") + shown("icon1.level"), "烈焰喷涌Lv.56");

    act("btnProp");
    pass(1.25);
    look("back");
    EXPECT_TRUE(sees("全部属性") && find("btnSkin") && !find("btnProp"));
    // Pressing the card turns it just as the button does. The wait of 1.25 seconds lets the turn
    // end before text and buttons are checked.
    act("heroSkin");
    pass(1.25);
    EXPECT_TRUE(!sees("全部属性") && !find("btnSkin") && find("btnProp"));
    act("heroSkin");
    pass(1.25);
    EXPECT_TRUE(sees("全部属性") && find("btnSkin") && !find("btnProp"));

    // Going left from the first hero leads round to the last one, and going right leads back.
    act("btnArrowLeft");
    EXPECT_TRUE(find("btnSkin") && !find("btnProp")) << "the card still shows its back";
    EXPECT_EQ(heroes.heroCurrShow.get(), heroes.getAllSummoned(true).back());
    EXPECT_FALSE(sees("最后一条火龙的后裔"));
    // Arrives while another hero is shown, so the card must be filled from the new data on the way
    // back. Quality 8 times 50 makes the 400, and 40 / 400 is the 0.1 of the bar.
    push("onHeroDevilFruitChanged", R"({"heroId": 34, "devilFruit": {"fruitId": 1, "curVal": 40}})");
    act("btnArrowRight");
    EXPECT_EQ(shown("fruit.lbl"), "40/400");
    EXPECT_DOUBLE_EQ(static_cast<ProgressBar*>(static_cast<Container*>(find("fruit.fill"))->child(0))->value(), 0.1);
    EXPECT_TRUE(sees("最后一条火龙的后裔"));

    // Written before this hero comes up, so its card is filled with seven stars, for which the
    // image ending in 2 is expected.
    heroes.getHeroByHeroCardId(21)->entity.heroStar = 7;
    // The limit of 20 steps lets the test fail, and not run for ever, if the hero is not among
    // them.
    for (int i = 0; i < 20 && !sees("长夜降临之前"); ++i) act("btnArrowRight");
    EXPECT_EQ(static_cast<ui::AsyncImage*>(static_cast<Control*>(find("awaken.value"))->background())->index(), "words/words/awaken_h_2");
    const auto* story = static_cast<Control*>(find("heroDesc"));
    EXPECT_LE(story->naturalSize().x, story->width()) << "a long story is wrapped";
    act("btnReturn");
    EXPECT_FALSE(find("heroDetail") || find("heroList"));
}
