/*
 * Checks who may claim a gift and which buttons and dots the gifts bring up. checkGetLimit
 * compares the limits of a gift row with the player and returns the text of the first one that is
 * not met, or an empty text. GiftModel uses such limits before it asks the server, and turns
 * pushed gift states, the money paid and the VIP level into show signals. Those signals are read
 * after a short turn of the loop.
 */
#include "game/mirror/gifts/GiftLimits.h"
#include "game/mirror/gifts/GiftModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/TipTables.h"
#include "support/GameState.h"

using namespace game;

using GiftLimitsTest = GameState;

TEST_F(GiftLimitsTest, NamesTheFirstLimitThatIsNotMet)
{
    auto& player = get<player::PlayerVO>();
    player.expValue.setLevel(29);
    player.vip->setVipMoney(100);
    player.vip->setVip(3);
    player.logon->loginDays = 3;
    Core::params = {};
    Core::params.platformVip = 1;
    // The numbers stand in the order of the std::tie below: level, diamond level, yearly diamond,
    // recharge, login days, exact VIP level. The first row equals the player in each limit it sets
    // and passes. For the last number -1 means no limit, while 0 is a real one that a player of
    // VIP 3 fails. The row with 30 and 9 breaks two limits, and the level is named.
    const std::pair<std::array<int, 6>, const char*> cases[] = {
        {{29, 1, 0, 100, 3, 3}, ""},
        {{0, 0, 0, 0, 0, -1}, ""},
        {{30, 0, 0, 0, 0, 9}, "30级可以领取"},
        {{0, 2, 0, 0, 0, -1}, "曦章2级可以领取"},
        {{0, 0, 1, 0, 0, -1}, "年费曦章1级可以领取"},
        {{0, 0, 0, 101, 0, -1}, "累计充值101可以领取"},
        {{0, 0, 0, 0, 4, -1}, "累计登录4天可以领取"},
        {{0, 0, 0, 0, 0, 4}, "VIP等级4级可以领取"},
        {{0, 0, 0, 0, 0, 0}, "VIP等级0级可以领取"},
    };
    for (const auto& [limits, text] : cases) {
        tables::TBLGiftVO gift;
        std::tie(gift.limitLevel, gift.limitDiamondLevel, gift.limitYearDiamond, gift.limitRecharge, gift.limitLogin,
                 gift.distinctVipLevel) = std::tuple_cat(limits);
        EXPECT_EQ(gifts::checkGetLimit(gift, player), text);
    }
    // The parameters are static, so the platform level must not leak into the next test.
    Core::params = {};
}

struct GiftClaimTest : GameState {
    GiftClaimTest() : GameState({{"Gift.json", "id limitLevel distinctVipLevel itemId1 itemNum1\n 24 0 -1 7 1\n 25 9 -1 7 1"}}) {}
};

TEST_F(GiftClaimTest, OnlyAsksForWhatTheLimitsAllow)
{
    std::string told;
    get<network::SessionSignal>().add(this, [&](int, const engine::Payload& notice) { told += notice.text(); });
    auto& model = get<gifts::GiftModel>();
    // 25 fails its level limit and is only told about, 26 has no row and leads to nothing, and 24
    // is asked for. Its callback waits for the answer, hence the single " granted" at the end.
    for (const char* id : {"25", "26", "24"}) model.claim(model.getGiftVOByID(id), {this, [&] { told += " granted"; }});
    EXPECT_EQ(asked, engine::text(int(network::GatewayReqSignal::TYPE_GET_GIFT), "[24] "));
    get<network::GatewayReqSignal>().obj.answer({});
    EXPECT_EQ(told, "9级可以领取 granted");
}

struct FirstRechargeTest : GameState {
    FirstRechargeTest() : GameState({{"AsConfig.json", "id isOpen openTime\n 10 1 5"}}) {}
};

TEST_F(FirstRechargeTest, ItsButtonStaysUntilTheGiftIsClaimedAndNeverComesWhileRechargingIsClosed)
{
    std::string told;
    get<ShowButtonSignal>().add(this, [&](int code, const engine::Payload& shows) {
        if (code == ShowButtonSignal::TYPE_SHOW_FIRST_RECHARGE) told += shows.truth() ? "button" : "none";
    });
    get<ShowNewSignal>().add(this, [&](int code, const engine::Payload&) {
        if (code == ShowNewSignal::TYPE_NEW_FIRST_RECHARGE) told += " dot";
    });
    const struct {
        int paid, claimed;
        const char* shows;
    } cases[] = {{0, 0, "button"}, {6, 0, "button dot"}, {6, 1, "none"}};
    const auto day = tables::StcASConfigModel::serverDay;
    for (const bool closed : {false, true}) {
        // The row opens on day 5, so day 4 counts as closed. Neither lambda captures anything,
        // which lets both become the plain function pointer that serverDay holds.
        tables::StcASConfigModel::serverDay = closed ? [] { return 4.; } : [] { return 5.; };
        for (const auto& c : cases) {
            get<player::PlayerVO>().vip->setVipMoney(c.paid);
            // Cleared after the payment is set and before the push, so that only what follows is
            // compared.
            told.clear();
            push("onGiftInit", engine::text(R"({"gifts": [{"giftId": 24, "isGetted": )", c.claimed, "}]}"));
            loop.turn(0.2);
            EXPECT_EQ(told, closed ? "" : c.shows) << c.paid << c.claimed;
        }
    }
    tables::StcASConfigModel::serverDay = day;
}

TEST_F(GiftClaimTest, TheDotOfAVipLevelStaysUntilItsGiftIsClaimed)
{
    std::string dots;
    get<ShowNewSignal>().add(this, [&](int code, const engine::Payload& shows) {
        if (code == ShowNewSignal::TYPE_NEW_VIP_REWARD) dots += shows.truth() ? "+" : "-";
    });
    const auto claim = [&](int id) {
        push("onGiftGet", engine::text(R"({"gift": {"giftId": )", id, R"(, "isGetted": 1}})"));
        loop.turn(0.2);
    };
    push("onGiftInit", R"({"gifts": [{"giftId": 43, "isGetted": 0}]})"); // of VIP 3
    loop.turn(0.2);
    for (const int level : {3, 4, 3}) get<player::PlayerVO>().vip->setVip(level);
    claim(44);
    claim(43);
    for (const int level : {4, 5}) get<player::PlayerVO>().vip->setVip(level);
    // First "-" at the start, then "+++" for the levels 3, 4, 3. Claiming 44 at level 3 changes
    // nothing ("+"), claiming 43 clears the dot ("-"), level 4 finds 44 claimed ("-"), and level 5
    // has an unclaimed gift ("+").
    EXPECT_EQ(dots, "-++++--+");
    const gifts::GiftVO& claimed = get<gifts::GiftModel>().getGiftVOByID("43");
    EXPECT_EQ(claimed.stat(), 1);
    push("onGiftInit", R"({"gifts": []})");
    EXPECT_EQ(claimed.stat(), gifts::GiftVO::UNKNOWN) << "a new day";
}
