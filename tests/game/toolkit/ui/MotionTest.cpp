/*
 * Moves quads and bars, and plays frame clips on a test stage, by stepping the clock in small
 * amounts and comparing position, scale, frame or signal with the value expected at that moment.
 * The fixture counts finished movements in a shared counter, which a test has to reset before it
 * starts another one. Clips load their images separately, so a clip test lets them settle before
 * it reads a frame.
 */
#include "engine/base/Log.h"
#include "engine/controls/ProgressBar.h"
#include "engine/display/Image.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/TweenMgr.h"
#include "game/toolkit/widgets/Floating.h"
#include "support/Screens.h"

using namespace engine;
using namespace game::ui;
using T = TweenMgr;

namespace
{

struct MotionTest : Screens {
    int done = 0;
    // Captures the fixture, so a movement that holds it must not outlive the test.
    T::Done end = [this] { ++done; };
    // The expected end points in the tests are measured from the default place: a rise of 30 ends
    // at y 270.
    Quad* quad(float x = 600, float y = 300)
    {
        auto* q = stage.make<Quad>(200, 40);
        q->move(x, y);
        return q;
    }
    // Starts a clip and waits for its images.
    void show(EffectMovieClip& clip, const std::string& name, bool loop = true, float fps = 8)
    {
        clip.setMovieClip(name, loop, fps);
        settle();
    }
};

}

// Where each movement ends, and after how long.
TEST_F(MotionTest, EveryMovementEndsWhereItShould)
{
    struct Case {
        const char* name;
        std::function<void(Quad&)> start;
        // Checked from both sides: with 2 seconds, nothing may be reported at 1.98, and the
        // movement must be over at 2.03.
        double seconds;
        float x, y, alpha;
        // False where the movement is started without a callback, so the counter has to stay at 0.
        bool tells = true;
        float scale = 1; // at the start
    };
    const Case cases[] = {
        {"noticeMiddle", [&](Quad& q) { T::tweenNoticeMiddle(q, 40, end); }, 2, 600, -40, 1},
        {"noticeTopRoll", [&](Quad& q) { T::tweenNoticeTopRoll(q, end); }, 20, -200, 300, 1},
        {"equipMinus", [&](Quad& q) { T::flyEquipChangeMinus(q, 0.5, end); }, 3, 600, 660, 1},
        {"equipAdd", [&](Quad& q) { T::flyEquipChangeAdd(q, 0.5, {}, end); }, 2, 600, 180, 1},
        {"skillName", [&](Quad& q) { T::flySkillName(q, end); }, 1, 600, 200, 1},
        {"wordNew", [&](Quad& q) { T::flyWordNew(q, end); }, 1, 600, 200, 1},
        {"atMouse", [&](Quad& q) { T::flyAtMouse(q, end); }, 3, 500, 180, 0.4f},
        {"wordPlus", [&](Quad& q) { T::flyWordPlus(q, end); }, 1.5, 596, 180, 0.8f},
        {"wordMinus", [&](Quad& q) { T::flyWordMinus(q, end); }, 1.5, 596, 420, 0.8f},
        {"yAndAlpha", [&](Quad& q) { T::flyYAndAlpha(q, -30, 0.5, end); }, 1, 600, 270, 0.5f},
        {"summon", [&](Quad& q) { T::heroSummon(q); }, 2, 600, 300, 1, false, 0},
        {"attack1", [&](Quad& q) { T::commonAttack1(q), T::commonAttack1(q); }, 0.05, 600, 300, 1, false},
        {"attack2", [&](Quad& q) { T::commonAttack2(q), T::commonAttack2(q); }, 0.05, 600, 300, 1, false},
        {"expand", [&](Quad& q) { T::expandScale(q, 1, end); }, 1, 600, 300, 1, true, 2},
        {"lineUp",
         [&](Quad& q) {
             // Two quads share one callback, which must come once for the whole list. The checks
             // below look at the first quad.
             T::effectLineUp1({&q, quad()}, 1, end);
         },
         1.05, 600, 300, 1},
        {"barMask", [&](Quad& q) { T::tweenProgressBarMask(q, 1, 1); }, 0, 600, 300, 1, false},
    };
    for (const Case& c : cases) {
        Quad* q = quad();
        done = 0;
        c.start(*q);
        // Read before any time has passed, so the movement must set its starting scale in the call
        // itself: 0 for summon, 2 for expand.
        EXPECT_EQ(q->scaleX(), c.scale) << c.name;
        play(c.seconds - 0.02, 0.01);
        EXPECT_EQ(done, 0) << c.name;
        play(0.05, 0.01);
        // The flag compares as 0 or 1, so a callback that comes twice fails here too.
        EXPECT_EQ(done, c.tells) << c.name;
        EXPECT_FALSE(isTweening(*q)) << c.name;
        EXPECT_NEAR(q->x(), c.x, 0.01) << c.name;
        EXPECT_NEAR(q->y(), c.y, 0.01) << c.name;
        EXPECT_NEAR(q->alpha(), c.alpha, 0.01) << c.name;
        EXPECT_NEAR(q->scaleX(), 1, 0.01) << c.name;
        // The cosine accepts whole turns, as an angle of 2π is upright as well. The tolerance lets
        // through about 8 degrees.
        EXPECT_NEAR(std::cos(q->rotation()), 1, 0.01) << c.name << " ends upright";
        EXPECT_TRUE(q->visible()) << c.name;
    }
    done = 0;
    T::effectLineUp1({}, 1, end);
    EXPECT_EQ(done, 1) << "an empty list is done at once";
}

