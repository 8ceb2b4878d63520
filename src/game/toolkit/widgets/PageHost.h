#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/widgets/RedDot.h"

namespace engine
{
class ScreenNavigator;
}

namespace game::widgets
{

// A panel that shows one of its pages at a time: tabs with red dots, or inner screens such as "prepare" and "battle".
//
//   void PlayerView::addToStage()
//   {
//       build("uiplayer_base");                     // a panel of inner screens needs no document
//       host(ui::UILayerSignal::TYPE_SHOW_PLAYER, {{"LEVEL", "tab1"}, {"SKILL", "tab2", REPORTS}});
//       showPage("LEVEL");
//       signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
//   }
//
// The pages come from the wirings of their modules (ui::page), so the host includes none. It tells them nothing: each has a mediator,
// which takes what is shown from a model and follows that model's signal. A page is made once for each opening of the panel, and
// built anew each time it is chosen. Where it draws nothing, touches reach the host's own controls.
class PageHost : public ui::UILayerScreen
{
public:
    enum Trait : unsigned {
        REPORTS = 1, // a press on the page's tab dispatches TYPE_TABBAR_CHANGE with the page's index, after the page has been built
        UNGUIDED = 2 // the tutorial finds nothing in it
    };
    struct Page {
        std::string id;
        std::string tab = {}; // its button in the host's document, if it has one
        unsigned traits = 0;
    };

    void showPage(std::string_view id); // and selects its tab. A page that no module brings shows nothing.
    void showPage(int index);           // ignored if there is no such page
    int shownIndex() const { return _shown; }
    ui::UILayerScreen* page(std::string_view id); // shown or not; null if no module brings it
    RedDot& dot(std::string_view id);             // of its tab, hidden at first: dot("SKILL").follow(&flag)

    engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition) override;
    void adjustForm(std::string_view ctrlName, engine::Control& control) override;

protected:
    // The pages stand above the whole document, or in the box that is named. None shows yet.
    void host(int panel, std::vector<Page> pages, std::string_view box = {});

private:
    int indexOf(std::string_view id) const;
    ui::UILayerScreen* shownPage() const;

    int _panel = 0, _shown = -1;
    bool _overTabs = false;
    std::vector<Page> _pages;
    std::vector<RedDot*> _dots; // by page
    ui::TabBarGroup _tabs;
    engine::Weak<engine::ScreenNavigator> _navigator;
};

}
