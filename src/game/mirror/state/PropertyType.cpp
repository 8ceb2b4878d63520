/*
 * Holds the one table of attributes and answers questions about it by key. Each lookup goes
 * through find(), which searches a sorted index of pointers and leaves the table itself in display
 * order. Labels and formatted amounts are then taken from the row that was found, and an unknown
 * key leads to an empty text.
 */
#include "game/mirror/state/PropertyType.h"

#include "game/mirror/state/PropertyVO.h"
#include "game/services/core/StringFormatting.h"

namespace game
{

// The order matters beyond display: PropertySet creates its amounts in this order and finds them
// again by a row's offset here. A new row also needs the array size raised in the header and here,
// and its key must differ from all others, because find() returns a single row for a key.
const std::array<PropertyRow, 42> PropertyType::ARR_PROPERTY = {{
    {PropertyType::PROPERTY_PROP_STRE, "力量", false},
    {PropertyType::PROPERTY_PROP_DEXT, "敏捷", false},
    {PropertyType::PROPERTY_PROP_INTE, "智力", false},
    {PropertyType::PROPERTY_PROP_ENDU, "耐力", false},
    {PropertyType::PROPERTY_ATTACK_MIN, "攻击下限", false},
    {PropertyType::PROPERTY_ATTACK_MAX, "攻击上限", false},
    {PropertyType::PROPERTY_ATTACK_SPEED, "攻速", false},
    {PropertyType::PROPERTY_BANG_RATE, "暴击概率提高", true},
    {PropertyType::PROPERTY_BANG_DAMAGE, "暴击效果提高", true},
    {PropertyType::PROPERTY_ARMOR, "护甲", false},
    {PropertyType::PROPERTY_ADD_PHYSICS, "物理伤害加成", true},
    {PropertyType::PROPERTY_ADD_ICE, "冰霜伤害提高", true},
    {PropertyType::PROPERTY_ADD_FIRE, "火焰伤害提高", true},
    {PropertyType::PROPERTY_ADD_FLASH, "雷电伤害提高", true},
    {PropertyType::PROPERTY_ADD_POISON, "毒素伤害提高", true},
    {PropertyType::PROPERTY_ADD_HOLY, "神圣伤害提高", true},
    {PropertyType::PROPERTY_ADD_SPRITE_DAMAGE, "对精英怪伤害提高", true},
    {PropertyType::PROPERTY_ADD_HEAD_DAMAGE, "对首领怪伤害提高", true},
    {PropertyType::PROPERTY_DEC_ICE, "冰霜抗性", false},
    {PropertyType::PROPERTY_DEC_FIRE, "火焰抗性", false},
    {PropertyType::PROPERTY_DEC_FLASH, "雷电抗性", false},
    {PropertyType::PROPERTY_DEC_POISON, "毒素抗性", false},
    {PropertyType::PROPERTY_DEC_HOLY, "神圣抗性", false},
    {PropertyType::PROPERTY_DEC_BACK_DAMAGE, "远程伤害减免", true},
    {PropertyType::PROPERTY_DEC_FRONT_DAMAGE, "近战伤害减免", true},
    {PropertyType::PROPERTY_DEC_SPRITE_DAMAGE, "对精英怪伤害减免", true},
    {PropertyType::PROPERTY_DEC_HEAD_DAMAGE, "对首领怪伤害减免", true},
    {PropertyType::PROPERTY_INC_HP, "生命值加成提高", true},
    {PropertyType::PROPERTY_INC_EXP, "击杀经验提高", false},
    {PropertyType::PROPERTY_INC_COIN, "银币掉落提高", true},
    {PropertyType::PROPERTY_INC_DROP_EQUIP_PROP, "魔法道具寻获提高", true},
    {PropertyType::PROPERTY_HIT_RECOVERY, "击中回复", false},
    {PropertyType::PROPERTY_DEC_DAMAGE_RATE, "格挡概率提高", true},
    {PropertyType::PROPERTY_DEC_DAMAGE_MIN, "格挡下限", false},
    {PropertyType::PROPERTY_DEC_DAMAGE_MAX, "格挡上限", false},
    {PropertyType::PROPERTY_REAL_DAMAGE, "无视防御伤害", false},
    {PropertyType::PROPERTY_ADD_ABS_BANG_DAMAGE, "暴击值", false},
    {PropertyType::PROPERTY_DEC_ABS_BANG_DAMAGE, "韧性值", false},
    {PropertyType::PROPERTY_ADD_BREAK_ARMOR_DAMAGE, "破甲值", false},
    {PropertyType::PROPERTY_DEC_BREAK_ARMOR_DAMAGE, "坚固值", false},
    {PropertyType::PROPERTY_ADD_BREAK_RESIST_DAMAGE, "穿透值", false},
    {PropertyType::PROPERTY_DEC_BREAK_RESIST_DAMAGE, "偏斜值", false},
}};

const PropertyRow* PropertyType::find(std::string_view key)
{
    // Built once, at the first call. It sorts pointers instead of rows, so the table keeps its
    // order and a result still tells its position there.
    static const auto sorted = [] {
        std::array<const PropertyRow*, ARR_PROPERTY.size()> all;
        for (size_t i = 0; i < all.size(); ++i) all[i] = &ARR_PROPERTY[i];
        std::ranges::sort(all, {}, &PropertyRow::key);
        return all;
    }();
    // This gives the first key that is not less than the one sought, which may be a different key
    // or the end, hence both tests below. For example, "attack" lands on "attackMax" and so yields
    // null.
    const auto at = std::ranges::lower_bound(sorted, key, {}, &PropertyRow::key);
    return at != sorted.end() && (*at)->key == key ? *at : nullptr;
}

std::string_view PropertyType::ATTR_KEY(std::string_view key)
{
    const PropertyRow* row = find(key);
    return row ? row->label : "";
}

// The row decides the form: "bangRate" is formatted as a percentage, "armor" as a whole number.
std::string PropertyType::getAttributeByType(std::string_view key, double value)
{
    const PropertyRow* row = find(key);
    if (!row) return "";
    // An amount that was never read is not a number; a flat attribute then shows 0.
    return row->percentage ? StringFormatting::formatPercentage(value)
                           : std::to_string(engine::Record(std::isnan(value) ? 0 : value).integer());
}

// Names a rune by its one or two attributes. Usually the labels are joined, so "decIce" and
// "decFire" give "冰霜抗性/火焰抗性".
std::string PropertyType::getRunePropertyShowName(const PropertyVO* first, const PropertyVO* second)
{
    static const std::pair<std::string_view, const char*> shorter[] = {{PROPERTY_ATTACK_MIN, "攻击"},
                                                                       {PROPERTY_ADD_PHYSICS, "全属性伤害"},
                                                                       {PROPERTY_BANG_RATE, "暴击概率"},
                                                                       {PROPERTY_BANG_DAMAGE, "暴击效果"}};
    if (!first) return "";
    // These names stand for the whole rune, so the second attribute is ignored: "attackMin" with
    // "attackMax" gives just "攻击". Only the first key is compared, so the order of the arguments
    // matters.
    for (const auto& [key, name] : shorter)
        if (first->key == key) return name;
    // A copy is needed, because the label is only a view of constant text and the second label may
    // be appended.
    std::string name(ATTR_KEY(first->key));
    return second ? name.append("/").append(ATTR_KEY(second->key)) : name;
}

}
