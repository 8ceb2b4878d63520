/*
 * Defines the keys by which attributes are known in records and tables, and the row that adds a
 * label and a display form to each key. Code passes a key to the static functions, which look up
 * its row and derive texts from it. The names for base attributes of equipment are aliases of the
 * same keys, so either name finds the same row. PropertySet relies on the table's order as well as
 * on its contents.
 */
#pragma once
#include <array>
#include <string>
#include <string_view>

namespace game
{

// Only declared here, because PropertyVO.h itself includes this header; pointers to it need no
// more.
struct PropertyVO;

// One of the attributes that fighters, equipment, runes, skins and grow-up lines carry. Tables and server records name it by its key.
struct PropertyRow {
    // Both are views that own no text. The rows of the table point to string literals, which last
    // as long as the program.
    std::string_view key, label;
    bool percentage; // shown as one: 0.05 is 5.00%
};

// The vocabulary of the attributes.
struct PropertyType {
    // These texts must match the keys in server records letter by letter, since PropertySet reads
    // a record by them. Compare them through std::string_view, as find() does: == on two plain
    // pointers compares addresses, not letters.
    static constexpr const char *PROPERTY_PROP_STRE = "propStre", *PROPERTY_PROP_DEXT = "propDext", *PROPERTY_PROP_INTE = "propInte",
                                *PROPERTY_PROP_ENDU = "propEndu", *PROPERTY_ATTACK_MIN = "attackMin", *PROPERTY_ATTACK_MAX = "attackMax",
                                *PROPERTY_ATTACK_SPEED = "attackSpeed", *PROPERTY_BANG_RATE = "bangRate",
                                *PROPERTY_BANG_DAMAGE = "bangDamage", *PROPERTY_ARMOR = "armor", *PROPERTY_ADD_PHYSICS = "addPhysics",
                                *PROPERTY_ADD_ICE = "addIce", *PROPERTY_ADD_FIRE = "addFire", *PROPERTY_ADD_FLASH = "addFlash",
                                *PROPERTY_ADD_POISON = "addPoison", *PROPERTY_ADD_HOLY = "addHoly",
                                *PROPERTY_ADD_SPRITE_DAMAGE = "addSpriteDamage", *PROPERTY_ADD_HEAD_DAMAGE = "addHeadDamage",
                                *PROPERTY_DEC_ICE = "decIce", *PROPERTY_DEC_FIRE = "decFire", *PROPERTY_DEC_FLASH = "decFlash",
                                *PROPERTY_DEC_POISON = "decPoison", *PROPERTY_DEC_HOLY = "decHoly",
                                *PROPERTY_DEC_BACK_DAMAGE = "decBackDamage", *PROPERTY_DEC_FRONT_DAMAGE = "decFrontDamage",
                                *PROPERTY_DEC_SPRITE_DAMAGE = "decSpriteDamage", *PROPERTY_DEC_HEAD_DAMAGE = "decHeadDamage",
                                *PROPERTY_INC_HP = "incHp", *PROPERTY_INC_EXP = "incExp", *PROPERTY_INC_COIN = "incCoin",
                                *PROPERTY_INC_DROP_EQUIP_PROP = "incDropEquipProp", *PROPERTY_HIT_RECOVERY = "hitRecovery",
                                *PROPERTY_DEC_DAMAGE_RATE = "decDamageRate", *PROPERTY_DEC_DAMAGE_MIN = "decDamageMin",
                                *PROPERTY_DEC_DAMAGE_MAX = "decDamageMax", *PROPERTY_REAL_DAMAGE = "realDamage",
                                *PROPERTY_ADD_ABS_BANG_DAMAGE = "addAbsBangDamage", *PROPERTY_DEC_ABS_BANG_DAMAGE = "decAbsBangDamage",
                                *PROPERTY_ADD_BREAK_ARMOR_DAMAGE = "addBreakArmorDamage",
                                *PROPERTY_DEC_BREAK_ARMOR_DAMAGE = "decBreakArmorDamage",
                                *PROPERTY_ADD_BREAK_RESIST_DAMAGE = "addBreakResistDamage",
                                *PROPERTY_DEC_BREAK_RESIST_DAMAGE = "decBreakResistDamage";

    // For example, 10 points of endurance stand for 1480 hit points.
    static constexpr int LIFE_OF_ENDURANCE = 148; // hit points for each point of endurance

    // The base attributes of equipment.
    static constexpr const char *BASIC_ATTRIB_STR_ARMOR = PROPERTY_ARMOR, *BASIC_ATTRIB_STR_BANG_DAMAGE = PROPERTY_BANG_DAMAGE,
                                *BASIC_ATTRIB_STR_BANG_RATE = PROPERTY_BANG_RATE, *BASIC_ATTRIB_STR_ATTACK_MIN = PROPERTY_ATTACK_MIN,
                                *BASIC_ATTRIB_STR_ATTACK_MAX = PROPERTY_ATTACK_MAX, *BASIC_ATTRIB_STR_ATTACK_SPEED = PROPERTY_ATTACK_SPEED,
                                *BASIC_ATTRIB_STR_DEC_DAMAGE_RATE = PROPERTY_DEC_DAMAGE_RATE,
                                *BASIC_ATTRIB_STR_DEC_DAMAGE_MIN = PROPERTY_DEC_DAMAGE_MIN,
                                *BASIC_ATTRIB_STR_DEC_DAMAGE_MAX = PROPERTY_DEC_DAMAGE_MAX;

    // The size is part of the type, so it must equal the one at the definition. PropertySet also
    // reserves its room by it.
    static const std::array<PropertyRow, 42> ARR_PROPERTY; // in the order in which they are shown

    // The pointer leads into ARR_PROPERTY itself, so subtracting the array's start gives the index
    // of the attribute: 0 for "propStre", 7 for "bangRate".
    static const PropertyRow* find(std::string_view key);   // null where the key is no attribute
    // Empty for an unknown key. The view stays valid, as it refers to constant text.
    static std::string_view ATTR_KEY(std::string_view key); // the label
    // Returns an empty text for an unknown key, unlike PropertySet::getPropertyValueString(),
    // which returns "0".
    static std::string getAttributeByType(std::string_view key, double value);
    // Leave out the second attribute for a rune that has one. A null first attribute gives an
    // empty text.
    static std::string getRunePropertyShowName(const PropertyVO* first, const PropertyVO* second = nullptr);
};

}
