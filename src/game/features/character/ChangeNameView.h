#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class TextInput;
}

namespace game::character
{

// Asks for another name, and says what it costs. Confirming raises TYPE_BTN_CHANGE with the text as it was typed.
class ChangeNameView : public ui::UILayerScreen
{
public:
    void updateData(const std::string& name, int price);

protected:
    void addToStage() override;

private:
    engine::TextInput* _input = nullptr;
};

}
