#pragma once
#include "game/services/tables/Columns.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/widgets/ReputationBadge.h"

namespace engine
{
class ScrollContainer;
}
namespace game::tables
{
struct TBLGrowUpBaseVO;
}
namespace game::widgets
{
class SuccessEffect;
}

namespace game::reputation
{

class TaskVO;

// A level of reputation with what it gives and the way to rise, beside the tasks that earn honor.
class ReputationView : public ui::UILayerScreen
{
public:
    void showReputation(const tables::TBLReputationAssistVO& level) { _badge->show(level); }
    void updateProgress(const tables::TBLGrowUpBaseVO* step, int honor); // `step` is null at the highest level
    void updateProp(const tables::Properties& player, const tables::Properties& heroes);
    void updateTasks(const std::vector<TaskVO*>& tasks);
    void showUpgradeSuccess();

protected:
    void addToStage() override;

private:
    void showBonuses(const std::string& box, const tables::Properties& bonuses);

    std::optional<widgets::ReputationBadge> _badge;
    engine::ScrollContainer* _tasks = nullptr;
    widgets::SuccessEffect* _success = nullptr;
};

}
