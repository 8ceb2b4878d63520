/*
 * Turns the view's codes into changes of the shown profession, skin and page, and redraws from
 * that state. A chosen profession refills the list and selects its first skin; a chosen skin goes
 * through showSkin, which ends in showPage. Codes not claimed in onView are upgrade or wear
 * buttons and become server requests. Nothing in the skin is altered here: the page follows once
 * the model's signals reach onChange. showProfession has to run before showPage, which reads the
 * skins it sets.
 */
#include "game/features/character/SkinMediator.h"

#include "engine/base/Text.h"
#include "engine/display/TapFilter.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"
#include "game/toolkit/widgets/ProfessionBar.h"

namespace game::character
{

using namespace engine;
using network::GatewayReqSignal;
using player::PlayerSkinDataVO;

void SkinMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->professions().showInUse();
        // The return type is spelled out because a lambda would otherwise deduce a plain Flag and
        // hand back a copy instead of the flag in the hints.
        view->professions().followFlags([this](int profession) -> const Flag& { return _hints->skinsOf(profession); });
        break;
    case ViewSignal::TYPE_CHANGE_SHOW_SKIN: showProfession(payload.integer()); break;
    case ViewSignal::TYPE_SELECT_CHANGE: showSkin(payload.as<PlayerSkinDataVO>()); break;
    case ViewSignal::TYPE_TABBAR_CHANGE: onTab(SkinView::Page(payload.integer())); break;
    case ViewSignal::TYPE_VIEW_BTN_UNLOCK: showPage(SkinView::STAR); break;
    default:
        // Without a shown skin the press is dropped, so onAction can take a reference.
        if (_shown) onAction(code, *_shown);
    }
}

void SkinMediator::showProfession(int profession)
{
    // Leaves the old profession's signal first; otherwise its changes would go on redrawing a page
    // that shows another one.
    if (_skins) _skins->signal.remove(this, &SkinMediator::onChange);
    _skins = _model->holder(profession);
    _skins->signal.add(this, &SkinMediator::onChange);

    std::vector<SkinView::Listed> listed;
    // The limit counts the entries looked at, not those listed: if one of the first ten has not
    // opened yet, nine are listed.
    for (size_t i = 0; i < std::min(_skins->skinList.size(), SkinView::MOST_SKINS); ++i) {
        PlayerSkinDataVO& skin = *_skins->skinList[i];
        if (skin.skinName->openTime <= _player->logon->openTime()) listed.push_back({&skin, &_hints->skin(skin.skinInfo()->skinid).any});
    }
    view->updateSkinList(listed);
    view->card().updateProp(_player->profession(profession));
    // Set before showSkin, which draws whatever page is in _page. An empty list passes null and so
    // clears the previous skin.
    _page = SkinView::INFO;
    showSkin(listed.empty() ? nullptr : listed.front().skin);
}

void SkinMediator::showSkin(PlayerSkinDataVO* skin)
{
    if (_shown) _shown->signal.remove(this, &SkinMediator::onChange);
    _shown = skin;
    if (skin) skin->signal.add(this, &SkinMediator::onChange);
    view->card().updateData(skin);
    view->updateSkinDot(skin ? &_hints->skin(skin->skinInfo()->skinid) : nullptr);
    // The page stays the same from skin to skin, except that awakening gives way to INFO when the
    // new skin lacks the stars. canAwaken reads _shown, so this has to come after the assignment
    // above.
    showPage(_page == SkinView::AWAKEN && !canAwaken() ? SkinView::INFO : _page);
}

void SkinMediator::showPage(SkinView::Page page)
{
    _page = page;
    view->showPage(page, _shown.get(), _skins->currUsing());
}

// Serves both the profession's signal and the shown skin's. Codes not named here cause no redraw.
void SkinMediator::onChange(int code, const Payload&)
{
    switch (code) {
    case VOSignal::TYPE_SKIN_STAR_CHANGE:
    case VOSignal::TYPE_SKIN_AWAKEN_CHANGE:
        dropQuickTaps(); // the next star has another price
        [[fallthrough]];
    case VOSignal::TYPE_SKIN_USE_SKIN_CHANGE:
    case VOSignal::TYPE_SKIN_QUALITY_CHANGE: showPage(_page); break;
    }
}

bool SkinMediator::canAwaken() const
{
    return _shown && _shown->skinInfo()->star() >= player::SkinInfoVO::STARS;
}

void SkinMediator::onTab(SkinView::Page page)
{
    // The tab group has already moved to the tapped tab by now. Drawing the old page again also
    // selects its tab, which undoes the move.
    const bool refused = page == SkinView::AWAKEN && !canAwaken();
    showPage(refused ? _page : page);
    if (refused) AlertMsg::show("皮肤达到7星后才能觉醒！");
    if (page == SkinView::STAR || page == SkinView::QUALITY) report();
}

void SkinMediator::onAction(int code, PlayerSkinDataVO& skin)
{
    const int id = skin.skinInfo()->skinid;
    const bool active = skin.skinInfo()->star() > 0;
    // The answer comes later, when another skin may be shown or this one gone. The weak reference
    // keeps the effect tied to the skin that was raised, and gives null if it no longer exists.
    const GatewayReqSignal::Answer success{this, [this, raised = Weak(&skin)](const Record&) { view->showUpgradeSuccess(raised.get()); }};
    switch (code) {
    case ViewSignal::TYPE_VIEW_BTN_USE_SKIN:
        if (active)
            _requests->send(GatewayReqSignal::TYPE_PLAYER_SKIN_USE_SKIN, {id});
        else
            _flyWords->toast("皮肤尚未激活，无法使用！");
        break;
    case ViewSignal::TYPE_BTN_JI_HUO:
        // Only activation has a VIP condition: with a limit of 3, a player at VIP 2 gets the toast
        // and nothing is sent. Past it, activation, stars and awakening share one request and one
        // material.
        if (_player->vip->vip() < skin.skinTBL->vipLimit) return _flyWords->toast(text("达到VIP", skin.skinTBL->vipLimit, "可激活"));
        [[fallthrough]];
    case ViewSignal::TYPE_BTN_SHENG_XING:
    case ViewSignal::TYPE_BTN_JUE_XING:
        if (holds(skin.starItem(), skin.skinTBL->itemNum)) _requests->send(GatewayReqSignal::TYPE_PLAYER_SKIN_SHENG_XING, {id}, success);
        report();
        break;
    case ViewSignal::TYPE_BTN_JIN_JIE:
        // Material is tested before activation, so a player who lacks both is told only about the
        // material.
        if (holds(skin.qualityItem(), skin.growUpVO()->tblBase->itemNum)) {
            if (active)
                _requests->send(GatewayReqSignal::TYPE_PLAYER_SKIN_UPGRADE_QUALITY, {skin.growUpVO()->growUpId}, success);
            else
                _flyWords->toast("皮肤尚未激活，无法进阶！");
        }
        report();
        break;
    }
}

bool SkinMediator::holds(const BagVO* material, int count)
{
    // The qualifier is needed: a bare holds would find this method and call itself without end.
    const bool enough = game::holds(material, count);
    if (!enough) _flyWords->toast("道具不足,无法完成操作！");
    return enough;
}

void SkinMediator::report()
{
    _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
