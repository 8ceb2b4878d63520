/*
 * Turns the presses on a skill board into upgrade requests. onBoard() sorts the codes, raise()
 * checks one cell and either shows the refusal beside it or asks through the pupil, and the reply
 * shows the gain in power. The points are redrawn when the player or the clock signals a change.
 * The pupil has to be filled in before upgrades can do anything.
 */
#include "game/toolkit/widgets/SkillTrainer.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/SkillTables.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/SkillBoard.h"
#include "game/toolkit/widgets/SkillCell.h"

namespace game::widgets
{

using namespace engine;

void SkillTrainer::serve(SkillBoard& board, Callback<> afterTenLevels)
{
    _afterTenLevels = std::move(afterTenLevels);
    _board = &board;
    board.signal.add(this, &SkillTrainer::onBoard);
    _player->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_SKILL_POINT) showPoints();
    });
    _clock->add(this, [this](int code, const Payload&) {
        if (code == network::ServerTimeSignal::TYPE_TIME_SKILL_POINT) showPoints();
    });
    showPoints();
}

int SkillTrainer::points() const
{
    return Record(_player->skillPoint()).integer();
}

void SkillTrainer::showPoints()
{
    // The board is held weakly, and the player or the clock may signal after it has gone.
    if (_board) _board->updateSkillPoint(points(), _time->secondsToSkillPoint(), _player->vip->tbl->skillPointLimit);
}

void SkillTrainer::onBoard(int code, const Payload& cell)
{
    switch (code) {
    case ViewSignal::TYPE_BTN_UPGRADE: raise(*cell.as<SkillCell>(), 1); break;
    case ViewSignal::TYPE_UPGRADE_ONE_KEY: raiseAll(1); break;
    case ViewSignal::TYPE_BTN_UPGRADE_ALL:
        // The points are shared evenly: 25 points among 3 unlocked skills give 8 levels each, and
        // 60 points would give 20, cut to 10. With none unlocked the division is skipped. With
        // fewer points than skills the share is 0, which refusal() turns down.
        if (const auto unlocked = std::ranges::count_if(_board->cells(), &SkillCell::hasUnlocked))
            raiseAll(std::min(points() / int(unlocked), 10));
        _afterTenLevels();
        break;
    case ViewSignal::TYPE_ADD_SKILL_POINT: _panels->open(ui::UILayerSignal::TYPE_SHOW_BUY_SKILL_POINT); break;
    }
}

void SkillTrainer::raiseAll(int levels)
{
    for (SkillCell* cell : _board->cells()) raise(*cell, levels);
}

// Only the price of one level is checked: the server decides how many it grants.
const char* SkillTrainer::refusal(const SkillCell& cell, int levels) const
{
    const int level = cell.skill()->skillLevel();
    if (cell.skill()->skillTBL->getUpgradeCoin(level) > _player->money->sliverCoin()) return "银币不足";
    if (points() <= 0 || levels <= 0) return "技能点不足";
    // Below MAX_LEVEL a skill must stay within the pupil's own level: at pupil level 40 a skill of
    // 39 may rise, one of 40 may not. From MAX_LEVEL on, the cell's own limit decides.
    if (level < EmpiricalValueVO::MAX_LEVEL) return pupil.experience->level() <= level ? pupil.aboveLevel : nullptr;
    return cell.maxLevel() <= level ? "已达到最大等级" : nullptr;
}

void SkillTrainer::raise(SkillCell& cell, int levels)
{
    // An unlocked cell has a skill, which refusal() and the request below rely on.
    if (!cell.hasUnlocked() || !pupil.experience) return;
    if (const char* why = refusal(cell, levels)) return _flyWords->beside(cell.display(), why);
    // The row and the power are held weakly, as either may be gone when the reply comes. The power
    // is the one at the time of the request, to be compared with the pupil's then.
    const auto tellGain = [this, row = Weak<SkillCell>(&cell), power = pupil.power](const Record&) {
        if (!row || !power || power.get() != pupil.power.get()) return; // somebody else is shown by now
        // A power of 1200 after 1150 shows 50; no gain shows nothing.
        if (const int64_t gain = power->power() - power->oldPower; gain > 0) _flyWords->beside(row->display(), text("战斗力+", gain));
    };
    pupil.ask(cell.skill()->skillId(), levels, {this, tellGain});
}

}
