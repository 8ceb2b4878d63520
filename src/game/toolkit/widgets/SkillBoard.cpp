/*
 * Connects the controls of a skill page to one signal and writes the data into them. Presses on
 * the four cells and the three buttons leave as codes; only a cell's press carries the cell.
 */
#include "game/toolkit/widgets/SkillBoard.h"

#include "engine/base/Text.h"
#include "engine/controls/Button.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/widgets/SkillCell.h"

namespace game::widgets
{

using namespace engine;

SkillBoard::SkillBoard(Control& document) : Section(document)
{
    for (int n = 0; SkillCell * &cell : _cells) {
        ++n;
        cell = make<SkillCell>(*get(text("skill", n)));
        // Here `cell` is a reference into the array, but the capture copies the pointer, so each
        // handler keeps its own cell.
        cell->pressed.add(this, [this, cell] { signal.dispatch(ViewSignal::TYPE_BTN_UPGRADE, cell); });
    }
    const auto press = [this](const char* button, int code) {
        get<Button>(button)->triggered.add(this, [this, code](Button&) { signal.dispatch(code); });
    };
    press("btnUpgrade1", ViewSignal::TYPE_UPGRADE_ONE_KEY);
    press("btnUpgrade2", ViewSignal::TYPE_BTN_UPGRADE_ALL);
    press("btnBuy", ViewSignal::TYPE_ADD_SKILL_POINT);
}

void SkillBoard::setSkills(const std::array<SkillVO*, 4>& skills, Unlock unlock)
{
    // BY_QUALITY gives the cells the stages 1 to 4 in order; otherwise each gets 1.
    for (size_t i = 0; i < skills.size(); ++i) _cells[i]->setData(skills[i], unlock == BY_QUALITY ? int(i) + 1 : 1);
}

void SkillBoard::updateSkillPoint(int points, int seconds, int cap)
{
    using F = StringFormatting;
    // At the cap there is nothing to wait for. Below it, 125 seconds are split into 2 minutes and
    // 5 seconds.
    const std::string wait = points >= cap ? "已满" : F::formatDigit(seconds / 60) + ":" + F::formatDigit(seconds % 60);
    write("skillPoint.value", text(points, "(", wait, ")"));
}

}
