/*
 * Declares the 1v1 prepare screen and the mediator behind it. The view holds the player's own card
 * as a SelfInfo built on the view itself, and the mediator reaches that card through its view.
 */
#pragma once
#include "game/features/arena/PrepareMediator.h"
#include "game/features/arena/SelfInfo.h"

namespace game::player
{
class PlayerSkinModel;
}

namespace game::arena
{

class Arena1v1Model;

// The player's card beside those of three opponents. A challenge raises TYPE_BTN_START with the opponent's slot, from 0.
class Arena1v1PrepareView : public PrepareView
{
public:
    SelfInfo selfInfo{*this};

    void updateRankReward(const std::string& name, int place, BagVO* reward, int count) override;
    void showOpponents(const Opponents& opponents, int cooldown) override;

protected:
    void addToStage() override;
};

class Arena1v1PrepareMediator : public PrepareMediator
{
    ArenaModel& model() const override;
    void showLineup() override;
    void onView(int code, const engine::Payload& payload) override;
    // The cast is unchecked, so this mediator must be attached to an Arena1v1PrepareView.
    SelfInfo& selfInfo() const { return static_cast<Arena1v1PrepareView*>(view)->selfInfo; }

    engine::Inject<Arena1v1Model> _model;
    engine::Inject<player::PlayerSkinModel> _skins;
};

}
