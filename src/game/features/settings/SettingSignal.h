#pragma once
#include "engine/base/CodedSignal.h"

namespace game::settings
{

class SettingSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_GET_CODE_FAILED = engine::codesOf("SettingSignal"), // the server's reason

        // What the player does on the screen, told by the screen itself. A box brings 1 or 0, a volume 0 to 1.
        TYPE_VIEW_CHECK_MUSIC,
        TYPE_VIEW_CHECK_SOUND,
        TYPE_VIEW_PLAYER_1,
        TYPE_VIEW_PLAYER_2,
        TYPE_VIEW_PLAYER_3,
        TYPE_VIEW_PLAYER_4,
        TYPE_VIEW_PLAYER_5,
        TYPE_VIEW_HERO_1,
        TYPE_VIEW_HERO_2,
        TYPE_VIEW_HERO_3,
        TYPE_VIEW_HERO_4,
        TYPE_VIEW_MUSIC_VOLUME,
        TYPE_VIEW_SOUND_VOLUME,
        TYPE_VIEW_GET_CODE, // the code
        TYPE_VIEW_UPDATE_ANNOUNCEMENT,
        TYPE_VIEW_QUIT_GAME,
    };
};

}
