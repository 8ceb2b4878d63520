/*
 * Holds figures as outlines in text form and draws one by name into a surface of its own. The
 * parts of a figure are traced, shaded and rimmed in the order of the table, so later ones cover
 * earlier ones. A name that is not in the table gives either null, which lets the caller turn to a
 * font, or an error.
 */
#include "Shapes.h"

#include "Words.h"

#include <cctype>
#include <map>
#include <sstream>
#include <vector>

namespace world
{

namespace
{
// An outline on a square of 100: M begins, L draws a line, C a curve by two control points and its end.
struct Part {
    // The colour is a name that tone() resolves. In the outline blanks separate all letters and
    // numbers, and each point needs its own letter.
    const char *colour, *outline;
    bool twice = false; // and once more, mirrored
};

struct Shape {
    // Measured on the square of 100, like the outlines: 2.5 comes out as 7.5 pixels.
    double rim; // width of the line around each part
    std::vector<Part> parts;
};

// Parts are listed from back to front. A mirrored part is written for the left side: the belt's
// stud from 13 to 22 appears again from 78 to 87.
const std::map<std::string, Shape> SHAPES = {
    {"helmet",
     {2.5,
      {{"night", "M28 58 L72 58 L68 92 L32 92"},
       {"red", "M42 30 C42 2 46 2 50 2 C54 2 58 2 58 30"},
       {"white", "M16 60 C12 26 32 12 50 12 C68 12 88 26 84 60"},
       {"white", "M16 60 L40 60 L38 70 L45 76 L45 95 C30 95 18 88 16 60", true},
       {"gold", "M13 50 C36 44 64 44 87 50 L87 61 C64 55 36 55 13 61"},
       {"gold", "M46 56 L54 56 L53 78 L47 78"}}}},
    {"shoulder",
     {2.5,
      {{"white", "M30 78 C46 66 68 66 84 74 L78 92 C64 84 50 84 40 94"},
       {"white", "M20 66 C38 50 68 50 90 60 L86 78 C66 68 42 70 29 82"},
       {"white", "M8 60 C8 26 38 8 64 12 C84 16 94 36 94 62 C70 46 34 46 14 70"},
       {"gold", "M8 60 C34 38 70 38 94 52 L94 63 C70 48 36 48 14 71"},
       {"red", "M52 18 L62 28 L52 38 L42 28"}}}},
    {"chest",
     {2.5,
      {{"white", "M28 56 L72 56 L78 92 C60 99 40 99 22 92"},
       {"white", "M26 54 L74 54 L75 74 C60 82 40 82 25 74"},
       {"white", "M24 10 L76 10 L90 30 L79 42 L77 58 C68 66 56 66 50 58 C44 66 32 66 23 58 L21 42 L10 30"},
       {"gold", "M22 8 L38 10 C42 22 58 22 62 10 L78 8 L82 18 L67 18 C60 36 40 36 33 18 L18 18"},
       {"red", "M50 30 L58 40 L50 50 L42 40"}}}},
    {"bracer",
     {2.5,
      {{"white", "M20 20 C34 18 46 12 50 2 C54 12 66 18 80 20 L68 88 C56 94 44 94 32 88"},
       {"amber", "M23 34 C42 42 58 42 77 34 L75 46 C58 54 42 54 25 46"},
       {"amber", "M28 62 C42 69 58 69 72 62 L70 74 C58 80 42 80 30 74"},
       {"gold", "M42 37 L58 37 L58 53 L42 53"},
       {"gold", "M43 64 L57 64 L57 79 L43 79"}}}},
    {"gauntlet",
     {2.5,
      {{"white", "M24 54 L14 40 C10 32 20 28 25 34 L36 48"},
       {"white", "M32 58 L30 22 C30 13 41 13 42 22 L43 50"},
       {"white", "M43 54 L43 14 C43 5 55 5 55 14 L55 50"},
       {"white", "M55 54 L56 19 C57 10 68 11 67 20 L66 54"},
       {"white", "M65 58 L69 32 C71 24 81 26 79 35 L74 66"},
       {"white", "M24 50 C40 42 62 42 76 52 L72 74 L30 74"},
       {"gold", "M28 70 L72 70 L82 95 C60 99 40 99 18 95"}}}},
    {"belt",
     {2.5,
      {{"orange", "M3 36 C30 46 70 46 97 36 L95 64 C70 74 30 74 5 64"},
       {"gold", "M14 48 L22 50 L21 59 L13 57", true},
       {"gold", "M34 30 L66 30 L66 80 L34 80"},
       {"red", "M50 40 L60 55 L50 70 L40 55"}}}},
    {"legs",
     {2.5,
      {{"white", "M10 6 L47 6 L45 50 L41 94 L19 94 L15 50", true},
       {"gold", "M9 4 L48 4 L47 15 L11 15", true},
       {"gold", "M11 48 C18 36 40 36 47 48 C42 64 18 64 11 48", true}}}},
    {"coliseum",
     {0.8,
      {{"red", "M26 22 L26 2 L42 8 L29 13 L29 22", true},
       {"cream", "M3 40 C3 12 97 12 97 40 L92 88 C74 99 26 99 8 88"},
       {"slate", "M9 38 C12 18 88 18 91 38 C88 56 12 56 9 38"},
       {"amber", "M24 40 C28 29 72 29 76 40 C72 50 28 50 24 40"},
       {"cream", "M3 40 C10 62 90 62 97 40 L96 50 C88 70 12 70 4 50"},
       {"night", "M43 92 L43 78 C43 68 57 68 57 78 L57 92"},
       {"night", "M25 89 L24 78 C24 69 35 70 35 79 L36 91", true},
       {"night", "M12 84 L10 74 C10 66 18 68 18 75 L20 87", true}}}},
};

// Makes the outline the current path and leaves painting to the caller. Coordinates pass through
// the scale in force at the time of the call.
void trace(cairo_t* c, const char* outline)
{
    std::istringstream in(outline);
    double x1, y1, x2, y2, x, y;
    cairo_new_path(c);
    for (char step; in >> step;) {
        if (step == 'C') {
            in >> x1 >> y1 >> x2 >> y2 >> x >> y;
            cairo_curve_to(c, x1, y1, x2, y2, x, y);
        } else {
            in >> x >> y;
            // Serves M as well as L: on an empty path cairo takes the first line as a move. An M
            // further on would therefore draw a line and not begin a second outline.
            cairo_line_to(c, x, y);
        }
    }
    cairo_close_path(c);
}
}

// Gives a new reference that the caller must release, or null if the name is not in the table and
// does not begin with a letter.
cairo_surface_t* shape(const std::string& name)
{
    constexpr int SIZE = 300;
    const auto found = SHAPES.find(name);
    if (found == SHAPES.end()) {
        // A name in letters must be one of ours, so a misspelt one is reported instead of being
        // set as text. The cast matters because bytes of UTF-8 may be negative as char, which
        // isalpha does not accept.
        if (std::isalpha(static_cast<unsigned char>(name[0]))) throw std::runtime_error("unknown figure \"" + name + "\"");
        return nullptr;
    }
    Pen p(SIZE, SIZE);
    // Set outside the save and restore below, so it holds for all parts.
    cairo_set_line_join(p.c, CAIRO_LINE_JOIN_ROUND);
    for (const Part& part : found->second.parts) {
        const Pair k = tone(part.colour);
        // The flag counts as 0 or 1, so a part is drawn once or twice.
        for (int side = 0; side <= part.twice; ++side) {
            // Keeps scale and mirroring from adding up from one part to the next.
            cairo_save(p.c);
            cairo_scale(p.c, SIZE / 100., SIZE / 100.);
            // Turns x into 100 - x, so a point at 14 lands on 86.
            if (side) cairo_translate(p.c, 100, 0), cairo_scale(p.c, -1, 1);
            trace(p.c, part.outline);
            // The shading runs over the whole square and not over each part, so all parts are lit
            // from the same height. A quarter of steel in the foot colour draws the lower ends
            // together.
            p.fade(0, 100, k.top, mix(k.foot, palette::steelFoot, .25));
            // The rim is the part's own foot colour, taken 70 percent towards ink. It is drawn
            // before the restore, so its width is still scaled.
            p.fillAndRim(mix(k.foot, palette::ink, .7), found->second.rim);
            cairo_restore(p.c);
        }
    }
    // The pen gives up its reference when it goes out of scope here; the extra one keeps the
    // surface alive for the caller.
    return cairo_surface_reference(p.surface);
}

}
