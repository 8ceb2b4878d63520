/*
 * Lets the player try on head icons before the server is told. One handler serves the view, the
 * player and the session. pick() writes the icon into the player's record and keeps the earlier
 * one in _iconBefore, which also marks that a choice is waiting. sendChoice() turns the waiting
 * choice into a request, while destroy() undoes it if it is still there.
 */
#include "game/features/character/PlayerHeadMediator.h"

#include "engine/base/Text.h"
#include "engine/io/Clipboard.h"
#include "game/features/character/HeadPicker.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::character
{

using namespace engine;

void PlayerHeadMediator::initialize()
{
    view->signal.add(this, &PlayerHeadMediator::onNews);
    _player->signal.add(this, &PlayerHeadMediator::onNews);
    _session->add(this, &PlayerHeadMediator::onNews);
}

void PlayerHeadMediator::destroy()
{
    // Taken off before the icon is put back, so that this change no longer reaches onNews() and
    // the view.
    _player->signal.removeAll(this);
    if (_iconBefore) _player->headIcon = *_iconBefore;
}

int PlayerHeadMediator::shownIcon() const
{
    constexpr int FIRST = 1100; // for a player who never chose one
    // A stored icon of 0 means none was chosen, and 1100 is shown instead. The record itself keeps
    // its 0.
    return _player->headIcon() ? _player->headIcon() : FIRST;
}

void PlayerHeadMediator::onNews(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->setPlayerName(_player->name());
        view->setUID(Core::params.uid());
        view->setPlayerHead(shownIcon());
        view->picker().setPlayerHeadList(_player->headList, shownIcon());
        break;
    case VOSignal::TYPE_NAME: view->setPlayerName(_player->name()); break;
    case VOSignal::TYPE_PLAYER_HEAD_ICON: view->setPlayerHead(shownIcon()); break;
    case network::SessionSignal::TYPE_LOGOUT: _iconBefore.reset(); break; // or destroy() would write the icon into the cleared record
    case ViewSignal::TYPE_BTN_COPY:
        Clipboard::setText(Core::params.uid());
        _flyWords->toast("已经复制到剪切板");
        break;
    case ViewSignal::TYPE_BTN_CHANGE: _panels->open(ui::UILayerSignal::TYPE_SHOW_CHANGE_NAME); break;
    case ViewSignal::TYPE_BTN_GET: pick(payload.integer()); break;
    // Sending must come before closing: it empties _iconBefore, and otherwise destroy() would take
    // the choice back.
    case ViewSignal::TYPE_BTN_CONTINUE: sendChoice(); [[fallthrough]];
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_PLAYER_HEAD); break;
    }
}

void PlayerHeadMediator::pick(int id)
{
    const auto row = _icons->getVOByID(id);
    if (!row) return;
    if (!view->picker().isLocked(id)) {
        // Only the first pick is remembered. From 1100 to 1103 and on to 1105, the icon to return
        // to remains 1100.
        if (!_iconBefore) _iconBefore = _player->headIcon();
        _player->headIcon = id;
        return;
    }
    // A locked icon may need both a level and a skin, and then both messages appear.
    if (row->needLevel) _flyWords->toast(text("达到Lv.", row->needLevel, "可解锁头像"));
    if (!row->needSkinId) return;
    if (const auto skin = _skins->getItem(row->needSkinId)) _flyWords->toast(text("解锁皮肤【", skin->name, "】后可解锁头像"));
}

void PlayerHeadMediator::sendChoice()
{
    // Emptied whether or not a request follows, so the choice counts as settled from here on.
    const auto before = std::exchange(_iconBefore, {});
    // Nothing is sent if the player picked nothing or went back to the icon in use before.
    if (before && *before != _player->headIcon())
        _requests->send(network::GatewayReqSignal::TYPE_PLAYER_CHANGE_HEAD_ICON, {_player->headIcon()}, {},
                        Record::list({*before, _player->headIcon()}));
}

}
