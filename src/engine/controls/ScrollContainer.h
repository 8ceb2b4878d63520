#pragma once
#include "engine/controls/Box.h"
#include "engine/display/Stage.h"

namespace engine
{

class ScrollBar;

// A box whose children may need more room than it has. The player drags them; they coast on, and spring back at the edges.
//
// Once a finger has moved a little, the container takes over the touch, and buttons inside receive it as cancelled. Scrolling does not
// change the positions of the children.
class ScrollContainer : public Box, public WheelTarget
{
public:
    ScrollContainer();
    ~ScrollContainer() override;

    // Whether the player can scroll along an axis. AUTO: if there is more than fits; ON: always; OFF: never.
    enum Policy { AUTO, ON, OFF };
    void setPolicies(Policy horizontal, Policy vertical);
    void setElastic(bool elastic) { _elastic = elastic; }         // whether it can be pulled beyond its edges
    void setDraggable(bool draggable) { _draggable = draggable; } // false: only the bars and the wheel scroll it

    // How far it is scrolled. The largest position shows the far end; with too little content it is 0.
    Point position() const { return {_axes[0].position, _axes[1].position}; }
    Point largestPosition(); // lays out what has changed
    void setPosition(Point position);
    void setHorizontalPosition(float x) { setPosition({x, position().y}); }
    void setVerticalPosition(float y) { setPosition({position().x, y}); }
    void scrollTo(Point position, double seconds = 0.4);
    void scrollToEnd() { setPosition(largestPosition()); }
    bool scrolling() const { return _state != REST; } // also while a finger only rests on it

    Signal<> scrolled;    // the position has changed
    Signal<> scrollEnded; // a movement by the player, or by scrollTo(), has come to rest

    // Bars are shown only if there is something to scroll: FLOATING ones while the content moves, FIXED ones all the time.
    enum Bars { NO_BARS, FLOATING, FIXED };
    void setBars(Bars horizontal, Bars vertical);
    using BarMaker = std::function<std::unique_ptr<ScrollBar>(bool vertical)>;
    void setBarMaker(BarMaker maker);

    DisplayObject* hit(Point own) override;
    bool wheelTurned(Point by) override;

protected:
    void leave() override;
    void arrange() override;
    void arranged() override;
    void drawContent(Painter& painter, const Look& look) override;
    Point placeChildren() override;

    virtual void positionChanged() {} // called before `scrolled` is dispatched
    // Scrolls along with content that has moved by this much, as when rows above it turn out to be larger than assumed.
    void follow(Point by);

private:
    struct Axis {
        float position = 0, largest = 0, velocity = 0; // velocity in points a second
        Policy policy = AUTO;
        Bars bars = FLOATING;
        std::unique_ptr<ScrollBar> bar;

        bool scrolls() const { return policy == ON || (policy == AUTO && largest > 0); }
        float inside(float p) const { return std::clamp(p, 0.f, largest); }
        void drag(float by, double seconds, bool elastic);
        bool coast(float seconds, bool elastic); // false once it rests
    };
    enum State { REST, HELD, DRAGGED, COASTING, GLIDING };

    void onTouch(const Touch& touch);
    void onFrame(double seconds);
    void setState(State state);
    void applyPosition(Point before); // shows the content at position(), and announces a change since `before`
    void showBars();

    Axis _axes[2]; // horizontal, vertical
    State _state = REST;
    bool _elastic = true, _draggable = true;
    int _finger = 0;
    Point _fingerAt;            // where it was last
    double _fingerTime = 0;     // of the last touch event, in seconds
    Point _glideFrom, _glideTo; // of a movement by scrollTo()
    double _glideSeconds = 0, _glideDuration = 0;
    BarMaker _barMaker;
};

}
