/*
 * Follows the guide arrow through the arenas as an obedient player would and compares the controls
 * it pointed at with the expected lesson. The signal hands each step to the test, which waits
 * until that control shows, presses it and so brings on the next step. The runs cover prompt
 * answers, late ones, missing tickets and a refused challenge.
 */
#include "InArena.h"
#include "game/mirror/state/BagVO.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "support/followArrow.h"
#include "world/server/Hooks.h"

using namespace engine;
using game::Core;
using game::guide::GuideSignal;

struct ArenaTutorialTest : InArena {
    // Both are global and outlive the fixture, and the hook holds a pointer to it.
    ~ArenaTutorialTest() override
    {
        Core::startGuide = false;
        world::hooks.after = {};
    }

    void answerLate(int milliseconds)
    {
        world::hooks.after = [this](double seconds, std::function<void()> answer) {
            after(Milliseconds(int(seconds * 1000)), std::move(answer));
        };
        set(text(R"({"delay":{"areasrv.instanceHandler.createIns*":5000,"areasrv.rankHandler.queryRank":)", milliseconds, "}}").c_str());
    }

    // Touches what the arrow points at until the lesson is over, and tells what that was.
    std::string follow(bool heroArenas)
    {
        std::optional<game::guide::GuideArrowStepVO> step;
        Listener ear;
        get<GuideSignal>().add(&ear, [&](int code, const Payload& payload) {
            if (code != GuideSignal::TYPE_GUIDE_ARROW_DO_ONE_STEP) return;
            step = *payload.as<game::guide::GuideArrowStepVO>();
            EXPECT_FALSE(find("uiPreload")) << "the arrow points at " << step->uiControl << " before its panel shows";
        });
        auto& arrows = get<game::guide::GuideArrowModel>();
        Core::startGuide = true;
        arrows.setGuideSequence({arrows.getArenaGuide(true, heroArenas, heroArenas)});
        arrows.guideArrowShow();

        std::string touched;
        // The limit of 80 rounds, 100 seconds of play, ends a lesson whose arrow is stuck.
        for (int i = 0; i < 80 && Core::startGuide; ++i) {
            pass(1.25);
            settle();
            Control* control = step ? panelHostIn(stage)->getControlByName(step->uiName, step->uiControl, "") : nullptr;
            if (!control || !control->shown()) continue;
            expectArrowInSight(stage, step->uiControl);
            // The step is taken out before the press, because the press may bring the next step at
            // once, and emptying it afterwards would lose that one.
            touched += std::exchange(step, {})->uiControl + " ";
            press(*control);
        }
        return touched;
    }
};

TEST_F(ArenaTutorialTest, LeadsThroughAllThreeArenas)
{
    const char* lesson = "btnBuilding5 copy5 ditu.blank2.btnChange ditu.targetInfo.player3.btnOK btnFinish btnOK btnReturn "
                         "copy6 background.selfInfo.btnChange background.enemy003.btnOK btnStart btnClose btnReturn btnReturn "
                         "copy7 tab3 btnChange btnPos3 blank2.targetInfo.btnOK btnClose btnFinish btnReturn btnReturn btnClose ";
    EXPECT_EQ(follow(true), lesson);
    answerLate(1500);
    EXPECT_EQ(follow(true), lesson) << "the opponents and battles come later than an arrow waits";
}

TEST_F(ArenaTutorialTest, GoesOnAfterARefusal)
{
    setTickets(1010, 0);
    get<game::arena::Arena1v1Model>().itemCertificate()->setItemCount(0);
    // Without a battle the lesson skips btnFinish and btnOK and leads straight back out. The
    // refusal below has to take the same way.
    const char* lesson = "btnBuilding5 copy5 ditu.blank2.btnChange ditu.targetInfo.player3.btnOK btnReturn btnClose ";
    EXPECT_EQ(follow(false), lesson);

    troubleExpected = true;
    setTickets(1010, 5);
    set(R"({"refuse":{"areasrv.instanceHandler.createInsPlayer1v1":1701}})");
    EXPECT_EQ(follow(false), lesson);
}
