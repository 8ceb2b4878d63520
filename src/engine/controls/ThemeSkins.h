#pragma once
#include "engine/display/Image.h"

#include <memory>

namespace engine
{

// The images of the default theme, drawn in code into one texture when they are first needed.
enum class ThemeSkin {
    PANEL,  // a slate frame with a gold rim; the frame is 10 points inside the image, to leave room for its shadow and corners
    RIBBON, // for titles
    INSET,  // a dark field for inputs, lists and texts
    BUTTON,
    BUTTON_DOWN,
    BUTTON_HOVER,
    BUTTON_DISABLED,
    TAB,
    TAB_HOVER,
    TAB_DISABLED,
    CHECK,
    CHECK_ON,
    RADIO,
    RADIO_ON,
    BAR_BACK,
    BAR_FILL,
    TRACK,
    TRACK_UPRIGHT,
    THUMB,
    SCROLL_TRACK,
    SCROLL_TRACK_FLAT,
    SCROLL_THUMB,
    SCROLL_THUMB_FLAT,
    LINE, // a separator that fades out at both ends
    COUNT
};

TexturePtr themeTexture(ThemeSkin skin);

// Can have any size: only the middle third of its image stretches.
std::unique_ptr<NineSlice> themeSkin(ThemeSkin skin, float alpha = 1);

namespace palette
{
constexpr Colour GOLD = 0xd8b36a, PALE_GOLD = 0xf3d58c, CREAM = 0xffefcf, SLATE_TOP = 0x2b3550, SLATE_FOOT = 0x171d30, BRONZE = 0x7a6238;
}

}
