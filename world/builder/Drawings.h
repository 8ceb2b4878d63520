#pragma once
#include "Pen.h"

#include <string>
#include <vector>

namespace world
{

// One picture to draw: its index (the name by which layouts, tables and code ask for it) and its recipe.
struct Recipe {
    std::string index;
    int width = 0, height = 0;
    std::vector<std::string> words; // the drawing and its arguments
};

// Draws a recipe. See docs/world.md for the drawings and their arguments.
void draw(Pen& pen, const Recipe& recipe);
// Buttons and tabs have a picture for each state; other drawings have no states.
std::vector<std::string> statesOf(const std::string& drawing);

}
