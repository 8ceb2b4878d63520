/*
 * Turns signals from the modules into calls on the main view, which does the showing and hiding.
 * initialize() connects the handlers and then sets off the start; from then on, control arrives
 * through those handlers. Images fetched when the login screen opens are held until the player's
 * data is in and the game layer stands. Session events also drive the waiting overlay, the panels
 * and the tutorial.
 */
#include "game/app/shell/MainMediator.h"

#include "game/app/login/CreateRoleSignal.h"
#include "game/features/mainui/SkyBoxView.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/core/MainSignal.h"
#include "game/services/core/Mobile.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/resources/ResMgr.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::shell
{

using engine::Milliseconds;
using engine::Payload;

void MainMediator::initialize()
{
    _main->add(this, &MainMediator::onMain);
    _createRole->add(this, [this](int code, const Payload&) {
        if (code != login::CreateRoleSignal::TYPE_SHOW_CREATE_ROLE) return;
        view->showWaiting(false);
        view->showNavigator(ui::NAV_CREATE_ROLE);
    });
    _player->add(this, [this](int code, const Payload&) {
        if (code != player::PlayerSignal::TYPE_PLAYER_DATA_INITED) return;
        view->showWaiting(false);
        view->showUILayer();
        // Let go only once the game layer stands; until then these references keep the images
        // loaded.
        _loadedAhead.clear();
    });
    _panels->add(this, [this](int code, const Payload& visible) {
        if (code == ui::UILayerSignal::TYPE_SHOW_QUIT) showQuit(visible.truth());
    });
    _session->add(this, &MainMediator::onSession);
    // The code is ignored, as the payload alone tells whether to show or remove the alert.
    _alertSignal->add(this, [this](int, const Payload& visible) { view->showAlert(visible.truth()); });
    _debug->add(this, [this](int code, const Payload&) {
        if (code == DebugSignal::TYPE_SHOW) view->showDebug();
    });
    // Comes last, so that the handlers above are in place for whatever the start sets off.
    _start->doSignal(ANECmdSignal::TYPE_INIT);
}

void MainMediator::onMain(int code, const Payload& payload)
{
    switch (code) {
    case MainSignal::TYPE_SHOW_MOBILE_LOGIN:
        // Drops what an earlier login screen left behind, so that the list holds only the pictures
        // for now.
        _loadedAhead.clear();
        // The login screen does not depend on the result: each image joins the list when its
        // callback runs.
        for (const char* picture : mainui::SkyBoxMediator::picturesNow())
            resources::ResMgr::getResourceByIndex(picture, this, [this](const resources::ResPtr& res) { _loadedAhead.push_back(res); });
        return view->showNavigator(ui::NAV_MOBILE_LOGIN);
    case MainSignal::TYPE_SHOW_PROMPT: return view->showNavigator(ui::NAV_PROMPT);
    case MainSignal::TYPE_SHOW_QUIT: return showQuit(payload.truth());
    case MainSignal::TYPE_SHOW_UPDATE: return view->showUpdate(payload.truth());
    }
}

void MainMediator::onSession(int code, const Payload&)
{
    using guide::GuideCmdSignal;
    using network::SessionSignal;
    using ui::UILayerSignal;
    const auto closePanels = [this] { _panels->dispatch(UILayerSignal::TYPE_HIDEL_ALL, nullptr); };
    switch (code) {
    case SessionSignal::TYPE_LOGIN_RETRY: {
        // An empty id means that no root screen covers the game, as after showUILayer(). A retry
        // shows the overlay there and on the role creation screen, and removes it on the others.
        const bool inGame = view->activeId().empty();
        return view->showWaiting(inGame || view->activeId() == ui::NAV_CREATE_ROLE); // the login screen says by itself that it waits
    }
    case SessionSignal::TYPE_CONNECTION_LOST: view->showWaiting(false); return closePanels();
    case SessionSignal::TYPE_LOGOUT:
        view->showWaiting(false);
        after(Milliseconds(0), closePanels); // once all models have cleared what belongs to the player
        return;
    case SessionSignal::TYPE_SHOW_WELCOME: return _panels->open(UILayerSignal::TYPE_SHOW_WELCOME);
    case SessionSignal::TYPE_QUERY_STARTED: return _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_INIT);
    }
}

// The quit dialog needs images of the package, which are not available while the loading screen shows: then an alert asks instead. If
// another question is open already, such as the one about a damaged package, it stays.
void MainMediator::showQuit(bool visible)
{
    // Hiding goes to the view even while loading, and does nothing there if the quit dialog is not
    // open.
    if (!visible || view->activeId() != ui::NAV_LOADING) return view->showQuit(visible);
    if (!AlertMsg::isAsking()) AlertMsg::show("是否退出游戏？", {this, [](bool) { Mobile::exit(); }});
}

}
