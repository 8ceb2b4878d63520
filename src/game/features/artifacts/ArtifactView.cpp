/*
 * Adds to RisePage what only the artifacts have: a price in silver, a skill, a level number on
 * each cell and an animated progress bar. `buildOwn` runs while the page is being built and sets
 * `_silver` and `_bar`, which the drawing methods use without a check, so it must come before
 * them.
 */
#include "game/features/artifacts/ArtifactView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ToggleButton.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/ui/StyleSheetMgr.h"
#include "game/toolkit/ui/TweenMgr.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/SuccessEffect.h"

namespace game::artifacts
{

using namespace engine;
using growth::ArtifactVO;

widgets::SuccessEffect* ArtifactView::buildOwn()
{
    _silver = widgets::MaterialSlot::in(*get("item2"));
    _silver->show(false);
    _bar = place("Clone_scr193513", ui::ControlFactory::progressBar(0, 0, false));
    auto* skill = get<Label>("scrditu3.lbl161302");
    skill->setFormat({ui::StyleSheetMgr::style(), skill->format().style});
    skill->setWordWrap(true);
    return widgets::SuccessEffect::over(*get("scrUpgradeEffect"), "levelup_artifact");
}

bool ArtifactView::buysMissing()
{
    return get<Check>("ckb095951")->selected();
}

// The number listens to its own record, not to the page, so it stays right while another artifact
// is shown. The default arguments let `draw` serve both as the listener and for the first drawing.
void ArtifactView::fillCell(Button& cell, ArtifactVO& record)
{
    auto* level = place<ui::DigitalGroup>(cell.name() + ".scr2", 10, 15);
    const auto draw = [level, &record](int = 0, const Payload& = {}) { level->start(record.level(), "num_11_"); };
    draw();
    record.signal.add(level, draw);
}

void ArtifactView::drawOwn(const ArtifactVO& record)
{
    picture(kind.picture, text("panels/artifact/big", record.id));
    _silver->show(record.base && !record.isMax());
    _silver->setSilver(record.base->costCoin);

    // Without `player` the name and level of the skill stay empty, and a lock takes the place of
    // its icon.
    const bool skilled = record.player;
    write("scrditu3.lblskillname", skilled ? std::string(record.tbl->skillName) : "");
    write("scrditu3.lblskilllevel", skilled ? text("Lv.", record.level()) : "");
    write("scrditu3.lbl161302", record.level() > 0 ? std::string(record.player->skillDesc) : "");
    picture("scrditu3.scrskill", skilled ? "skills/" + record.tbl->skillIcon + ".png" : "commons/others/lockclose");
}

void ArtifactView::drawBlessing(const ArtifactVO& record, bool anew)
{
    // A tween left from the last drawing would go on moving the bar after the value is set here.
    stopTweens(*_bar);
    if (record.isMax()) return _bar->setValue(1);
    // A newly chosen record fills the bar from empty; a change of the shown one moves it on from
    // where it stands. With progress going from 0.3 to 0.4, the bar runs from 0.3, but from 0 if
    // the record was just chosen.
    if (anew) _bar->setValue(0);
    ui::TweenMgr::tweenProgressBar(*_bar, record.progress(), 0.1, 0);
}

}
