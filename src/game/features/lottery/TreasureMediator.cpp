/*
 * Adds prizes, results and the feed of other players' wins to the common lottery flow. The feed is
 * requested at the start and again after each finished draw, and the signal of the rank data then
 * redraws it.
 */
#include "game/features/lottery/TreasureMediator.h"

#include "engine/base/Text.h"
#include "game/mirror/ranks/NoteItemListVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/STCDataGet.h"

namespace game::lottery
{

using namespace engine;

void TreasureMediator::initialize()
{
    LotteryMediator::initialize();
    // Subscribed before the request, so that its answer cannot be missed.
    _model.rank().signal.add(this, [this](int, const Payload&) { showFeed(); });
    _model.requestRank();
}

void TreasureMediator::onView(int code, const Payload& payload)
{
    if (code == ViewSignal::TYPE_ADDED_TO_STAGE) {
        // The exchange also marks the visit, so the rewind happens once per login; the model's
        // clearForLogout resets the mark.
        if (!std::exchange(_model.visited, true)) screen().rewind(); // the last draw shown may be another account's
        screen().setPrizes(_model.prizes());
        if (_showsOldFeed) showFeed();
    }
    if (code == ViewSignal::TYPE_LUCKY_COMPLETE || code == ViewSignal::TYPE_DEEP_SEA_COMPLETE) _model.requestRank();
    // The base gets every code, even those treated above, as it fills the currency strip and moves
    // the tutorial on.
    LotteryMediator::onView(code, payload);
}

void TreasureMediator::onLottery(int code, const Payload& payload)
{
    if (code == _model.rules.success)
        screen().setTreasureItems();
    else
        LotteryMediator::onLottery(code, payload);
}

// The first entry is the latest, and stands lowest.
void TreasureMediator::showFeed()
{
    using H = HTMLFormatting;
    std::vector<std::string> lines;
    for (const Record& win : _model.rank().list.items()) {
        const auto item = _items->getItemByID(win["reserve_int1"].integer());
        // A win whose item is not in the tables is left out of the feed.
        if (!item) continue;
        // The lines are markup, so the player's name is escaped to keep its characters from being
        // read as tags.
        lines.push_back(
            H::spanNode(H::escape(win["playerName"].text()), "f14_#1eff00") + H::spanNode(" 获得了 ", "f14_#ffffff") +
            H::spanNode(item->getName() + text("×", win["reserve_int2"].integer()), ItemType::getStyleByItemQuality(item->getQuality())));
    }
    std::ranges::reverse(lines);
    screen().showFeed(lines);
}

}
