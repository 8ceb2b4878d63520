/*
 * Starts the client twice in a child process, first with few settings and then with many, and
 * gathers what it observes in one string. The test compares that string with an expected text, so
 * the order in which played() appends is part of what is tested. The replaced clock_gettime lets
 * the run pretend a long sleep: the variable slept is added to one clock, while the others go on
 * as usual.
 */
#include "game/app/Client.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "engine/controls/Button.h"
#include "engine/io/Files.h"
#include "game/app/login/LocalChannel.h"
#include "game/app/login/developer/LoginView.h"
#include "game/app/shell/DebugModel.h"
#include "game/app/shell/MonitorModel.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/core/Mobile.h"
#include "game/toolkit/ui/RootScreens.h"
#include "support/ScratchFolder.h"

#include <sys/syscall.h>
#include <unistd.h>

using namespace engine;
using namespace game;
using namespace std::chrono_literals;

static time_t slept = 0; // seconds for which the device has slept

// Replaces the system's function, of whose clocks one goes on while the device sleeps.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept
{
    // The system call itself, as a call of clock_gettime would come back to this function.
    const int result = int(syscall(SYS_clock_gettime, clock, time));
    if (clock == CLOCK_BOOTTIME) time->tv_sec += slept;
    return result;
}

// Needs the models when it leaves the stage, as many views do.
struct Guest : Control {
    explicit Guest(std::string& t) : told(t) {}
    void removeFromStage() override
    {
        told += text("; views leave before the models ", Injector::current().built<shell::DebugModel>() != nullptr);
    }
    // Belongs to played(), where it is declared before the clients and so outlives their views.
    std::string& told;
};

// Runs the client and writes down what its settings and its window lead to.
static std::string played()
{
    // Declared before the clients, so the folder is still there while they shut down.
    const ScratchFolder scratch;
    const std::string root = scratch.path.string();
    const Record folders = Record::map({{"install", root + "/install"}, {"storage", root + "/storage"}, {"external", root + "/external"}});
    std::string told = "by default";
    {
        // The first client ends with this block, and its guest writes on the way out. The version
        // is remembered because an empty setting must leave it alone.
        const std::string version = Mobile::version;
        Client plain(Record::map({{"folders", folders}, {"version", ""}, {"debug", Record::map({{"login", "id"}})}}), {"test", 1280, 720});
        told += text(" the built version ", Mobile::version == version, ", typed ids ", Mobile::DEBUG, "; starts ",
                     Injector::current().get<ANECmdSignal>().type == ANECmdSignal::TYPE_INIT);
        plain.stage().make<Guest>(told);
    }
    told += "; ";
    Client client(Record::map({{"folders", folders},
                               {"version", "7.8.9"},
                               {"statistics", Record::map({{"gameId", "dragon"}, {"domain", "localhost:1"}})},
                               {"debug", Record::map({{"chatCommand", "//open"}, {"login", "form"}, {"gate", "gate.test"}})},
                               {"sdk", Record::map({{"channel", "local"}})}}),
                  {"test", 1280, 720});
    Injector& injector = Injector::current();
    told += "folders";
    // Without the root the paths no longer depend on the scratch folder: <root>/install/a becomes
    // /install/a.
    for (const Place place : {Place::INSTALL, Place::STORAGE, Place::EXTERNAL}) told += " " + Files::path(place, "a").substr(root.size());
    told += text("; version ", Mobile::version, "; reports to ", Core::statisticsGameId, " at ", Core::statisticsDomain, "; command ",
                 DebugSignal::chatCommand, "; gate ", login::developer::LoginView::defaultAddress, "; channel ",
                 login::LocalChannel::settings["channel"].text());
    // Makes the screen from its registered maker without showing it; the setting "form" must have
    // chosen its type.
    const auto screen = injector.get<ui::RootScreens>().makers.at(ui::NAV_MOBILE_LOGIN)();
    if (dynamic_cast<login::developer::LoginView*>(screen.get())) told += "; form";
    if (Button().skin(Button::UP)) told += "; themed";
    told += text("; mobile ", Core::isMobile, "; known device ", Core::RECORD_UID == Mobile::getTokenString());

    Loop& loop = Loop::current();
    const Listener player;
    // Set for the next two steps and emptied after them, so that later lines of the log do not get
    // into the text.
    Mobile::nativeLog = [&](const std::string& line) { told += "; channel's log:" + line; };
    Core::log("a line");
    // The guard catches the fault, which must then appear in the channel's log and as the last
    // entry of arrTrace.
    loop.guard("test", [] { throw std::runtime_error("a fault"); });
    Mobile::nativeLog = {};
    told += "; " + injector.get<shell::DebugModel>().arrTrace.back();
    injector.get<shell::MonitorSignal>().add(&player, [&] { told += "; away"; });
    client.window().deactivated.dispatch();
    injector.get<DebugSignal>().add(&player, [&](int, const Payload&) { told += "; panel"; });
    client.window().pressKey("Ctrl+Alt+Keypad 1");
    client.turn();

    // After a long sleep the frame listeners get all of the time, and timers a second. A touch that comes then is not a long one.
    double shown = 0;
    Listener finger;
    loop.frame.add(&player, [&](double seconds) { shown += seconds; });
    // The turn after the sleep counts as 1 second for timers, too little for these 1.1; the 0.6
    // seconds that follow make it 1.6. The timer that the key starts must wait for that second
    // turn, too, though it needs only 0.5.
    finger.after(1100ms, [&] { told += "; timer"; });
    client.stage().keyWentUp.add(&player, [&](const Key&) { finger.after(500ms, [&] { told += "; long press"; }); });
    client.window().pressKey("A");
    slept += 1000;
    const double before = loop.time();
    client.turn();
    told += text("; slept ", shown > 999 && shown < 1100, ", timers ", std::lround(loop.time() - before));
    loop.turn(0.6);

    client.stage().removeAll();
    client.turn();
    const double idle = Clock::uptime();
    // With an empty stage ten turns must take longer than five frames, so the loop waits instead
    // of spinning.
    for (int i = 0; i < 10; ++i) client.turn();
    told += text("; rests ", Clock::uptime() - idle > 5 * client.window().frameTime(), "; runs ", client.running());
    client.window().closed.dispatch();
    return told + text(" ", client.running());
}

// In a process of its own, as the client sets the whole process up.
TEST(ClientTest, DoesWhatItsSettingsSayAndKeepsTheTime)
{
    // In this style the child starts the test program anew, instead of going on as a copy of a
    // process that may have threads.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    const auto tell = [] {
        std::cerr << played() << std::endl;
        // Ends the child without destroying statics, so the exit code tells of played() alone.
        std::_Exit(0);
    };
    // The text is a regular expression that is looked for in what the child writes to stderr.
    EXPECT_EXIT(
        tell(), testing::ExitedWithCode(0),
        "by default the built version true, typed ids true; starts true; views leave before the models true; "
        "folders /install/a /storage/a /external/a; version 7.8.9; reports to dragon at localhost:1; command //open; "
        "gate gate.test; channel local; form; themed; mobile true; known device true; channel's log: a line; channel's log: a fault; a fault; "
        "away; panel; slept true, timers 1; timer; long press; rests true; runs true false\n");
}
