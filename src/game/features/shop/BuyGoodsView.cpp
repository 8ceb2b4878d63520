/*
 * Draws the purchase dialog for whichever goods it was given, whose layout name selects the
 * document. It holds no counts: the mediator pushes the next offer through updateData() and each
 * finished purchase through updateResult(). Both need the controls that addToStage() builds.
 */
#include "game/features/shop/BuyGoodsView.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/display/Image.h"
#include "game/features/shop/BuyResultCell.h"
#include "game/services/core/StringFormatting.h"

namespace game::shop
{

using namespace engine;

void BuyGoodsView::addToStage()
{
    buildDialog(goods.layout);
    setBackground(shade(0.75f));
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnUse", ViewSignal::TYPE_BTN_GET);
    get("scrBaoJi")->setVisible(false);
    _results = place<ScrollContainer>("scrOutput");
    _results->setLayout({.kind = Layout::COLUMN, .valign = VAlign::BOTTOM});
    // Comes after _results is set, because the mediator starts to push data on this signal.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void BuyGoodsView::updateData(int used, int allowance, const std::optional<Goods::Price>& next)
{
    write("lblNum", text(used, "/", allowance));
    // No next price empties the three labels, so that the last offer does not stay on show.
    write("lblZuanShi", next ? text(next->costGold) : "");
    write("lblSkillPoint", next ? text(next->amount) : "");
    write("lblBaoJi", next ? StringFormatting::formatPercentage(next->bangRate) : "");
}

void BuyGoodsView::updateResult(const Goods::Price& price, int times)
{
    constexpr size_t MOST = 16;
    // Not each layout has this control, hence the test.
    if (has("nothing")) get("nothing")->setVisible(false);
    get("scrBaoJi")->setVisible(times > 1);
    if (BuyResultCell::hasMark(times)) picture("scrBaoJi", text("words/newwords/img_baojix", times));
    _results->make<BuyResultCell>(price.costGold, int64_t(price.amount) * times, goods.icon, times);
    // The oldest row goes first: the 17th purchase removes the first, and 16 remain.
    if (_results->count() > MOST) _results->remove(_results->child(0));
    _results->scrollToEnd();
}

}
