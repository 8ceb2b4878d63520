/*
 * Links a farm slot to a fighter that belongs to others, applies received hits to it, and gathers
 * the reward of a battle. The slot holds only weak references, so its getters fall back to null, 0
 * or an empty text once the fighter is gone.
 */
#include "game/mirror/battle/FarmVO.h"

#include "engine/base/Log.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/mirror/state/ItemVO.h"

namespace game::battle
{

using engine::Record;

void FarmVO::setIEntity(IEntity* entity)
{
    // The weak reference tells whether _entity may still be used. An entity that is no VOBase
    // cannot be watched, and the slot then counts as empty.
    _entityLife = dynamic_cast<VOBase*>(entity);
    _entity = entity;
    changed(VOSignal::TYPE_FARM_ENTITY_CHANGE);
}

void FarmVO::setSkin(player::PlayerSkinDataVO* skin)
{
    if (skin == _skin.get()) return;
    _skin = skin;
    changed(VOSignal::TYPE_FARM_SKIN_CHANGE);
}

void FarmVO::setFightClip(const FightChipVO& hit, bool received)
{
    _fightClip = &hit;
    _isDamage = received;
    // Points change only for the receiver; the slot that dealt the hit just shows it.
    if (received && hpVO()) hpVO()->add(hit.damage);
    changed(VOSignal::TYPE_FIGHT_CLIP_CHANGE);
}

void FarmVO::initHP()
{
    if (hpVO()) hpVO()->init();
}

void RewardVO::addReward(const Record& body)
{
    const Record& reward = body["reward"];
    // Coins and experience are overwritten, but items are appended, so renew() is needed between
    // two battles.
    coin = reward["coin"].integer64();
    exp = reward["exp"].integer64();
    for (const Record& record : reward["itemList"].items()) {
        const auto item = VOFactory::createItem(record["type"].integer());
        if (!item) {
            engine::Log::warning("reward of unknown kind ", record["type"].integer(), " skipped");
            continue;
        }
        item->parse(record);
        itemList.push_back(item);
    }
}

void RewardVO::renew()
{
    coin = exp = 0;
    itemList.clear();
}

}
