/*
 * Plays frame clips and particle effects on an offscreen stage, turning the loop by hand and
 * looking at counters, frames or drawn pixels. Clips take their frame from the time passed, while
 * particles are emitted, moved and aged turn by turn. Where a result must be exact to the pixel, a
 * test replaces the clock's random source with a constant and puts the former one back at the end,
 * since that source is shared beyond the test. Both kinds stand still while off the stage and ask
 * for no drawing when nothing changed.
 */
#include "engine/OffscreenStage.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/display/FrameClip.h"
#include "engine/display/ParticlePlayer.h"
#include "engine/looks.h"

#include <numbers>

using namespace engine;

using FrameClipTest = OffscreenStage;
using ParticleTest = OffscreenStage;

static std::vector<TexturePtr> frames(int count)
{
    std::vector<TexturePtr> all;
    for (int i = 0; i < count; ++i) {
        // A copy, so that each frame can carry its number as its name and a test can recognise the
        // one shown.
        Texture t = *Texture::from(Bitmap{1, 1, {255, 255, 255, 255}});
        t.name = text(i);
        all.push_back(std::make_shared<Texture>(t));
    }
    return all;
}

TEST_F(FrameClipTest, PlaysOnceAndTellsItsEnd)
{
    int ends = 0;
    FrameClip* clip = stage.make<FrameClip>(frames(4), 10.f);
    clip->completed.add(clip, [&] { ++ends; });
    clip->setLooping(false);
    // At ten frames a second, 0.25 s is in frame 2 and 0.35 s in frame 3. The end comes at 0.4 s,
    // when the last frame has had its full time.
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
    // The 0.05 s left over from the first run must not count, or 0.13 s would already show frame
    // 1.
    loop.turn(0.08);
    EXPECT_EQ(clip->frame(), 0u);
    loop.turn(9);
    EXPECT_EQ(clip->frame(), 3u);
    // Restarts the clip from within the signal for its end. At 0.45 s it has passed that end and
    // is at its first frame again.
    clip->completed.add(clip, [clip] { clip->play(); }); // once more
    clip->play();
    loop.turn(0.45);
    EXPECT_EQ(clip->frame(), 0u);
    loop.turn(0.15);
    EXPECT_EQ(clip->frame(), 1u);
    clip->setFrame(1);
    clip->play(); // from there
    EXPECT_EQ(clip->frame(), 1u);
    EXPECT_EQ(clip->texture()->name, "1");
    // Keeps the clip alive off the stage, where time does not advance it; it goes on from the same
    // frame afterwards.
    auto kept = stage.take(clip);
    loop.turn(0.2);
    EXPECT_EQ(clip->frame(), 1u);
    stage.add(std::move(kept));
    loop.turn(0.15);
    EXPECT_EQ(clip->frame(), 2u);
}

TEST_F(FrameClipTest, LoopsAndPausesWithoutDrawingMoreThanItsFrames)
{
    FrameClip* clip = stage.make<FrameClip>(frames(3), 10.f);
    int rounds = 0;
    clip->completed.add(clip, [&] { ++rounds; });
    // A round takes 0.3 s, so 0.75 s are two rounds and 0.15 s: frame 1.
    loop.turn(0.75);
    EXPECT_EQ(clip->frame(), 1u);
    window.draw();
    loop.turn(0.02);
    // Still within the same frame, so there is nothing new to draw.
    EXPECT_FALSE(stage.needsDrawing());
    loop.turn(0.04); // 0.81 s in all
    EXPECT_EQ(clip->frame(), 2u);
    loop.turn(0.1);
    EXPECT_EQ(clip->frame(), 0u);
    // Three rounds have passed by 0.91 s, but the first turn ran through two of them and told it
    // once.
    EXPECT_EQ(rounds, 2);
    loop.turn(0.2);
    clip->pause();
    loop.turn(5);
    EXPECT_EQ(clip->frame(), 2u);
    clip->setFps(2);
    clip->play();
    // A frame now lasts 0.5 s: 0.4 s are too short to leave frame 2, and 0.6 s reach the next
    // round.
    loop.turn(0.4);
    EXPECT_EQ(clip->frame(), 2u);
    loop.turn(0.2);
    EXPECT_EQ(clip->frame(), 0u);
    clip->setFrame(1);
    clip->stop();
    EXPECT_EQ(clip->frame(), 0u);
    EXPECT_FALSE(clip->playing());
    // Without frames there is nothing to play, so play() must leave it stopped.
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

// A round spot that is brightest in the middle and gone 16 pixels from it. The four channels are
// equal, so colour fades together with alpha; in the corners the formula falls below zero and is
// cut off.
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
    // 1.5 s at 300 / 1.5 = 200 particles a second. Nearly all of the 300 are still there, as lives
    // may be as short as 1.2 s and only the earliest have ended.
    for (int i = 0; i < 75; ++i) loop.turn(0.02);
    EXPECT_NEAR(double(fountain->count()), 290, 30);
    const Bitmap b = bitmap();
    // An angle of 270 points up the stage, so there are sparks above the source and none below it.
    EXPECT_NE(at(b, 640, 560), 0u);
    EXPECT_EQ(at(b, 640, 700), 0u);
    loop.turn(0.02);
    EXPECT_TRUE(stage.needsDrawing());
    // Emission lasts 2 s and the longest life 1.8 s, so five more seconds see the last one gone.
    for (int i = 0; i < 250; ++i) loop.turn(0.02);
    EXPECT_EQ(fountain->count(), 0u);
    EXPECT_EQ(ends, 1);
    window.draw();
    loop.turn(0.02);
    EXPECT_FALSE(stage.needsDrawing());

    fountain->start();
    for (int i = 0; i < 10; ++i) loop.turn(0.02);
    const size_t before = fountain->count();
    EXPECT_GT(before, 0u);
    fountain->stop();
    loop.turn(0.02);
    // Stopping keeps the particles that are there; starting again begins with none.
    EXPECT_EQ(fountain->count(), before);
    fountain->start();
    EXPECT_EQ(fountain->count(), 0u);
    EXPECT_TRUE(fountain->playing());
    auto kept = stage.take(fountain);
    loop.turn(0.1);
    EXPECT_EQ(fountain->count(), 0u);
    stage.add(std::move(kept));
    loop.turn(0.1);
    EXPECT_GT(fountain->count(), 0u);
}

