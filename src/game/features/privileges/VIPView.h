#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace engine
{
class ScrollContainer;
}
namespace game::campaigns
{
class ActivityDetailVO;
}
namespace game::gifts
{
class GiftVO;
}
namespace game::tables
{
struct TBLVIPDetailVO;
}

namespace game::privileges
{

struct VipProgress;

// A page for each VIP level, with its benefits, its daily welfare and its super package, under the player's own progress.
class VIPView : public ui::UILayerScreen
{
public:
    VIPView();

    void showProgress(const VipProgress& progress, bool recharge);
    void showLevel(int level, const tables::TBLVIPDetailVO& row);
    // Null: the level has none.
    void showWelfare(int level, const gifts::GiftVO* gift, bool own, bool claimed);
    void showPackage(const campaigns::ActivityDetailVO* box);

protected:
    void addToStage() override;

private:
    void showTab();

    ui::TabBarGroup _tabs;
    widgets::RewardSlots _welfare, _package;
    engine::ScrollContainer* _explain = nullptr;
    engine::Label* _benefits = nullptr;
};

}
