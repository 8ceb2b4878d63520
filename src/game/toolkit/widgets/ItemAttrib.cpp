/*
 * Shows an item's attributes, a dividing line and its description in a column that scrolls
 * vertically. updateData() first has the tips of the cell prepared and then reads the description
 * from them.
 */
#include "game/toolkit/widgets/ItemAttrib.h"

#include "game/mirror/state/BagVO.h"
#include "game/toolkit/tips/ItemTipsFormattingModel.h"
#include "game/toolkit/tips/ItemTipsParts.h"
#include "game/toolkit/tips/ItemTipsVO.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

using namespace engine;

static constexpr float MARGIN = 10;

ItemAttrib::ItemAttrib()
    : _attributes(make<tips::ItemTipsAttribute>()),
      _line(add(ui::ControlFactory::horizontalSeparate(260, 0.4f))),
      _description(add(ui::ControlFactory::labelFactory()))
{
    setLayout({.kind = Layout::COLUMN, .gap = 6, .padding = {MARGIN, 8, MARGIN, 8}});
    setPolicies(OFF, AUTO);
    _description->setWordWrap(true);
}

void ItemAttrib::setSize(float width, float height)
{
    ScrollContainer::setSize(width, height);
    // A width of 280 leaves 260 for each part. The list names its type because the three pointers
    // have different ones.
    for (Control* part : std::initializer_list<Control*>{_attributes, _line, _description}) part->setWidth(width - 2 * MARGIN);
}

void ItemAttrib::updateData(BagVO& cell)
{
    // Must run before cell.tips is read below.
    _texts->updateItemTips(&cell);
    const auto* texts = dynamic_cast<const tips::ItemTipsVO*>(cell.tips.get());
    // The view keeps showing the former item then.
    if (!texts) return;
    _attributes->updateData(cell);
    _description->setText(texts->strDesc);
    for (Control* part : std::initializer_list<Control*>{_attributes, _line}) {
        part->setVisible(cell.type() != ItemType::ITEM_TYPE_CONSUME);
        // Hiding alone would leave the space of these parts in the column, so for consumables they
        // also leave the layout.
        part->setInLayout(part->visible());
    }
    setPosition({});
}

}
