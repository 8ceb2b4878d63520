#include "game/app/Client.h"

#include "engine/controls/DefaultTheme.h"
#include "engine/display/GpuTexture.h"
#include "engine/io/Files.h"
#include "engine/text/Font.h"
#include "game/app/login/LocalChannel.h"
#include "game/app/login/developer/LoginView.h"
#include "game/app/shell/DebugModel.h"
#include "game/app/shell/MainView.h"
#include "game/app/shell/MonitorModel.h"
#include "game/app/wiring.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/core/Mobile.h"
#include "game/toolkit/ui/RootScreens.h"

#include <thread>

namespace game
{

using namespace engine;

Client::Client(const Record& settings)
{
    const Record& folders = settings["folders"];
    Files::setFolders(folders["install"].text(), folders["storage"].text(), folders["external"].text());
    if (const std::string version = settings["version"].text(); !version.empty()) Mobile::version = version;
    Core::isMobile = true;
    Core::setILog(&LogInst::inst());
    Core::RECORD_UID = Mobile::getTokenString();
    Core::statisticsGameId = settings["statistics"]["gameId"].text();
    Core::statisticsDomain = settings["statistics"]["domain"].text();
    DebugSignal::chatCommand = settings["debug"]["chatCommand"].text();
    const std::string form = settings["debug"]["login"].text();
    Mobile::DEBUG = form == "id" || form == "form";
    login::LocalChannel::settings = settings["sdk"];
    Mobile::exit = [this] { _running = false; };

    game::wire(_wiring);
    login::developer::LoginView::defaultAddress = settings["debug"]["gate"].text();
    if (form == "form") ui::rootScreen<login::developer::LoginView>(ui::NAV_MOBILE_LOGIN);
    _wiring.follow(_stage);
    auto& debug = _injector.get<shell::DebugModel>();
    _stage.keyWentDown.add(&debug, &shell::DebugModel::onKey);
    _loop.uncaught.add(&debug, &shell::DebugModel::addTrace);
    _loop.uncaught.add(this, [](const std::string& message) {
        if (Mobile::nativeLog) Mobile::nativeLog(" " + message);
    });
    Core::reportStep("2001");
    Theme::install(defaultTheme());
}

// If no window opens, the destructor still runs, as the other constructor has finished.
Client::Client(const Record& settings, const Window::Options& window) : Client(settings)
{
    const GpuFormats::Awaited gpu;
    _stage.make<shell::MainView>(); // other threads read the package and the fonts while the system opens the window
    std::jthread fonts([] { Font::serif(false), Font::serif(true); });
    _window.emplace(window);
    fonts.join();
    _window->closed.add(this, [] { Mobile::exit(); });
    _injector.get<shell::MonitorModel>().init(*_window);
    _window->show(&_stage);
}

Client::~Client()
{
    Mobile::exit = {};
    _stage.removeAll(); // while everything that its views listen to is alive
}

bool Client::turn()
{
    // An iteration lasts as long as a frame is shown, even if nothing is drawn. Drawing waits for the display's refresh by itself. Waking
    // up late would miss that, so the time to wait is rounded down.
    const double since = Clock::uptime() - _last, left = std::max(0., _window->frameTime() - since);
    // Input is handled before the loop's clock catches up. After a standstill, timers that it starts must not include the lost time, or a
    // tap would seem a long press. Frames up to STANDSTILL are normal on a slow phone.
    constexpr double LONGEST = 1, STANDSTILL = 0.25;
    _loop.pendingSeconds = since > STANDSTILL ? std::min(since, LONGEST) : 0;
    _window->pump(std::chrono::floor<Milliseconds>(std::chrono::duration<double>(left)));

    const double now = Clock::uptime();
    double seconds = now - _last;
    _last = now;
    // After a long pause, such as one in the background, the frame listeners get all of that time, as the server's clock is one of them.
    // Timers get LONGEST at most: no time-out may run out before the network has been read.
    if (seconds > LONGEST) {
        _loop.frame.dispatchThrough([this](auto&& call) { _loop.guard("frame", call); }, seconds - LONGEST);
        seconds = LONGEST;
    }
    _loop.turn(seconds);
    return _window->draw();
}

}
