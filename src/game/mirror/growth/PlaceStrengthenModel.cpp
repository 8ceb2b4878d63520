/*
 * Binds twelve places and their set to growth lines, derives the set's tier from the lowest place,
 * and sends upgrades for one place or for a batch. A request clears the result flags of its
 * places, and upgradeReturn() sets them as replies come in; _batch holds the places of a joint
 * request until all are answered. initAll() has to run before the rest, since it gives the places
 * the ids by which byLine() finds them.
 */
#include "game/mirror/growth/PlaceStrengthenModel.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/GrowUpTables.h"

namespace game::growth
{

using namespace engine;

void PlaceStrengthenModel::initAll()
{
    if (std::exchange(_inited, true)) return;
    completeSetVO.bind(_lines->getGrowUpById(GROW_UP_COMPLETE_SET_ID));
    for (int number = 0; PlaceStrengthenVO & place : dicAllPlace) {
        place.place = ++number;
        place.bind(_lines->getGrowUpById(GROW_UP_COMPLETE_SET_ID + number));
        place.signal.add(this, [this](int code, const Payload&) {
            if (code == VOSignal::TYPE_PLACE_STRENGTHEN_LEVEL_CHANGE) updateCompleteSet();
        });
    }
    updateCompleteSet();
}

void PlaceStrengthenModel::linesArrived()
{
    _batch.clear();
    initAll();
}

int PlaceStrengthenModel::lowestLevel() const
{
    return std::ranges::min_element(dicAllPlace, {}, [](const PlaceStrengthenVO& place) { return place.level(); })->level();
}

PlaceStrengthenVO* PlaceStrengthenModel::byLine(int growUpId)
{
    const auto found = std::ranges::find(dicAllPlace, growUpId, &PlaceStrengthenVO::growUpID);
    return found == dicAllPlace.end() ? nullptr : &*found;
}

void PlaceStrengthenModel::updateCompleteSet()
{
    const int tier = lowestLevel() / LEVELS_A_TIER;
    // If the lowest place is at 37, the tier is 3 and the needs of tier 4 are read; at tier 40 the
    // row of 40 itself is used.
    const auto next = _tiers->getItem(GROW_UP_COMPLETE_SET_ID, std::min(tier + 1, TOP_TIER));
    int total = 0, reached = 0;
    for (const PlaceStrengthenVO& place : dicAllPlace) {
        total += place.level();
        const PlaceStrengthenVO* needed = byLine(next->needGrowUpId[place.place]);
        reached += needed && needed->level() >= next->needGrowUpLevel[place.place];
    }
    completeSetVO.totalGrade = total;
    completeSetVO.hasReached = reached;
    // The tier is set last, so whoever hears of its change finds the sum and the count already
    // renewed.
    completeSetVO.level = tier;
}

void PlaceStrengthenModel::upgradePlace(PlaceStrengthenVO& place)
{
    stop(_quiet);
    _batch.clear();
    if (checkRise(place)) send({&place});
}

void PlaceStrengthenModel::upgradeAllPlace()
{
    _batch.clear();
    const int lowest = lowestLevel();
    std::map<const BagVO*, int64_t> spent; // material for the places before: the server grants all of them or none
    for (PlaceStrengthenVO& place : dicAllPlace) {
        // With 10 of a material and a price of 4 for each place, the first two leave 2 and the
        // third is refused.
        if (place.level() != lowest || !checkRise(place, spent[place.itemVO()])) continue;
        spent[place.itemVO()] += place.base->itemNum;
        _batch.push_back(&place);
    }
    if (!_batch.empty()) send(_batch);
}

bool PlaceStrengthenModel::checkRise(const PlaceStrengthenVO& place, int64_t spent)
{
    const int peak = _player->expValue.peakLevel();
    if (!place.base) return false;
    if (!place.canUpgrade(spent)) return refuse("材料不足");
    if (peak <= place.level()) return refuse(text("巅峰等级达到", peak + 1, "才能升级"));
    return true;
}

bool PlaceStrengthenModel::refuse(const std::string& text)
{
    if (_quiet) return false;
    _quiet = after(Milliseconds(1001), [this] { _quiet = 0; });
    _session->dispatch(network::SessionSignal::TYPE_SHOW_NOTICE, text);
    return false;
}

void PlaceStrengthenModel::send(const Places& places)
{
    Record ids = Record::list();
    for (PlaceStrengthenVO* place : places) {
        // Cleared before the request goes out, or upgradeReturn() would take an earlier answer for
        // this one.
        place->upgradeSuccess = place->upgradeResult = false;
        ids.add(place->growUpID);
    }
    _requests->send(network::GatewayReqSignal::TYPE_STRENGTHEN_BTN_STRENGTHEN, {ids});
}

void PlaceStrengthenModel::upgradeReturn(const Record& reply, const Payload& lineIds)
{
    Places answered;
    for (const Record& id : lineIds.items()) {
        PlaceStrengthenVO* place = byLine(id.integer());
        if (!place) continue;
        place->upgradeSuccess = reply["code"].integer() == network::GatewayType::ROUTE_RETURN_OK;
        place->upgradeResult = true;
        answered.push_back(place);
    }
    // The places of a batch are notified together, once all have their reply.
    if (!std::ranges::all_of(_batch, &PlaceStrengthenVO::upgradeResult)) return;
    // _batch is emptied before the dispatch, so allIsUpgrading() is already false for listeners.
    // With no batch, the places named in this reply are notified at once.
    if (!_batch.empty()) answered = std::exchange(_batch, {});
    for (PlaceStrengthenVO* place : answered) place->signal.dispatch(VOSignal::TYPE_PLACE_STRENGTHEN_UPGRADE_RESULT, place);
    updateCompleteSet();
}

}
