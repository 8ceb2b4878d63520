/*
 * Builds the dialog of the notice and then lets its title and HTML text be set, which works only
 * after addToStage() has made the controls.
 */
#include "game/features/bulletin/BulletinBoardView.h"

#include "engine/controls/ScrollContainer.h"
#include "engine/text/TextLayout.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/ControlFactory.h"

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
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void BulletinBoardView::updateTitle(const std::string& text)
{
    // A long title gets a smaller font, and if that is not enough a second line, so that it stays on its ribbon.
    auto* title = get<Label>("lbl194709");
    TextStyle style = title->format().style;
    const auto size = [&](float room) { return TextLayout(RichText::plain(text, style), room).size; };
    const Point usual = size(0);
    // Width grows about in step with the font: a title 500 wide at size 30 on a ribbon of 400 gets
    // size 24. Below 12 it does not go, so a very long title is still too wide and wraps.
    if (usual.x > title->width()) style.size = std::max(12.f, std::floor(style.size * title->width() / usual.x));
    title->setFormat(style);
    title->setWordWrap(true);
    // size() reads the style by reference, so this call measures the new font. Half the difference
    // in height keeps the text centred where the usual line would be; a block taller than that
    // line gives a negative value and starts higher.
    title->setPadding({.top = (usual.y - size(title->width()).y) / 2});
    title->setText(text);
}

void BulletinBoardView::updateContent(const std::string& html)
{
    _content->setText(HTMLFormatting::spanNode(html, "f16_#19e119_ld6_fwb_tal_ls1"));
}

}
