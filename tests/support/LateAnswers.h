#pragma once
#include "world/server/Hooks.h"

#include <vector>

// Holds back what the servers send with a delay, until come() releases it in any order.
struct LateAnswers {
    std::vector<std::function<void()>> held;

    LateAnswers()
    {
        world::hooks.after = [this](double, std::function<void()> answer) { held.push_back(std::move(answer)); };
    }
    ~LateAnswers() { world::hooks.after = {}; }

    void come(const std::vector<size_t>& order)
    {
        const auto answers = std::exchange(held, {});
        for (const size_t which : order)
            if (which < answers.size()) answers[which]();
    }
};
