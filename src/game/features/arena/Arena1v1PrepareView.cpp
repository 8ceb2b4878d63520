/*
 * Shows the player's own card, rank and reward beside three opponents to challenge. The mediator
 * takes the view's codes, fills the card from the skin stored for the selected stance, and starts
 * a challenge with the slot that a button sends. Codes that it does not handle go on to
 * PrepareMediator.
 */
#include "game/features/arena/Arena1v1PrepareView.h"

#include "engine/base/Text.h"
#include "game/features/arena/Arena1v1Model.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"

namespace game::arena
{

using namespace engine;

void Arena1v1PrepareView::addToStage()
{
    buildPrepare({"arena_prepare_1v1", "blank1.tips", "blank2.btnChange", "itemCount", {"blank2.count"}}, ARENA_1V1.helpRow);
    selfInfo.build();
    // Slots count from 0 in the payload and from 1 in the names: "player2.btnOK" sends 1.
    for (int slot = 0; slot < 3; ++slot) press(text("player", slot + 1, ".btnOK"), ViewSignal::TYPE_BTN_START, slot);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void Arena1v1PrepareView::updateRankReward(const std::string& name, int place, BagVO* reward, int count)
{
    PrepareView::updateRankReward(name, place, reward, count);
    selfInfo.updateRank(name, place);
    // A place below 1 means unranked: the reward parts are hidden and the note about having no
    // reward takes their place, if the layout has one.
    for (const char* part : {"blank1.scr1", "itemIcon", "itemCount"}) get(part)->setVisible(place > 0);
    if (has("blank1.noReward")) get("blank1.noReward")->setVisible(place < 1);
}

void Arena1v1PrepareView::showOpponents(const Opponents& opponents, int cooldown)
{
    showCooldown("coolDown", cooldown);
    for (size_t i = 0; i < opponents.size(); ++i) {
        const OpponentVO& opponent = opponents[i];
        // An opponent without a rank row gets an empty one, so the cell is overwritten and does
        // not keep the name of an earlier opponent.
        const ranks::RankItemVO row = opponent.rankVO().value_or(ranks::RankItemVO());
        const std::string cell = text("player", i + 1);
        write(cell + ".playerName", row.playerName);
        showPlace(cell + ".scr", row.rankId);
        showChallenge(cell + ".btnOK", opponent, cooldown);

        const bool known = opponent.targetInfo().isMap();
        get(cell + ".skin")->setVisible(known);
        get(cell + ".power")->setVisible(known);
        // The skin and the power come from the target data. Without it both stay hidden, and there
        // is nothing to fill them with.
        if (!known) continue;
        auto* card = widget<widgets::PlayerSkinFrame>(cell + ".skin");
        card->canFlip = false;
        card->updateByObject(opponent.targetInfo(), row.playerId);
        showPower(cell + ".power", opponent.getPower());
    }
}

ArenaModel& Arena1v1PrepareMediator::model() const
{
    return *_model;
}

void Arena1v1PrepareMediator::showLineup()
{
    // If the skin is not found, as may happen before the model knows one, the card is left as it
    // is.
    if (player::PlayerSkinDataVO* skin = _skins->getPlayerSkinDataByID(_model->skin(selfInfo().stance())))
        selfInfo().setSkinInfo(*skin, _player->calcPlayerPower(skin->profession));
}

void Arena1v1PrepareMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    // The matchmaker is told to update its target each time the screen is built, before the base
    // does its own part.
    case ViewSignal::TYPE_ADDED_TO_STAGE: _model->matchmaker.updateTarget(); return PrepareMediator::onView(code, payload);
    case ViewSignal::TYPE_START_SHOW: return report();
    case ViewSignal::TYPE_TABBAR_CHANGE: return showLineup();
    case ViewSignal::TYPE_BTN_START: return challenge(payload.integer());
    case ViewSignal::TYPE_BTN_CHANGE:
        // The picker reads this when it opens, so it has to be set before the signal that shows
        // it.
        _model->showTabbarSelect = selfInfo().stance();
        return _signal->dispatch(ArenaSignal::TYPE_SHOW_CHANGE_TEAM_1V1);
    default: return PrepareMediator::onView(code, payload);
    }
}

}
