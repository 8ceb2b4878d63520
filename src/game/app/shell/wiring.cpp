/*
 * Registers the shell's models, signals, command and pairs of view and mediator with the wiring.
 * The main screen, the dialogs, the event queue, the window monitor and the debug tools are joined
 * to their parts here.
 */
#include "engine/wiring/Wiring.h"
#include "game/app/shell/AlertMsgView.h"
#include "game/app/shell/DebugModel.h"
#include "game/app/shell/DebugNetwork.h"
#include "game/app/shell/DebugTrace.h"
#include "game/app/shell/DebugView.h"
#include "game/app/shell/EventQueueView.h"
#include "game/app/shell/MainMediator.h"
#include "game/app/shell/MonitorModel.h"
#include "game/app/shell/QuitView.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/resources/LoadingView.h"

namespace game::shell
{

void wire(engine::Wiring& w)
{
    w.model<ui::RootScreens>();
    ui::rootScreen<resources::LoadingView>(ui::NAV_LOADING);
    w.mediator<MainView, MainMediator>();
    w.mediator<AlertMsgView, AlertMsgMediator>();
    w.mediator<QuitView, QuitMediator>();

    ui::layer<EventQueueView, EventQueueMediator>(w, ui::Panels::EVENTS);

    // Ties the command to the signal, so that a dispatch of MonitorSignal runs MonitorCmd.
    w.command<MonitorSignal, MonitorCmd>();
    w.model<MonitorModel>();

    w.signal<DebugSignal>();
    w.model<INetworkModel>();
    w.model<DebugModel>();
    w.mediator<DebugView, DebugMediator>();
    w.mediator<DebugNetwork, DebugNetworkMediator>();
    w.mediator<DebugTrace, DebugTraceMediator>();
}

}
