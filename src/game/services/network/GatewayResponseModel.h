#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"
#include "engine/base/Log.h"
#include "game/services/network/GatewayRespSignal.h"

#include <deque>
#include <map>

namespace game::network
{

class InfoQueryModel;
class SessionSignal;

// Hands what the server sent to the models that take it. A module claims its codes in its wiring: see claim().
class GatewayResponseModel : public engine::Listener
{
public:
    enum Turn { BEFORE, OWNER, AFTER }; // the order in which the claims of a code run; equal ones run in the order of their wiring
    using Taker = std::function<void(const engine::Record& data, const engine::Payload& kept)>;

    void initialize();
    void add(GatewayRespSignal::Code code, Taker taker, Turn turn = OWNER);
    bool isTaken(int code) const { return _takers.contains(code) && !_takers.at(code).empty(); }

    // See renew(). The server may send no push for an empty list: then the reply to the list's query counts as one.
    void addList(GatewayRespSignal::Code list, std::function<void()> forget);
    void listAnswered(int list);

    // Builds the models that have claimed a code. They also subscribe to signals when built, so all must exist before the first connection.
    void buildTakers();
    void buildLater(void (*build)()) { _builders.push_back(build); }

private:
    void onSignal();
    void onConnectionLost();
    void onEntered();

    engine::Inject<GatewayRespSignal> _signal;
    engine::Inject<SessionSignal> _session;
    engine::Inject<InfoQueryModel> _query;
    std::map<int, std::multimap<Turn, Taker>> _takers;
    std::vector<void (*)()> _builders;
    struct List {
        int code;
        bool outdated; // the model's list is from a connection that was lost
    };
    std::deque<List> _lists;
    engine::TimerId _welcome = 0;
};

template<class T>
struct MethodOf;
template<class M, class R, class... A>
struct MethodOf<R (M::*)(A...)> {
    using Model = M;
    static constexpr size_t COUNT = sizeof...(A);
    using First = std::decay_t<std::tuple_element_t<0, std::tuple<A..., void*>>>;
};

// Has a method of a model called whenever the code arrives, with its data or with the value of one key of it. The method may take nothing,
// the data (a Record, or a number: anything else is logged and ignored), or the data and GatewayRespSignal::kept.
//   claim<&MailModel::updateMailData>(GatewayRespSignal::TYPE_INIT_MAILS, "mails");
template<auto method>
void claim(GatewayRespSignal::Code code, const char* key = nullptr, GatewayResponseModel::Turn turn = GatewayResponseModel::OWNER)
{
    using Method = MethodOf<decltype(method)>;
    using Model = typename Method::Model;
    using First = typename Method::First;
    auto& responses = engine::Injector::current().get<GatewayResponseModel>();
    responses.buildLater([] { engine::Injector::current().get<Model>(); });
    responses.add(
        code,
        [=](const engine::Record& all, const engine::Payload& kept) {
            const engine::Record& data = key ? all[key] : all;
            Model& model = engine::Injector::current().get<Model>();
            if constexpr (std::is_arithmetic_v<First>) {
                if (!data.finite())
                    return engine::Log::warning("response ", int(code), " ignored: no usable number", key ? " in " : "", key ? key : "");
                (model.*method)(std::is_integral_v<First> ? First(data.integer()) : First(data.number()));
            } else if constexpr (Method::COUNT == 0) {
                (model.*method)();
            } else if constexpr (Method::COUNT == 1) {
                (model.*method)(data);
            } else {
                (model.*method)(data, kept);
            }
        },
        turn);
}

// Has the model forget its old list when the first push of a new one arrives after a lost connection. After each entry the server sends the
// list in full, in one push or in several, but does not mention what no longer exists. An empty list makes the model forget at any time.
//   renew<MailModel>(GatewayRespSignal::TYPE_INIT_MAILS, &MailModel::clearForLogout);
template<class Model>
void renew(GatewayRespSignal::Code list, void (Model::*forget)())
{
    engine::Injector::current().get<GatewayResponseModel>().addList(list,
                                                                    [forget] { (engine::Injector::current().get<Model>().*forget)(); });
}

}
