/*
 * Edits a copy of the chosen dream's line-up and sends it if it differs. The way back to the
 * floors runs through close(), either directly from save() when nothing has changed, or from the
 * listener in open() once the server has replied.
 */
#include "game/features/dream/PrepareChangeTeamView.h"

#include "engine/base/Text.h"
#include "game/features/dream/EmeraldDreamModel.h"
#include "game/features/dream/EmeraldDreamSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"

namespace game::dream
{

using namespace engine;

void PrepareChangeTeamView::initShow(size_t dream)
{
    // Dreams are counted from 0 here but from 1 in the picture names, so dream 0 takes
    // playerLimit1 and heroLimit1.
    for (const char* limit : {"playerLimit", "heroLimit"}) picture(limit, text("panels/feicui/", limit, dream + 1));
    ornament("scenery", text("panels/feicui/dream", dream + 1));
}

void PrepareChangeTeamMediator::open()
{
    _signal->add(this, [this](int code, const Payload&) {
        // A refusal closes the editor too, since the code of the reply is not examined.
        if (code == EmeraldDreamSignal::TYPE_CHANGE_TEAM_RETURN) close();
    });
    const EmeraldDreamVO& dream = _dreams->getShowPrepare();
    static_cast<PrepareChangeTeamView*>(view)->initShow(_dreams->chosen());
    edit({HERO_PLACES, dream.row.profession, dream.row.mainProp, true}, {dream.team});
    did(OTHER_CHANGE);
}

void PrepareChangeTeamMediator::save()
{
    const EmeraldDreamVO& dream = _dreams->getShowPrepare();
    const lineup::Lineup& team = edited();
    // No request means no reply to wait for, so the editor has to be closed here.
    if (team.skinId == dream.team.skinId && team.sameHeroes(dream.team.heroes)) return close();
    _requests->send(network::GatewayReqSignal::TYPE_CHANGE_EMERALD_DREAM_TEAM,
                    {dream.row.type, 1, team.skinId, team.cardList(HERO_PLACES)});
}

void PrepareChangeTeamMediator::close()
{
    _signal->dispatch(EmeraldDreamSignal::TYPE_SHOW_PREPARE_MAIN);
}

void PrepareChangeTeamMediator::did(Step)
{
    _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
