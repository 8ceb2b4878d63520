/*
 * Declares the link between the board's screen and its model. The base's initialize subscribes to
 * the lottery signal and calls the virtual onLottery, so the steps of a draw arrive in the
 * override here.
 */
#pragma once
#include "game/features/lottery/LatticeBigAdventureModel.h"
#include "game/features/lottery/LatticeBigAdventureView.h"
#include "game/features/lottery/LotteryMediator.h"

namespace game::network
{
class ServerTimeSignal;
}

namespace game::lottery
{

// Gives the grid adventure's screen its board and dice, and counts down to midnight.
class LatticeBigAdventureMediator : public LotteryMediator
{
public:
    LatticeBigAdventureMediator();
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onLottery(int code, const engine::Payload& payload) override;
    void countDown();
    // The cast is unchecked, so this mediator must only be attached to a LatticeBigAdventureView.
    LatticeBigAdventureView& screen() const { return static_cast<LatticeBigAdventureView&>(*view); }

    engine::Inject<LatticeBigAdventureModel> _model;
    engine::Inject<network::ServerTimeModel> _clock;
    engine::Inject<network::ServerTimeSignal> _ticks;
};

}
