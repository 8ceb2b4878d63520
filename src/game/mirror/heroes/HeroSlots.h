#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/BagVO.h"
#include "game/mirror/state/Flag.h"

namespace game
{
class BagCells;
}
namespace game::recipes
{
class ComposeVO;
}
namespace game::tables
{
class StcItemRuneModel;
struct TBLItemRuneVO;
}

namespace game::heroes
{

// One of a hero's four equipment slots: what is worn there, and the item that the hero's quality asks for, with its cell and recipe.
class HeroEquipmentVO : public VOBase
{
public:
    HeroEquipmentVO();
    ~HeroEquipmentVO() override;

    int id = 0; // what is worn; 0 nothing
    int itemId = 0, itemLevel = 0, itemNeedCount = 0;
    double pieceDue = 0; // by the loop's time: until then a piece that was composed may still come

    void update(int id, int itemId, int itemLevel, int itemNeedCount, BagVO* cell);
    BagVO* itemVO() const { return _itemVO; }
    void setItemVO(BagVO* cell); // announced even if it is the same cell
    recipes::ComposeVO* compose() const { return _compose; }
    void setCompose(recipes::ComposeVO* recipe);

    bool canReplace() const { return itemVO() && itemVO()->itemCount() > 0; }
    bool canWear() const { return !id && canReplace(); }
    bool canSendCompose() const;

protected:
    void changed(int code) override;

private:
    Child<BagVO> _itemVO{this};
    Child<recipes::ComposeVO> _compose;
};

// One of a hero's rune slots.
class RuneVO : public VOBase
{
public:
    static constexpr int SLOTS = 8, MAX_LEVEL = 11;

    explicit RuneVO(int pos) : pos(pos) {}

    const int pos;                                  // from 1; each rune fits only one slot
    tables::Found<tables::TBLItemRuneVO> tbl, next; // rows of the rune worn, and of the next higher one for this slot
    BagVO* bagvo = nullptr;                         // the cell of the rune worn
    Flag canRune;                                   // the bag has a better one

    int id() const { return _id; }
    void setId(int id); // 0 empties the slot
    int level() const;  // of the rune worn; 0 if there is none, the greatest int if the table lacks it

private:
    int _id = 0;
    engine::Inject<tables::StcItemRuneModel> _runes;
    engine::Inject<BagCells> _cells;
};

}
