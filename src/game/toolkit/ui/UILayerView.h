#pragma once
#include "engine/controls/ScreenNavigator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::ui
{

class TipsLayerView;

// The panel host. From below: sky, main screen, the navigators 1, 11, 12, 2 and 3 with one panel each, tips, notices, the texts of
// FlyWordSignal, the tutorial's overlay, and the dialogs of the event queue. It makes its panels when it is first shown and keeps them.
class UILayerView : public UILayerScreen, public IGuideAide
{
public:
    static constexpr std::array NAVIGATORS{1, 11, 12, 2, 3};
    static constexpr const char* NAV_PRELOAD = "NAV_PRELOAD";

    engine::ScreenNavigator& navigator(int number) const { return *_navigators.at(number); }
    void showNavigator(const PanelRow& panel, engine::ScreenNavigator::Transition transition = engine::ScreenNavigator::NONE);
    void hideNavigator(const PanelRow& panel); // does nothing unless it is the one shown
    void showPreload();
    void hidePreload(bool hideMain); // first takes off the panels that others have replaced meanwhile
    void hideAll();
    // true shows the main screen and the sky unless a panel covers them; false hides them if one does. The panels of navigator 3 cover
    // nothing.
    void showMainAndSky(bool visible);
    UILayerScreen* getViewByScreenID(std::string_view id) const;

    engine::Container* flyWord() const { return _flyWord; }

    // The alert dialog stands right below the tutorial's overlay.
    void showAlert(std::unique_ptr<engine::DisplayObject> alert);

    engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition) override;

protected:
    void initialize() override;

private:
    engine::Container* makeLayer(Panels::Layer layer);

    std::map<int, engine::ScreenNavigator*> _navigators;
    engine::Container *_sky = nullptr, *_main = nullptr, *_flyWord = nullptr, *_guide = nullptr;
};

}
