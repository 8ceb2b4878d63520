#pragma once
#include "engine/controls/Label.h"
#include "game/toolkit/ui/DescTips.h"

namespace game::tips
{

// The picture of an item beside a few lines about it. Like all of these, it shows what ItemTipsFormattingModel has written last.
class ItemTipsCategory : public engine::Box
{
public:
    ItemTipsCategory();
    void updateData(const BagVO& cell);

private:
    ui::TipsIcon* _icon;
    engine::Box* _last; // the score and its arrow, of equipment alone
    engine::Label *_lines, *_score;
    ui::AsyncImage* _arrow;
};

// The attributes of an item; also on screens that describe one.
class ItemTipsAttribute : public engine::Label
{
public:
    ItemTipsAttribute();
    void updateData(const BagVO& cell, bool ranges = false);
};

}
