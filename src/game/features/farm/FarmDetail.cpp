/*
 * Slides a box of farm statistics in and out and fills its labels. Two arrows control it, of which
 * one is visible at a time: the left one pulls the box in, the right one pushes it out. The labels
 * can be written in either position.
 */
#include "game/features/farm/FarmDetail.h"

#include "engine/base/Text.h"
#include "engine/controls/Button.h"
#include "engine/controls/Label.h"
#include "game/features/farm/FightEfficiencyVO.h"
#include "game/mirror/player/PlayerRecords.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/core/ViewSignal.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/ui/CindralUIParser.h"

namespace game::farm
{

using namespace engine;

FarmDetail::FarmDetail(Control& box, Button& goLeft, Button& goRight, ViewSignal& owner)
    : _box(box), _goLeft(goLeft), _goRight(goRight), _owner(owner)
{
    // The box starts one width to the right of its place in the layout. With x = 800 and a width
    // of 200 it waits at 1000, and sliding in by -200 brings it back to 800.
    box.setX(box.x() + box.width());
    goRight.setVisible(false);
    goLeft.triggered.add(this, [this](Button&) { slide(true); });
    goRight.triggered.add(this, [this](Button&) { slide(false); });
}

void FarmDetail::slide(bool in)
{
    // The movement is relative to where the box is. A second one begun halfway would leave it
    // beside its two proper places, so presses during a slide are ignored.
    if (isTweening(_box)) return;
    tween(_box, 0.08).by(X, in ? -_box.width() : _box.width()).done(this, [this, in] {
        // The arrows change only when the slide is done, while the owner is told at its start.
        _goLeft.setVisible(!in);
        _goRight.setVisible(in);
    });
    _owner.dispatch(in ? ViewSignal::TYPE_BTN_ARROW_LEFT : ViewSignal::TYPE_BTN_ARROW_RIGHT);
}

void FarmDetail::write(const char* label, const std::string& text)
{
    // A label that the layout doesn't have is skipped.
    if (auto* found = ui::CindralUIParser::get<Label>(&_box, label)) found->setText(text);
}

// Needs an efficiency whose tblArea is set, as the map's name and difficulty are read from it.
void FarmDetail::updateEfficiency(const FightEfficiencyVO& efficiency)
{
    write("detail1", text("地图：", efficiency.tblArea->mapName));
    write("detail2", text("难度：", efficiency.tblArea->difficulty));
    write("detail3", "银币：" + StringFormatting::formatNumber2a(efficiency.perCoin) + "/小时");
    write("detail4", "经验：" + StringFormatting::formatNumber2a(efficiency.perExp) + "/小时");
    write("detail5", text("队伍战力：", efficiency.power));
    write("detail6", text("达到", efficiency.powerNext, "自动切换难度"));
}

void FarmDetail::setKillNums(const player::KillNumsVO& kills)
{
    write("record1", text("普通：", kills.ordinary()));
    write("record2", text("精英：", kills.elite()));
    write("record3", text("首领：", kills.chief()));
}

}
