#pragma once
#include "engine/base/Injector.h"
#include "engine/io/Http.h"

namespace game::login
{

class ANEModel;
class ANESignal;
class MobileLoginModel;
class MobileLoginSignal;
class MobileLoginVO;
class UtilityCMDSignal;
struct LoginResultVO;
struct RegionVO;

// Speaks with the channel's login server: the list of the game servers, then the way into the one chosen.
class MobileLoginService : public engine::Listener
{
public:
    void initialize();

    void queryServers();                         // requests the pages of the server list that are still missing
    void queryLoginInfo(const RegionVO& region); // requests the login to this server, then connects to it
    void goOn();                                 // after a failure, from the last step that has succeeded

private:
    void onLoginResult();
    void onServers(const engine::HttpAnswer& answer);
    void onLoginInfo(const engine::HttpAnswer& answer);
    void ask(const char* path, const std::string& query, void (MobileLoginService::*answer)(const engine::HttpAnswer&));

    engine::Inject<engine::Http> _http;
    engine::Inject<ANEModel> _channel;
    engine::Inject<ANESignal> _channelSignal;
    engine::Inject<LoginResultVO> _account;
    engine::Inject<MobileLoginVO> _list;
    engine::Inject<MobileLoginModel> _model;
    engine::Inject<MobileLoginSignal> _signal;
    engine::Inject<UtilityCMDSignal> _session;
    std::string _listAccount;                   // whose list it is, as "platid=...&openid=..."
    std::unique_ptr<engine::Listener> _request; // owner of the current request; the next request replaces it, which drops a late reply
};

}
