/*
 * Resets the values that belong to a player, builds and sends the step reports for the statistics
 * server, and hands log lines to one replaceable sink.
 */
#include "game/services/core/Core.h"

#include "engine/base/Injector.h"
#include "engine/io/Http.h"

namespace game
{

static ILog* theLog = nullptr;

void Core::forgetPlayer()
{
    firstEnterGame = startGuide = farmHerosInited = half = halfCR = false;
    guideIndex = 0;
    submitGameData = {};
}

std::string Core::stepAddress(const std::string& step)
{
    // An empty gameId falls back to statisticsGameId, an empty hostId to "0", and an empty openid
    // to the device's RECORD_UID.
    const auto either = [](const std::string& value, const std::string& other) { return value.empty() ? other : value; };
    return "http://" + either(params.gameId, statisticsGameId) + "." + statisticsDomain + "/api/loadingStat?" +
           engine::Http::query({{"step", step},
                                {"hostId", either(params.hostId, "0")},
                                {"openId", either(params.openid, RECORD_UID)},
                                {"userId", RECORD_UID},
                                {"platId", std::to_string(params.pfdomain)}});
}

void Core::reportStep(const std::string& step)
{
    if (!params.formal) return;
    auto& http = engine::Injector::current().get<engine::Http>();
    http.get(&http, stepAddress(step), [](const engine::HttpAnswer&) {});
}

void Core::setILog(ILog* sink)
{
    theLog = sink;
}

void Core::logAll(const std::vector<engine::Record>& values)
{
    // Lines logged before setILog() are dropped. The sink is not owned here, so its owner must
    // call setILog(nullptr) before deleting it.
    if (theLog) theLog->log(values);
}

}
