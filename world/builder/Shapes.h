#pragma once
#include <cairo.h>

#include <string>

namespace world
{

// A figure of our own, for what the colour font lacks; null where there is none of that name.
cairo_surface_t* shape(const std::string& name);

}
