#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Layout.h"
#include "engine/controls/TextFormat.h"
#include "engine/controls/Theme.h"

namespace engine
{

class TextField;

// A button with a skin and an icon for each state, a caption, and whatever children stand on it.
class Button : public Control
{
public:
    // A state without a skin or icon of its own shows that of DEFAULT, else that of UP. The SELECTED states are for toggle buttons, and
    // fall back on the others.
    enum State : uint8_t {
        DEFAULT,
        UP,
        DOWN,
        HOVER,
        DISABLED,
        SELECTED_DEFAULT,
        SELECTED_UP,
        SELECTED_DOWN,
        SELECTED_HOVER,
        SELECTED_DISABLED,
        STATES
    };
    // Where the icon stands beside the caption, and both within the button.
    struct Arrangement {
        enum Side { LEFT, RIGHT, TOP, BOTTOM, BEHIND } icon = LEFT;
        float gap = 6;
        Padding padding = {};
        Align align = Align::CENTRE;
        VAlign valign = VAlign::MIDDLE;
        Point captionOffset = {};
    };

    explicit Button(std::string text = {}, Themed themed = THEMED);
    ~Button() override;

    // Pressed: touched and let go on the button. Not after `longPressed`, and not when a list has taken the touch over.
    Signal<Button&> triggered;
    Signal<Button&> longPressed; // held for half a second

    State state() const; // UP, DOWN, HOVER or DISABLED, or the SELECTED state that goes with it
    void setEnabled(bool enabled) override;

    // What was given for just this state, or null. Skins are drawn at the button's size, icons at their own.
    DisplayObject* skin(State state) const { return _skins[state] ? _skins[state]->get() : nullptr; }
    DisplayObject* icon(State state) const { return _icons[state] ? _icons[state]->get() : nullptr; }
    void setSkin(State state, std::unique_ptr<DisplayObject> skin);
    void setIcon(State state, std::unique_ptr<DisplayObject> icon);
    void shareSkin(State state, State from); // `state` shows the skin of `from`, the same object
    void swapSkins(State a, State b) { std::swap(_skins[a], _skins[b]), sizeChanged(); }

    const std::string& text() const;
    void setText(std::string text);
    std::string plainText() const;
    const TextFormat& format() const { return _format; }
    void setFormat(const TextFormat& format);
    const Arrangement& arrangement() const { return _arrangement; }
    void setArrangement(const Arrangement& arrangement);
    void setScales(float whenDown, float whenHovering); // factors by which it is scaled about its middle

    void draw(Painter& painter, const Look& look) override;

protected:
    virtual void press();
    virtual bool showsSelected() const { return false; }

    void leave() override;
    Point measure() const override;
    void arrange() override;
    void drawContent(Painter& painter, const Look& look) override;

private:
    using Faces = std::array<std::shared_ptr<Skin>, STATES>; // the skin or icon of each state: null, its own, or shared with other states
    void replace(Faces& faces, State state, std::unique_ptr<DisplayObject> object);
    void release(std::shared_ptr<Skin> face);
    DisplayObject* shown(const Faces& faces) const;

    struct Content {
        Point icon, caption, whole;
        float gap;
    };
    Content content() const;

    void onTouch(const Touch& touch);
    void holdLong();
    void letGo();

    Faces _skins, _icons;
    std::unique_ptr<TextField> _caption; // made for the first text
    TextFormat _format;
    Arrangement _arrangement;
    float _scaleWhenDown = 1, _scaleWhenHovering = 1;

    std::optional<int> _finger; // id of the touch that began on the button
    bool _fingerInside = false, _hovered = false, _heldLong = false;
    TimerId _longPress = 0;
};

}
