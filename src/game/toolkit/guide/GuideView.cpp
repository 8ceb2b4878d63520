#include "game/toolkit/guide/GuideView.h"

#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/Panels.h"

namespace game::guide
{

using namespace engine;

static constexpr int TRIES = 5; // after the first

void GuideView::initialize()
{
    _dimmed = make<Container>();
    _arrow = make<ui::EffectMovieClip>();
    _arrow->setTouchable(false);
}

void GuideView::addToStage()
{
    stage()->touched.add(this, &GuideView::onTouch); // on the stage, as touches in the hole do not reach the overlay
}

// Once the control has been touched, the step has to be completed within AFTER_TOUCH. The control receives the touch first: if that has
// completed the step already, another timer runs. A touch that began on the overlay, before the step was shown, presses nothing.
void GuideView::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::BEGAN) _finger = touch.id;
    const bool onControl = _hole.contains(touch.on(*this)) && !holds(touch.target);
    if (!touch.released() || _timer || !_cover || !onControl) return;
    _timer = after(AFTER_TOUCH, &GuideView::giveUp);
}

void GuideView::giveUp()
{
    stop(_timer);
    signal.dispatch(ViewSignal::TYPE_GUIDE_NOT_FOUND_CTRL);
}

Control* GuideView::find(const GuideArrowStepVO& step) const
{
    for (std::string_view rest = step.uiControl; !rest.empty();) {
        const size_t bar = std::min(rest.find('|'), rest.size());
        if (Control* found = _aide.getControlByName(step.uiName, rest.substr(0, bar), step.condition)) return found;
        rest.remove_prefix(std::min(bar + 1, rest.size()));
    }
    return nullptr;
}

void GuideView::showOneStep(const GuideArrowStepVO& step)
{
    stop(_timer);
    const bool alertInTheWay = step.uiName != "alert" && _aide.getControlByName("alert", "ok", {});
    if (alertInTheWay) return clearShow(); // AlertMsgMediator reports the answer to the tutorial, which then goes on
    if (Control* control = find(step)) return show(*control, step);
    _tries = TRIES;
    _timer = every(Milliseconds(200), [this, step] { retry(step); });
}

void GuideView::retry(const GuideArrowStepVO& step)
{
    Control* control = find(step);
    if (!control && --_tries > 0) return;
    stop(_timer);
    if (control)
        show(*control, step);
    else
        giveUp();
}

void GuideView::show(Control& control, const GuideArrowStepVO& step)
{
    if (!control.visible() || !control.enabled()) return giveUp();
    for (Container* holder = control.parent(); holder; holder = holder->parent())
        if (auto* screen = dynamic_cast<ui::UILayerScreen*>(holder)) {
            screen->adjustForm(control.name(), control);
            break;
        }
    stage()->layOut();
    const Rect area = control.areaIn(*this);
    const float inset = step.uiControl == "btnBuilding2" ? 50 : 0; // a large building, of which the middle is enough
    _hole = Rect{area.x + inset, area.y + inset, area.width - 2 * inset, area.height - 2 * inset}.cut(stage()->area());
    if (_hole.empty()) return giveUp(); // no finger can reach it
    _dimmed->removeAll();
    dim(_hole);
    _cover = _dimmed->make<Quad>(area.width, area.height, 0);
    _cover->move(area.x, area.y);
    _cover->setVisible(false);
    for (size_t i = 0; i < _dimmed->count(); ++i) _dimmed->child(i)->setAlpha(.3f);
    point(area, step.posArrow);
}

void GuideView::dim(const Rect& hole)
{
    const float right = hole.right(), bottom = hole.bottom();
    for (const Rect& r : {Rect{0, 0, hole.x, Stage::HEIGHT}, Rect{hole.x, 0, hole.width, hole.y},
                          Rect{hole.x, bottom, hole.width, Stage::HEIGHT - bottom}, Rect{right, 0, Stage::WIDTH - right, Stage::HEIGHT}})
        if (r.width > 0 && r.height > 0) _dimmed->make<Quad>(r.width, r.height, 0)->move(r.x, r.y);
}

// The clips are 60 across and 80 long, and stand 2 off the control.
void GuideView::point(const Rect& at, Arrow arrow)
{
    const float middle = at.x + (at.width - 60) / 2, centre = at.y + (at.height - 60) / 2;
    const auto place = [this](const char* clip, float x, float y) {
        _arrow->setMovieClip(clip);
        _arrow->move(x, y);
    };
    switch (arrow) {
    case ABOVE: place("arrow_down", middle, at.y - 82); break;
    case BELOW: place("arrow__up", middle, at.bottom() + 2); break;
    case LEFT: place("arrow_right", at.x - 82, centre); break;
    case RIGHT: place("arrow_left", at.right() + 2, centre); break;
    }
}

void GuideView::waitingShow(bool leads)
{
    stop(_timer);
    _arrow->stop();
    if (!_cover && leads) { // without a cover, a quick tap could press something before the next step shows
        _cover = _dimmed->make<Quad>(Stage::WIDTH, Stage::HEIGHT, 0);
        _cover->setAlpha(0);
    }
    if (!_cover) return;
    _cover->setVisible(true);
    _timer = after(WHILE_WAITING, &GuideView::giveUp);
    stage()->takeTouch(_finger, nullptr); // the step is done: the finger that is still down must press nothing more
}

void GuideView::clearShow()
{
    stop(_timer);
    _dimmed->removeAll();
    _cover = nullptr;
    _arrow->stop();
}

void GuideMediator::initialize()
{
    _signal->add(this, &GuideMediator::onGuide);
    view->signal.add(this, [this](int code, const Payload&) {
        if (code == ViewSignal::TYPE_GUIDE_NOT_FOUND_CTRL) _commands->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    });
}

void GuideMediator::onGuide(int code, const Payload&)
{
    switch (code) {
    case GuideSignal::TYPE_GUIDE_ARROW_DO_ONE_STEP: return view->showOneStep(*_model->currStepVO());
    case GuideSignal::TYPE_GUIDE_ARROW_DO_WAITING: return view->waitingShow(_model->currStepVO());
    case GuideSignal::TYPE_GUIDE_ARROW_HIDE: return view->clearShow();
    }
}

}
