#pragma once
#include "engine/base/Signal.h"

#include <string>
#include <string_view>

namespace engine
{

// A piece of music (MP3), kept compressed in memory and decoded as it plays. Only one plays at a time: play() stops the previous one.
// Without a sound device it plays silently, and ends after its usual time.
class Music : public Listener
{
public:
    // The name is for the log.
    Music(std::string mp3, std::string_view name);
    ~Music() override;

    bool play(double volume); // once, from the beginning; volume 0 to 1. False if it cannot be played, as when the bytes are no MP3
    void setVolume(double volume);
    void stop();
    bool isPlaying() const;

    Signal<> ended; // it has played to its end; not after stop()

private:
    struct Player;
    void poll();

    std::string _mp3, _name;
    std::unique_ptr<Player> _player; // null before the first play()
};

}
