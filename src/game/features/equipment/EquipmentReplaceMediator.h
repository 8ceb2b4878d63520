#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/equipment/EquipmentReplaceView.h"
#include "game/toolkit/widgets/QuickTaps.h"

namespace game::bag
{
class BagModel;
class BagSignal;
}

namespace game::equipment
{

// Lists the pieces that fit a slot, and puts one on or takes it off.
class EquipmentReplaceMediator : public engine::Mediator<EquipmentReplaceView>
{
public:
    void initialize() override;

private:
    void onNews(int code, const engine::Payload&); // called for the signals of the view and of the bag
    void wear(BagVO& piece);

    engine::Inject<bag::BagModel> _bag;
    engine::Inject<bag::BagSignal> _bagSignal;
    widgets::QuickTaps _taps;
};

}
