/*
 * Distributes each GatewayRespSignal to the takers registered for its code, in the order BEFORE,
 * OWNER, AFTER. It adds takers of its own that ask the player to reconnect after a loss and that
 * request the remaining data once his record has arrived. Lists are marked outdated on a loss, so
 * that the next push of each first clears what the model still holds.
 */
#include "game/services/network/GatewayResponseModel.h"

#include "engine/base/Loop.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/InfoQueryModel.h"
#include "game/services/network/SessionSignal.h"

namespace game::network
{

using engine::Payload;
using engine::Record;
using R = GatewayRespSignal;

void GatewayResponseModel::initialize()
{
    _signal->add(this, &GatewayResponseModel::onSignal);
    _session->add(this, [this](int code, const Payload&) {
        if (code == SessionSignal::TYPE_LOGOUT) stop(_welcome);
    });
    add(R::TYPE_WRITE_ERROR, [this](const Record&, const Payload&) {
        if (!AlertMsg::isAsking()) onConnectionLost();
    });
    for (const auto code : {R::TYPE_CONNECT_CLOSE, R::TYPE_CONNECT_FAILED})
        add(code, [this](const Record&, const Payload&) { onConnectionLost(); });
    add(
        R::TYPE_INIT_DATA, [](const Record&, const Payload&) { Core::reportStep("3008"); }, BEFORE);
    add(
        R::TYPE_CHANGE_EMERALD_DREAM_TEAM_RETURN,
        [this](const Record& reply, const Payload&) {
            if (reply["code"].integer() != GatewayType::ROUTE_RETURN_OK)
                _session->dispatch(SessionSignal::TYPE_SHOW_NOTICE, "阵容保存失败!");
        },
        BEFORE);
    // AFTER, so that the owners have taken the player's record before the other queries start.
    add(
        R::TYPE_PLAYER_USE_PROFESSION, [this](const Record&, const Payload&) { onEntered(); }, AFTER);
}

void GatewayResponseModel::add(GatewayRespSignal::Code code, Taker taker, Turn turn)
{
    _takers[code].emplace(turn, std::move(taker));
}

// An empty list says that nothing is left. A list that comes in several pushes has no empty part.
static bool bringsEmptyList(const Record& body)
{
    return std::ranges::any_of(body.entries(), [](const Record::Entry& entry) { return entry.value.isList() && !entry.value.size(); });
}

void GatewayResponseModel::addList(GatewayRespSignal::Code code, std::function<void()> forget)
{
    // The taker below keeps this reference, which holds because a deque does not move its elements
    // when it grows at the end; a vector would.
    List& list = _lists.emplace_back(List{code, false});
    add(
        code,
        [&list, forget](const Record& body, const Payload&) {
            // The flag is cleared by the first push, so the further parts of the same list add to
            // it instead of wiping it.
            if (std::exchange(list.outdated, false) || bringsEmptyList(body)) forget();
        },
        BEFORE);
}

void GatewayResponseModel::listAnswered(int code)
{
    const auto missing = [code](const List& list) { return list.code == code && list.outdated; };
    // Still outdated means that no push came, so the code is sent without data to make the model
    // forget.
    if (std::ranges::any_of(_lists, missing)) _signal->send(GatewayRespSignal::Code(code));
}

void GatewayResponseModel::buildTakers()
{
    // The exchange empties the list, so a later connection builds nothing twice.
    for (const auto build : std::exchange(_builders, {})) engine::Loop::current().guard("building what takes responses", build);
}

void GatewayResponseModel::onSignal()
{
    const Record data = _signal->obj; // a copy, as a taker may send the next response
    const Payload kept = _signal->kept.get();
    // The lookup creates an empty entry for a code nobody claimed, which is why isTaken() also
    // checks for emptiness.
    for (const auto& [turn, take] : _takers[_signal->type])
        engine::Loop::current().guard("response", [&take = take, &data, &kept] { take(data, kept); }); // an exception stops only this taker
}

void GatewayResponseModel::onConnectionLost()
{
    for (List& list : _lists) list.outdated = true;
    _session->dispatch(SessionSignal::TYPE_CONNECTION_LOST);
    AlertMsg::show("与服务器断开连接,是否重试?", {this, [this](bool) { _session->dispatch(SessionSignal::TYPE_LOGIN_RETRY); }});
}

// The player's own record has arrived: the rest, such as heroes and bag, is requested now.
void GatewayResponseModel::onEntered()
{
    _query->start();
    const bool first = std::exchange(Core::firstEnterGame, false); // not cleared earlier: an entry that was cut short does not count
    if (!first) return;
    Core::startGuide = true;
    stop(_welcome);
    _welcome = after(engine::Milliseconds(2000), [this] { _session->dispatch(SessionSignal::TYPE_SHOW_WELCOME); });
}

}
