/*
 * Declares a view that pairs a list of error messages with the text of one, and the mediator that
 * fills it from the model.
 */
#pragma once
#include "engine/controls/Box.h"
#include "engine/wiring/Wiring.h"

#include <deque>

namespace engine
{
class List;
class ScrollText;
}

namespace game::shell
{

class DebugModel;

// The messages of uncaught errors, the newest on top.
class DebugTrace : public engine::Box
{
public:
    DebugTrace();
    void showTraces(std::deque<std::string> traces); // the oldest first

protected:
    void arrange() override;

private:
    // Kept in the model's order, so the last element belongs to the first list item.
    std::deque<std::string> _traces;
    engine::List* _list;
    engine::ScrollText* _message;
};

class DebugTraceMediator : public engine::Mediator<DebugTrace>
{
public:
    void initialize() override;

private:
    engine::Inject<DebugModel> _model;
};

}
