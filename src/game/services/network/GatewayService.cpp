/*
 * Carries requests to the server and turns replies and pushes into GatewayRespSignal. A request is
 * looked up in REQUESTS, its arguments become a token, and its reply runs through the row's rules
 * before models and then the sender hear of it. Pushes take a shorter way through PUSHES. The flag
 * `_lost` is shared by the entry calls and request(): while it is set they offer to reconnect
 * instead of sending, and connectServer() clears it. Replies are matched to their requests by
 * sending time and by a running number.
 */
#include "game/services/network/GatewayService.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/Pomelo.h"

namespace game::network
{

using engine::Record;
using engine::text;

static constexpr int OK = GatewayType::ROUTE_RETURN_OK, FAIL = GatewayType::ROUTE_RETURN_FAIL;
static constexpr double REPLY_TIMEOUT = 5; // seconds; then a `once` request that is still unanswered may be sent again

void GatewayService::initialize()
{
    _client->lost.add(this, &GatewayService::onLost);
}

void GatewayService::connectServer(const std::string& host, int port, engine::Callback<> success, engine::Callback<> failure)
{
    _lost = false;
    // Requests of the old connection will get no reply, so they must not hold back the same ones
    // on the new connection.
    _unansweredOnce.clear();
    engine::Injector::current().get<GatewayResponseModel>().buildTakers(); // the models must exist before the first push arrives
    const auto connected = [this, success, failure](bool accepted, const Record&) {
        if (accepted) {
            _client->pushed.add(this, &GatewayService::onPush);
            return success();
        }
        Core::log("onFailedFunction>>>>>>>>>>>>>>>>");
        failure();
        onRefused();
    };
    _connect->connect(host, port, {this, connected});
}

void GatewayService::loseConnection()
{
    _client->disconnect();
    onLost();
}

void GatewayService::onLost()
{
    Core::log("onConnectClose>>>>>>>>>>>>>>>>");
    _lost = true;
    _signal->send(GatewayRespSignal::TYPE_CONNECT_CLOSE);
}

// The connection counts as lost: if the player declines to reconnect, the next request asks him again.
void GatewayService::onRefused()
{
    _client->disconnect();
    _lost = true;
    _signal->send(GatewayRespSignal::TYPE_CONNECT_FAILED);
}

void GatewayService::pushUserId(const std::string& uid, engine::Callback<> success, engine::Callback<const Record&> failure)
{
    const auto answered = [success, failure](bool accepted, const Record& reply) {
        if (accepted)
            success();
        else
            failure(reply);
    };
    _connect->connectServer(uid, {this, answered});
}

void GatewayService::ask(const std::string& route, const Record& token, engine::Callback<const Record&> answer)
{
    _client->request(route, Record::map({{"token", token}}), std::move(answer));
}

void GatewayService::checkPlayerName(const std::string& name, const std::string& hostId, Checked answer)
{
    if (_lost) return offerReconnect();
    ask("connector.entryHandler.checkName", Record::map({{"name", name}, {"hostid", hostId}}),
        {this, [name, answer](const Record& reply) { answer(reply["code"].integer() == OK, name); }});
}

void GatewayService::createPlayer(const Record& record, Entered answer)
{
    enter("connector.entryHandler.createPlayer", record, answer);
}

void GatewayService::enterGame(const Record& record, Entered answer)
{
    enter("connector.entryHandler.entry", record, answer);
}

void GatewayService::enter(const std::string& route, const Record& record, const Entered& answer)
{
    if (_lost) return offerReconnect();
    ask(route, record, {this, [answer](const Record& reply) {
                            const bool entered = reply["code"].integer() == OK;
                            // The caller gets the reply only on a refusal, to see the reason; on
                            // success the record is empty.
                            answer(entered, entered ? Record() : reply);
                        }});
}

void GatewayService::stayConnected()
{
    ask("connector.entryHandler.shakeHands", Record::map(), {});
}

void GatewayService::closeSocket()
{
    _lost = false;
    _client->disconnect();
}

// Splits "key=value" in two. Without a "=" the value is empty.
static std::pair<std::string_view, std::string_view> parts(std::string_view word)
{
    const size_t at = word.find('=');
    return {word.substr(0, at), at == std::string_view::npos ? std::string_view() : word.substr(at + 1)};
}

// Builds the record that is sent, walking through the words of the row's `token`. For
// "scope=CHAT_AREA content" and the argument "hi", the first word sets the constant and the second
// takes the argument: {"scope": "CHAT_AREA", "content": "hi"}. A wrong number of arguments is a
// programming error and throws before anything is sent or registered.
static Record tokenOf(const RequestRow& row, const std::vector<Record>& arguments)
{
    if (row.token == std::string_view("*") && arguments.size() == 1) return arguments[0];
    Record token = Record::map();
    size_t next = 0;
    for (std::string_view rest = row.token; !rest.empty();) {
        const std::string_view word = rest.substr(0, rest.find(' '));
        // Drops the word and the space after it. The last word has no space, and removing more
        // than is left would be undefined behaviour, hence the minimum.
        rest.remove_prefix(std::min(rest.size(), word.size() + 1));
        const auto [key, value] = parts(word);
        if (!value.empty()) {
            token.set(key, value == "0" ? Record(0) : Record(value));
            continue;
        }
        if (next == arguments.size()) throw std::logic_error(text(row.route, ": no argument ", key));
        token.set(key, arguments[next]);
        ++next;
    }
    if (next < arguments.size()) throw std::logic_error(text(row.route, ": too many arguments"));
    return token;
}

// Asks the player again whether to reconnect, as a request needs the connection. Delayed by a timer, as panels may send requests while a
// loss closes them: by then the question about that loss is open, and no second one is asked.
void GatewayService::offerReconnect()
{
    // Several requests in a row restart the one timer and so lead to a single question.
    stop(_question);
    _question = after(engine::Milliseconds(0), [this] {
        // Tested again, as a new connection may have been started before the timer fires.
        if (_lost) _signal->send(GatewayRespSignal::TYPE_WRITE_ERROR);
    });
}

static std::string requestKey(const RequestRow& row, const Record& token)
{
    return row.route + token.json();
}

// Returns false if the same request went out less than REPLY_TIMEOUT ago and is still unanswered.
// Sent at 10.0, it is refused at 14.9 and accepted at 15.0, which then restarts the period.
bool GatewayService::registerOnce(const std::string& key)
{
    const double now = engine::Loop::current().time();
    // If the key exists, try_emplace leaves the old time in place, and that is what the next line
    // measures from.
    const auto [sent, isNew] = _unansweredOnce.try_emplace(key, now);
    if (!isNew && now - sent->second < REPLY_TIMEOUT) return false;
    sent->second = now;
    return true;
}

void GatewayService::request(int code, const GatewayRequest& request)
{
    const auto row = std::ranges::find(REQUESTS, code, &RequestRow::code);
    if (row == REQUESTS.end()) return;
    // The echo is exempt, so that it never brings up the question about reconnecting.
    if (_lost && code != GatewayReqSignal::TYPE_C2S_ECHO) return offerReconnect();
    const Record token = tokenOf(*row, request.arguments);
    if (row->once && !registerOnce(requestKey(*row, token))) return;
    tally.dispatch(code, 1);
    // Must equal the time that registerOnce() stored, as the reply handler compares the two.
    const double sentAt = engine::Loop::current().time();
    // Token and request are copied because the reply comes after this method has returned; the row
    // may be a reference, since the table is static. The number grows with each request sent and
    // gives their order.
    const auto onReply = [this, &row = *row, token, request, sentAt, number = ++_requestCount](const Record& reply) {
        // A late reply to the first try doesn't answer the second one.
        const auto last = _unansweredOnce.find(requestKey(row, token));
        if (last != _unansweredOnce.end() && last->second == sentAt) _unansweredOnce.erase(last);
        const bool replaces = row.latest && row.leadsOn(reply["code"].integer()); // it replaces what earlier replies said
        if (replaces && !acceptAsLatest(row, token, number)) return;
        answered(row, token, request, reply);
    };
    ask(row->route, token, {this, onReply});
}

// Accepts a reply unless a later request of the same group was answered before. If 9 is answered
// first, 9 is stored and the reply to 7 is dropped, including the sender's callback. A group seen
// for the first time starts at 0.
bool GatewayService::acceptAsLatest(const RequestRow& row, const Record& token, int number)
{
    int& latest = _latestAnswered[text(row.route, token[row.latest].json())];
    if (number < latest) return false;
    latest = number;
    return true;
}

// The reply is taken by value, as `copied` may write into it. The order matters: refusals are
// handled first, then models get the signal, and the sender's callback comes last, so it finds the
// models already updated.
void GatewayService::answered(const RequestRow& row, const Record& token, const GatewayRequest& request, Record reply)
{
    const int code = reply["code"].integer();
    if (row.when == IGNORED) return;
    if (code == FAIL) {
        engine::Log::debug(row.route, " refused, subCode ", reply["subCode"].text());
        // Takes back the 1 that request() counted when sending.
        tally.dispatch(row.code, -1);
        if (row.code == GatewayReqSignal::TYPE_REQUEST_PLAYER_USE_PROFESSION)
            return onRefused(); // the entry cannot go on: the player may try again
    }
    if (!row.leadsOn(code)) return;

    if (row.copied) {
        const auto [key, argument] = parts(row.copied);
        reply.set(key, token[argument]);
    }
    engine::KeptPayload kept = request.kept;
    if (row.kept) kept = engine::Payload(row.kept == std::string_view("*") ? token : token[row.kept]);
    // Refers into the local reply, which outlives the signal sent below.
    const Record& data = row.value ? reply[row.value] : reply;
    // Gained items are announced only if there are any, and after decomposing only if GatewayRequest::kept is `true`.
    const bool silent = row.response == GatewayRespSignal::TYPE_GET_ITEM &&
                        (!data.size() || (row.code == GatewayReqSignal::TYPE_DECOMPOSE_ITEM && !kept.get().truth()));
    if (row.response && !silent) _signal->send(GatewayRespSignal::Code(row.response), data, kept);
    // Sent even if the gained items were not announced.
    if (row.code == GatewayReqSignal::TYPE_COMPOSE) _signal->send(GatewayRespSignal::TYPE_ITEM_COMPOSE_RETURN);
    request.answer(reply);
}

void GatewayService::onPush(const std::string& route, const Record& body)
{
    const auto row = std::ranges::find(PUSHES, route, &PushRow::route);
    // Routes without a row, or whose row has no response code, are ignored.
    if (row != PUSHES.end() && row->response) _signal->send(GatewayRespSignal::Code(row->response), row->value ? body[row->value] : body);
}

}
