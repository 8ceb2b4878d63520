/*
 * Feeds simulated server replies into the ranking model and checks what its stores hold
 * afterwards, which signals they send and which requests go out. Replies with a list reach one
 * store through arrives(), while board() answers a fetch and hands back what the model asks for
 * next. Floor records, asked for through AchievementCmdSignal, are tested the same way. Several
 * tests end in a logout, which has to empty objects that the test still holds.
 */
#include "game/mirror/player/PlayerRecords.h"
#include "game/mirror/ranks/AchievementCmdSignal.h"
#include "game/mirror/ranks/FloorRecordsVO.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "support/Asked.h"
#include "support/GameState.h"

namespace game::ranks
{
namespace
{

using R = network::GatewayRespSignal;
using S = network::GatewayReqSignal;

// Board A has id 9 but stands first in the table, which tells listing by id (B, C, A) from listing
// by row. The openTime values 1, 3 and 5 let tab 1 grow as the server gets older.
struct RanksTest : GameState {
    RanksTest()
        : GameState({{"Rank.json",
                      "id tabs rankName showIndex openTime\n 9 1 A score 1\n 2 1 B reserve_int2 3\n 3 1 C reserve_int1 5\n 4 2 D other 1\n"
                      " 5 2 E reserve_int3 1"}})
    {
    }
    RankingListModel& model = get<RankingListModel>();
    RankingListVO& store = *model.getStoreByType("InsHero5v5");

    // The members are pasted into the JSON after a comma, so they must not be empty.
    void arrives(const std::string& members)
    {
        reply(R::TYPE_REQUEST_RANK_RETURN, R"({"rankListData":{"rankName":"InsHero5v5",)" + members + "}}");
    }
    std::string board(const char* name, const std::string& list = "{}")
    {
        asked.clear();
        reply(R::TYPE_RANKING_REQUEST_RETURN, list, name);
        return asked;
    }
    static std::string fetch(const std::string& name) { return request(S::TYPE_REQUEST_RANKING_LIST, '"' + name + "\",1,100"); }
};

TEST_F(RanksTest, KeepsRowsByTheirPlace)
{
    arrives(R"("fromIdx":6,"rankItemCount":250,"rankList":[{"rankId":1,"score":1234.9,"playerName":"甲"},{"playerName":"乙\n　丁"}])");
    const RankItemVO* sixth = store.rankVO.at(6);
    arrives(R"("fromIdx":6,"rankList":[{"playerName":"丙"}])");
    arrives(R"("fromIdx":2000000000,"rankList":[{}])");

    ASSERT_EQ(store.rankVO.at(6), sixth);
    // The place comes from fromIdx, not from the rankId of 1 in the first reply. The score is cut
    // from 1234.9 to 1234 and survives a reply that names only the player.
    EXPECT_EQ(std::tuple(sixth->rankId, sixth->score, sixth->playerName), std::tuple(6, 1234.0, "丙"));
    EXPECT_EQ(store.rankVO.at(7)->playerName, "乙 丁") << "in one line";
    EXPECT_FALSE(store.rankVO.at(5));
    // The length is the highest place filled, and the gaps before it stay null. The later replies
    // bring no rankItemCount, so that remains 250.
    EXPECT_EQ(store.rankVO.length(), 2000000000);
    EXPECT_EQ(store.rankVO.itemCount, 250);
}

TEST_F(RanksTest, AListIsNoLongerThanTheServerSays)
{
    const auto length = [&](const char* members) {
        arrives(members);
        return store.rankVO.length();
    };
    EXPECT_EQ(length(R"("fromIdx":1,"rankItemCount":5,"rankList":[{},{},{},{},{}])"), 5);
    EXPECT_EQ(length(R"("fromIdx":1,"rankItemCount":5,"rankList":[{}])"), 5) << "a part of it";
    EXPECT_EQ(length(R"("fromIdx":1,"rankItemCount":3,"rankList":[{}])"), 3) << "a new day";
    // With a count of 1 but rows at places 1 and 2 the larger figure wins, giving 2.
    EXPECT_EQ(length(R"("fromIdx":1,"rankItemCount":1,"rankList":[{},{}])"), 2) << "the rows themselves count";
    EXPECT_EQ(length(R"("fromIdx":1,"rankList":[])"), 2);
    EXPECT_EQ(length(R"("fromIdx":1,"rankItemCount":0,"rankList":[])"), 0);
}

TEST_F(RanksTest, IgnoresAListWithoutAUsableFirstPlace)
{
    Heard heard(store.signal);
    // Places begin at 1, so a missing start, 0 and -4 name none. A start at 2147483647 would put
    // the second row beyond the range of int, and 1e30 does not fit at all.
    for (const char* from : {"", R"("fromIdx":0,)", R"("fromIdx":-4,)", R"("fromIdx":2147483647,)", R"("fromIdx":1e30,)"})
        arrives(std::string(from) + R"("rankList":[{},{}])");
    EXPECT_EQ(store.rankVO.length(), 0);
    EXPECT_EQ(store.palyerRankVO.rankId(), -1);
    EXPECT_EQ(heard.take(), Codes{});
}

TEST_F(RanksTest, StoresTheOwnRowBeforeItAnnouncesTheList)
{
    Heard heard(store.signal);
    double seen = 0;
    // Runs while the list is being announced, so it records the own score as a listener would find
    // it at that moment.
    store.rankVO.signal.add(this, [&](int, const engine::Payload&) { seen = store.palyerRankVO.rankItem.score; });
    arrives(R"("fromIdx":1,"rankList":[],"playerRank":{"rankId":4,"rankItem":{"score":10}})");
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_RANK_CHANGE, VOSignal::TYPE_PLAYER_RANK_CHANGE}));
    EXPECT_EQ(store.palyerRankVO.rankItem.rankId, 4) << "the row itself does not tell it";
    arrives(R"("fromIdx":1,"rankList":[],"playerRank":{"rankId":4,"rankItem":{"score":20}})");
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_RANK_CHANGE});
    EXPECT_EQ(seen, 20);
    arrives(R"("fromIdx":1,"rankList":[])");
    EXPECT_EQ(store.palyerRankVO.rankId(), 4);
    arrives(R"("fromIdx":1,"rankList":[],"playerRank":{"rankId":-1})");
    EXPECT_EQ(store.palyerRankVO.rankId(), PlayerRankVO::UNRANKED) << "it is known now";
}

