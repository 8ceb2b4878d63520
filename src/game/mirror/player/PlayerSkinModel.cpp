/*
 * Turns the skins that the server lists into display objects, grouped by profession and sorted.
 * The first skin list after a login starts build(), which makes the objects and listens to their
 * signals; from then on a change of star, awakening or quality leads to update(), which renews
 * table rows, items and sums before it tells listeners. A change of a skin id in PlayerVO moves
 * the mark of the skin in use. Lookups take the profession from the hundreds of the skin id.
 */
#include "game/mirror/player/PlayerSkinModel.h"

#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::player
{

void PlayerSkinModel::initialize()
{
    _player->skinList.signal.add(this, [this](int code, const engine::Payload&) {
        if (code == VOSignal::TYPE_SKIN_LIST_FIRST) build();
    });
    _player->signal.add(this, [this](int code, const engine::Payload&) {
        static_assert(VOSignal::TYPE_PLAYER_PROFESSION_SKIN_13 - VOSignal::TYPE_PLAYER_PROFESSION_SKIN_11 ==
                      PlayerType::PROFESSION_13 - PlayerType::PROFESSION_11);
        // The two numberings run in step, so the code for skin 12 gives PROFESSION_12. Other codes
        // of the player give numbers for which holder() returns null, and are dropped.
        const int profession = PlayerType::PROFESSION_11 + code - VOSignal::TYPE_PLAYER_PROFESSION_SKIN_11;
        if (PlayerSkinVO* skins = holder(profession)) skins->setCurrUsing(_player->getSkinIDByProfession(profession));
    });
}

PlayerSkinVO* PlayerSkinModel::holder(int profession)
{
    switch (profession) {
    case PlayerType::PROFESSION_11: return &skin11;
    case PlayerType::PROFESSION_12: return &skin12;
    case PlayerType::PROFESSION_13: return &skin13;
    default: return nullptr;
    }
}

void PlayerSkinModel::clearForLogout()
{
    for (PlayerSkinVO* skins : {&skin11, &skin12, &skin13}) skins->clear();
}

void PlayerSkinModel::build()
{
    // Emptying the lists destroys the old skins, so pointers to them must not be kept across a
    // build. It also resets the id in use, so that setCurrUsing() below does not take it for
    // unchanged.
    clearForLogout();
    for (const int profession : PlayerType::PROFESSIONS) {
        for (const auto& skin : _player->skinList.skinList(profession)) buildSkin(profession, skin);
        PlayerSkinVO& skins = *holder(profession);
        // Sorting by sortId, then by row id, needs the rows that buildSkin() has set.
        std::ranges::stable_sort(skins.skinList, {}, [](const auto& skin) { return std::pair(skin->skinTBL->sortId, skin->skinTBL->id); });
        skins.setCurrUsing(_player->getSkinIDByProfession(profession));
    }
}

void PlayerSkinModel::buildSkin(int profession, const std::shared_ptr<SkinInfoVO>& info)
{
    const auto name = _names->getItem(info->skinid);
    if (name->isOpen != 1) return;
    // The list owns the skin through a pointer, so the reference caught by the listener below
    // stays good while the list grows and is sorted.
    auto& skin = *holder(profession)->skinList.emplace_back(std::make_unique<PlayerSkinDataVO>());
    skin.signal.add(this, [this, &skin](int code, const engine::Payload&) { update(skin, code); });
    skin.profession = profession;
    skin.setSkinInfo(info);
    skin.skinName = name;
    skin.skinTBL = _stars->getItemByLevel(info->skinid, info->level());

    GrowUpVO& line = _lines->getGrowUpById(name->growUpId);
    skin.setGrowUpVO(&line);
    const auto& limits = _limits->dicGrowUpLimit();
    const auto limit = limits.find(name->growUpId);
    // Without a limit maxLevel is 0, and update() then takes any quality above 0 for the highest.
    // It has to be set before the quality below triggers update().
    line.maxLevel = limit == limits.end() ? 0 : limit->second;
    info->quality = line.level(); // the new quality makes update() fill in the rest
    skin.initSkill();
}

// Another star, awakening or quality has other rows, sums and prices.
void PlayerSkinModel::update(PlayerSkinDataVO& skin, int code)
{
    if (code != VOSignal::TYPE_SKIN_STAR && code != VOSignal::TYPE_SKIN_QUALITY && code != VOSignal::TYPE_SKIN_AWAKEN) return;
    const int id = skin.skinInfo()->skinid, level = skin.skinInfo()->level(), quality = skin.skinInfo()->quality();
    GrowUpVO& line = *skin.growUpVO();
    skin.skinTBL = _stars->getItemByLevel(id, level);
    skin.initSkill();
    line.setGrowUpLevel(quality);

    const int highest = _limits->limitPlayerSkinLevel();
    // With a limit of 12, level 12 is the maximum and the row of 12 is asked for again, while
    // level 5 asks for row 6. Level 0 is never the maximum.
    skin.starMax = level > 0 && level >= highest;
    skin.tblSkinStarPropNext = _stars->getItemByLevel(id, skin.starMax ? highest : level + 1);
    if (level > 0 && !skin.tblSkinStarPropNext) skin.tblSkinStarPropNext = skin.skinTBL;
    skin.setStarItem(_cells->getItemsByTypeId(skin.skinTBL->itemId));
    skin.qualityMax = quality > 0 && quality >= line.maxLevel;
    skin.setQualityItem(_cells->getItemsByTypeId(line.tblBase->itemId));

    // The sums read the rows and the line set above, and the dispatches come last so that
    // listeners find everything renewed.
    skin.updateStarProp();
    skin.updateQualityProp();
    if (code == VOSignal::TYPE_SKIN_STAR) skin.signal.dispatch(VOSignal::TYPE_SKIN_STAR_CHANGE, &skin);
    if (code == VOSignal::TYPE_SKIN_AWAKEN) skin.signal.dispatch(VOSignal::TYPE_SKIN_AWAKEN_CHANGE, &skin);
    if (code == VOSignal::TYPE_SKIN_QUALITY) skin.signal.dispatch(VOSignal::TYPE_SKIN_QUALITY_CHANGE, &skin);
}

PlayerSkinDataVO* PlayerSkinModel::getUseSkinByProfession(int profession) const
{
    const PlayerSkinVO* skins = holder(profession);
    return skins ? skins->find(_player->getSkinIDByProfession(profession)) : nullptr;
}

PlayerSkinDataVO* PlayerSkinModel::getPlayerSkinDataByID(int skinId) const
{
    const PlayerSkinVO* skins = holder(skinId / 100);
    return skins ? skins->find(skinId) : nullptr;
}

std::pair<int, PlayerSkinDataVO*> PlayerSkinModel::getSkinDataVOByID(int skinId) const
{
    PlayerSkinDataVO* skin = getPlayerSkinDataByID(skinId);
    if (!skin) return {-1, nullptr};
    const auto& list = holder(skin->profession)->skinList;
    // The index is the place in the sorted list, found by comparing addresses.
    return {int(std::ranges::find(list, skin, &std::unique_ptr<PlayerSkinDataVO>::get) - list.begin()), skin};
}

int PlayerSkinModel::getProfessionBySkinId(int skinId) const
{
    return getPlayerSkinDataByID(skinId) ? skinId / 100 : 0;
}

}
