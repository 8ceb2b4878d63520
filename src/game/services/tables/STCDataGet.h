#pragma once
#include "engine/base/Injector.h"
#include "game/services/tables/Columns.h"

namespace game::tables
{

struct StcItemPlayerModel;
struct StcItemHeroModel;
struct StcItemConsumeModel;
class StcItemRuneModel;
struct TBLGiftVO;
struct TBLVIPDetailVO;
struct TBLInsHellCircleVO;

// Finds an item by its type id in all tables of items. Also adds the items' rows to gifts and to chapters of the hell circle, which have
// only the items' ids.
class STCDataGet
{
public:
    Found<TBLVO> getItemByID(int itemType);

    // Each row is filled once.
    void addTBLGiftItem(const TBLGiftVO& gift);
    void addTBLHellCircleVO(const TBLInsHellCircleVO& chapter);

private:
    engine::Inject<StcItemPlayerModel> _playerItems;
    engine::Inject<StcItemHeroModel> _heroItems;
    engine::Inject<StcItemConsumeModel> _consumables;
    engine::Inject<StcItemRuneModel> _runes;
};

}
