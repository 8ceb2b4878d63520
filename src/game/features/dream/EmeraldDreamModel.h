#pragma once
#include "game/features/dream/EmeraldDreamVO.h"
#include "game/toolkit/waiting/AwaitedBattle.h"

#include <deque>

namespace game
{
class ShowNewSignal;
}
namespace game::network
{
class ServerTimeModel;
class ServerTimeSignal;
class SessionSignal;
}
namespace game::tables
{
class StcEmeraldDreamModel;
struct StcInsTemporaryModel;
}

namespace game::dream
{

// The three dreams, which of them is chosen, and the fight for a floor.
class EmeraldDreamModel : public waiting::AwaitedBattle
{
public:
    void initialize();

    int showPrepare = 0;                                // the chosen dream, from 1
    const EmeraldDreamFloorVO* battleFloorVO = nullptr; // the floor of the requested fight, until the report has arrived

    void initEmeralDream(); // builds the dreams once, and binds them to the records of this login
    size_t chosen() const { return showPrepare >= 1 && showPrepare <= int(DREAMS.size()) ? size_t(showPrepare - 1) : 0; }
    EmeraldDreamVO& dream(size_t index);
    EmeraldDreamVO& getShowPrepare() { return dream(chosen()); }
    void clearForLogout();

private:
    void open() override;
    int clockSteps() const override { return _clockSteps; }
    void build();
    void checkDot();

    std::deque<EmeraldDreamVO> _dreams;
    int _clockSteps = 0;
    bool _followsRecords = false; // the dreams have the records of this login

    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<player::InstInfoListVO> _records;
    engine::Inject<network::ServerTimeModel> _time;
    engine::Inject<network::ServerTimeSignal> _clock;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<tables::StcEmeraldDreamModel> _floors;
    engine::Inject<tables::StcInsTemporaryModel> _times;
    engine::Inject<tables::StcPropMobTypeModel> _monsters;
};

}
