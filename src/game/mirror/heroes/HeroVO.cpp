/*
 * Builds a hero from server records and keeps the table rows, bag cells and recipes that depend on
 * it up to date. HeroEntityVO holds the numbers and passes on the changes of its parts; HeroVO
 * follows the entity, and its changed() rebinds what depends on a number before passing the news
 * on. The card id must be set before the entity is read, and the quality before the equipment, as
 * the bindings look rows up by them. Cards that are not summoned take setHeroCardId() and
 * initNotSummoned() instead of a record.
 */
#include "game/mirror/heroes/HeroVO.h"

#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::heroes
{

using engine::Record;

HeroEntityVO::HeroEntityVO()
{
    for (VOBase* part : std::initializer_list<VOBase*>{&expValue, &wonder, &wing, &power, &healthVO, &skillQ, &skillW, &skillE, &skillR})
        follow(*part);
    heroQuality.forget(); // so that the first quality finds its rows even if it is 0
}

// The quality comes before the equipment, as it decides which items the slots ask for.
void HeroEntityVO::keys(Keys& k)
{
    k("heroStar", heroStar)("heroQuality", heroQuality).part("expValue", expValue);
    for (int slot = 0; Field<int> & equip : equips) k(("equip" + std::to_string(++slot)).c_str(), equip);
    NPCVO::keys(k);
    k("userId", userId).part("wonder", wonder).part("wing", wing);
    if (k.in()) {
        // Reading merges: fruits that the record leaves out stay as they were.
        for (const Record& record : (*k.in())["devilFruits"].items()) readFruit(record);
    } else {
        Record& fruits = k.out()->edit("devilFruits") = Record::list();
        for (const auto& [id, fruit] : dicDevilFruit) fruits.add(fruit->state());
    }
    k("runes", _runes, [this](std::vector<int> runes) { setRunes(std::move(runes)); });
}

void HeroEntityVO::readFruit(const Record& record)
{
    // A fruit that is already known is updated in place, so it is followed only once and keeps its
    // listeners.
    auto& fruit = dicDevilFruit[record["fruitId"].integer()];
    if (!fruit) {
        fruit = std::make_unique<HeroDevilFruitVO>();
        follow(*fruit);
    }
    fruit->parse(record);
}

void HeroEntityVO::setRunes(std::vector<int> runes)
{
    // Nine ids lose the first and leave eight; ten or more keep their first eight.
    if (runes.size() == RuneVO::SLOTS + 1) runes.erase(runes.begin());
    if (runes.size() > RuneVO::SLOTS) runes.resize(RuneVO::SLOTS);
    // An empty list counts as all empty too, since both counts are 0.
    const bool allEmpty = std::ranges::count(runes, 0) == std::ssize(runes);
    if (runes == _runes && !allEmpty) return;
    _runes = std::move(runes);
    changed(VOSignal::TYPE_HERO_RUNE_CHANGE);
}

HeroEntityVO::Total HeroEntityVO::getTotalDevilFruit() const
{
    Total total;
    // Fruits with 30 of 100 and 10 of 50 give 40 of 150; a third that no record has named adds
    // nothing to either sum.
    for (const tables::TBLHeroDevilFruitVO* row : _fruits->getTBLListByHeroID(heroCardId))
        if (const auto fruit = dicDevilFruit.find(row->fruitId); fruit != dicDevilFruit.end()) {
            total.value += fruit->second->value();
            total.limit += row->upperLimit[heroQuality()];
        }
    return total;
}

HeroVO::HeroVO()
{
    follow(entity);
}

void HeroVO::keys(Keys& k)
{
    k("heroCardId", _heroCardId)("heroId", heroId)("summoned", summoned)("fightPos", fightPos).part("entity", entity);
    if (k.out()) k.out()->set("canSummon", canSummon());
}

void HeroVO::parse(const Record& record)
{
    // Set before the entity is read: for a card not yet summoned, bindStar() would raise a star of
    // 0 to 1.
    summoned = true;
    _canSummon = false;
    const int cardBefore = _heroCardId, qualityBefore = heroQuality();
    // Both card ids go in before entity.parse(), whose announcements already look rows up by card.
    if (const auto card = valueOf<int>(record["heroCardId"])) _heroCardId = entity.heroCardId = *card;
    heroId = entity.heroId = record["heroId"].finite().value_or(entity.heroCardId);
    entity.parse(record);
    // Another hero has other rows. If its star or quality is the same number, no change is announced that would find them.
    if (cardBefore && cardBefore != _heroCardId) {
        bindStar();
        bindQuality();
        if (!devilFruitItem.empty()) bindDevilFruits();
    }
    // Another card or quality asks for other equipment. A slot whose worn item stays the same announces nothing, so all are bound here.
    if (cardBefore && (cardBefore != _heroCardId || qualityBefore != heroQuality()))
        for (size_t slot = 0; slot < equipment.size(); ++slot) bindEquipment(slot);
    guideVO->canSummon = false;
}

void HeroVO::setHeroCardId(int id)
{
    // Only the devil fruits are bound here; the star rows follow with initNotSummoned() or a
    // record.
    _heroCardId = entity.heroCardId = id;
    bindDevilFruits();
}

void HeroVO::initNotSummoned()
{
    bindStar();
}

// Updates what depends on the entity, before the change is announced.
void HeroVO::changed(int code)
{
    // The codes are consecutive, so `code` minus TYPE_HERO_EQUIP1 is the index: TYPE_HERO_EQUIP3
    // gives 2.
    static_assert(VOSignal::TYPE_HERO_EQUIP4 - VOSignal::TYPE_HERO_EQUIP1 == 3);
    switch (code) {
    case VOSignal::TYPE_HERO_STAR_CHANGE: bindStar(); break;
    case VOSignal::TYPE_HERO_QUALITY_CHANGE:
        bindQuality();
        // -1 counts as worn here, so the slots of a new hero wait for their own codes.
        for (size_t slot = 0; slot < equipment.size(); ++slot)
            if (!entity.equips[slot]()) bindEquipment(slot); // a worn slot follows when the push comes that empties it
        break;
    case VOSignal::TYPE_HERO_EQUIP1:
    case VOSignal::TYPE_HERO_EQUIP2:
    case VOSignal::TYPE_HERO_EQUIP3:
    case VOSignal::TYPE_HERO_EQUIP4: bindEquipment(size_t(code - VOSignal::TYPE_HERO_EQUIP1)); break;
    case VOSignal::TYPE_HERO_RUNE_CHANGE: bindRunes(); break;
    case VOSignal::TYPE_HERO_CAN_SUMMON: return signal.dispatch(code, true); // the payload says nothing: listeners read canSummon()
    }
    VOBase::changed(code);
}

void HeroVO::bindStar()
{
    if (!summoned && heroStar() < 1) entity.heroStar = 1; // this calls bindStar() again
    tblPropHeroStarVO = _stars->getTBLByStar(_heroCardId, heroStar());
    // With a limit of 10, star 4 gives row 5, and star 10 gives min(10, 9) + 1, which is row 10
    // again.
    tblPropHeroStarNextVO = _stars->getTBLByStar(_heroCardId, std::min(heroStar(), _limits->heroStarLimit() - 1) + 1);
    itemUpgradeStar = _cells->getItemsByTypeId(tblPropHeroStarVO->upgradeStarItemId);
    itemCoinStar = _cells->getItemCoin();
    // Comes last, as it reads the row and the cell found above.
    updateCanSummon();
}

void HeroVO::updateCanSummon()
{
    // With 30 stones needed, a card of at most one star becomes summonable at 30. Without a cell
    // the former answer stands.
    if (itemUpgradeStar) _canSummon = heroStar() <= 1 && itemUpgradeStar->itemCount() >= tblPropHeroStarVO->summonItemNeedNum;
}

void HeroVO::onSoulStones(int code)
{
    if (code != VOSignal::TYPE_ITEM_COUNT && code != VOSignal::TYPE_BAG_ITEM_CHANGE) return;
    updateCanSummon();
    changed(VOSignal::TYPE_HERO_STAR_ITEM_CHANGE);
}

void HeroVO::bindQuality()
{
    const int quality = heroQuality();
    tblQualityUpgradeVO = _upgrades->getTBLVOByQuality(_heroCardId, quality);
    tblHeroQualityVO = _qualities->getItemVO(_heroCardId, quality);
    tblHeroQualityNextVO = _qualities->getItemVO(_heroCardId, std::min(quality, _limits->heroQualityLimit() - 1) + 1);
    if (!tblQualityUpgradeVO) return;
    // The table's columns count the slots from 1, the array from 0.
    for (int slot = 1; HeroEquipmentVO & place : equipment)
        place.setCompose(_recipes->getComposeByID(tblQualityUpgradeVO->itemComposeId[slot++]));
}

void HeroVO::bindEquipment(size_t place)
{
    if (!tblQualityUpgradeVO) return;
    const int slot = int(place) + 1;
    const auto& row = *tblQualityUpgradeVO;
    equipment[place].update(entity.equips[place](), row.equipId[slot], row.equipLevel[slot], row.equipNeedNum[slot],
                            _cells->getItemsByTypeId(row.equipId[slot]));
}

void HeroVO::bindRunes()
{
    for (size_t i = 0; i < entity.runes().size(); ++i) {
        // Slots are made on first need and reused, so a RuneVO keeps its address when the vector
        // grows.
        if (i == runes.size()) runes.push_back(std::make_unique<RuneVO>(int(i) + 1));
        runes[i]->setId(entity.runes()[i]);
    }
}

void HeroVO::bindDevilFruits()
{
    // Builds the list anew, so earlier pointers to its entries become invalid.
    devilFruitItem.clear();
    for (const tables::TBLHeroDevilFruitVO* row : _fruits->getTBLListByHeroID(_heroCardId))
        devilFruitItem.push_back(std::make_unique<DevilFruitVO>(*row, _cells->getItemsByTypeId(row->itemId)));
}

void HeroVO::changeRunes(const Record& ids)
{
    if (auto runes = valueOf<std::vector<int>>(ids)) entity.setRunes(std::move(*runes));
}

}
