/*
 * Holds what the draw screens share: the buttons, the currency strip, the win effect and the two
 * flags of a draw. begin() raises both flags. _awaiting falls with the reply, a failure or the
 * time-out, and the derived screen's animation then ends and lowers _playing, which lets the
 * buttons work again.
 */
#include "game/features/lottery/LotteryView.h"

#include "engine/base/Text.h"
#include "game/services/core/Core.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::lottery
{

using namespace engine;

static constexpr float EFFECT_REACH = 16; // points beyond each edge of the cell
static constexpr Milliseconds REPLY_TIMEOUT{10000};

void LotteryView::buildLottery(const std::string& layout, std::vector<PlayButton> buttons, std::initializer_list<Caption> prices)
{
    build(layout);
    _buttons = std::move(buttons);
    for (size_t i = 0; i < _buttons.size(); ++i)
        get<Button>(_buttons[i].name)->triggered.add(this, [this, i](Button&) {
            // Buttons are numbered from 1 in the order of `_buttons`, which is the number that
            // LotteryModel::buy expects.
            if (!_playing) signal.dispatch(ViewSignal::TYPE_BTN_GET, i + 1);
        });
    if (Core::isChannelSabrel)
        for (const Caption& price : prices) picture(price.box, price.sabrelPicture);
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press("diamond.btnPlus", ViewSignal::TYPE_BTN_DIAMOND);
}

void LotteryView::begin()
{
    _playing = _awaiting = true;
    // A timer left from the last draw would cut this wait short: if that draw began 8 seconds ago,
    // after only 2.
    stop(_timeout);
    _timeout = after(REPLY_TIMEOUT, [this] { _awaiting = false; });
}

void LotteryView::showCurrencies(BagVO& diamond, BagVO& ticket)
{
    widgets::rewardSlot(*get("diamond.icon"), false)->setVo(&diamond);
    widgets::rewardSlot(*get("item.icon"), false)->setVo(&ticket);
}

void LotteryView::updateWealthAndMaterial(double diamonds, int tickets)
{
    write("diamond.value", text(diamonds));
    write("item.value", StringFormatting::formatNumber2a(tickets));
    // With 3 tickets, a button that needs 1 has its dot and one that needs 5 has none.
    for (const PlayButton& button : _buttons) get(text(button.name, ".dot"))->setVisible(tickets >= button.tickets);
}

void LotteryView::showWin(Control& cell, const std::string& name, int64_t count)
{
    const Rect place = cell.areaIn(*this);
    auto* effect = make<ui::EffectMovieClip>(); // above the neighbours too
    effect->setTouchable(false);
    effect->move(place.x - EFFECT_REACH, place.y - EFFECT_REACH);
    // A cell 60 wide at x 100 gets an effect 92 wide at x 84.
    effect->setSize(place.width + 2 * EFFECT_REACH, place.height + 2 * EFFECT_REACH);
    // The effect listens to itself and leaves the screen once played, so nothing else has to keep
    // track of it.
    effect->signal.add(effect, [effect](int code, FrameClip*) {
        if (code == ui::EffectMovieClipSignal::TYPE_COMPLETED) effect->removeFromParent();
    });
    effect->setMovieClip("mix_2", false, 8);
    if (!name.empty()) signal.dispatch(ViewSignal::TYPE_SHOW_GET_ITEM, Record::map({{"name", name}, {"itemCount", count}}));
}

}
