#pragma once
#include <functional>

namespace engine
{

// A second way to the GPU beside the window's, for the threads that read pictures: sending a large one takes longer than a frame.
class SideContext
{
public:
    SideContext();  // shares its pictures with the context that is current
    ~SideContext(); // waits for the work under way
    SideContext(const SideContext&) = delete;

    // For any thread but the window's, one at a time. What `work` has sent is there for the window afterwards. It is not called where
    // no window is open, or the driver has no second way.
    static void use(const std::function<void()>& work);
};

}
