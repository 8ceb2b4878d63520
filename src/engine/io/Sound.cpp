/*
 * Plays MP3 music, one sound at a time, through SDL_mixer. The static pointer marks the current
 * sound: play() sets it, and stop() or the end of the music clears it. Once played, a sound is
 * served by the loop, which is how it notices that the music has ended.
 */
#include "engine/io/Sound.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"

#include <SDL.h>
#include <SDL_mixer.h>

namespace engine
{

static const Sound* playing = nullptr;

// The device is counted: each sound opens it, the last one closes it.
static bool openDevice()
{
    const auto open = [] { return Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 2048) == 0; };
    if (open()) return true;
    Log::warning("no sound: ", SDL_GetError());
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "dummy", SDL_HINT_OVERRIDE);
    return open();
}

struct Sound::Inner {
    std::string mp3;
    bool device = openDevice();
    Mix_Music* music = nullptr;

    ~Inner()
    {
        if (music) Mix_FreeMusic(music);
        if (device) Mix_CloseAudio();
    }
};

Sound::Sound(std::string mp3, std::string_view name) : _inner(std::make_unique<Inner>())
{
    // Moved first: SDL_RWFromConstMem() does not copy, so the music reads from this string until
    // it is freed.
    _inner->mp3 = std::move(mp3);
    SDL_RWops* bytes = SDL_RWFromConstMem(_inner->mp3.data(), int(_inner->mp3.size()));
    if (bytes) _inner->music = Mix_LoadMUSType_RW(bytes, MUS_MP3, 1);
    if (!_inner->music) Log::warning("sound ", name, ": ", SDL_GetError());
}

Sound::~Sound()
{
    stop();
}

bool Sound::isPlayable() const
{
    return _inner->music;
}

bool Sound::isPlaying() const
{
    return playing == this;
}

static void setMusicVolume(double volume)
{
    // Half volume gives 64 of 128, 1.7 is cut to 128, and a negative number or NaN gives 0.
    Mix_VolumeMusic(volume > 0 ? int(std::lround(std::min(volume, 1.) * MIX_MAX_VOLUME)) : 0);
}

void Sound::play(double volume)
{
    setMusicVolume(volume); // first, or the beginning is too loud
    if (!_inner->music || Mix_PlayMusic(_inner->music, 1)) return;
    playing = this;
    Loop::current().input.add(this, &Sound::serve);
}

void Sound::setVolume(double volume)
{
    if (isPlaying()) setMusicVolume(volume);
}

void Sound::stop()
{
    if (!isPlaying()) return;
    Mix_HaltMusic();
    playing = nullptr;
}

void Sound::serve()
{
    if (!isPlaying() || Mix_PlayingMusic()) return;
    // Cleared before the signal, so that a handler may call play() again.
    playing = nullptr;
    ended.dispatch();
}

}
