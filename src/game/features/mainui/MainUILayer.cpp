/*
 * Builds the main screen from its layout, hands the controls to the parts, and offers them a few
 * helpers.
 */
#include "game/features/mainui/MainUILayer.h"

#include "engine/base/Text.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::mainui
{

using namespace engine;

void MainUILayer::initialize()
{
    buildOnce("main");
    // Only after buildOnce(), because the parts look up their controls in their constructors.
    _parts.emplace(*this);
    press("btnFarm", MainUISignal::TYPE_BTN_FARM);
    press("btnChallenge", MainUISignal::TYPE_BTN_CHALLENGE);
}

void MainUILayer::showDay(SkyBoxView::Look look)
{
    // A building whose default skin is not an AsyncImage is passed over. White gives the picture
    // its own colours back after the night's tint.
    for (int n = 1; n <= 6; ++n)
        if (auto* face = dynamic_cast<ui::AsyncImage*>(get<Button>(text("btnBuilding", n))->skin(Button::DEFAULT)))
            face->image().setColour(look == SkyBoxView::NIGHT ? 0xbcc2ea : 0xffffff);
}

void MainUILayer::pressWhole(std::string_view path, std::function<void()> call)
{
    auto* box = get(path);
    box->setTouchedAsOne(true);
    widgets::onTap(*box, this, std::move(call));
}

}
