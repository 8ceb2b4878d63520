/*
 * Builds the parts that profession tabs share and fills the card and the power digits on request.
 * buildPage has to come before showPlayerSkin, which uses the widgets it places.
 */
#include "game/toolkit/pages/ProfessionPage.h"

#include "game/mirror/player/ProfessionVO.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"
#include "game/toolkit/widgets/PowerDigits.h"
#include "game/toolkit/widgets/ProfessionBar.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::pages
{

void ProfessionPage::buildPage(const std::string& layout, std::string_view powerBox, int helpRow, std::string_view cardBox)
{
    build(layout);
    // The bar is given the page's own signal.
    _professions = make<widgets::ProfessionBar>(*container(), signal);
    _card = place<widgets::PlayerSkinFrame>(cardBox);
    _power = place<widgets::PowerDigits>(powerBox);
    tips<ui::DescTips>("tips", widgets::helpText(helpRow));
}

void ProfessionPage::showPlayerSkin(player::PlayerSkinDataVO* skin, player::ProfessionVO* profession)
{
    _card->updateData(skin);
    _card->updateProp(profession);
    // A null profession has no power to point at, so the digits are told to follow nothing.
    _power->follow(profession ? &profession->power : nullptr);
}

}
