#pragma once
#include "engine/base/Log.h"
#include "engine/display/TapFilter.h"
#include "game/app/login/ANEModel.h"
#include "game/app/login/LocalChannel.h"
#include "game/app/shell/INetworkModel.h"
#include "game/app/shell/MainView.h"
#include "game/services/core/Mobile.h"
#include "support/Screens.h"
#include "support/ServersAtNoon.h"
#include "world/server/Servers.h"

#include <boost/asio.hpp>

// The whole client from its start on, against the servers that stand in for the real ones.
struct LiveGame : ServersAtNoon, Screens {
    // The order of these members counts. The servers are built on io and world, so they come after
    // both and are destroyed before them, and also before the text that the world's log appends
    // to. The noon clock is a base, so it is set before the world is built and taken away after it
    // has gone.
    boost::asio::io_context io;
    world::World world{REPLIES, PACKAGE, ""};
    std::string served; // the log of the servers
    world::Servers servers{io, world, {}};
    engine::CapturedLog log;
    game::shell::MainView* root = nullptr;

    LiveGame()
    {
        // Once poll() runs out of work, the io_context counts as stopped and would run nothing
        // more, hence the restart before each poll. poll() runs what is ready and does not block
        // the loop.
        loop.poll.add(this, [this] {
            io.restart();
            io.poll();
        });
        world.log = [this](const std::string& line) { served += line + "\n"; };
        const std::string address = engine::text("http://127.0.0.1:", world.ports.http);
        game::login::LocalChannel::settings = engine::Record::map({{"channel", "local"},
                                                                   {"channelServer", address},
                                                                   {"versionServer", address},
                                                                   {"account", account("1")},
                                                                   {"answers", engine::Record::map({{"u8_isSupportLogout", true}})}});
        game::Core::params = {};
        game::Core::statisticsDomain = engine::text("localhost:", world.ports.http);
        game::Core::forgetPlayer();
        game::Core::level = game::Core::vip = 0;
        game::Core::setILog(&game::LogInst::inst());
        injector.get<game::shell::INetworkModel>().watch();
    }
    // This body runs first, then the members go, then the bases. The destructor of Screens turns
    // the loop once more, when io and the servers are already gone, so the callbacks have to end
    // here.
    ~LiveGame() override
    {
        endCallbacks(); // the loop outlives the servers, and must not poll them any more
        game::Core::setILog(nullptr);
        game::Core::params = {};
        game::login::LocalChannel::settings = engine::Record::map();
    }

    // For "2" this gives "user-2", "name-2" and the token "token+&=#2". The characters +, &, = and
    // # have a meaning in URLs, so the token arrives whole in a query only if it is escaped.
    static engine::Record account(const std::string& id)
    {
        return engine::Record::map(
            {{"userID", "user-" + id}, {"sdkUserID", id}, {"username", "name-" + id}, {"token", "token+&=#" + id}, {"platID", "7"}});
    }

    // Until this call root is null, and inGame() and enters() must not be used.
    void begin() { root = stage.make<game::shell::MainView>(); }
    // Steps the clock by 2 ms an iteration: timers run, but the servers answer before any time-out.
    bool until(const std::function<bool()>& come) { return turnUntil(loop, come, 0.002); }
    // The topmost visible object of that name. "alert.ok" is an "ok" within an "alert".
    engine::DisplayObject* find(std::string_view path) { return findIn(stage, path); }
    // Goes from the last child to the first and looks into a child before its lower siblings; an
    // invisible child hides all that is in it. For "alert.ok", a child named "alert" is searched
    // for "ok", while any other container is searched for the whole path, so unnamed boxes in
    // between do not matter. An "alert" without an "ok" does not end the search.
    static engine::DisplayObject* findIn(engine::Container& in, std::string_view path)
    {
        // Without a dot this is npos: substr(0, dot) is then the whole path, and a match is the
        // object sought.
        const size_t dot = path.find('.');
        for (size_t i = in.count(); i-- > 0;) {
            engine::DisplayObject* child = in.child(i);
            if (!child->visible()) continue;
            const bool named = child->name() == path.substr(0, dot);
            if (named && dot == path.npos) return child;
            if (auto* box = dynamic_cast<engine::Container*>(child))
                if (engine::DisplayObject* found = findIn(*box, named ? path.substr(dot + 1) : path)) return found;
        }
        return nullptr;
    }
    bool sees(const std::string& text)
    {
        stage.layOut();
        return stage.shownText().find(text) != std::string::npos;
    }
    // Waits until the tap filter lets the tap through: a player who aims at a control has seen it.
    void touch(std::string_view path)
    {
        // Set anew by each try of the condition below, so the tap goes to the very point that the
        // filter let through. If the wait fails, ASSERT_TRUE leaves this method before the tap,
        // but the calling test runs on.
        engine::Point at;
        ASSERT_TRUE(until([&] {
            const engine::DisplayObject* control = find(path);
            if (control) stage.layOut();
            return control && !engine::dropsTap(stage, at = control->toStage({control->width() / 2, control->height() / 2}));
        })) << path
            << state();
        tap(at);
    }
    std::string state() { return "\n" + stage.shownText() + "\n" + served + log.lines(); }
    // Needs both signs: no screen is active in the main view, and the servers have logged this
    // request since served was last emptied.
    bool inGame() { return root->activeId().empty() && served.find("askDailyTBays") != served.npos; }
    void enters()
    {
        // A request left from an earlier login would otherwise count for this one.
        served.clear();
        touch("btnStart");
        EXPECT_TRUE(until([&] { return inGame(); })) << state();
    }
    void changeAccount(const std::string& id)
    {
        // The new account is in the settings before the logout, so a login that follows finds it.
        // The caller still has to go through enters().
        served.clear();
        who = id;
        game::login::LocalChannel::settings.set("account", account(id));
        injector.get<game::login::ANEModel>().logout();
    }
    void set(const char* orders) { servers.control(boost::json::parse(orders).as_object()); }
    void mend()
    {
        set(R"({"refuse":{},"answer":{},"drop":{},"cut":[]})");
        // Takes back the client's side of the faults as well. The account is rebuilt from who, so
        // a player changed by changeAccount() stays the same.
        game::login::LocalChannel::settings.remove("faults");
        game::login::LocalChannel::settings.set("account", account(who));
    }
    // Must agree with the account that the constructor puts into the settings.
    std::string who = "1";
};
