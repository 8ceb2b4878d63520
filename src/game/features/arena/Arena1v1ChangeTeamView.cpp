/*
 * Lets the player try skins for a lineup and save one. The view sends its codes to the mediator,
 * which keeps the current choice in _picked. Every change of choice, stance or filter goes through
 * pick, which redraws the card and the grid together.
 */
#include "game/features/arena/Arena1v1ChangeTeamView.h"

#include "game/features/arena/Arena1v1Model.h"
#include "game/mirror/lineup/ChangeLineupModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/ranks/PlayerRankVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/widgets/HeadGrid.h"

namespace game::arena
{

using namespace engine;
using player::PlayerSkinDataVO;

void Arena1v1ChangeTeamView::addToStage()
{
    // All four tabs send the same code, so pick reads the selected tab from the bar.
    constexpr int FILTER = ViewSignal::TYPE_BTN_TABBAR_1;
    build("changeTeam_1V1");
    selfInfo.build();
    grid = place<widgets::HeadGrid>("targetInfo.blank", signal);
    makeTabs(tabbar, {{"tab1", FILTER}, {"tab2", FILTER}, {"tab3", FILTER}, {"tab4", FILTER}});
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void Arena1v1ChangeTeamMediator::onView(int code, const Payload& payload)
{
    // Read before the switch, so it is out of date once setStance has run; that case uses
    // showTabbarSelect instead.
    const Stance stance = view->selfInfo.stance();
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->selfInfo.updateRank(_player->name(), _model->matchmaker.playerRank().rankId());
        view->selfInfo.setStance(_model->showTabbarSelect);
        return pick(_model->skin(_model->showTabbarSelect));
    // Changing the stance drops an unsaved choice and goes back to the skin stored for that
    // lineup.
    case ViewSignal::TYPE_TABBAR_CHANGE: return pick(_model->skin(stance));
    case ViewSignal::TYPE_BTN_TABBAR_1: return pick(_picked);
    case ViewSignal::TYPE_CHANGE_TEAM_CELL:
        if (const auto* skin = payload.as<cells::HeadCell>()->subject().as<PlayerSkinDataVO>()) pick(skin->skinInfo()->skinid);
        return;
    case ViewSignal::TYPE_BTN_CHANGE:
        // Nothing is sent when no skin is picked or the stored one is picked again; the screen
        // closes either way.
        if (_picked && _picked != _model->skin(stance)) _model->saveSkin(stance, _skins->getProfessionBySkinId(_picked), _picked);
        [[fallthrough]];
    case ViewSignal::TYPE_BTN_CLOSE: return _signal->dispatch(ArenaSignal::TYPE_SHOW_PREPARE_1V1);
    }
}

void Arena1v1ChangeTeamMediator::pick(int skinId)
{
    _picked = skinId;
    if (PlayerSkinDataVO* skin = _skins->getPlayerSkinDataByID(skinId))
        view->selfInfo.setSkinInfo(*skin, _player->calcPlayerPower(skin->profession));
    const int tab = view->tabbar.getSelected();
    // Tab 0 means no filter, tab 1 is PROFESSION_11 and tab 3 is PROFESSION_11 + 2, so the tabs
    // must follow the order of those constants.
    const int profession = tab > 0 ? PlayerType::PROFESSION_11 + tab - 1 : lineup::ChangeLineupModel::ANY;
    view->grid->showPlayerSkins(_choices->playerSkinsByProfession(profession), skinId);
}

}
