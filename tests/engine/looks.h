#pragma once
#include "engine/display/Texture.h"

// Compares a screenshot with its small copy in tests/data/looks. After a change on purpose, run the test with RENEW=1 in the environment,
// which writes the copy anew, and look at it.
void expectLook(const engine::Bitmap& screenshot, const std::string& name);

// The smallest rectangle around all that isn't black.
engine::Rect drawn(const engine::Bitmap& screenshot);

// While it lives, the window has the size of a smaller screen.
struct SmallerScreen {
    SmallerScreen(int width, int height);
    ~SmallerScreen();
};
