#pragma once
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::trials
{

class BossBattleModel;

// What the panel, the battle screen and the result of one boss trial have for themselves.
struct BossMode {
    ui::UILayerSignal::Code panel;
    BossBattleModel& (*battle)();

    const char *layout, *bossBox;
    const char* ground;      // of the battle screen, to be fetched as the panel opens; or null
    int layers;              // of the boss's life; a single one is not counted
    bool bossShakes;         // when it is hit
    float effectDrop;        // how far below the boss's box the effects of hits play
    bool teamSlidesIn;       // before the first move
    double refillSeconds;    // that the next shooter takes to rise into a cell
    bool teamBarFalls;       // straight; otherwise a loss runs round through the full bar
    int barsAt, firstMoveAt; // milliseconds after the screen has been built

    const char *resultLayout, *resultButton;
    const char* hiddenNote; // a label of the result that is about another mode, or null
    bool showsOutcome;

    bool guided;       // the tutorial hears of the battle's beginning and end
    bool reportsPanel; // and of the panel's showing and of the way back from the result

    static const BossMode TEMPLE, PERSONAL, TOWER;
};

}
