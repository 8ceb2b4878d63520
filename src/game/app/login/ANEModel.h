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

// The bridge to the channel: what its SDK tells becomes a step of the login, and it hears what the role does and buys.
class ANEModel : public engine::Listener
{
public:
    enum DataType { TYPE_SELECT_SERVER = 1, TYPE_CREATE_ROLE, TYPE_ENTER_GAME, TYPE_LEVEL_UP, TYPE_EXIT_GAME };

    void initialize();
    ~ANEModel() override;
    void init(); // starts the SDK; once

    // Each leads to ANESignal::TYPE_LOGIN_RESULT, or to a question to the player.
    void login();
    void loginCustom(const std::string& type);
    void loginByNotSDKAuth(); // for an account that the SDK holds already
    void switchLogin();
    void logout(); // where the SDK supports that

    void submitGameData(int type); // once a role has entered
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
    engine::TimerId _silence = 0; // before the player is told of a failure: news, or another try, end it
    bool _asking = false;         // whether to try again
    int _ordered = 0;             // the offer that this player ordered last: who has ordered nothing hears of no payment
    engine::TimerId _order = 0;   // runs until the player is told what became of that, or nothing may come any more
};

}
