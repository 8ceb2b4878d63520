/*
 * Builds the settings screen and turns its controls into codes on the view's signal. addToStage()
 * creates the tabs, sliders and code input, then announces itself; the answer is initData(), which
 * fills the controls from the record and subscribes to them. From then on the view keeps no
 * settings of its own and only reports changes. SWITCHES ties each check box to its code and its
 * field, and the mediator uses the same table to store the change.
 */
#include "game/features/settings/SettingView.h"

#include "engine/base/Text.h"
#include "engine/controls/Slider.h"
#include "engine/controls/ToggleButton.h"
#include "engine/text/TextInput.h"
#include "game/features/settings/SettingSignal.h"
#include "game/mirror/state/SettingVO.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::settings
{

using namespace engine;
using S = SettingSignal;

// Indexed like the tabs: tab1 shows PAGES[0], and so on. The page count of 3 is also written in
// the loops of addToStage() and showPage().
static constexpr const char* PAGES[] = {"scrmusic", "scrguaji", "scrCdkey"};

// The order of the rows does not matter, as the mediator searches by code; each code must
// therefore appear once.
const std::vector<SettingView::Switch> SettingView::SWITCHES = {
    {"scrmusic.ckbmusic1", S::TYPE_VIEW_CHECK_MUSIC, &SettingVO::music},
    {"scrmusic.ckbmusic2", S::TYPE_VIEW_CHECK_SOUND, &SettingVO::sound},
    {"scrguaji.ckbguaji1", S::TYPE_VIEW_PLAYER_1, &SettingVO::dWhite},
    {"scrguaji.ckbguaji2", S::TYPE_VIEW_PLAYER_2, &SettingVO::dGreen},
    {"scrguaji.ckbguaji3", S::TYPE_VIEW_PLAYER_3, &SettingVO::dBlue},
    {"scrguaji.ckbguaji4", S::TYPE_VIEW_PLAYER_4, &SettingVO::dPurple},
    {"scrguaji.ckbguaji5", S::TYPE_VIEW_PLAYER_5, &SettingVO::dOrange},
    {"scrguaji.ckbguaji6", S::TYPE_VIEW_HERO_1, &SettingVO::dHero1},
    {"scrguaji.ckbguaji7", S::TYPE_VIEW_HERO_2, &SettingVO::dHero2},
    {"scrguaji.ckbguaji8", S::TYPE_VIEW_HERO_3, &SettingVO::dHero3},
    {"scrguaji.ckbguaji9", S::TYPE_VIEW_HERO_4, &SettingVO::dHero4},
};

void SettingView::addToStage()
{
    buildDialog("shezhi");
    for (int i = 0; i < 3; ++i) {
        auto* tab = get<Button>(text("tab", i + 1));
        _tabs.addButton(tab);
        tab->triggered.add(this, [this, i](Button&) { showPage(i); });
    }
    _tabs.setSelected(0);
    // The tabs' handlers call showPage() when tapped; the first page is chosen here directly.
    showPage(0);

    _music = addSlider("scrmusic.scrrongqi1");
    _sound = addSlider("scrmusic.scrrongqi2");

    const Control* box = get("scrCdkey.inputBox");
    auto* code = place("scrCdkey.inputBox",
                       ui::ControlFactory::textInputFactory("输入兑换码", 18, 0xffffff, box->width(), box->height(), Align::CENTRE));
    code->setPromptStyle({.size = 18, .colour = 0xffffff, .align = Align::CENTRE}, 0.4f);
    code->setMaxChars(32);
    // The text is read when the button is tapped, so the handler keeps the input itself and not
    // its content.
    get<Button>("scrCdkey.getPrize")->triggered.add(this, [this, code](Button&) { signal.dispatch(S::TYPE_VIEW_GET_CODE, code->text()); });

    press("btn1", S::TYPE_VIEW_UPDATE_ANNOUNCEMENT);
    press("btn2", S::TYPE_VIEW_QUIT_GAME);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    // Must stay last: the mediator replies with initData(), which dereferences _music and _sound.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void SettingView::showPage(int number)
{
    for (int page = 0; page < 3; ++page) get(PAGES[page])->setVisible(page == number);
}

Slider* SettingView::addSlider(const char* name)
{
    auto* box = get<Box>(name);
    ui::ControlFactory::disposeBackground(*box);
    box->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    // With the box's centred layout, the 20 taken off leave 10 free on each side: a box 300 wide
    // gets a slider of 280.
    Slider* slider = box->add(ui::ControlFactory::sliderFactory(box->width() - 20));
    slider->setBackground(ui::CindralImageFactory::createScale9Image("commons/others/progressBarBack1", {}));
    slider->setLive(false);
    return slider;
}

void SettingView::initData(const SettingVO& record)
{
    for (const auto& [control, code, value] : SWITCHES) {
        auto* box = get<Check>(control);
        // Set before the handler is added, so that filling in the stored value is not reported as
        // a change by the player. Only the value 1 ticks the box.
        box->setSelected(record.*value == 1);
        box->selectionChanged.add(this, [this, code = code](ToggleButton& b) { signal.dispatch(code, int(b.selected())); });
    }
    follow(*_music, record.musicVolume, S::TYPE_VIEW_MUSIC_VOLUME);
    follow(*_sound, record.soundVolume, S::TYPE_VIEW_SOUND_VOLUME);
}

void SettingView::follow(Slider& slider, double volume, int code)
{
    // The slider works in percent and the record in fractions: a stored 0.35 shows as 35, and a
    // move to 60 is sent as 0.6. As with the check boxes, the value is set before subscribing.
    slider.setValue(volume * 100);
    slider.valueChanged.add(this, [this, code](Slider& s) { signal.dispatch(code, s.value() / 100); });
}

}
