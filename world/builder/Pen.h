#pragma once
#include <cairo.h>

#include <string>

namespace world
{

struct Colour {
    double r, g, b, a = 1;
};
Colour rgb(unsigned value, double alpha = 1);
Colour mix(Colour from, Colour to, double share); // 0 gives the first
Colour lit(Colour k, double by);                  // towards white, or with a negative share towards black

// The colours that the drawings share.
namespace palette
{
extern const Colour gold, paleGold, bronze, cream, slateTop, slateFoot, night, red, redFoot, amber, amberFoot, steel, steelFoot, green,
    greenFoot, ink;
Colour quality(int n); // 0 and 1 are grey, then green, blue, violet, orange, dark gold
}

enum class Align { left, centre, right };

// Draws on one picture. Light comes from above, shadows fall down, rims are gold.
class Pen
{
public:
    Pen(int width, int height);
    ~Pen();
    Pen(const Pen&) = delete;
    Pen& operator=(const Pen&) = delete;

    cairo_t* c;
    cairo_surface_t* surface;
    const double w, h;

    void colour(Colour k);
    void fade(double top, double foot, Colour above, Colour below);
    void glow(double x, double y, double radius, Colour middle, Colour rim);

    void box(double x, double y, double w, double h, double radius);
    void disc(double x, double y, double radius);
    void diamond(double x, double y, double half);
    void star(double x, double y, double radius, int points = 5, double waist = 0.42);
    void fill();
    void fillAndRim(Colour rim, double width);
    void rim(Colour k, double width);
    void shadow(double x, double y, double w, double h, double radius, double reach, double depth = 0.35);

    // One line of text, vertically in the middle of the box, and scaled down if it is too wide.
    void text(double x, double y, double w, double h, const std::string& words, double size, Colour k, Align align = Align::centre,
              bool bold = true);
    // Text as a picture: shaded from above, with a dark outline.
    void lettering(double x, double y, double w, double h, const std::string& words, double size, Colour above, Colour below,
                   Colour outline, Align align = Align::centre);
    void stamp(double x, double y, double w, double h, const std::string& words, double size, Colour above, Colour below); // no outline
    // A figure out of the colour font, or one of our shapes, fitted into a square: in its middle, or standing on its foot.
    void figure(double x, double y, double size, const std::string& glyph, bool standing = false);
    void figureShadow(double x, double y, double size, const std::string& glyph); // its own shape, dark and soft
};

}
