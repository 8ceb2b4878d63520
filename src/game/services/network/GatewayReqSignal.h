#pragma once
#include "engine/base/Payload.h"
#include "engine/base/Signal.h"
#include "game/services/network/GatewayRequests.h"

namespace game::network
{

// What a request carries beside its code.
struct GatewayRequest {
    std::vector<engine::Record> arguments;
    engine::Callback<const engine::Record&> answer; // called with the reply, when the request's row says so
    engine::KeptPayload kept;                       // a value of the sender's: not sent, but passed on with the reply
};

// A request code, checked by the compiler: its row takes N arguments and, if ANSWERED, passes replies on to the sender. Where several
// screens share a class, a table holds each screen's requests in this form.
template<size_t N, bool ANSWERED = false>
struct Request {
    consteval Request(RequestCodes::Code code) : code(code)
    {
        const auto row = std::ranges::find(REQUESTS, code, &RequestRow::code);
        if (row == REQUESTS.end()) throw "the request has no row";
        if (row->argumentCount() != N) throw "the request takes another number of arguments";
        if (ANSWERED && (row->when == IGNORED || row->when == TRACED)) throw "the request's row never calls an answer";
    }
    RequestCodes::Code code;
};
template<size_t N>
using AnsweredRequest = Request<N, true>;

// Asks the game server for something. The code's row in GatewayRequests.h says which arguments it takes, where it goes, and what happens
// with the reply.
//   _requests->send(GatewayReqSignal::TYPE_REQUEST_RANK, {InstType::FAITH_TEMPLE, 1, 50});
//   _requests->send(GatewayReqSignal::TYPE_BUY_BAG_CELL, {}, {this, &BagCapacityModel::buyBagCellReturn});
class GatewayReqSignal : public engine::Signal<>, public RequestCodes
{
public:
    using Answer = engine::Callback<const engine::Record&>;
    using None = std::nullptr_t; // no callback; senders write {}

    int type = 0;
    GatewayRequest obj;

    template<size_t N>
    void send(std::type_identity_t<Request<N>> request, const engine::Record (&arguments)[N], None = {}, engine::Payload kept = {})
    {
        relay(request.code, {{arguments, arguments + N}, {}, std::move(kept)});
    }
    template<size_t N>
    void send(std::type_identity_t<AnsweredRequest<N>> request, const engine::Record (&arguments)[N], Answer answer,
              engine::Payload kept = {})
    {
        relay(request.code, {{arguments, arguments + N}, std::move(answer), std::move(kept)});
    }
    void send(Request<0> request) { relay(request.code, {}); }
    void send(AnsweredRequest<0> request, None, Answer answer) { relay(request.code, {{}, std::move(answer), {}}); }

    // Sends without the compiler's check: for codes that have passed it as a Request, and for programs that go through the whole table.
    void relay(Code code, GatewayRequest request)
    {
        type = code;
        obj = std::move(request);
        dispatch();
    }
};

}
