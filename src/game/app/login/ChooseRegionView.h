#pragma once
#include "engine/wiring/Wiring.h"
#include "game/app/login/MobileLoginModel.h"
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ScrollContainer;
}

namespace game::login
{

class MobileLoginSignal;
class RegionButton;

// Where the player picks a server. The first tab has the servers on which he has a role, the others have up to ten servers each.
class ChooseRegionView : public ui::UILayerScreen
{
public:
    using Regions = MobileLoginModel::Regions;

    void addList(int low, int high);                            // a tab for the servers with these numbers
    void showExperience();                                      // a tab for MobileLoginModel::arrExperience
    int getTabbarSelect() const { return _tabs.getSelected(); } // 0: the servers on which the player has a role

    void showSelf(const RegionVO* last, const Regions& regions);
    void showList(const Regions& regions);

protected:
    void addToStage() override;

private:
    engine::Button* addTab(const std::string& caption);

    engine::ScrollContainer *_column = nullptr, *_selfRegions = nullptr;
    ui::TabBarGroup _tabs;
    size_t _tabCount = 0;
    engine::Button* _experienceTab = nullptr;
    RegionButton* _lastRegion = nullptr;
    std::array<RegionButton*, MobileLoginModel::PAGE> _regionButtons{}; // the newest server first
};

class ChooseRegionMediator : public engine::Mediator<ChooseRegionView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void addTabs();
    void showPage(bool experience);

    engine::Inject<MobileLoginModel> _model;
    engine::Inject<MobileLoginSignal> _flow;
};

}
