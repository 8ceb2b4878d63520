/*
 * Draws one VIP level's page and the player's progress, and turns button presses into view
 * signals. addToStage builds the controls that the show methods write to, so those must come after
 * it. Which level is on show is not kept here: the caller passes the level and its data each time,
 * and only the chosen tab is the view's own affair.
 */
#include "game/features/privileges/VIPView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/privileges/VipProgress.h"
#include "game/mirror/campaigns/ActivityDetailVO.h"
#include "game/mirror/gifts/GiftVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::privileges
{

using namespace engine;

// Shown where a level has no gift or package, in place of the previous page's reward.
static const RewardCells NOTHING;

VIPView::VIPView()
{
    _tabs.signal.add(this, [this](int, const Payload&) { showTab(); });
}

void VIPView::addToStage()
{
    build("vip");
    _explain = place<ScrollContainer>("scrExplainContainer");
    _benefits = _explain->add(ui::ControlFactory::labelFactory());
    // A fixed width with word wrap makes long benefits grow downwards, where the container can
    // scroll.
    _benefits->setWidth(_explain->width() - 8);
    _benefits->setWordWrap(true);
    _welfare = {*get("scrDailyWelfare.scrItemContainer"), "scrmask"};
    _package = {*get("scrSuperPackage.scrItemContainer"), "scrmask"};

    // Empties the group first, so that it holds just the buttons of this build.
    _tabs.clearAll();
    for (const char* tab : {"btnTabbar1", "btnTabbar2"}) _tabs.addButton(get<Button>(tab));
    _tabs.setSelected(0);
    // Called directly, so the boxes are right whether or not setSelected signals.
    showTab();

    press("btnLeft", ViewSignal::TYPE_BTN_ARROW_LEFT);
    press("btnRight", ViewSignal::TYPE_BTN_ARROW_RIGHT);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnRecharge", ViewSignal::TYPE_BTN_RECHARGE);
    press("btnGot", ViewSignal::TYPE_BTN_GET);
    press("btnBuy", ViewSignal::TYPE_BTN_BUY);
    // Must stay last: the mediator answers by drawing the progress and a level into the controls
    // made above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void VIPView::showTab()
{
    get("scrDailyWelfare")->setVisible(_tabs.getSelected() == 0);
    get("scrSuperPackage")->setVisible(_tabs.getSelected() == 1);
}

void VIPView::showProgress(const VipProgress& progress, bool recharge)
{
    write("scrVIPCurrLevel.lblVIPLevel", text(progress.level));
    write("lblVIPMoney", text(progress.missing));
    write("lblVIPNextLevel", text(progress.next));
    write("lblVIPMoneyProgress", progress.text());
    ui::ControlFactory::barIn(*get("scrProgressBarFill")).setValue(progress.share());
    get("btnRecharge")->setVisible(recharge);
}

void VIPView::showLevel(int level, const tables::TBLVIPDetailVO& row)
{
    write("scrTitleBkg.lblVIPLevel", text(level));
    _benefits->setText(HTMLFormatting::spanNode(row.desc, "f12_#ffffff_ld1_ls1"));
    // Back to the top, or a new level's text would open where the last one was scrolled to.
    _explain->setPosition({});
    // An empty name and "0" both mean no card; the frame's picture changes with it.
    const bool card = !row.picName.empty() && row.picName != "0";
    get("scrCard")->setVisible(card);
    if (card) picture("scrCard", std::string("bigFiles/") + row.picName);
    picture("scrFrame", card ? "bigFiles/skinFrame1" : "panels/vip/image002");
}

// At most one of the three marks shows: the limit on another level's page, the button on the own
// level, or the flag once claimed. Without a gift, none does.
void VIPView::showWelfare(int level, const gifts::GiftVO* gift, bool own, bool claimed)
{
    _welfare.show(gift ? gift->reward : NOTHING);
    write("lblVIPGotLimit", text("仅限VIP", level, "领取"));
    get("lblVIPGotLimit")->setVisible(gift && !own);
    get("btnGot")->setVisible(gift && own && !claimed);
    get("scrHasGotFlag")->setVisible(gift && own && claimed);
}

void VIPView::showPackage(const campaigns::ActivityDetailVO* box)
{
    _package.show(box ? box->reward : NOTHING);
    write("lblOriginalPrice", box ? text("原价: ", box->tbl->param[4], "钻") : "");
    // The price that VIPModel::buyPackage compares with the player's diamonds.
    write("lblPresentPrice", box ? text("现价: ", box->tbl->param[1], "钻") : "");
    get("btnBuy")->setVisible(box && !box->hasGot());
    get("scrHasBoughtFlag")->setVisible(box && box->hasGot());
}

}
