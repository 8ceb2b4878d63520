/*
 * Checks how the lineup model orders and filters the heroes and skins that a player owns, how it
 * adds up the power of a lineup, and how a Lineup compares and lists its heroes. The fixture's
 * constructor fills the tables and pushes heroes and skins, so a test starts from that state and
 * may push over it. The helpers turn results into strings of ids, which lets one comparison check
 * both content and order.
 */
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/lineup/ChangeLineupModel.h"
#include "game/mirror/player/PlayerSkins.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::lineup;

namespace
{

struct LineupTest : GameState {
    LineupTest()
        : GameState(
              {{"PropHeroStar.json", "id heroCardId heroStar\n 1 21 1\n 2 22 1\n 3 23 1\n 4 24 1"},
               {"PlayerSkinName.json", "id growUpId isOpen\n 1101 1 1\n 1102 2 1\n 1103 3 1\n 1201 4 1\n 1301 5 1"},
               {"PropPlayerSkinStar.json", "id skinId level sortId\n 1 1101 1 2\n 2 1102 1 9\n 3 1103 0 8\n 4 1201 1 5\n 5 1301 1 2"}})
    {
        // Card 24 has a row in the star table but is not pushed: a hero that exists and is not
        // owned.
        push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "level": 9, "mainProp": 1, "powerCure": 10},
            {"heroCardId": 22, "level": 5, "mainProp": 2, "powerCure": 30}, {"heroCardId": 23, "level": 7, "mainProp": 1, "powerCure": 20}]})");
        push("onInitPlayerSkins", R"({"skins": [{"skinId": 1101, "level": 1}, {"skinId": 1102, "level": 1}, {"skinId": 1103, "level": 0},
            {"skinId": 1201, "level": 1}, {"skinId": 1301, "level": 1}]})");
    }
    ChangeLineupModel& model = get<ChangeLineupModel>();

    static std::string cards(const ChangeLineupModel::Heroes& heroes)
    {
        std::string all;
        for (const int card : ChangeLineupModel::getHerosCardID(heroes)) all += text(card, " ");
        return all;
    }
    std::string skins(int profession)
    {
        std::string all;
        for (const auto* skin : model.playerSkinsByProfession(profession)) all += text(skin->skinInfo()->skinid, " ");
        return all;
    }
};

}

TEST_F(LineupTest, OffersTheStrongestHeroesAndTheSkinsOfTheHighestRank)
{
    EXPECT_EQ(cards(model.herosByMainProp()), "22 23 21 ");
    EXPECT_EQ(cards(model.herosByMainProp(1)), "23 21 ");
    // The highest sortId comes first: 9, 5, then 2 twice, where 1101 precedes 1301. Skin 1103
    // would be second with its 8, but its level is 0.
    EXPECT_EQ(skins(ChangeLineupModel::ANY), "1102 1201 1101 1301 ") << "1103 is not the player's yet";
    EXPECT_EQ(skins(11), "1102 1101 ");
    // The order of the request stays, while 0, the unowned 24 and the unknown 99 drop out.
    EXPECT_EQ(cards(model.herosOf({21, 0, 24, 99, 22})), "21 22 ");
}

TEST_F(LineupTest, OfHeroesOfTheSamePowerTheHigherLevelComesFirst)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroStar": 1, "level": 5, "powerCure": 10},
        {"heroCardId": 22, "heroStar": 1, "level": 9, "powerCure": 10}, {"heroCardId": 23, "heroStar": 1, "powerCure": 20}]})");
    EXPECT_EQ(cards(model.herosByMainProp()), "23 22 21 ");
}

TEST_F(LineupTest, AddsUpThePowerOfThePlayerAndTheHeroes)
{
    push("onInitData", R"({"data": {"profession": 12}})");
    reply(network::GatewayRespSignal::TYPE_PLAYER_USE_PROFESSION, R"({"profession": 12, "powerDamage": 400})");
    // 10 + 30; the unowned 24 adds nothing.
    EXPECT_EQ(model.power({{21, 24, 22}}), 40);
    // 10 of the hero plus the 400 that the reply gave profession 12.
    EXPECT_EQ(model.power({{21}, 12, 1201}), 410);
}

TEST(Lineup, ComparesHeroesWithoutTheirOrder)
{
    const Lineup lineup{{21, 23}};
    EXPECT_TRUE(lineup.holds(23) && !lineup.holds(22));
    EXPECT_TRUE(lineup.sameHeroes({0, 23, 21, 0}));
    EXPECT_FALSE(lineup.sameHeroes({21}) || lineup.sameHeroes({21, 23, 22}));
    // Zeros fill the places up to the length asked for.
    EXPECT_EQ(lineup.cardList(4).json(), "[21,23,0,0]");
}
