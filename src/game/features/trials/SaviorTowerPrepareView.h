#pragma once
#include "game/features/trials/BossPrepareView.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game
{
class BagVO;
}
namespace game::widgets
{
class MaterialSlot;
}

namespace game::trials
{

class SaviorTowerVO;

// One floor of the savior tower, with the way in and the daily reward of the highest floor cleared.
class SaviorTowerPrepareView : public BossPrepareView
{
public:
    void showInfo(SaviorTowerVO& floor, int limit); // also shows later changes of its first kill
    void updateCurrentPower(int64_t attack, int64_t defence);
    void updateItem(BagVO* card, int attempts);                    // the card shows once the attempts are used up
    void updateReward(const SaviorTowerVO* floor, bool claimable); // null: none is cleared

protected:
    void addToStage() override;

private:
    void onFloor(int, const engine::Payload&) { showFirstBlood(); }
    void showFirstBlood();

    engine::Weak<SaviorTowerVO> _floor;
    ui::DigitalGroup* _number = nullptr;
    cells::ItemGrid* _prize = nullptr;
    widgets::MaterialSlot* _card = nullptr;
    widgets::RewardSlots _daily;
};

}
