/*
 * Plays a short beep with Sound and counts the ends that the loop delivers. Only one sound is
 * heard at a time, and one that was stopped or destroyed tells no end. Without an audio device a
 * sound still runs its course, so that code waiting for the end goes on.
 */
#include "engine/io/Sound.h"

#include "engine/base/Log.h"
#include "support/readFile.h"
#include "support/turnUntil.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

using namespace engine;

namespace
{

struct SoundTest : testing::Test, Listener {
    Loop loop;
    CapturedLog log;
    int ended = 0;

    std::unique_ptr<Sound> beep() // a quarter of a second
    {
        auto sound = std::make_unique<Sound>(readFile("io/beep.mp3"), "beep");
        sound->ended.add(this, [this] { ++ended; });
        return sound;
    }
};

}

TEST_F(SoundTest, TellsItsEndUnlessItWasStopped)
{
    const auto first = beep(), second = beep();
    ASSERT_TRUE(first->play(0.5));
    EXPECT_TRUE(first->isPlaying());
    second->play(0); // stops the first
    EXPECT_FALSE(first->isPlaying());
    second->setVolume(1);
    EXPECT_EQ(ended, 0);
    // Only the second can end here, as the first was stopped when it began.
    EXPECT_TRUE(turnUntil(loop, [&] { return ended == 1; }));
    EXPECT_FALSE(second->isPlaying());

    first->play(1);
    first->stop();
    // The temporary is destroyed with the statement, while it plays, and must not be counted.
    beep()->play(1); // and ends at once
    for (int i = 0; i < 10; ++i) loop.turn(1);
    EXPECT_EQ(ended, 1);
}

TEST_F(SoundTest, PlaysToNobodyWithoutADevice)
{
    // Without this the device already open would go on being used, whatever the hint says.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "none such", SDL_HINT_OVERRIDE);
    const auto sound = beep();
    EXPECT_TRUE(sound->play(1));
    EXPECT_TRUE(log.has("no sound"));
    // Plays again from inside the notification, so a second end must follow.
    sound->ended.add(this, [&] { sound->play(1); });
    EXPECT_TRUE(turnUntil(loop, [&] { return ended == 2; }));
    // Gives later tests their audio driver back.
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

TEST_F(SoundTest, RefusesWhatIsNoMusic)
{
    // Neither no bytes nor wrong ones make the constructor throw; play returns false instead.
    for (const char* bytes : {"", "no music at all"}) {
        Sound bad(bytes, "bad");
        EXPECT_FALSE(bad.play(1));
        EXPECT_FALSE(bad.isPlaying());
    }
    EXPECT_TRUE(log.has("sound bad"));
}
