#pragma once
#include "game/services/tables/Cells.h"
#include "game/toolkit/ui/UILayerScreen.h"

#include <array>

namespace engine
{
class ProgressBar;
}
namespace game::ui
{
class DigitalGroup;
}

namespace game::trials
{

// Base of the screens before a battle in the temple and in the tower: the boss's six resistances as bars, and the attempts left.
class BossPrepareView : public ui::UILayerScreen
{
public:
    void updateRemainder(int attempts);

protected:
    void buildBoss(const std::string& propsBox, const char* attemptsBox); // `propsBox` holds "prop1" to "prop6"
    void showProps(const tables::Reals<1, 6>& shares);

private:
    struct TempleBossProp {
        engine::ProgressBar* bar;
        engine::Label* percent;
    };
    std::array<TempleBossProp, 6> _props{};
    ui::DigitalGroup* _attempts = nullptr;
};

}
