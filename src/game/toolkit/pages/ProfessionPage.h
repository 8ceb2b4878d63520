#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::player
{
class PlayerSkinDataVO;
class ProfessionVO;
}
namespace game::widgets
{
class PlayerSkinFrame;
class PowerDigits;
class ProfessionBar;
}

namespace game::pages
{

// Base of the tabs that show one profession: the buttons that choose it, its card, its power and a help text.
class ProfessionPage : public ui::UILayerScreen
{
public:
    widgets::ProfessionBar& professions() { return *_professions; }
    virtual void showPlayerSkin(player::PlayerSkinDataVO* skin, player::ProfessionVO* profession); // null: not known yet

protected:
    void buildPage(const std::string& layout, std::string_view powerBox, int helpRow, std::string_view cardBox = "heroSkin");
    widgets::PlayerSkinFrame& card() { return *_card; }

private:
    widgets::ProfessionBar* _professions = nullptr;
    widgets::PlayerSkinFrame* _card = nullptr;
    widgets::PowerDigits* _power = nullptr;
};

}
