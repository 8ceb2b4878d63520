/*
 * Follows the signals of one slot's entry and draws its level and the outcome of an upgrade. The
 * level digits belong to the surrounding box and are only written from here.
 */
#include "game/features/equipment/PlaceCell.h"

#include "engine/base/Text.h"
#include "game/mirror/growth/PlaceStrengthenVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/ui/TweenMgr.h"
#include "game/toolkit/widgets/SuccessEffect.h"

namespace game::equipment
{

using namespace engine;

PlaceCell::PlaceCell(growth::PlaceStrengthenVO& place, ui::DigitalGroup& level) : _place(place), _level(level)
{
    // Touches are meant for the box underneath, which listens for the tap that selects the slot.
    setTouchable(false);
    showLevel();
    place.signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_PLACE_STRENGTHEN_UPGRADE_RESULT) showResult();
        if (code == VOSignal::TYPE_PLACE_STRENGTHEN_LEVEL_CHANGE && _place.upgradeSuccess) showLevel(); // may come after the reply
    });
}

void PlaceCell::showLevel()
{
    _level.updateDigital(text(_place.level()), ui::DigitalGroup::PLUS, "num_5_");
}

void PlaceCell::showResult()
{
    constexpr Point MARK{120, 42};
    showLevel();
    if (!_effect) _effect = widgets::SuccessEffect::over(*this, "mix_2");
    _effect->play(20);
    // One mark at a time: the next can be made only after the flight has ended and cleared
    // `_mark`.
    if (_mark) return;
    _mark = make<ui::AsyncImage>();
    _mark->setName("result");
    _mark->setTextureByIndex(_place.upgradeSuccess ? "panels/itemStrengthen/image014" : "panels/itemStrengthen/image015");
    _mark->setSize(MARK.x, MARK.y);
    // Centred across the cell: a width of 200 gives x = (200 - 120) / 2 = 40.
    _mark->move((width() - MARK.x) / 2, 0);
    // The pointer is cleared as the mark is removed, so it never refers to a removed image.
    ui::TweenMgr::flyYAndAlpha(*_mark, -20, 0.4, [this] { remove(std::exchange(_mark, nullptr)); });
}

}
