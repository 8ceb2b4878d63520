/*
 * Registers the shell's models, signals, command and mediators with the wiring, which ties each
 * view type to the mediator type that serves it. The loading view is set as the root screen for
 * NAV_LOADING, and the event queue is registered as a layer on the EVENTS panel.
 */
#include "engine/wiring/Wiring.h"
#include "game/resources/LoadingView.h"
#include "game/shell/AlertMsgView.h"
#include "game/shell/DebugModel.h"
#include "game/shell/DebugNetwork.h"
#include "game/shell/DebugSignal.h"
#include "game/shell/DebugTrace.h"
#include "game/shell/DebugView.h"
#include "game/shell/EventQueueView.h"
#include "game/shell/MainMediator.h"
#include "game/shell/MonitorModel.h"
#include "game/shell/QuitView.h"

namespace game::shell
{

void wire(engine::Wiring& w)
{
    w.model<RootScreens>();
    rootScreen<resources::LoadingView>(NAV_LOADING);
    w.mediator<MainView, MainMediator>();
    w.mediator<AlertMsgView, AlertMsgMediator>();
    w.mediator<QuitView, QuitMediator>();

    ui::layer<EventQueueView, EventQueueMediator>(w, ui::Panels::EVENTS);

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
