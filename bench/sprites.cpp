// 10,000 turning, translucent sprites of 16 pixels out of one atlas, at 1280 by 720: our display tree compared with other libraries. SFML
// needs an X server; a virtual one will do: xvfb-run -s "-screen 0 1280x720x24" build/bench_sprites
#include "engine/base/Loop.h"
#include "engine/display/Image.h"
#include "engine/display/Stage.h"
#include "engine/io/Window.h"

#include <GLES3/gl3.h>
#include <SDL2/SDL.h>
#include <benchmark/benchmark.h>
#ifdef WITH_SFML
#include <SFML/Graphics.hpp>
#endif

#include <cmath>
#include <ctime>

// Draws the same sprites with the engine's display tree, with SDL's renderer and, if built in,
// with SFML. All three take positions and atlas parts from sprite() and pixels from atlas(), turn
// each sprite a little further per frame and end the frame with glFinish(), so that the drawing
// itself is included in the time. Just the engine's version also splits its own time into stages.
static constexpr int COUNT = 10000, SIZE = 16, ATLAS = 256, PER_ROW = ATLAS / SIZE;

// The position is that of the sprite's centre; u and v are the top left corner of its part, in
// pixels.
struct Sprite {
    float x, y;
    int u, v; // in the atlas
};

// Spreads the sprites by remainders, the same way in each run. Sprite 100 lies at 3700 % 1280 =
// 1140 and 9100 % 720 = 460, and its part begins at 4 * 16 = 64 and 6 * 16 = 96. After 256 sprites
// the parts repeat.
static Sprite sprite(int i)
{
    return {float(i * 37 % 1280), float(i * 91 % 720), i % PER_ROW * SIZE, i / PER_ROW % PER_ROW * SIZE};
}

// Round spots, with premultiplied alpha or without.
static std::vector<uint8_t> atlas(bool multiplied)
{
    std::vector<uint8_t> pixels;
    for (int y = 0; y < ATLAS; ++y)
        for (int x = 0; x < ATLAS; ++x) {
            // The middle of a part lies between its pixels 7 and 8, hence 7.5. A corner has 56.25
            // + 56.25 = 112.5, which is not below 60, and gets the alpha 0.25.
            const float dx = float(x % SIZE) - 7.5f, dy = float(y % SIZE) - 7.5f, alpha = dx * dx + dy * dy < 60 ? 1 : 0.25f;
            // At x = 192, y = 0 the alpha is 0.25, so red is 48 when premultiplied and 192 when
            // not.
            for (const int c : {x, y, 255 - x}) pixels.push_back(uint8_t(float(c) * (multiplied ? alpha : 1)));
            pixels.push_back(uint8_t(255 * alpha));
        }
    return pixels;
}

// Counts this thread alone, while the benchmark's processor time covers the whole process.
static double cpuSeconds()
{
    timespec t;
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
    return double(t.tv_sec) + double(t.tv_nsec) * 1e-9;
}

static void ours(benchmark::State& state)
{
    using namespace engine;
    Loop loop;
    Window window({"bench", 1280, 720});
    Stage stage;
    const TexturePtr picture = Texture::from(Bitmap{ATLAS, ATLAS, atlas(true)});
    std::vector<Image*> images;
    for (int i = 0; i < COUNT; ++i) {
        const Sprite s = sprite(i);
        Image* image = stage.make<Image>(picture->part({float(s.u), float(s.v), SIZE, SIZE}));
        // With the pivot in the middle, move() places the centre and the image turns about it.
        image->setPivot(SIZE / 2, SIZE / 2);
        image->move(s.x, s.y);
        image->setAlpha(0.5f);
        images.push_back(image);
    }
    float angle = 0;
    double turning = 0, drawing = 0, sending = 0;
    for (auto _ : state) {
        const double start = cpuSeconds();
        angle += 0.02f;
        for (int i = 0; i < COUNT; ++i) images[size_t(i)]->setRotation(angle + float(i));
        const double turned = cpuSeconds();
        window.painter().begin(1280, 720);
        stage.render(window.painter());
        const double drawn = cpuSeconds();
        window.painter().end();
        const double sent = cpuSeconds();
        // Waits until the commands are carried out. This falls into the frame's time but into none
        // of the three counters.
        glFinish();
        turning += turned - start;
        drawing += drawn - turned;
        sending += sent - drawn;
    }
    const auto each = [&](double seconds) { return benchmark::Counter(seconds * 1000 / double(state.iterations())); };
    state.counters["ms_turning"] = each(turning);
    state.counters["ms_tree"] = each(drawing);
    state.counters["ms_to_driver"] = each(sending);
}
BENCHMARK(ours)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->MinTime(0.5);

