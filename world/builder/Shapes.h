#pragma once
#include <cairo.h>

#include <string>

namespace world
{

// A figure of our own, by its name, for what the colour font lacks. Null for a character, which that font draws.
cairo_surface_t* shape(const std::string& name);

}
