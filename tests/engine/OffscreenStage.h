#pragma once
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/display/ImageFile.h"
#include "engine/display/Painter.h"
#include "engine/display/Stage.h"
#include "engine/io/Window.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>

// Keeps leaks of the GPU driver out of the leak checker's report. The checker finds these names only while the driver is loaded, so the
// window below is never closed.
extern "C" inline __attribute__((used)) const char* __lsan_default_suppressions()
{
    return "leak:_dri.so\nleak:libEGL\nleak:libGL\nleak:libgallium\nleak:libLLVM\nleak:libSDL2\n";
}

// A stage that is drawn without a display, 1 pixel a point. All tests of the process share one window.
class OffscreenStage : public testing::Test
{
protected:
    OffscreenStage() { window.show(&stage); }
    ~OffscreenStage() override { window.show(nullptr); }

    static engine::Window& theWindow()
    {
        static engine::Window& w = *new engine::Window({"test", 1280, 720}); // never closed, see above
        return w;
    }

    // A screenshot of the stage. With PICTURES=folder in the environment it is also written there, as <suite>.<test>[-<name>].png.
    engine::Bitmap bitmap(const std::string& name = "")
    {
        const engine::Bitmap b = window.bitmap();
        if (const char* folder = std::getenv("PICTURES")) {
            const auto* test = testing::UnitTest::GetInstance()->current_test_info();
            const std::vector<uint8_t> png = engine::writePng(b);
            std::filesystem::create_directories(folder);
            std::ofstream(std::string(folder) + "/" + test->test_suite_name() + "." + test->name() + (name.empty() ? "" : "-" + name) +
                              ".png",
                          std::ios::binary)
                .write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
        }
        return b;
    }
    // the colour of a pixel, as 0xRRGGBB
    static engine::Colour at(const engine::Bitmap& b, int x, int y)
    {
        const uint8_t* p = &b.pixels[size_t(y * b.width + x) * 4];
        return engine::Colour(p[0] << 16 | p[1] << 8 | p[2]);
    }

    // A touch that begins and ends at a point.
    void tap(engine::Point where)
    {
        stage.touch(engine::Touch::BEGAN, where);
        stage.touch(engine::Touch::ENDED, where);
    }

    engine::Loop loop;
    engine::Window& window = theWindow();
    engine::Stage stage;
};
