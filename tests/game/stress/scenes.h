#pragma once
#include <string>
#include <vector>

namespace stress
{

// Every panel, tab, fight and draw, each as the way to it from the main screen. A word is a control to touch, or a point ("553,342");
// "~2" lets seconds pass, and "?" says yes to the question that may stand there.
const std::vector<std::string>& scenes();

}
