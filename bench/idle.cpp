// What the client needs while its first screen shows and nothing moves: private memory, compared with a bare window with its GL context,
// and processor time.
#include "engine/io/Settings.h"
#include "game/app/Client.h"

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
    game::Client client(engine::Settings::load({}), {"idle", 1280, 720});
    for (int i = 0; i < 10; ++i) client.turn();
    printMemory("client");
    const int turns = 300;
    const std::clock_t start = std::clock();
    for (int i = 0; i < turns; ++i) client.turn();
    std::printf("client: %.2f%% of a core while nothing changes\n", double(std::clock() - start) / CLOCKS_PER_SEC * 60 / turns * 100);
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
