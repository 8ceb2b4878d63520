#pragma once
#include "Drawings.h"
#include "Sources.h"

#include <map>
#include <set>
#include <string>
#include <vector>

namespace world
{

// What a source says of a picture that it names: the size of the control that shows it, 0 if unknown.
struct Wanted {
    int width = 0, height = 0;
    std::string by; // the first source that names it
};

// The pictures of the package by the file that holds them. "commons/buttons/ok_up" lies in the atlas "commons/buttons"; an index of two
// parts, such as "bigFiles/login1" or "items/sword.png", has a file of its own.
class Pictures
{
public:
    Pictures(const std::filesystem::path& folder, Tables& tables);

    // Adds a labelled tile for each index without a recipe, and gives their names.
    std::vector<std::string> addMissing(const std::map<std::string, Wanted>& wanted);

    std::map<std::string, std::vector<Recipe>> files;

private:
    void add(const std::string& folder, std::string_view line, const Scope& scope, Tables& tables);
    void add(Recipe recipe);

    std::set<std::string> _known;
};

}
