/*
 * Works out which red dots the player's own character deserves. init() ties each check to the
 * records that the check reads and also runs it once, so the flags are right at the start and
 * after later changes. The checks write single flags, which the AnyFlags of the header join up to
 * the one dot of the main screen. clearForLogout() ends the subscriptions and turns the flags off.
 */
#include "game/mirror/hints/GuidePlayerModel.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/growth/PlaceStrengthenModel.h"
#include "game/mirror/hints/HeroRules.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::hints
{

using bag::BagModel;

void GuidePlayerModel::init()
{
    // init() runs again when the first skin list arrives, so the old subscriptions must go first,
    // or each check would be subscribed twice.
    endCallbacks();
    const auto upgrade = [this] { checkUpgrade(); };
    const auto skill = [this] { checkSkill(); };
    const auto places = [this] { checkPlaces(); };
    on(_player->expValue, VOSignal::TYPE_PEAK_LEVEL, upgrade);
    on(*_player->vip, VOSignal::TYPE_VIP, upgrade);
    on(*_player->dailyUseLst, upgrade);
    on(*_cells->getItemsByTypeId(ItemType::EXPERIENCE_SCROLL), upgrade);
    upgrade();

    on(*_player, VOSignal::TYPE_SKILL_POINT, skill);
    on(*_player->skillLevel, skill);
    skill();

    // Subscribed before the bag is asked to update the replacement state below, so that an
    // announcement made during that call is not missed.
    for (const int profession : PlayerType::PROFESSIONS)
        _player->equipment(profession)->signal.add(this, [this, profession](int code, const engine::Payload& better) {
            if (code == VOSignal::TYPE_PLAYER_EQUIPMENT_HAVE_CAN_BE_REPLACE)
                equipmentOf(profession) = better.truth() && _player->isOpen(profession);
        });
    _bag->updatePlayerEquipmentReplaceState();

    // Must come before the loop over dicAllPlace, which subscribes only to the places that exist
    // by then.
    _places->initAll();
    on(_player->expValue, VOSignal::TYPE_PEAK_LEVEL, places);
    for (growth::PlaceStrengthenVO& place : _places->dicAllPlace) on(place, places);
    places();

    for (const int profession : PlayerType::PROFESSIONS) watchSkins(profession);
    on(_player->skinList, VOSignal::TYPE_SKIN_LIST_FIRST, [this] { init(); }); // the skins may arrive later
    light(mainUIBtnNewDot, ShowNewSignal::TYPE_NEW_PLAYER);
}

void GuidePlayerModel::checkUpgrade()
{
    playerUpgrade = _cells->getItemsByTypeId(ItemType::EXPERIENCE_SCROLL)->itemCount() > 0 &&
                    _player->expValue.peakLevel() < _constants->peakLevelLimit() && _bag->usesLeft(ItemType::EXPERIENCE_SCROLL) > 0;
}

void GuidePlayerModel::checkSkill()
{
    const player::PlayerSkillLevelVO& skills = *_player->skillLevel;
    bool can = false;
    // Slots count from 1, and one skill that can rise is enough. At player level 50, if that is
    // below MAX_LEVEL, skill levels 50, 50, 49 and 50 pass because of the third.
    for (size_t slot = 1; slot <= 4; ++slot)
        can |= skillCanRise(skills.skillLevel(slot), _player->expValue.level(), skills.skillMaxLevel());
    playerSkill = can && _player->skillPoint() >= SKILL_POINTS_WORTH_A_HINT;
}

void GuidePlayerModel::checkPlaces()
{
    playerPlaceStrengthen = std::ranges::any_of(
        _places->dicAllPlace, [this](const auto& place) { return place.canUpgrade() && place.level() < _player->expValue.peakLevel(); });
}

void GuidePlayerModel::watchSkins(int profession)
{
    // The check captures this reference, so the holder must live as long as the subscriptions made
    // here.
    const player::PlayerSkinVO& skins = *_skinModel->holder(profession);
    const auto check = [this, &skins, profession] {
        bool some = false;
        // No early exit: each skin has flags of its own to refresh, even when the total is already
        // decided.
        for (const auto& skin : skins.skinList) {
            SkinFlags& flags = _skins[skin->skinInfo()->skinid];
            flags.star = skin->canStar(_player->vip->vip());
            flags.awaken = skin->canAwaken();
            flags.quality = skin->canQuality();
            some |= flags.any();
        }
        // Only the total depends on the profession being open; the flags of the single skins are
        // set regardless.
        skinsOf(profession) = some && _player->isOpen(profession);
    };
    on(*_player->vip, VOSignal::TYPE_VIP, check);
    on(_player->expValue, VOSignal::TYPE_LEVEL, check);
    for (const auto& skin : skins.skinList) on(*skin, check);
    check();
}

void GuidePlayerModel::clearForLogout()
{
    // The entries are turned off but not erased, because references handed out by skin() must stay
    // valid.
    for (auto& [id, flags] : _skins) reset({&flags.star, &flags.awaken, &flags.quality});
    reset({&playerUpgrade, &playerSkill, &playerPlaceStrengthen, &player11Equipment, &player12Equipment, &player13Equipment, &player11Skin,
           &player12Skin, &player13Skin});
}

}
