/*
 * Turns an attribute's key and value into one line of styled HTML. The two public line builders
 * drop the keys that get no line, choose a caption and leave the arrangement to line(). A range is
 * printed as a whole with its lower end, so the caller looks up the upper end through partnerOf
 * and passes it as the partner.
 */
#include "game/toolkit/tips/ItemFormatting.h"

#include "engine/base/Text.h"
#include "game/mirror/state/ItemType.h"
#include "game/services/core/HTMLFormatting.h"

namespace game::tips
{

static constexpr const char *VALUE = "f14_#bda6c1_ld4_ml10_ls1", *CAPTION = "f14_#6969ff_ld4_ml10_ls1";

static std::string span(const std::string& text, const char* style)
{
    return HTMLFormatting::spanNode(text, style);
}

std::string ItemFormatting::getQualityName(int quality)
{
    static const char* names[] = {"白", "绿", "蓝", "紫", "橙", "暗金"};
    // A known quality of 3 takes index 2, "蓝". An unknown one falls back to the first name, which
    // keeps the index inside the array, but its style is still looked up by the number given.
    const bool known = quality >= ItemType::ITEM_QUALITY_1 && quality <= ItemType::ITEM_QUALITY_6;
    return HTMLFormatting::spanNode(names[known ? quality - 1 : 0], ItemType::getStyleByItemQuality(quality) + "_ld4_ls1");
}

std::string_view ItemFormatting::partnerOf(std::string_view key)
{
    return key == ItemType::PROPERTY_ATTACK_MIN       ? ItemType::PROPERTY_ATTACK_MAX
           : key == ItemType::PROPERTY_DEC_DAMAGE_MIN ? ItemType::PROPERTY_DEC_DAMAGE_MAX
                                                      : "";
}

static bool isOneOf(std::string_view key, std::initializer_list<std::string_view> keys)
{
    return std::ranges::find(keys, key) != keys.end();
}

// Arranges the line in one of three ways: a range and a plain value put "+" and the amount before
// the caption, while percentages and PROPERTY_INC_EXP put the caption first and add no "+".
static std::string line(const ItemFormatting::Attribute& attribute, const ItemFormatting::Attribute* partner, const std::string& caption,
                        const char* captionStyle, bool bullet, const std::string& end)
{
    const auto amount = [&](double value) { return PropertyType::getAttributeByType(attribute.key, value); };
    const std::string start = bullet ? span("◆  ", "f10_#bda6c1_ld4") : "", said = span(caption, captionStyle);
    // A key with a partner key is the lower end of a range. If the amounts read 10 and 20, this
    // gives "+10-20" and the caption; without a partner just "+10". `end` is left out here, which
    // is what keeps the maximum mark off ranges.
    if (!ItemFormatting::partnerOf(attribute.key).empty()) {
        const std::string high = partner ? "-" + amount(partner->value) : "";
        return start + span("+" + amount(attribute.value) + high, VALUE) + " " + said;
    }
    // The result of find() is used untested, so the key has to be known by now: one caller checks
    // it with find(), the other admits only a fixed list of keys.
    if (PropertyType::find(attribute.key)->percentage || attribute.key == ItemType::PROPERTY_INC_EXP)
        return start + said + " " + span(amount(attribute.value), VALUE) + end;
    return start + span("+" + amount(attribute.value), VALUE) + " " + said + end;
}

std::string ItemFormatting::getItemTipsBasicAttrib(const Attribute& attribute, const Attribute* partner, bool bullet)
{
    const std::string_view key = attribute.key;
    // These have to be dropped before the next test, which would otherwise report them as unknown.
    if (isOneOf(key, {ItemType::PROPERTY_ATTACK_MAX, ItemType::PROPERTY_DEC_DAMAGE_MAX, "mainPropValue"})) return "";
    // Any other key yields a visible text that contains the key, not an empty line.
    if (!isOneOf(key,
                 {ItemType::PROPERTY_ARMOR, ItemType::PROPERTY_BANG_DAMAGE, ItemType::PROPERTY_BANG_RATE, ItemType::PROPERTY_ATTACK_MIN,
                  ItemType::PROPERTY_ATTACK_SPEED, ItemType::PROPERTY_DEC_DAMAGE_RATE, ItemType::PROPERTY_DEC_DAMAGE_MIN}))
        return span(engine::text("未知的基础属性", key), CAPTION);
    const std::string caption = key == ItemType::PROPERTY_ATTACK_MIN       ? "攻击"
                                : key == ItemType::PROPERTY_DEC_DAMAGE_MIN ? "格挡值"
                                                                           : std::string(PropertyType::ATTR_KEY(key));
    return line(attribute, partner, caption, key == ItemType::PROPERTY_ARMOR ? VALUE : CAPTION, bullet, "");
}

std::string ItemFormatting::getItemTipsAdditionalAttrib(const Attribute& attribute, const Attribute* partner, double maximum, bool bullet)
{
    const std::string_view key = attribute.key;
    // Two more keys than in the basic lines are left out silently.
    if (isOneOf(key, {ItemType::PROPERTY_ATTACK_MAX, ItemType::PROPERTY_DEC_DAMAGE_MAX, ItemType::PROPERTY_DEC_BACK_DAMAGE,
                      ItemType::PROPERTY_DEC_FRONT_DAMAGE, "mainPropValue"}))
        return "";
    // Has to precede line(), which relies on the key being known.
    if (!PropertyType::find(key)) return span(engine::text("未知的附加属性", key), CAPTION);
    const std::string caption = key == ItemType::PROPERTY_ATTACK_MIN       ? "攻击"
                                : key == ItemType::PROPERTY_DEC_DAMAGE_MIN ? "格挡"
                                : key == ItemType::PROPERTY_ADD_PHYSICS    ? "物理伤害提高"
                                                                           : std::string(PropertyType::ATTR_KEY(key));
    // The comparison is exact: with a maximum of 12, a value of 12 is marked, but 11.9 or 12.5 is
    // not.
    return line(attribute, partner, caption, CAPTION, bullet, attribute.value == maximum ? span(" (MAX)", VALUE) : "");
}

}
