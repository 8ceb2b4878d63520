/*
 * Connects the login screen with the channel and the login service. Buttons arrive in onView(),
 * steps of the login in onFlow() and changes of the connection in onSession(). The usual path is a
 * login at the channel, then the finished list of servers, which brings up the start button with a
 * preselected server, then start(), which asks for the login data of the chosen one. With
 * Mobile::DEBUG the test login is shown in place of the channel's.
 */
#include "game/app/login/ANEModel.h"
#include "game/app/login/LoginResultVO.h"
#include "game/app/login/MobileLoginModel.h"
#include "game/app/login/MobileLoginService.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/app/login/MobileLoginView.h"
#include "game/app/login/RegionVO.h"
#include "game/services/core/Mobile.h"
#include "game/services/network/SessionSignal.h"

namespace game::login
{

using engine::Payload;
using network::SessionSignal;

void MobileLoginMediator::initialize()
{
    _flow->add(this, &MobileLoginMediator::onFlow);
    _session->add(this, &MobileLoginMediator::onSession);
}

void MobileLoginMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        if (Mobile::DEBUG) return view->showTestLogin();
        return view->showPrompt();
    case ViewSignal::TYPE_BTN_SWITCH_ACCOUNT: return switchAccount();
    case ViewSignal::TYPE_BTN_SELECT_AREA: return view->showChoose();
    // The view must send the chosen RegionVO along, as start() takes a reference to it.
    case ViewSignal::TYPE_BTN_START: return start(*payload.as<RegionVO>());
    }
}

void MobileLoginMediator::onFlow(int code, const Payload& payload)
{
    switch (code) {
    case MobileLoginSignal::TYPE_SHOW_SDK_LOGIN:
        view->hideStart();
        view->setNotLogin();
        if (Mobile::DEBUG) return view->showTestLogin();
        return logIn();
    case MobileLoginSignal::TYPE_SDK_LOGIN: return logIn();
    case MobileLoginSignal::TYPE_QUERY_SERVERS_FINISH:
        view->showStart();
        view->hideOverlay();
        view->setHasLogin();
        return view->setRegion(_model->getDefaultRegion());
    case MobileLoginSignal::TYPE_SHOW_PROMPT:
    case MobileLoginSignal::TYPE_TEST_LOGIN: return view->showPrompt();
    case MobileLoginSignal::TYPE_SHOW_CHOOSE_REGION: return view->showChoose();
    case MobileLoginSignal::TYPE_HIDE_CHOOSE_REGION: return view->hideOverlay();
    case MobileLoginSignal::TYPE_CHANGE_REGION: return view->setRegion(payload.as<RegionVO>());
    }
}

// After a lost connection the player is asked whether to reconnect. If he declines, the prompt on this screen lets him go on.
void MobileLoginMediator::onSession(int code, const Payload&)
{
    // These two dispatches also come back to onFlow(), which has no case for them: the texts are
    // meant for other listeners.
    if (code == SessionSignal::TYPE_CONNECTION_LOST) _flow->dispatch(MobileLoginSignal::TYPE_LOGIN_FAILED, "连接服务器失败!");
    if (code == SessionSignal::TYPE_LOGIN_RETRY) _flow->dispatch(MobileLoginSignal::TYPE_CHANGE_PROMPT_CONTENT, "登录服务器,请等待");
}

void MobileLoginMediator::logIn()
{
    if (_channel->isPallix()) {
        // An existing login is tried first, without the Pallix view.
        if (_channel->hasLogin()) return _channel->loginByNotSDKAuth();
        return view->showPallix();
    }
    view->showPrompt();
    _channel->login();
}

void MobileLoginMediator::switchAccount()
{
    Mobile::log({"ViewSignal.TYPE_BTN_SWITCH_ACCOUNT"});
    // Only a login that succeeded has to be undone.
    if (_account->isSuc) _channel->logout();
    view->hideStart();
    view->setNotLogin();
    if (Mobile::DEBUG) return view->showTestLogin();
    // Unlike in logIn(), hasLogin() isn't asked here: the player wants another account, so the
    // existing login must not be taken.
    if (_channel->isPallix()) return view->showPallix();
    view->showPrompt();
    _channel->login();
}

void MobileLoginMediator::start(const RegionVO& region)
{
    view->showPrompt();
    _flow->dispatch(MobileLoginSignal::TYPE_CHANGE_PROMPT_CONTENT, "登录服务器,请等待");
    _service->queryLoginInfo(region);
}

}
