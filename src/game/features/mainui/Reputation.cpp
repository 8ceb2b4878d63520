/*
 * Shows the player's reputation badge and progress, hidden until showReputation() is first called.
 */
#include "game/features/mainui/Reputation.h"

#include "engine/base/Text.h"
#include "game/features/mainui/MainUILayer.h"
#include "game/services/tables/GrowUpTables.h"

namespace game::mainui
{

using namespace engine;

Reputation::Reputation(MainUILayer& screen) : _screen(screen), _badge(*screen.get("reputation"), 4)
{
    showDot(false);
    hide();
    screen.pressWhole("reputation", [this] {
        // The tap itself counts as having seen the news, so the dot goes before the panel is asked
        // for.
        showDot(false);
        _screen.signal.dispatch(MainUISignal::TYPE_SHOW_REPUTATION);
    });
}

void Reputation::hide()
{
    _screen.get("reputation")->setVisible(false);
}

void Reputation::showReputation(const tables::TBLReputationAssistVO& level)
{
    _screen.get("reputation")->setVisible(true);
    _badge.show(level);
}

// With honour 120 and a step whose param1 is 500 the text ends in 120/500; without a step it ends
// in 120.
void Reputation::updateProgress(const tables::TBLGrowUpBaseVO* step, int honor)
{
    _screen.write("reputation.progress", text("声望：", honor, step ? text("/", step->param1) : ""));
}

void Reputation::showDot(bool show)
{
    _screen.get("reputation.dot")->setVisible(show);
}

}
