/*
 * Turns SDK events into login steps, dialogs and signals, and passes orders and role data the
 * other way. A login starts a timer, calls the SDK and returns; the outcome comes later through
 * onEvent(), which stops that timer and picks the handler. LoginResultVO::isSuc decides whether a
 * late success or failure still counts, and _orderedId does the same for payment results.
 * initialize() installs the hooks that are needed even if the SDK is never started, while init()
 * adds the listeners that belong to a running SDK.
 */
#include "game/app/login/ANEModel.h"

#include "engine/base/Text.h"
#include "game/app/login/ANESignal.h"
#include "game/app/login/HVU8SDKInterface.h"
#include "game/app/login/LocalChannel.h"
#include "game/app/login/LoginResultVO.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/app/login/UtilityCMDSignal.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/MainSignal.h"
#include "game/services/core/Mobile.h"
#include "game/services/core/RechargeSignal.h"
#include "game/services/core/UtilitySignal.h"
#include "game/services/tables/PlayerTables.h"

namespace game::login
{

using engine::Milliseconds;
using engine::Payload;
using engine::Record;

void ANEModel::initialize()
{
    Mobile::nativeLog = [this](const std::string& line) { _sdk->log(line); };
    if (LocalChannel::settings["patches"].truth())
        Mobile::patch = [this](const auto& oldApk, const auto& newApk, const auto& patch) { _merger->patch(oldApk, newApk, patch); };
    // Both enums list the same steps in the same order, so a code is translated by its distance
    // from TYPE_SELECT_SERVER: two above it becomes 3, TYPE_ENTER_GAME. The assertion compares
    // only the distance between the two ends, so a change of order between them must be made in
    // both enums.
    _utility->add(this, [this](int code, const Payload&) {
        static_assert(UtilitySignal::TYPE_EXIT_GAME - UtilitySignal::TYPE_SELECT_SERVER == TYPE_EXIT_GAME - TYPE_SELECT_SERVER);
        submitGameData(code - UtilitySignal::TYPE_SELECT_SERVER + TYPE_SELECT_SERVER);
        if (code == UtilitySignal::TYPE_EXIT_GAME) logout();
    });
}

ANEModel::~ANEModel()
{
    // Both hooks may hold a lambda that captures this, so they must not outlive the model.
    Mobile::nativeLog = {};
    Mobile::patch = {};
}

void ANEModel::init()
{
    // The listeners are in place before the SDK starts, so that its first event finds them.
    _sdk->event.add(this, &ANEModel::onEvent);
    _recharge->add(this, [this](int, const Payload& id) { recharge(id.integer()); });
    _sdk->init();
}

// If the channel's login page does not open, the SDK may report nothing: then the player can try again after 20 seconds.
void ANEModel::expectLogin()
{
    // Without this, the timer of an earlier try could report a failure in the middle of the new
    // one.
    stop(_loginFailure);
    _loginFailure =
        after(Milliseconds(20000), [this] { _login->dispatch(MobileLoginSignal::TYPE_LOGIN_FAILED, "如果认证界面打开失败,可以重试!"); });
}

void ANEModel::onEvent(int code, const Payload& payload)
{
    // Relies on the order of the codes: those below TYPE_PAY_SUCCESS concern the start or the
    // login. It must run before the switch, because onU8LoginFailed() puts a new timer into
    // _loginFailure, which would be stopped at once.
    if (code < HVU8SDKEvent::TYPE_PAY_SUCCESS) stop(_loginFailure); // a payment says nothing of a login
    switch (code) {
    case HVU8SDKEvent::TYPE_INIT_SUCCESS: return onU8InitSuc();
    case HVU8SDKEvent::TYPE_INIT_FAILED: return onU8InitFailed(payload.text());
    case HVU8SDKEvent::TYPE_LOGIN_SUCCESS: return onU8LoginSuc(payload);
    case HVU8SDKEvent::TYPE_LOGIN_FAILED: return onU8LoginFailed(payload.text());
    case HVU8SDKEvent::TYPE_LOGOUT: return onU8Logout();
    case HVU8SDKEvent::TYPE_PAY_SUCCESS:
        _signal->dispatch(ANESignal::TYPE_PAY_SUCCESS);
        return showPaymentResult("支付成功,钻石到账可能需要几分钟时间.");
    case HVU8SDKEvent::TYPE_PAY_FAIL:
        _signal->dispatch(ANESignal::TYPE_PAY_FAIL);
        return showPaymentResult("支付失败,如果已经扣款,请联系客服人员解决.");
    }
}

void ANEModel::onU8InitSuc()
{
    Core::log("ANEModel.onU8InitSuc");
    _start->doSignal(ANECmdSignal::TYPE_SDK_INIT_SUCCESS);
    const auto among = [this](std::string_view channels) { return channels.find(_sdk->channel) != channels.npos; };
    Core::showFennrowZelo = among("fennrow,aldren,corvel,dunmere,esker,fallowe,gantry,hollin,iskar,JR");
    Core::isChannelSabrel = _sdk->channel == "sabrel";
    Core::isMixChannel = !among("pallix,brascot,sabrel");
}

void ANEModel::onU8InitFailed(const std::string& why)
{
    Core::reportStep("2901");
    Core::log("ANEModel.onU8InitFailed", why);
    // A retry calls the SDK directly, as this model's init() would register the listeners again.
    AlertMsg::show("游戏初始化失败,请重试!", {this, [this](bool) { _sdk->init(); }}, {this, [](bool) { Mobile::exit(); }});
}

void ANEModel::login()
{
    Core::reportStep("2010");
    // Cleared before the try, because onU8LoginSuc() ignores a success as long as an earlier one
    // stands.
    _result->isSuc = false;
    expectLogin();
    _sdk->login();
}

void ANEModel::loginCustom(const std::string& type)
{
    Core::reportStep("2010");
    _result->isSuc = false;
    expectLogin();
    _sdk->loginCustom(type);
}

void ANEModel::loginByNotSDKAuth()
{
    expectLogin();
    _sdk->loginByNotSDKAuth();
}

void ANEModel::switchLogin()
{
    _result->isSuc = false;
    expectLogin();
    _sdk->switchLogin();
}

void ANEModel::logout()
{
    // The session is reset only when the SDK answers with TYPE_LOGOUT, in onU8Logout(). Without
    // support for a logout nothing happens here.
    if (_sdk->isSupportLogout()) _sdk->logout();
}

void ANEModel::onU8LoginSuc(const Record& result)
{
    // A repeated report of the same login must not dispatch TYPE_LOGIN_RESULT a second time.
    if (_result->isSuc) return;
    if (std::exchange(_asking, false)) AlertMsg::hideSelf(); // the question about an earlier try
    // Stored before the dispatch, as the signal carries no payload and listeners look in
    // LoginResultVO.
    _result->setLogin(result);
    Core::reportStep("2011");
    _signal->dispatch(ANESignal::TYPE_LOGIN_RESULT);
}

void ANEModel::onU8LoginFailed(const std::string& why)
{
    Core::reportStep("2902");
    Core::log("ANEModel.onU8LoginFailed," + why);
    if (_result->isSuc) return; // another try has succeeded meanwhile
    // The question waits for a second in the same timer as expectLogin(), so a success or a new
    // try within that time cancels it.
    _loginFailure = after(Milliseconds(1000), [this, why] { askAgain(why); });
}

namespace
{

// What a button of the question does: EXIT leaves the game, SDK_LOGIN shows the choice of logins
// again, and LOGIN repeats login() at once. On the pallix channel LOGIN acts like SDK_LOGIN.
enum Answer { EXIT, SDK_LOGIN, LOGIN };
struct LoginFailure {
    std::string_view why;
    const char* text;
    Answer ok, cancel;
};
// Searched from the top. An entry with an empty why matches whatever reason is left, so it must
// stay last, or the entries behind it would never be found. It must not be removed either:
// askAgain() dereferences the result without a check.
constexpr LoginFailure FAILURES[]{
    {"u8server", "认证服务器返回失败,是否重试?", SDK_LOGIN, EXIT},
    {"PX_NotInstall", "Pexo没有安装!", SDK_LOGIN, SDK_LOGIN},
    {"Zelo_NotInstall", "手机Zelo没有安装!", SDK_LOGIN, SDK_LOGIN},
    {"PX_NotSupportApi", "Pexo没有打开,请打开后重试!", SDK_LOGIN, SDK_LOGIN},
    {"Zelo_NotSupportApi", "手机Zelo版本太低,不支持游戏登录!", SDK_LOGIN, SDK_LOGIN},
    {"Zelo_UserCancel", "如果认证界面打开失败,可以重试!", SDK_LOGIN, SDK_LOGIN},
    {"PX_UserCancel", "如果认证界面打开失败,可以重试!", SDK_LOGIN, SDK_LOGIN},
    {"PX_LoginFail", "登录失败,请检查手机设置,然后重试!", EXIT, EXIT},
    {"Zelo_LoginFail", "登录失败,请检查手机设置,然后重试!", EXIT, EXIT},
    {"PX_UserDeny", "您拒绝了登录!", EXIT, EXIT},
    {"Login_NotRegisterRealName", "您未进行实名认证!", EXIT, EXIT},
    {"Zelo_NetworkErr", "网络出错,请检查手机设置!", EXIT, EXIT},
    {"", "登录失败,是否重新登录?", LOGIN, EXIT}, // any other
};

}

void ANEModel::askAgain(const std::string& why)
{
    const auto& failure = *std::ranges::find_if(FAILURES, [&](const LoginFailure& f) { return f.why == why || f.why.empty(); });
    // Each button gets its own action, so the bool that tells which one was pressed is ignored.
    const auto answer = [this](Answer a) {
        return AlertMsg::Answer(this, [this, a](bool) {
            _asking = false;
            if (a == EXIT) return Mobile::exit();
            if (a == LOGIN && !isPallix()) return login();
            _login->dispatch(MobileLoginSignal::TYPE_SHOW_SDK_LOGIN);
        });
    };
    AlertMsg::show(failure.text, answer(failure.ok), answer(failure.cancel));
    _asking = true;
}

void ANEModel::onU8Logout()
{
    // The order belongs to the player who leaves. With _orderedId at 0, showPaymentResult() drops
    // a result that arrives late, and the next player can order the same offer without waiting.
    stop(_orderPause);
    _orderedId = 0;
    _result->isSuc = false;
    AlertMsg::hideSelf(); // an open question is about the game that the player leaves, such as whether to connect again
    _asking = false;
    _session->doSignal(UtilityCMDSignal::TYPE_LOGOUT);
    _main->dispatch(MainSignal::TYPE_SHOW_MOBILE_LOGIN);
    after(Milliseconds(50), [this] { _login->dispatch(MobileLoginSignal::TYPE_SDK_LOGIN); });
}

void ANEModel::recharge(int id)
{
    const auto offer = _offers->getRecharege(id);
    // With offer 3 ordered, another call for 3 two seconds later is dropped, while one for 4 goes
    // through and starts a new pause. An id without an offer does nothing.
    if (!offer || (_orderPause && _orderedId == id)) return; // a further touch means the same order
    _orderedId = id;
    stop(_orderPause);
    // Zeroed on expiry, as the check above takes any other value for a running pause.
    _orderPause = after(Milliseconds(5000), [this] { _orderPause = 0; });
    _sdk->pay(Record::map({
        {"productId", std::to_string(offer->id)},
        {"productName", "钻石"},
        {"productDesc", engine::text("购买", offer->goldCount, "钻石")},
        {"price", offer->RMBNeed},
        {"buyNum", 1},
        {"coinNum", offer->goldCount},
        {"serverId", Core::params.area()},
        {"serverName", _result->regionTitle},
        {"roleId", Core::params.userid},
        {"roleName", Core::roleName},
        {"roleLevel", Core::level},
        {"vip", engine::text("vip", Core::vip)},
        {"orderID", ""},
        {"extension", ""},
    }));
}

// Shows the result of a payment as soon as no other question is open. The connection may have been lost while the payment page showed, and
// the player must answer whether to reconnect.
void ANEModel::showPaymentResult(const std::string& text)
{
    // While a question is open this repeats every second. _orderedId is checked anew each time, so
    // a logout also ends the repetition.
    after(Milliseconds(1000), [this, text] {
        if (!_orderedId) return; // the player who paid has logged out
        if (AlertMsg::isAsking()) return showPaymentResult(text);
        stop(_orderPause);
        AlertMsg::show(text);
    });
}

void ANEModel::submitGameData(int type)
{
    SubmitGameDataVO& role = Core::submitGameData;
    if (!role.inited) return;
    // role is a reference, so the name also stays in Core::submitGameData.
    role.serverName = _result->regionTitle;
    _sdk->submitGameData(Record::map({
        {"dataType", type},
        {"roleID", role.roleID},
        {"roleName", Core::roleName},
        {"roleLevel", role.roleLevel},
        {"serverID", role.serverID},
        {"serverName", role.serverName},
        {"vip", Core::vip},
        {"moneyNum", role.moneyNum},
        {"createTime", role.createTime},
        {"levelUpTime", role.levelUpTime},
    }));
}

void ANEModel::keyboardBack()
{
    // An SDK with an exit of its own takes the place of the game's quit question.
    if (!_sdk->isSupportExit()) return _main->dispatch(MainSignal::TYPE_SHOW_QUIT, true);
    _sdk->sdkExit();
    submitGameData(TYPE_EXIT_GAME);
}

void ANEModel::invoked()
{
    _sdk->invoked();
}

bool ANEModel::isPallix() const
{
    return _sdk->channel == "pallix";
}

bool ANEModel::hasLogin() const
{
    return _sdk->hasLogin;
}

const std::string& ANEModel::getVersionServer() const
{
    return _sdk->verServer;
}

const std::string& ANEModel::getChannelServer() const
{
    return _sdk->channelServer;
}

// ANECmd calls this in debug mode, where init() is not called.
void ANEModel::readParams()
{
    _sdk->getParams();
}

}
