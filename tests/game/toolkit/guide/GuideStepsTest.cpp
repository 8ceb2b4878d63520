/*
 * Checks the lists of steps that GuideArrowModel builds for the lessons, without playing any of
 * them. The first test turns groups into text with told() and compares them for different
 * arguments, the second switches single hints on to see which steps ask for them, and the third
 * looks up the named controls in the documents of the screens. Core::showActivity is static and
 * changes some routes, so tests that depend on it set it first.
 */
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/services/core/Core.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "support/Screens.h"

using namespace engine;
using namespace game;
using namespace game::guide;

namespace
{

struct GuideStepsTest : Screens {
    // The flag outlives the fixture, so it is put back to true for whatever test runs next in the
    // same process.
    ~GuideStepsTest() override { Core::showActivity = true; }
    GuideArrowModel& model = injector.get<GuideArrowModel>();

    // Writes each step as screen/control/side, with the condition behind it only if there is one.
    // For example, main/btnSys02/1 has no condition, while heroListComponent/btnTrain/4/TheLastOne
    // has.
    static std::string told(const GuideGroup& group)
    {
        std::string all;
        for (const GuideArrowStepVO& s : group->arrSteps)
            all += text(s.uiName, "/", s.uiControl, "/", int(s.posArrow), s.condition.empty() ? "" : "/" + s.condition, " ");
        return all;
    }
};

}

TEST_F(GuideStepsTest, RepeatsAndLeavesOut)
{
    Core::showActivity = true;
    // The argument is the number of times btnSummon is repeated: with 0 only the way in and the
    // way out remain, with 2 the step appears twice in a row.
    EXPECT_EQ(told(model.getSummonHero(0)), "main/btnSys02/1 heroList/btnClose/3 ");
    EXPECT_EQ(told(model.getSummonHero(2)),
              "main/btnSys02/1 heroListComponent/btnSummon/4 heroListComponent/btnSummon/4 heroList/btnClose/3 ");
    EXPECT_EQ(told(model.getArenaGuide(false, false, false)), "main/btnBuilding5/2 challenge_list/btnClose/3 ");
    // A lesson with nothing to teach gives a group without steps, not a null pointer: told() reads
    // arrSteps without a check.
    EXPECT_EQ(told(model.getLotteryGuide(false, false, false)), "");
    Core::showActivity = false;
    // With showActivity off, the way to the activity buttons starts at btnActiveOut, one step
    // before the button itself.
    EXPECT_EQ(told(model.getLotteryGuide(false, false, true)),
              "main/btnActiveOut/3 main/rechargeInfo.btnActivity3/2 bootybay_gezi/btn2/4 bootybay_gezi/btnReturn/3 ");
    EXPECT_EQ(told(model.getEmeraldDreamGuide(4, 0, false)),
              "main/btnBuilding3/2 feicuiComponent3/btnOK/2 fightScene_feicui/btnClose/2 feicuiResult/btnReturn/3 "
              "feicuimengjing1/btnReturn/3 feicuimengjing/close/3 ");
    EXPECT_EQ(
        told(model.getEmeraldDreamGuide(2, 1, true)),
        "main/btnBuilding3/2 feicuimengjing/btnleiya2/3 feicuiComponent3/btnOK/2 feicuimengjing1/btnReturn/3 feicuimengjing/close/3 ");
    // Three upgrades need only two moves to the left between them, and the third is followed by
    // btnReturn. The bar in btnUpgrade|btn70 separates names that can stand for the same step.
    EXPECT_EQ(told(model.getHeroLevelUpGuide801(0)),
              "main/btnSys02/1 heroListComponent/btnTrain/4/TheLastOne uihero_levelup/btnUpgrade|btn70/3 uihero_base/btnArrowLeft/4 "
              "uihero_levelup/btnUpgrade|btn70/3 uihero_base/btnArrowLeft/4 uihero_levelup/btnUpgrade|btn70/3 uihero_base/btnReturn/3 "
              "heroList/btnClose/3 ");
    EXPECT_EQ(told(model.getPlayerGuide(true, true)),
              "main/btnSys01/1 uiplayer_levelup/btnUse/1 uiplayer_levelup/btnBatch/1 uiplayer_base/tab2/1 uiplayer_skill/btnUpgrade2/1 "
              "uiplayer_base/tab3/1 uiplayer_item/btnEquip/1 uiplayer_base/tab4/1 uiplayer_skin/tab2/3 uiplayer_skin/btnUpgrade2/3 "
              "uiplayer_skin/tab3/3 uiplayer_skin/btnUpgrade4/3 uiplayer_base/tab5/1 uiplayer_strengthen/allUpgrade/3 "
              "uiplayer_base/btnReturn/3 ");
    // The first flag of getPlayerGuide() adds three steps and the second two more: 10, 13, 15. The
    // 15 are the steps written out above.
    const std::vector<size_t> counts{model.getHeroTrainGuide()->arrSteps.size(), model.getPlayerGuide(false, false)->arrSteps.size(),
                                     model.getPlayerGuide(true, false)->arrSteps.size(), model.getPlayerGuide(true, true)->arrSteps.size()};
    EXPECT_EQ(counts, (std::vector<size_t>{39, 10, 13, 15}));
}

