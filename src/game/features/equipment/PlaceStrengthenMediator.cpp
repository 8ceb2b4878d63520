/*
 * Fills the strengthening screen from its model and turns presses into upgrade requests. fill()
 * adds the slots, selects the first and starts following the complete set. From then on, level
 * changes of the selected slot and signals of the set redraw their parts of the view.
 */
#include "game/features/equipment/PlaceStrengthenMediator.h"

#include "game/mirror/growth/PlaceStrengthenModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::equipment
{

using namespace engine;

void PlaceStrengthenMediator::initialize()
{
    _model->initAll();
}

void PlaceStrengthenMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: fill(); break;
    case ViewSignal::TYPE_SELECT_CHANGE: select(*payload.as<growth::PlaceStrengthenVO>()); break;
    case ViewSignal::TYPE_BTN_UPGRADE: upgrade(); break;
    case ViewSignal::TYPE_BTN_UPGRADE_ALL: upgradeAll(); break;
    }
}

void PlaceStrengthenMediator::fill()
{
    for (growth::PlaceStrengthenVO& place : _model->dicAllPlace) view->addPlace(place);
    // Gives upgrade() a slot to work on before the first touch. The list must not be empty.
    select(_model->dicAllPlace.front());
    view->showSet(_model->completeSetVO);
    view->showTotal(_model->completeSetVO.totalGrade(), false);
    // Null when no profession is in use.
    view->followPower(_player->useProf() ? &_player->useProf()->power : nullptr);
    _model->completeSetVO.signal.add(this, &PlaceStrengthenMediator::onSet);
}

void PlaceStrengthenMediator::onSet(int code, const Payload&)
{
    view->showSet(_model->completeSetVO);
    // Only a change of the total makes the digits count; the first display in fill() sets them
    // directly.
    if (code == VOSignal::TYPE_PLACE_STRENGTHEN_TOTAL_GRADE) view->showTotal(_model->completeSetVO.totalGrade(), true);
}

void PlaceStrengthenMediator::select(growth::PlaceStrengthenVO& place)
{
    // Removing first also keeps a single listener when the same slot is selected again.
    if (_selected) _selected->signal.remove(this, &PlaceStrengthenMediator::onSelected);
    _selected = &place;
    place.signal.add(this, &PlaceStrengthenMediator::onSelected);
    view->showSelected(place, _player->expValue.peakLevel());
}

void PlaceStrengthenMediator::onSelected(int code, const Payload&)
{
    if (code == VOSignal::TYPE_PLACE_STRENGTHEN_LEVEL_CHANGE) view->showSelected(*_selected, _player->expValue.peakLevel());
}

void PlaceStrengthenMediator::upgrade()
{
    // Sets the flag and tests its former value in one step. After a press at 0 ms, one at 200 ms
    // is dropped and one at 400 ms goes through.
    if (std::exchange(_resting, true)) return;
    after(Milliseconds(301), [this] { _resting = false; });
    _model->upgradePlace(*_selected);
}

void PlaceStrengthenMediator::upgradeAll()
{
    // Leaves before the guide signal, so the guide moves on only when a new request was made.
    if (_model->allIsUpgrading()) return _flyWords->toast("正在升级中");
    _model->upgradeAllPlace();
    _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
