/*
 * Moves a tip between the shelf of its TipsPtr and the tips layer, which is how it closes and
 * opens. setData() connects the target, whose touches lead to open() or to TipsMgr::removeTips().
 * While the tip is on the stage, listeners there watch the target leave and the Ctrl keys. Changes
 * of data and of Ctrl go out through the tip's signal.
 */
#include "game/toolkit/ui/TipsBase.h"

#include "engine/controls/Button.h"
#include "engine/display/Stage.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/TipsMgr.h"

namespace game::ui
{

using namespace engine;

TipsBase::TipsBase()
{
    setTouchedAsOne(true);
    touched.add(this, &TipsBase::onTouch);
}

TipsPtr::TipsPtr(std::unique_ptr<TipsBase> tip) : _shelf(std::make_unique<Container>())
{
    // The tip keeps a plain pointer to the shelf for putBack(). The shelf is on the heap, so its
    // address stays the same when the TipsPtr is moved.
    tip->_shelf = _shelf.get();
    _tip = _shelf->add(std::move(tip));
}

TipsPtr& TipsPtr::operator=(TipsPtr&& other) noexcept
{
    reset();
    _shelf = std::move(other._shelf);
    _tip = std::exchange(other._tip, {});
    return *this;
}

void TipsPtr::reset()
{
    // An open tip is not on the shelf, so ending the shelf alone would leave it in the tips layer.
    if (TipsBase* tip = std::exchange(_tip, {}).get()) tip->removeFromParent();
    _shelf.reset();
}

void TipsBase::putBack()
{
    _shelf->add(parent()->take(this));
}

void TipsBase::setTarget(DisplayObject* target)
{
    // setData() connects only the target it finds, so a new target reacts only after the next
    // setData().
    if (_target) _target->touched.remove(this, &TipsBase::onTarget);
    _target = target;
}

void TipsBase::setData(const Payload& data)
{
    _data = data;
    const bool there = data.isObject() || !data.isNothing();
    if (_target && there) _target->touched.add(this, &TipsBase::onTarget);
    if (_target && !there) {
        _target->touched.remove(this, &TipsBase::onTarget);
        TipsMgr::removeTips(*this);
    }
    signal.dispatch(ViewSignal::TYPE_DATA_CHANGE, data);
}

void TipsBase::renew()
{
    setData({});
}

void TipsBase::onTarget(const Touch& touch)
{
    // The tip stays open if the mouse has moved from the target onto it.
    if (touch.phase == Touch::LEFT && stage() && !hit(fromStage(touch.position))) TipsMgr::removeTips(*this);
    if (!touch.released()) return;
    if (stage())
        TipsMgr::removeTips(*this);
    else
        open();
}

void TipsBase::open()
{
    if (!TipsMgr::addTips(*this)) return;
    _ctrlKey = false;
    stage()->left.add(this, &TipsBase::onLeft);
    stage()->keyWentDown.add(this, &TipsBase::onKeyDown);
    stage()->keyWentUp.add(this, &TipsBase::onKeyUp);
}

void TipsBase::removeFromStage()
{
    stage()->left.remove(this, &TipsBase::onLeft);
    stage()->keyWentDown.remove(this, &TipsBase::onKeyDown);
    stage()->keyWentUp.remove(this, &TipsBase::onKeyUp);
}

void TipsBase::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::ENDED) TipsMgr::removeTips(*this);
}

void TipsBase::onLeft(DisplayObject& object)
{
    if (&object == _target.get()) TipsMgr::removeTips(*this);
}

void TipsBase::onKey(const Key& key, bool down)
{
    // A held key that repeats its down event is dropped here, as the state does not change.
    if (!key.name.ends_with("Ctrl") || down == _ctrlKey) return;
    _ctrlKey = down;
    signal.dispatch(down ? ViewSignal::TYPE_CTRL_DOWN : ViewSignal::TYPE_CTRL_UP, data());
}

void TipsBase::initialize()
{
    setLayout({.kind = Layout::ROW, .gap = 2});
    createTips();
}

void TipsBase::arranged()
{
    setScale(std::min({1.f, Stage::WIDTH / width(), Stage::HEIGHT / height()})); // one that is too large shrinks
    // Dropping the fraction and halving by a shift puts the tip on whole coordinates: 301 left
    // over gives 150.
    move(float(int(Stage::WIDTH - width() * scaleX()) >> 1), float(int(Stage::HEIGHT - height() * scaleY()) >> 1));
    Box::arranged();
}

void TipsBase::createDefaultPrimary(float minWidth)
{
    auto* group = make<Box>();
    _tipsPrimary = group->make<Box>();
    _tipsPrimary->setLayout({.kind = Layout::COLUMN, .gap = 6, .align = Align::CENTRE});
    _tipsPrimary->setBackground(CindralImageFactory::createScale9Image("commons/newothers/bg_tips", {}));
    if (minWidth) _tipsPrimary->setWidth(minWidth);

    auto* close = group->add(ControlFactory::buttonByResPrefix("commons/newbuttons/btn_close2"));
    close->setSize(30, 26);
    // The panel's width can change with its content, so each resize moves the button to the top
    // right corner again.
    _tipsPrimary->resized.add(close, [close](Control& panel) { close->move(panel.width() - close->width(), 0); });
}

}
