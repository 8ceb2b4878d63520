/*
 * Keeps the six slots of the idle farm filled and translates the events of the battle loop into
 * changes of those slots, chat lines and farm signals. A battle runs from the monster's arrival
 * through the start, which seats and heals everybody, and the single hits to the finish, which
 * empties the monster's slot and checks the map. That empty slot is also how refresh() knows that
 * no battle is running. Changes of profession, skin or heroes reseat the fighters concerned at
 * once, even during a battle.
 */
#include "game/features/farm/FarmModel.h"

#include "game/features/chat/ChatModel.h"
#include "game/features/farm/BattleFarmModel.h"
#include "game/features/farm/FarmSignal.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/InstanceTables.h"

namespace game::farm
{

using namespace engine;
using battle::BattleSignal;
using battle::FarmVO;
using battle::FightChipVO;

void FarmModel::initialize()
{
    // The types have to be set before a screen shows the slots, because FighterInfo chooses its
    // kind of card by them, once.
    monster.type = FarmVO::TYPE_MONSTER;
    lord.type = FarmVO::TYPE_PLAYER;
    for (FarmVO& hero : team) hero.type = FarmVO::TYPE_HERO;

    loop->signal.add(this, &FarmModel::onBattle);
    _playerSignal->add(this, [this](int code, const Payload&) {
        if (code == player::PlayerSignal::TYPE_PROFESSION_CHANGE) seatPlayer();
    });
    _player->signal.add(this, [this](int code, const Payload&) {
        // The range check below covers three skin codes and holds only while they are consecutive.
        static_assert(VOSignal::TYPE_PLAYER_PROFESSION_SKIN_13 - VOSignal::TYPE_PLAYER_PROFESSION_SKIN_11 == 2);
        if (code >= VOSignal::TYPE_PLAYER_PROFESSION_SKIN_11 && code <= VOSignal::TYPE_PLAYER_PROFESSION_SKIN_13) seatPlayer();
    });
    _herosSignal->add(this, [this](int code, const Payload&) {
        if (code != VOSignal::TYPE_FARM_HERO_CHANGE) return;
        seatHeroes();
        loop->efficiencyVO.power = _player->calcPower(); // the first battle after a login may have counted it without these heroes
    });
}

static void seat(FarmVO& slot, IEntity* fighter)
{
    // A fighter who keeps the slot keeps the current health too; otherwise opening the screen
    // during a battle would undo the damage taken.
    if (slot.iEntity() == fighter) return;
    if (fighter) fighter->hpVO()->init();
    slot.setIEntity(fighter);
}

void FarmModel::seatPlayer()
{
    player::ProfessionVO* profession = _player->useProf();
    seat(lord, profession);
    // Set even if the profession is unchanged, as the skin can change alone. Without a profession
    // the slot has no skin.
    lord.setSkin(profession ? _skins->getPlayerSkinDataByID(_player->getSkinIDByProfession(profession->profession)) : nullptr);
}

void FarmModel::seatHeroes()
{
    // Maps the order of the fighting heroes to places on screen: the first goes to team[1], the
    // second to team[2], the third to the far left at team[0], the fourth to the far right at
    // team[3].
    static constexpr size_t SEATS[] = {1, 2, 0, 3};
    const auto& fighting = _player->heros->arrAllFighted;
    // Places without a hero get nullptr, which clears out a hero who has left the team. Heroes
    // beyond the fourth are not seated.
    for (size_t i = 0; i < team.size(); ++i) seat(team[SEATS[i]], i < fighting.size() ? fighting[i] : nullptr);
}

// Seats everybody again, as a login brings new records, and the skins may arrive after the first battle has begun.
void FarmModel::refresh()
{
    seatPlayer();
    seatHeroes();
    // No monster means that no battle is running; healing during one would wipe out its damage.
    if (!monster.iEntity()) heal();
}

void FarmModel::heal()
{
    // Called from refresh(), this reaches the monster's slot while it is empty, so initHP() has to
    // cope with a slot without a fighter.
    for (FarmVO* slot : slots()) slot->initHP();
}

FarmVO* FarmModel::slotOf(int entityId)
{
    // Empty slots are passed over. An id that belongs to nobody here yields nullptr, which the
    // callers have to check.
    for (FarmVO* slot : slots())
        if (slot->iEntity() && slot->eID() == entityId) return slot;
    return nullptr;
}

void FarmModel::onBattle(int code, const Payload& payload)
{
    switch (code) {
    case BattleSignal::TYPE_MONSTER_INFO: return monster.setIEntity(payload.as<MonsterVO>());
    case BattleSignal::TYPE_BATTLE_START:
        refresh();
        // Needed besides refresh(), which heals only while the monster's slot is empty; here the
        // monster may be seated already.
        heal();
        _chat->initBattle(lord, monster);
        return _signal->dispatch(FarmSignal::TYPE_BATTLE_START);
    case BattleSignal::TYPE_ROUND_CHANGED: return _signal->dispatch(FarmSignal::TYPE_ROUND_CHANGED, payload);
    case BattleSignal::TYPE_BATTLE_TIME_CHANGE: return _signal->dispatch(FarmSignal::TYPE_BATTLE_TIME_CHANGE, payload);
    case BattleSignal::TYPE_BATTLE_REWARD: return _signal->dispatch(FarmSignal::TYPE_BATTLE_REWARD, payload);
    case BattleSignal::TYPE_DO_ONCE_FIGHT_CLIP: return deal(*payload.as<FightChipVO>());
    case BattleSignal::TYPE_DO_ONCE_DAMAGE:
        // The same kind of clip goes to the target here and to the attacker in deal(); the flag
        // lets the cards tell a hit taken from a hit dealt.
        if (FarmVO* target = slotOf(payload.as<FightChipVO>()->destId)) target->setFightClip(*payload.as<FightChipVO>(), true);
        return;
    case BattleSignal::TYPE_BATTLE_FINISHED:
        // Emptied before the dispatch, so that a refresh() from here on counts as one between two
        // battles.
        monster.setIEntity(nullptr);
        _signal->dispatch(FarmSignal::TYPE_BATTLE_FINISHED, payload);
        return checkMap();
    }
}

void FarmModel::deal(const FightChipVO& hit)
{
    FarmVO* attacker = slotOf(hit.srcId);
    if (!attacker) return;
    attacker->setFightClip(hit);
    // The chat needs both sides, so a hit on somebody who is no longer seated still animates the
    // attacker but writes no line.
    if (const FarmVO* target = slotOf(hit.destId)) _chat->outputFight(hit, *attacker, *target);
}

void FarmModel::checkMap()
{
    const auto best = _maps->getAreaDataByPower(double(_player->calcPower()));
    // Asks the server only if the best map differs from the present one, so most battles need no
    // request; with no suitable map the player stays.
    if (best && best->id != _player->mapId()) _requests->send(network::GatewayReqSignal::TYPE_CHANGE_MAP, {best->id});
    findNextMap();
}

void FarmModel::findNextMap()
{
    // If the table names no next map, powerNext keeps its last value.
    if (const auto next = _maps->getNextAreaDataByPower(double(_player->calcPower()))) loop->efficiencyVO.powerNext = next->power;
}

void FarmModel::quickFarmReturn(const Record& rewardQF)
{
    quickFarmVO.clear(); // parser() adds to the items, and a late reply to an earlier run may have left some
    quickFarmVO.parser(rewardQF);
    _signal->dispatch(FarmSignal::TYPE_QUICK_FARM_RESULT, &quickFarmVO);
}

}
