#pragma once
#include "game/features/herogear/GearTab.h"

#include <array>

namespace game::cells
{
class ItemGrid;
}
namespace game::tables
{
struct TBLPropHeroQualityVO;
}

namespace game::herogear
{

// The four pieces that a hero's next quality asks for, and what that quality gives. It raises TYPE_STATE_CHANGE when another hero is shown
// or the hero wears something else: the mediator answers with showWarning().
class HerosTrainEquipmentView : public GearTab
{
public:
    void showWarning(const std::string& warning); // why a hero who wears all four cannot advance; empty if it can

    // The buttons' red dots do not change while a request awaits its reply.
    void startUpgrade() { _upgrading = true; }
    void upgradeReturn();
    void showUpgradeFailed() { _upgrading = false; }

protected:
    void addToStage() override;
    void removeFromStage() override;
    void showHero(heroes::HeroVO& hero) override;
    void heroChanged(heroes::HeroVO& hero, int code) override;

private:
    void showQualities(const heroes::HeroVO& hero);
    void showQuality(const std::string& box, const tables::TBLPropHeroQualityVO* row, int mainProp);
    void showPlace(size_t index);
    void updateBtnDot();
    void openPlace(size_t index);

    std::array<cells::ItemGrid*, 4> _slots{};
    engine::Listener _equipmentListener; // to the equipment slots of the hero shown
    size_t _popupSlot = 0;
    bool _upgrading = false;
};

}
