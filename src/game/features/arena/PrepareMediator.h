#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/arena/PrepareView.h"

namespace game
{
class QuickBuySignal;
}
namespace game::guide
{
class GuideCmdSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::arena
{

class ArenaModel;
class ArenaSignal;

// Base of the prepare screens' mediators: keeps the screen up to date, except between a challenge and the return from its battle.
class PrepareMediator : public engine::Mediator<PrepareView>
{
public:
    void initialize() override;

protected:
    virtual ArenaModel& model() const = 0;
    virtual void showLineup() = 0;
    void onView(int code, const engine::Payload& payload) override;

    void challenge(int slot);
    void showOpponents();
    void report(); // tells the tutorial that its step is done

    engine::Inject<ArenaSignal> _signal;
    engine::Inject<player::PlayerVO> _player;

private:
    void onArena(int code, const engine::Payload&);
    void resume();
    void showRank();
    void showTickets();

    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<QuickBuySignal> _quickBuy;
    engine::Inject<guide::GuideCmdSignal> _guide;
    bool _frozen = true; // until the view is built, and while a battle is awaited or played
};

}
