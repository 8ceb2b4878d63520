#pragma once
#include "game/mirror/state/BagVO.h"
#include "game/mirror/state/Flag.h"
#include "game/services/tables/GrowUpTables.h"

namespace game::player
{
class GrowUpVO;
}
namespace game::tables
{
struct TBLArtifactVO;
}

namespace game::growth
{

// One line of a bonus: what it is now, and what the next level adds.
struct ArtifactPropVO {
    std::string strValue, strNext;
    bool showNext = false;
};

// An artifact or a magic book. It follows its GrowUpVO, and knows the price of a rise and the bonuses at its level.
class ArtifactVO : public VOBase
{
public:
    ArtifactVO(int id, int growUpId, tables::Found<tables::TBLArtifactVO> tbl = {});

    const int id, growUpId; // the number of its image, and the id of its GrowUpVO
    const int limit;
    const tables::Found<tables::TBLArtifactVO> tbl; // a book has none

    Field<int> level{this, VOSignal::TYPE_ARTIFACT_LEVEL_CHANGE, -1}, value{this, VOSignal::TYPE_ARTIFACT_VALUE_CHANGE, -1};
    Flag canUpgrade; // set by GuideArtifactModel

    tables::Found<tables::TBLGrowUpBaseVO> base; // the step from this level; at the maximum the last one
    Child<BagVO> itemVO{this, VOSignal::TYPE_ARTIFACT_ITEM_CHANGE};
    tables::Found<tables::TBLGrowUpPropPlayerVO> player; // the table row of this level, with what it gives the player
    std::vector<ArtifactPropVO> vecPlayerProp, vecHeroProp;

    bool isOpen() const; // false: it cannot be chosen yet
    bool isMax() const { return level() == limit; }
    double progress() const; // the blessing collected for the next level, 0 to 1

protected:
    void changed(int code) override;

private:
    void onLine(int code);
    void workOutLevel();

    Child<game::player::GrowUpVO> _line{this, &ArtifactVO::onLine};
};

using MagicBookVO = ArtifactVO;

}
