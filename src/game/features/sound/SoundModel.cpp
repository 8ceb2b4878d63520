/*
 * Plays background music in an endless chain: playNext() picks a track, play() loads it,
 * onLoaded() starts it, and its end calls playNext() again. Settings and the away state meet in
 * startSound().
 */
#include "game/features/sound/SoundModel.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/io/Music.h"
#include "game/services/core/Core.h"

namespace game::sound
{

static constexpr int LEVEL_OF_ALL = 70, TRACKS = 8; // players below LEVEL_OF_ALL hear only the first track

void SoundModel::initialize()
{
    _settings->signal.add(this, [this](int code, const engine::Payload&) {
        if (code == VOSignal::TYPE_SETTING) startSound();
    });
}

void SoundModel::startSound()
{
    // The volume goes first, so that music started next already uses it.
    setMusicVolume(_settings->musicVolume);
    setMusic(_away ? 0 : _settings->music);
}

void SoundModel::setAway(bool away)
{
    _away = away;
    startSound();
}

void SoundModel::setMusic(int on)
{
    // An unchanged state does nothing, so startSound() can be called repeatedly without restarting
    // the piece.
    if (on == _musicOn) return;
    _musicOn = on;
    if (on) {
        // After a pause the track chosen last is loaded again, not a new one.
        if (_track.empty())
            playNext();
        else
            play();
    } else if (_playing) {
        std::exchange(_playing, nullptr)->sound->stop();
    }
}

void SoundModel::setMusicVolume(double volume)
{
    _musicVolume = volume;
    if (_playing) _playing->sound->setVolume(volume);
}

void SoundModel::playNext()
{
    // A draw of 13 gives 13 % 8 + 1 = track 6.
    const int number = Core::level < LEVEL_OF_ALL ? 1 : engine::Clock::random(100) % TRACKS + 1;
    _track = engine::text("sound/BK/", number, ".mp3");
    play();
}

void SoundModel::play()
{
    // Cleared because onLoaded() turns down a track while another is set.
    _playing = nullptr;
    resources::ResMgr::loadSound(_track, this, &SoundModel::onLoaded);
}

void SoundModel::onLoaded(const resources::ResPtr& res)
{
    // Loading may end late, when the music is off, another piece plays or a different track has
    // been chosen.
    if (!_musicOn || _playing || !res->sound || res->index != _track) return;
    _playing = res;
    res->sound->ended.add(this, &SoundModel::playNext);
    res->sound->play(_musicVolume);
}

}
