#pragma once

namespace game::ui
{

class TipsBase;

// Where tips are shown.
class ITipsParent
{
public:
    virtual ~ITipsParent() = default;
    virtual bool addTips(TipsBase& tips) = 0; // in place of any other; false if none may be shown now
    virtual void removeTips(TipsBase& tips) = 0;
    virtual void removeAllTips() = 0; // none may be shown until showAllTips()
    virtual void showAllTips() = 0;
};

// The one tips layer.
struct TipsMgr {
    static inline ITipsParent* tipsParents = nullptr; // null without a panel host

    static bool addTips(TipsBase& tips) { return tipsParents && tipsParents->addTips(tips); }
    static void removeTips(TipsBase& tips)
    {
        if (tipsParents) tipsParents->removeTips(tips);
    }
    static void hideAllTips()
    {
        if (tipsParents) tipsParents->removeAllTips();
    }
    static void showAllTips()
    {
        if (tipsParents) tipsParents->showAllTips();
    }
    static void closeTip() // when something opens that the tip would cover
    {
        hideAllTips();
        showAllTips();
    }
};

}
