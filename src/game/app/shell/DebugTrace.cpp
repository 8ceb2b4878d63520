/*
 * Lists the kept error messages by number and shows the full text of the selected one beside the
 * list. The mediator copies the messages once, when the view opens, so an error that comes later
 * appears at the next opening.
 */
#include "game/app/shell/DebugTrace.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "engine/controls/List.h"
#include "engine/controls/ScrollText.h"
#include "engine/controls/ThemeSkins.h"
#include "game/app/shell/DebugModel.h"

namespace game::shell
{

using namespace engine;

static constexpr float LIST_WIDTH = 200, GAP = 16;

DebugTrace::DebugTrace() : _list(make<List>(TextStyle{.size = 18, .colour = palette::CREAM})), _message(make<ScrollText>())
{
    _list->setBackground(themeSkin(ThemeSkin::INSET));
    _list->setLayout({.kind = Layout::COLUMN, .gap = 4, .padding = {12, 8, 12, 8}});
    _message->setBackground(themeSkin(ThemeSkin::INSET));
    _message->label->setPadding({12, 8, 12, 8});
    // List and deque run in opposite directions: of 5 traces, item 0 reads _traces[4].
    _list->selectionChanged.add(
        this, [this](int index) { _message->setText(index == List::NONE ? std::string() : _traces[_traces.size() - 1 - size_t(index)]); });
}

void DebugTrace::arrange()
{
    Box::arrange();
    _list->setSize(LIST_WIDTH, height());
    _message->move(LIST_WIDTH + GAP, 0);
    _message->setSize(width() - LIST_WIDTH - GAP, height());
}

void DebugTrace::showTraces(std::deque<std::string> traces)
{
    // Cleared before the traces are replaced, so that an old index is not applied to the new ones.
    _list->select(List::NONE);
    _traces = std::move(traces);
    std::vector<Record> items;
    for (size_t number = _traces.size(); number; --number) items.push_back(Record::map({{"text", text("第", number, "条")}}));
    _list->setItems(std::move(items));
    if (!_traces.empty()) _list->select(0);
}

void DebugTraceMediator::initialize()
{
    view->showTraces(_model->arrTrace);
}

}
