/*
 * Walks through the guided hero lessons by pressing whatever the arrow points at, and compares the
 * names of the pressed buttons with the expected path. Some tests also count the requests, to
 * prove that the presses really did something. The account chosen by the fixture decides where a
 * lesson starts.
 */
#include "support/followArrow.h"

using game::guide::GuideArrowModel;

namespace
{

// Serves as a predicate for `EXPECT_PRED2`, which prints both texts when the check fails.
bool begins(const std::string& touched, const char* first)
{
    return touched.starts_with(first);
}

struct HeroLessonsTest : InGame {
    explicit HeroLessonsTest(const char* account = "1") : InGame(account) {}
    GuideArrowModel& lessons = get<GuideArrowModel>();
};
struct BeginnerLessonsTest : HeroLessonsTest {
    BeginnerLessonsTest() : HeroLessonsTest("2") {}
};

}

TEST_F(BeginnerLessonsTest, SummonsAHeroAndFeedsTheLastOnes)
{
    // Each `btnUpgrade` on the path feeds one hero, three in all, with an arrow press between
    // them.
    EXPECT_EQ(followArrow(*this, stage, lessons.getHeroLevelUpGuide801(1)),
              "btnSys02 btnSummon btnTrain btnUpgrade btnArrowLeft btnUpgrade btnArrowLeft btnUpgrade btnReturn btnClose ");
    EXPECT_EQ(asked("summonHero").size(), 1u);
    EXPECT_EQ(asked("useExpPotion").size(), 3u);
}

TEST_F(BeginnerLessonsTest, TheShortLessonFeedsOneHeroLess)
{
    EXPECT_EQ(followArrow(*this, stage, lessons.getHeroLevelUpGuide(1)),
              "btnSys02 btnSummon btnTrain btnUpgrade btnArrowLeft btnUpgrade btnReturn btnClose ");
    EXPECT_EQ(asked("useExpPotion").size(), 2u);
}

TEST_F(HeroLessonsTest, LeadsThroughLevelsAndSkills)
{
    // Only the beginning of the path is fixed; what follows `btnEquip` may differ.
    EXPECT_PRED2(begins, followArrow(*this, stage, lessons.getHeroTrainGuide()),
                 "btnSys02 btnTrain btnUpgrade btnArrowRight btn70 btnArrowRight btnUpgrade btnArrowRight btnUpgrade tab2 btnUpgrade2 "
                 "btnArrowLeft btnUpgrade2 btnArrowLeft btnUpgrade2 btnArrowLeft btnUpgrade2 tab5 btnCompose btnEquip ");
}

TEST_F(HeroLessonsTest, LeadsThroughStarsAndFruits)
{
    for (const int card : {34, 21}) push("onHeroStarChanged", engine::text(R"({"heroId": )", card, R"(, "heroStar": 4})"));
    // The heroes are visited to the right for the stars, back to the left for the fruits and to
    // the right again on tab 7, so each part starts at the hero where the one before it ended.
    EXPECT_EQ(followArrow(*this, stage, lessons.getHeroTrainStarAndFruitAndRuneGuide()),
              "btnSys02 btnTrain tab9 btnUpgrade1 btnArrowRight btnUpgrade1 btnArrowRight btnUpgrade1 btnArrowRight btnUpgrade1 tab6 "
              "btnUse btnArrowLeft btnUse btnArrowLeft btnUse btnArrowLeft btnUse tab7 "
              "btnEquip btnArrowRight btnEquip btnArrowRight btnEquip btnArrowRight btnEquip btnReturn btnClose ");
}
