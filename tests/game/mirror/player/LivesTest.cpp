// The three lives of what the client knows of a player: a fresh login, a new login after a lost connection, and a logout after
// which somebody else comes.
#include "game/app/login/LoginService.h"
#include "game/features/mail/MailModel.h"
#include "game/features/reputation/ReputationModel.h"
#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/mirror/gifts/GiftModel.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/core/ShowNewSignal.h"
#include "support/GameState.h"
#include "tools/model/State.h"

using namespace engine;
using namespace game;
using R = network::GatewayRespSignal;

namespace
{

// Plays whole logins and logouts and compares what is known before and after them. lord() brings
// many values and newcomer() few, so that something which outlives a logout shows up as a
// difference between two strings.
struct LivesTest : GameState {
    // Tasks and activities need rows for 11, 12 and 13, since these are the ids that the lists
    // below are tried with.
    LivesTest()
        : GameState({{"PropHeroStar.json", "id heroCardId heroStar upgradeStarItemId\n 1 21 1 500\n 2 22 1 501\n 3 23 1 502"},
                     {"HeroQualityUpgrade.json", "id heroCardId quality equipId1\n 1 21 1 600\n 2 21 0 601"},
                     {"PlayerSkinName.json", "id growUpId isOpen\n 1101 501 1\n 1201 502 1"},
                     {"VipDetail.json", "id quickFarmTickets skillPointTickets\n 0 1 1\n 2 9 9"},
                     {"ItemCompose.json", "id tabs itemId1 itemNum1\n 1 1 500 2\n 2 1 502 1"},
                     {"Task.json", "id taskType targetVal\n 11 1 1\n 12 1 1\n 13 1 1"},
                     {"activity/activity_index", "id isOpen\n 11 1\n 12 1\n 13 1"},
                     {"skills/skill_index", "id skillName\n 5 slash"}})
    {
    }

