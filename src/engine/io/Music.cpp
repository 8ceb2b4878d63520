#include "engine/io/Music.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace engine
{

static const Music* playing = nullptr;

static bool openDevice()
{
    const auto open = [] { return Mix_OpenAudioDevice(44100, MIX_DEFAULT_FORMAT, 2, 2048, nullptr, 0) == 0; };
    if (open()) return true;
    Log::warning("no sound device, music plays silently: ", SDL_GetError());
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    return open();
}

// SDL_mixer counts how often its device is opened, and closes it with the last Player. Closing takes a tenth of a second, so a Player is
// kept for as long as its Music.
struct Music::Player {
    bool device = openDevice();
    Mix_Music* music = nullptr;

    explicit Player(const std::string& mp3)
    {
        if (SDL_RWops* file = SDL_RWFromConstMem(mp3.data(), int(mp3.size()))) music = Mix_LoadMUSType_RW(file, MUS_MP3, 1);
    }
    ~Player()
    {
        if (music) Mix_FreeMusic(music);
        if (device) Mix_CloseAudio();
    }
};

Music::Music(std::string mp3, std::string_view name) : _mp3(std::move(mp3)), _name(name) {}

Music::~Music()
{
    stop();
}

bool Music::isPlaying() const
{
    return playing == this;
}

static void setMusicVolume(double volume)
{
    Mix_VolumeMusic(volume > 0 ? int(std::lround(std::min(volume, 1.) * MIX_MAX_VOLUME)) : 0);
}

bool Music::play(double volume)
{
    if (!_player) _player = std::make_unique<Player>(_mp3);
    if (_player->music) setMusicVolume(volume); // before Mix_PlayMusic(), or the beginning is too loud
    if (!_player->music || Mix_PlayMusic(_player->music, 1)) {
        Log::warning("music ", _name, ": ", SDL_GetError());
        return false;
    }
    playing = this;
    Loop::current().poll.add(this, &Music::poll);
    return true;
}

void Music::setVolume(double volume)
{
    if (isPlaying()) setMusicVolume(volume);
}

void Music::stop()
{
    if (!isPlaying()) return;
    Mix_HaltMusic();
    playing = nullptr;
}

void Music::poll()
{
    if (!isPlaying() || Mix_PlayingMusic()) return;
    playing = nullptr;
    ended.dispatch();
}

}
