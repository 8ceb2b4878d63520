/*
 * Opens the team editor with the player's saved heroes, profession and skin, and on saving
 * compares the edited team with them. Only the parts that differ are sent, each as its own
 * request. The steps of the editing are also reported to the guide, so that its arrow can move on.
 */
#include "game/features/farm/ChangeTeamMediator.h"

#include "game/features/farm/BattleFarmModel.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/lineup/ChangeLineupModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::farm
{

using network::GatewayReqSignal;

std::vector<int> ChangeTeamMediator::savedHeroes() const
{
    return lineup::ChangeLineupModel::getHerosCardID(_player->heros->arrAllFighted);
}

void ChangeTeamMediator::open()
{
    // Without a profession in use, both profession and skin are 0, which save() takes as nothing
    // chosen.
    const int profession = _player->useProf() ? _player->useProf()->profession : 0;
    edit({.places = PLACES}, {{savedHeroes(), profession, profession ? _player->getSkinIDByProfession(profession) : 0}});
    report();
}

void ChangeTeamMediator::save()
{
    const lineup::Lineup& team = edited();
    const bool otherProfession = team.profession && _player->profession(team.profession) != _player->useProf();
    // The skin is compared with the one of the edited profession, not of the one in use. Changing
    // only the profession therefore sends no skin request if its own skin was kept.
    const bool otherSkin = team.skinId && team.skinId != _player->getSkinIDByProfession(team.profession);
    const bool otherHeroes = !team.sameHeroes(savedHeroes());

    // The heroes come first: the server's push about a new skin also contains the team, which must be the new one by then.
    if (otherHeroes) _requests->send(GatewayReqSignal::TYPE_PLAYER_CHANGE_HEROS, {team.cardList(PLACES)});
    if (otherProfession) _requests->send(GatewayReqSignal::TYPE_PLAYER_CHANGE_PROFESSION, {team.profession});
    if (otherSkin) _requests->send(GatewayReqSignal::TYPE_PLAYER_SKIN_USE_SKIN, {team.skinId});
    // If nothing differs, the running battle goes on. Otherwise it ends, and a battle already
    // waiting is dropped with it.
    if (otherProfession || otherSkin || otherHeroes) _farm->finishBattle();
    close();
    report();
}

void ChangeTeamMediator::close()
{
    _panels->close(ui::UILayerSignal::TYPE_SHOW_CHANGE_TEAM);
}

void ChangeTeamMediator::did(Step step)
{
    // Changes of the kind OTHER_CHANGE don't move the guide on.
    if (step != OTHER_CHANGE) report();
}

void ChangeTeamMediator::report()
{
    _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
