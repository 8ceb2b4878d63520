/*
 * Lists the properties of the piece and lets the player select the one to refine. Rebuilding the
 * list also selects a row, and onSelection() moves the note about the maximum to the row selected
 * last and refreshes the price. Both target() and price() are derived from the list's selection,
 * so no second copy of it is kept here.
 */
#include "game/features/equipment/RefineView.h"

#include "engine/controls/List.h"
#include "engine/display/Image.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::equipment
{

using namespace engine;

void RefineView::buildProperties()
{
    tips<ui::DescTips>("btntips", widgets::helpText(13));
    _list = place<List>("scrPropContainer");
    _list->setLayout({.kind = Layout::COLUMN, .gap = 12, .valign = VAlign::MIDDLE});
    _list->setElastic(false);
    _list->setRows<Label>(
        [](Label& row, const Record& line, bool selected) {
            row.setText(HTMLFormatting::spanNode(HTMLFormatting::escape(line.text()), "f14_#19e119"));
            row.setBackground(selected ? shade(0.45f) : nullptr);
        },
        [] {
            auto row = ui::ControlFactory::labelFactory();
            row->setPadding({12, 12, 0, 12});
            return row;
        });
    _list->selectionChanged.add(this, &RefineView::onSelection);
}

const PropertyVO* RefineView::propertyAt(int row) const
{
    // The cast turns a negative row such as -1 into a huge number, so one comparison rejects rows
    // below and above the range. The loop in showProperties() relies on the null after the last
    // property to end.
    return piece() && size_t(row) < piece()->properties().size() ? &piece()->properties()[size_t(row)] : nullptr;
}

const PropertyVO* RefineView::selected() const
{
    return propertyAt(_list->selected());
}

std::string_view RefineView::target() const
{
    return selected() ? selected()->key : std::string_view();
}

void RefineView::showProperties(bool samePiece)
{
    std::vector<Record> lines;
    int chosen = 0;
    for (int row = 0; const PropertyVO* property = propertyAt(row); ++row) {
        lines.emplace_back(lineOf(*property, 0.0001));
        // After a change of the same piece, the property refined last is selected again, wherever
        // it now stands. If it is not found, or the piece is another one, row 0 is taken.
        if (samePiece && property->key == piece()->refineProp) chosen = row;
    }
    // The old index belongs to the lines that are about to be replaced. If it were kept,
    // onSelection() would rewrite a row of the new list.
    _rowWithMaximum = List::NONE;
    _list->setItems(std::move(lines));
    _list->select(chosen);
    write("shuzhi", piece() ? StringFormatting::formatPercentage(piece()->getRefineProgress()) : "0/0");
}

void RefineView::onSelection(int row)
{
    // The row that had the note gets its plain line back. On a move from row 0 to row 2, row 0
    // loses its " => " part and row 2 gains one.
    if (const PropertyVO* before = propertyAt(_rowWithMaximum)) _list->setItem(size_t(_rowWithMaximum), lineOf(*before, 0));
    _rowWithMaximum = row;
    const PropertyVO* property = propertyAt(row);
    if (!property) return;
    const double top = piece()->maximum(*property);
    // The tolerance of 0 below fits this exact comparison: a value equal to its maximum shows
    // "(MAX)", a lower one shows " => " and the maximum. An infinite or undefined maximum shows
    // neither.
    const bool room = std::isfinite(top) && property->value != top;
    _list->setItem(size_t(row), lineOf(*property, 0) + (room ? " => " + ItemType::getAttributeByType(property->key, top) : ""));
    showPrice();
}

}
