#pragma once
#include "game/services/core/ObjectPool.h"

#include <string>
#include <vector>

namespace game::tips
{

// Lines of attributes below a heading. All texts of tips are HTML.
struct ItemTipsGroup {
    std::string header;
    std::vector<std::string> normal;
    std::vector<std::string> withRange; // the attributes that were rolled, with what they could have become
};
struct ItemTipsAttributesVO {
    ItemTipsGroup basics, additional;
};

// What the tip of an item says. It stands in the item's cell: BagVO::tips.
struct ItemTipsVO : IPoolable {
    std::string strName, strCount, strDesc;
    ItemTipsAttributesVO attribute;
    void renew() override { *this = {}; }
};

// The same of the player's equipment.
struct ItemTipsPlayerVO : ItemTipsVO {
    std::string strInUse, strOperate;
    std::string strCategory, strQuality, strWearGrade, strProfession, strScore;
    enum { SAME, BETTER, WORSE } showUpDown = SAME; // than what is worn
    void renew() override { *this = {}; }
};

}
