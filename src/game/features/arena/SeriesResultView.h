#pragma once
#include "game/toolkit/widgets/ResultOverlay.h"

namespace game::arena
{

// The result of the three battles of a 15v15 challenge.
class SeriesResultView : public widgets::ResultOverlay
{
public:
    explicit SeriesResultView(ViewSignal& owner);
    void updateResult(const std::string& self, const std::string& enemy, int wins); // also makes the overlay visible
};

}