TEST_F(ParticleTest, GoOnWithoutEndAsTheyBegan)
{
    // The constant .75 adds half of a variance, so a life is 1 + 0.25 = 1.25 s. At ten a second
    // that would make more than ten at once, and the limit has to hold them back.
    const auto before = Clock::replace({{}, {}, [] { return .75; }}); // they live longer than it takes to emit the most
    auto* player = stage.make<ParticlePlayer>(readParticles("<a><maxParticles value='10'/><particleLifeSpan value='1'/>"
                                                            "<particleLifespanVariance value='0.5'/><speed value='100'/>"
                                                            "<startParticleSize value='8'/><finishParticleSize value='8'/>"
                                                            "<startColor red='1' alpha='1'/><finishColor red='1' alpha='1'/></a>",
                                                            "fire.pex"),
                                              frames(1).front());
    player->move(640, 360);
    const SmallerScreen screen(320, 180); // quicker to look through
    for (int i = 0; i < 300; ++i) loop.turn(0.1);
    for (const char* when : {"after half a minute", "after a pause"}) {
        Rect covered; // by the particles during the life of one
        // 13 pictures, 0.1 s apart, cover the whole life of 1.25 s, so together they show the full
        // length of the stream.
        for (int i = 0; i < 13; ++i) {
            covered = covered.join(drawn(bitmap()));
            loop.turn(0.1);
        }
        // At a quarter of the size the source is at 160, 90 and a particle is 2 wide, hence 159
        // and 89. In 1.25 s it flies 125, about 31 here.
        EXPECT_EQ(covered, (Rect{159, 89, 32, 2})) << when;
        EXPECT_EQ(player->count(), 10u) << when;
        // One turn longer than any life here: the stream must look as before, with neither a gap
        // nor a burst.
        loop.turn(5);
    }
    Clock::replace(before);
}

// One particle, half a second after it was emitted in the middle of the stage.
TEST_F(ParticleTest, FlyAsTheirFileSays)
{
    const std::pair<const char*, Rect> cases[]{
        {"<speed value='100'/><gravity x='0' y='200'/>", {680, 385, 20, 10}},
        {"<speed value='100'/><angle value='90'/><radialAcceleration value='200'/>", {630, 425, 20, 10}},
        {"<speed value='100'/><tangentialAcceleration value='200'/>", {678, 375, 20, 10}},
        {"<emitterType value='1'/><maxRadius value='100'/><rotatePerSecond value='180'/>", {630, 305, 20, 10}},
        {"<speed value='50'/><speedVariance value='100'/><sourcePositionVariance x='20' y='40'/>", {690, 375, 20, 10}},
        {"<rotationEnd value='180'/>", {635, 350, 10, 20}},
        {"<rotationStart value='180'/>", {635, 350, 10, 20}},
    };
    const TexturePtr wide = Texture::from(Bitmap{2, 1, std::vector<uint8_t>(8, 255)});
    const auto before = Clock::replace({{}, {}, [] { return .75; }}); // half of each variance is added
    for (const auto& [motion, place] : cases) {
        const std::string file = text("<a><maxParticles value='10'/><particleLifeSpan value='1'/><duration value='0.1'/>",
                                      "<startParticleSize value='10'/><finishParticleSize value='30'/>",
                                      "<startColor red='1' alpha='1'/><finishColor red='1' alpha='1'/>", motion, "</a>");
        auto* player = stage.make<ParticlePlayer>(readParticles(file, "one.pex"), wide);
        player->move(640, 360);
        // The first turn emits the particle, at ten a second for 0.1 s; the other five move it for
        // 0.5 s.
        for (int i = 0; i < 6; ++i) loop.turn(0.1);
        EXPECT_EQ(drawn(bitmap()), place) << motion;
        player->removeFromParent();
    }
    Clock::replace(before);
}

