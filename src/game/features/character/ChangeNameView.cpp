/*
 * Builds the dialog for a new name around a text input that takes the place of a label in the
 * layout.
 */
#include "game/features/character/ChangeNameView.h"

#include "engine/base/Text.h"
#include "engine/text/TextInput.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::character
{

using namespace engine;

void ChangeNameView::addToStage()
{
    buildDialog("changename");
    get("lblchongming")->setVisible(false);
    Control* label = get("lblchangename");
    // The input goes into the label's parent with the label's size, and below it takes the name
    // and position too. The label is removed only after these have been read.
    _input = label->parent()->add(
        ui::ControlFactory::textInputFactory("角色名称七个字", 18, 0xffffff, label->width(), label->height(), Align::CENTRE));
    _input->setMaxChars(7); // as when the role is created
    _input->setName(label->name());
    _input->move(label->x(), label->y());
    label->removeFromParent();
    get<Button>("btnok")->triggered.add(this, [this](Button&) { signal.dispatch(ViewSignal::TYPE_BTN_CHANGE, _input->text()); });
    press("btnquxiao", ViewSignal::TYPE_BTN_CLOSE);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    // Must come last: the mediator answers with updateData(), which writes to _input.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void ChangeNameView::updateData(const std::string& name, int price)
{
    _input->setText(name);
    write("lblchangenum", text(price));
}

}
