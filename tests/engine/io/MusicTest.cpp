/*
 * Plays a short piece with Music on SDL_mixer and checks when its end is told. SDL_mixer has a
 * single music channel, so starting one piece stops another, and a stopped piece must no longer
 * touch the channel. A replaced Mix_PlayMusic notes the calls and passes them on, while the
 * fixture counts the ends that the loop delivers.
 */
#include "engine/io/Music.h"

#include "engine/base/Log.h"
#include "support/readFile.h"
#include "support/turnUntil.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <dlfcn.h>
#include <gtest/gtest.h>

using namespace engine;

static std::string begun; // how often each piece is to play, and how loud it begins
extern "C" int Mix_PlayMusic(Mix_Music* music, int times)
{
    // With -1 Mix_VolumeMusic only tells the volume. It is noted before the piece starts, so a
    // volume set too late would show.
    begun += text(times, " at ", Mix_VolumeMusic(-1), ";");
    return reinterpret_cast<decltype(&Mix_PlayMusic)>(dlsym(RTLD_NEXT, "Mix_PlayMusic"))(music, times);
}

namespace
{

struct MusicTest : testing::Test, Listener {
    Loop loop;
    CapturedLog log;
    int ended = 0;

    std::unique_ptr<Music> beep() // a quarter of a second
    {
        auto music = std::make_unique<Music>(readFile("io/beep.mp3"), "beep");
        music->ended.add(this, [this] { ++ended; });
        return music;
    }
};

}

TEST_F(MusicTest, TellsItsEndUnlessItWasStopped)
{
    const auto first = beep(), second = beep();
    // The text is shared by all tests in the program.
    begun.clear();
    ASSERT_TRUE(first->play(0.5));
    EXPECT_TRUE(first->isPlaying());
    const auto volume = [] { return Mix_VolumeMusic(-1) / double(MIX_MAX_VOLUME); };
    EXPECT_EQ(volume(), 0.5);
    second->play(0); // stops the first
    EXPECT_FALSE(first->isPlaying());
    EXPECT_EQ(volume(), 0);
    // Half of MIX_MAX_VOLUME, which is 128, is 64.
    EXPECT_EQ(begun, "1 at 64;1 at 0;");
    second->setVolume(1);
    // The first has been stopped, so its volume must not reach the second.
    first->setVolume(0.5);
    EXPECT_EQ(volume(), 1);
    EXPECT_EQ(ended, 0);
    // This one end is the second's; the first was stopped and tells none.
    EXPECT_TRUE(turnUntil(loop, [&] { return ended == 1; }));
    EXPECT_FALSE(second->isPlaying());

    first->play(1);
    second->stop(); // does not play any more
    EXPECT_TRUE(first->isPlaying());
    first->stop();
    EXPECT_FALSE(Mix_PlayingMusic());
    beep()->play(1); // is destroyed while it plays
    // Far longer than the beep, so an end told by mistake would have come by now.
    for (int i = 0; i < 10; ++i) loop.turn(1);
    EXPECT_EQ(ended, 1);
}

TEST_F(MusicTest, PlaysToNobodyWithoutADevice)
{
    // Closes the audio, so that it must be opened again, now with a driver that does not exist.
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
    SDL_SetHintWithPriority(SDL_HINT_AUDIODRIVER, "none such", SDL_HINT_OVERRIDE);
    const auto music = beep();
    EXPECT_TRUE(music->play(1));
    EXPECT_TRUE(log.has("no sound"));
    // Starts the piece again from inside its own notification; the second end shows that this
    // works.
    music->ended.add(this, [&] { music->play(1); });
    EXPECT_TRUE(turnUntil(loop, [&] { return ended == 2; }));
    // The hint holds for the whole program and would silence later tests.
    SDL_ResetHint(SDL_HINT_AUDIODRIVER);
}

TEST_F(MusicTest, RefusesWhatIsNoMusic)
{
    for (const char* bytes : {"", "no music at all"}) {
        Music bad(bytes, "bad");
        // The constructor accepts the bytes, and play tells that they are no music.
        EXPECT_FALSE(bad.play(1));
        EXPECT_FALSE(bad.isPlaying());
    }
    EXPECT_TRUE(log.has("music bad"));
}