TEST_F(ParticleTest, ChangeTheirColoursAndMayGlow)
{
    stage.make<Quad>(1280, 720, 0x0000c8);
    for (const bool glow : {false, true}) {
        const std::string file = text("<a><maxParticles value='10'/><particleLifeSpan value='1'/><startParticleSize value='20'/>",
                                      "<finishParticleSize value='20'/><startColor red='1' alpha='1'/>",
                                      "<finishColor red='0.2' green='0.8' alpha='0.2'/><blendFuncSource value='", glow ? 770 : 1,
                                      "'/><blendFuncDestination value='", glow ? 1 : 771, "'/><duration value='0.1'/></a>");
        auto* player = stage.make<ParticlePlayer>(readParticles(file, "one.pex"), frames(1).front());
        player->move(640, 360);
        for (int i = 0; i < 6; ++i) loop.turn(0.1);
        // Red is 0.6 × 0.6 × 255 = 92 and green 61 either way. Glowing leaves the blue of 200
        // behind it untouched, while covering leaves two fifths, 80.
        EXPECT_EQ(at(bitmap(), 640, 360), glow ? 0x5c3dc8u : 0x5c3d50u); // three fifths of (0.6, 0.4, 0)
        player->setAlpha(0.5f);
        // Half the alpha halves what is added, and covering now takes only 0.3 of the blue: 140
        // remain.
        EXPECT_EQ(at(bitmap(), 640, 360), glow ? 0x2e1fc8u : 0x2e1f8cu);
        player->removeFromParent();
    }
}

// Gives each entry the next whole number, so a value read from the wrong entry shows up as a wrong
// number. The fields below must be listed in the same order as the names.
TEST(Particles, EachValueIsReadFromItsOwnEntry)
{
    std::string file = "<a>";
    int values = 0;
    for (const char* name : {"particleLifeSpan",
                             "particleLifespanVariance",
                             "speed",
                             "speedVariance",
                             "radialAcceleration",
                             "radialAccelVariance",
                             "tangentialAcceleration",
                             "tangentialAccelVariance",
                             "maxRadius",
                             "maxRadiusVariance",
                             "minRadius",
                             "minRadiusVariance",
                             "startParticleSize",
                             "startParticleSizeVariance",
                             "FinishParticleSize", // editors differ in the letter case
                             "FinishParticleSizeVariance",
                             "angle",
                             "angleVariance",
                             "rotatePerSecond",
                             "rotatePerSecondVariance",
                             "rotationStart",
                             "rotationStartVariance",
                             "rotationEnd",
                             "rotationEndVariance"})
        file += text("<", name, " value='", ++values, "'/>");
    for (const char* name : {"startColor", "startColorVariance", "finishColor", "finishColorVariance"}) {
        file += text("<", name);
        for (const char* part : {"red", "green", "blue", "alpha"}) file += text(" ", part, "='", ++values, "'");
        file += "/>";
    }
    const ParticleStyle s = readParticles(file + "<gravity x='-1' y='-2'/><sourcePositionVariance x='-3' y='-4'/></a>", "all.pex");
    int value = 0;
    for (const auto& r : {s.lifespan, s.speed, s.radialAcceleration, s.tangentialAcceleration, s.firstRadius, s.lastRadius, s.firstSize,
                          s.lastSize, s.angle, s.turn, s.firstRotation, s.lastRotation}) {
        // The first eight pairs are plain numbers. From the angle on, the file has degrees and the
        // style radians.
        const float unit = value < 16 ? 1 : std::numbers::pi_v<float> / 180;
        EXPECT_FLOAT_EQ(r.value, float(value + 1) * unit);
        EXPECT_FLOAT_EQ(r.variance, float(value + 2) * unit);
        value += 2;
    }
    for (const auto& colour : {s.firstColour, s.lastColour}) {
        for (const auto& part : colour) {
            EXPECT_EQ(part.value, ++value);
            // A colour's four parts are numbered before the four of its variance, so each variance
            // is 4 higher. The addition after the loop steps over those already compared.
            EXPECT_EQ(part.variance, value + 4);
        }
        value += 4;
    }
    // The file has no duration, which reads as -1: emission without an end.
    EXPECT_EQ((std::array{s.gravityX, s.gravityY, s.x.variance, s.y.variance, s.duration}), (std::array{-1.f, -2.f, -3.f, -4.f, -1.f}));
}

TEST_F(ParticleTest, ABrokenFileGivesNone)
{
    CapturedLog log;
    ParticlePlayer p(readParticles("<x><maxParticles value='nan'/>", "bad.pex"), spark());
    EXPECT_TRUE(log.has("bad.pex"));
    EXPECT_FALSE(p.playing());
}
