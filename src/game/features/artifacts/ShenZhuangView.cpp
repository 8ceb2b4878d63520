/*
 * Builds the panel with its two tabs, opens the artifacts first, and ties each tab's red dot to
 * its hint.
 */
#include "game/features/artifacts/ShenZhuangView.h"

#include "game/mirror/hints/GuideArtifactModel.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/RedDot.h"

namespace game::artifacts
{

void ShenZhuangView::addToStage()
{
    build("shenzhuang");
    host(ui::UILayerSignal::TYPE_SHOW_ARTIFACT, {{"ARTIFACT", "btn1", UNGUIDED}, {"MAGICBOOK", "btn2", UNGUIDED}}, "background");
    showPage("ARTIFACT");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    // Raised after `host`, since the mediator answers by asking for the dots under the page names
    // given there.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void ShenZhuangMediator::onView(int code, const engine::Payload&)
{
    if (code == ViewSignal::TYPE_BTN_CLOSE) _panels->close(ui::UILayerSignal::TYPE_SHOW_ARTIFACT);
    if (code != ViewSignal::TYPE_ADDED_TO_STAGE) return;
    view->dot("ARTIFACT").follow(&_hints->canArtifact);
    view->dot("MAGICBOOK").follow(&_hints->canMagicBook);
}

}
