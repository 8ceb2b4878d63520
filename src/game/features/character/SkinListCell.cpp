/*
 * Shows one skin of the list in a cell that can be filled again with another skin or with none.
 */
#include "game/features/character/SkinListCell.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/toolkit/widgets/RedDot.h"

namespace game::character
{

using namespace engine;

SkinListCell::SkinListCell()
{
    buildOnce("playerSkinComponent");
    _dot = widgets::RedDot::in(*get("dot"));
}

void SkinListCell::updateData(player::PlayerSkinDataVO* skin, const Flag* canRise)
{
    // Held weakly, so vo() can turn null later even if a skin was given.
    _vo = skin;
    _dot->follow(canRise);
    setVisible(skin);
    // An empty cell also leaves the layout, so the list shows no gap.
    setInLayout(skin);
    setName(skin ? text("skin", skin->skinInfo()->skinid) : "");
    if (skin) picture("pic", text("panels/playerSkin/skin_", skin->skinInfo()->skinid));
}

void SkinListCell::updateMarks(const player::PlayerSkinDataVO* shown, int wornId)
{
    // Also covers a cell that was never filled. Marks depend on the skin, so updateData() has to
    // come first.
    if (!vo()) return;
    get("scr1")->setVisible(vo()->skinInfo()->skinid == wornId); // the mark of the worn skin
    get("scr2")->setVisible(vo() != shown);                      // dims the cell
}

}
