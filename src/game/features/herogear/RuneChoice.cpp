/*
 * Fills the popup with a row for each rune that fits a slot, or offers to buy one if there are
 * none. A row's button raises its cell through the popup's own signal.
 */
#include "game/features/herogear/RuneChoice.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/herogear/RuneFace.h"
#include "game/mirror/state/BagVO.h"

namespace game::herogear
{

using namespace engine;

namespace
{

// A rune in the list, with the count that the player has now.
class Row : public ui::UIView
{
public:
    Row(BagVO& cell, ViewSignal& popup)
    {
        buildOnce("heroRuneComponent3");
        RuneFace(*container()).show(&cell);
        // The default arguments let the same function write the first count and answer the cell's
        // signal later.
        const auto count = [this, &cell](int = 0, const Payload& = {}) { write("itemCount", text("拥有数量：", cell.itemCount())); };
        count();
        cell.signal.add(this, count);
        get<Button>("btnEquip")->triggered.add(this, [&cell, &popup](Button&) { popup.dispatch(ViewSignal::TYPE_RUNE_EQUIP, &cell); });
    }
};

}

void RuneChoice::updateInfo(int pos, const std::vector<BagVO*>& cells)
{
    auto* list = place<ScrollContainer>("blank");
    list->setLayout({.kind = Layout::COLUMN, .gap = 8, .align = Align::CENTRE});
    // Rows are added and old ones are not removed, so each opening needs its own popup.
    for (BagVO* cell : cells) list->make<Row>(*cell, signal);
    get("explain")->setVisible(cells.empty());
    get("btnGet")->setVisible(cells.empty());
    press("btnGet", ViewSignal::TYPE_BTN_BUY, pos);
}

}
