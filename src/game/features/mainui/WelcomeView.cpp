/*
 * Shows the welcome dialog and, at a press of its start button, closes it and opens the guide
 * reward. The view only reports events; the mediator answers the first with particles and a
 * delayed guide arrow, and the press with start(), which undoes both.
 */
#include "game/features/mainui/WelcomeView.h"

#include "engine/display/ParticlePlayer.h"
#include "game/services/core/Core.h"
#include "game/services/resources/ParticlesModel.h"
#include "game/services/resources/ResMgr.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::mainui
{

using namespace engine;
using guide::GuideCmdSignal;
using ui::UILayerSignal;

void WelcomeView::addToStage()
{
    buildDialog("uiWelcome");
    setBackground(shade(.55f));
    press("btn204435", ViewSignal::TYPE_BTN_START);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void WelcomeView::showParticle(const ParticleStyle& style)
{
    resources::ResMgr::getResourceByIndex("commons/particles/particleFire", this, [this, style](const resources::ResPtr& res) {
        // Without a texture _particle stays null, which hideParticle() accepts.
        if (!res->texture) return;
        // The layer stays out of the layout and lets touches through, so the panel above keeps its
        // place and its button. The display tree owns it; _particle is only borrowed.
        auto layer = std::make_unique<Box>();
        layer->setInLayout(false);
        layer->setTouchable(false);
        _particle = layer->make<ParticlePlayer>(style, res->texture);
        _particle->move(Stage::WIDTH / 2, Stage::HEIGHT / 2);
        addBeneath(std::move(layer), container());
    });
}

void WelcomeView::hideParticle()
{
    // The parent is the layer made in showParticle(), so removing it takes the particles along.
    if (_particle) _particle->parent()->removeFromParent();
    _particle = nullptr;
}

void WelcomeMediator::onView(int code, const Payload&)
{
    if (code == ViewSignal::TYPE_BTN_START) return start();
    if (code != ViewSignal::TYPE_ADDED_TO_STAGE) return;
    if (!Core::isMobile) view->showParticle(resources::ParticlesModel::getParticle("firstEnter"));
    after(Milliseconds(100), [this] { _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_SHOW); });
}

void WelcomeMediator::start()
{
    view->hideParticle();
    _panels->close(UILayerSignal::TYPE_SHOW_WELCOME);
    _arrows->endWelcome();
    _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
    // The flag survives if a reward is already showing at this moment, before the panel is asked
    // for.
    if (!_reward->showing) Core::startGuide = false;
    _panels->open(UILayerSignal::TYPE_SHOW_GUIDE_REWARD); // the reward may still arrive; without one the dialog closes itself
}

}
