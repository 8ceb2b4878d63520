#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::tables
{
struct TBLRechargeVO;
}

namespace game::privileges
{

struct VipProgress;

// The offers of diamonds, under the progress towards the next VIP level. A tap on an offer raises TYPE_BTN_RECHARGE with its id.
class RechargeView : public ui::UILayerScreen
{
public:
    static constexpr size_t CELLS = 8;

    void showProgress(const VipProgress& progress);
    void showOffer(size_t cell, const tables::TBLRechargeVO* offer, bool bought); // without an offer the cell is hidden

protected:
    void addToStage() override;

private:
    std::array<int, CELLS> _offers{};
};

}