    // Logs in a grown player. With `teamFirst` the reply with the farm team overtakes the heroes.
    void lord(bool teamFirst = false)
    {
        // Most of these values are missing from the newcomer's data or differ there, so a leftover
        // of this player cannot pass for one of the next player's own.
        push("onInitData", R"({"data": {"profession": 12, "name": "领主", "level": 70, "peakLevel": 4, "vip": 2, "vipMoney": 60, "gold": 50,
            "coin": 900, "bagNum": 80, "skillPoint": 3, "honor": 44, "mapId": 1003, "headIcons": [1, 2], "curHeadIcon": 2, "createTime": 5000,
            "loginDays": 9, "srvOpenTime": 1000, "forbidTalk": 1, "unionId": 7, "rechargeCountList": [0, 2], "copyrightOnlineTime": 8,
            "userSetting": "{\"music\": 0, \"decLocked\": {\"77\": 1}}", "sysBuffs": [{"buffId": 1, "isRunning": 1, "leftTime": 9000}],
            "jsonData": {"useCount_QF": 1, "useCount_BuySP": 1, "useCount_Midas": 1, "curCoinCredit": 4}}})");
        // This reply follows onInitData, which names the profession in use. The other two
        // professions get 500 each, which must not count towards the player's power of 900.
        profession(12, 900);
        for (const int other : {11, 13}) reply(R::TYPE_PLAYER_PROFESSION, professionData(other, 500));
        // The team is sent as bare ids. The powers belong to the heroes themselves, so the team's
        // power can be known only when both messages are there, in whichever order they come.
        const auto team = [&] { reply(R::TYPE_INIT_FARM_HERO, "[22, 21]"); };
        if (teamFirst) team();
        push("onInitHeroes", R"({"heroes": [
            {"heroCardId": 21, "heroId": 21, "heroStar": 6, "heroQuality": 1, "powerCure": 10, "equip1": 600, "runes": [5, 0, 0, 0, 0, 0, 0, 0]},
            {"heroCardId": 22, "heroId": 22, "heroStar": 2, "heroQuality": 3, "powerCure": 20, "wonderLevel": 3, "level": 60}]})");
        if (!teamFirst) team();
        push("onInitPlayerSkins", R"({"skins": [{"skinId": 1101, "level": 8}, {"skinId": 1201, "level": 2}], "prof12SkinId": 1201})");
        push("onInitInstanceInfos", R"({"instanceInfos": [{"instanceTypeId": 1009, "achiveLevel": 30}]})");
        push("onInitGrowUps", R"({"growUps": [{"growUpId": 501, "level": 2}, {"growUpId": 401, "level": 9, "curVal": 4}]})");
        push("onInitDailyUses", R"({"dailyUses": [{"typeId": 7, "useCount": 2}]})");
        push("onInitDailyExchanges", R"({"dailyExchanges": [{"exchangeId": 7, "useCount": 2}]})");
        push("onKillNumsChanged", R"({"killNums": [0, 5, 6, 7]})");
        push("onInitBag",
             R"({"bag": [{"type": 43, "typeId": 500, "itemId": 901, "itemCount": 40}, {"type": 45, "typeId": 700, "itemId": 902},
            {"type": 41, "typeId": 9, "itemId": 903, "itemCount": 1, "info": {"pos": 3}}]})");
        // The chosen piece is set by a call and not by a message. It needs the equipment of the
        // profession in use, which the reply above has brought, and known() shows whether the
        // choice is still there.
        auto& player = get<player::PlayerVO>();
        player.setStrengthenEquip(player.worn(3));
    }
    // Logs in a beginner, about whom the server sends little.
    void newcomer()
    {
        // Hero 23 and item 502 are not among those of lord(), and the list of growUps is empty, so
        // entries left from lord() would be seen beside these.
        push("onInitData", R"({"data": {"profession": 11, "name": "新人", "level": 1, "vip": 0, "gold": 0, "coin": 0, "bagNum": 40}})");
        profession(11, 30);
        push("onInitHeroes", R"({"heroes": [{"heroCardId": 23, "heroId": 23, "heroStar": 1}]})");
        reply(R::TYPE_INIT_FARM_HERO, "[23]");
        push("onInitPlayerSkins", R"({"skins": [{"skinId": 1101, "level": 1}], "prof11SkinId": 1101})");
        push("onInitGrowUps", R"({"growUps": []})");
        push("onInitBag", R"({"bag": [{"type": 43, "typeId": 502, "itemId": 904, "itemCount": 1}]})");
    }
    // Builds the server's answer about one profession. The power is sent as powerDamage alone, so
    // the profession's total equals the argument. The same piece, item 77 at place 3, is worn in
    // each answer.
    static std::string professionData(int number, int power)
    {
        return text(R"({"profession": )", number, R"(, "name": "甲", "powerDamage": )", power,
                    R"(, "skillIdQ": 5, "skillLevelQ": 9, "equips": [{"type": 41, "typeId": 9, "itemId": 77, "info": {"pos": 3}}]})");
    }
    void profession(int number, int power) { reply(R::TYPE_PLAYER_USE_PROFESSION, professionData(number, power)); }

    // Puts what is known into one string, so that two moments can be compared with a single
    // equality. To the state of the models it adds counts, the static values of Core, the computed
    // power and the chosen piece, which is reduced to whether there is one, since its address says
    // nothing about its content.
    std::string known()
    {
        const auto& player = get<player::PlayerVO>();
        return model::state(injector).json() +
               text(" ", player.dailyUseLst->getUseCount(7), player.dailyExchangeLst->getUseCount(7), " ", Core::level, " ", Core::vip, " ",
                    Core::roleName, " ", Core::submitGameData.roleName, Core::submitGameData.roleLevel, " ", player.calcPower(), " ",
                    recordOf(player.recharge->rechargeCountList).json(), player.strengthenEquip() != nullptr, player.counts->usedQuickFarm,
                    player.counts->usedBuySP, player.counts->usedMidas);
    }
    void logOut() { get<game::login::LoginService>().logout(); }

    // The lists that the server sends in full after each entry. In `entry`, # stands for the id.
    struct List {
        // The route and the key make up the push; the entry is a pattern for one element of its
        // array.
        const char *route, *key, *entry;
        // The request code under which listAnswered() is told that the server has finished
        // answering.
        R::Code code;
        // Asks the model that owns the list, by its ordinary getters, whether it holds the id.
        std::function<bool(int id)> knows;
    };
    // Where a getter returns a count or a state instead of entries, the pattern sends a value
    // other than 0 (useCount 6, isGetted 1), as 0 is what tells an absent id.
    const std::vector<List> lists{
        {"onInitMails", "mails", R"({"mailId": #})", R::TYPE_INIT_MAILS,
         [this](int id) {
             const auto& mails = get<mail::MailModel>().arrMails();
             return std::ranges::any_of(mails, [id](const auto& mail) { return mail->mailId == id; });
         }},
        {"onTaskInit", "tasks", R"({"taskId": #, "curVal": 1})", R::TYPE_TASK_INIT,
         [this](int id) {
             const auto tasks = get<reputation::ReputationModel>().getTasks();
             return std::ranges::any_of(tasks, [id](const auto* task) { return task->tbl.id == id; });
         }},
        {"onInitDailyUses", "dailyUses", R"({"typeId": #, "useCount": 6})", R::TYPE_INIT_DAILY_USES,
         [this](int id) { return get<player::DailyUseListVO>().getUseCount(id) > 0; }},
        {"onInitDailyExchanges", "dailyExchanges", R"({"exchangeId": #, "useCount": 6})", R::TYPE_INIT_DAILY_EXCHANGES,
         [this](int id) { return get<player::DailyExchangeListVO>().getUseCount(id) > 0; }},
        {"onGiftInit", "gifts", R"({"giftId": #, "isGetted": 1})", R::TYPE_GIFT_INIT,
         [this](int id) { return get<gifts::GiftModel>().getGitfStatByGiftID(std::to_string(id)) != 0; }},
        {"onActivityGroupInit", "activityGroups", "#", R::TYPE_ACTIVITY_GROUP_INIT,
         [this](int id) {
             const auto groups = get<campaigns::ActivitesModel>().getWonderfulActivity();
             return std::ranges::any_of(groups, [id](const auto* group) { return group->tbl.id == id; });
         }},
    };
    // Sends the ids as one push. For mails, {11, 12} becomes {"mails": [{"mailId": 11}, {"mailId":
    // 12}]}. No ids give an empty array, which is still a message and differs from sending
    // nothing.
    void tell(const List& list, const std::vector<int>& ids)
    {
        std::string entries;
        for (const int id : ids) {
            std::string entry = list.entry;
            entry.replace(entry.find('#'), 1, std::to_string(id));
            entries += (entries.empty() ? "" : ", ") + entry;
        }
        push(list.route, text(R"({")", list.key, R"(": [)", entries, "]}"));
    }
    // Tries the three ids that the tests use and keeps those that the model knows. The result is
    // ascending whatever the order of the pushes, so it can be compared directly.
    static std::vector<int> known(const List& list)
    {
        std::vector<int> ids{11, 12, 13};
        std::erase_if(ids, [&](int id) { return !list.knows(id); });
        return ids;
    }
};

}

