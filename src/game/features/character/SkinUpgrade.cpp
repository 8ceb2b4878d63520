/*
 * Draws the star, quality and awakening pages in one shared box. Each page's method works out the
 * next step from the skin and passes it to showStep, which sets the title, button, cost and both
 * property columns. Presses leave as codes. showStep also tells the success effect which skin is
 * on show, and showUpgradeSuccess later names the one that was raised.
 */
#include "game/features/character/SkinUpgrade.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/widgets/MaterialSlot.h"
#include "game/toolkit/widgets/SuccessEffect.h"

namespace game::character
{

using namespace engine;

SkinUpgrade::SkinUpgrade(Control& box, ViewSignal& signal) : SkinPage(box, signal)
{
    _material = widgets::MaterialSlot::in(*get("item"));
    _success = widgets::SuccessEffect::over(box);
    get("btnUpgrade0")->setTouchable(false);
    // The digit in each button's name is the value of its Step, by which showStep finds it. Number
    // 0 stands for AT_THE_TOP and takes no touch.
    press("btnUpgrade1", ViewSignal::TYPE_BTN_JI_HUO);
    press("btnUpgrade2", ViewSignal::TYPE_BTN_SHENG_XING);
    press("btnUpgrade3", ViewSignal::TYPE_BTN_JUE_XING);
    press("btnUpgrade4", ViewSignal::TYPE_BTN_JIN_JIE);
}

void SkinUpgrade::showShengXing(const player::PlayerSkinDataVO& skin)
{
    const int star = skin.skinInfo()->star();
    // Star 0 shows button 1, star 1 shows button 2, and STARS shows button 0. The count is
    // compared here because starMax marks the end of the awakening page, which begins where the
    // stars end.
    showStep(1, star <= 0 ? ACTIVATE : star < player::SkinInfoVO::STARS ? STAR : AT_THE_TOP, skin);
}

void SkinUpgrade::showJinJie(const player::PlayerSkinDataVO& skin)
{
    showStep(2, skin.qualityMax ? AT_THE_TOP : QUALITY, skin);
}

void SkinUpgrade::showJueXing(const player::PlayerSkinDataVO& skin)
{
    showStep(3, skin.starMax ? AT_THE_TOP : AWAKEN, skin);
}

void SkinUpgrade::showUpgradeSuccess(const player::PlayerSkinDataVO* of)
{
    _success->playFor(of);
}

void SkinUpgrade::showStep(int title, Step step, const player::PlayerSkinDataVO& skin)
{
    _success->follow(&skin);
    const bool quality = title == 2;
    const auto& qualityRow = skin.growUpVO()->tblBase;
    // Quality is priced by the growth row, the other two pages by the skin's own row. A step
    // without its row has no price, so its button is disabled and the material hidden.
    const bool priced = quality ? bool(qualityRow) : bool(skin.skinTBL);
    for (int n = 1; n <= 3; ++n)
        for (const char* name : {"title", "newString"}) get(text(name, n))->setVisible(n == title);
    showGrowth("title1", "title2", "title3", skin);
    for (int n = AT_THE_TOP; n <= QUALITY; ++n) {
        Control* button = get(text("btnUpgrade", n));
        button->setVisible(n == step);
        button->setEnabled(priced);
    }

    _material->show(priced && step != AT_THE_TOP);
    _material->setItem(quality ? skin.qualityItem() : skin.starItem(), quality ? qualityRow->itemNum : skin.skinTBL->itemNum);
    get("vipLimit")->setVisible(step == ACTIVATE && skin.skinTBL->vipLimit > 0);
    write("vipLimit", text("(达到VIP", skin.skinTBL->vipLimit, "可激活)"));
    const PropertySet& now = quality ? skin.qualityProperty : skin.starProperty;
    const PropertySet& next = quality ? skin.qualityPropertyNext : skin.starPropertyNext;
    // Only the new column has arrows; with false, updateProp does not look for them in the old
    // one.
    updateProp("oldAttri", now, false);
    updateProp("newAttri", step == AT_THE_TOP ? now : next, true); // after the last star, `next` is what the awakening brings
}

static std::string getPropString(const PropertyVO& property)
{
    // Endurance is shown as the life it gives: 10 points read as 10 times LIFE_OF_ENDURANCE.
    if (property.key == ItemType::PROPERTY_PROP_ENDU) return text("生命值 +", property.value * ItemType::LIFE_OF_ENDURANCE);
    return text(property.key == ItemType::PROPERTY_ATTACK_MIN ? "攻击力" : ItemType::ATTR_KEY(property.key), " +", property.toString());
}

void SkinUpgrade::updateProp(const char* box, const PropertySet& properties, bool arrows)
{
    const auto end = properties.dicProperty.end();
    auto next = properties.dicProperty.begin();
    for (int row = 1; row <= 5; ++row) {
        // Properties that are empty or not positive are skipped without leaving a gap: values 0,
        // 12, 0, 5 fill rows 1 and 2, and rows 3 to 5 are hidden. A sixth usable property is not
        // shown.
        next = std::find_if(next, end, [](const PropertyVO& p) { return !p.isEmpty && p.value > 0; });
        // Steps past the match so that the next row searches on from there. At the end it stays
        // put, and the remaining rows find nothing.
        const PropertyVO* property = next == end ? nullptr : &*next++;
        auto* label = get<Label>(text(box, ".attri", row));
        label->setVisible(property);
        if (property) label->setText(getPropString(*property));
        if (arrows) get(text(box, ".arrow", row))->setVisible(property && property->upFlag);
    }
}

}
