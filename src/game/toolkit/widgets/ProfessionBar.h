#pragma once
#include "engine/base/Injector.h"
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/widgets/RedDot.h"

namespace game::player
{
class PlayerSignal;
class PlayerVO;
class ProfessionVO;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::widgets
{

// Makes tabs of the buttons btnProf11 to btnProf13 of a document, and refuses all but the first while the player is below level 70. If the
// record of the shown profession is replaced, as after a lost connection, it is shown again.
//   _professions = make<ProfessionBar>(*container(), signal);   // in the view; it ends with the showing
//   view->professions().showInUse();                             // in the mediator, which then hears TYPE_CHANGE_SHOW_SKIN
class ProfessionBar : public engine::Container
{
public:
    // TYPE_CHANGE_SHOW_SKIN comes with the profession: 11, 12 or 13. The names of the buttons are the stem and 1 to 3.
    ProfessionBar(engine::Control& document, ViewSignal& signal, const char* stem = "btnProf1");

    void show(int profession); // as a press does: dispatches the code, or refuses and selects the shown one again
    void showInUse();          // the profession in use, or the first one if that is unknown or not open
    int profession() const { return _profession; }
    void followFlags(const std::function<const Flag&(int profession)>& flagOf); // lights the red dots

private:
    ViewSignal& _signal;
    ui::TabBarGroup _tabs;
    std::vector<RedDot*> _dots;
    int _profession;
    engine::Weak<player::ProfessionVO> _record;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PlayerSignal> _playerSignal;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
