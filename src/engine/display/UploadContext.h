#pragma once
#include <functional>

namespace engine
{

// A second GPU context, sharing textures with the window's, for the threads that read images: a large upload takes longer than a frame.
class UploadContext
{
public:
    UploadContext();  // shares its textures with the context that is current
    ~UploadContext(); // waits for the work under way
    UploadContext(const UploadContext&) = delete;

    // Runs `work` with this context current, on any thread but the window's; several threads take turns. The window can then draw what
    // `work` has uploaded. Does nothing if no window is open or the driver offers no second context.
    static void use(const std::function<void()>& work);
};

}
