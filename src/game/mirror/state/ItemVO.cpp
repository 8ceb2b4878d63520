/*
 * Fills items of four kinds from server records and joins them with their table rows. VOFactory
 * picks the class by kind; its parse() first runs ItemVO::parse(), because the table lookups need
 * the typeId read there. Worn equipment takes its attributes from the record and gets a gear score
 * from them, while hero items take theirs from the table. ItemPlayerVO announces its change last,
 * when lists, row and score agree.
 */
#include "game/mirror/state/ItemVO.h"

#include "engine/base/Injector.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/TradeTables.h"

namespace game
{

template<class Table>
static Table& table()
{
    return engine::Injector::current().get<Table>();
}

using engine::Record;

const Properties ItemVO::NO_PROPERTIES;

std::string ItemVO::eName() const
{
    // The table's name wins; the record's own name is used only without a row.
    return tbl ? std::string(tbl->getName()) : name;
}

void ItemVO::keys(Keys& k)
{
    EntityVO::keys(k);
    k("userId", userId)("itemId", itemId)("charId", charId)("quality", quality)("type", type)("typeId", typeId)("inUse", inUse);
    k("itemCount", itemCount)("isLock", isLock);
}

const PropertyVO* ItemVO::find(const Properties& list, std::string_view key)
{
    const auto at = std::ranges::find(list, key, [](const PropertyVO& property) { return property.key; });
    // The pointer leads into the list and is valid only until the list changes.
    return at == list.end() ? nullptr : &*at;
}

// Reads the attributes of a record, and skips its other keys.
static void read(const Record& amounts, Properties& list)
{
    // A missing list leaves the former attributes in place, while an empty map clears them.
    if (!amounts.isMap()) return;
    list.clear();
    for (const auto& [key, amount] : amounts.entries())
        if (auto property = PropertyFactory::createProperty(key)) {
            property->parse(amount);
            list.push_back(*property);
        }
}

void ItemPlayerVO::parse(const Record& record)
{
    ItemVO::parse(record);
    const Record& info = record["info"];
    Keys::from(info)("pos", _pos)("rebuiltCount", _rebuiltCount);
    read(info["addProp"], _propAdditional);
    read(info["baseProp"], _propBasics);
    tbl = table<tables::StcItemPlayerModel>().getItem(typeId);
    updateGearScore();
    changed(VOSignal::TYPE_ITEM_PLAYER);
}

void ItemPlayerVO::updateAddProp(const Record& addProp, int rebuiltCount)
{
    // -1 means that the count stays as it is.
    if (rebuiltCount != -1) _rebuiltCount = rebuiltCount;
    if (!addProp.isMap()) return;
    read(addProp, _propAdditional);
    // The score depends on the added attributes, so it has to be renewed before the change is
    // announced.
    updateGearScore();
    changed(VOSignal::TYPE_ITEM_PLAYER);
}

void ItemPlayerVO::updateGearScore()
{
    auto& scores = table<tables::StcItemGearScoreModel>();
    const auto rows = scores.rows();
    const int highest = rows.empty() ? 0 : rows.back().id; // its row also serves higher levels, which a newer server may send
    // If the last row is for level 100, an item of level 103 uses that row. This relies on the
    // rows being in ascending order of id. Without a matching row the former score stays.
    if (const auto row = scores.getItem(std::min(level, highest)))
        equipGearScore =
            tables::StcItemGearScoreModel::calcGearScore(*row, _propAdditional, _propBasics); // the lists' order affects the rounding
}

void ItemHeroVO::parse(const Record& record)
{
    ItemVO::parse(record);
    Keys::from(record["info"])("pos", _equipPos);
    const auto row = table<tables::StcItemHeroModel>().getItem(typeId);
    tbl = row;
    // The list is rebuilt at each parse, so without this a second record would double the
    // attributes.
    _propBasics.clear();
    // Attributes with a value of 0 are left out, and the others follow the order of ARR_PROPERTY.
    for (const PropertyRow& property : PropertyType::ARR_PROPERTY)
        if (const double value = row->getPropertyValue(property.key).number()) _propBasics.emplace_back(property).value = value;
}

void ItemConsumeVO::parse(const Record& record)
{
    ItemVO::parse(record);
    tbl = table<tables::StcItemConsumeModel>().getItem(typeId);
    source = table<tables::StcItemSourceModel>().getItemVO(typeId);
}

void ItemRuneVO::parse(const Record& record)
{
    ItemVO::parse(record);
    tbl = table<tables::StcItemRuneModel>().getItem(typeId);
}

std::shared_ptr<ItemVO> VOFactory::createItem(int type)
{
    switch (type) {
    case ItemType::ITEM_TYPE_PLAYER: return std::make_shared<ItemPlayerVO>();
    case ItemType::ITEM_TYPE_HERO: return std::make_shared<ItemHeroVO>();
    case ItemType::ITEM_TYPE_CONSUME: return std::make_shared<ItemConsumeVO>();
    case ItemType::ITEM_TYPE_RUNE: return std::make_shared<ItemRuneVO>();
    // BagVO::parse() takes null as an unknown kind and skips the record.
    default: return nullptr;
    }
}

}