TEST_F(RanksTest, MakesRankStoresForNewNamesButNoNoteStores)
{
    for (const auto& [answer, name] :
         {std::pair{R::TYPE_REQUEST_CROSS_RANK_RETURN, "New"}, {R::TYPE_REQUEST_RANK_SECTION_RETURN, "Newer"}}) {
        EXPECT_FALSE(model.getRankByType(name));
        reply(answer, engine::text(R"({"rankListData":{"playerRank":{},"rankName":")", name, "\"}}"));
        // An empty playerRank gives 0, which differs from the -1 of a store that has had no answer
        // about the player.
        EXPECT_EQ(model.getPlayerRankByType(name)->rankId(), 0);
    }

    Heard heard(model.getNoteItemByType("Note50_2")->signal);
    for (const char* name : {"Note50_2", "Note50_2", "Other"})
        reply(R::TYPE_NOTE_ITEM_RETURN, engine::text(R"({"noteList":[{}],"noteName":")", name, "\"}"));
    EXPECT_EQ(heard.take().size(), 2u);
    EXPECT_FALSE(model.getNoteItemByType("Other"));
}

TEST_F(RanksTest, FetchesTheBoardsInTurnAndGoesOnAfterARefusal)
{
    model.initRankingData();
    model.initRankingData();
    model.getRankInfo();
    EXPECT_EQ(asked, fetch("A"));
    // Answering A is enough to send the request for B. B then gets no answer, and the next
    // getRankInfo() passes over it to C.
    EXPECT_EQ(board("A"), fetch("B")); // which is refused
    asked.clear();
    model.getRankInfo();
    EXPECT_EQ(asked, fetch("C"));
    EXPECT_EQ(board("C"), fetch("D"));
    EXPECT_EQ(board("D"), fetch("E"));
    EXPECT_EQ(board("E"), "");
    model.getRankInfo();
    EXPECT_EQ(asked, fetch("A"));
}

TEST_F(RanksTest, BeginsAgainAfterALostConnection)
{
    using network::SessionSignal;
    model.initRankingData();
    model.getRankInfo();
    get<SessionSignal>().dispatch(SessionSignal::TYPE_CONNECTION_LOST);
    // Without the reset by the lost connection this call would go on to B, as in the test above.
    model.getRankInfo(); // before the next connection stands
    get<SessionSignal>().dispatch(SessionSignal::TYPE_BAG_QUERIED);
    EXPECT_EQ(asked, fetch("A") + fetch("A") + fetch("A"));
}

