/*
 * Lays out the two blocks of an item's tip, the icon with its lines and the list of attributes,
 * and fills them from cell.tips. Neither block writes to the cell, so ItemTipsFormattingModel must
 * have updated it before updateData is called. The class of the object in cell.tips decides what
 * appears: ItemTipsPlayerVO brings the equipment lines and the score, a plain ItemTipsVO the name
 * and perhaps the count, and null leaves the texts empty.
 */
#include "game/toolkit/tips/ItemTipsParts.h"

#include "game/mirror/state/BagVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/tips/ItemTipsVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::tips
{

using namespace engine;

static std::string paragraph(const std::string& html)
{
    return "<p>" + html + "</p>";
}

ItemTipsCategory::ItemTipsCategory()
{
    setLayout({.kind = Layout::ROW, .gap = 12, .valign = VAlign::MIDDLE});
    _icon = make<ui::TipsIcon>();
    auto* column = make<Box>();
    column->setLayout({.kind = Layout::COLUMN, .gap = 4});
    _lines = column->add(ui::ControlFactory::labelFactory());
    _scoreRow = column->make<Box>();
    _scoreRow->setLayout({.kind = Layout::ROW, .gap = 6, .valign = VAlign::MIDDLE});
    _score = _scoreRow->add(ui::ControlFactory::labelFactory());
    _arrow = _scoreRow->make<ui::AsyncImage>();
    _arrow->setSize(18, 18); // no higher than the text
}

void ItemTipsCategory::updateData(const BagVO& cell)
{
    _icon->updateIcon(cell);
    const auto* piece = dynamic_cast<const ItemTipsPlayerVO*>(cell.tips.get());
    const auto* tips = dynamic_cast<const ItemTipsVO*>(cell.tips.get());
    // `piece` serves as the flag: the row is shown for equipment, and otherwise hidden and also
    // taken out of the layout, so that it claims no place in the column.
    _scoreRow->setVisible(piece);
    _scoreRow->setInLayout(piece);
    if (!piece) {
        // Consumables show their name without the count, though the count has been written for
        // them too.
        const bool counted = tips && cell.type() != ItemType::ITEM_TYPE_CONSUME;
        _lines->setText(tips ? paragraph(tips->strName) + (counted ? paragraph(tips->strCount) : "") : "");
        return;
    }
    const auto line = [](const char* caption, const std::string& text) {
        return paragraph(HTMLFormatting::spanNode(caption, "f14_#ffcc33_ld4_mr4") + text);
    };
    _lines->setText(line("类 型: ", piece->strCategory) + line("品 质: ", piece->strQuality) + line("等 级: ", piece->strWearGrade) +
                    line("职 业: ", piece->strProfession));
    _score->setText(line("评 分: ", piece->strScore));
    // The order must match the enum SAME, BETTER, WORSE. The empty index of SAME makes the image
    // clear itself, so no arrow of an earlier item remains.
    static const char* arrows[] = {"", "commons/others/arrow1", "commons/others/arrow2"};
    _arrow->setTextureByIndex(arrows[piece->showUpDown]);
}

ItemTipsAttribute::ItemTipsAttribute() : Label("", UNTHEMED)
{
    setFormat(ui::ControlFactory::labelTextRendererFactory());
    setWordWrap(true);
}

void ItemTipsAttribute::updateData(const BagVO& cell, bool ranges)
{
    std::string all;
    if (const auto* tips = dynamic_cast<const ItemTipsVO*>(cell.tips.get()))
        for (const ItemTipsGroup* group : {&tips->attribute.basics, &tips->attribute.additional}) {
            // `normal` decides about the heading in both modes, as it holds each line that the
            // group has; the mode only chooses which list is printed.
            if (group->normal.empty()) continue;
            all += paragraph(group->header);
            for (const std::string& line : ranges ? group->withRange : group->normal) all += paragraph(line);
        }
    setText(all);
}

}
