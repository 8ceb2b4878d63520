/*
 * Fetches over HTTP what is needed between the channel's login and the game server. A successful
 * login result starts queryServers(), which asks for page after page until the list is complete
 * and then reports it. The choice of a server leads to queryLoginInfo(), whose reply fills
 * Core::params and sends the signal to log in. The account and the server list are kept between
 * calls, so goOn() can resume with what is there. Failures go out as TYPE_LOGIN_FAILED with a text
 * for the player.
 */
#include "game/app/login/MobileLoginService.h"

#include "engine/io/Files.h"
#include "game/app/login/ANEModel.h"
#include "game/app/login/ANESignal.h"
#include "game/app/login/LoginResultVO.h"
#include "game/app/login/MobileLoginModel.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/app/login/MobileLoginVO.h"
#include "game/app/login/UtilityCMDSignal.h"
#include "game/services/core/Core.h"

namespace game::login
{

using engine::Http;
using engine::HttpAnswer;
using engine::Payload;
using engine::Record;

// A failed request and an unreadable body both give an empty Record, so callers need only one test
// for failure.
static Record read(const HttpAnswer& answer)
{
    return answer ? Record::parse(engine::withoutBom(answer.body)).value_or(Record()) : Record();
}

void MobileLoginService::initialize()
{
    _channelSignal->add(this, [this](int code, const Payload&) {
        if (code == ANESignal::TYPE_LOGIN_RESULT) onLoginResult();
    });
}

void MobileLoginService::ask(const char* path, const std::string& query, void (MobileLoginService::*answer)(const HttpAnswer&))
{
    const std::string address = Http::join(_channel->getChannelServer(), path);
    Core::log(address); // without the query: it may contain the login token
    // A new listener replaces the one that the earlier request was bound to, as one request at a
    // time is kept.
    _request = std::make_unique<engine::Listener>();
    _http->get(_request.get(), address + "?" + query, [this, answer](const HttpAnswer& a) {
        if (_account->isSuc) (this->*answer)(a); // else the player has logged out meanwhile
    });
}

void MobileLoginService::onLoginResult()
{
    if (!_account->isSuc) {
        Core::reportStep("2908");
        Core::log("LoginResultVO login failed!");
        return _signal->dispatch(MobileLoginSignal::TYPE_LOGIN_FAILED, "认证失败,请重新启动游戏");
    }
    _signal->dispatch(MobileLoginSignal::TYPE_CHANGE_PROMPT_CONTENT, "认证成功,请求服务器列表");
    // The list contains the account's roles and its last server: another account needs a list of its own.
    const std::string account = Http::query({{"platid", _account->platID}, {"openid", _account->sdkUserID}});
    // exchange() stores the new account and gives back the old one for the comparison. The same
    // account keeps the pages it has.
    if (std::exchange(_listAccount, account) != account) {
        *_list = {};
        // The model's lists still point into the regions just emptied and must be rebuilt at once.
        _model->initRegions();
    }
    queryServers();
}

void MobileLoginService::queryServers()
{
    if (_list->isComplete()) {
        Core::reportStep("2012");
        return _signal->dispatch(MobileLoginSignal::TYPE_QUERY_SERVERS_FINISH);
    }
    ask("/api/query_servers",
        Http::query({{"limit", "40"}, {"order", "1"}, {"page", std::to_string(_list->nextIndex())}}) + "&" + _listAccount,
        &MobileLoginService::onServers);
}

void MobileLoginService::onServers(const HttpAnswer& answer)
{
    // An accepted page leads back to queryServers(), which asks for the next one or ends the loop
    // once the list is complete.
    if (_list->parser(read(answer))) return queryServers();
    _signal->dispatch(MobileLoginSignal::TYPE_LOGIN_FAILED, "获取服务器列表失败,请重试");
}

void MobileLoginService::queryLoginInfo(const RegionVO& region)
{
    Core::reportStep("2013");
    _channel->submitGameData(ANEModel::TYPE_SELECT_SERVER);
    _account->regionTitle = region.title;
    _list->lastLoginHostId = region.hostIdNum; // offered again after a failure, or when the account comes back
    ask("/api/login_u8",
        Http::query({{"platid", _account->platID}, {"openid", _account->sdkUserID}, {"hostid", region.hostId}, {"sig", _account->token}}),
        &MobileLoginService::onLoginInfo);
}

void MobileLoginService::onLoginInfo(const HttpAnswer& answer)
{
    Core::reportStep("2014");
    const Record reply = read(answer);
    const bool success = reply["success"].truth();
    Core::log("login info:", success, reply["hostId"].text()); // not the whole reply: with its user id anybody could enter
    if (!success) {
        Core::reportStep("2907");
        return _signal->dispatch(MobileLoginSignal::TYPE_LOGIN_FAILED, "登录服务器失败,请重新启动游戏");
    }
    // Must be filled before the signal below, as LoginService reads the host, port and user id
    // from Core::params.
    Core::params.setLogin(reply);
    Core::params.regionTitle = _account->regionTitle;
    Core::params.sdkUserID = _account->sdkUserID;
    _session->doSignal(UtilityCMDSignal::TYPE_LOGIN);
}

void MobileLoginService::goOn()
{
    // Without a login the screen has to begin with the channel again. With one, a complete list is
    // reported at once and an unfinished one goes on from its next page.
    if (!_account->isSuc) return _signal->dispatch(MobileLoginSignal::TYPE_SHOW_SDK_LOGIN);
    _signal->dispatch(MobileLoginSignal::TYPE_SHOW_PROMPT);
    queryServers();
}

}
