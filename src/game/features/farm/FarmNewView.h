#pragma once
#include "game/features/farm/FarmDetail.h"
#include "game/features/farm/FighterInfo.h"
#include "game/features/farm/MonsterInfo.h"
#include "game/toolkit/cells/CountDown.h"
#include "game/toolkit/ui/FunctionButton.h"
#include "game/toolkit/ui/UILayerScreen.h"

#include <deque>

namespace game::tables
{
struct TBLAreaDataVO;
}

namespace game::farm
{

// The screen on which the player watches the idle farm: the map, the monster, the team, and the search between two battles.
class FarmNewView : public ui::UILayerScreen
{
public:
    FarmNewView() { preloadTime = 2000; }

    // These three also show later changes, until the screen leaves the stage.
    void setMonster(battle::FarmVO& slot);
    void addFighter(battle::FarmVO& slot); // to be called for the player first, then for the heroes from left to right
    void setBattleTime(battle::BattleTimeVO& clock);

    void battleStart();
    void battleFinished();
    void showMap(const tables::TBLAreaDataVO& map);
    void chatBtnShowDot(bool shows) { _chat->showDot(shows); }
    FarmDetail& detail() { return *_detail; }

protected:
    void addToStage() override;
    void removeFromStage() override;

private:
    void showSearch(bool show);
    void countSearch();

    engine::Container* _flyLayer = nullptr;
    battle::BattleTimeVO* _clock = nullptr;
    std::optional<MonsterInfo> _monster;
    std::deque<FighterInfo> _team;
    std::optional<FarmDetail> _detail;
    std::optional<ui::FunctionButton> _chat;
    cells::CountDown _countDown;
};

}
