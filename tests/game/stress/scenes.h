#pragma once
#include <string>
#include <vector>

namespace stress
{

struct Place {
    std::string way;
    std::vector<std::string> deeds; // what can be done there, each as a list of touches
};

// Where a player does something on purpose, and what.
const std::vector<Place>& places();

// Every panel, tab, fight and lottery, each as the way to it from the main screen. A word is a control to touch, or a point ("553,342");
// "~2" lets 2 seconds pass, "?" says yes to the question that may stand there, and what is in quotes is typed.
const std::vector<std::string>& scenes();

}
