#pragma once
#include "engine/base/Clock.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "support/InGame.h"

// The game at noon, for the tests of the trials.
struct Trials : InGame {
    using Panel = game::ui::UILayerSignal;

    explicit Trials(const std::string& id = "1") : InGame(id)
    {
        setTime(14, 12, 0);
        get<game::guide::GuideCmdSignal>().add(
            this, [this] { _reports += get<game::guide::GuideCmdSignal>().type == game::guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT; });
    }

    ~Trials() override { world::hooks.after = {}; }

    void setTime(int day, int hour, int minute)
    {
        push("onSrvTime", engine::text(R"({"srvTime":)", engine::Clock::fromLocal({2026, 12, day, 0, hour, minute, 0}), "}"));
        pass(1.25);
    }
    void record(int instance, const std::string& members)
    {
        push("onInstanceInfoChanged", engine::text(R"({"instanceInfo":{"instanceTypeId":)", instance, ",", members, "}}"));
    }
    void delayBattles(int seconds) // by the game's clock
    {
        world::hooks.after = [this](double late, std::function<void()> answer) {
            after(engine::Milliseconds(int(late * 1000)), std::move(answer));
        };
        set(engine::text(R"({"delay":{"areasrv.instanceHandler.createIns*":)", seconds * 1000, "}}").c_str());
    }
    int reports() { return std::exchange(_reports, 0); } // to the tutorial, since the last call

    // The images that a control and its children show, one after another; "": those of the whole stage.
    std::string pictures(std::string_view control);

private:
    int _reports = 0;
};
