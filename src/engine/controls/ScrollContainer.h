#pragma once
#include "engine/controls/Box.h"
#include "engine/display/Stage.h"

namespace engine
{

class ScrollBar;

// A box whose children may need more room than it has: the player drags them, and they run on and spring back at the edges.
//
// Once a finger has moved a little, the touch belongs to the container: buttons inside hear that theirs was cancelled.
// The places of the children stay as they are while they scroll.
class ScrollContainer : public Box, public WheelTarget
{
public:
    ScrollContainer();
    ~ScrollContainer() override;

    // Whether the player can scroll along an axis: where there is more than fits, always, never.
    enum Policy { AUTO, ON, OFF };
    void setPolicies(Policy horizontal, Policy vertical);
    void setElastic(bool elastic) { _elastic = elastic; }         // whether it can be pulled beyond its edges
    void setDraggable(bool draggable) { _draggable = draggable; } // otherwise only the bars and the wheel scroll it

    // How far it is scrolled. The largest position shows the far end; with too little content it is 0.
    Point position() const { return {_axes[0].position, _axes[1].position}; }
    Point largestPosition(); // lays out what has changed
    void setPosition(Point position);
    void setHorizontalPosition(float x) { setPosition({x, position().y}); }
    void setVerticalPosition(float y) { setPosition({position().x, y}); }
    void scrollTo(Point position, double seconds = 0.4);
    void scrollToEnd() { setPosition(largestPosition()); }
    bool scrolling() const { return _state != REST; } // a finger or a movement holds it

    Signal<> scrolled;    // the position has changed
    Signal<> scrollEnded; // a movement by the player, or by scrollTo(), has come to rest

    // Bars float over the content while it moves, stand there always, or are not shown.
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

    virtual void positionChanged() {} // before `scrolled` is told
    // What is in view has moved within the content, as when rows above it turn out larger than thought: the view follows.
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
    Point _fingerAt;        // where it was last
    double _fingerTime = 0; // and when
    Point _from, _to;       // of a movement by scrollTo()
    double _passed = 0, _duration = 0;
    BarMaker _barMaker;
};

}
