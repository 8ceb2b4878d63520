/*
 * Logs an account in on the live game and gives tests calls that act as a player and wait for the
 * outcome. The constructor leaves a bare main screen and an empty `served`; after that, touches,
 * pushes and passing time are followed by sync(), so that replies have arrived before the test
 * looks. Log lines from warnings upward are gathered along the way and judged in TearDown().
 */
#include "support/InGame.h"

#include "engine/controls/Label.h"
#include "game/transcripts/Frame.h"

#include <sstream>

using namespace engine;
using game::ui::UILayerSignal;

InGame::InGame(const std::string& id, bool lively)
{
    // The lambda passes each line on to the sink it replaced, which is kept in `_sink`. As it
    // captures `this`, the destructor has to put the old sink back.
    _sink = Log::replaceSink([this](Log::Level level, std::string_view line) {
        if (level >= Log::WARNING) _trouble += text(line, "\n");
        _sink(level, line);
    });
    if (!lively) set(R"({"drop":{"data/*":true}})");
    who = id;
    game::login::LocalChannel::settings.set("account", account(id));
    begin();
    if (id == "newcomer") { // has no role yet, and takes the name that is proposed
        touch("btnStart");
        touch("btn203739");
        EXPECT_TRUE(until([&] { return inGame(); })) << state();
    } else {
        enters();
    }
    dismissEvents();
    served.clear();
}

InGame::~InGame()
{
    Log::replaceSink(std::move(_sink));
}

void InGame::TearDown()
{
    EXPECT_TRUE(troubleExpected || _trouble.empty()) << _trouble;
}

void InGame::reconnect()
{
    ASSERT_TRUE(until([&] { return find("alert.ok"); })) << state();
    // Cleared before the touch, so that `served` then holds what the new login asks.
    served.clear();
    touch("alert.ok");
    ASSERT_TRUE(until([&] { return inGame(); })) << state();
    pass(1.2);
    settle();
}

void InGame::dismissEvents()
{
    pass(1.2);
    // One window may follow another, so this closes whichever is up, four at most, and lets 1.2 s
    // pass after each.
    for (int i = 0; i < 4 && get<game::network::EventQueueModel>().state(); ++i) {
        get<UILayerSignal>().close(find("uigonggao") ? UILayerSignal::TYPE_SHOW_BULLETIN_BOARD : UILayerSignal::TYPE_SHOW_OFFLINE_BATTLE);
        pass(1.2);
    }
    settle();
}

void InGame::open(UILayerSignal::Code panel)
{
    get<UILayerSignal>().open(panel);
    pass(1.5);
    // Waits up to 2 s more, in steps of 0.25 s, for the preloader to go.
    for (int i = 0; i < 8 && find("uiPreload"); ++i) pass(0.25);
    settle();
}

// Each round sends an echo and waits for its reply, by which time the earlier requests are
// answered too. If a reply led to a new request, `served` has grown and the count of quiet rounds
// starts again at 0. A lost connection ends the wait as well.
void InGame::sync()
{
    constexpr const char* MARK = "areasrv.sysHandler.echo"; // replies come in the order of the requests
    auto& client = get<game::network::Pomelo>();
    for (int quiet = 0; quiet < 2;) { // until the server gets nothing new twice in a row, as a reply may lead to another request
        Listener waiting;
        bool over = !client.connected();
        client.lost.add(&waiting, [&] { over = true; });
        const size_t before = served.size();
        if (!over) client.request(MARK, Record::map({{"token", Record::map()}}), {&waiting, [&](const Record&) { over = true; }});
        ASSERT_TRUE(turnUntil(loop, [&] { return over || !client.connected(); })) << state();
        // The echo's own line is taken out, or else `served` would grow in each round and the loop
        // would never end. The check against `before` spares lines from earlier rounds.
        if (const size_t at = served.rfind(MARK); at != served.npos && at >= before) {
            const size_t line = served.rfind('\n', at) + 1;
            served.erase(line, served.find('\n', at) + 1 - line);
        }
        quiet = served.size() == before ? quiet + 1 : 0;
    }
}

void InGame::pass(double seconds)
{
    // pass(1.2) makes four steps of 0.25 and one of 0.2; the small bound keeps a rounding
    // remainder from adding another.
    for (; seconds > 1e-9; seconds -= 0.25) {
        play(std::min(seconds, 0.25), 0.05);
        sync();
    }
}

void InGame::act(std::string_view control)
{
    settle();
    ASSERT_TRUE(find(control)) << control << state();
    touch(control);
    sync();
}

// The body is put in unquoted, so it has to be valid JSON itself.
void InGame::push(const std::string& route, const std::string& body)
{
    set(text(R"({"push":{")", route, "\":", body, "}}").c_str());
    sync();
}

std::string InGame::shown(std::string_view control)
{
    stage.layOut();
    const DisplayObject* found = find(control);
    return found ? found->shownText() : text("no ", control, " is visible");
}

// Compares the end of the path, and the first match in drawing order wins; a short name may
// therefore meet another control.
std::string InGame::drawn(std::string_view control)
{
    settle();
    for (const transcripts::Line& line : transcripts::readFrame(window, stage))
        if (line.control.ends_with(control)) return line.content;
    return "";
}

// The label has to exist and be a Label, and it keeps the long text afterwards.
bool InGame::wraps(std::string_view label)
{
    auto& written = dynamic_cast<Label&>(*find(label));
    std::string longText;
    for (int i = 0; i < 100; ++i) longText += "很长的说明，";
    written.setText(longText);
    return written.naturalSize().x <= written.width();
}

std::vector<std::string> InGame::asked(const std::string& route) const
{
    std::vector<std::string> all;
    std::istringstream lines(served);
    for (std::string line; std::getline(lines, line);)
        if (const size_t at = line.find("." + route + " "); at != line.npos) all.push_back(line.substr(at + route.size() + 2));
    return all;
}
