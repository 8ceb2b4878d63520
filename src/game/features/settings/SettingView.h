#pragma once
#include "game/mirror/state/SettingVO.h"
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class Slider;
}

namespace game::settings
{

// Three pages: music and sound, what the idle farm takes apart, and codes to redeem.
class SettingView : public ui::UILayerScreen
{
public:
    void initData(const SettingVO& record); // to be called once after each build, as it subscribes to the controls

    // A check box: its path in the document, the code that a change raises, and the setting that it shows.
    struct Switch {
        const char* control;
        int code;
        int SettingVO::*value;
    };
    static const std::vector<Switch> SWITCHES;

protected:
    void addToStage() override;

private:
    void showPage(int number);
    engine::Slider* addSlider(const char* box);
    void follow(engine::Slider& slider, double volume, int code);

    ui::TabBarGroup _tabs;
    engine::Slider *_music = nullptr, *_sound = nullptr;
};

}
