#pragma once
#include "game/services/core/ViewSignal.h"
#include "game/toolkit/widgets/Section.h"

namespace game::player
{
class PlayerSkinDataVO;
}

namespace game::character
{

// Base of the pages of the skin tab. Each drives one box of its document, and raises its codes on the tab's signal.
class SkinPage : public widgets::Section
{
protected:
    SkinPage(engine::Control& box, ViewSignal& signal) : Section(box), _signal(signal) {}

    void press(std::string_view button, int code);
    // Shows the skin's stars, quality and awakening in the boxes of these names.
    void showGrowth(const char* stars, const char* quality, const char* awaken, const player::PlayerSkinDataVO& skin);

private:
    ViewSignal& _signal;
};

}
