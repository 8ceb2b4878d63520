/*
 * Checks that the report of farmed gains puts the matching bonus beside experience and silver, 0.1
 * as 10.00%, and writes five billion out in full digits.
 */
#include "game/toolkit/widgets/GainReport.h"
#include "game/mirror/battle/FarmGainsVO.h"
#include "game/services/tables/PlayerTables.h"

#include <gtest/gtest.h>

using namespace game;

TEST(GainReportTest, NamesTheBonusOfEachGain)
{
    battle::FarmGainsVO report;
    report.exp = 5e9;
    report.coin = 70;
    tables::TBLVIPDetailVO row;
    row.expAddition = 0.1;
    row.coinAddition = 0.2;
    const std::string gains = widgets::GainReport::gains(report, 3, row);
    EXPECT_NE(gains.find("经验 × 5000000000 (VIP3加成10.00%)"), gains.npos) << gains;
    EXPECT_NE(gains.find("银币 × 70 (VIP3加成20.00%)"), gains.npos) << gains;
}
