/*
 * Drives the ranking panel inside a running game and checks what it asks the server for, what it
 * draws once a board has arrived and where the button for the player's own place leads. The first
 * test lives on the server's answers. The others that open the panel drop or refuse the query, so
 * boards stay unfilled until a test parses a record into the model. The last test opens no panel:
 * it gives a bare pager a number of places and an own place.
 */
#include "game/mirror/player/PlayerRecords.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/RankPages.h"
#include "support/InGame.h"

namespace game::ranking
{
namespace
{

using engine::Record;
using S = ui::UILayerSignal;

struct RankingTest : InGame {
    void firstBoardArrives(const std::string& list) { boardArrives(0, list); }
    // Parses a reply straight into the model, past the network, so that a test decides when a
    // board fills. Boards count from 0 here while the buttons count from 1: board 1 belongs to
    // "board2".
    void boardArrives(size_t board, const std::string& list)
    {
        get<ranks::RankingListModel>().getRankingByTab(1).at(board)->parse(*Record::parse(list));
    }
};

TEST_F(RankingTest, FetchesEveryBoardAndLeadsToTheOwnPlace)
{
    act("btnSys08");
    pass(1.5);
    const auto boards = asked("queryRank");
    ASSERT_EQ(boards.size(), 15u) << state();
    EXPECT_EQ(boards.front(), R"({"rankName":"PlayerPower","fromIdx":1,"toIdx":100})");
    EXPECT_EQ(shown("scrRowValue").substr(0, 5), "26000");
    look("full");

    act("paihangbang.btn3");
    act("board2");
    EXPECT_FALSE(find("scrname5")) << "the arenas have no values";
    // Ten places make a page, so place 34 lies on page (34 - 1) / 10 + 1 = 4.
    act("btnPosition");
    EXPECT_TRUE(sees("4/8"));
    EXPECT_NE(shown("scrRowName4").find("云舟"), std::string::npos);
    EXPECT_NE(shown("scrSelfRanking").find("第34名"), std::string::npos);
    act("btnPosition");
    EXPECT_TRUE(sees("已选中当前排名所在页"));

    act("paihangbang.btn5");
    EXPECT_TRUE(sees("1/3")) << "a page that the board lacks becomes the first";
    act("paihangbang.btn6");
    EXPECT_TRUE(find("board2"));
    EXPECT_FALSE(find("board3")) << "it opens on a later day";
}

TEST_F(RankingTest, SaysThatNobodyIsRankedOnceABoardHasArrived)
{
    set(R"({"drop":{"areasrv.rankHandler.queryRank":true}})");
    open(S::TYPE_SHOW_RANKING_LIST);
    EXPECT_FALSE(sees("未上榜") || find("empty"));
    firstBoardArrives(R"({"fromIdx":1,"rankList":[],"playerRank":{"rankId":0}})");
    EXPECT_TRUE(sees("未上榜") && find("empty"));
    look("empty");
    // The second board has had no reply yet and must not inherit the notice of the first.
    act("board2");
    EXPECT_FALSE(sees("未上榜") || find("empty"));
}

TEST_F(RankingTest, ShowsWhatArrivesForTheBoardAsItIsWritten)
{
    set(R"({"refuse":{"areasrv.rankHandler.queryRank":1}})");
    open(S::TYPE_SHOW_RANKING_LIST);
    EXPECT_EQ(asked("queryRank").size(), 1u);

    // Both rounds keep place 7 and change the score alone, so a view that compared only places
    // would go on showing 111. The tags in the name do not match: they have to come out as plain
    // text.
    for (const char* score : {"111", "222"})
        firstBoardArrives(engine::text(R"({"fromIdx":2,"rankList":[{"playerName":"<b>甲</span>"}],)",
                                       R"("playerRank":{"rankId":7,"rankItem":{"score":)", score, "}}}"));
    EXPECT_TRUE(sees("<b>甲</span>"));
    EXPECT_NE(shown("scrSelfRanking").find("222"), std::string::npos) << "the same place with a new score";
    firstBoardArrives(R"({"fromIdx":1,"rankList":[],"playerRank":{"rankId":1,"rankItem":{"score":333}}})");
    EXPECT_NE(shown("scrSelfRanking").find("333"), std::string::npos) << "the first of all";

    act("board2");
    boardArrives(1, R"({"fromIdx":1,"rankList":[{"playerName":"乙"}]})");
    EXPECT_TRUE(sees("乙"));
    firstBoardArrives(R"({"fromIdx":1,"rankList":[{"playerName":"丙"}]})");
    EXPECT_FALSE(sees("丙")) << "that board is not shown any more";

    act("paihangbang.btnClose");
    // The panel is closed by now, and a late reply must still be taken without trouble.
    firstBoardArrives(R"({"fromIdx":1,"rankList":[]})");
}

TEST_F(RankingTest, ShowsATabWithoutAnOpenBoardEmpty)
{
    set(R"({"refuse":{"areasrv.rankHandler.queryRank":1}})");
    get<player::LogonVO>().clearForLogout(); // no day of the server is known, so no board is open
    open(S::TYPE_SHOW_RANKING_LIST);
    EXPECT_TRUE(find("empty") && !find("board1"));
    act("btnPosition");
    EXPECT_TRUE(sees("暂未上榜"));
}

using RankPagesTest = Screens;

TEST_F(RankPagesTest, TurnsToTheOwnPlaceOrAsNearAsThereIs)
{
    // Of 37 places, number 25 is on page 3. Pages stop at ten, so place 200 ends on page 10 as
    // well. Place 0 turns to the last page there is, 4 for 37 places and also for 40, and the
    // player is told of having no place; -1 stays on page 1 in silence.
    const struct {
        int places, own, page;
        const char* told;
    } cases[] = {
        {37, 25, 3, ""},    {37, 10, 1, "已选中当前排名所在页"}, {150, 150, 10, ""},
        {150, 200, 10, ""}, {150, 201, 10, "暂未上榜"},          {37, 0, 4, "暂未上榜"},
        {37, -1, 1, ""},    {INT_MAX, INT_MAX, 10, "暂未上榜"},  {40, 0, 4, "暂未上榜"},
    };
    for (const auto& c : cases) {
        // A new pager stands on page 1, which is why place 10 turns nothing and only brings the
        // words that its page is already chosen.
        auto& pager = *stage.make<ui::Flip1>();
        ViewSignal owner;
        std::string told;
        owner.add(this, [&](int, const engine::Payload& words) { told += words.text(); });
        widgets::RankPages::fit(pager, c.places);
        widgets::RankPages::turnTo(pager, c.own, owner);
        EXPECT_EQ(std::pair(pager.currPage(), told), std::pair(c.page, std::string(c.told))) << c.own << " of " << c.places;
    }
}

}
}
