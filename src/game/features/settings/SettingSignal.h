#pragma once
#include "engine/base/CodedSignal.h"

namespace game::settings
{

class SettingSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_GET_CODE_FAILED = engine::codesOf("SettingSignal"), // with the reply's subCode

        // What the player does on the screen, dispatched on the view's own signal. Payload: 1 or 0 from a check box, 0 to 1 from a volume.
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
        TYPE_VIEW_GET_CODE, // with the text typed
        TYPE_VIEW_UPDATE_ANNOUNCEMENT,
        TYPE_VIEW_QUIT_GAME,
    };
};

}
