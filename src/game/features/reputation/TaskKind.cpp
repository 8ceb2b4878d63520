/*
 * Holds the texts and panels of the task types in one table, which of() reads by the number of the
 * type.
 */
#include "game/features/reputation/TaskKind.h"

namespace game::reputation
{

using S = ui::UILayerSignal;

// The position is the task type, so the order must not change. Type 1 with a target of 7 reads
// "累计登陆7天".
static constexpr TaskKind KINDS[] = {
    {},
    {.before = "累计登陆", .after = "天", .hasGo = false},
    {"累计", "天充值任意金额", S::TYPE_SHOW_RECHARGE},
    {"VIP值达到", "", S::TYPE_SHOW_VIP},
    {"城主总战力达到", "", S::TYPE_SHOW_PLAYER, true},
    {"累计召唤", "名佣兵", S::TYPE_SHOW_HEROS},
    {"佣兵总战力达到", "", S::TYPE_SHOW_HERO_TRAIN, true},
    {"翡翠梦境模式一通关第", "层", S::TYPE_SHOW_EMERALD_DREAM_INDEX},
    {"翡翠梦境模式二通关第", "层", S::TYPE_SHOW_EMERALD_DREAM_INDEX},
    {"翡翠梦境模式三通关第", "层", S::TYPE_SHOW_EMERALD_DREAM_INDEX},
    {"神魔之塔通关第", "层", S::TYPE_SHOW_SAVIOR_TOWER},
};

const TaskKind& TaskKind::of(int taskType)
{
    // The cast makes a negative type huge, so one comparison sends both -1 and 11 to entry 0.
    return KINDS[size_t(taskType) < std::size(KINDS) ? taskType : 0];
}

}
