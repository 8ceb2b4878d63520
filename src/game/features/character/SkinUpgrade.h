#pragma once
#include "game/features/character/SkinPage.h"

namespace game
{
class BagVO;
class PropertySet;
}
namespace game::widgets
{
class MaterialSlot;
class SuccessEffect;
}

namespace game::character
{

// The three pages of the skin tab that upgrade a skin: what the next step gives and costs, and the button for it.
class SkinUpgrade : public SkinPage
{
public:
    SkinUpgrade(engine::Control& box, ViewSignal& signal);

    void showShengXing(const player::PlayerSkinDataVO& skin); // activation and stars
    void showJinJie(const player::PlayerSkinDataVO& skin);    // quality
    void showJueXing(const player::PlayerSkinDataVO& skin);   // awakening
    void showUpgradeSuccess(const player::PlayerSkinDataVO* of);

private:
    enum Step { AT_THE_TOP, ACTIVATE, STAR, AWAKEN, QUALITY }; // each is the number of its button

    void showStep(int title, Step step, const player::PlayerSkinDataVO& skin);
    void updateProp(const char* box, const PropertySet& properties, bool arrows);

    widgets::MaterialSlot* _material = nullptr;
    widgets::SuccessEffect* _success = nullptr;
};

}
