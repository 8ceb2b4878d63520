/*
 * Turns keys pressed with Ctrl into signals: with Alt, keypad 1 toggles the developers' panel, and
 * 1 to 3 go to the tutorial as numbers.
 */
#include "game/app/shell/DebugModel.h"

#include "game/services/core/DebugSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::shell
{

void DebugModel::onKey(const engine::Key& key)
{
    if (!key.ctrl || key.repeated) return;
    if (key.alt && key.name == "Keypad 1") _signal->dispatch(DebugSignal::TYPE_SHOW);
    if (key.name == "1" || key.name == "2" || key.name == "3")
        _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_TEST, key.name[0] - '0');
}

}