TEST_F(MotionTest, AFighterIsShakenAndReturnsToItsPlace)
{
    Quad* fighter = quad();
    // The waiting is in the loop's step, so the strikes fall at 0, 0.03 and 0.06 seconds. A shake
    // lasts about 0.05 seconds, so the next strike starts from a displaced fighter; if it took
    // that place for home, x would drift away from 600.
    for (int i = 0; i < 3; ++i, play(0.03, 0.01)) T::commonAttack1(*fighter); // strikes again while it is shaking
    play(0.1);
    EXPECT_EQ(fighter->x(), 600);
    // commonAttack1 may move x alone and commonAttack2 y alone. The look after 0.02 seconds falls
    // within the shake.
    for (const bool sideways : {true, false}) {
        (sideways ? T::commonAttack1 : T::commonAttack2)(*fighter);
        play(0.02, 0.01);
        EXPECT_EQ(fighter->x() != 600, sideways);
        EXPECT_EQ(fighter->y() != 300, !sideways);
        play(0.1);
    }
}

TEST_F(MotionTest, NumbersSwellAndShrinkAsTheyFly)
{
    for (const auto fly : {T::flyWordPlus, T::flyWordMinus}) {
        Quad* number = quad();
        fly(*number, {});
        play(0.3, 0.01);
        EXPECT_NEAR(number->scaleX(), 1.5, 0.01) << "it swells";
        // Now 1.3 seconds in, shortly before the end at 1.5, where the table of movements expects
        // a scale of 1 again.
        play(1, 0.01);
        EXPECT_NEAR(number->scaleY(), 0.8, 0.01) << "and shrinks";
    }
}

TEST_F(MotionTest, AFloatingImageComesBackEachTime)
{
    Quad* q = quad();
    game::widgets::keepFloating(*q, 10);
    // One way takes 2 seconds. The second round trip would show a start that had shifted by more
    // than a pixel.
    for (const float y : {310.f, 300.f, 310.f, 300.f}) {
        play(2);
        EXPECT_NEAR(q->y(), y, 1);
    }
}

TEST_F(MotionTest, ABarGoesOnFromTheStartAfterALevel)
{
    auto* bar = stage.make<ProgressBar>();
    // Moves the bar to 0.3 and returns the highest value met within 1.2 seconds. The end is the
    // same for all three calls, so the peak tells the routes apart: going on from 0.8 through a
    // full bar peaks near 1, going straight back stays at 0.8.
    const auto path = [&](double from, bool reverse) {
        bar->setValue(from);
        T::tweenProgressBar(*bar, 0.3, 0.5, 0, reverse);
        double highest = 0;
        for (int i = 0; i < 120; ++i) {
            loop.turn(0.01);
            highest = std::max(highest, bar->value());
        }
        EXPECT_NEAR(bar->value(), 0.3, 1e-6);
        return highest;
    };
    EXPECT_GT(path(0.8, false), 0.99);
    EXPECT_LT(path(0.8, true), 0.81);
    EXPECT_LT(path(0.3, false), 0.31) << "it is there already";
}

TEST_F(MotionTest, AnEffectPlaysOnceAndFreesItsImages)
{
    auto* clip = stage.make<EffectMovieClip>();
    std::vector<int> heard;
    clip->signal.add(this, [&](int code, FrameClip*) { heard.push_back(code); });
    // Taken before the clip loads, to compare with the number of textures after it has finished.
    const size_t before = holdings().textures;
    show(*clip, "slash_white", false);
    ASSERT_TRUE(clip->clip());
    EXPECT_EQ(clip->clip()->frameCount(), 6u);
    EXPECT_EQ(clip->width(), 160);
    EXPECT_EQ(heard, std::vector<int>{EffectMovieClipSignal::TYPE_SIZE_UPDATE});
    // At 8 frames a second 0.3 seconds make 2.4 frames, hence frame 2. After 0.8 seconds it would
    // be 6.4, past the last of the six, so the clip completes and lets go of its images.
    play(0.3);
    EXPECT_EQ(clip->clip()->frame(), 2u);
    play(0.5);
    EXPECT_EQ(heard.size(), 2u);
    EXPECT_EQ(heard.back(), EffectMovieClipSignal::TYPE_COMPLETED);
    EXPECT_FALSE(clip->clip());
    EXPECT_EQ(holdings().textures, before);

    show(*clip, "slash_white", false, 16);
    play(0.3);
    EXPECT_EQ(clip->clip()->frame(), 4u) << "twice as fast";
}

