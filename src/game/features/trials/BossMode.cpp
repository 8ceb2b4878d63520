/*
 * Holds the settings of the three trials as constants. The temple and the personal challenges
 * share RAID, of which the latter change a copy, while the tower states each value itself. A
 * battle is stored as a function, so that the constants need no model when they are initialised.
 */
#include "game/features/trials/BossMode.h"

#include "game/features/trials/PersonalChallengesModel.h"
#include "game/features/trials/SaviorTowerBattleModel.h"
#include "game/features/trials/TempleBattleModel.h"

namespace game::trials
{

using S = ui::UILayerSignal;

// Looks the model up in the current injector at each call. Its address is known at compile time,
// as the constants below require.
template<class Model>
static BossBattleModel& battleOf()
{
    return engine::Injector::current().get<Model>();
}

// It is constexpr so that the initialiser of PERSONAL can read it at compile time; TEMPLE, which
// is only const, could not be read there.
static constexpr BossMode RAID{
    .panel = S::TYPE_SHOW_TEMPLE_FAITH,
    .battle = battleOf<TempleBattleModel>,
    .layout = "raid",
    .bossBox = "bossPic",
    .ground = "bigFiles/templeBattleBkg",
    .layers = 9,
    .bossShakes = true,
    .effectDrop = 0,
    .teamSlidesIn = false,
    .refillSeconds = 0.2,
    .barsAt = 100,
    .firstMoveAt = 500,
    .resultLayout = "xinyangshendianresult",
    .resultButton = "btn155514",
    .hiddenNote = nullptr,
    .showsOutcome = false,
    .guided = true,
    .reportsPanel = true,
};

constinit const BossMode BossMode::TEMPLE = RAID;

constinit const BossMode BossMode::PERSONAL = [] {
    BossMode mode = RAID;
    mode.panel = S::TYPE_SHOW_PERSONAL_CHALLENGES;
    mode.battle = battleOf<PersonalChallengesModel>;
    mode.hiddenNote = "lbl155427";
    mode.guided = mode.reportsPanel = false;
    return mode;
}();

// Bars and first move both start at 200 milliseconds here; in RAID the move follows the bars by
// 400.
constinit const BossMode BossMode::TOWER{
    .panel = S::TYPE_SHOW_SAVIOR_TOWER,
    .battle = battleOf<SaviorTowerBattleModel>,
    .layout = "saviorTower_fight",
    .bossBox = "pic",
    .ground = "bigFiles/towerBattleBkg",
    .layers = 1,
    .bossShakes = false,
    .effectDrop = 60,
    .teamSlidesIn = true,
    .refillSeconds = 0.3,
    .barsAt = 200,
    .firstMoveAt = 200,
    .resultLayout = "saviorTower_result",
    .resultButton = "btnOK",
    .hiddenNote = nullptr,
    .showsOutcome = true,
    .guided = true,
    .reportsPanel = false,
};

}
