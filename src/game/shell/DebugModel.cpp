/*
 * Shows the developers' panel on a key or a chat line, and sends test steps to the guide.
 */
#include "game/shell/DebugModel.h"

#include "game/guide/GuideCmdSignal.h"
#include "game/shell/DebugSignal.h"

namespace game::shell
{

void DebugModel::onKey(const engine::Key& key)
{
    if (!key.ctrl || key.repeated) return;
    if (key.alt && key.name == "Keypad 1") _signal->dispatch(DebugSignal::TYPE_SHOW);
    if (key.name == "1" || key.name == "2" || key.name == "3")
        _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_TEST, key.name[0] - '0');
}

bool DebugModel::isCommand(const std::string& line)
{
    // An empty command is ruled out first, since find() would match it in every line.
    if (chatCommand.empty() || line.find(chatCommand) == std::string::npos) return false;
    _signal->dispatch(DebugSignal::TYPE_SHOW);
    return true;
}

}
