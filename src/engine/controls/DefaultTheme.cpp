/*
 * Builds a theme out of one styling function for each type of control. Nothing is styled here:
 * defaultTheme() only registers the functions, and each acts on the control it is given once the
 * theme is applied, as Button's constructor asks for. Buttons get their looks by state and leave
 * the gaps to the fallback order of Button.
 */
#include "engine/controls/DefaultTheme.h"

#include "engine/controls/Label.h"
#include "engine/controls/MessageBox.h"
#include "engine/controls/Panel.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollBar.h"
#include "engine/controls/Slider.h"
#include "engine/controls/TabBar.h"
#include "engine/controls/ThemeSkins.h"
#include "engine/text/TextInput.h"

namespace engine
{

using S = ThemeSkin;

static const TextStyle TEXT{.size = 18, .colour = palette::CREAM}, CAPTION{.size = 20, .colour = 0xfffbe8, .bold = true};
static const Padding FACE{20, 7, 20, 10}; // of buttons, whose faces have a shadow below

static void faces(Button& b, std::initializer_list<std::pair<Button::State, ThemeSkin>> skins)
{
    // Every button gets skin objects of its own, because it owns what it is given.
    for (const auto& [state, skin] : skins) b.setSkin(state, themeSkin(skin));
}

static void button(Button& b)
{
    // All four plain states have a skin here, so one set for DEFAULT later wouldn't show in any of
    // them.
    faces(b, {{Button::UP, S::BUTTON},
              {Button::DOWN, S::BUTTON_DOWN},
              {Button::HOVER, S::BUTTON_HOVER},
              {Button::DISABLED, S::BUTTON_DISABLED}});
    b.setFormat(CAPTION);
    b.setArrangement({.padding = FACE});
}

// Slate, and amber once it is selected.
static void toggle(ToggleButton& b)
{
    // The selected states need their own skins too: without one, SELECTED_DISABLED would fall back
    // on SELECTED_UP and look enabled.
    faces(b, {{Button::UP, S::TAB},
              {Button::DOWN, S::BUTTON_DOWN},
              {Button::HOVER, S::TAB_HOVER},
              {Button::DISABLED, S::TAB_DISABLED},
              {Button::SELECTED_UP, S::BUTTON},
              {Button::SELECTED_DOWN, S::BUTTON_DOWN},
              {Button::SELECTED_HOVER, S::BUTTON_HOVER},
              {Button::SELECTED_DISABLED, S::BUTTON_DISABLED}});
    b.setFormat(CAPTION);
    b.setArrangement({.padding = FACE});
}

static void ticked(ToggleButton& b, ThemeSkin off, ThemeSkin on)
{
    // Four icons are enough: UP, DOWN and HOVER fall back on DEFAULT, and their selected forms on
    // SELECTED_DEFAULT.
    b.setIcon(Button::DEFAULT, themeSkin(off));
    b.setIcon(Button::DISABLED, themeSkin(off, .45f));
    b.setIcon(Button::SELECTED_DEFAULT, themeSkin(on));
    b.setIcon(Button::SELECTED_DISABLED, themeSkin(on, .45f));
    b.setFormat(TEXT);
    b.setArrangement({.gap = 8, .align = Align::LEFT});
}

Theme defaultTheme()
{
    Theme t;
    t.style<Label>([](Label& l) { l.setFormat(TEXT); });
    t.style<Button>(button);
    t.style<ToggleButton>(toggle);
    t.style<Tab>(toggle);
    t.style<Check>([](Check& c) { ticked(c, S::CHECK, S::CHECK_ON); });
    t.style<Radio>([](Radio& r) { ticked(r, S::RADIO, S::RADIO_ON); });
    t.style<TabBar>([](TabBar& b) { b.setLayout({.kind = Layout::ROW, .gap = 6}); });
    t.style<ProgressBar>([](ProgressBar& b) {
        b.setBackground(themeSkin(S::BAR_BACK));
        b.setFill(themeSkin(S::BAR_FILL));
        b.setInsets({3, 3, 3, 3});
    });
    t.style<Slider>([](Slider& s) {
        // The direction is read when the style runs, so the slider must have it by then.
        s.setBackground(themeSkin(s.direction() == Slider::HORIZONTAL ? S::TRACK : S::TRACK_UPRIGHT));
        s.setThumb(themeSkin(S::THUMB));
    });
    t.style<TextInput>([](TextInput& i) {
        i.setBackground(themeSkin(S::INSET));
        i.setPadding({10, 4, 10, 4});
        // Replaces only a style that still equals the default one, so a style chosen earlier
        // survives.
        if (i.style() == TextStyle{}) i.setStyle(TEXT);
    });
    t.style<ScrollBar>([](ScrollBar& b) {
        b.setBackground(themeSkin(b.vertical() ? S::SCROLL_TRACK : S::SCROLL_TRACK_FLAT));
        b.setThumb(themeSkin(b.vertical() ? S::SCROLL_THUMB : S::SCROLL_THUMB_FLAT));
    });
    t.style<Header>([](Header& h) { h.setGap(8); });
    t.style<Panel>([](Panel& p) {
        p.setBackground(themeSkin(S::PANEL));
        p.setPadding({34, 6, 34, 34}, 18);
        // The title must exist before this style runs, and loses the background, padding and
        // format it had.
        p.title->setBackground(themeSkin(S::RIBBON));
        p.title->setPadding({48, 6, 48, 6});
        p.title->setFormat(TextStyle{.size = 22, .colour = palette::CREAM, .bold = true});
    });
    return t;
}

}
