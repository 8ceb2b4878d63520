/*
 * Checks that taps 0.4 seconds apart all count for the row hit first, so 8 and 9 go to row 7,
 * until a pause of 0.5.
 */
#include "game/toolkit/widgets/QuickTaps.h"

#include <gtest/gtest.h>

TEST(QuickTapsTest, AllCountForTheRowThatTheFirstHasHit)
{
    engine::Loop loop;
    game::widgets::QuickTaps taps;
    const struct {
        double pause; // before the tap
        int row, counts;
    } TAPS[] = {{0, 7, 7}, {0.4, 8, 7}, {0.4, 9, 7}, {0.5, 9, 9}};
    for (const auto& tap : TAPS) {
        loop.turn(tap.pause);
        taps.add(tap.row);
        EXPECT_TRUE(taps.areFor(tap.counts)) << tap.row;
    }
}
