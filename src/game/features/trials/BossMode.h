#pragma once
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::trials
{

class BossBattleModel;

// The settings of one boss trial: its panel, battle screen and result.
struct BossMode {
    ui::UILayerSignal::Code panel;
    BossBattleModel& (*battle)();

    const char *layout, *bossBox;
    const char* ground;      // the background image of the battle screen, loaded as the panel opens
    int layers;              // of the boss's health bar; a number shows how many are left
    bool bossShakes;         // when it is hit
    float effectDrop;        // points by which the effects of hits are moved down from the boss's box
    bool teamSlidesIn;       // before the first move
    double refillSeconds;    // how long the next fighter takes to rise into a cell
    int barsAt, firstMoveAt; // milliseconds after the screen has been built

    const char *resultLayout, *resultButton;
    const char* hiddenNote; // a label of the result that is about another mode, or null
    bool showsOutcome;

    bool guided;       // the battle's beginning and end are reported to the tutorial
    bool reportsPanel; // the panel's opening and the way back from the result are reported to the tutorial

    static const BossMode TEMPLE, PERSONAL, TOWER;
};

}
