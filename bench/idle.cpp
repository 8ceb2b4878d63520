// What a client that shows a still picture takes: private memory over that of a bare window with its GL context, and
// processor time.
#include "engine/base/Loop.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/io/Window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>

#include <cstdio>
#include <ctime>
#include <fstream>
#include <string>
#include <sys/wait.h>
#include <unistd.h>

static void printMemory(const char* what)
{
    std::ifstream file("/proc/self/smaps_rollup");
    long n = 0;
    for (std::string word; file >> word && word != "Private_Dirty:";) {} // clean pages can be read again at any time
    file >> n;
    std::printf("%s: %.1f MB private\n", what, double(n) / 1024);
}

static void bareWindow()
{
    SDL_Init(SDL_INIT_VIDEO);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_Window* window = SDL_CreateWindow("bare", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
    SDL_GL_CreateContext(window);
    for (int i = 0; i < 3; ++i) {
        glClear(GL_COLOR_BUFFER_BIT);
        SDL_GL_SwapWindow(window);
    }
    printMemory("bare window");
}

static void client()
{
    using namespace engine;
    Loop loop;
    Window window({"idle", 1280, 720});
    Stage stage;
    window.show(&stage);
    stage.make<Quad>(200.f, 100.f, 0x336699);
    window.draw();
    const double seconds = 5;
    int drawn = 0;
    const std::clock_t start = std::clock();
    for (int i = 0; i < int(seconds * 60); ++i) {
        window.pump(Milliseconds(16));
        loop.turn(0.016);
        drawn += window.draw();
    }
    const double busy = double(std::clock() - start) / CLOCKS_PER_SEC;
    printMemory("client");
    std::printf("client: drawn %d times in the next %.0f seconds, %.2f%% of a core\n", drawn, seconds, busy / seconds * 100);
}

int main()
{
    for (const auto part : {bareWindow, client}) {
        if (fork() == 0) {
            part();
            std::fflush(stdout);
            _exit(0);
        }
        wait(nullptr);
    }
}