TEST_F(LivesTest, ANewLoginAfterALostConnectionChangesNothing)
{
    lord();
    const std::string before = known();
    heroes::HeroVO* hero = get<heroes::HerosModel>().getHeroByHeroCardId(22);
    // There is no logout in between, so the same messages meet models that are already full. They
    // must replace and not add, or counts and lists would double.
    lord();
    EXPECT_EQ(known(), before);
    // Raises hero 22 from 20 to 1020. If the team still held heroes from before the second login,
    // the power would stay at 930 instead of reaching 1930.
    push("onHeroFightPropChanged", R"({"heroId": 22, "hero": {"heroCardId": 22, "heroId": 22, "powerCure": 1020}})");
    EXPECT_EQ(get<player::PlayerVO>().power(), 900 + 10 + 1020) << "the team has the heroes that later pushes change";
    EXPECT_EQ(get<heroes::HerosModel>().getHeroByHeroCardId(22), hero) << "screens keep their hero";
}

TEST_F(LivesTest, TheFarmTeamMayComeBeforeItsHeroes)
{
    lord();
    const std::string before = known();
    // The logout empties the hero list, so the team that comes next names heroes that are not
    // there yet.
    logOut();
    lord(true);
    EXPECT_EQ(known(), before);
    EXPECT_EQ(get<player::PlayerVO>().power(), 900 + 10 + 20);
}

