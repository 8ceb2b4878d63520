#pragma once
#include "engine/base/Signal.h"
#include "engine/base/Tween.h"
#include "engine/display/Geometry.h"

#include <string>

namespace engine
{

class Container;
class DisplayObject;
class Painter;
class Stage;
struct Look;

// An event of one finger or of the mouse. The object on which a touch begins receives all of its events, wherever the finger goes, until
// another object takes the touch over.
struct Touch {
    enum Phase { BEGAN, MOVED, ENDED, HOVER, LEFT }; // LEFT: a hovering pointer has gone elsewhere
    Phase phase;
    Point position;                              // where, on the stage
    DisplayObject* target;                       // the object touched; its ancestors hear of the touch too
    int id = 0;                                  // of the finger; 0: the mouse
    bool cancelled = false;                      // ENDED, but no press: a list has begun to scroll, say, or the object is hidden or covered
    Point on(const DisplayObject& object) const; // where, in the object's coordinates
    bool released() const { return phase == ENDED && !cancelled; }
};

// Anything that stands on the stage. Its parent owns it.
//
// The position is in the parent's coordinates. Pivot and size are in the object's own, before scaling; the pivot is the point that is
// placed at the position, and about which the object scales and rotates.
class DisplayObject : public Listener
{
public:
    DisplayObject() = default;
    DisplayObject(const DisplayObject&) = delete;
    ~DisplayObject() override;

    const std::string& name() const { return _name; }
    void setName(std::string name) { _name = std::move(name); }

    float x() const { return _x; }
    float y() const { return _y; }
    float pivotX() const { return _pivotX; }
    float pivotY() const { return _pivotY; }
    float scaleX() const { return _scaleX; }
    float scaleY() const { return _scaleY; }
    float rotation() const { return _rotation; } // in radians, clockwise
    float alpha() const { return _alpha; }
    bool visible() const { return _visible; }
    bool touchable() const { return _touchable; }

    void setX(float x) { set(_x, x); }
    void setY(float y) { set(_y, y); }
    void move(float x, float y) { set(_x, x), set(_y, y); }
    void setPivot(float x, float y) { set(_pivotX, x), set(_pivotY, y); }
    void setScaleX(float s) { set(_scaleX, s); }
    void setScaleY(float s) { set(_scaleY, s); }
    void setScale(float s) { set(_scaleX, s), set(_scaleY, s); }
    void setRotation(float radians)
    {
        if (_rotation == radians) return;
        _rotation = radians;
        _cos = std::cos(radians);
        _sin = std::sin(radians);
        changed();
    }
    void setAlpha(float alpha) { set(_alpha, std::clamp(alpha, 0.f, 1.f)); }
    void setVisible(bool visible);
    void setTouchable(bool touchable) { _touchable = touchable; } // with everything in it

    // What it covers in its own coordinates.
    virtual Rect area() const = 0;
    virtual float width() const { return area().width; }
    virtual float height() const { return area().height; }
    virtual void setSize(float width, float height) = 0;
    virtual void setWidth(float width) { setSize(width, height()); }
    virtual void setHeight(float height) { setSize(width(), height); }

    Container* parent() const { return _parent; }
    Stage* stage() const { return _stage; }
    bool shown() const;      // on the stage, and visible together with all its ancestors
    void removeFromParent(); // and ends it; it stays in memory until the loop's iteration is over

    Matrix matrix() const; // from its own coordinates to its parent's
    Matrix stageMatrix() const;
    Point toStage(Point own) const { return stageMatrix() * own; }
    Point fromStage(Point stage) const { return stageMatrix().inverse() * stage; }
    Rect areaIn(const DisplayObject& other) const; // what it covers in another's coordinates

    // Touches on it and on what stands in it.
    Signal<const Touch&> touched;

    // Requests a new frame if the object can be seen.
    void changed();

    // What a reader sees in it, one text a line.
    virtual std::string shownText() const { return {}; }

    // Draws in its own coordinates.
    virtual void draw(Painter& painter, const Look& look) = 0;

    // What a touch at the point would meet: this object, one in it, or null. The point is in this object's coordinates.
    virtual DisplayObject* hit(Point own);

protected:
    virtual void initialize() {}      // once, when it first joins a stage, before its mediator is made
    virtual void addToStage() {}      // each time it joins the stage, with its parent already there; its mediator is listening
    virtual void removeFromStage() {} // each time it leaves, while it still stands in its parent

    // Tells the parents, up to the stage, that the size of this object or of something in it may have changed.
    virtual void sizeChanged();

    virtual void join(Stage* stage);
    virtual void leave();
    virtual void endAll() { endCallbacks(); } // ends its callbacks and those of everything in it, when it is discarded

private:
    friend class Container;
    friend class Stage;

    virtual Container* asContainer() { return nullptr; }

    void set(float& field, float value)
    {
        if (field == value) return;
        field = value;
        changed();
    }

    Container* _parent = nullptr;
    Stage* _stage = nullptr;
    float _x = 0, _y = 0, _pivotX = 0, _pivotY = 0, _scaleX = 1, _scaleY = 1, _rotation = 0, _alpha = 1, _cos = 1, _sin = 0;
    bool _visible = true, _touchable = true, _initialized = false, _leaving = false, _isPart = false;
    std::string _name;
};

// The properties that tweens can change.
extern const Property X, Y, SCALE_X, SCALE_Y, ROTATION, ALPHA, WIDTH, HEIGHT;

}
