#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"
#include "game/toolkit/widgets/RankPages.h"

#include <array>

namespace engine
{
class ScrollContainer;
}
namespace game::ranks
{
class RankingListVO;
struct RankItemVO;
}
namespace game::ui
{
class Flip;
}

namespace game::ranking
{

// The server's ranking boards: tabs, the boards of one tab, a page of one board, and the player's own rank in it.
class RankingListView : public ui::UILayerScreen
{
public:
    void updateRankingList(const std::vector<ranks::RankingListVO*>& boards); // also selects the first board
    void showRankingInfo(ranks::RankingListVO* board);                        // also shows its later changes; null: an empty one
    int getTabbarSelect() const { return _tabs.getSelected(); }
    int getTabbarRankingSelect() const { return _boards.getSelected(); }

protected:
    void addToStage() override;

private:
    enum Column { PLACE, NAME, WIDE_NAME, VALUE, COLUMNS };
    using Row = std::array<engine::Label*, COLUMNS>;

    void buildColumn(Column column, const char* box);
    void onBoard(int code, const engine::Payload&);
    void drawRows();
    void drawRow(const Row& row, const ranks::RankItemVO* entry, const std::string& otherwise = {});
    bool hasValues() const;

    ui::TabBarGroup _tabs, _boards;
    engine::ScrollContainer* _list = nullptr;
    ui::Flip* _pager = nullptr;
    std::array<Row, widgets::RankPages::ROWS> _rows{};
    Row _own{};
    engine::Weak<ranks::RankingListVO> _board;
};

}
