/*
 * Supplies the parts that the arenas' prepare screens share: rank and reward, ticket counters,
 * cooldown texts and rows of hero heads. A derived view names its controls in buildPrepare(),
 * which has to run before any update, since the updates look up the counters and the reward label
 * in the stored names. The remaining helpers get the name of their control from the caller.
 */
#include "game/features/arena/PrepareView.h"

#include "engine/base/Text.h"
#include "game/features/arena/ArenaRow.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::arena
{

using namespace engine;

static constexpr int MOST_SHOWN = 99; // a plus stands behind this number if there are more certificates

void PrepareView::buildPrepare(Controls controls, int helpRow)
{
    // Stored first, as everything below and the later updates read the member; the parameter is
    // empty of its counters after the move.
    _controls = std::move(controls);
    build(_controls.layout);
    auto* reward = place<cells::ItemGrid48>("itemIcon", false, false);
    reward->showItemCount = false;
    reward->showIconOnDeleted = true;
    tips<ui::DescTips>(_controls.help, widgets::helpText(helpRow));
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press(_controls.changeOpponents, ViewSignal::TYPE_BTN_CHANGE_OPPONENT);
    for (const std::string& counter : _controls.counters) press(counter + ".btnBuy", ViewSignal::TYPE_BTN_BUY);
}

void PrepareView::updateRankReward(const std::string&, int place, BagVO* reward, int count)
{
    showPlace("selfInfo.scr", place);
    // A place below 1 means that the player has no rank.
    if (has("selfInfo.norank")) get("selfInfo.norank")->setVisible(place < 1); // the 1v1 document may lack it
    widget<cells::ItemGrid48>("itemIcon")->setVo(reward);
    write(_controls.rewardCount, text("×", count));
}

// Each counter shows one of two numbers. With 3 tickets it shows 3 and hides the buy button; with
// none left and 120 certificates it shows 99 and a plus, next to the button.
void PrepareView::updateCertificate(int tickets, int certificates)
{
    const bool usedUp = tickets <= 0;
    for (const std::string& counter : _controls.counters) {
        picture(counter, usedUp ? "panels/arena/image016" : "panels/arena/image015");
        auto* number = widget<ui::DigitalGroup>(counter + ".value", 18.f, 24.f);
        // start() is given the number first, and the plus is added behind it.
        number->start(usedUp ? std::clamp(certificates, 0, MOST_SHOWN) : tickets);
        if (usedUp && certificates > MOST_SHOWN) number->add(ui::CindralImageFactory::createImage("commons/numbers/num_3_plus", 18, 24));
        get(counter + ".btnBuy")->setVisible(usedUp);
    }
}

// At zero or below the label is only hidden and keeps its old text.
void PrepareView::showCooldown(const std::string& label, int seconds)
{
    get(label)->setVisible(seconds > 0);
    if (seconds > 0) write(label, "(" + StringFormatting::formatDigit(seconds) + "秒后可挑战)");
}

// The button needs both the opponent's row, without which there is nobody to challenge, and a
// cooldown that has run out.
void PrepareView::showChallenge(const std::string& button, const OpponentVO& opponent, int cooldown)
{
    get(button)->setVisible(opponent.rankVO() && cooldown <= 0);
}

int64_t PrepareView::showHeads(const std::string& team, const OpponentVO::Heroes& heroes)
{
    int64_t power = 0;
    for (size_t i = 0; i < TEAM_SIZE; ++i) {
        // A list shorter than five counts as ending in empty slots, so their cells are updated
        // with null and do not keep the heads of an earlier team.
        const heroes::HeroVO* hero = i < heroes.size() ? heroes[i] : nullptr;
        // The controls count from 1: index 0 fills "hero01".
        widget<cells::HeadCell1>(text(team, ".hero0", i + 1))->updateHero(hero);
        if (hero) power += hero->power();
    }
    return power;
}

}
