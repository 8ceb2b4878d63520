/*
 * Works through a fixed table of queries, sending each one only after the reply to the one before
 * it. start() begins at step 0, ask() sends the row of a step, and answered() handles the reply
 * and calls ask() for the next step. A refused query shows an alert, and the round goes on. The
 * step travels in the callback and not in a field, so endCallbacks() is enough to abandon an
 * earlier round.
 */
#include "game/services/network/InfoQueryModel.h"

#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/SessionSignal.h"

namespace game::network
{

using engine::Record;
using S = GatewayReqSignal;
using R = GatewayRespSignal;

struct Query {
    AnsweredRequest<0> request;
    const char* refused;
    int then = 0; // the SessionSignal code that is dispatched after the reply
    int list = 0; // the response code of the list that the pushes bring, see listAnswered()
};

static constexpr Query QUERIES[] = {
    {S::TYPE_QUERY_HEROS, "查询佣兵失败,错误码:", SessionSignal::TYPE_HEROS_QUERIED},
    {S::TYPE_QUERY_FARM_HEROS, "查询出战佣兵失败,错误码:"},
    {S::TYPE_QUERY_PLAYER_SKIN, "查询城主皮肤数据失败,错误码:"},
    {S::TYPE_QUERY_BAGS, "查询背包失败,错误码:", SessionSignal::TYPE_BAG_QUERIED},
    {S::TYPE_QUERY_INSTANCE, "查询副本信息失败,错误码:"},
    {S::TYPE_QUERY_MAILS, "查询邮箱失败,错误码:", 0, R::TYPE_INIT_MAILS},
    {S::TYPE_QUERY_ACTIVITY_GROUPS, "查询活动组失败,错误码:", 0, R::TYPE_ACTIVITY_GROUP_INIT},
    {S::TYPE_QUERY_ACTIVITIES, "查询活动列表失败,错误码:"},
    {S::TYPE_QUERY_GIFTS, "查询福利礼包失败,错误码:", 0, R::TYPE_GIFT_INIT},
    {S::TYPE_QUERY_GROW_UP, "查询成长线失败,错误码:"},
    {S::TYPE_QUERY_DAILY_USES, "查询每日限定使用失败,错误码:", SessionSignal::TYPE_DAILY_USES_QUERIED, R::TYPE_INIT_DAILY_USES},
    {S::TYPE_QUERY_DAILY_EXCHANGES, "查询每日兑换失败,错误码:", 0, R::TYPE_INIT_DAILY_EXCHANGES},
    {S::TYPE_QUERY_INVESTMENTS, "查询投资理财列表失败,错误码:"},
    {S::TYPE_QUERY_TREASURE_BAY_LIMIT, "查询藏宝海湾限定失败,错误码:"},
};

void InfoQueryModel::start()
{
    endCallbacks(); // drops the reply that an earlier round still waits for
    _session->dispatch(SessionSignal::TYPE_QUERY_STARTED);
    _responseModel->listAnswered(R::TYPE_TASK_INIT); // tasks have no query: they came with the entry, or there are none
    ask(0);
}

void InfoQueryModel::ask(size_t step)
{
    // Dispatches the number of queries that are left: with 14 rows, step 0 gives 14. Step 14 gives
    // 0 and sends nothing, which marks the end of the round.
    _session->dispatch(SessionSignal::TYPE_QUERYING, std::size(QUERIES) - step);
    if (step < std::size(QUERIES))
        _requests->send(QUERIES[step].request, {}, {this, [this, step](const Record& reply) { answered(step, reply); }});
}

void InfoQueryModel::answered(size_t step, const Record& reply)
{
    const Query& query = QUERIES[step];
    const int code = reply["code"].integer();
    if (code == GatewayType::ROUTE_RETURN_FAIL)
        AlertMsg::show(query.refused + reply["subCode"].text());
    else
        _responseModel->listAnswered(query.list);
    // Done after a refusal too, like the dispatch below, so that a failed query holds up nobody
    // who waits for it.
    if (query.request.code == S::TYPE_QUERY_HEROS) Core::farmHerosInited = true;
    if (query.then) _session->dispatch(query.then);
    ask(step + 1);
    // Stricter than the test above: a code that is neither FAIL nor OK shows no alert, but passes
    // no heroes on either.
    if (query.request.code == S::TYPE_QUERY_FARM_HEROS && code == GatewayType::ROUTE_RETURN_OK)
        _responses->send(GatewayRespSignal::TYPE_INIT_FARM_HERO, reply["farmHeroes"]);
}

}
