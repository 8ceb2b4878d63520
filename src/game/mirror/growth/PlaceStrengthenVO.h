#pragma once
#include "game/mirror/player/GrowUpModel.h"
#include "game/mirror/state/BagVO.h"

namespace game
{
class BagCells;
}

namespace game::growth
{

// The strengthening of one place of the player's equipment, or of the complete set of twelve.
class PlaceStrengthenVO : public VOBase
{
public:
    int place = -1; // 1 to 12; -1 is the set
    int growUpID = 0;
    Field<int> level{this, VOSignal::TYPE_PLACE_STRENGTHEN_LEVEL_CHANGE, -1};
    tables::Found<tables::TBLGrowUpBaseVO> base;                     // what the next level costs
    tables::Found<tables::TBLGrowUpPropPlayerVO> player, playerNext; // what this level gives, and the next one
    bool upgradeSuccess = false, upgradeResult = false;              // the last request was granted; it has been answered

    // Only for the set: the sum of the places' levels, and how many places have the level that its next tier needs.
    Field<int> totalGrade{this, VOSignal::TYPE_PLACE_STRENGTHEN_TOTAL_GRADE};
    Field<int> hasReached{this, VOSignal::TYPE_PLACE_STRENGTHEN_REACHED_CHANGE, -1};

    void bind(player::GrowUpVO& line);
    BagVO* itemVO() const { return _itemVO; } // the material
    bool canUpgrade(int64_t spent = 0) const; // there is enough of the material, less what is spent elsewhere

protected:
    void changed(int code) override;

private:
    void onLine(int code);
    void findRows();

    Child<player::GrowUpVO> _growUpVO{this, &PlaceStrengthenVO::onLine};
    Child<BagVO> _itemVO{this, VOSignal::TYPE_PLACE_STRENGTHEN_ITEM_CHANGE};
    engine::Inject<BagCells> _cells;
    engine::Inject<tables::StcGrowUpBaseModel> _costs;
    engine::Inject<tables::StcGrowUpPropPlayerModel> _bonuses;
};

}
