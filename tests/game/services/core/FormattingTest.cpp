/*
 * Checks texts that the player reads: numbers, percentages, times, expanded lists and the lines of
 * a battle, compared with full expected strings. The formatters are called directly. The battle
 * lines also need a fixed clock, skill and VIP rows filled by hand, and a hit record that the test
 * changes step by step.
 */
#include "engine/base/Clock.h"
#include "game/mirror/battle/BattleLines.h"
#include "game/mirror/battle/FightChipVO.h"
#include "game/mirror/state/ItemVO.h"
#include "game/services/core/Core.h"
#include "game/services/core/GainLine.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/PlayerTables.h"

#include <gtest/gtest.h>

using namespace game;
using S = StringFormatting;
using T = TimeFormatting;

TEST(Formatting, WritesNumbersAndTimes)
{
    // Large numbers are cut, not rounded: 19999 is 1万, and 123456789 in two units is 1亿 plus
    // 2345万. Percentages are cut as well, yet 0.29 must give 29.00 although 0.29 * 100 falls just
    // below 29 in floating point. 3725 seconds are 1:02:05, and a form without hours drops the
    // hour instead of writing 62 minutes.
    const std::pair<std::string, const char*> cases[] = {
        {S::formatDigit(7), "07"},
        {S::formatDigit(7, 3), "007"},
        {S::formatDigit(123), "123"},
        {S::formatDigit(5.5), "05.5"},
        {S::formatNumber2a(9999), "9999"},
        {S::formatNumber2a(10000), "1万"},
        {S::formatNumber2a(19999), "1万"},
        {S::formatNumber2a(123456789, 2), "1亿2345万"},
        {S::formatNumber2a(100000000, 2), "1亿0万"},
        {S::formatNumber2a(99999999, 2), "9999万"},
        {S::formatNumber2a(123456789), "12345万"},
        {S::formatNumber2a(50000000000000), "5000000000万"}, // more than 32 bits hold
        {S::formatNumber2a(5, 3), ""},
        {S::formatPercentage(0.125), "12.50%"},
        {S::formatPercentage(0.29), "29.00%"},
        {S::formatPercentage(0.99999999), "99.99%"},
        {S::formatPercentage(0.005, 1), "0.5%"},
        {S::formatPercentage(50, 1, false), "50.0%"},
        {S::formatNumber(2.5, 0), "2"},
        {S::formatNumber(0.299999, 1), "0.3"},
        {S::formatNumber(-2.5, 1), "-2.5"},
        {T::formatterTime1(3725), "02分05秒"},
        {T::formatterTime1(3725, true), "01时02分05秒"},
        {T::formatterTime1(90061, true, true, true, true), "01天01时01分01秒"},
        {T::formatterTime1(90061, true), "01时01分01秒"},
        {T::formatterTime2(59.7), "00分59秒"},
        {T::formatterTime2(3725, true), "01小时02分05秒"},
        {T::formatterTime3(3725, true), "01:02:05"},
        {T::formatterTime3(360000, true), "100:00:00"},
        {T::formatterTime3(-5), "00:00"},
    };
    for (const auto& [result, expected] : cases) EXPECT_EQ(result, expected);
}

TEST(Formatting, ExpandsListsWithRanges)
{
    using Texts = std::vector<std::string>;
    EXPECT_EQ(S::stringSplit("1,3-5,8"), (Texts{"1", "3", "4", "5", "8"}));
    EXPECT_EQ(S::stringSplit("5-5"), Texts{"5"});
    // An empty text is one empty entry, not an empty list.
    EXPECT_EQ(S::stringSplit(""), Texts{""});
    for (const auto& [list, error] : {std::pair{"1,7-3", "开始位置大于结束位置:7-3"}, {"1-2-3", "数据格式不对:1-2-3"}}) {
        try {
            S::stringSplit(list);
            // Without this, a bad range that is accepted would pass unnoticed.
            ADD_FAILURE() << list;
        } catch (const std::exception& e) {
            EXPECT_STREQ(e.what(), error);
        }
    }
}

