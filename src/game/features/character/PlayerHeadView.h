#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::character
{

class HeadPicker;

// The player's head, name and id. A button replaces them with the picker of head icons, whose codes the view passes on.
class PlayerHeadView : public ui::UILayerScreen
{
public:
    void setPlayerName(const std::string& name) { write("name", name); }
    void setUID(const std::string& uid) { write("UID", "UID:" + uid); }
    void setPlayerHead(int id);
    HeadPicker& picker() const { return *_picker; }

protected:
    void addToStage() override;

private:
    void showPicker(bool picker);

    HeadPicker* _picker = nullptr;
};

}
