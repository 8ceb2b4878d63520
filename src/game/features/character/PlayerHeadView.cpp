/*
 * Holds two faces of one panel, the player's details and the icon picker, of which showPicker()
 * leaves one visible.
 */
#include "game/features/character/PlayerHeadView.h"

#include "engine/base/Text.h"
#include "game/features/character/HeadPicker.h"

namespace game::character
{

using namespace engine;

void PlayerHeadView::addToStage()
{
    buildDialog("playerInfo");
    _picker = make<HeadPicker>();
    // Passes on the picker's codes and payloads unchanged, so the mediator listens to this view
    // alone.
    _picker->signal.add(this, [this](int code, const Payload& payload) { signal.dispatch(code, payload); });
    showPicker(false);
    get<Button>("btnChangeHead")->triggered.add(this, [this](Button&) { showPicker(true); });
    press("btnCopy", ViewSignal::TYPE_BTN_COPY);
    press("btnChangeName", ViewSignal::TYPE_BTN_CHANGE);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void PlayerHeadView::showPicker(bool picker)
{
    for (Control* box : {container(), static_cast<Control*>(_picker)}) {
        // With picker true, the picker compares true with true and shows, while the container
        // compares false with true and hides. The hidden one also leaves the layout and takes no
        // room.
        box->setVisible((box == _picker) == picker);
        box->setInLayout(box->visible());
    }
}

void PlayerHeadView::setPlayerHead(int id)
{
    picture("pic", text("panels/playerHead/head", id));
}

}
