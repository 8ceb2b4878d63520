/*
 * Registers what the login needs, from the channel services and the start command to the login and
 * role creation screens. Three views become root screens, each reached by its own navigation code.
 * The others get just a mediator here, so something else has to create them.
 */
#include "engine/wiring/Wiring.h"
#include "game/login/ANECmd.h"
#include "game/login/ANEModel.h"
#include "game/login/ANESignal.h"
#include "game/login/ChooseRegionView.h"
#include "game/login/CreateRoleModel.h"
#include "game/login/CreateRoleView.h"
#include "game/login/HVU8SDKInterface.h"
#include "game/login/LoginResultVO.h"
#include "game/login/LoginService.h"
#include "game/login/LoginSignal.h"
#include "game/login/MobileLoginService.h"
#include "game/login/MobileLoginSignal.h"
#include "game/login/MobileLoginVO.h"
#include "game/login/MobileLoginView.h"
#include "game/login/PallixView.h"
#include "game/login/PromptView.h"
#include "game/login/TestLoginView.h"
#include "game/login/UtilityCmd.h"
#include "game/login/developer/LoginView.h"
#include "game/shell/RootScreens.h"
#include "game/state/LogoutModel.h"

namespace game::login
{

void wire(engine::Wiring& w)
{
    w.service<ChannelSdk>();
    w.service<HVU8SDKInterface>();
    w.service<HVMergePatchInterface>();
    w.model<LoginResultVO>();
    w.signal<ANESignal>();
    w.model<ANEModel>();
    // Ties the start's signal to its command: each dispatch of ANECmdSignal runs ANECmd, which
    // reads the type from that signal.
    w.command<ANECmdSignal, ANECmd>();

    w.signal<MobileLoginSignal>();
    w.model<MobileLoginVO>();
    w.model<MobileLoginModel>();
    w.service<MobileLoginService>();
    w.signal<LoginSignal>();
    w.service<LoginService>();
    w.command<UtilityCMDSignal, UtilityCmd>();

    w.signal<CreateRoleSignal>();
    w.model<CreateRoleModel>();
    // A logout empties this model through its own method, so what it held doesn't reach the next
    // login.
    clearAtLogout<&CreateRoleModel::clearForLogout>();

    shell::rootScreen<MobileLoginView>(shell::NAV_MOBILE_LOGIN);
    w.mediator<MobileLoginView, MobileLoginMediator>();
    // This is the prompt of the mobile login. The view of the same name in the developer namespace
    // is a separate class with its own mediator and, unlike this one, a root screen.
    w.mediator<PromptView, PromptMediator>();
    w.mediator<PallixView, PallixMediator>();
    w.mediator<ChooseRegionView, ChooseRegionMediator>();
    w.mediator<TestLoginView, TestLoginMediator>();
    shell::rootScreen<CreateRoleView>(shell::NAV_CREATE_ROLE);
    w.mediator<CreateRoleView, CreateRoleMediator>();

    w.mediator<developer::LoginView, developer::LoginMediator>();
    shell::rootScreen<developer::PromptView>(shell::NAV_PROMPT);
    w.mediator<developer::PromptView, developer::PromptMediator>();
}

}
