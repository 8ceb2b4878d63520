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

    // The steps of a login, in this order. If the connection is lost on the way, no callback runs: TYPE_CONNECT_CLOSE reports it.
    void connectServer(const std::string& host, int port, engine::Callback<> success, engine::Callback<> failure);
    void pushUserId(const std::string& uid, engine::Callback<> success, engine::Callback<const engine::Record&> failure);
    using Checked = engine::Callback<bool, const std::string&>; // whether the name is accepted, and the name
    void checkPlayerName(const std::string& name, const std::string& hostId, Checked answer);
    using Entered = engine::Callback<bool, const engine::Record&>; // true, or false and the server's reply
    void createPlayer(const engine::Record& record, Entered answer);
    void enterGame(const engine::Record& record, Entered answer);
    void stayConnected(); // while the player thinks of a name

    void loseConnection(); // for a server that keeps silent: the same as if it had closed the connection
    void closeSocket();    // on purpose: no loss is reported

    void request(int code, const GatewayRequest& request);             // by its row in REQUESTS; without one nothing is sent
    void onPush(const std::string& route, const engine::Record& body); // by its row in PUSHES; without one it is dropped

    // Dispatched with a request's code and 1 when it is sent, and with -1 when the server refuses it, unless its row is IGNORED.
    engine::Signal<int, int> tally;

private:
    void ask(const std::string& route, const engine::Record& token, engine::Callback<const engine::Record&> answer);
    void enter(const std::string& route, const engine::Record& record, const Entered& answer);
    void answered(const RequestRow& row, const engine::Record& token, const GatewayRequest& request, engine::Record reply);
    // False if a later request has been answered already. If not, remembers this one's number.
    bool acceptAsLatest(const RequestRow& row, const engine::Record& token, int number);
    void onLost();
    void onRefused(); // the server has answered, but does not let the player in
    void offerReconnect();
    bool registerOnce(const std::string& key); // false while the same request awaits its reply, for 5 seconds at most

    engine::Inject<Pomelo> _client;
    engine::Inject<ConnectService> _connect;
    engine::Inject<GatewayRespSignal> _signal;
    bool _lost = false; // the connection is lost, and no new one has been begun
    engine::TimerId _question = 0;
    std::map<std::string, double> _unansweredOnce; // requests whose row says `once`, by requestKey(): when they were sent
    int _requestCount = 0;
    std::map<std::string, int> _latestAnswered; // for rows with `latest`, by route and argument: the request's number
};

}
