/*
 * Shows two parts of tips: a help text in HTML, and an item's icon with its frame and mark.
 * DescTips builds its label once in createTips() and afterwards only replaces the text from
 * data(). TipsIcon makes its three images once, and updateIcon() points them at the pictures for a
 * cell, so one icon can be used for many cells.
 */
#include "game/toolkit/ui/DescTips.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "game/mirror/state/BagVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::ui
{

using namespace engine;

static constexpr float WIDEST = 640; // long texts wrap

void DescTips::createTips()
{
    // This comes first because the label is added to _tipsPrimary.
    createDefaultPrimary(0);
    _label = _tipsPrimary->add(ControlFactory::labelFactory());
    _label->setPadding({12, 10, 34, 10}); // the close button stands at the right
    _label->setMaxSize(WIDEST, Control::NO_LIMIT);
    _label->setWordWrap(true);
}

void DescTips::updateData(bool)
{
    // The label exists only after createTips(), so that must have run before.
    _label->setText(std::string(data().view()));
}

// The order of the images matters: the frame lies lowest, the icon on it, and the mark on top.
TipsIcon::TipsIcon() : _frame(make<AsyncImage>()), _icon(make<AsyncImage>()), _worn(make<AsyncImage>())
{
    setSize(64, 64);
    _frame->setSize(64, 64);
    _icon->setSize(64, 64);
    _worn->setTextureByIndex("commons/newothers/equiped");
    _worn->setVisible(false);
    // The mark starts halfway down the icon's 64 pixels, at its left edge.
    _worn->move(0, 32);
}

void TipsIcon::updateIcon(const BagVO& cell)
{
    // The cell's own quality counts if it is not 0, otherwise that of its table entry: 0 in the
    // cell and 4 in the table give 4.
    const int quality = cell.quality() || !cell.tbl ? cell.quality() : cell.tbl->getQuality(); // a cell that never held an item has none
    // Qualities above 6 share the last frame, so 8 shows "img_6".
    _frame->setTextureByIndex(text("commons/newothers/img_", std::min(quality, 6)));
    if (cell.tbl)
        _icon->setTextureByIndex(text("items/", std::string(cell.tbl->getIcon()), ".png"));
    else
        _icon->clearShow();
    // A cell may have a table entry but no item, so the item is tested before it is read.
    _worn->setVisible(cell.item() && cell.item()->inUse == 1);
}

}
