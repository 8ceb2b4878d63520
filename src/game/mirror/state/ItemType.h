#pragma once
#include "game/mirror/state/PropertyType.h"

namespace game
{

// The vocabulary of items. It inherits that of the attributes.
struct ItemType : PropertyType {
    enum Kind : int { ITEM_TYPE_PLAYER = 41, ITEM_TYPE_HERO = 42, ITEM_TYPE_CONSUME = 43, ITEM_TYPE_RUNE = 45 };
    enum Flag : int { ITEM_FLAG_NONE, ITEM_FLAG_NEW, ITEM_FLAG_DELETED };
    enum Quality : int { ITEM_QUALITY_1 = 1, ITEM_QUALITY_2, ITEM_QUALITY_3, ITEM_QUALITY_4, ITEM_QUALITY_5, ITEM_QUALITY_6 };
    enum BasicAttributes : int { BASIC_ATTRI_TYPE_1 = 1, BASIC_ATTRI_TYPE_2, BASIC_ATTRI_TYPE_3, BASIC_ATTRI_TYPE_4, BASIC_ATTRI_TYPE_5 };
    enum Currency : int { DIAMONDS = 101, SLIVER_COIN = 102 };                                                          // type ids
    enum Item : int { EXPERIENCE_SCROLL = 810078, DEEP_SEA_TICKET = 810204, TURNTABLE_TICKET = 810205, DICE = 810207 }; // type ids

    // These two are indexed by the slot of the player's equipment, 1 to 12; index 0 is no slot.
    static constexpr std::array<int, 13> BASIC_ATTRIBUTES = {-1, 1, 2, 1, 1, 1, 1, 3, 1, 1, 1, 4, 5};
    static constexpr std::array<const char*, 13> EQUIPMENT_TYPE_NAME = {"空位", "头盔", "项链", "肩甲", "胸甲", "护腕", "手套",
                                                                        "戒指", "腰带", "护腿", "靴子", "武器", "副手"};
    // The attributes that artifacts and magic books raise.
    static constexpr std::array ARTIFACT_PROP = {PROPERTY_PROP_ENDU, PROPERTY_ATTACK_MIN, PROPERTY_ADD_ABS_BANG_DAMAGE,
                                                 PROPERTY_ADD_BREAK_ARMOR_DAMAGE, PROPERTY_ADD_BREAK_RESIST_DAMAGE};

    static constexpr const char *WHITE = "#ffffff", *GOLD = "#e5cc80";
    static const char* qualityColor(int quality, const char* other);
    static std::string getStyleByItemQuality(int quality) { return std::string("f14_") + qualityColor(quality, WHITE); }
};

}
