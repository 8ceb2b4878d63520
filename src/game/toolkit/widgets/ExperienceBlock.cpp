/*
 * Keeps a level, a bar and two growth panels in step with one EmpiricalValueVO at a time. follow()
 * subscribes and draws everything, while later signals redraw just the part that they concern.
 */
#include "game/toolkit/widgets/ExperienceBlock.h"

#include "engine/controls/ProgressBar.h"
#include "game/mirror/state/EmpiricalValueVO.h"

namespace game::widgets
{

using namespace engine;

ExperienceBlock::ExperienceBlock(Control& document, const Growth& peakGrowth) : Section(document), _peakGrowth(peakGrowth)
{
    _bar.setFill(get("expInfo.fills"));
}

void ExperienceBlock::follow(EmpiricalValueVO& experience)
{
    // Otherwise the former experience would go on triggering redraws and levelChanged for a
    // fighter that is no longer shown.
    if (_experience) _experience->signal.remove(this, &ExperienceBlock::onExperience);
    _experience = &experience;
    experience.signal.add(this, &ExperienceBlock::onExperience);
    _bar.updateProgress(experience.getExpProgress()); // the bar may shrink here: another fighter is shown, none has gained a level
    showLevel();
}

void ExperienceBlock::setMainProp(int mainProp)
{
    _mainProp = mainProp;
    // Before the first follow() the value is only stored; follow() then draws with it.
    if (_experience) showLevel();
}

void ExperienceBlock::onExperience(int code, const Payload&)
{
    switch (code) {
    case VOSignal::TYPE_EXP:
    case VOSignal::TYPE_PEAK_EXP:
    case VOSignal::TYPE_MAX_EXP:
    case VOSignal::TYPE_PEAK_MAX_EXP: _bar.updateProgress(_experience->getExpProgress(), false); break;
    case VOSignal::TYPE_LEVEL:
    case VOSignal::TYPE_PEAK_LEVEL:
        showLevel();
        // Dispatched after showLevel(), so that listeners find the new level already on display.
        levelChanged.dispatch();
        break;
    }
}

void ExperienceBlock::showLevel()
{
    write("heroInfo.level", _experience->strLevel());
    get("explain")->setVisible(!_experience->peaks());
    // The first panel gets the current peak level and the second the one after it: at peak level
    // 12 they show the gains of 12 and 13 steps.
    for (int64_t level = _experience->peakLevel(); Control * panel : {get("currLevelProp"), get("nextLevelProp")}) {
        panel->setVisible(_experience->peaks());
        _peakGrowth.write(*panel, _mainProp, level);
        ++level;
    }
}

}
