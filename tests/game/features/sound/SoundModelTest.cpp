/*
 * Checks when the background music plays, and which track: it depends on whether the player is
 * there, on the music settings and on the level. The tests send signals or change settings, then
 * ask the loaded sound itself whether it is playing. `plays` looks at this very moment, while
 * `comesToPlay` turns the loop until the track is heard.
 */
#include "game/features/sound/SoundModel.h"
#include "engine/base/Clock.h"
#include "engine/io/Music.h"
#include "game/app/shell/MonitorModel.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayRespSignal.h"
#include "support/Package.h"
#include "support/readFile.h"

#include <SDL2/SDL.h>
#include <SDL2/SDL_mixer.h>
#include <gtest/gtest.h>

using namespace engine;
using namespace game;
using shell::MonitorSignal;

namespace
{

// Writes tracks 1 and 8 from the same beep, so only their paths tell them apart. `Core::level` is
// static and outlives a test, so it is reset before and after each one.
struct SoundModelTest : testing::Test {
    Package package;
    MonitorSignal& monitor = package.injector.get<MonitorSignal>();

    SoundModelTest()
    {
        Core::level = 0;
        for (const char* track : {"1", "8"}) package.write(text("assets/sound/BK/", track, ".mp3"), readFile("io/beep.mp3"));
    }
    ~SoundModelTest() override { Core::level = 0; }

    bool plays(int track)
    {
        const Listener asker; // ends with this call, so only a track that is loaded already counts
        bool playing = false;
        resources::ResMgr::loadSound(text("sound/BK/", track, ".mp3"), &asker,
                                     [&](const resources::ResPtr& r) { playing = r->sound->isPlaying(); });
        return playing;
    }
    bool comesToPlay(int track)
    {
        return turnUntil(package.loop, [&] { return plays(track); });
    }
};

}

TEST_F(SoundModelTest, PlaysWhileThePlayerIsThere)
{
    monitor.doSignal(MonitorSignal::TYPE_ACTIVATE);
    monitor.doSignal(MonitorSignal::TYPE_DEACTIVATE); // before the track has come
    // Waits for the loading to end, or the silence checked next could merely mean that the track
    // has not arrived.
    EXPECT_TRUE(turnUntil(package.loop, [] { return !resources::ResMgr::inst().loading(); }));
    EXPECT_FALSE(plays(1));
    monitor.doSignal(MonitorSignal::TYPE_ACTIVATE);
    EXPECT_TRUE(plays(1));
    monitor.doSignal(MonitorSignal::TYPE_DEACTIVATE);
    EXPECT_FALSE(plays(1));
    package.injector.get<SettingVO>().parse(R"({"musicVolume":0.5})"); // the player left during an entry, which goes on
    package.injector.get<sound::SoundModel>().startSound();
    EXPECT_FALSE(plays(1));
    monitor.doSignal(MonitorSignal::TYPE_ACTIVATE);
    EXPECT_TRUE(plays(1));

    package.injector.get<SettingVO>().parse(R"({"music":0})");
    monitor.doSignal(MonitorSignal::TYPE_ACTIVATE);
    EXPECT_FALSE(plays(1));
}

TEST_F(SoundModelTest, BeginsWhenThePlayerEnters)
{
    using R = network::GatewayRespSignal;
    package.injector.get<R>().send(R::TYPE_PLAYER_USE_PROFESSION, Record::map({{"profession", 11}}));
    EXPECT_TRUE(comesToPlay(1));
}

TEST_F(SoundModelTest, FollowsTheSettingsAndTheirScreen)
{
    // An argument of −1 makes SDL_mixer return the volume without changing it. The result is a
    // fraction of the maximum 128, so 0.5 is exactly 64.
    const auto volume = [] { return Mix_VolumeMusic(-1) / double(MIX_MAX_VOLUME); };
    SettingVO& settings = package.injector.get<SettingVO>();
    sound::SoundModel& sound = package.injector.get<sound::SoundModel>();
    settings.parse(R"({"musicVolume":0.5})");
    ASSERT_TRUE(comesToPlay(1));
    EXPECT_EQ(volume(), 0.5);
    // The pause is a probe: starting the music anew would end it, so a pause that survives the new
    // volume proves that the track was left alone.
    Mix_PauseMusic(); // lasts until a track begins
    settings.parse(R"({"musicVolume":0.25})");
    EXPECT_TRUE(Mix_PausedMusic()) << "the track goes on, and does not begin anew";
    Mix_ResumeMusic();
    EXPECT_EQ(volume(), 0.25);
    sound.setMusicVolume(0.75);
    EXPECT_EQ(volume(), 0.75);
    sound.setMusic(0);
    EXPECT_FALSE(plays(1));
    // A volume set while the music is off must be kept for the moment it is switched on.
    sound.setMusicVolume(1);
    sound.setMusic(1);
    EXPECT_TRUE(plays(1));
    EXPECT_EQ(volume(), 1);
    settings.parse(R"({"music":0})");
    EXPECT_FALSE(plays(1));
}

TEST_F(SoundModelTest, HasMoreMusicForHighLevels)
{
    double chance = .55;
    // Replaces the source of chance for the whole program. The lambda refers to a local variable,
    // so the old sources must be put back before the test returns.
    const Clock::Sources before = Clock::replace({{}, {}, [&] { return chance; }});
    Core::level = 69;
    monitor.doSignal(MonitorSignal::TYPE_ACTIVATE);
    EXPECT_TRUE(comesToPlay(1));
    // The chance is the same as before, so only the step from level 69 to 70 can bring track 8.
    Core::level = 70;
    EXPECT_TRUE(comesToPlay(8)); // when the first has ended
    // A chance of 0 selects track 1, but only once the running track has ended; leaving and coming
    // back does not choose again.
    chance = 0;
    monitor.doSignal(MonitorSignal::TYPE_DEACTIVATE);
    monitor.doSignal(MonitorSignal::TYPE_ACTIVATE);
    EXPECT_TRUE(plays(8)) << "the same track goes on";
    EXPECT_TRUE(comesToPlay(1)) << "then chance decides again";
    Clock::replace(before);
}
