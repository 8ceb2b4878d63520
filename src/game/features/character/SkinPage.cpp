/*
 * Lets the pages bind buttons to codes and draw a skin's growth. A press goes out on the shared
 * signal, while showGrowth builds picture paths from the star, quality and awakening numbers.
 */
#include "game/features/character/SkinPage.h"

#include "engine/base/Text.h"
#include "engine/controls/Button.h"
#include "game/mirror/player/PlayerSkins.h"

namespace game::character
{

using namespace engine;

void SkinPage::press(std::string_view button, int code)
{
    get<Button>(button)->triggered.add(this, [this, code](Button&) { _signal.dispatch(code); });
}

void SkinPage::showGrowth(const char* stars, const char* quality, const char* awaken, const player::PlayerSkinDataVO& skin)
{
    const player::SkinInfoVO& info = *skin.skinInfo();
    // With two stars, pictures 1 and 2 get bigstar1 and the rest bigstar0.
    for (int i = 1; i <= info.STARS; ++i)
        picture(text(stars, ".star", i), i <= info.star() ? "commons/others/bigstar1" : "commons/others/bigstar0");
    picture(text(quality, ".qualityRes"), text("words/words/skinQuality", info.quality()));
    picture(text(awaken, ".qualityRes"), text("words/words/awaken_h_", info.awaken()));
}

}
