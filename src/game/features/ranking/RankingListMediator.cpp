/*
 * Requests the ranking data at the start and hands the view the boards of a tab. A new tab
 * replaces _boards, while a new choice of board only picks from it.
 */
#include "game/features/ranking/RankingListMediator.h"

#include "game/mirror/ranks/RankingListModel.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::ranking
{

using namespace engine;

void RankingListMediator::initialize()
{
    _model->initRankingData();
    _model->getRankInfo();
}

void RankingListMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
    case ViewSignal::TYPE_SELECT_CHANGE:
        // The view counts tabs from 0 and the model from 1.
        _boards = _model->getRankingByTab(view->getTabbarSelect() + 1);
        view->updateRankingList(_boards);
        showBoard();
        break;
    case ViewSignal::TYPE_RANKING_SHOW_CHANGE: showBoard(); break;
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_RANKING_LIST); break;
    case ViewSignal::TYPE_CONDITION_NOT_MET: _flyWords->toast(payload.text()); break;
    }
}

void RankingListMediator::showBoard()
{
    // A negative selection becomes a huge size_t, so one comparison catches it and an empty tab
    // alike.
    const auto chosen = size_t(view->getTabbarRankingSelect());
    view->showRankingInfo(chosen < _boards.size() ? _boards[chosen] : nullptr);
}

}
