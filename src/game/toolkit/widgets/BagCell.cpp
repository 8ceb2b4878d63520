/*
 * Draws one bag slot from a selection picture, a frame and an item grid, and listens to the cell
 * that it shows. The grid is the only place where the current cell is stored, so vo(), inUse() and
 * updateInfo() all go through it.
 */
#include "game/toolkit/widgets/BagCell.h"

#include "game/mirror/state/BagVO.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::widgets
{

using namespace engine;

BagCell::BagCell(bool showTips)
{
    constexpr float RIM = 9;
    const auto picture = [this](const char* index, float rim) {
        auto* image = make<ui::AsyncImage>();
        image->setTextureByIndex(index);
        // The rim is taken off on both sides: with a rim of 9 the picture is 82 - 18 = 64 points
        // wide.
        image->setSize(SIZE - 2 * rim, SIZE - 2 * rim);
        image->move(rim, rim);
        return image;
    };
    setSize(SIZE, SIZE);
    _selection = picture("panels/bag/image002", 0);
    _selection->setVisible(false);
    picture("commons/newothers/img_0", RIM);
    _slot = make<cells::ItemGrid64>(true, true);
    _slot->showTips = showTips;
    _slot->move(RIM, RIM);
    onTap(*this, this, [this] { signal.dispatch(ViewSignal::TYPE_ITEM_TOUCH, this); });
}

BagVO* BagCell::vo() const
{
    return _slot->vo();
}

bool BagCell::inUse() const
{
    return vo() && vo()->exist();
}

void BagCell::updateInfo(BagVO* cell)
{
    if (vo() != cell) setSelected(false);
    // This must come before setVo(), after which vo() no longer returns the old cell.
    if (vo()) vo()->signal.remove(this, &BagCell::onCell);
    if (cell) cell->signal.add(this, &BagCell::onCell);
    _slot->setVo(cell);
}

void BagCell::onCell(int code, const Payload&)
{
    if (code == VOSignal::TYPE_BAG_ITEM_CHANGE && !inUse()) setSelected(false);
}

}