TEST_F(MotionTest, AnEffectIsTurnedByHand)
{
    auto* clip = stage.make<EffectMovieClip>();
    show(*clip, "slash_white", false);
    FrameClip* same = clip->clip();
    // Asking for the effect that is already shown keeps the same clip. The frame 2 at the end of
    // the test fits the 8 frames a second of the first call; at 1 a second it would still be 0.
    clip->setMovieClip("slash_white", true, 1);
    EXPECT_EQ(clip->clip(), same);
    // The frames form a ring: turnRight steps from 0 back to 5, and turnLeft from 5 on to 0.
    clip->turnRight();
    EXPECT_EQ(clip->clip()->frame(), 5u);
    clip->turnLeft();
    EXPECT_EQ(clip->clip()->frame(), 0u);
    clip->autoPlay();
    play(0.3);
    EXPECT_EQ(clip->clip()->frame(), 2u);
}

TEST_F(MotionTest, AnEffectLoopsOverAPartOfItsFrames)
{
    auto* clip = stage.make<EffectMovieClip>();
    clip->frameStart = 1;
    show(*clip, "slash_white");
    EXPECT_EQ(clip->clip()->frameCount(), 5u);
    // The end is exclusive: from 1 up to 2 leaves one frame. The new range is applied by
    // updateFrame.
    clip->frameEnd = 2;
    clip->updateFrame("slash_white");
    EXPECT_EQ(clip->clip()->frameCount(), 1u);
    play(5);
    EXPECT_TRUE(clip->clip()) << "the effect loops";
    EXPECT_EQ(clip->count(), 1u) << "the clips before have gone";
    show(*clip, "arrow_left");
    EXPECT_EQ(text(clip->width(), "x", clip->clip()->height()), "80x60");
}

TEST_F(MotionTest, OnlyTheLastEffectIsShownAndUnknownOnesAreNot)
{
    auto* clip = stage.make<EffectMovieClip>();
    show(*stage.make<EffectMovieClip>(), "slash_blue"); // now in memory, so it comes before burst_fire
    // Its images arrive after those of slash_blue, which was asked for later. The late arrival
    // must not replace the newer effect.
    clip->setMovieClip("burst_fire");
    clip->setMovieClip("slash_blue");
    settle();
    EXPECT_EQ(clip->clip()->frameCount(), 6u);
    play(0.3);
    EXPECT_EQ(clip->clip()->frame(), 2u) << "effects do not flicker";
    // This starts the effect again: running on for 0.6 seconds would have reached frame 4.
    clip->updateFrame("slash_blue");
    play(0.3);
    EXPECT_EQ(clip->clip()->frame(), 2u);
    clip->setMovieClip("burst_holy");
    // Stopped before the images have arrived, so their arrival must not bring the clip up.
    clip->stop();
    settle();
    EXPECT_FALSE(clip->clip());
    CapturedLog log;
    clip->setMovieClip("no such effect");
    EXPECT_FALSE(clip->clip());
    EXPECT_TRUE(log.has("no such effect"));
}

TEST_F(MotionTest, ASkillsEffectFitsItsBoxAndGoes)
{
    auto* head = stage.make<SkillAttackEffect>();
    head->showSkillEffect("0");
    EXPECT_FALSE(head->visible());
    // The effect is a centred square as large as the shorter side, but at most its own 160. In 80
    // by 100 it is 80 wide and starts at y (100 - 80) / 2 = 10; in 300 by 200 it stays at 160 and
    // starts at 70, 20.
    for (const auto& [box, effect] :
         {std::pair{Point{80, 100}, Rect{0, 10, 80, 80}}, {{300, 40}, {130, 0, 40, 40}}, {{300, 200}, {70, 20, 160, 160}}}) {
        head->setSize(box.x, box.y);
        head->showSkillEffect("slash_white");
        settle();
        EXPECT_TRUE(head->visible());
        EXPECT_EQ(head->child(0)->areaIn(*head), effect);
        play(0.3);
        EXPECT_TRUE(head->visible());
        // Half a second is enough for all six frames here, so they run faster than the 8 a second
        // used by show.
        play(0.2);
        EXPECT_FALSE(head->visible());
    }
}
