#pragma once
#include "engine/display/Container.h"

namespace engine
{

// A key that went down or up. `name` is SDL's name of it: "A", "Return", "Keypad 1".
struct Key {
    std::string name;
    bool ctrl = false, alt = false, shift = false, repeated = false;
};

// The root of everything shown: 1280 by 720 points, whatever the screen.
class Stage : public Container
{
public:
    static constexpr float WIDTH = 1280, HEIGHT = 720;
    Stage();
    ~Stage() override;

    // An object has joined, before its addToStage(), or is about to leave. Mediators are made and ended with these.
    Signal<DisplayObject&> joined, left;

    // Input, from the window or from a script.
    void touch(Touch::Phase phase, Point at, int id = 0);
    void takeTouch(int id, DisplayObject* by); // ends the touch for all others, as cancelled; only `by` hears the rest (null: nobody)
    void turnWheel(Point at, Point by);        // in notches, right and down; for the innermost object that makes use of it
    void keyDown(const Key& key);
    void keyUp(const Key& key);
    void typed(std::string_view text);                                   // by keyboard or input method
    void composing(std::string_view text, size_t cursor, size_t length); // not committed by the input method yet; "" when it ends
    Signal<const Key&> keyWentDown, keyWentUp;

    // The object that takes keys and text, or null.
    DisplayObject* focus() const { return _focus.get(); }
    void setFocus(DisplayObject* object); // ignored if the object is not on this stage
    Signal<DisplayObject*> focusChanged;

    // Lays out what needs it, then draws. Call it if needsDrawing() says so.
    void render(Painter& painter);
    bool needsDrawing() const { return _changed; }

    Rect area() const override { return {0, 0, WIDTH, HEIGHT}; }

private:
    friend class DisplayObject;
    using Path = std::vector<Weak<DisplayObject>>; // the object touched, then its ancestors
    struct Finger {
        int id;
        Path path;
        Point at, began;
        Weak<DisplayObject> panel; // on which it began
    };
    Path pathTo(DisplayObject* target) const;
    void dispatchTouch(const Path& path, Touch touch);
    void cancelCoveredTouch();

    bool _changed = true;
    unsigned _takeovers = 0;
    std::vector<Finger> _fingers;
    Path _hovered;
    Weak<DisplayObject> _focus;
};

// What takes keys and text while it has the focus.
class TextTarget
{
public:
    virtual ~TextTarget() = default;
    virtual void focusGained() {}
    virtual void focusLost() {}
    virtual void keyPressed(const Key&) {}
    virtual void typed(std::string_view) {}
    virtual void composing(std::string_view, size_t, size_t) {}
    virtual Rect caretOnStage() const = 0; // where the input method puts its window
};

// What a mouse wheel scrolls.
class WheelTarget
{
public:
    virtual ~WheelTarget() = default;
    virtual bool wheelTurned(Point by) = 0; // false: it does not scroll, so its parents are asked
};

}
