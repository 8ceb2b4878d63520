/*
 * Builds the reward dialog and connects it to the reward model. The view turns button presses into
 * codes; the mediator answers them by claiming, closing or starting the guide, and draws the
 * dialog again when the model announces a change. A claim is sent only if the bag has room;
 * otherwise the dialog gives way to the lesson on clearing the bag.
 */
#include "game/toolkit/guide/GuideRewardView.h"

#include "engine/base/Text.h"
#include "game/mirror/bag/BagModel.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/HeroFace.h"

namespace game::guide
{

using namespace engine;

void GuideRewardView::addToStage()
{
    buildDialog("guide");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnGet", ViewSignal::TYPE_BTN_GET);
    press("btnGo", ViewSignal::TYPE_BTN_DO);
    _slots = {*container(), "item"};

    Control* card = get("skin");
    ui::ControlFactory::disposeBackground(*card);
    _hero = card->make<widgets::HeroFace>();
    // The smaller ratio makes the whole face fit: a face of 100 x 150 on a card of 200 x 225 is
    // scaled by 1.5, not 2.
    _hero->setScale(std::min(card->width() / _hero->width(), card->height() / _hero->height()));
    _hero->updateStar(5);
    _hero->updateQuality("words/words/heroQuality14");
    _hero->updateAwaken("words/words/awaken_v_9");

    _arrow = container()->make<ui::EffectMovieClip>();
    _arrow->setTouchable(false);
    // showInfo() places it by hand beside a button, so the layout must leave it alone.
    _arrow->setInLayout(false);
    // Comes last, as the mediator answers with showInfo(), which needs the slots, the face and the
    // arrow.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void GuideRewardView::showInfo(const tables::TBLActiveDetailVO& box, bool finished, bool missed)
{
    write("target", std::string(box.showProgress));
    _reward = {box.itemId, box.itemNum};
    _slots.show(_reward);
    // The seventh parameter picks the hero: 12 gives the picture number 1200 and the name number
    // 12.
    _hero->updateHead(text("bigFiles/skin_", int64_t(box.param[6]) * 100));
    _hero->updateName(text("words/words/heroName", box.param[6]));

    // Before the guide there is only btnGo; after it, btnClose and btnGet; after a refused claim,
    // btnClose and btnGo.
    const bool reached = finished && !missed;
    get("btnClose")->setVisible(finished);
    get("btnGet")->setVisible(reached);
    get("btnGo")->setVisible(!reached);
    const Control* button = get(reached ? "btnGet" : "btnGo");
    _arrow->setMovieClip("arrow_left");
    _arrow->move(button->x() + button->width() + 2, button->y() + (button->height() - 60) / 2);
}

void GuideRewardMediator::initialize()
{
    _signal->add(this, [this](int code, const Payload&) {
        // `missed` stays false here: the model clears the refusal before it sends this code, both
        // for a new offer and for a finished guide.
        if (code == GuideSignal::TYPE_GUIDE_REWARD_SHOWING_CHANGE) showReward();
    });
}

void GuideRewardMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        showReward(_model->hasMissed());
        return _commands->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
    case ViewSignal::TYPE_BTN_CLOSE: return close();
    case ViewSignal::TYPE_BTN_GET: return getReward();
    case ViewSignal::TYPE_BTN_DO:
        // Closed before the guide starts, so that the reopening below is not undone.
        close();
        _model->startGuide();
        if (!Core::startGuide) _panels->open(ui::UILayerSignal::TYPE_SHOW_GUIDE_REWARD); // no lesson is possible now: back to the dialog
    }
}

void GuideRewardMediator::showReward(bool missed)
{
    if (_model->showing)
        view->showInfo(*_model->showing, _model->guideHasFinished, missed);
    else
        close();
}

void GuideRewardMediator::getReward()
{
    // Checked before the request. The dialog must go first, as the lesson begins with an alert and
    // leads through the main screen.
    if (_bag->isFull()) {
        close();
        return _model->startCleanBagGuide();
    }
    // Copied now, since another reward may be on offer when the reply comes.
    const int box = _model->showing->id;
    // The reply goes to the model, as the dialog may have closed by then.
    _requests->send(network::GatewayReqSignal::TYPE_GUIDE_REWARD, {box},
                    {_model.get(), [model = _model.get(), box](const Record& reply) { model->getRewardReturn(reply, box); }});
}

void GuideRewardMediator::close()
{
    _panels->close(ui::UILayerSignal::TYPE_SHOW_GUIDE_REWARD);
}

}
