#pragma once
#include "engine/controls/Control.h"

#include <map>

namespace engine
{

// Keeps screens by id and shows at most one of them. The others are off the stage, but not ended. The owner may add children of its own,
// beneath or above the screens. Touches beside the screen reach what lies behind the navigator.
class ScreenNavigator : public Control
{
public:
    enum Transition {
        NONE,
        COVER, // the new screen comes in from the right, over the old one
        FLIP,  // both turn to the left, each about its own centre, like the two faces of a card
        KEEP   // the old screen stays beneath the new one until endTransition()
    };
    static constexpr double COVER_SECONDS = 0.5, FLIP_SECONDS = 1;

    ScreenNavigator();
    ~ScreenNavigator() override;

    // Keeps a screen under an id that is not taken.
    template<std::derived_from<Container> T>
    T* addScreen(const std::string& id, std::unique_ptr<T> screen)
    {
        T* s = screen.get();
        keep(id, std::move(screen), s);
        return s;
    }
    Container* screen(std::string_view id) const; // null for an unknown id

    // A screen may show another, or clear the navigator, from its own button. Showing the active one changes nothing.
    void show(std::string_view id, Transition transition = NONE);
    void clear() { change("", NONE); }
    void endTransition();                                     // takes the old screen off at once
    const std::string& activeId() const { return _activeId; } // "" if none is shown
    Container* active() const { return screen(_activeId); }

    Signal<> changed; // another screen is active, or none

    DisplayObject* hit(Point own) override { return Container::hit(own); }

protected:
    void endAll() override;

private:
    struct Screen {
        std::unique_ptr<DisplayObject> kept; // while it is off the stage
        Container* screen;
    };
    struct Position {
        Container* screen;
        float x, y, pivotX, pivotY;
    };

    void keep(const std::string& id, std::unique_ptr<DisplayObject> screen, Container* same);
    void change(std::string id, Transition transition);
    void takeOff(const std::string& id);
    void startTransition(Transition transition);

    Container* _shownScreens; // holds the active screen, and the one before while a transition lasts
    std::map<std::string, Screen, std::less<>> _screens;
    std::string _activeId, _leavingId;
    std::vector<Position> _positionsBefore; // of the screens that a transition moves
    unsigned _latestChange = 0;
};

}
