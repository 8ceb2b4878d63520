/*
 * Holds the open tip as its child, registers itself with TipsMgr and returns the tip to its shelf
 * before another one takes its place.
 */
#include "game/toolkit/ui/TipsLayerView.h"

#include "game/toolkit/ui/TipsBase.h"

namespace game::ui
{

using namespace engine;

TipsLayerView::TipsLayerView()
{
    TipsMgr::tipsParents = this;
}

TipsLayerView::~TipsLayerView()
{
    // The tip belongs to its TipsPtr, so it goes back to the shelf before the layer's children
    // end.
    clear();
    if (TipsMgr::tipsParents == this) TipsMgr::tipsParents = nullptr;
}

bool TipsLayerView::addTips(TipsBase& tips)
{
    if (!_canShow) return false;
    clear();
    add(tips.parent()->take(&tips));
    return true;
}

void TipsLayerView::removeTips(TipsBase& tips)
{
    if (tips.parent() == this) tips.putBack();
}

void TipsLayerView::removeAllTips()
{
    clear();
    _canShow = false;
}

void TipsLayerView::clear()
{
    while (count()) static_cast<TipsBase*>(child(0))->putBack();
}

}
