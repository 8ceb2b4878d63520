/*
 * Draws one floor and keeps its first-kill part up to date. setData() binds the cell to a floor,
 * fills in what stays fixed and ends with showRecord(), which runs again whenever the floor
 * signals a change.
 */
#include "game/features/dream/FloorCell.h"

#include "engine/base/Text.h"
#include "game/features/dream/EmeraldDreamFloorVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::dream
{

using namespace engine;

FloorCell::FloorCell(ViewSignal& owner)
{
    buildOnce("feicuiComponent3");
    for (size_t i = 0; i < _monsters.size(); ++i) _monsters[i] = place<cells::HeadCell1>(text("frame1.pos", i + 1));
    _reward = widgets::rewardSlot(*get("itemIcon"), false);
    get<Button>("btnOK")->triggered.add(this, [this, &owner](Button&) {
        // The floor is held weakly, so a press does nothing before setData() has run or once the
        // floor is gone.
        if (_floor) owner.dispatch(ViewSignal::TYPE_BTN_START, _floor.get());
    });
}

static std::string gap(const char* what, int suggested, int64_t own)
{
    // An own value of 9000 against a suggested 12000 reports the missing 3000; an equal or higher
    // own value counts as reached.
    return suggested > own ? text(what, "需提升", StringFormatting::formatNumber2a(double(suggested) - double(own))) : "已达标";
}

void FloorCell::setData(EmeraldDreamFloorVO& floor, const Standing& standing)
{
    // A cell can be given another floor later. Without this, changes of the former floor would go
    // on redrawing it.
    if (_floor) _floor->signal.remove(this, &FloorCell::showRecord);
    _floor = &floor;
    // Must be set before showRecord() runs, which picks the label and the reward by it.
    _cleared = floor.floor <= standing.cleared;
    floor.signal.add(this, &FloorCell::showRecord);

    write("level", "第" + StringFormatting::formatDigit(floor.floor, 3) + "层");
    for (size_t i = 0; i < _monsters.size(); ++i) _monsters[i]->updateMonster(floor.tblMonsters[i]);
    write("recAtt", "推荐攻击：" + StringFormatting::formatNumber2a(floor.tbl.suggestAtt));
    write("recDef", "推荐防御：" + StringFormatting::formatNumber2a(floor.tbl.suggestDef));
    write("gapAtt", gap("攻击", floor.tbl.suggestAtt, standing.attack));
    write("gapDef", gap("防御", floor.tbl.suggestDef, standing.defence));
    get("complete")->setVisible(_cleared);
    for (const char* part : {"btnOK", "gapAtt", "gapDef"}) get(part)->setVisible(!_cleared);
    showRecord();
}

void FloorCell::showRecord(int, const Payload&)
{
    const ranks::AchievementVO* first = _floor->achieveFirstBlood;
    const bool taken = first && first->createTime != 0;
    for (const char* part : {"lbl", "itemIcon", "itemNum"}) get(part)->setVisible(first && first->answered());
    write("firstDown", taken ? "全服首杀：" + first->name : "");
    write("lbl", !taken ? "全服首杀奖励：" : !_cleared ? "个人首杀奖励：" : "每日扫荡奖励：");
    // The same order of cases as for the label: the server's first kill while nobody has it, then
    // the player's own first kill, then the sweep reward. A floor that others have cleared but
    // this player has not shows the second.
    BagVO* item = (!taken ? _floor->svrFirstBloodItem : !_cleared ? _floor->personFirstBloodItem : _floor->farmItem).at(0);
    _reward->setVo(item);
    write("itemNum", item ? text("×", item->itemCount()) : "");
}

}
