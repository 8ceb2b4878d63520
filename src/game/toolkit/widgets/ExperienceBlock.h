#pragma once
#include "game/toolkit/ui/ProgressBarEx.h"
#include "game/toolkit/widgets/Growth.h"
#include "game/toolkit/widgets/Section.h"

namespace game
{
class EmpiricalValueVO;
}

namespace game::widgets
{

// The level of a hero or of the player, the bar of experience and, from level 70 on, what this peak level and the next one give.
class ExperienceBlock : public Section
{
public:
    ExperienceBlock(engine::Control& document, const Growth& peakGrowth);

    void follow(EmpiricalValueVO& experience); // in place of the one before
    void setMainProp(int mainProp);
    engine::Signal<> levelChanged; // the level or the peak level has changed

private:
    void onExperience(int code, const engine::Payload&);
    void showLevel();

    Growth _peakGrowth;
    int _mainProp = 0;
    ui::ProgressBarEx _bar{nullptr, 1};
    engine::Weak<EmpiricalValueVO> _experience;
};

}
