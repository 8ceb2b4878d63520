/*
 * Shows two amounts of money and keeps them up to date. setData() puts a player's amounts there at
 * once and listens to that player's money; each later change reaches onMoney(), which makes the
 * number count.
 */
#include "game/features/mainui/MoneyInfo.h"

#include "engine/base/Text.h"
#include "game/features/mainui/MainUILayer.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::mainui
{

using namespace engine;

MoneyInfo::MoneyInfo(MainUILayer& screen)
    : _screen(screen),
      _coins{screen.get<Label>("moneyInfo.value1"), [](double value) { return StringFormatting::formatNumber2a(value, 2); }},
      _diamonds{screen.get<Label>("moneyInfo.value2"), [](double value) { return text(value); }}
{
    screen.press("moneyInfo.btnAdd1", MainUISignal::TYPE_BTN_BUY_COIN);
    screen.press("moneyInfo.btnAdd2", MainUISignal::TYPE_BTN_BUY_ZUAN_SHI);
}

void MoneyInfo::setData(player::PlayerVO* player)
{
    // Ends the listening to the former player first, or that player's changes would still move the
    // numbers.
    endCallbacks();
    if (!player) return;
    player->money->signal.add(this, &MoneyInfo::onMoney);
    _coins.show(player->money->sliverCoin());
    _diamonds.show(player->money->diamonds());
    if (tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE))
        _screen.get("moneyInfo.btnAdd2")->setVisible(false);
}

void MoneyInfo::onMoney(int code, const Payload& payload)
{
    const auto& money = *payload.as<MoneyVO>();
    if (code == VOSignal::TYPE_SLIVER_COIN) _coins.countTo(money.sliverCoin());
    if (code == VOSignal::TYPE_DIAMONDS) _diamonds.countTo(money.diamonds());
}

// Stops a count in progress, which would otherwise overwrite the new number at its next step.
void MoneyInfo::Amount::show(double value)
{
    stopTweens(*label);
    shown = value;
    label->setText(text(std::floor(value)));
}

void MoneyInfo::Amount::countTo(double value)
{
    stopTweens(*label);
    // The target comes before the start. `shown` follows each step, so a count from 40 to 100 that
    // is interrupted at 70 goes on from 70.
    ui::TweenMgr::tweenArray(*label, value, shown, [this](double now) {
        shown = now;
        label->setText(text(std::floor(now)));
    });
}

}
