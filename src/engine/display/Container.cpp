/*
 * Manages a tree of display objects: owned children, and parts that a subclass owns, with their
 * stage, layout, drawing and touches. insert(), take() and exchangeParts() change the lists and
 * raise _version, by which joinOthers() and leave() notice that a hook has changed a list under
 * them. Size changes climb to the parents as a stale flag, which layOut() then works off from the
 * top down. Drawing goes from the bottom child up and touches from the top child down, both
 * through the same clip and shift.
 */
#include "engine/display/Stage.h"

#include "engine/base/Loop.h"
#include "engine/display/Painter.h"
#include "engine/display/drawWatcher.h"

namespace engine
{

// Empty unless set. drawPart() calls it just before an object draws, with matrix and opacity
// already combined with those handed down by the container.
std::function<void(const DisplayObject&, const Look&)> drawWatcher;

namespace
{

// Objects that are being removed from their container, while their hooks run. If the container joins a stage meanwhile, they stay off it.
std::vector<const DisplayObject*> leaving;

bool isLeaving(const DisplayObject* object)
{
    return std::find(leaving.begin(), leaving.end(), object) != leaving.end();
}

// The destructor erases all entries for the object, not just its own. So a nested take() of the
// same object clears the outer one's mark too, which is how the outer one learns that it has lost
// the object.
struct LeavingGuard {
    const DisplayObject* object;
    explicit LeavingGuard(const DisplayObject* o) : object(o) { leaving.push_back(o); }
    ~LeavingGuard() { std::erase(leaving, object); }
};

}

Container::~Container() = default;

void Container::insert(std::unique_ptr<DisplayObject> child, size_t index)
{
    DisplayObject* c = child.get();
    // An index beyond the end is cut to the size, so addBeneath() with a stranger puts the child
    // on top.
    _children.insert(_children.begin() + long(std::min(index, _children.size())), std::move(child));
    ++_version;
    // Must precede the next two calls: sizeChanged() climbs through _parent, and hooks run by
    // join() may ask for it.
    c->_parent = this;
    c->sizeChanged();
    if (stage()) c->join(stage());
}

std::unique_ptr<DisplayObject> Container::take(DisplayObject* child)
{
    if (indexOf(child) == count()) return nullptr;
    if (child->_stage) {
        const LeavingGuard guard(child);
        child->leave();
        if (!isLeaving(child)) return nullptr; // a hook has taken it, and may have put it elsewhere
    }
    // When a container leaves, its own _stage is cleared before its children leave. A take() of it
    // from one of their hooks skips the block above, so this line is what tells the outer take()
    // that the object has gone.
    std::erase(leaving, child);
    const size_t index = indexOf(child); // the hooks may have changed the list
    std::unique_ptr<DisplayObject> taken = std::move(_children[index]);
    _children.erase(_children.begin() + long(index));
    ++_version;
    taken->_parent = nullptr;
    sizeChanged();
    return taken;
}

void Container::remove(DisplayObject* child)
{
    end(take(child));
}

void Container::end(std::unique_ptr<DisplayObject> object)
{
    if (!object) return;
    // Callbacks end at once but the memory is freed later, so an object can be removed from within
    // its own callback.
    object->endAll();
    Loop::discard(std::move(object));
}

void Container::removeAll(size_t from)
{
    while (count() > from) remove(_children.back().get());
}

void Container::exchangeParts(std::unique_ptr<DisplayObject> old, DisplayObject* next)
{
    if (old) {
        if (old->_stage) {
            const LeavingGuard guard(old.get());
            old->leave();
        }
        old->_parent = nullptr;
        std::erase(_parts, old.get());
        ++_version;
        end(std::move(old));
    }
    if (next) {
        _parts.push_back(next);
        ++_version;
        next->_parent = this;
        // Makes stageMatrix() leave out this container's _shift, which applies to children and not
        // to parts.
        next->_isPart = true;
        if (stage()) next->join(stage());
    }
    sizeChanged();
}

DisplayObject* Container::child(std::string_view name) const
{
    for (const auto& c : _children)
        if (c->name() == name) return c.get();
    return nullptr;
}

size_t Container::indexOf(const DisplayObject* child) const
{
    return size_t(std::find_if(_children.begin(), _children.end(), [child](const auto& c) { return c.get() == child; }) -
                  _children.begin());
}

void Container::setIndex(DisplayObject* child, size_t index)
{
    // The target index counts after the removal: moving A to 2 in A B C D gives B C A D. In an
    // empty container count() - 1 wraps round, but the next line returns before it is used.
    const size_t from = indexOf(child), to = std::min(index, count() - 1);
    if (from == count() || from == to) return;
    auto moved = std::move(_children[from]);
    _children.erase(_children.begin() + long(from));
    _children.insert(_children.begin() + long(to), std::move(moved));
    ++_version;
    sizeChanged();
}

bool Container::holds(const DisplayObject* object) const
{
    while (object && object != this) object = object->parent();
    return object;
}

void Container::setClip(std::optional<Rect> clip)
{
    if (_clip == clip) return;
    _clip = clip;
    changed();
}

void Container::setShift(Point shift)
{
    // No position changes here. The shift is applied in area(), drawContent(), hit() and
    // DisplayObject::stageMatrix(), which must agree.
    if (_shift == shift) return;
    _shift = shift;
    changed();
}

void Container::setRotation3D(float aboutX, float aboutY)
{
    if (_rotationX == aboutX && _rotationY == aboutY) return;
    _rotationX = aboutX;
    _rotationY = aboutY;
    changed();
}

Rect Container::area() const
{
    Rect all;
    for (const auto& c : _children)
        if (c->visible()) all = all.join(c->matrix() * c->area());
    // Shift first, then cut, as the clip does not move: a child over x 0 to 100, shifted by -30
    // and clipped to 0 to 50, gives 0 to 50.
    all = Matrix::moved(_shift) * all;
    return _clip ? all.cut(*_clip) : all;
}

void Container::setSize(float width, float height)
{
    const Rect a = area();
    if (a.empty()) return;
    // area() is measured before the container's own scale, so the result replaces the old scale
    // instead of multiplying it: an area 50 wide set to 100 gives 2, however often it is called.
    setScaleX(width / a.width);
    setScaleY(height / a.height);
}

void Container::draw(Painter& painter, const Look& look)
{
    Look own = look;
    Projection rotation3D;
    if (_rotationX || _rotationY) {
        // The projection takes in the 2D matrix, and any rotation of an ancestor goes in front of
        // it. The matrix is then reset, or it would count twice. own points to the local
        // rotation3D, so a Look must not be kept after draw() returns.
        rotation3D = Projection(look.matrix) * Projection::rotated(_rotationX, _rotationY, {pivotX(), pivotY()});
        if (look.rotation3D) rotation3D = *look.rotation3D * rotation3D;
        own.matrix = {};
        own.rotation3D = &rotation3D;
    }
    // If pushClip() returns false, nothing is drawn and popClip() is not called: it belongs to a
    // push that succeeded.
    if (_clip && !painter.pushClip(own, *_clip)) return;
    drawContent(painter, own);
    if (_clip) painter.popClip();
}

void Container::drawContent(Painter& painter, const Look& look)
{
    Look shifted = look;
    shifted.matrix = look.matrix * Matrix::moved(_shift);
    // Unlike joinOthers(), this loop does not watch _version: children must not be added or
    // removed while drawing, as that would invalidate the iterator.
    for (const auto& c : _children) drawPart(c.get(), painter, shifted);
}

void Container::drawPart(DisplayObject* part, Painter& painter, const Look& look)
{
    if (!part || !part->visible() || part->alpha() <= 0) return;
    Look at = look;
    at.matrix = look.matrix * part->matrix();
    at.alpha = look.alpha * part->alpha();
    if (drawWatcher) drawWatcher(*part, at);
    part->draw(painter, at);
}

DisplayObject* Container::hit(Point own)
{
    if (_clip && !_clip->contains(own)) return nullptr;
    // The clip was tested with the unshifted point. With a shift of -40 in y, a touch at 10 meets
    // the content at 50.
    own = own - _shift;
    for (size_t i = count(); i-- > 0;) {
        DisplayObject* c = _children[i].get();
        const bool hasArea = c->scaleX() != 0 && c->scaleY() != 0; // otherwise inverse() would map every touch onto it
        if (!c->visible() || !c->touchable() || !hasArea) continue;
        if (DisplayObject* found = c->hit(c->matrix().inverse() * own)) return _touchedAsOne ? this : found;
    }
    return nullptr;
}

std::string Container::shownText() const
{
    std::string all;
    const auto add = [&all](const DisplayObject* o) {
        const std::string text = o->visible() ? o->shownText() : "";
        if (!text.empty()) all += (all.empty() ? "" : "\n") + text;
    };
    for (const DisplayObject* p : _parts) add(p);
    for (const auto& c : _children) add(c.get());
    return all;
}

void Container::join(Stage* stage)
{
    DisplayObject::join(stage);
    if (this->stage() == stage) joinOthers(stage);
}

// Hooks may add and remove children during this loop: it then starts again, and skips those that have joined. They may also remove the
// container itself, which ends the loop.
void Container::joinOthers(Stage* stage)
{
    // Starting one below _version makes the first pass run; at 0 the unsigned value wraps round,
    // which is well defined. A pass without changes leaves both equal and ends the loop.
    for (unsigned version = _version - 1; version != _version && this->stage() == stage;) {
        version = _version;
        const auto goesOn = [&] { return version == _version && this->stage() == stage; };
        for (size_t i = 0; i < _parts.size() && goesOn(); ++i)
            if (!_parts[i]->_stage && !isLeaving(_parts[i])) _parts[i]->join(stage);
        for (size_t i = 0; i < count() && goesOn(); ++i)
            if (!_children[i]->_stage && !isLeaving(_children[i].get())) _children[i]->join(stage);
    }
}

void Container::leave()
{
    // Remembered because the base call clears _stage. Comparing with it below skips children that
    // have already left when a pass starts again.
    Stage* stage = this->stage();
    DisplayObject::leave();
    for (unsigned version = _version - 1; version != _version && !this->stage();) {
        version = _version;
        const auto goesOn = [&] { return version == _version && !this->stage(); };
        for (size_t i = 0; i < _parts.size() && goesOn(); ++i)
            if (_parts[i]->_stage == stage) _parts[i]->leave();
        for (size_t i = 0; i < count() && goesOn(); ++i)
            if (_children[i]->_stage == stage) _children[i]->leave();
    }
    // Some children may have left before the hook put the container back, so they join again. In a
    // nested call during the container's own hooks _leaving is still set, and nothing is done
    // here.
    if (this->stage() && !_leaving) // a hook has put it back
        Loop::current().guard("joining the stage", [&] { joinOthers(stage); });
}

// While a container arranges its children, it sets their sizes itself: no further layout is needed.
void Container::sizeChanged()
{
    // Children report their new sizes through this method. During arrange() the report stops here,
    // so neither this container nor its parents become stale through its own work.
    if (_arranging) return changed();
    _stale = true;
    forgetSize();
    DisplayObject::sizeChanged();
}

void Container::layOut()
{
    // Several passes, as a child may learn its size only when it is laid out itself, such as a text whose height follows from its width.
    for (int pass = 0; _stale && pass < 5; ++pass) {
        // Cleared before arranging, so that a change made in arranged() or by a child's layout
        // sets it again and brings another pass. If it is still set after the last pass, the next
        // call goes on.
        _stale = false;
        {
            // The assignment yields _arranging itself, to which the reference member is bound.
            const struct Arranging { // resets the flag even if arrange() throws
                bool& on;
                ~Arranging() { on = false; }
            } arranging{_arranging = true};
            arrange();
        }
        arranged();
        for (size_t i = 0; i < _parts.size(); ++i) layOut(_parts[i]);
        for (size_t i = 0; i < count(); ++i) layOut(_children[i].get());
    }
}

void Container::layOut(DisplayObject* object)
{
    if (auto* container = object->asContainer()) container->layOut();
}

void Container::endAll()
{
    DisplayObject::endAll();
    for (DisplayObject* p : _parts) p->endAll();
    for (const auto& c : _children) c->endAll();
}

// The setter passes the other angle on unchanged, so tweens of both axes can run together. The
// object must be a Container, as the cast is not checked.
const Property ROTATION_X{[](const Listener& o) { return double(static_cast<const Container&>(o).rotationX()); },
                          [](Listener& o, double v) {
                              auto& c = static_cast<Container&>(o);
                              c.setRotation3D(float(v), c.rotationY());
                          }};
const Property ROTATION_Y{[](const Listener& o) { return double(static_cast<const Container&>(o).rotationY()); },
                          [](Listener& o, double v) {
                              auto& c = static_cast<Container&>(o);
                              c.setRotation3D(c.rotationX(), float(v));
                          }};

}
