/*
 * Turns one request of FlyWordSignal into a FlyWordView and hands it to the tween that suits its
 * type. execute() picks the container and gives the request object back to the pool once show()
 * has placed and filled the view. The view stays until the tween calls `done`. Lines for the
 * middle of the stage also call back FlyWordModel::flyStart(), which keeps its queue moving.
 */
#include "game/toolkit/ui/FlyWordCmd.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "engine/display/Stage.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::ui
{

using namespace engine;
using S = FlyWordSignal;

FlyWordView::FlyWordView()
{
    setTouchable(false);
}

void FlyWordView::setNumber(Kind kind, double value)
{
    const bool minus = kind == TYPE_MINUS;
    make<DigitalGroup>(13, 21)->updateDigital(text(value), minus ? DigitalGroup::MINUS : DigitalGroup::PLUS, minus ? "num_4_" : "num_5_");
}

void FlyWordView::setFlyWordNew(const std::string& html)
{
    // The text alone decides the size, not the image behind it.
    setBackground(CindralImageFactory::createScale9Image("commons/others/bg20", {}, 1, 1));
    setLayout({.kind = Layout::ROW, .padding = {12, 6, 12, 6}, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    add(ControlFactory::labelFactory(html));
}

void FlyWordCmd::execute()
{
    Container* parent = _signal->parent ? _signal->parent.get() : _model->flyView.get();
    // Cleared before the first return, so that a request which shows nothing still uses up the
    // parent.
    _signal->parent = nullptr;
    if (_signal->type == S::TYPE_SKILL_NAME) return;
    auto* word = _signal->obj.as<FlyWordVO>();
    if (!word) return;
    // Without a container no tween will ask for the next line. The model must then forget its
    // queue, or it would count as running and start() would do nothing from then on.
    if (parent)
        show(*word, _signal->type, *parent->make<FlyWordView>());
    else if (_signal->type == S::TYPE_SCREEN_MIDDLE)
        _model->forgetLines();
    ObjectPoolMgr::inst().returnObj(*word);
}

void FlyWordCmd::show(const FlyWordVO& word, int type, FlyWordView& view)
{
    // The callbacks outlive this call, so they hold the view or the model but not `word`, which
    // goes back to the pool right after.
    const auto done = [&view] { view.removeFromParent(); };
    switch (type) {
    case S::TYPE_NUMBER_MINUS:
        view.move(float(word.globalX), float(word.globalY));
        view.setNumber(FlyWordView::TYPE_MINUS, word.target.number());
        return TweenMgr::flyWordMinus(view, done);
    case S::TYPE_NUMBER_ADD:
        view.move(float(word.globalX), float(word.globalY));
        view.setNumber(FlyWordView::TYPE_PLUS, word.target.number());
        return TweenMgr::flyWordPlus(view, done);
    case S::TYPE_FLY_AT_MOUSE:
        view.move(0.5f * Stage::WIDTH, 0.45f * Stage::HEIGHT); // the middle: flyAtMouse() moves it left by half its width
        view.setFlyWordNew(HTMLFormatting::spanNode(word.content, "f18_#1eff00_fwb"));
        return TweenMgr::flyAtMouse(view, done);
    case S::TYPE_SCREEN_MIDDLE:
        view.move(0.4f * Stage::WIDTH, 460);
        view.setFlyWordNew(word.content);
        return TweenMgr::flyEquipChangeAdd(
            view, 0.2, [model = _model.get()] { model->flyStart(); }, done);
    case S::TYPE_FLY_WORD:
        if (const auto* from = word.target.as<DisplayObject>()) {
            // A point in the object's own coordinates, its half height rounded down: an object of
            // 100 by 41 gives (30, 20), which toStage() converts.
            const Point at = from->toStage({0.3f * from->width(), float(int(from->height()) >> 1)});
            view.move(at.x, at.y);
        }
        view.setFlyWordNew(HTMLFormatting::spanNode(word.content, "f14_#00ff00"));
        return TweenMgr::flyWordNew(view, done);
    // No tween will run for another type, so the empty view is taken away at once.
    default: done();
    }
}

}
