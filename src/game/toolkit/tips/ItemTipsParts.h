#pragma once
#include "engine/controls/Label.h"
#include "game/toolkit/ui/DescTips.h"

namespace game::tips
{

// The icon of an item beside a few lines about it. Its texts are those that ItemTipsFormattingModel has last put into the cell.
class ItemTipsCategory : public engine::Box
{
public:
    ItemTipsCategory();
    void updateData(const BagVO& cell);

private:
    ui::TipsIcon* _icon;
    engine::Box* _scoreRow; // the score and its arrow; shown for equipment only
    engine::Label *_lines, *_score;
    ui::AsyncImage* _arrow;
};

// The attributes of an item, for its tip and for the screens that describe it.
class ItemTipsAttribute : public engine::Label
{
public:
    ItemTipsAttribute();
    void updateData(const BagVO& cell, bool ranges = false);
};

}
