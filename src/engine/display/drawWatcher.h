#pragma once
#include <functional>

namespace engine
{

class DisplayObject;
struct Look;

// Called with each object that is drawn, and how. Empty, except in tests that read what a frame shows.
extern std::function<void(const DisplayObject&, const Look&)> drawWatcher;

}
