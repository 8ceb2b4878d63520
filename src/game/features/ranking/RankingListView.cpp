/*
 * Draws a page of one ranking board and the player's own row under tabs and a list of boards.
 * Choices go out as signals, and the mediator answers with updateRankingList and showRankingInfo.
 * Both a new board and a change in the current one end in drawRows, as does a turn of the pager,
 * so the rows are filled in one place.
 */
#include "game/features/ranking/RankingListView.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/display/Image.h"
#include "game/mirror/ranks/RankingListVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/RewardTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/Flip.h"

namespace game::ranking
{

using namespace engine;
using ui::ControlFactory;
using widgets::RankPages;

void RankingListView::addToStage()
{
    constexpr int TABS = 6;
    setBackground(shade(0.75f));
    build("paihangbang");
    _board = nullptr;
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);

    _tabs.clearAll();
    for (int tab = 1; tab <= TABS; ++tab) _tabs.addButton(get<Button>(text("btn", tab)));
    _tabs.setSelected(0);
    // Connected after setSelected(0), so that first choice isn't what loads the tab;
    // TYPE_ADDED_TO_STAGE below does it.
    _tabs.signal.add(this, [this](int, const Payload&) { signal.dispatch(ViewSignal::TYPE_SELECT_CHANGE); });
    _boards.signal.add(this, [this](int, const Payload&) { signal.dispatch(ViewSignal::TYPE_RANKING_SHOW_CHANGE); });
    _list = place<ScrollContainer>("scranniu");
    _list->setLayout({.kind = Layout::COLUMN, .gap = 6, .align = Align::CENTRE});

    picture("scrname1", "words/words/rank1");
    picture("scrname3", "words/words/rank2");
    picture("scrname4", "words/words/rank2");
    buildColumn(PLACE, "scrRowRanking");
    buildColumn(NAME, "scrRowName");
    buildColumn(WIDE_NAME, "scrRowName4");
    buildColumn(VALUE, "scrRowValue");

    _pager = place<ui::Flip1>("scr152012");
    _pager->signal.add(this, [this](int, const Payload&) { drawRows(); });
    get<Button>("btnPosition")->triggered.add(this, [this](Button&) {
        // Reads _board at the time of the press, so the button serves whichever board is on show.
        RankPages::turnTo(*_pager, _board ? _board->palyerRankVO.rankId() : ranks::PlayerRankVO::UNRANKED, signal);
    });
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

// Makes one column's label in each row, and one more in the player's own row.
void RankingListView::buildColumn(Column column, const char* box)
{
    constexpr float ZOOM = 1.3f; // the rows' style is too small to read on a phone
    Control *rows = get(box), *own = get("scrSelfRanking");
    const auto label = [width = rows->width()](Control& in, Point at, float height, float top) {
        Label* made = in.add(ControlFactory::labelFactory());
        made->move(at.x, at.y);
        made->setScale(ZOOM);
        // Divides by the zoom so the label still fills its column: a width of 130 becomes 100,
        // which is drawn as 130.
        made->setSize(width / ZOOM, height / ZOOM);
        made->setPadding({.top = top / ZOOM});
        return made;
    };
    // Measured on the same box for all columns, so their rows line up. Rounded down to whole
    // units: a height of 455 over 10 rows would give 45.
    const float pitch = std::floor(get("scrRowRanking")->height() / RankPages::ROWS);
    for (size_t i = 0; i < _rows.size(); ++i) _rows[i][column] = label(*rows, {0, 5 + pitch * float(i)}, pitch - 2, 4);
    // Carries the column's left edge to the stage and back into the own row's box, so the label
    // lies beneath its column although the two boxes differ.
    _own[column] = label(*own, {own->fromStage(rows->toStage({})).x, 0}, own->height(), 13);
}

void RankingListView::updateRankingList(const std::vector<ranks::RankingListVO*>& boards)
{
    // Boards past the sixteenth get no button. The buttons keep the order of the list, so a
    // selected index is valid for the mediator's list too.
    constexpr size_t MOST = 16;
    _boards.clearAll();
    _list->removeAll();
    for (size_t i = 0; i < std::min(boards.size(), MOST); ++i) {
        Button* button = _list->add(ControlFactory::scaleTabBarButton("btn2", 220, 61, 16));
        button->setName(text("board", i + 1));
        button->setText(std::string(boards[i]->tbl->showName));
        _boards.addButton(button);
    }
    _boards.setSelected(0);
    _list->setPosition({});
}

bool RankingListView::hasValues() const
{
    // Boards of showType 1 have names but no values, and use the wide name column.
    return _board && _board->tbl->showType != 1;
}

void RankingListView::showRankingInfo(ranks::RankingListVO* board)
{
    // Stops listening to the old board first, or its changes would still redraw, and showing the
    // same board again could add a second listener.
    if (_board) _board->signal.remove(this, &RankingListView::onBoard);
    _board = board;
    if (board) board->signal.add(this, &RankingListView::onBoard);

    get("scrname3")->setVisible(hasValues());
    get("scrname4")->setVisible(!hasValues());
    get("scrname5")->setVisible(hasValues());
    // hasValues looks at _board, which is board by now, so board is not null here.
    if (hasValues()) picture("scrname5", "words/words/" + std::string(board->tbl->resName));
    drawRows();
}

void RankingListView::onBoard(int, const Payload&)
{
    drawRows();
}

void RankingListView::drawRows()
{
    const int places = _board ? _board->rankVO.length() : 0;
    // The pager is fitted to the board's length before firstPlace reads the page from it.
    RankPages::fit(*_pager, places);
    int place = RankPages::firstPlace(*_pager);
    for (const Row& row : _rows) drawRow(row, _board ? _board->rankVO.at(place++) : nullptr);
    const int own = _board ? _board->palyerRankVO.rankId() : ranks::PlayerRankVO::UNRANKED;
    // Until the rank is known the own row stays blank; after that, a positive rank shows the entry
    // and anything else shows the "not ranked" text.
    const bool answered = own != ranks::PlayerRankVO::UNKNOWN; // about this board
    drawRow(_own, own > 0 ? &_board->palyerRankVO.rankItem : nullptr, answered ? "未上榜" : "");
    // Waits for the answer, so a board still loading doesn't pass for an empty one. Layouts
    // without this control are accepted.
    if (has("empty")) get("empty")->setVisible(answered && !places);
}

void RankingListView::drawRow(const Row& row, const ranks::RankItemVO* entry, const std::string& otherwise)
{
    const auto show = [&](Column column, const std::string& plain) {
        // The label takes markup, so a player's name must be escaped, or a "<" in it would be read
        // as a tag.
        row[column]->setText(HTMLFormatting::spanNode(HTMLFormatting::escape(plain), "f14_#19ff19_tac"));
    };
    // At most one is true. The unused columns are still written, with "", to clear what the last
    // board left there.
    const bool narrow = entry && hasValues(), wide = entry && !narrow;
    show(PLACE, entry ? text("第", entry->rankId, "名") : otherwise);
    show(NAME, narrow ? entry->playerName : "");
    show(WIDE_NAME, wide ? entry->playerName : "");
    show(VALUE, narrow ? _board->getValue(*entry) : "");
}

}
