/*
 * Collects a signal's codes in order of arrival, so that a test can compare them as one list.
 */
#pragma once
#include "engine/base/CodedSignal.h"

#include <vector>

using Codes = std::vector<int>;

// Notes the codes that a signal announces.
class Heard : public engine::Listener
{
public:
    explicit Heard(engine::BaseSignal& signal)
    {
        signal.add(this, [this](int code, const engine::Payload&) { _codes.push_back(code); });
    }
    // Leaves the list empty, so each call gives only the codes since the last.
    Codes take() { return std::exchange(_codes, {}); }

private:
    Codes _codes;
};
