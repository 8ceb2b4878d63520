/*
 * Gives display objects their place in the tree: coordinates, visibility, and joining and leaving
 * the stage. Matrices are built by climbing from an object through its parents, and size changes
 * climb the same way. join() and leave() run hooks that may themselves move the object, so both
 * check its state again between steps.
 */
#include "engine/display/Stage.h"

#include "engine/base/Loop.h"

namespace engine
{

Point Touch::on(const DisplayObject& object) const
{
    return object.fromStage(position);
}

DisplayObject::~DisplayObject() = default;

void DisplayObject::changed()
{
    // The cheap tests come first: once a frame has been requested, the climb in shown() is saved.
    if (_stage && !_stage->_changed && shown()) _stage->_changed = true;
}

void DisplayObject::setVisible(bool visible)
{
    if (_visible == visible) return;
    changed(); // before and after, as a hidden object requests no frame
    _visible = visible;
    changed();
}

void DisplayObject::sizeChanged()
{
    changed();
    // The call is virtual, so the container's override runs and marks its layout stale.
    if (_parent) static_cast<DisplayObject*>(_parent)->sizeChanged();
}

bool DisplayObject::shown() const
{
    if (!_stage) return false;
    for (const DisplayObject* o = this; o; o = o->_parent)
        if (!o->_visible) return false;
    return true;
}

void DisplayObject::removeFromParent()
{
    if (_parent) _parent->remove(this);
}

Matrix DisplayObject::matrix() const
{
    const float a = _cos * _scaleX, b = _sin * _scaleX, c = -_sin * _scaleY, d = _cos * _scaleY;
    // The translation puts the pivot at the position. With scale 2, pivot x 10 and x 100 it is 100
    // - 20 = 80, and the own point 10 lands on 2 * 10 + 80 = 100.
    return {a, b, c, d, _x - a * _pivotX - c * _pivotY, _y - b * _pivotX - d * _pivotY};
}

Matrix DisplayObject::stageMatrix() const
{
    Matrix m = matrix();
    for (const DisplayObject* o = this; o->_parent; o = o->_parent) {
        if (!o->_isPart) m = Matrix::moved(o->_parent->_shift) * m;
        m = o->_parent->matrix() * m;
    }
    return m;
}

Rect DisplayObject::areaIn(const DisplayObject& other) const
{
    // The matrices are multiplied first, so the rectangle is widened to an upright one just once.
    return other.stageMatrix().inverse() * stageMatrix() * area();
}

DisplayObject* DisplayObject::hit(Point own)
{
    return area().contains(own) ? this : nullptr;
}

void DisplayObject::join(Stage* stage)
{
    _stage = stage;
    _leaving = false;
    if (!_initialized) {
        // Set before the call, so that a hook that makes the object join again does not initialize
        // it twice.
        _initialized = true;
        initialize();
    }
    if (_stage == stage) stage->joined.dispatch(*this);
    if (_stage == stage) addToStage();
    changed();
}

// All hooks are called once, even if one of them throws or removes the object again. But if one puts the object back on the stage, the rest
// is skipped.
void DisplayObject::leave()
{
    if (_leaving || !_stage) return;
    _leaving = true;
    Stage* const stage = _stage;
    const auto step = [this](auto&& call) {
        if (_leaving) Loop::current().guard("leaving the stage", call);
    };
    step([&] { stage->left.dispatch(*this); });
    step([&] { removeFromStage(); });
    step([&] {
        if (stage->focus() == this) stage->setFocus(nullptr);
    });
    // If join() has cleared _leaving meanwhile, _stage is the newly joined one and must stay.
    if (std::exchange(_leaving, false)) _stage = nullptr;
}

template<float (DisplayObject::*get)() const, void (DisplayObject::*set)(float)>
constexpr Property property{[](const Listener& o) { return double((static_cast<const DisplayObject&>(o).*get)()); },
                            [](Listener& o, double v) { (static_cast<DisplayObject&>(o).*set)(float(v)); }};

const Property X = property<&DisplayObject::x, &DisplayObject::setX>;
const Property Y = property<&DisplayObject::y, &DisplayObject::setY>;
const Property SCALE_X = property<&DisplayObject::scaleX, &DisplayObject::setScaleX>;
const Property SCALE_Y = property<&DisplayObject::scaleY, &DisplayObject::setScaleY>;
const Property ROTATION = property<&DisplayObject::rotation, &DisplayObject::setRotation>;
const Property ALPHA = property<&DisplayObject::alpha, &DisplayObject::setAlpha>;
const Property WIDTH = property<&DisplayObject::width, &DisplayObject::setWidth>;
const Property HEIGHT = property<&DisplayObject::height, &DisplayObject::setHeight>;

}
