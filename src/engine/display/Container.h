#pragma once
#include "engine/display/DisplayObject.h"

#include <memory>
#include <optional>
#include <vector>

namespace engine
{

// A display object that holds others, drawn in order: later ones on top.
class Container : public DisplayObject
{
public:
    ~Container() override;

    // Adds a child on top, at an index counted from the bottom, or beneath another child.
    template<class T>
    T* add(std::unique_ptr<T> child)
    {
        return add(std::move(child), count());
    }
    template<class T>
    T* add(std::unique_ptr<T> child, size_t index)
    {
        T* c = child.get();
        insert(std::move(child), index);
        return c;
    }
    template<class T>
    T* addBeneath(std::unique_ptr<T> child, const DisplayObject* other)
    {
        return add(std::move(child), indexOf(other));
    }
    // Makes a child on top: make<Image>(texture)
    template<class T, class... Args>
    T* make(Args&&... args)
    {
        return add(std::make_unique<T>(std::forward<Args>(args)...));
    }

    void remove(DisplayObject* child); // and ends it, see removeFromParent(); null and strangers are ignored
    void removeAll(size_t from = 0);
    std::unique_ptr<DisplayObject> take(DisplayObject* child); // takes it off the stage without ending it; null for a stranger

    size_t count() const { return _children.size(); }
    DisplayObject* child(size_t index) const { return index < _children.size() ? _children[index].get() : nullptr; }
    DisplayObject* child(std::string_view name) const; // the first of that name among the direct children, or null
    size_t indexOf(const DisplayObject* child) const;  // count() for a stranger
    void setIndex(DisplayObject* child, size_t index);
    bool holds(const DisplayObject* object) const; // itself, or anything in it

    // Touches on children count as touches on the container itself.
    void setTouchedAsOne(bool one) { _touchedAsOne = one; }

    // Shows only what lies in the rectangle, which is in the container's own coordinates. A rotated container clips to the rectangle's
    // upright bounding box.
    const std::optional<Rect>& clip() const { return _clip; }
    void setClip(std::optional<Rect> clip);

    // Moves all children together without changing their positions, as a scrolled list does. The clip stays.
    Point shift() const { return _shift; }
    void setShift(Point shift);

    // Rotates the container out of the screen's plane, about the x and y axes through its pivot, in radians, and draws it in perspective.
    // Touches ignore this rotation.
    void setRotation3D(float aboutX, float aboutY);
    float rotationX() const { return _rotationX; }
    float rotationY() const { return _rotationY; }

    // Lays out now what has changed in here. The stage does it before each drawing.
    void layOut();

    Rect area() const override;                       // around all visible children, within the clip
    void setSize(float width, float height) override; // by scaling; does nothing while area() is empty
    void draw(Painter& painter, const Look& look) override;
    DisplayObject* hit(Point own) override;
    std::string shownText() const override;

protected:
    void join(Stage* stage) override;
    void leave() override;
    void endAll() override;
    void sizeChanged() override;

    virtual void arrange() {}    // gives parts and children their positions and sizes
    virtual void arranged() {}   // called after arrange(); may change sizes again, which leads to another pass
    virtual void forgetSize() {} // called when measured sizes are out of date

    // Puts an object into a member of the subclass, and ends the one before. Such parts (skins, captions, scroll bars) belong
    // to the container without being its children: they join and leave with it, and the subclass draws them.
    template<class T>
    void replacePart(std::unique_ptr<T>& part, std::unique_ptr<T> object)
    {
        std::unique_ptr<DisplayObject> old = std::move(part);
        part = std::move(object);
        exchangeParts(std::move(old), part.get());
    }

    // Ends an object that has left, with everything in it; its memory is freed when the loop's iteration is over.
    static void end(std::unique_ptr<DisplayObject> object);

    // Draws the children, with the clip and the perspective already set. A subclass overrides it to draw its parts beneath or above them.
    virtual void drawContent(Painter& painter, const Look& look);
    static void drawPart(DisplayObject* part, Painter& painter, const Look& look); // null draws nothing

private:
    friend class DisplayObject;
    void insert(std::unique_ptr<DisplayObject> child, size_t index);
    void exchangeParts(std::unique_ptr<DisplayObject> old, DisplayObject* next);
    void joinOthers(Stage* stage);
    static void layOut(DisplayObject* object);
    Container* asContainer() final { return this; }

    std::vector<std::unique_ptr<DisplayObject>> _children;
    std::vector<DisplayObject*> _parts;
    unsigned _version = 0; // of the list of children, so that a loop over it notices changes made by hooks
    bool _touchedAsOne = false, _stale = true, _arranging = false;
    float _rotationX = 0, _rotationY = 0;
    Point _shift;
    std::optional<Rect> _clip;
};

extern const Property ROTATION_X, ROTATION_Y;

}
