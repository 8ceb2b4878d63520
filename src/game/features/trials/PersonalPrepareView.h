#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

#include <span>

namespace game::trials
{

class PersonalChallengesVO;

// The personal challenges side by side. A start button raises TYPE_BTN_START with its challenge.
class PersonalPrepareView : public ui::UILayerScreen
{
public:
    void setChallenges(std::span<PersonalChallengesVO> challenges); // to be called once each time the screen opens
    void updateAttempts(std::span<const PersonalChallengesVO> challenges);

protected:
    void addToStage() override;

private:
    void buildCell(const std::string& cell, PersonalChallengesVO& challenge);
};

}
