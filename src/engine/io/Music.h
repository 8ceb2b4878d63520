#pragma once
#include "engine/base/Signal.h"

#include <string>
#include <string_view>

namespace engine
{

// A piece of music (MP3), kept packed in memory and unpacked as it plays. One plays at a time: the next stops the one before.
// Without a sound device it plays to nobody, and ends when its time is over.
class Music : public Listener
{
public:
    // The name is for the log.
    Music(std::string mp3, std::string_view name);
    ~Music() override;

    bool play(double volume); // from its beginning, once; volume 0 to 1. False where the bytes are no MP3
    void setVolume(double volume);
    void stop();
    bool isPlaying() const;

    Signal<> ended; // on a turn of the loop; not after stop()

private:
    struct Player;
    void poll();

    std::string _mp3, _name;
    std::unique_ptr<Player> _player; // from the first play() on
};

}
