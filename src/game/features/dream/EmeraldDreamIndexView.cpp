/*
 * Writes ranks and opening times into one document frame per dream. Rows and labels are found by
 * paths that begin with the frame's name, such as lucifer.scrRanking1. The rows of the best start
 * hidden and appear when updateRank finds a holder for the place; the mediator begins to fill the
 * screen at TYPE_ADDED_TO_STAGE.
 */
#include "game/features/dream/EmeraldDreamIndexView.h"

#include "engine/base/Text.h"
#include "game/mirror/ranks/PlayerRankVO.h"
#include "game/mirror/ranks/RankVO.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/ui/GreyBox.h"

namespace game::dream
{

using namespace engine;

// Must keep the order of DREAMS, since one index selects both the frame and the dream's row there.
static constexpr const char* FRAMES[] = {"lucifer", "beelzebub", "beria"};

void EmeraldDreamIndexView::addToStage()
{
    build("feicuimengjing");
    for (size_t dream = 0; dream < _frames.size(); ++dream) {
        _frames[dream] = ui::GreyBox::around(*get(FRAMES[dream]));
        for (int place = 1; place <= TOP; ++place) get(text(FRAMES[dream], ".scrRanking", place))->setVisible(false);
        // Button names and the payload count from 1: dream 0 has btnleiya1 and sends 1.
        press(text("btnleiya", dream + 1), ViewSignal::TYPE_TABBAR_CHANGE, dream + 1);
    }
    press("close", ViewSignal::TYPE_BTN_CLOSE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void EmeraldDreamIndexView::writeRow(const std::string& row, int place, const ranks::RankItemVO* holder)
{
    write(row + ".lblRanking", holder ? text("第", place, "名") : "");
    write(row + ".lblName", holder ? holder->playerName : "未上榜");
    write(row + ".lblScore", holder ? text("第", holder->score, "层") : "");
}

void EmeraldDreamIndexView::updateRank(size_t dream, const ranks::RankVO& list)
{
    for (int place = 1; place <= TOP; ++place) {
        const std::string row = text(FRAMES[dream], ".scrRanking", place);
        get(row)->setVisible(list.at(place));
        writeRow(row, place, list.at(place));
    }
}

void EmeraldDreamIndexView::updatePlayerRank(size_t dream, const ranks::PlayerRankVO& own)
{
    // A rank of 0 or less means not listed; the null holder then makes writeRow show 未上榜 and blank
    // the other two labels.
    writeRow(text(FRAMES[dream], ".scrRankingSelf"), own.rankId(), own.rankId() > 0 ? &own.rankItem : nullptr);
}

void EmeraldDreamIndexView::updateOpenDate(size_t dream, const tables::TBLInsTemporaryVO& times, bool openToday)
{
    auto* label = get<Label>(text(FRAMES[dream], ".scrOpenDate"));
    label->setWordWrap(true);
    label->setText(times.strOpenTime.empty() ? "" : times.openDay + times.strOpenTime + "开启");
    _frames[dream]->setGrey(!openToday);
    get(text("btnleiya", dream + 1))->setEnabled(openToday);
}

}
