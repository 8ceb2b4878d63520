#pragma once

namespace engine
{
class Control;
}

namespace game::ui
{

// A row of stars: the controls "pos1", "pos2" ... of a layout.
class StarLevel
{
public:
    explicit StarLevel(engine::Control* row) : _row(row) {}

    void showSelf(bool visible);
    void setCurrStar(int stars); // lights the first ones

private:
    engine::Control* _row;
};

}
