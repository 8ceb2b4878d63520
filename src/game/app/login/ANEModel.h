#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Payload.h"
#include "game/services/core/ANECmdSignal.h"

namespace game
{
class MainSignal;
class RechargeSignal;
class UtilitySignal;
}
namespace game::tables
{
struct StcRechargeModel;
}

namespace game::login
{

class ANESignal;
class HVMergePatchInterface;
class HVU8SDKInterface;
class MobileLoginSignal;
class UtilityCMDSignal;
struct LoginResultVO;

// The bridge to the channel, the platform that distributes the game. Turns the events of the channel's SDK into steps of the login, and
// reports to the channel what the role does and buys.
class ANEModel : public engine::Listener
{
public:
    enum DataType { TYPE_SELECT_SERVER = 1, TYPE_CREATE_ROLE, TYPE_ENTER_GAME, TYPE_LEVEL_UP, TYPE_EXIT_GAME };

    void initialize();
    ~ANEModel() override;
    void init(); // starts the SDK; call it only once

    // A login leads to ANESignal::TYPE_LOGIN_RESULT or, if it fails, to a dialog. If the SDK stays silent, the player can try again.
    void login();
    void loginCustom(const std::string& type);
    void loginByNotSDKAuth(); // for an account that the SDK holds already
    void switchLogin();
    void logout(); // if the SDK supports that

    void submitGameData(int type); // a DataType; does nothing before a role has entered
    void keyboardBack();
    void invoked(); // the player has come back to the game

    bool isPallix() const;
    bool hasLogin() const;
    const std::string& getVersionServer() const;
    const std::string& getChannelServer() const;
    void readParams(); // without starting the SDK

private:
    void expectLogin();
    void onEvent(int code, const engine::Payload& payload);
    void onU8InitSuc();
    void onU8InitFailed(const std::string& why);
    void onU8LoginSuc(const engine::Record& result);
    void onU8LoginFailed(const std::string& why);
    void onU8Logout();
    void askAgain(const std::string& why);
    void recharge(int id);
    void showPaymentResult(const std::string& text);

    engine::Inject<HVU8SDKInterface> _sdk;
    engine::Inject<HVMergePatchInterface> _merger;
    engine::Inject<LoginResultVO> _result;
    engine::Inject<ANESignal> _signal;
    engine::Inject<ANECmdSignal> _start;
    engine::Inject<MobileLoginSignal> _login;
    engine::Inject<UtilityCMDSignal> _session;
    engine::Inject<MainSignal> _main;
    engine::Inject<UtilitySignal> _utility;
    engine::Inject<RechargeSignal> _recharge;
    engine::Inject<tables::StcRechargeModel> _offers;
    engine::TimerId _loginFailure = 0; // runs until a login counts as failed; stopped by any news of the login, and by another try
    bool _asking = false;              // the question whether to try again is open
    int _orderedId = 0;                // the offer that the player ordered last; 0: none, so no result of a payment is shown
    engine::TimerId _orderPause = 0;   // runs for 5 seconds, or until the result is shown: meanwhile the same offer is not ordered again
};

}
