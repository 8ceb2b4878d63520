/*
 * Shows the bulletin board, a dialog with a title and a scrolling HTML text. addToStage builds the
 * controls and then announces itself; the update methods must wait for that, as they write into
 * those controls.
 */
#include "game/bulletin/BulletinBoardView.h"

#include "engine/controls/ScrollContainer.h"
#include "game/core/HTMLFormatting.h"
#include "game/ui/ControlFactory.h"

namespace game::bulletin
{

using namespace engine;

void BulletinBoardView::addToStage()
{
    buildDialog("uigonggao");
    auto* area = place<ScrollContainer>("scr194617");
    _content = area->add(ui::ControlFactory::labelFactory());
    _content->setWidth(area->width() - 8);
    _content->setWordWrap(true);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnOk", ViewSignal::TYPE_BTN_CLOSE);
    // Last, so that a listener may fill in title and content at once.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void BulletinBoardView::updateTitle(const std::string& text)
{
    write("lbl194709", text);
}

void BulletinBoardView::updateContent(const std::string& html)
{
    _content->setText(HTMLFormatting::spanNode(html, "f16_#19e119_ld6_fwb_tal_ls1"));
}

}
