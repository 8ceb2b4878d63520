/*
 * Shows the skills of the worn skin on a board that addToStage() creates before it reports to the
 * mediator.
 */
#include "game/features/character/SkillView.h"

#include "game/mirror/player/PlayerSkins.h"
#include "game/toolkit/widgets/SkillBoard.h"

namespace game::character
{

using widgets::SkillBoard;

void SkillView::addToStage()
{
    buildPage("uiplayer_skill", "power.value", 42); // 42: the row of the help text
    _skills = make<SkillBoard>(*container());
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void SkillView::showPlayerSkin(player::PlayerSkinDataVO* skin, player::ProfessionVO* profession)
{
    ProfessionPage::showPlayerSkin(skin, profession);
    // A profession without a skin empties the board, or the skills of the one shown before would
    // stay.
    if (!skin) return _skills->setSkills({}, SkillBoard::ANYHOW);
    _skills->setSkills({&skin->skillQ, &skin->skillW, &skin->skillE, &skin->skillR}, SkillBoard::ANYHOW);
}

}
