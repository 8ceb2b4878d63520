#pragma once
#include "game/toolkit/ui/UILayerSignal.h"

#include <optional>

namespace game::reputation
{

// What a type of task asks for, and where the player can work on it.
struct TaskKind {
    const char *before = nullptr, *after = ""; // around the target; a type that is not known has no text
    std::optional<ui::UILayerSignal::Code> panel = {};
    bool inTenThousands = false;
    bool hasGo = true;

    static const TaskKind& of(int taskType);
};

}
