#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

namespace engine
{
class Stage;
class Window;
}

namespace transcripts
{

// What a control shows by itself, without the controls in it that have names of their own:
//   btnOk 648,496 200x56 amber_up, 726,512 "确 定" #fffbe8 20
// Positions and sizes are in points of the stage. "~" is the position of what moves. A text ends with its colour, unless it is white, and
// its size; {f14_#e0e0e0} in it is a style class.
struct Line {
    std::string document, control; // the names of the layout document and of the control's path in it; "" if there is none
    std::string content;
};
using Frame = std::vector<Line>; // in the order in which it is drawn

Frame readFrame(engine::Window& window, engine::Stage& stage);

// Tells frame by frame what has changed, by documents. A document that shows again is compared with what it showed last.
class Story
{
public:
    std::string tell(const Frame& now);

private:
    std::map<std::string, Frame> _documents; // as they showed last, by name
    std::set<std::string> _shown;
};

}
