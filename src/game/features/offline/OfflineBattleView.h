#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::player
{
class LogonVO;
}
namespace game::tables
{
struct TBLVIPDetailVO;
}
namespace game::widgets
{
class GainReport;
}

namespace game::offline
{

class OfflineBattleVO;

// Tells how long the player was away, and what the idle farm did meanwhile.
class OfflineBattleView : public ui::UILayerScreen
{
public:
    void initData(const OfflineBattleVO& report, int vip, const player::LogonVO& logon, const std::string& map,
                  const tables::TBLVIPDetailVO& row);

protected:
    void addToStage() override;

private:
    widgets::GainReport* _report = nullptr;
};

}
