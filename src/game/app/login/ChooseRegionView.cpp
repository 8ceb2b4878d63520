/*
 * Shows the servers in tabs and passes the player's choice to the login flow. The view builds its
 * controls and reports TYPE_ADDED_TO_STAGE; the mediator answers by adding the tabs from the model
 * and filling the first page. Each change of tab comes back the same way, and the mediator decides
 * by the tab's number which regions the view gets.
 */
#include "game/app/login/ChooseRegionView.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/display/Image.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/app/login/RegionButton.h"
#include "game/app/login/RegionVO.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::login
{

using namespace engine;

void ChooseRegionView::addToStage()
{
    setBackground(shade(.45f));
    setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    build("chooseRegion");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);

    _column = place("blank1", ui::ControlFactory::scrollContainer());
    _column->setLayout({.kind = Layout::COLUMN, .gap = 2, .align = Align::CENTRE});
    _tabCount = 0;
    _experienceTab = nullptr;
    addTab("我的服务器");
    // Selected before the listener is added, so that no change is reported while the page's
    // controls do not exist yet.
    _tabs.setSelected(0);
    _tabs.signal.add(this, [this](int, const Payload& button) {
        signal.dispatch(ViewSignal::TYPE_TABBAR_CHANGE, button.as<Button>() == _experienceTab);
    });

    _lastRegion = place<RegionButton>("blank2.currentRegion", signal);
    _selfRegions = place("blank2.regionList", ui::ControlFactory::scrollContainer());
    _selfRegions->setLayout({.kind = Layout::TILED_ROWS, .gap = 18, .padding = {20, 0, 0, 0}, .rowGap = 10, .perLine = 2});
    // The places are filled from the highest number down: with ten buttons, index 0 sits at pos10
    // and index 9 at pos1.
    for (size_t i = 0; i < _regionButtons.size(); ++i)
        _regionButtons[i] = place<RegionButton>(text("blank3.regionList.pos", _regionButtons.size() - i), signal);
    // Must stay last, as the mediator's answer uses the controls created above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

Button* ChooseRegionView::addTab(const std::string& caption)
{
    Button* tab = _column->add(ui::ControlFactory::scaleTabBarButton("btn1", 220, 60));
    tab->setName(text("tab", _tabCount++));
    tab->setText(caption);
    _tabs.addButton(tab);
    return tab;
}

void ChooseRegionView::addList(int low, int high)
{
    // _tabCount is still 1 for the first list, as only the player's own tab precedes it. That list
    // names at least 10 as its end: four servers give "1-10区".
    addTab(text(low, "-", _tabCount == 1 ? std::max(high, 10) : high, "区"));
}

void ChooseRegionView::showExperience()
{
    _experienceTab = addTab("体验服");
}

void ChooseRegionView::showSelf(const RegionVO* last, const Regions& regions)
{
    get("blank2")->setVisible(true);
    get("blank3")->setVisible(false);
    _lastRegion->setRegion(last);
    _selfRegions->removeAll();
    for (const RegionVO* region : regions) {
        auto* button = _selfRegions->make<RegionButton>(signal);
        button->setSize(_lastRegion->width(), _lastRegion->height());
        button->setRegion(region);
    }
}

void ChooseRegionView::showList(const Regions& regions)
{
    get("blank2")->setVisible(false);
    get("blank3")->setVisible(true);
    // Buttons beyond the end of the list get null, so that no region of the previous page stays on
    // them.
    for (size_t i = 0; i < _regionButtons.size(); ++i) _regionButtons[i]->setRegion(i < regions.size() ? regions[i] : nullptr);
}

void ChooseRegionMediator::initialize()
{
    _model->initRegions();
}

void ChooseRegionMediator::onView(int code, const Payload& payload)
{
    // Choosing a region and closing both leave the switch by break and hide the screen; the other
    // codes return before that.
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: addTabs(); return showPage(false);
    case ViewSignal::TYPE_TABBAR_CHANGE: return showPage(payload.truth());
    case ViewSignal::TYPE_SELECT_REGION: _flow->dispatch(MobileLoginSignal::TYPE_CHANGE_REGION, payload.as<RegionVO>()); break;
    case ViewSignal::TYPE_BTN_CLOSE: break;
    default: return;
    }
    _flow->dispatch(MobileLoginSignal::TYPE_HIDE_CHOOSE_REGION);
}

void ChooseRegionMediator::addTabs()
{
    const auto& all = _model->arrRegions;
    // The list runs from the newest server down, so a page's last entry has its lowest number.
    // With servers 23 to 1 and pages of ten, the tabs get 14-23, 4-13 and 1-3.
    for (size_t from = 0; from < all.size(); from += MobileLoginModel::PAGE)
        view->addList(all[std::min(from + MobileLoginModel::PAGE, all.size()) - 1]->index, all[from]->index);
    // Added last, so that the other tabs keep the numbers that showPage() hands to
    // getRegionsByIndex().
    if (!_model->arrExperience.empty()) view->showExperience();
}

void ChooseRegionMediator::showPage(bool experience)
{
    const int tab = view->getTabbarSelect();
    if (experience)
        view->showList(_model->arrExperience);
    else if (tab == 0)
        view->showSelf(_model->getLastRegion(), _model->getRegionHaveRole());
    else
        view->showList(_model->getRegionsByIndex(tab));
}

}
