/*
 * Keeps the challenges in a fixed array and marks the current one by a pointer into it. init()
 * refills the entries in place, so that pointer stays valid, and both cues use the model's own
 * signal.
 */
#pragma once
#include "game/features/trials/BossBattleModel.h"
#include "game/features/trials/PersonalChallengesVO.h"
#include "game/mirror/state/PlayerType.h"

namespace game::trials
{

// The three personal challenges, and the battle of the one that was started last.
class PersonalChallengesModel : public BossBattleModel
{
public:
    using Challenges = std::array<PersonalChallengesVO, 3>;

    Challenges challenges{PersonalChallengesVO(PlayerType::PROFESSION_11), PersonalChallengesVO(PlayerType::PROFESSION_12),
                          PersonalChallengesVO(PlayerType::PROFESSION_13)};
    // Null until a challenge has been started; bossSkin() then gives null as well.
    PersonalChallengesVO* currChallengeVO = nullptr;

    void init(int peakLevel)
    {
        for (PersonalChallengesVO& challenge : challenges) challenge.init(peakLevel);
    }

    Cue toBattle() override { return {signal, battle::BattleSignal::TYPE_SHOW_BATTLE}; }
    Cue toPrepare() override { return {signal, battle::BattleSignal::TYPE_SHOW_PREPARE}; }
    player::PlayerSkinDataVO* bossSkin() override { return currChallengeVO ? &currChallengeVO->skinVO : nullptr; }
};

}
