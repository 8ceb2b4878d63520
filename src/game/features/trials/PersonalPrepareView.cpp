/*
 * Lays out one cell per personal challenge and keeps its start button in step with the attempts
 * left. Once the layout is built the screen announces itself, and setChallenges() then fills the
 * cells and binds their buttons. After that updateAttempts() is enough, as it only switches
 * visibility.
 */
#include "game/features/trials/PersonalPrepareView.h"

#include "engine/base/Text.h"
#include "game/features/trials/PersonalChallengesVO.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::trials
{

using namespace engine;

void PersonalPrepareView::addToStage()
{
    build("singleChallenge");
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void PersonalPrepareView::setChallenges(std::span<PersonalChallengesVO> challenges)
{
    // Cell names count from 1, so challenges[0] fills "background1." and the layout must have a
    // cell for each element of the span.
    for (size_t i = 0; i < challenges.size(); ++i) buildCell(text("background", i + 1, "."), challenges[i]);
    updateAttempts(challenges);
}

void PersonalPrepareView::updateAttempts(std::span<const PersonalChallengesVO> challenges)
{
    for (size_t i = 0; i < challenges.size(); ++i) {
        const std::string cell = text("background", i + 1, ".");
        // Without a record neither the button nor the finish mark shows; with one, exactly one of
        // them does.
        const player::InstanceVO* record = challenges[i].instVO();
        get(cell + "btn1")->setVisible(record && record->leftTickets > 0);
        get(cell + "finish")->setVisible(record && record->leftTickets <= 0);
    }
}

void PersonalPrepareView::buildCell(const std::string& cell, PersonalChallengesVO& challenge)
{
    if (challenge.tbl) {
        auto* card = place<widgets::PlayerSkinFrame>(cell + "player");
        card->canFlip = false;
        card->updateData(&challenge.skinVO);
    }
    write(cell + "lbl", text("Lv.70(", challenge.peakLevel, ")"));
    widgets::rewardSlot(*get(cell + "icon"))->setVo(challenge.item.at(0));
    // The payload is the challenge's address, so the elements behind the span must stay in place
    // as long as the button can be pressed.
    press(cell + "btn1", ViewSignal::TYPE_BTN_START, &challenge);
}

}
