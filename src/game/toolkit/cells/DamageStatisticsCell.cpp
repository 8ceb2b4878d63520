/*
 * Builds one row per fighter from the combat record, then animates a row's numbers and bar as its
 * soldier's damage grows. Rows are matched to soldiers by entity id, so init() has to run before
 * updateDamage() can have an effect. The row order is the one the record delivers and does not
 * change during playback.
 */
#include "game/toolkit/cells/DamageStatisticsCell.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "engine/controls/ProgressBar.h"
#include "engine/display/Image.h"
#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/mirror/battle/CombatDamageVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::cells
{

using namespace engine;

static constexpr float HEIGHT_OF_ROW = 15, GAP = 10, MARGIN = 6;
static constexpr Colour FILL = 0x9a3b2a; // dark, for the white text on it

BattleOutputCell::BattleOutputCell(float width)
{
    setSize(width, HEIGHT_OF_ROW);
    _prgBar = add(ui::ControlFactory::progressBar(width, HEIGHT_OF_ROW, false, true, FILL));
    _prgBar->setBackground(shade(0.4f));
    for (Label** label : {&_name, &_value, &_percent}) *label = add(ui::ControlFactory::labelFactory());
    // The widest text expected is set once to measure the percent column, which then keeps this
    // width while the numbers change.
    updateValue("", "(100.00%)");
    const float widest = _percent->width();
    _percent->setWidth(widest);
    _name->setX(MARGIN);
    _percent->setX(width - MARGIN - widest);
    // The value is aligned right and ends GAP before the percent column: with a width of 200 and a
    // column of 50, the percent starts at 144 and the value is 134 wide.
    _value->setWidth(_percent->x() - GAP);
}

void BattleOutputCell::enlarge(Control& list, float by)
{
    // Shrinking the size cancels the scale: 300 by 200 enlarged by 2 becomes 150 by 100 at scale
    // 2, which covers the same area. Rows take their width from the list when they are made, hence
    // the order.
    list.setSize(list.width() / by, list.height() / by);
    list.setScale(by);
}

void BattleOutputCell::updateName(const std::string& name, int rank)
{
    _name->setText(HTMLFormatting::spanNode(StringFormatting::formatDigit(rank) + "." + HTMLFormatting::escape(name), "f12_#ffffff"));
}

void BattleOutputCell::updateValue(const std::string& value, const std::string& percent)
{
    _value->setText(HTMLFormatting::spanNode(value, "f12_#ffffff_tar"));
    _percent->setText(HTMLFormatting::spanNode(percent, "f12_#ffffff_tar"));
}

void BattleOutputCell::countTo(double damage, double share, double seconds, double delay)
{
    // Ends a count still running, so that two do not write the same labels. The new one goes on
    // from the values reached so far.
    stopTweens(*this);
    const auto count = [this, damage, share, fromDamage = _damage, fromShare = _share](double part) {
        // The end value is assigned directly, so the last step shows exactly the target without
        // rounding from the interpolation.
        _damage = part < 1 ? std::lerp(fromDamage, damage, part) : damage;
        _share = part < 1 ? std::lerp(fromShare, share, part) : share;
        updateValue(text(Record(_damage).integer64()), "(" + StringFormatting::formatPercentage(_share) + ")");
    };
    ui::TweenMgr::tweenArray(*this, 1, 0, count, seconds, delay);
}

void DamageStatisticsCell::init(battle::CombatDamageVO& record)
{
    setLayout({.kind = Layout::COLUMN, .gap = 4});
    removeAll();
    // These pointers refer to the rows just removed from the container.
    _rows.clear();
    _record = &record;
    for (const battle::CombatDamageSingleVO* fighter : record.getBattleOutput()) {
        BattleOutputCell* row = _rows.emplace_back(make<BattleOutputCell>(width() - 16));
        row->entity = fighter->entity;
        // The row is already in the list, so the size is its rank, starting from 1.
        row->updateName(fighter->name, int(_rows.size()));
        row->updateValue("0", "(00.00%)");
    }
}

void DamageStatisticsCell::updateDamage(const battle::BattleSoldierVO& soldier)
{
    const auto row = std::ranges::find(_rows, soldier.entityId(), &BattleOutputCell::entity);
    if (row == _rows.end() || !_record) return;
    const battle::CombatDamageSingleVO* first = _record->getFirstVO();
    // The bar compares with the record's first fighter, the text with the whole damage: 300 of
    // 1000, where the first has 600, reads 30 percent and fills half the bar.
    const double damage = double(soldier.allDamage()), most = first ? first->value : 0;
    (*row)->countTo(damage, damage / _record->allDamage());
    ui::TweenMgr::tweenProgressBar((*row)->prgBar(), most > 0 ? std::min(1.0, damage / most) : 0, 0.1, 0);
}

}
