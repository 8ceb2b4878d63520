#pragma once
#include "Drawings.h"

#include "engine/display/Texture.h"

#include <string>
#include <vector>

namespace world
{

engine::Bitmap drawn(const Recipe& recipe);

// Pictures side by side on one texture, and the description that says where each one is.
struct Atlas {
    engine::Bitmap texture;
    std::string description;
};
Atlas packed(const std::vector<Recipe>& recipes, const std::string& folder, const std::string& file);

}
