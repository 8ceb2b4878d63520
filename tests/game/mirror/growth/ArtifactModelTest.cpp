/*
 * Checks how artifacts and magic books are built from tables and follow the growth levels that the
 * server pushes. The first onInitGrowUps builds the lists and later ones only update them. The
 * level picks the row for step, material and bar, and the rows of the player bonuses give the
 * lines of text. Replies to a rise either free the next one and show a gain, or leave it blocked.
 */
#include "game/mirror/growth/ArtifactModel.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/network/SessionSignal.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::growth;

struct ArtifactModelTest : GameState {
    ArtifactModel& model = get<ArtifactModel>();

    ArtifactModelTest()
        : GameState({{"Artifact.json", "id growUpId open\n 1 501 1\n 2 502 1"},
                     {"MagicBook.json", "id growUpId\n 1 601"},
                     {"DefineConst.json", R"({"GrowUpLimit": [{"growUpId": 501, "limitLevel": 3}, {"growUpId": 601, "limitLevel": 3}]})"},
                     {"growupbase/base_index", "growUpId level itemId showPoint\n 501 0 7 10\n 501 1 7 20\n 501 2 8 0"},
                     {"growupplayer/player_index", "gi lv pe mi ab\n 501 1 10 4 0\n 501 2 12 4 0\n 501 3 15 9 7"}})
    {
        Heard heard(*model.signal);
        for (int i = 0; i < 2; ++i) rise(0, 0);
        EXPECT_EQ(heard.take(), Codes{ArtifactSignal::TYPE_ARRIVED}) << "they are built once";
    }
    void rise(int level, int value)
    {
        push("onInitGrowUps", text(R"({"growUps": [{"growUpId": 501, "level": )", level, R"(, "curVal": )", value, "}]}"));
    }
};

TEST_F(ArtifactModelTest, EachLevelHasItsStepAndItsBonuses)
{
    // The bar is 5 divided by showPoint: 5/10 is 0.5 and 5/20 is 0.25. A showPoint of 0 gives 0,
    // and the highest level gives 1. The first bonus is 148 times its table number, so 10 and 12
    // show as +1480+296. A bonus that does not grow has no second part, and level 3 has no base
    // row of its own, so step 2 stays.
    const struct {
        int level;
        const char* shown;
    } cases[] = {{0, "step 0 item 7 bar 0.5 ◆生命值 +0+1480 ◆攻击力 +0+4"},
                 {1, "step 1 item 7 bar 0.25 ◆生命值 +1480+296 ◆攻击力 +4"},
                 {2, "step 2 item 8 bar 0 ◆生命值 +1776+444 ◆攻击力 +4+5"},
                 {3, "step 2 item 8 bar 1 ◆生命值 +2220 ◆攻击力 +9 ◆暴击值 +7"}};
    for (const auto& [level, shown] : cases) {
        rise(level, 5);
        ASSERT_EQ(model.arrAllArtifact.size(), 2u);
        const ArtifactVO& vo = *model.arrAllArtifact[0];
        std::string all = text("step ", vo.base->level, " item ", vo.itemVO->typeId(), " bar ", vo.progress());
        for (const ArtifactPropVO& line : vo.vecPlayerProp) all += " " + line.strValue + line.strNext;
        EXPECT_EQ(all, shown);
        EXPECT_EQ(vo.isMax(), level == 3);
        EXPECT_TRUE(vo.vecHeroProp.empty());
    }
    EXPECT_TRUE(model.arrAllArtifact[1]->isMax()) << "its line has no limit";
    EXPECT_FALSE(model.arrAllMagicBook[0]->base);
}

TEST_F(ArtifactModelTest, AMaterialThatArrivesIsAnnounced)
{
    int heard = 0;
    model.arrAllArtifact[0]->signal.add(this, [&](int code, const Payload&) { heard = code; });
    get<BagCells>().fill(json(R"({"type": 43, "typeId": 7, "itemId": 1, "itemCount": 2})"));
    EXPECT_EQ(heard, VOSignal::TYPE_ARTIFACT_ITEM_CHANGE);
}

TEST_F(ArtifactModelTest, OnlyASuccessFliesItsGainAndFreesTheNextRise)
{
    std::string told;
    get<network::SessionSignal>().add(this, [&](int, const Payload& line) { told += line.text(); });
    // Takes in whatever the model's signal sends, so the successful cases also prove that it stays
    // silent for them.
    model.signal->add(this, [&](int, const Payload& refusal) { told += text("refused ", refusal["subCode"].integer()); });
    // The gain is blessVal times bangTimes, 10 * 3 = 30, and the multiplier is named only when it
    // is above 1. Without blessVal nothing is shown, yet the next rise is freed.
    const std::tuple<const char*, const char*, bool> cases[] = {
        {R"({"code": 200, "blessVal": 10, "bangTimes": 1})", "<span class='f20_#00ff00_fwb'>祝福值 +10 </span>", true},
        {R"({"code": 200, "blessVal": 10, "bangTimes": 3})",
         "<span class='f20_#00ff00_fwb'>祝福值 +30 </span><span class='f16_#ff8000_fwb'>暴击倍数x3</span>", true},
        {R"({"code": 200, "bangTimes": 1})", "", true},
        {R"({"code": 500, "subCode": 1329})", "refused 1329", false},
        {R"({"code": 300})", "", false}};
    using R = network::GatewayRespSignal;
    for (const auto risen : {R::TYPE_ARTIFACT_RISE_RETURN, R::TYPE_MAGIC_BOOK_RISE_RETURN})
        for (const auto& [body, line, frees] : cases) {
            // Blocks the rise as if a request were under way, so that a true afterwards can only
            // come from the reply.
            model.serverReturn = false;
            reply(risen, body);
            EXPECT_EQ(std::exchange(told, {}), line);
            EXPECT_EQ(model.serverReturn, frees) << body;
        }
}