TEST_F(LivesTest, ListsHoldNothingOfALostConnectionOnceTheyHaveComeAgain)
{
    using Ids = std::vector<int>;
    get<campaigns::ActivitesModel>().hostShown = true;
    std::map<int, bool> dots;
    // Keeps the last word on each dot; a signal without a payload counts as switching it on.
    get<ShowNewSignal>().add(this, [&](int code, const Payload& shows) { dots[code] = shows.isNothing() || shows.truth(); });
    for (const List& list : lists) {
        SCOPED_TRACE(list.route);
        const auto lose = [&] { reply(R::TYPE_CONNECT_CLOSE, "{}"); };
        // Without a loss in between, a second push adds to the first, as a long list may come in
        // parts.
        tell(list, {11});
        tell(list, {12}); // the rest of it
        lose();
        EXPECT_EQ(known(list), (Ids{11, 12})) << "old entries stay until the list comes again";
        // The first push after the loss starts the list anew, so 11 goes although nothing said
        // that it was removed.
        tell(list, {12});
        EXPECT_EQ(known(list), Ids{12});
        // Later parts add again. The end of the answer then removes nothing, because the list has
        // already been renewed.
        tell(list, {13});
        get<network::GatewayResponseModel>().listAnswered(list.code);
        EXPECT_EQ(known(list), (Ids{12, 13}));
        lose();
        tell(list, {});
        EXPECT_EQ(known(list), Ids{});

        // Here no push follows the loss, just the end of the answer, and that alone must drop the
        // old entries.
        tell(list, {11});
        lose();
        get<network::GatewayResponseModel>().listAnswered(list.code);
        EXPECT_EQ(known(list), Ids{}) << "the server sends no empty list";

        // An empty list clears the entries even when the connection has held.
        tell(list, {11});
        tell(list, {});
        EXPECT_EQ(known(list), Ids{}) << "a new day has begun";
    }
    // The lists end empty, so their dots must be off. at() throws if no signal ever came for a
    // code, so silence does not pass either.
    EXPECT_FALSE(dots.at(ShowNewSignal::TYPE_NEW_MAIL) || dots.at(ShowNewSignal::TYPE_NEW_REPUTATION));
}

TEST_F(LivesTest, NothingOfAFormerPlayerStays)
{
    newcomer();
    const std::string fresh = known();
    logOut();
    // The state with nobody logged in is the measure for the later logout: whatever lord() has set
    // must return to it.
    const std::string nobody = known();
    lord();
    // Makes sure that the two players can be told apart; otherwise the comparisons below would
    // prove nothing.
    EXPECT_NE(known(), fresh);
    get<campaigns::ActivitesModel>().hostShown = true;
    for (const List& list : lists) tell(list, {11});
    // Leaves a delayed request pending. The logout must cancel it, and turning the loop by 2
    // seconds gives it time to go out if it were still there.
    get<player::PlayerModel>().requestProfessionSoon(12);
    asked.clear();
    logOut();
    EXPECT_EQ(known(), nobody);
    for (const List& list : lists) EXPECT_EQ(known(list), std::vector<int>()) << list.route;
    loop.turn(2);
    EXPECT_EQ(asked, "") << "about a player who has left";
    newcomer();
    EXPECT_EQ(known(), fresh);
    // What was asked has been empty up to here, so these requests come from the newcomer's login.
    // He uses 11, which leaves 12 and 13 to ask for.
    EXPECT_NE(asked.find("[12]"), std::string::npos) << "the other professions are asked for anew";
    EXPECT_NE(asked.find("[13]"), std::string::npos);
}

TEST_F(LivesTest, AFaultInOneModelKeepsNoOtherFromForgetting)
{
    lord();
    // A listener that throws must neither stop the other listeners nor let the exception out of
    // logOut().
    get<LogoutModel>().add([] { throw std::runtime_error("this one keeps everything"); });
    logOut();
    const auto& player = get<player::PlayerVO>();
    // An empty name followed by 0 diamonds and 0 fighting heroes reads "00".
    EXPECT_EQ(text(player.name(), player.money->diamonds(), player.heros->arrAllFighted.size()), "00");
}

TEST_F(LivesTest, TheNextPlayersValuesAreNews)
{
    lord();
    logOut();
    auto& player = get<player::PlayerVO>();
    // These listen from after the logout, so the signals of the logout itself are not among those
    // counted.
    Heard money(player.money->signal), own(player.signal), levels(player.expValue.signal);
    // Name and level equal those of the player who left, and gold, honor and peak level are 0.
    // They must be announced all the same, since screens would otherwise go on showing the former
    // player's values.
    push("onInitData", R"({"data": {"profession": 12, "name": "领主", "level": 70, "peakLevel": 0, "gold": 0, "honor": 0}})");
    EXPECT_EQ(money.take(), Codes{VOSignal::TYPE_DIAMONDS});
    const Codes heard = own.take(), steps = levels.take();
    EXPECT_TRUE(std::ranges::count(heard, int(VOSignal::TYPE_NAME)) && std::ranges::count(heard, int(VOSignal::TYPE_PLAYER_HONOR)));
    EXPECT_TRUE(std::ranges::count(steps, int(VOSignal::TYPE_LEVEL)) && std::ranges::count(steps, int(VOSignal::TYPE_PEAK_LEVEL)));
}