TEST_F(GuideStepsTest, TeachWhatThePlayerCanDoNow)
{
    auto& hints = injector.get<hints::GuidePlayerModel>();
    // The lesson is built before any hint is set. The steps must therefore ask for the hints when
    // they are reached, not when the list is made.
    const GuideGroup lesson = model.getPlayerGuide(false, false);
    const auto tell = [&](Flag& hint) { // the steps that this hint adds
        // One hint at a time is on while the steps are asked, and it is switched off again
        // afterwards, so the next call sees only its own hint. Steps without a needed function are
        // always part of the lesson and are not counted.
        hint = true;
        std::string all;
        for (const GuideArrowStepVO& step : lesson->arrSteps)
            if (step.needed && (*step.needed)()) all += step.uiControl + " ";
        hint = false;
        return all;
    };
    EXPECT_EQ(tell(hints.playerUpgrade), "btnUse btnBatch ");
    // The tab depends on the same hint as the button behind it, so the player is not led to a tab
    // with nothing to do there.
    EXPECT_EQ(tell(hints.equipmentOf(0)), "tab3 btnEquip ");
    EXPECT_EQ(tell(hints.playerPlaceStrengthen), "tab5 allUpgrade ");
}

// Every control that a step names stands in its document: a path level by level, a single name anywhere.
TEST_F(GuideStepsTest, PointAtWhatTheDocumentsHave)
{
    // Set before the groups are made, so that the longer way over btnActiveOut is looked up too.
    Core::showActivity = false;
    model.init();
    std::map<std::string, std::unique_ptr<Control>> documents;
    std::map<std::string, int> sides;
    // The arguments decide which steps get looked up at all: getSummonHero(0), for instance, would
    // leave btnSummon out. A new optional step needs a call here that brings it in.
    for (const GuideGroup& group :
         {model.getSummonHero(1), model.getSetFightHero(1), model.getCleanBagGuide(true, true), model.getPlayerGuide(true, true),
          model.getHeroTrainGuide(), model.getHeroLevelUpGuide(1), model.getHeroTrainStarAndFruitAndRuneGuide(),
          model.getArenaGuide(true, true, true), model.getFaithTempleGuide(false), model.getSaviorTowerGuide(),
          model.getEmeraldDreamGuide(1, 1, false), model.getEmeraldDreamGuide(2, 0, true), model.getEmeraldDreamGuide(3, 0, true),
          model.getLotteryGuide(true, true, true)})
        for (const GuideArrowStepVO& step : group->arrSteps) {
            // The first step at a control fixes its side, and later steps at the same control must
            // agree. This comes before the alert is passed over, so alert steps are compared as
            // well.
            const auto side = sides.try_emplace(step.uiName + "/" + step.uiControl, step.posArrow).first;
            EXPECT_EQ(side->second, step.posArrow) << "another arrow than elsewhere at " << side->first;
            if (step.uiName == "alert") continue; // has no document
            // Documents are read once and kept, since many steps share a screen. The assertion
            // ends the test before a missing document would be parsed.
            auto [document, isNew] = documents.try_emplace(step.uiName);
            if (isNew) {
                ASSERT_TRUE(resources::UIConfigModel::inst().zip.has(step.uiName + ".asui")) << step.uiName;
                document->second = ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName(step.uiName));
                if (step.uiName == "uihero_fruit") // its rows are built from this document
                    document->second->add(ui::CindralUIParser::loadControlByJson(resources::UIConfigModel::getByName("herodevilFruit3")));
            }
            // Every alternative has to exist here, which is stricter than in play, where one that
            // is found is enough: btnUpgrade|btn70 is looked up as two separate paths.
            std::stringstream choices(step.uiControl);
            for (std::string path; std::getline(choices, path, '|');) {
                // A path may begin with the name of its own screen. The document's root already
                // stands for that, so the name is cut off.
                if (path.starts_with(step.uiName + ".")) path.erase(0, step.uiName.size() + 1);
                const Control* found = document->second.get();
                std::stringstream names(path);
                // Each name is searched below the control found before it, so
                // rechargeInfo.btnActivity3 takes two rounds. A name that is not found ends the
                // loop with null, which the expectation then reports.
                for (std::string name; found && std::getline(names, name, '.');)
                    found = ui::CindralUIParser::getControlByName(found, name, path.find('.') == path.npos);
                EXPECT_TRUE(found) << step.uiName << " has no " << path;
            }
        }
}
