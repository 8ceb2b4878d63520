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
    clear();
    if (TipsMgr::tipsParents == this) TipsMgr::tipsParents = nullptr;
}

bool TipsLayerView::addTips(TipsBase& tips)
{
    if (!_canShow) return false;
    clear();
    add(std::unique_ptr<DisplayObject>(&tips));
    return true;
}

void TipsLayerView::removeTips(TipsBase& tips)
{
    take(&tips).release(); // its owner keeps it
}

void TipsLayerView::removeAllTips()
{
    clear();
    _canShow = false;
}

void TipsLayerView::clear()
{
    while (count()) take(child(0)).release();
}

}