TEST_F(RanksTest, ListsTheOpenBoardsWithTheirValues)
{
    // The two times lie 172800000 ms apart, which is two full days. So it is the third day, and
    // openTime 1 and 3 have been reached but 5 has not.
    push("onSrvTime", R"({"srvTime":1700172800000})");
    get<player::LogonVO>().parse(json(R"({"srvOpenTime":1700000000000})"));
    model.initRankingData();
    RankItemVO row;
    row.parserData(json(R"({"score":5e9,"reserve_int1":6,"reserve_int2":7,"reserve_int3":8})"));
    EXPECT_EQ(row.reserve_int3, 8);
    const auto values = [&](int tab) {
        std::string all;
        for (const RankingListVO* open : model.getRankingByTab(tab)) all += open->getValue(row) + ";";
        return all;
    };
    EXPECT_EQ(values(1), "7;5000000000;");
    EXPECT_EQ(values(2), ";8;");
    EXPECT_EQ(values(3), "");
    push("onSrvTime", R"({"srvTime":1700345600000})");
    loop.turn(2);
    EXPECT_EQ(values(1), "7;6;5000000000;") << "another board opens on the fifth day";
}

TEST_F(RanksTest, ALogoutEmptiesTheBoards)
{
    push("onSrvTime", R"({"srvTime":1700172800000})");
    get<player::LogonVO>().parse(json(R"({"srvOpenTime":1700000000000})"));
    model.initRankingData();
    // The same reference is read before and after the logout, so the board must be emptied and not
    // replaced.
    const RankingListVO& shown = *model.getRankingByTab(2)[0];
    board("D", R"({"fromIdx":1,"rankList":[{}],"playerRank":{"rankId":1}})");
    EXPECT_EQ(std::pair(shown.rankVO.length(), shown.palyerRankVO.rankId()), std::pair(1, 1));
    reply(R::TYPE_NOTE_ITEM_RETURN, R"({"noteList":[{}],"noteName":"Note50_2"})");
    get<LogoutModel>().clear();
    EXPECT_EQ(model.getNoteItemByType("Note50_2")->list.size(), 0u);
    EXPECT_EQ(std::pair(shown.rankVO.length(), shown.palyerRankVO.rankId()), std::pair(0, -1));
}

TEST_F(RanksTest, AsksForTheRecordsOfAFloor)
{
    FloorRecordsVO dream(1002, 1), tower(1009, 25);
    get<AchievementCmdSignal>().doSignal(AchievementCmdSignal::TYPE_EMERALD_DREAM, &dream);
    get<AchievementCmdSignal>().doSignal(AchievementCmdSignal::TYPE_SAVIOR_TOWER, &tower);
    // An id is built from a leading number, the first constructor argument and the second padded
    // to four digits: 10, 1002 and 0001 make 1010020001. The dream asks with 10 to 13, the tower
    // with 10 alone.
    EXPECT_EQ(asked, request(S::TYPE_ACHIEVEMENT_QUERY, "0,0,[1010020001,1110020001,1210020001,1310020001]") +
                         request(S::TYPE_ACHIEVEMENT_QUERY, "0,0,[1010090025]"));
}

TEST_F(RanksTest, AFloorTakesItsRecordsUntilTheLogout)
{
    FloorRecordsVO dream(1002, 1);
    get<AchievementCmdSignal>().doSignal(AchievementCmdSignal::TYPE_EMERALD_DREAM, &dream);
    Heard heard(dream.signal);
    // Both replies carry the same time and score, so the second changes the name without a second
    // signal. The null and the unknown id 5 are passed over.
    for (const char* name : {"甲", "乙\\n丁"})
        reply(R::TYPE_ACHIEVEMENT_QUERY_RETURN,
              engine::text(
                  R"({"hostAchiveList":[null,{"hostAchiveId":5},{"hostAchiveId":1210020001,"createTime":9,"score":37,"playerName":")", name,
                  "\"}]}"));
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_ACHIEVEMENT_CHANGE});
    EXPECT_EQ(dream.achieveTheSecond->name, "乙 丁");
    EXPECT_EQ(dream.achieveTheSecond->combatRoundsTime, 18500);
    EXPECT_EQ(dream.achieveTheFirst->createTime, 0);
    get<LogoutModel>().clear();
    EXPECT_EQ(dream.achieveTheSecond->name, "");
}

TEST_F(RanksTest, ALogoutEmptiesTheList)
{
    arrives(R"("fromIdx":1,"rankList":[{}],"playerRank":{"rankId":1})");
    get<LogoutModel>().clear();
    EXPECT_EQ(store.rankVO.length(), 0);
    EXPECT_EQ(store.palyerRankVO.rankId(), -1);
}

}
}
