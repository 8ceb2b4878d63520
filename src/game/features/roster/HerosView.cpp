/*
 * Shows hero cards as a scrolling list of lines, with picture bands between the groups.
 * showGroups() gives each hero a seat, which is the line and column of its card, and hands the
 * list one record a line. The row function finds the heroes again through _groups, so seats and
 * records have to come from the same call. addToStage() must run first, as it sets up the list.
 */
#include "game/features/roster/HerosView.h"

#include "engine/controls/List.h"
#include "game/features/roster/HerosTiledView.h"
#include "game/features/roster/SeparateWithImage.h"
#include "game/mirror/heroes/HeroVO.h"

namespace game::roster
{

using namespace engine;

void HerosView::addToStage()
{
    build("heroList");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    _list = place<List>("list");
    _list->setLayout({.kind = Layout::COLUMN, .gap = 4});
    _list->setSelectable(false);
    _list->setHeaders<SeparateWithImage>(
        [](SeparateWithImage& band, const Record& item, bool) { band.word->setTextureByIndex(item["header"].text()); });
    _list->setRows<HerosTiledView>(
        [this](HerosTiledView& line, const Record& item, bool) {
            const std::vector<Seat>& seats = _groups[size_t(item["group"].integer())];
            // The last line of a group can have fewer heroes than cells; the cells left over get
            // null.
            for (auto seat = size_t(item["first"].integer()); HerosCell * cell : line.cells)
                cell->setData(seat < seats.size() ? seats[seat++].hero.get() : nullptr);
        },
        [this] { return std::make_unique<HerosTiledView>(signal); });
    // Dispatched last, so that a listener that answers with showGroups() finds the list ready.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosView::showGroups(const Heroes& canSummon, const Heroes& summoned, const Heroes& notSummoned)
{
    std::vector<Record> lines;
    const auto add = [&](Group group, const Heroes& heroes) {
        _groups[group].clear();
        for (size_t i = 0; i < heroes.size(); ++i) {
            const size_t column = i % HerosTiledView::CELLS;
            if (!column) lines.push_back(Record::map({{"group", int(group)}, {"first", i}}));
            _groups[group].push_back({heroes[i], lines.size() - 1, column});
        }
    };
    add(CAN_SUMMON, canSummon);
    if (!canSummon.empty()) lines.push_back(Record::map({{"header", "panels/heroList/state1"}}));
    add(SUMMONED, summoned);
    lines.push_back(Record::map({{"header", "panels/heroList/state2"}}));
    add(NOT_SUMMONED, notSummoned);
    _list->setItems(std::move(lines));
}

Control* HerosView::getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition)
{
    // Any name but btnSummon is looked for among the summoned heroes.
    const std::vector<Seat>& seats = _groups[ctrlName == "btnSummon" ? CAN_SUMMON : SUMMONED];
    if (!container() || uiName != "heroListComponent" || seats.empty()) return nullptr;
    const Seat& seat = condition == "TheLastOne" ? seats.back() : seats.front();
    _list->scrollToEnd(); // so that scrollToItem() leaves the line at the top of the view
    _list->scrollToItem(seat.line);
    // Lays out now, so that row() can find the line that has just come into view.
    _list->layOut();
    auto* line = static_cast<HerosTiledView*>(_list->row(seat.line));
    return line ? ui::UtilityFuns::getChildControl(line->cells[seat.column]->container(), ctrlName) : nullptr;
}

}
