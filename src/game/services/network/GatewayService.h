#pragma once
#include "game/services/network/ConnectService.h"
#include "game/services/network/GatewayReqSignal.h"

#include <map>

namespace game::network
{

class GatewayRespSignal;
struct RequestRow;

// The game server, as the rest of the game sees it: the steps of a login, the requests by their codes, and the pushes, which
// become response codes.
class GatewayService : public engine::Listener
{
public:
    void initialize();

    // The steps of a login, in this order. A connection that is lost on the way is told by TYPE_CONNECT_CLOSE alone.
    void connectServer(const std::string& host, int port, engine::Callback<> success, engine::Callback<> failure);
    void pushUserId(const std::string& uid, engine::Callback<> success, engine::Callback<const engine::Record&> failure);
    using Checked = engine::Callback<bool, const std::string&>;
    void checkPlayerName(const std::string& name, const std::string& hostId, Checked answer); // accepted, and the name asked for
    using Entered = engine::Callback<bool, const engine::Record&>;
    void createPlayer(const engine::Record& record, Entered answer); // done, or refused with this reply
    void enterGame(const engine::Record& record, Entered answer);
    void stayConnected(); // while the player thinks of a name

    void loseConnection(); // the server keeps silent: the same as if it had closed
    void closeSocket();    // on purpose: no loss is told

    void request(int code, const GatewayRequest& request);             // by its row in REQUESTS; without one nothing is sent
    void onPush(const std::string& route, const engine::Record& body); // by its row in PUSHES; without one it is dropped

    // The code of each request, with 1 as it is sent, and with -1 where the server refuses it.
    engine::Signal<int, int> tally;

private:
    void ask(const std::string& route, const engine::Record& token, engine::Callback<const engine::Record&> answer);
    void enter(const std::string& route, const engine::Record& record, const Entered& answer);
    void answered(const RequestRow& row, const engine::Record& token, const GatewayRequest& request, engine::Record reply);
    bool acceptAsLatest(const RequestRow& row, const engine::Record& token, int number); // a later request has been answered
    void onLost();
    void onRefused(); // the server has answered, but does not let the player in
    void offerReconnect();
    bool registerOnce(const std::string& order); // false while the same one is unanswered

    engine::Inject<Pomelo> _client;
    engine::Inject<ConnectService> _connect;
    engine::Inject<GatewayRespSignal> _signal;
    bool _lost = false; // and not opened again
    engine::TimerId _question = 0;
    std::map<std::string, double> _orders; // unanswered requests whose row says `once`, and when they were sent
    int _requests = 0;                     // requests sent so far
    std::map<std::string, int> _latest;    // for rows with `latest`: the number of the last request that was answered, for each thing
};

}
