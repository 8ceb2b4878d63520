// Wheels, boards and prizes of the lotteries.
#include "Words.h"

#include <cmath>

namespace world
{

using namespace palette;

namespace
{
// The point on the circle at this part of a turn: clockwise, 0 at the top.
std::pair<double, double> onCircle(const Pen& p, double part, double radius)
{
    return {p.w / 2 + radius * sin(part * 2 * M_PI), p.h / 2 - radius * cos(part * 2 * M_PI)};
}

void goldRing(Pen& p, double x, double y, double radius, double width)
{
    p.disc(x, y, radius);
    p.rim(rgb(0x4d3a18), width + 3);
    p.disc(x, y, radius);
    p.fade(y - radius, y + radius, rgb(0xfff3c8), rgb(0xa57a38));
    cairo_set_line_width(p.c, width);
    cairo_stroke(p.c);
}

void pips(Pen& p, double x, double y, double size, int count)
{
    p.box(x - size / 2, y - size / 2, size, size, size * .2);
    p.fade(y - size / 2, y + size / 2, rgb(0xffffff), rgb(0xe9dcc0));
    p.fillAndRim(rgb(0x4d3a18), 1.5);
    // For each number its pips: one bit for each field of a 3 by 3 grid.
    static constexpr int FACES[] = {0b000010000, 0b100000001, 0b100010001, 0b101000101, 0b101010101, 0b101101101};
    for (int place = 0; place < 9; ++place) {
        if (!(FACES[(count + 5) % 6] >> place & 1)) continue;
        p.disc(x + (place % 3 - 1) * size * .26, y + (place / 3 - 1) * size * .26, size * (count == 1 ? .16 : .095));
        p.colour(count == 1 || count == 4 ? red : night);
        p.fill();
    }
}

// Fills the board's ground, and clips everything to it until endBoard().
void beginBoard(Pen& p, Colour above, Colour below)
{
    cairo_save(p.c);
    p.box(3, 3, p.w - 6, p.h - 6, 14);
    cairo_clip(p.c);
    p.fade(0, p.h, above, below);
    cairo_paint(p.c);
}

// Figures from the word `from` on, each as figure@x,y,size; then the rim.
void endBoard(Pen& p, const Words& a, size_t from)
{
    for (size_t i = from; i < a.count(); ++i) {
        const std::string word = a.text(i);
        const size_t at = word.find('@');
        double x, y, size;
        if (at == word.npos || sscanf(word.c_str() + at, "@%lf,%lf,%lf", &x, &y, &size) != 3)
            throw std::runtime_error("expected figure@x,y,size: " + word);
        p.figureShadow(x, y, size, word.substr(0, at));
        p.figure(x, y, size, word.substr(0, at));
    }
    cairo_restore(p.c);
    p.box(3, 3, p.w - 6, p.h - 6, 14);
    p.rim(rgb(0x4d3a18), 5);
    p.box(3, 3, p.w - 6, p.h - 6, 14);
    p.rim(gold, 3);
}
}

// Sectors in a ring of lamps, the first at the top. With "dice" they show the faces of a die, clockwise 3, 2, 1, 6, 5, 4.
void wheel(Pen& p, const Words& a)
{
    const int sectors = int(a.number(1, 12));
    const double x = p.w / 2, y = p.h / 2, band = p.w * .055, outer = x - 4, r = outer - band;
    p.disc(x, y, outer);
    p.fade(0, p.h, red, redFoot);
    p.fill();
    for (int i = 0; i < sectors; ++i) {
        const Pair k = tone(i % 2 ? "violet" : "blue");
        cairo_new_path(p.c);
        cairo_move_to(p.c, x, y);
        cairo_arc(p.c, x, y, r, (i - .5) * 2 * M_PI / sectors - M_PI / 2, (i + .5) * 2 * M_PI / sectors - M_PI / 2);
        cairo_close_path(p.c);
        p.glow(x, y, r, night, mix(k.foot, slateTop, .3));
        p.fillAndRim(rgb(0xd8b36a, .8), 1.5);
        const auto [px, py] = onCircle(p, double(i) / sectors, r * .72);
        if (a.text(2) == "dice") pips(p, px, py, r * .32, (8 - i) % 6 + 1);
    }
    goldRing(p, x, y, r, band * .16);
    goldRing(p, x, y, outer, band * .14);
    for (int i = 0; i < 2 * sectors; ++i) {
        const auto [px, py] = onCircle(p, i / (2. * sectors), r + band / 2);
        p.disc(px, py, band * .6);
        p.glow(px, py, band * .6, rgb(0xffe9a8, .8), rgb(0xffe9a8, 0));
        p.fill();
        p.disc(px, py, band * .2);
        p.colour(i % 2 ? amber : rgb(0xfffbe8));
        p.fill();
    }
    if (a.text(2) == "dice") return;
    p.disc(x, y, r * .5);
    p.glow(x, y, r * .5, steel, slateFoot);
    p.fill();
    goldRing(p, x, y, r * .5, 3);
}

// A hand that points up. Arguments: the y and the radius of its hub, the y of its tip.
void hand(Pen& p, const Words& a)
{
    const double x = p.w / 2, y = a.number(1, p.h / 2), r = a.number(2, 12), tip = a.number(3, 2);
    cairo_new_path(p.c);
    for (const auto& [px, py] : {std::pair{x, tip}, {x + r * .62, y - r * .5}, {x - r * .62, y - r * .5}}) cairo_line_to(p.c, px, py);
    cairo_close_path(p.c);
    cairo_set_line_join(p.c, CAIRO_LINE_JOIN_ROUND);
    p.fade(tip, y, rgb(0xfff3b0), amberFoot);
    p.fillAndRim(rgb(0x4d3a18), 2);
    p.disc(x, y, r);
    p.glow(x, y, r, lit(red, .2), redFoot);
    p.fill();
    goldRing(p, x, y, r, r * .14);
    p.star(x, y, r * .6);
    p.fade(y - r, y + r, rgb(0xfff0a0), rgb(0xf0992a));
    p.fillAndRim(rgb(0x7a430c), 1);
}

void die(Pen& p, const Words& a)
{
    pips(p, p.w / 2, p.h / 2, p.w - 4, int(a.number(1, 1)));
}

// The running light around a cell.
void halo(Pen& p, const Words&)
{
    for (int inset = 1; inset <= 8; ++inset) {
        p.box(inset, inset, p.w - 2 * inset, p.h - 2 * inset, 20 - inset);
        p.rim(rgb(0xffd75e, inset * inset / 80.), 1.5);
    }
    p.box(9, 9, p.w - 18, p.h - 18, 11);
    p.colour(rgb(0xffe9a8, .28));
    p.fillAndRim(rgb(0xfffbe8), 3);
}

// Deep water with shafts of light and bubbles.
void reef(Pen& p, const Words& a)
{
    beginBoard(p, rgb(0x1f6f9e), rgb(0x0a1838));
    for (int i = 0; i < 6; ++i) {
        const double x = p.w * (.05 + .19 * i);
        cairo_new_path(p.c);
        for (const auto& [px, py] : {std::pair{x, 0.}, {x + 36, 0.}, {x - 30, p.h}, {x - 130, p.h}}) cairo_line_to(p.c, px, py);
        p.fade(0, p.h * .85, {1, 1, 1, .13}, {1, 1, 1, 0});
        p.fill();
    }
    for (int i = 0; i < 48; ++i) {
        p.disc(p.w * std::fmod(i * .5698, 1.), p.h * std::fmod(i * .7549, 1.), 2 + i % 5); // spread evenly
        p.colour({1, 1, 1, .07});
        p.fillAndRim({1, 1, 1, .22}, 1);
    }
    endBoard(p, a, 1);
}

// A meadow with a road that winds upwards through the cells. Arguments: how many cells, cells a row, x and y of the first cell's middle,
// the distances between columns and between rows; then figures.
void trail(Pen& p, const Words& a)
{
    beginBoard(p, rgb(0x2c6558), rgb(0x143532));
    const int cells = int(a.number(1, 100)), columns = int(a.number(2, 10));
    cairo_set_line_join(p.c, CAIRO_LINE_JOIN_ROUND);
    for (const auto& [width, colour] : {std::pair{26., rgb(0x4d3a18)}, {20., gold}}) {
        cairo_new_path(p.c);
        for (int i = 0; i < cells; ++i) {
            const int row = i / columns, column = row % 2 ? columns - 1 - i % columns : i % columns;
            cairo_line_to(p.c, a.number(3, 0) + column * a.number(5, 0), a.number(4, 0) - row * a.number(6, 0));
        }
        p.rim(colour, width);
    }
    endBoard(p, a, 7);
}

// A figure several times in a heap, on a glow. Arguments: the figure, how many.
void heap(Pen& p, const Words& a)
{
    const int count = int(a.number(2, 1));
    int rows = 1;
    while (rows * (rows + 1) / 2 < count) ++rows;
    const double size = p.h * .9 / (1 + .42 * rows);
    p.disc(p.w / 2, p.h / 2, p.h / 2);
    p.glow(p.w / 2, p.h / 2, p.h / 2, rgb(0x7fc0ff, .5), rgb(0x7fc0ff, 0));
    p.fill();
    for (int row = 0, left = count; left > 0; left -= rows - row++) {
        const int inRow = std::min(left, rows - row);
        for (int i = 0; i < inRow; ++i) {
            const double x = (p.w - size) / 2 + (i - (inRow - 1) / 2.) * size * .8,
                         y = (p.h - size) / 2 + ((rows - 1) / 2. - row) * size * .5;
            p.figureShadow(x, y, size, a.text(1));
            p.figure(x, y, size, a.text(1));
        }
    }
}

}