TEST(Formatting, TellsABattleInLines)
{
    using H = HTMLFormatting;
    // 01:05:07 in Greenwich
    auto sources = engine::Clock::replace({[] { return (1 * 3600 + 5 * 60 + 7) * 1000.; }, [](double) { return 8 * 3600; }, {}});
    // The clock stands 3907 seconds after midnight and the zone adds 28800, so the stamp reads
    // 09:05:07.
    const auto line = [](const std::string& body) { return "<p class='f14_#ffffff_ld2'>[09:05:07] " + body + "</p>"; };
    EXPECT_EQ(battle::BattleLines::battleStart("甲", "乙"), line("甲 遭遇了 乙！"));

    tables::TBLSkillBaseVO skill{};
    skill.skillType = 2;
    skill.skillName = "圣光";
    battle::FightChipVO hit;
    hit.damage = -12;
    hit.isBang = hit.isDecDamage = true;
    EXPECT_EQ(battle::BattleLines::battleProcess("甲", "乙", hit),
              line("甲 攻击 乙,造成<span class='f14_#ff0000'>12</span>伤害(暴击).(格挡)."));
    // hit points at the local skill, so changing skill.skillType further down changes the next
    // line too.
    hit.skill = &skill;
    hit.skillLevel = 3;
    // A positive amount heals: the number turns green, and the block mark is left out although
    // isDecDamage is still set.
    hit.damage = 30;
    EXPECT_EQ(battle::BattleLines::battleProcess("甲", "乙", hit),
              line("甲 对 乙使用Lv.3圣光,回复<span class='f14_#1eff00'>30</span>生命(暴击)."));
    skill.skillType = 3;
    hit.damage = -30;
    EXPECT_EQ(battle::BattleLines::battleProcess("甲", "乙", hit),
              line("甲 对 乙使用Lv.3圣光,造成<span class='f14_#ff0000'>30</span>伤害(暴击),(格挡),"));

    tables::TBLVIPDetailVO vip{};
    vip.coinAddition = 0.1;
    vip.expAddition = 0.2;
    EXPECT_EQ(battle::BattleLines::battleRewardCoin(50, 0, nullptr), line("你获得了50银币."));
    // The VIP part only names the bonus: 0.1 becomes 10.00%, and the 50 stays as given.
    EXPECT_EQ(battle::BattleLines::battleRewardCoin(50, 3, &vip),
              line("你获得了50银币.<span class='f14_#ffffff_ld2'>(VIP3加成10.00%)</span>"));
    EXPECT_EQ(battle::BattleLines::battleRewardExp(7, 3, &vip),
              line("你获得了7经验.<span class='f14_#ffffff_ld2'>(VIP3加成20.00%)</span>"));
    ItemConsumeVO item;
    item.name = "星辉碎片";
    item.quality = ItemType::ITEM_QUALITY_4;
    EXPECT_EQ(battle::BattleLines::battleRewardItem(item), line("你获得了 <span class='f14_#c600ff'>星辉碎片</span>"));
    EXPECT_EQ(gainLine("银币 +2", " ×", 1), "<span class='f20_#00ff00_fwb'>银币 +2</span>");
    EXPECT_EQ(gainLine("银币 +2", " ×", 2), gainLine("银币 +2", "", 1) + "<span class='f16_#ff8000_fwb'> ×2</span>");
    // The & is escaped too, so an entity in the input shows as it was typed instead of turning
    // into a sign.
    EXPECT_EQ(H::escape("<b a='1' c=\"2\">&lt;"), "&lt;b a=&#39;1&#39; c=&quot;2&quot;&gt;&amp;lt;");
    // The clock is shared by the process, so the next test needs the old sources back.
    engine::Clock::replace(std::move(sources));
}
