#pragma once
#include "game/features/arena/PrepareMediator.h"

namespace game::arena
{

struct Arena5v5Model;

// Three opponents' teams above the player's defence. A challenge raises TYPE_BTN_CHALLANGE with the opponent's slot, from 0.
class Arena5v5PrepareView : public PrepareView
{
public:
    void showOpponents(const Opponents& opponents, int cooldown) override;
    void updateDefLineup(const OpponentVO::Heroes& heroes);

protected:
    void addToStage() override;
};

// A challenge first opens the editor of the attacking team, which then sends it.
class Arena5v5PrepareMediator : public PrepareMediator
{
    ArenaModel& model() const override;
    void showLineup() override;
    void onView(int code, const engine::Payload& payload) override;

    engine::Inject<Arena5v5Model> _model;
};

}
