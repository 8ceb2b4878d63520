/*
 * Runs a row of profession tabs with red dots and reports the chosen profession through the view's
 * signal. Tab presses, showInUse() and new player data all go through show(), which accepts a
 * profession only if it is open. _profession and _record keep the last accepted choice.
 */
#include "game/toolkit/widgets/ProfessionBar.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::widgets
{

using namespace engine;

static constexpr int FIRST = PlayerType::PROFESSION_11;

ProfessionBar::ProfessionBar(Control& document, ViewSignal& signal, const char* stem) : _signal(signal), _profession(FIRST)
{
    for (const int profession : PlayerType::PROFESSIONS) {
        auto* button = ui::CindralUIParser::get<Button>(&document, text(stem, profession - FIRST + 1));
        // Stops at the first missing button. Tabs and dots therefore follow the profession numbers
        // without gaps: index 1 is FIRST + 1, named stem plus "2".
        if (!button) break;
        _tabs.addButton(button);
        button->triggered.add(this, [this, profession](Button&) { show(profession); });
        _dots.push_back(RedDot::on(*button));
    }
    _tabs.setSelected(0);
    _playerSignal->add(this, [this](int code, const Payload&) {
        // Shown again only if the player's record is now another object than the one last shown,
        // not at each data signal.
        if (code == player::PlayerSignal::TYPE_PROFESSION_DATA && _player->profession(_profession) != _record.get()) show(_profession);
    });
}

void ProfessionBar::show(int profession)
{
    const bool open = _player->isOpen(profession);
    if (open) {
        _profession = profession;
        _record = _player->profession(profession);
    }
    // Selects the last accepted tab, so a press on a closed profession springs back to the former
    // one.
    _tabs.setSelected(_profession - FIRST);
    if (open)
        _signal.dispatch(ViewSignal::TYPE_CHANGE_SHOW_SKIN, profession);
    else
        _flyWords->toast("达到Lv.70可解锁新职业");
}

void ProfessionBar::showInUse()
{
    const player::ProfessionVO* used = _player->useProf();
    // Without a profession in use, or if that one is closed, the first is shown.
    show(used && _player->isOpen(used->profession) ? used->profession : FIRST);
}

void ProfessionBar::followFlags(const std::function<const Flag&(int)>& flagOf)
{
    // Dot 0 belongs to FIRST, dot 1 to the next. The flag's address is kept, so flagOf() has to
    // return a reference to a lasting flag, not to a temporary.
    for (int profession = FIRST; RedDot * dot : _dots) dot->follow(&flagOf(profession++));
}

}
