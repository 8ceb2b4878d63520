/*
 * Connects the dream screens, their model and their signal to the rest of the game. Panels are
 * registered under layer codes, and the preparing panel additionally gets two pages under
 * navigation names. Server replies take a separate path: passOn() turns them into codes of
 * EmeraldDreamSignal, which the mediators listen to.
 */
#include "game/features/dream/EmeraldDreamBattleView.h"
#include "game/features/dream/EmeraldDreamIndexMediator.h"
#include "game/features/dream/EmeraldDreamModel.h"
#include "game/features/dream/EmeraldDreamPrepareView.h"
#include "game/features/dream/EmeraldDreamSignal.h"
#include "game/features/dream/PrepareChangeTeamView.h"
#include "game/features/dream/PrepareMainMediator.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/BattleReportModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::dream
{

using namespace engine;
using R = network::GatewayRespSignal;
using S = ui::UILayerSignal;

// Only a screen cares for these replies, and only while it shows.
static void passOn(R::Code reply, EmeraldDreamSignal::Code code)
{
    // The handler keeps just the code and fetches the signal when a reply arrives. The record
    // travels on as the payload, from which onDream() reads the result.
    Injector::current().get<network::GatewayResponseModel>().add(
        reply, [code](const Record& data, const Payload&) { Injector::current().get<EmeraldDreamSignal>().dispatch(code, data); });
}

void wire(Wiring& w)
{
    w.signal<EmeraldDreamSignal>();
    w.model<EmeraldDreamModel>();
    clearAtLogout<EmeraldDreamModel>();

    ui::panel<EmeraldDreamIndexView, EmeraldDreamIndexMediator>(w, S::TYPE_SHOW_EMERALD_DREAM_INDEX);
    ui::panel<EmeraldDreamBattleView, EmeraldDreamBattleMediator>(w, S::TYPE_SHOW_EMERALD_DREAM_BATTLE);
    constexpr S::Code PREPARE = S::TYPE_SHOW_EMERALD_DREAM_PREPARE;
    ui::panel<EmeraldDreamPrepareView, EmeraldDreamPrepareMediator>(w, PREPARE);
    // The page names must be the ones that EmeraldDreamPrepareView hosts and passes to showPage().
    ui::page<PrepareMainView, PrepareMainMediator>(w, PREPARE, EmeraldDreamPrepareView::NAV_MAIN);
    ui::page<PrepareChangeTeamView, PrepareChangeTeamMediator>(w, PREPARE, EmeraldDreamPrepareView::NAV_CHANGE_TEAM);

    // One model is registered under the name of each dream, so a further row in DREAMS needs no
    // line here.
    for (const DreamRow& row : DREAMS) Injector::current().get<network::BattleReportModel>().give<EmeraldDreamModel>(row.name);
    passOn(R::TYPE_CHANGE_EMERALD_DREAM_TEAM_RETURN, EmeraldDreamSignal::TYPE_CHANGE_TEAM_RETURN);
    passOn(R::TYPE_EMERALD_DREAM_SWEEP_RETURN, EmeraldDreamSignal::TYPE_SWEEP_RETURN);
}

}
