/*
 * Turns an item cell into the HTML texts of its tip. updateItemTips picks a writer by the cell's
 * type, and the writer first has renewed() put a texts object with name, count and description
 * into cell.tips, then replaces or adds what its kind needs. Equipment does the most: it looks up
 * the piece worn in the same slot, writes that cell's texts through the same method and compares
 * the two scores. Attribute lines pass through add(), which keeps them with and without the range
 * they were rolled from.
 */
#include "game/toolkit/tips/ItemTipsFormattingModel.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/tips/ItemFormatting.h"
#include "game/toolkit/tips/ItemTipsVO.h"

namespace game::tips
{

using engine::text;
using tables::TBLItemPlayerValueVO;

static constexpr const char *PLAIN = "f14_#ffffff_ld4", *TITLE = "f14_#ffffff_ld4_ls1", *DESCRIPTION = "f14_#ffffff_ld1_ls1",
                            *BAD = "f12_#ff0000_ld4", *GOOD = "f12_#00ff00_ld4";

static std::string span(const std::string& content, const std::string& style)
{
    return HTMLFormatting::spanNode(content, style);
}

// Tables write a tab as a backslash and a "t".
static std::string withTabs(std::string content)
{
    // The tab that is put in has no backslash, so searching again from the same place cannot find
    // it twice and the loop ends.
    for (size_t at = 0; (at = content.find("\\t", at)) != content.npos;) content.replace(at, 2, "\t");
    return content;
}

// The reference stays good only while cell.tips holds the object; the next call for the same cell
// hands it back to the pool. `tbl` must be set, even for a cell without an item.
template<class T>
static T& renewed(BagVO& cell)
{
    cell.tips.reset(); // goes back to the pool first, which then gives the same object again
    T& tips = ObjectPoolMgr::inst().borrowObj<T>();
    cell.tips.reset(&tips);
    tips.strName = span(cell.tbl->getName(), TITLE);
    tips.strCount = span(text("拥有", cell.itemCount(), "件"), TITLE);
    tips.strDesc = span(cell.tbl->getDesc(), DESCRIPTION);
    return tips;
}

void ItemTipsFormattingModel::updateItemTips(BagVO* cell)
{
    if (!cell) return;
    switch (cell->type()) {
    case ItemType::ITEM_TYPE_PLAYER: return updatePlayer(*cell);
    case ItemType::ITEM_TYPE_HERO: return updateHero(*cell);
    case ItemType::ITEM_TYPE_CONSUME: return updateConsume(*cell);
    case ItemType::ITEM_TYPE_RUNE: return updateRune(*cell);
    }
}

// Finds the other half of a pair of attributes in the same list, or null if it is not there. The
// result points into `list`, so it must not outlive it.
static const PropertyVO* partnerOf(const PropertyVO& attribute, const Properties& list)
{
    const auto partner = std::ranges::find(list, ItemFormatting::partnerOf(attribute.key), &PropertyVO::key);
    return partner == list.end() ? nullptr : &*partner;
}

// The range from which the attribute was rolled; "" if unknown. `ranges` belong to the item's level, `rate` to its quality.
static std::string rangeOf(std::string_view key, const TBLItemPlayerValueVO& ranges, double rate)
{
    const std::string_view partner = ItemFormatting::partnerOf(key);
    // For a pair, the low end comes from the attribute itself and the high end from its partner,
    // so that both together read as one range. An attribute without a partner gives both ends
    // itself. NaN at either end means that the table has no range.
    const double low = ranges.getMinAndMax(key, rate).min, high = ranges.getMinAndMax(partner.empty() ? key : partner, rate).max;
    if (std::isnan(low) || std::isnan(high)) return "";
    const bool percentage = PropertyType::find(key)->percentage;
    // A plain attribute with the ends 12 and 18 gives "(12-18)"; percentages are formatted as such
    // at both ends.
    const auto end = [&](double value) {
        return percentage ? StringFormatting::formatPercentage(value, 1) : text(engine::Record(value).integer());
    };
    return span("(" + end(low) + "-" + end(high) + ")", "f12_#bda6c1_ls1");
}

// An empty line drops the attribute from both lists. A line without a range goes into `normal`
// only, so `withRange` can be shorter and the two must not be matched by position.
static void add(ItemTipsGroup& group, const std::string& line, const std::string& range)
{
    if (line.empty()) return;
    group.normal.push_back(line);
    if (!range.empty()) group.withRange.push_back(line + " " + range);
}

void ItemTipsFormattingModel::updatePlayer(BagVO& cell)
{
    auto& tips = renewed<ItemTipsPlayerVO>(cell);
    const ItemVO* item = cell.item();
    // A piece that is in use is compared with nothing. This also ends the call for the worn piece
    // below after one step, as that one looks for no further piece if it is marked as in use.
    BagVO* worn = item && !item->inUse ? _player->worn(item->pos()) : nullptr;
    if (worn && (worn->empty() || worn->itemId() == cell.itemId())) worn = nullptr;
    // Set even when it is null, or the piece of an earlier comparison would stay beside the tip.
    cell.compareItem = worn;
    // This renews the tips of the other cell only, so `tips` remains valid.
    if (worn) updatePlayer(*worn);
    // renewed() has already written name, count and description from the table; an empty cell must
    // show none of them.
    if (!item) return tips.renew();

    tips.strInUse = span(item->inUse ? "已装备" : "未装备", PLAIN);
    tips.strName = span(cell.tbl->getName(), ItemType::getStyleByItemQuality(cell.quality()) + "_ld4_ls1");
    tips.strDesc = span(withTabs(cell.tbl->getDesc()), DESCRIPTION);

    const int pos = cell.tbl->getPropertyValue("pos").integer(), profession = cell.tbl->getProfession();
    // Profession 0 fits everyone. If the player has no profession in use, a piece that asks for
    // one does not fit and is marked red.
    const bool fits = !profession || (_player->useProf() && profession == _player->useProf()->profession);
    // A score of 120 against a worn 100 gives 20: green, with BETTER. Against 130 it gives -10:
    // red, with WORSE. With nothing to compare it stays 0, which is plain and SAME.
    const int better = worn ? cell.gearScore() - worn->gearScore() : 0;
    // Slots outside 1 to 12 use entry 0, which keeps the index inside the table of names.
    tips.strCategory = span(ItemType::EQUIPMENT_TYPE_NAME[pos > 0 && pos <= 12 ? size_t(pos) : 0], PLAIN);
    tips.strQuality = ItemFormatting::getQualityName(cell.quality());
    tips.strWearGrade = span(text(cell.level()), cell.level() > _player->expValue.level() ? BAD : PLAIN);
    tips.strProfession = span(PlayerType::PROFESSION_NAME(profession), fits ? PLAIN : BAD);
    tips.strScore = span(text(cell.gearScore()), better > 0 ? GOOD : better < 0 ? BAD : PLAIN);
    tips.showUpDown = better > 0 ? tips.BETTER : better < 0 ? tips.WORSE : tips.SAME;

    const auto ranges = _ranges->getItem(cell.level());
    const double rate = _constants->equipQualityPropValRate(cell.quality());
    tips.attribute.basics.header = span("基础属性", TITLE);
    for (const PropertyVO& attribute : item->basics())
        add(tips.attribute.basics, ItemFormatting::getItemTipsBasicAttrib(attribute, partnerOf(attribute, item->basics())),
            rangeOf(attribute.key, *ranges, rate));
    tips.attribute.additional.header = span("附加属性", TITLE);
    // The maximum handed to the formatter is asked for without the quality's rate, whereas the
    // range beside the line includes it.
    for (const PropertyVO& attribute : item->additional()) {
        const bool block = attribute.key == ItemType::PROPERTY_DEC_DAMAGE_RATE || attribute.key == ItemType::PROPERTY_DEC_DAMAGE_MIN;
        add(tips.attribute.additional,
            ItemFormatting::getItemTipsAdditionalAttrib(attribute, partnerOf(attribute, item->additional()),
                                                        ranges->getMinAndMax(attribute.key).max),
            block ? "" : rangeOf(attribute.key, *ranges, rate)); // blocking shows a range only among the basic attributes
    }
}

void ItemTipsFormattingModel::updateHero(BagVO& cell)
{
    auto& tips = renewed<ItemTipsVO>(cell);
    tips.attribute.basics.header = span("属性", TITLE);
    // The heading alone does no harm, since ItemTipsAttribute leaves out a group without lines.
    if (!cell.item()) return;
    const Properties& all = cell.item()->basics();
    for (const PropertyVO& attribute : all)
        add(tips.attribute.basics, ItemFormatting::getItemTipsAdditionalAttrib(attribute, partnerOf(attribute, all)), "");
}

void ItemTipsFormattingModel::updateConsume(BagVO& cell)
{
    auto& tips = renewed<ItemTipsVO>(cell);
    // For these two currencies the caption and amount replace the usual sentence about how many
    // pieces are owned.
    if (cell.typeId() == ItemType::DIAMONDS) tips.strCount = span(text("钻石", cell.itemCount()), TITLE);
    if (cell.typeId() == ItemType::SLIVER_COIN) tips.strCount = span(text("银币", cell.itemCount()), TITLE);
    tips.strDesc = withTabs(tips.strDesc);
}

void ItemTipsFormattingModel::updateRune(BagVO& cell)
{
    auto& tips = renewed<ItemTipsVO>(cell);
    tips.attribute.basics.header = span("属性", TITLE);
    // Gives null if the row is not that of a rune; the tip then has no attribute lines.
    const auto* rune = dynamic_cast<const tables::TBLItemRuneVO*>(static_cast<const tables::TBLVO*>(cell.tbl));
    if (!rune) return;
    for (const tables::PropertyValue& attribute : rune->vecProperty) {
        // A rune keeps the other half of a pair in `property2` and not in the list, so partnerOf()
        // above is of no use here. It is passed on only for a key that can have a partner.
        const bool range = !ItemFormatting::partnerOf(attribute.key).empty() && rune->property2;
        add(tips.attribute.basics, ItemFormatting::getItemTipsAdditionalAttrib(attribute, range ? &*rune->property2 : nullptr), "");
    }
}

}
