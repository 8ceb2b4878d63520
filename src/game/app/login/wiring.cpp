/*
 * Registers the parts of the login with the engine, so that they can be injected into each other.
 * It covers the channel and its account, the server list and the session with the game server, the
 * making of a role, and the screens with their mediators. Views that the router opens are
 * registered as root screens too, while those laid over another view have only a mediator.
 */
#include "engine/wiring/Wiring.h"
#include "game/app/login/ANECmd.h"
#include "game/app/login/ANEModel.h"
#include "game/app/login/ANESignal.h"
#include "game/app/login/ChooseRegionView.h"
#include "game/app/login/CreateRoleModel.h"
#include "game/app/login/CreateRoleView.h"
#include "game/app/login/HVU8SDKInterface.h"
#include "game/app/login/LocalChannel.h"
#include "game/app/login/LoginResultVO.h"
#include "game/app/login/LoginService.h"
#include "game/app/login/LoginSignal.h"
#include "game/app/login/MobileLoginService.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/app/login/MobileLoginVO.h"
#include "game/app/login/MobileLoginView.h"
#include "game/app/login/PallixView.h"
#include "game/app/login/PromptView.h"
#include "game/app/login/TestLoginView.h"
#include "game/app/login/UtilityCmd.h"
#include "game/app/login/developer/LoginView.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/toolkit/ui/RootScreens.h"

namespace game::login
{

void wire(engine::Wiring& w)
{
    w.service<LocalChannel>();
    w.service<HVU8SDKInterface>();
    w.service<HVMergePatchInterface>();
    w.model<LoginResultVO>();
    w.signal<ANESignal>();
    w.model<ANEModel>();
    // Binds a signal to the command class that carries it out, as is done for the session signal
    // below.
    w.command<ANECmdSignal, ANECmd>();

    w.signal<MobileLoginSignal>();
    // One shared list: the service fills it page by page, and others read the servers from it.
    w.model<MobileLoginVO>();
    w.model<MobileLoginModel>();
    w.service<MobileLoginService>();
    w.signal<LoginSignal>();
    w.service<LoginService>();
    w.command<UtilityCMDSignal, UtilityCmd>();

    w.signal<CreateRoleSignal>();
    w.model<CreateRoleModel>();
    // Role creation starts afresh after a logout; the other models here are not registered for
    // that.
    clearAtLogout<CreateRoleModel>();

    ui::rootScreen<MobileLoginView>(ui::NAV_MOBILE_LOGIN);
    w.mediator<MobileLoginView, MobileLoginMediator>();
    // This view and the next three are created by MobileLoginView in its own navigator, so they
    // need no root screen.
    w.mediator<PromptView, PromptMediator>();
    w.mediator<PallixView, PallixMediator>();
    w.mediator<ChooseRegionView, ChooseRegionMediator>();
    w.mediator<TestLoginView, TestLoginMediator>();
    ui::rootScreen<CreateRoleView>(ui::NAV_CREATE_ROLE);
    w.mediator<CreateRoleView, CreateRoleMediator>();

    w.mediator<developer::LoginView, developer::LoginMediator>();
    // The screen that the developers' login switches to while it waits.
    ui::rootScreen<developer::ProgressView>(ui::NAV_PROMPT);
    w.mediator<developer::ProgressView, developer::ProgressMediator>();
}

}