static void sdlRenderer(benchmark::State& state)
{
    // SDL counts these calls, so the matching quit at the end does not shut down video that others
    // have started.
    SDL_InitSubSystem(SDL_INIT_VIDEO);
    // The hints must be set first: SDL reads those on driver and batching when it creates the
    // renderer, and the scale quality when it creates the texture.
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "linear");
    SDL_Window* window = SDL_CreateWindow("bench", 0, 0, 1280, 720, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    SDL_Texture* texture = SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, ATLAS, ATLAS);
    // One check covers all three: without a window there is no renderer, and without a renderer no
    // texture.
    if (!texture) return state.SkipWithError(SDL_GetError());
    SDL_UpdateTexture(texture, nullptr, atlas(false).data(), ATLAS * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureAlphaMod(texture, 128);
    double angle = 0;
    for (auto _ : state) {
        angle += 0.02;
        SDL_RenderClear(renderer);
        for (int i = 0; i < COUNT; ++i) {
            const Sprite s = sprite(i);
            const SDL_Rect from{s.u, s.v, SIZE, SIZE};
            // SDL places the top left corner, so half the size is taken off. The null centre below
            // makes it turn about the middle.
            const SDL_FRect to{s.x - SIZE / 2, s.y - SIZE / 2, SIZE, SIZE};
            SDL_RenderCopyExF(renderer, texture, &from, &to, (angle + i) * 180 / M_PI, nullptr, SDL_FLIP_NONE);
        }
        // Batched copies wait in SDL's queue; without the flush glFinish() would not wait for
        // them.
        SDL_RenderFlush(renderer);
        glFinish();
    }
    SDL_DestroyTexture(texture);
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
}
BENCHMARK(sdlRenderer)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->MinTime(0.5);

#ifdef WITH_SFML
static void sfml(benchmark::State& state)
{
    if (!std::getenv("DISPLAY")) return state.SkipWithError("needs an X server");
    sf::RenderWindow window(sf::VideoMode(1280, 720), "bench", sf::Style::None);
    sf::Image image;
    image.create(ATLAS, ATLAS, atlas(false).data());
    sf::Texture texture;
    texture.loadFromImage(image);
    texture.setSmooth(true);
    std::vector<sf::Sprite> sprites;
    for (int i = 0; i < COUNT; ++i) {
        const Sprite s = sprite(i);
        // A sprite keeps only a pointer to its texture, which therefore has to outlive the vector.
        sf::Sprite& made = sprites.emplace_back(texture, sf::IntRect(s.u, s.v, SIZE, SIZE));
        made.setOrigin(SIZE / 2, SIZE / 2);
        made.setPosition(s.x, s.y);
        made.setColor(sf::Color(255, 255, 255, 128));
    }
    float angle = 0;
    for (auto _ : state) {
        angle += 0.02f;
        window.clear();
        for (int i = 0; i < COUNT; ++i) {
            // SFML takes degrees: 57.29578 is 180 / pi.
            sprites[size_t(i)].setRotation((angle + float(i)) * 57.29578f);
            window.draw(sprites[size_t(i)]);
        }
        glFinish();
    }
}
BENCHMARK(sfml)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime()->UseRealTime()->MinTime(0.5);
#endif

BENCHMARK_MAIN();
