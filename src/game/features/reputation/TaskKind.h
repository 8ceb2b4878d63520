#pragma once
#include "game/toolkit/ui/UILayerSignal.h"

#include <optional>

namespace game::reputation
{

// What a type of task asks for, and where the player can work on it.
struct TaskKind {
    const char *before = nullptr, *after = ""; // the text around the target number; null: the type is not known, and has no text
    std::optional<ui::UILayerSignal::Code> panel = {};
    bool inTenThousands = false;
    bool hasGo = true;

    static const TaskKind& of(int taskType);
};

}
