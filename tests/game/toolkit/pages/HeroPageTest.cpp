/*
 * Checks that a hero page follows the hero it was last given and no other. Page writes each call
 * it receives into a string, so one comparison shows both which calls came and in what order.
 * PageWithCard uses another layout, whose hero card can be turned.
 */
#include "game/toolkit/pages/HeroPage.h"
#include "game/mirror/heroes/HeroVO.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;

namespace
{

struct Page : pages::HeroPage {
    void addToStage() override { buildPage("uihero_weapon", "power.value", 67, "showDetail.pic"); }
    void showHero(heroes::HeroVO& hero) override { shown += text("show ", hero.heroCardId(), " "); }
    void heroChanged(heroes::HeroVO& hero, int) override { shown += text("change ", hero.heroCardId(), " "); }
    using HeroPage::get;
    std::string shown;
};

struct PageWithCard : Page {
    void addToStage() override { buildPage("uihero_levelup", "heroInfo.powerValue", 67, ""); }
};

struct HeroPageTest : ItemScreens {
    // Uses the card number as the hero's id too, so hero(23) is told from hero(24) by either.
    std::unique_ptr<heroes::HeroVO> hero(int card)
    {
        auto made = std::make_unique<heroes::HeroVO>();
        made->parse(json(text(R"({"heroId": )", card, R"(, "heroCardId": )", card, R"(, "heroStar": 1})")));
        return made;
    }
};

}

TEST_F(HeroPageTest, FollowsTheHeroThatIsShown)
{
    const auto former = hero(23), now = hero(24);
    auto* page = room->make<Page>();
    EXPECT_FALSE(page->container()->visible()) << "there is no hero yet";
    page->initData(*former);
    page->initData(*now);
    EXPECT_TRUE(page->container()->visible());
    // The former hero's signal must leave no "change 23": the second initData() has to end the
    // page's interest in him.
    former->signal.dispatch(VOSignal::TYPE_HERO_STAR_CHANGE);
    now->signal.dispatch(VOSignal::TYPE_HERO_STAR_CHANGE);
    EXPECT_EQ(page->shown, "show 23 show 24 change 24 ");

    const DisplayObject* success = page->get("showDetail.pic")->child("strengSuccess");
    ASSERT_TRUE(success);
    page->showUpgradeSuccess(former.get());
    EXPECT_FALSE(success->visible()) << "his upgrade came late";
    page->showUpgradeSuccess(now.get());
    EXPECT_TRUE(success->visible());
}

TEST_F(HeroPageTest, TheTurnedCardFollowsTheHeroToo)
{
    const auto shown = hero(24);
    auto* page = room->make<PageWithCard>();
    page->initData(*shown);
    stage.layOut();
    press(*page->get("heroSkin"));
    play(1.1);
    shown->parse(json(R"({"attackMin": 1234, "attackMax": 5678})"));
    // This record carries no attack values. The card must still show those of the record before,
    // 1234-5678.
    shown->parse(json(R"({"powerDamage": 9})")); // the server sends the power with every change
    EXPECT_TRUE(has(page->get("heroSkin")->shownText(), "1234-5678")) << page->get("heroSkin")->shownText();
}
