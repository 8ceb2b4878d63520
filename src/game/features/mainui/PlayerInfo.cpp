/*
 * Fills the player's corner of the main screen and keeps it current. setData() writes everything
 * once and then listens to the player; onPlayer() redraws only the piece that a change concerns.
 * The show methods read from _player and need it to be set.
 */
#include "game/features/mainui/PlayerInfo.h"

#include "engine/base/Text.h"
#include "game/features/mainui/MainUILayer.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"

namespace game::mainui
{

using namespace engine;

static constexpr const char* DIGITS = "num_5_";

// Digits in place of the box's picture in the layout; they take as much width as the number needs.
static ui::DigitalGroup* digits(Control* box)
{
    // The picture in the layout only marks the place, so it goes before the digits are made in the
    // same box.
    ui::ControlFactory::disposeBackground(*box);
    return box->make<ui::DigitalGroup>(13, 21);
}

PlayerInfo::PlayerInfo(MainUILayer& screen)
    : _screen(screen),
      _power(digits(screen.get("playerInfo.powerValue"))),
      _vip(digits(screen.get("playerInfo.btnVip.vipLevel"))),
      _vipButton(screen.get<Button>("playerInfo.btnVip"))
{
    screen.get<Box>("playerInfo.btnVip.vipLevel")->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    screen.press("playerInfo.btnPlayer", MainUISignal::TYPE_BTN_PLAYER_HEAD);
    screen.press("playerInfo.btnVip", MainUISignal::TYPE_BTN_VIP);
}

void PlayerInfo::setData(player::PlayerVO* player)
{
    // Must come before _player changes: with null, onPlayer() would otherwise still be called and
    // read through it.
    endCallbacks();
    _player = player;
    if (!player) return;
    // The player's experience and VIP objects have signals of their own, so one handler listens to
    // all three and tells the changes apart by code.
    for (VOBase* part : {static_cast<VOBase*>(player), static_cast<VOBase*>(&player->expValue), static_cast<VOBase*>(player->vip.get())})
        part->signal.add(this, &PlayerInfo::onPlayer);
    showName();
    showLevel();
    showVip();
    showHead();
    // A new player's power is set with start(), while a later change in onPlayer() uses countTo().
    _power->start(double(player->power()), DIGITS);
}

void PlayerInfo::onPlayer(int code, const Payload&)
{
    switch (code) {
    case VOSignal::TYPE_NAME: return showName();
    case VOSignal::TYPE_LEVEL:
    case VOSignal::TYPE_PEAK_LEVEL: return showLevel();
    case VOSignal::TYPE_VIP: return showVip();
    case VOSignal::TYPE_POWER: return _power->countTo(double(_player->power()), DIGITS);
    case VOSignal::TYPE_PLAYER_HEAD_ICON: return showHead();
    }
}

void PlayerInfo::showName()
{
    _screen.write("playerInfo.playerName", _player->name());
}

void PlayerInfo::showLevel()
{
    _screen.write("playerInfo.playerLevel", _player->expValue.strLevel());
}

void PlayerInfo::showVip()
{
    const int level = _player->vip->vip(); // below 0 while it is not known
    // An unknown level gives an empty text, so no digits stand there, whereas level 0 is written
    // as 0.
    _vip->updateDigital(level < 0 ? "" : text(level), ui::DigitalGroup::NONE, DIGITS);
}

void PlayerInfo::showHead()
{
    // An icon of 0 means none is chosen, and picture head1100 takes its place.
    const int icon = _player->headIcon();
    _screen.picture("playerInfo.playerPic", text("panels/playerHead/head", icon ? icon : 1100));
}

}
