#pragma once
#include "engine/display/Container.h"
#include "game/toolkit/ui/TipsMgr.h"

namespace game::ui
{

// Shows at most one tip over the panels. Touches beside it go to what lies beneath.
class TipsLayerView : public engine::Container, public ITipsParent
{
public:
    TipsLayerView();
    ~TipsLayerView() override;

    bool addTips(TipsBase& tips) override;
    void removeTips(TipsBase& tips) override;
    void removeAllTips() override;
    void showAllTips() override { _canShow = true; }

private:
    void clear();
    bool _canShow = true;
};

}
