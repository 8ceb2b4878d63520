#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/resources/ResMgr.h"

namespace game::sound
{

// Plays the music, one piece after another, as the player's settings say. There are no sound effects: the settings only store a switch and
// a volume for them.
class SoundModel : public engine::Listener
{
public:
    void initialize();

    void startSound();       // starts or stops the music, as the settings say
    void setAway(bool away); // true while the game is in the background: nothing plays
    void setMusic(int on);
    void setMusicVolume(double volume); // 0 to 1

private:
    void playNext();
    void play();
    void onLoaded(const resources::ResPtr& res);

    engine::Inject<SettingVO> _settings;
    bool _away = false;
    int _musicOn = 0;
    double _musicVolume = 0;
    std::string _track;         // chosen last
    resources::ResPtr _playing; // the resource of the track that plays, else null
};

}
