#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/ui/UILayerSignal.h"

#include <map>

namespace game::ui
{

// Finds a control for the tutorial by its path in a layout document, in "main" (the main screen) or in "alert" (the alert dialog).
// For a control of the main screen it closes all panels.
class IGuideAide
{
public:
    virtual ~IGuideAide() = default;
    virtual engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition) = 0;
};

// Where a panel is shown, and how.
struct PanelRow {
    enum Rule : uint8_t {
        PLAIN,
        GUIDED,   // may open while the tutorial waits for the player
        OVER_MAIN // leaves the main screen and the sky in view
    };
    UILayerSignal::Code code;
    const char* id;
    int navigator; // its layer, from below: 1, 11, 12, 2 or 3
    Rule rule = PLAIN;

    static std::span<const PanelRow> all();
    static const PanelRow* find(int code); // null if the code has no panel
    static const PanelRow* find(std::string_view id);
};

// What the panel host is made of. A module adds its panel in its wiring, with one line:
//   ui::panel<MailView, MailMediator>(w, ui::UILayerSignal::TYPE_SHOW_MAIL);
class Panels
{
public:
    enum Layer { SKY, MAIN, NOTICE, GUIDE, EVENTS }; // the layers that other modules bring

    using Maker = std::function<std::unique_ptr<UILayerScreen>()>;
    using Makers = std::map<int, Maker>; // by code
    Makers panels;
    std::map<std::pair<int, std::string>, Maker> pages; // by the panel's code and the page's id
    std::map<Layer, std::function<std::unique_ptr<engine::Container>(IGuideAide&)>> layers;
};

template<class View, class M>
void panel(engine::Wiring& w, UILayerSignal::Code code)
{
    w.mediator<View, M>();
    engine::Injector::current().get<Panels>().panels[code] = [] { return std::make_unique<View>(); };
}

// A tab or an inner screen of a panel that is a PageHost; the panel may be another module's. `args` go to the constructor of View.
//   ui::page<LevelView, LevelMediator>(w, ui::UILayerSignal::TYPE_SHOW_PLAYER, "LEVEL");
// If one class serves as several pages, call w.mediator() for it once, and the shorter form for each page.
template<class View, class... Args>
void page(UILayerSignal::Code panel, const char* id, Args... args)
{
    engine::Injector::current().get<Panels>().pages[{panel, id}] = [args...] { return std::make_unique<View>(args...); };
}
template<class View, class M, class... Args>
void page(engine::Wiring& w, UILayerSignal::Code panel, const char* id, Args... args)
{
    w.mediator<View, M>();
    page<View>(panel, id, args...);
}

// A layer of the panel host, beneath or above all panels. Its constructor may take the IGuideAide.
template<class View, class M>
void layer(engine::Wiring& w, Panels::Layer layer)
{
    w.mediator<View, M>();
    engine::Injector::current().get<Panels>().layers[layer] = [](IGuideAide& aide) {
        if constexpr (std::is_constructible_v<View, IGuideAide&>)
            return std::make_unique<View>(aide);
        else
            return std::make_unique<View>();
    };
}

}
