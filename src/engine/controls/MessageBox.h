#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/TextFormat.h"
#include "engine/controls/Theme.h"

namespace engine
{

class Panel;
class Stage;

// A message with buttons over everything else. Nothing beneath takes touches until one of them is pressed.
class MessageBox : public Control
{
public:
    static MessageBox* show(Stage& stage, const std::string& message, const std::string& title, const std::vector<std::string>& buttons);
    static void setMessageFormat(const TextFormat& format); // of the boxes shown from now on

    MessageBox(const std::string& message, const std::string& title, const std::vector<std::string>& buttons, Themed themed = THEMED);

    Panel* const panel;
    Signal<int> closed; // the index of the pressed button; the box has already been removed

protected:
    void arrange() override;
};

}
