/*
 * Shows the properties of the chosen piece in five fixed rows, each with a lock. The locks are
 * made once. After that, showProperties() settles which key sits in which row, writes the texts
 * and then sets the locks. The rows keep their keys from one call to the next, so a property that
 * survives a polishing stays where the player saw it.
 */
#include "game/features/equipment/PolishView.h"

#include "engine/base/Text.h"
#include "engine/controls/ToggleButton.h"
#include "engine/display/TapFilter.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::equipment
{

using namespace engine;

void PolishView::buildProperties()
{
    // The handlers keep a reference to their row. That works because _rows is an array member,
    // whose elements don't move.
    for (int number = 0; Row & row : _rows) {
        row.lock = makeLock(text("btnPropLock", ++number));
        row.lock->triggered.add(this, [this, &row](Button&) {
            // The signal goes out first, so that its receiver can change the piece's locks.
            // showLocks() then reads them back, and a press that was refused leaves the check box
            // as the piece has it.
            if (!row.key.empty()) signal.dispatch(ViewSignal::TYPE_CHECK_CHANGE, row.key);
            showLocks();
            showPrice();
        });
    }
}

// Replaces a button of the document by a check box.
Check* PolishView::makeLock(const std::string& name)
{
    Control* button = get(name);
    auto* lock = button->parent()->make<Check>("", UNTHEMED);
    lock->setName(name);
    lock->move(button->x(), button->y());
    lock->setSize(button->width(), button->height());
    button->removeFromParent();
    for (const auto& [state, picture] : {std::pair{Button::DEFAULT, "unlock_down"},
                                         {Button::UP, "unlock_up"},
                                         {Button::HOVER, "unlock_hover"},
                                         {Button::SELECTED_DEFAULT, "lock_down"},
                                         {Button::SELECTED_UP, "lock_up"},
                                         {Button::SELECTED_HOVER, "lock_hover"}}) {
        auto skin = std::make_unique<ui::AsyncImage>();
        skin->setTextureByIndex(text("commons/buttons/", picture));
        lock->setSkin(state, std::move(skin));
    }
    return lock;
}

void PolishView::showProperties(bool samePiece)
{
    if (samePiece)
        dropQuickTaps(); // the next polishing would replace these
    else
        seat({});
    // With another piece, seat({}) has just freed all rows, so its properties fill them from the
    // top in their own order.
    if (piece()) seat(piece()->properties());
    const ItemVO* item = piece() ? piece()->bagVO()->item() : nullptr;
    for (int number = 0; const Row& row : _rows) {
        const PropertyVO* property = item ? item->getAdditionalByKey(row.key) : nullptr;
        write(text("shuxing", ++number), property ? lineOf(*property, 0.00001) : "");
    }
    // An item is found only through a piece, so piece() is not null in the first case.
    write("shuzhi", item ? text(item->rebuiltCount(), "/", piece()->vipVO->rebuiltCount) : "0/0");
    if (!samePiece) tips<ui::DescTips>("btntips", widgets::helpText(item ? item->pos() : 0));
    showLocks();
}

// A property that stays keeps its row; new ones take the rows of those that went.
void PolishView::seat(const Properties& properties)
{
    // Rows are freed before any is filled. Example: the rows hold a, b, c, d, e and the piece now
    // has b, x, d. Then a, c and e are cleared, b and d stay, and x takes the first free row,
    // which gives x, b, empty, d, empty.
    for (Row& row : _rows)
        if (std::ranges::find(properties, row.key, &PropertyVO::key) == properties.end()) row.key.clear();
    for (const PropertyVO& property : properties) {
        if (std::ranges::find(_rows, property.key, &Row::key) != _rows.end()) continue;
        // If no row is free, the property is left out, as a sixth one would be.
        if (const auto free = std::ranges::find(_rows, std::string(), &Row::key); free != _rows.end()) free->key = property.key;
    }
}

void PolishView::showLocks()
{
    for (const Row& row : _rows) row.lock->setSelected(piece() && piece()->isPropLock(row.key));
}

}
