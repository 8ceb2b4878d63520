/*
 * Builds the skin tab and draws what it is given; taps leave as codes, and the choice of skin and
 * page is kept elsewhere. updateSkinList fills the cells, which showPage then marks, so the list
 * comes first when the profession changes. Cells are reused from one profession to the next.
 */
#include "game/features/character/SkinView.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/character/SkinInfo.h"
#include "game/features/character/SkinListCell.h"
#include "game/features/character/SkinUpgrade.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"
#include "game/toolkit/widgets/ProfessionBar.h"
#include "game/toolkit/widgets/helpText.h"
#include "game/toolkit/widgets/onTap.h"

namespace game::character
{

using namespace engine;

void SkinView::addToStage()
{
    build("uiplayer_skin");
    _professions = make<widgets::ProfessionBar>(*container(), signal, "btn");
    _card = place<widgets::PlayerSkinFrame>("skinPic");
    tips<ui::DescTips>("tips", widgets::helpText(69));
    for (int page = INFO; page <= AWAKEN; ++page) {
        // Pages count from 0 and tabs from 1, so AWAKEN, which is 3, belongs to tab4.
        auto* tab = get<Button>(text("tab", page + 1));
        _tabs.addButton(tab);
        _dots[size_t(page)] = widgets::RedDot::on(*tab);
    }
    _tabs.signal.add(this, [this](int, const Payload&) { signal.dispatch(ViewSignal::TYPE_TABBAR_CHANGE, _tabs.getSelected()); });
    _list = place<ScrollContainer>("skinList.blank");
    _list->setLayout({.kind = Layout::COLUMN, .gap = 5, .align = Align::CENTRE});
    // Pointers left from an earlier build would make updateSkinList reuse those cells instead of
    // making new ones in this list.
    _cells.clear();
    _info = make<SkinInfo>(*get("skinInfo"), signal);
    _upgrade = make<SkinUpgrade>(*get("upgradeInfo"), signal);
    // Comes last, because the answer to it already uses the widgets made above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void SkinView::updateSkinList(const std::vector<Listed>& skins)
{
    while (_cells.size() < skins.size()) {
        auto* cell = _cells.emplace_back(_list->make<SkinListCell>());
        // The skin is read at the tap, not captured, since the same cell may show another skin by
        // then.
        widgets::onTap(*cell, this, [this, cell] { signal.dispatch(ViewSignal::TYPE_SELECT_CHANGE, cell->vo()); });
    }
    for (size_t i = 0; i < _cells.size(); ++i) {
        // Listed() holds two null pointers, which go to the cells left over: after six skins, a
        // list of four gives nulls to the fifth and sixth.
        const auto [skin, canRise] = i < skins.size() ? skins[i] : Listed();
        _cells[i]->updateData(skin, canRise);
    }
    _list->setPosition({});
}

void SkinView::showPage(Page page, const player::PlayerSkinDataVO* skin, int wornId)
{
    _tabs.setSelected(page);
    get("skinInfo")->setVisible(skin && page == INFO);
    get("upgradeInfo")->setVisible(skin && page != INFO);
    // Done before the null test, so the marks are brought up to date even when no skin is shown.
    for (SkinListCell* cell : _cells) cell->updateMarks(skin, wornId);
    if (!skin) return;
    switch (page) {
    case INFO: _info->updateData(*skin, wornId); break;
    case STAR: _upgrade->showShengXing(*skin); break;
    case QUALITY: _upgrade->showJinJie(*skin); break;
    case AWAKEN: _upgrade->showJueXing(*skin); break;
    }
}

void SkinView::updateSkinDot(const hints::SkinFlags* shown)
{
    _dots[STAR]->follow(shown ? &shown->star : nullptr);
    _dots[QUALITY]->follow(shown ? &shown->quality : nullptr);
    _dots[AWAKEN]->follow(shown ? &shown->awaken : nullptr);
}

void SkinView::showUpgradeSuccess(const player::PlayerSkinDataVO* of)
{
    _upgrade->showUpgradeSuccess(of);
}

}
