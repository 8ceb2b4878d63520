#pragma once
#include "game/features/arena/ArenaRow.h"
#include "game/features/arena/PrepareMediator.h"
#include "game/toolkit/ui/TabBarGroup.h"

namespace game::arena
{

struct Arena15v15Model;

// Three teams at a time: those of the player's defence or attack ("blank1"), or of one of three opponents ("blank2").
class Arena15v15PrepareView : public PrepareView
{
public:
    ui::TabBarGroup tabbar, targetTabbar; // `tabbar`: own defence, own attack, opponents; `targetTabbar`: which opponent

    void showOpponents(const Opponents& opponents, int cooldown) override;
    void updateLineup(int team, const OpponentVO::Heroes& heroes) { showTeam("blank1", team, heroes); }

protected:
    void addToStage() override;

private:
    void showTeam(const char* panel, int team, const OpponentVO::Heroes& heroes);
};

class Arena15v15PrepareMediator : public PrepareMediator
{
    ArenaModel& model() const override;
    void showLineup() override;
    void onView(int code, const engine::Payload& payload) override;
    Arena15v15PrepareView& screen() const { return *static_cast<Arena15v15PrepareView*>(view); }
    Stance stance() const { return screen().tabbar.getSelected() == ATTACK ? ATTACK : DEFENCE; }

    engine::Inject<Arena15v15Model> _model;
};

}
