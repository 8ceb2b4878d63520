/*
 * Registers the network module's signals, command, models and services, and ties server responses
 * to the model methods that take them in. ServerTimeModel depends on several of these entries at
 * once: it listens to SessionSignal, dispatches ServerTimeSignal and receives its values through
 * the claims at the end.
 */
#include "engine/wiring/Wiring.h"
#include "game/services/network/BattleReportModel.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/GatewayRequestCmd.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/InfoQueryModel.h"
#include "game/services/network/Pomelo.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"

namespace game::network
{

void wire(engine::Wiring& w)
{
    w.signal<GatewayRespSignal>();
    w.signal<SessionSignal>();
    w.signal<ServerTimeSignal>();
    w.signal<EventQueueSignal>();
    // The echo request that ServerTimeModel sends every 25 seconds goes out by this signal.
    w.command<GatewayReqSignal, GatewayRequestCmd>();

    w.model<GatewayResponseModel>();
    w.model<InfoQueryModel>();
    w.model<ServerTimeModel>();
    w.model<BattleReportModel>();
    w.model<EventQueueModel>();

    w.service<Pomelo>();
    w.service<ConnectService>();
    w.service<GatewayService>();

    using R = GatewayRespSignal;
    // These three methods take a single number, so each claim names the field of the response; the
    // battle report claims name none.
    claim<&ServerTimeModel::syncServerTime>(R::TYPE_SYNC_TIME, "srvTime");
    claim<&ServerTimeModel::copyrightTime>(R::TYPE_COPYRIGHT_TIME, "copyrightTime");
    claim<&ServerTimeModel::setRestSkillPointInterval>(R::TYPE_REST_SKILL_POINT_INTERVAL, "restSPInterval");
    claim<&BattleReportModel::battleReportSummary>(R::TYPE_BATTLE_REPORT_SUMMARY);
    claim<&BattleReportModel::battleReportALineup>(R::TYPE_BATTLE_REPORT_A_LINEUP);
    claim<&BattleReportModel::battleReportBLineup>(R::TYPE_BATTLE_REPORT_B_LINEUP);
    claim<&BattleReportModel::battleReportRound>(R::TYPE_BATTLE_REPORT_ROUND);
}

}
