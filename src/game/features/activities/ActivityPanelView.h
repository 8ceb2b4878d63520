#pragma once
#include "game/features/activities/ActivityPanelModel.h"
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ScrollContainer;
}
namespace game
{
class MoneyVO;
}

namespace game::activities
{

// An activity panel: a tab for each activity, and beside them the time, the rules and the rewards of the chosen one.
class ActivityPanelView : public ui::UILayerScreen
{
public:
    void initTabbar(const ActivityPanelModel::Entries& entries, bool playerGroup, int selected); // adds the tab of the players' chat group
    int getCurrSelect() const { return _tabs.getSelected(); }
    bool isShowFennrowZelo(int tab) const { return tab == _playerGroupTab; }
    void showFennrowZelo();
    void updateCurrShowActivity(const ActivityVO& entry, bool recharge);
    void showDay(const std::string& day);
    void updateDiamond(const MoneyVO& money);

protected:
    ActivityPanelView(const char* title, const char* dayStyle); // `title`: an image; null: the document's own
    void addToStage() override;

private:
    engine::Button* addTab(const std::string& caption);
    void showFrame(bool shown);
    void showParts(bool shown); // shows an activity's labels and button, or instead a note that there is no activity

    const char *_title, *_dayStyle;
    ui::TabBarGroup _tabs;
    int _playerGroupTab = -1;
    engine::Box* _playerGroup = nullptr;
    engine::ScrollContainer *_tabList = nullptr, *_boxes = nullptr;
};

struct OpenServerView : ActivityPanelView {
    OpenServerView() : ActivityPanelView("panels/activity/image002", "f14_#e1e1e1") {}
};

struct WonderfulView : ActivityPanelView {
    WonderfulView() : ActivityPanelView(nullptr, "f16_#e1e1e1") {}
};

}
