#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/widgets/PageHost.h"

namespace game::arena
{

struct ArenaRow;
class ArenaSignal;

// The panel of an arena: its prepare screen, or one of its editors.
class ArenaView : public widgets::PageHost
{
public:
    static constexpr const char *NAV_PREPARE = "NAV_PREPARE", *NAV_CHANGE_TEAM = "NAV_CHANGE_TEAM", *NAV_CHALLENGE = "NAV_CHALLENGE";

    explicit ArenaView(const ArenaRow& arena) : arena(arena) {}
    const ArenaRow& arena;

protected:
    void addToStage() override;
};

// Switches to another page when a screen asks for it.
class ArenaMediator : public engine::Mediator<ArenaView>
{
public:
    void initialize() override;

private:
    void onArena(int code, const engine::Payload&);
    void startShow();

    engine::Inject<ArenaSignal> _signal;
};

}
