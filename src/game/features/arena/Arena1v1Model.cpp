/*
 * Keeps one skin for each stance, taken from the replies, and signals when one changes.
 */
#include "game/features/arena/Arena1v1Model.h"

#include "game/mirror/player/PlayerVO.h"

namespace game::arena
{

using engine::Record;

void Arena1v1Model::saveSkin(Stance stance, int profession, int skinId)
{
    _requests->send(network::GatewayReqSignal::TYPE_ARENA_SET_LINEUP_1V1, {profession, skinId, int(stance)});
}

void Arena1v1Model::lineupReturn(const Record& reply)
{
    // A reply without an attack lineup makes the skin of the profession in use the attack skin, by
    // sending it as if the player had saved it.
    if (const player::ProfessionVO* inUse = _player->useProf(); inUse && reply["player1v1AtkLineup"].isNothing())
        saveSkin(ATTACK, inUse->profession, _player->getSkinIDByProfession(inUse->profession));
    setLineupSuccess(reply);
}

void Arena1v1Model::setLineupSuccess(const Record& reply)
{
    if (isNews(reply, ATTACK)) takeSkin(ATTACK, reply["player1v1AtkSkin"], ArenaSignal::TYPE_PLAYER_LINEUP_ATK_SKIN);
    if (isNews(reply, DEFENCE)) takeSkin(DEFENCE, reply["player1v1DefSkin"], ArenaSignal::TYPE_PLAYER_LINEUP_DEF_SKIN);
}

void Arena1v1Model::takeSkin(Stance stance, const Record& skinId, int code)
{
    // A value that is not a finite number is ignored. The new skin is stored before the signal,
    // which goes out only on a change: 5 after 5 is silent, 7 after 5 is not.
    if (skinId.finite() && std::exchange(_skins[stance], skinId.integer()) != skinId.integer()) _signal->dispatch(code, this);
}

void Arena1v1Model::clearForLogout()
{
    ArenaModel::clearForLogout();
    _skins = {};
}

}
