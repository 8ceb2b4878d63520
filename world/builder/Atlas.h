#pragma once
#include "Container.h"
#include "Drawings.h"

#include <string>
#include <vector>

namespace world
{

Pixels drawn(const Recipe& recipe);
void writePng(const Pixels& picture, const std::string& file);

// Pictures side by side on one texture, and the description that says where each one is.
struct Atlas {
    Pixels texture;
    std::string description;
};
Atlas packed(const std::vector<Recipe>& recipes, const std::string& folder, const std::string& file);

}
