/*
 * Builds a box over the whole stage, with a centred panel whose body holds the message above a row
 * of buttons. show() has the stage make the box and gives it the stage's size; pressing a button
 * removes the box and then reports the index of that button through `closed`. The message format
 * is shared by all boxes and read only while one is constructed.
 */
#include "engine/controls/MessageBox.h"

#include "engine/controls/Button.h"
#include "engine/controls/Label.h"
#include "engine/controls/Panel.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"

namespace engine
{

static constexpr float MESSAGE_WIDTH = 440;
static std::optional<TextFormat> messageFormat;

void MessageBox::setMessageFormat(const TextFormat& format)
{
    messageFormat = format;
}

MessageBox* MessageBox::show(Stage& stage, const std::string& message, const std::string& title, const std::vector<std::string>& buttons)
{
    auto* box = stage.make<MessageBox>(message, title, buttons);
    box->setSize(Stage::WIDTH, Stage::HEIGHT);
    return box;
}

MessageBox::MessageBox(const std::string& message, const std::string& title, const std::vector<std::string>& buttons, Themed themed)
    : panel(make<Panel>(title, themed))
{
    setBackground(shade(.55f));
    Theme::apply(*this, themed);

    panel->setMinSize(380, 240);
    panel->body->setLayout({.kind = Layout::COLUMN, .gap = 24, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    auto* label = panel->body->make<Label>("", themed);
    if (messageFormat) label->setFormat(*messageFormat);
    label->setWordWrap(true);
    // The label has no width of its own, so it wraps at this maximum, and a short message can stay
    // narrower.
    label->setMaxSize(MESSAGE_WIDTH, NO_LIMIT);
    label->setText(message);
    auto* row = panel->body->make<Box>();
    row->setLayout({.kind = Layout::ROW, .gap = 24});
    for (int i = 0; i < int(buttons.size()); ++i)
        row->make<Button>(buttons[size_t(i)], themed)->triggered.add(this, [this, i](Button&) {
            removeFromParent(); // stays in memory until the loop's iteration is over
            closed.dispatch(i);
        });
}

void MessageBox::arrange()
{
    Control::arrange();
    panel->move(std::round((width() - panel->width()) / 2), std::round((height() - panel->height()) / 2));
}

}
