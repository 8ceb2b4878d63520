#include "engine/OffscreenStage.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/display/FrameClip.h"
#include "engine/display/ParticlePlayer.h"
#include "engine/looks.h"

using namespace engine;

using FrameClipTest = OffscreenStage;
using ParticleTest = OffscreenStage;

static std::vector<TexturePtr> frames(int count)
{
    std::vector<TexturePtr> all;
    for (int i = 0; i < count; ++i) all.push_back(Texture::from(Bitmap{1, 1, {255, 255, 255, 255}}));
    return all;
}

TEST_F(FrameClipTest, PlaysOnceAndTellsItsEnd)
{
    int ends = 0;
    FrameClip* clip = stage.make<FrameClip>(frames(4), 10.f);
    clip->completed.add(clip, [&] { ++ends; });
    clip->setLooping(false);
    loop.turn(0.25);
    EXPECT_EQ(clip->frame(), 2u);
    loop.turn(0.1);
    EXPECT_EQ(clip->frame(), 3u);
    EXPECT_EQ(ends, 0);
    loop.turn(0.1);
    EXPECT_EQ(clip->frame(), 3u);
    EXPECT_EQ(ends, 1);
    EXPECT_FALSE(clip->playing());
    clip->play();
    EXPECT_EQ(clip->frame(), 0u);
}

TEST_F(FrameClipTest, LoopsAndPausesWithoutDrawingMoreThanItsFrames)
{
    FrameClip* clip = stage.make<FrameClip>(frames(3), 10.f);
    int rounds = 0;
    clip->completed.add(clip, [&] { ++rounds; });
    loop.turn(0.75);
    EXPECT_EQ(clip->frame(), 1u);
    window.draw();
    loop.turn(0.02);
    EXPECT_FALSE(stage.needsDrawing());
    loop.turn(0.04); // 0.81 s in all
    EXPECT_EQ(clip->frame(), 2u);
    loop.turn(0.1);
    EXPECT_EQ(clip->frame(), 0u);
    EXPECT_EQ(rounds, 2);
    loop.turn(0.2);
    clip->pause();
    loop.turn(5);
    EXPECT_EQ(clip->frame(), 2u);
    clip->stop();
    EXPECT_EQ(clip->frame(), 0u);
    FrameClip none({});
    none.play();
    EXPECT_FALSE(none.playing());
}

static constexpr const char* FOUNTAIN = R"(<particleEmitterConfig>
    <texture name="spark.png"/><sourcePositionVariance x="10" y="0"/><speed value="300"/><speedVariance value="60"/>
    <particleLifeSpan value="1.5"/><particleLifespanVariance value="0.3"/><angle value="270"/><angleVariance value="25"/>
    <gravity x="0" y="250"/><maxParticles value="300"/><startParticleSize value="30"/><FinishParticleSize value="5"/>
    <startColor red="1" green="0.6" blue="0.2" alpha="1"/><finishColor red="0.8" green="0.1" blue="0.3" alpha="0"/>
    <duration value="2"/><emitterType value="0"/><blendFuncSource value="770"/><blendFuncDestination value="1"/>
    </particleEmitterConfig>)";

static TexturePtr spark()
{
    Bitmap b{32, 32, {}};
    for (int y = 0; y < 32; ++y)
        for (int x = 0; x < 32; ++x)
            b.pixels.insert(b.pixels.end(), 4, uint8_t(std::max(0.0, 255 * (1 - std::hypot(x - 15.5, y - 15.5) / 16))));
    return Texture::from(std::move(b));
}

TEST_F(ParticleTest, AreBornFlyAndEnd)
{
    int ends = 0;
    auto* fountain = stage.make<ParticlePlayer>(readParticles(FOUNTAIN, "fountain.pex"), spark());
    fountain->move(640, 600);
    fountain->completed.add(fountain, [&] { ++ends; });
    for (int i = 0; i < 75; ++i) loop.turn(0.02);
    EXPECT_NEAR(double(fountain->count()), 290, 30);
    const Bitmap b = bitmap();
    EXPECT_NE(at(b, 640, 560), 0u);
    EXPECT_EQ(at(b, 640, 700), 0u);
    for (int i = 0; i < 250; ++i) loop.turn(0.02);
    EXPECT_EQ(fountain->count(), 0u);
    EXPECT_EQ(ends, 1);
    window.draw();
    loop.turn(0.02);
    EXPECT_FALSE(stage.needsDrawing());
}

// One particle, half a second after it was emitted in the middle of the stage.
TEST_F(ParticleTest, FlyAsTheirFileSays)
{
    const std::pair<const char*, Point> cases[]{
        {"<speed value='100'/><gravity x='0' y='200'/>", {50, 30}},
        {"<speed value='100'/><angle value='90'/><radialAcceleration value='200'/>", {0, 70}},
        {"<emitterType value='1'/><maxRadius value='100'/><rotatePerSecond value='180'/>", {0, -50}},
    };
    for (const auto& [motion, way] : cases) {
        const std::string file = text("<a><maxParticles value='10'/><particleLifeSpan value='1'/><duration value='0.1'/>",
                                      "<startParticleSize value='10'/><finishParticleSize value='30'/>",
                                      "<startColor red='1' alpha='1'/><finishColor red='1' alpha='1'/>", motion, "</a>");
        auto* player = stage.make<ParticlePlayer>(readParticles(file, "one.pex"), frames(1).front());
        player->move(640, 360);
        for (int i = 0; i < 6; ++i) loop.turn(0.1);
        EXPECT_EQ(drawn(bitmap()), (Rect{630 + way.x, 350 + way.y, 20, 20})) << motion;
        player->removeFromParent();
    }
}

TEST_F(ParticleTest, ABrokenFileGivesNone)
{
    CapturedLog log;
    ParticlePlayer p(readParticles("<x><maxParticles value='nan'/>", "bad.pex"), spark());
    EXPECT_TRUE(log.has("bad.pex"));
    EXPECT_FALSE(p.playing());
}
