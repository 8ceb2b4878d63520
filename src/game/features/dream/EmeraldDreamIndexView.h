#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::ranks
{
class PlayerRankVO;
struct RankItemVO;
class RankVO;
}
namespace game::tables
{
struct TBLInsTemporaryVO;
}
namespace game::ui
{
class GreyBox;
}

namespace game::dream
{

// The three dreams side by side, each with its best five, the player's rank and its opening times. The functions count dreams from 0,
// TYPE_TABBAR_CHANGE from 1.
class EmeraldDreamIndexView : public ui::UILayerScreen
{
public:
    static constexpr int TOP = 5;

    void updateRank(size_t dream, const ranks::RankVO& list);
    void updatePlayerRank(size_t dream, const ranks::PlayerRankVO& own);
    void updateOpenDate(size_t dream, const tables::TBLInsTemporaryVO& times, bool openToday);

protected:
    void addToStage() override;

private:
    void writeRow(const std::string& row, int place, const ranks::RankItemVO* holder); // null: nobody

    std::array<ui::GreyBox*, 3> _frames{};
};

}
