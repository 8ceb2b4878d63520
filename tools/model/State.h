#pragma once
#include "engine/base/Injector.h"
#include "game/bag/BagModel.h"
#include "game/bag/ComposeModel.h"
#include "game/heroes/HeroVO.h"
#include "game/heroes/HerosModel.h"
#include "game/player/DailyRecords.h"
#include "game/player/PlayerSkinModel.h"
#include "game/player/PlayerVO.h"
#include "game/settings/SettingVO.h"
#include "game/state/PlayerType.h"
#include "game/tables/TradeTables.h"

namespace model
{

using engine::Record;

// The items in the order of the bag, and where the two indexes find theirs.
inline Record bagState(game::bag::BagModel& bag)
{
    Record cells = Record::list(), places = Record::map();
    for (const game::BagVO* cell : bag.arrItems())
        if (cell->exist()) cells.add(cell->item()->state());
    const auto indexed = [&](const char* name, const game::bag::BagIndex& index) {
        Record& items = places.edit(name) = Record::list();
        for (const auto& [key, cell] : index.dicBagVO) items.add(cell->itemId());
    };
    indexed("equipment", bag.playerItems());
    indexed("runes", bag.runeItem());
    return Record::map({{"cells", cells}, {"indexes", places}, {"free", bag.remainItemsCount()}});
}

template<class Heroes>
Record cardsOf(const Heroes& heroes)
{
    Record cards = Record::list();
    for (const auto* hero : heroes) cards.add(hero->heroCardId());
    return cards;
}

// All that the client knows of the player, as one record: for people to read, and for tests to compare.
inline Record state(engine::Injector& injector)
{
    using namespace game;
    auto& player = injector.get<player::PlayerVO>();
    auto& heros = injector.get<heroes::HerosModel>();
    Record all = Record::map();
    all.set("player", player.state());
    all.set("setting", player.setting->state());
    all.set("killNums", injector.get<player::KillNumsVO>().state());

    Record& professions = all.edit("professions") = Record::map();
    for (const int number : PlayerType::PROFESSIONS) {
        Record& profession = professions.edit(std::to_string(number)) = Record::map();
        if (const auto* known = player.profession(number)) profession = known->state();
        Record& worn = profession.edit("equips") = Record::list();
        for (const BagVO& cell : player.equipment(number)->vecEquip)
            if (cell.exist()) worn.add(cell.item()->state());
        Record& skins = profession.edit("skins") = Record::list();
        for (const auto& skin : player.skinList.skinList(number)) skins.add(skin->state());
        Record& shown = profession.edit("shownSkins") = Record::list();
        auto& model = injector.get<player::PlayerSkinModel>();
        for (const auto& skin : (number == 11 ? model.skin11 : number == 12 ? model.skin12 : model.skin13).skinList)
            shown.add(skin->skinInfo()->skinid);
    }

    Record& cards = all.edit("heroes") = Record::map();
    for (const auto& [card, hero] : heros.dicAllHeros) cards.set(std::to_string(card), hero->state());
    all.set("farmTeam", cardsOf(heros.arrAllFighted));
    all.set("totals", Record::map({{"quality", heros.totalQuality()},
                                   {"star", heros.totalStar()},
                                   {"awaken", heros.totalAwaken()},
                                   {"wonderLevel", heros.totalWonderLevel()},
                                   {"wonderQuality", heros.totalWonderQuality()},
                                   {"wingStar", heros.totalWingStar()},
                                   {"wingQuality", heros.totalWingQuality()}}));

    Record& lines = all.edit("growUps") = Record::list();
    injector.get<player::GrowUpModel>().each([&](const player::GrowUpVO& line) {
        if (line.value() || line.level()) lines.add(line.state());
    });
    Record& instances = all.edit("instances") = Record::list();
    player.instInfoLst->each([&](const player::InstanceVO& instance) { instances.add(instance.state()); });
    all.set("bag", bagState(injector.get<bag::BagModel>()));
    Record& recipes = all.edit("recipes") = Record::map();
    for (const bag::ComposeVO* recipe : injector.get<bag::ComposeModel>().getAll())
        recipes.set(std::to_string(recipe->tbl->id), recipe->composeCount());
    return all;
}

}
