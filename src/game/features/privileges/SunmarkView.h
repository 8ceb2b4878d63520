#pragma once
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::gifts
{
class GiftVO;
}

namespace game::privileges
{

// Four frames, each with a gift for the messenger platform's members.
class SunmarkView : public ui::UILayerScreen
{
public:
    enum Frame { NEW_PLAYER, GROW_UP, DAILY, YEAR_DAILY, FRAMES };

    void showGift(Frame frame, const gifts::GiftVO& gift);
    void showGrowUpLevel(int level);

protected:
    void addToStage() override;

private:
    std::array<widgets::RewardSlots, FRAMES> _slots;
};

}
