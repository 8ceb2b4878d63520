/*
 * Checks that threads use the upload context in turn, wait for the GPU after each use and hold off
 * its loss while an upload runs. The first round ends by pushing a device reset, so the second
 * repeats the checks after a loss.
 */
#include "engine/display/UploadContext.h"

#include "engine/OffscreenStage.h"
#include "engine/display/GpuTexture.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <dlfcn.h>
#include <latch>
#include <thread>

using namespace engine;

using UploadContextTest = OffscreenStage;

static std::atomic<int> waits = 0; // for the GPU to finish
// Defined in the program, this is found before the library's function, which it then calls through
// dlsym so that the wait still happens.
extern "C" void glFinish()
{
    ++waits;
    reinterpret_cast<void (*)()>(dlsym(RTLD_NEXT, "glFinish"))();
}

TEST_F(UploadContextTest, ThreadsTakeTurnsBeforeAndAfterALossOfTheGpu)
{
    for (const char* when : {"at first", "after a loss"}) {
        std::atomic<int> reached = 0;
        waits = 0;
        {
            std::latch both(2); // neither thread ends before the other has had its turn
            std::vector<std::jthread> threads;
            for (int i = 0; i < 2; ++i)
                threads.emplace_back([&] {
                    UploadContext::use([&] { ++reached; });
                    both.arrive_and_wait();
                });
        }
        ASSERT_EQ(reached, 2) << when;
        EXPECT_EQ(waits, 2) << "the window might draw half a texture";

        std::latch begun(1);
        // Joined at the end of the round, so its upload is over before the next one starts.
        const std::jthread busy([&] {
            UploadContext::use([&] {
                const unsigned generation = GpuTexture::gpuGeneration();
                begun.count_down();
                GpuTexture(Bitmap{2048, 2048, std::vector<uint8_t>(2048 * 2048 * 4)}).id(); // takes a moment
                EXPECT_EQ(GpuTexture::gpuGeneration(), generation) << "the context ended during an upload";
            });
        });
        begun.wait();
        SDL_Event lost{};
        lost.type = SDL_RENDER_DEVICE_RESET;
        SDL_PushEvent(&lost);
        window.pump();
    }
}
