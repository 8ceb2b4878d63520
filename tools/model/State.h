/*
 * Gathers what the game's models hold into one nested record, without changing the models itself.
 * state is the entry point: it fetches the models from the injector, writes the player's parts
 * first and then adds what the helpers return for cards, growth, red dots and the bag. Lists
 * inside a record are built in place through a reference that edit gives, and the code finishes
 * with such a reference before it adds the next key to the same record. Optional parts are left
 * out or written as 0, so a reader must not take a position in a list for a slot or an id.
 */
#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/growth/ArtifactModel.h"
#include "game/mirror/growth/PlaceStrengthenModel.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/hints/GuideHerosModel.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/state/PlayerType.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/TradeTables.h"

namespace model
{

using engine::Record;

// The items in the bag's order, the ids in its indexes of equipment and runes, and how many cells are free.
inline Record bagState(game::bag::BagModel& bag)
{
    Record cells = Record::list(), places = Record::map();
    // Empty cells are skipped, so the position in this list is not the position in the bag.
    for (const game::BagVO* cell : bag.arrItems())
        if (cell->exist()) cells.add(cell->item()->state());
    const auto indexed = [&](const char* name, const game::bag::BagIndex& index) {
        // The assignment yields the entry inside places, so items fills the map directly and
        // nothing has to be stored back.
        Record& items = places.edit(name) = Record::list();
        for (const auto& [key, cell] : index.dicBagVO) items.add(cell->itemId());
    };
    indexed("equipment", bag.playerItems());
    indexed("runes", bag.runeItem());
    return Record::map({{"cells", cells}, {"indexes", places}, {"free", bag.remainItemsCount()}});
}

// Takes any range of pointers to heroes and keeps its order: the same cards in another order give
// a different list.
template<class Heroes>
Record cardsOf(const Heroes& heroes)
{
    Record cards = Record::list();
    for (const auto* hero : heroes) cards.add(hero->heroCardId());
    return cards;
}

// The item and its number are passed in because the rows keep them differently, some as single
// fields and one in arrays; costCoin is read the same way from all of them.
template<class Row>
Record costOf(const Row& row, int itemId, int itemNum)
{
    return Record::map({{"itemId", itemId}, {"itemNum", itemNum}, {"costCoin", row->costCoin}});
}

// The names of the red dots that are on.
inline Record lit(std::initializer_list<std::pair<const char*, const game::Flag*>> flags)
{
    // The names keep the order of the braces. If just skill and rune are on, the result is
    // ["skill", "rune"]; if nothing is on, it is an empty list.
    Record names = Record::list();
    for (const auto& [name, flag] : flags)
        if ((*flag)()) names.add(name);
    return names;
}

// A template over whatever type has these flags; heroState passes the hero's guideVO. It hands
// over addresses, so the flags are read inside lit.
inline Record heroHints(const auto& g)
{
    return lit({{"upgrade", &g.canUpgrade},
                {"summon", &g.canSummon},
                {"skill", &g.canSkill},
                {"equipment", &g.canEquipment},
                {"star", &g.canStar},
                {"wonderLevel", &g.canWonderLevel},
                {"wonderQuality", &g.canWonderQuality},
                {"wingStar", &g.canWingStar},
                {"wingQuality", &g.canWingQuality},
                {"fruit", &g.canDevilFruit},
                {"rune", &g.canRune}});
}

// Tells what the player and the roster as a whole could improve. The roster has one flag each for
// wonder and wing, where heroHints tells level, star and quality apart.
inline Record hints(engine::Injector& injector)
{
    const auto& own = injector.get<game::hints::GuidePlayerModel>();
    const auto& roster = injector.get<game::hints::GuideHerosModel>();
    return Record::map({{"player", lit({{"upgrade", &own.playerUpgrade},
                                        {"skill", &own.playerSkill},
                                        {"places", &own.playerPlaceStrengthen},
                                        {"equipment 11", &own.player11Equipment},
                                        {"equipment 12", &own.player12Equipment},
                                        {"equipment 13", &own.player13Equipment},
                                        {"skins 11", &own.player11Skin},
                                        {"skins 12", &own.player12Skin},
                                        {"skins 13", &own.player13Skin}})},
                        {"heroes", lit({{"upgrade", &roster.heroUpgrade},
                                        {"summon", &roster.heroSummon},
                                        {"skill", &roster.heroSkill},
                                        {"equipment", &roster.heroEquipment},
                                        {"star", &roster.heroStar},
                                        {"wonder", &roster.heroWonder},
                                        {"wing", &roster.heroWing},
                                        {"fruit", &roster.heroFruit},
                                        {"rune", &roster.heroRune}})}});
}

// The levels of the equipment's places and of their set, and what the artifacts and books give.
inline Record growthState(engine::Injector& injector)
{
    Record all = Record::map(), levels = Record::list();
    auto& places = injector.get<game::growth::PlaceStrengthenModel>();
    // The levels have no keys, so the order of dicAllPlace decides which place an entry belongs
    // to.
    for (const auto& place : places.dicAllPlace) levels.add(place.level());
    const auto& set = places.completeSetVO;
    all.set("places", levels);
    all.set("set", Record::map({{"level", set.level()}, {"total", set.totalGrade()}, {"reached", set.hasReached()}}));
    auto& artifacts = injector.get<game::growth::ArtifactModel>();
    // The first pair is spelled out so that the type of the list can be deduced from it; the
    // second is converted to that type. Pointers avoid a copy of the two collections, which must
    // therefore be of the same type.
    for (const auto& [name, family] : {std::pair("artifacts", &artifacts.arrAllArtifact), {"books", &artifacts.arrAllMagicBook}}) {
        Record& list = all.edit(name) = Record::list();
        for (const auto& one : *family) {
            Record bonus = Record::list();
            // strValue and strNext of a line are joined into one entry. The player's lines come
            // before the heroes' lines, with no mark between them.
            for (const auto* lines : {&one->vecPlayerProp, &one->vecHeroProp})
                for (const auto& line : *lines) bonus.add(line.strValue + line.strNext);
            // item is 0 if there is no itemVO.
            list.add(Record::map({{"level", one->level()},
                                  {"progress", one->progress()},
                                  {"canUpgrade", one->canUpgrade()},
                                  {"item", one->itemVO ? one->itemVO->typeId() : 0},
                                  {"bonus", bonus}}));
        }
    }
    return all;
}

// A card with what its slots ask for and what its next steps cost.
inline Record heroState(const game::heroes::HeroVO& hero)
{
    Record all = hero.state();
    // Assigning a fresh list replaces what hero.state() may have put under this key, and the same
    // holds for nextRunes and costs below.
    Record& slots = all.edit("equipment") = Record::list();
    for (const auto& slot : hero.equipment)
        slots.add(Record::map({{"itemId", slot.itemId}, {"canWear", slot.canWear()}, {"canCompose", slot.canSendCompose()}}));
    Record& runes = all.edit("nextRunes") = Record::list();
    // Lists the id of the row that follows the rune, not of the rune itself, so next must be set.
    for (const auto& rune : hero.runes) runes.add(rune->next->id);
    // tie makes a tuple of references, so wonder and wing are names for the hero's own parts and
    // not copies.
    const auto& [wonder, wing] = std::tie(hero.entity.wonder, hero.entity.wing);
    // The quality of the wonder keeps its items in arrays, of which entry 1 is taken. All four
    // rows must be set, because costOf and the item fields read them without a test.
    all.set("costs", Record::map({{"wonderLevel", costOf(wonder.tblLevel, wonder.tblLevel->itemId, wonder.tblLevel->itemNum)},
                                  {"wonderQuality", costOf(wonder.tblQuality, wonder.tblQuality->itemId[1], wonder.tblQuality->itemNum[1])},
                                  {"wingStar", costOf(wing.tblStar, wing.tblStar->itemId, wing.tblStar->itemNum)},
                                  {"wingQuality", costOf(wing.tblQuality, wing.tblQuality->itemId, wing.tblQuality->itemNum)}}));
    all.set("hints", heroHints(*hero.guideVO));
    return all;
}

inline Record amounts(const game::PropertySet& properties)
{
    Record all = Record::map();
    // Decided by isEmpty and not by the value: a property with value 0 that is not marked empty is
    // kept.
    for (const game::PropertyVO& property : properties.dicProperty)
        if (!property.isEmpty) all.set(property.key, property.value);
    return all;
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
    all.set("punish", player.punish->state());
    all.set("union", player.unionVO->state());
    Record& buffs = all.edit("buffs") = Record::list();
    // A buff that is not there is left out, so the list can be shorter than the list of ids; type
    // tells which one an entry is.
    for (const int id : {PlayerType::SYS_BUFF_PAYOFF, PlayerType::SYS_BUFF_OFFLINE})
        if (const auto* buff = player.sysBuff->getBuff(id))
            buffs.add(Record::map({{"type", buff->buffType}, {"isRunning", buff->isRunning()}, {"leftTime", buff->leftTime()}}));

    Record& professions = all.edit("professions") = Record::map();
    for (const int number : PlayerType::PROFESSIONS) {
        Record& profession = professions.edit(std::to_string(number)) = Record::map();
        // Must come before the edits below, since it replaces the whole record and would drop
        // equips, skins and shownSkins. A profession that the player lacks still gets an entry
        // with these three lists.
        if (const auto* known = player.profession(number)) profession = known->state();
        Record& worn = profession.edit("equips") = Record::list();
        // With just the first and third cell filled, equips has two entries; the number of the
        // slot is not written here.
        for (const BagVO& cell : player.equipment(number)->vecEquip)
            if (cell.exist()) worn.add(cell.item()->state());
        Record& skins = profession.edit("skins") = Record::list();
        // These come from the player's own list; shownSkins below comes from PlayerSkinModel and
        // adds the attributes now and after the next star or quality.
        for (const auto& skin : player.skinList.skinList(number)) skins.add(skin->state());
        Record& shown = profession.edit("shownSkins") = Record::list();
        auto& model = injector.get<player::PlayerSkinModel>();
        // 11 takes skin11, 12 takes skin12, and any other number takes skin13. A new number in
        // PROFESSIONS would need a case of its own here.
        for (const auto& skin : (number == 11 ? model.skin11 : number == 12 ? model.skin12 : model.skin13).skinList)
            shown.add(Record::map({{"skinId", skin->skinInfo()->skinid},
                                   {"now", amounts(skin->starProperty)},
                                   {"nextStar", amounts(skin->starPropertyNext)},
                                   {"nextQuality", amounts(skin->qualityPropertyNext)}}));
    }

    Record& cards = all.edit("heroes") = Record::map();
    // The key is the card's id as text, so a path such as heroes.ID.costs leads to one card.
    for (const auto& [card, hero] : heros.dicAllHeros) cards.set(std::to_string(card), heroState(*hero));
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
        // A line is left out if both its value and its level are 0; level 2 with value 0 is kept.
        if (line.value() || line.level()) lines.add(line.state());
    });
    Record& instances = all.edit("instances") = Record::list();
    player.instInfoLst->each([&](const player::InstanceVO& instance) { instances.add(instance.state()); });
    all.set("growth", growthState(injector));
    all.set("hints", hints(injector));
    all.set("bag", bagState(injector.get<bag::BagModel>()));
    Record& recipes = all.edit("recipes") = Record::map();
    // Recipes are listed even if their count is 0, so the set of keys does not depend on what the
    // player owns.
    for (const recipes::ComposeVO* recipe : injector.get<recipes::ComposeModel>().getAll())
        recipes.set(std::to_string(recipe->tbl->id), recipe->composeCount());
    return all;
}

}
