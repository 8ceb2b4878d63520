#pragma once
#include "game/toolkit/widgets/LineupMediator.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::network
{
class GatewayReqSignal;
}

namespace game::dream
{

class EmeraldDreamModel;
class EmeraldDreamSignal;

// The editor of a dream's line-up, which says whom that dream admits.
class PrepareChangeTeamView : public widgets::LineupView
{
public:
    PrepareChangeTeamView() : LineupView("changeTeam_feicui") {}
    void initShow(size_t dream); // from 0
};

// Sends a changed line-up, and leads back to the floors when the reply has arrived.
class PrepareChangeTeamMediator : public widgets::LineupMediator
{
private:
    void open() override;
    void save() override;
    void close() override;
    void did(Step) override;

    engine::Inject<EmeraldDreamModel> _dreams;
    engine::Inject<EmeraldDreamSignal> _signal;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<network::GatewayReqSignal> _requests;
};

}
