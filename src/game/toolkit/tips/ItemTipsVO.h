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
    std::vector<std::string> withRange; // the lines of the rolled attributes, each with its possible range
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

// The texts of the tip of the player's equipment.
struct ItemTipsPlayerVO : ItemTipsVO {
    std::string strInUse;
    std::string strCategory, strQuality, strWearGrade, strProfession, strScore;
    enum { SAME, BETTER, WORSE } showUpDown = SAME; // compared with the piece that is worn
    void renew() override { *this = {}; }
};

}
