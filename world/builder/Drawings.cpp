/*
 * Turns the words of a recipe into a picture with cairo. draw looks up the first word in the table
 * of drawings and calls that function, which reads the later words as its arguments: colours,
 * labels, figures, numbers. Shapes are laid out from the pen's width and height, apart from some
 * fixed margins and bars. Layers go from back to front, so the order of the calls is the picture:
 * shadow, body, rim, gloss, then figure or lettering. A drawing, colour or effect that isn't known
 * throws, and drawn adds the name of the picture to the message.
 */
#include "Words.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <stdexcept>

namespace world
{

using namespace palette;

// Colour names in recipes lead here, each to a colour for the top and one for the foot. An unknown
// name throws instead of falling back, so a misspelt colour stops the build. Beware that slate
// gives the steel pair, while the slate of the panels is called night.
Pair tone(const std::string& name)
{
    static const std::map<std::string, Pair> tones = {
        {"amber", {amber, amberFoot}},
        {"slate", {steel, steelFoot}},
        {"red", {rgb(0xd65b4c), rgb(0x8e2c25)}},
        {"green", {green, greenFoot}},
        {"gold", {paleGold, rgb(0xc0832c)}},
        {"coral", {rgb(0xfff4ec), rgb(0xff5a44)}},
        {"sun", {rgb(0xfff6c4), rgb(0xf5b23e)}},
        {"white", {rgb(0xffffff), rgb(0xc9d3e6)}},
        {"violet", {rgb(0xc893ff), rgb(0x6d35b0)}},
        {"blue", {rgb(0x7fc0ff), rgb(0x2a68b8)}},
        {"night", {slateTop, slateFoot}},
        {"orange", {rgb(0xffc46b), rgb(0xd0691a)}},
        {"cream", {rgb(0xfffbe8), rgb(0xe9cf9c)}},
    };
    const auto found = tones.find(name);
    if (found == tones.end()) throw std::runtime_error("unknown colour \"" + name + "\"");
    return found->second;
}

namespace
{
// The gems are centred on the corners themselves, so half of each lies outside the given box. The
// caller has to leave that room: window insets its panel by 10, and gems of size 7 then start at
// 3. The small white diamond, a little above the centre, is the glint.
void gems(Pen& p, double x, double y, double w, double h, double size)
{
    for (const double px : {x, x + w}) {
        for (const double py : {y, y + h}) {
            p.diamond(px, py, size);
            p.fade(py - size, py + size, paleGold, gold);
            p.fillAndRim(rgb(0x6b5127), 1.2);
            p.diamond(px, py - size * .15, size * .4);
            p.colour({1, 1, 1, .55});
            p.fill();
        }
    }
}

// The frame of every panel: slate, a gold rim with a fine bronze line inside it, a gem on each corner.
void panel(Pen& p, double x, double y, double w, double h)
{
    p.shadow(x, y, w, h, 14, 8);
    p.box(x, y, w, h, 12);
    p.fade(y, y + h, slateTop, slateFoot);
    p.fillAndRim(rgb(0x4d3a18), 5);
    p.box(x, y, w, h, 12);
    p.fade(y, y + h, paleGold, rgb(0xa57a38));
    // This gold stroke lies centred on the dark one of 5 pixels, so one dark pixel stays visible
    // on either side. It goes to cairo directly because the gold is a gradient, and rim takes a
    // single colour.
    cairo_set_line_width(p.c, 3);
    cairo_stroke(p.c);
    p.box(x + 5, y + 5, w - 10, h - 10, 8);
    p.rim(rgb(0x7a6238, .7), 1);
    gems(p, x, y, w, h, 7);
}

void window(Pen& p, const Words&)
{
    panel(p, 10, 10, p.w - 20, p.h - 20);
}

// A dialog with a title bar: what questions and small panels stand on.
void dialog(Pen& p, const Words&)
{
    p.box(2, 2, p.w - 4, p.h - 4, 12);
    p.fade(0, p.h, slateTop, slateFoot);
    p.fill();
    // The clip keeps the square title bar inside the rounded corners. Cairo can only narrow a
    // clip, so the saved state has to be restored before the gold outline, whose outer half would
    // otherwise be cut away.
    cairo_save(p.c);
    p.box(2, 2, p.w - 4, p.h - 4, 12);
    cairo_clip(p.c);
    cairo_rectangle(p.c, 0, 0, p.w, 38);
    p.fade(0, 38, red, redFoot);
    p.fill();
    cairo_rectangle(p.c, 0, 2, p.w, 14);
    p.colour({1, 1, 1, .08});
    p.fill();
    cairo_rectangle(p.c, 0, 37, p.w, 2);
    p.colour(gold);
    p.fill();
    cairo_rectangle(p.c, 0, 39, p.w, 6);
    p.fade(39, 45, {0, 0, 0, .35}, {0, 0, 0, 0});
    p.fill();
    cairo_restore(p.c);
    p.box(2, 2, p.w - 4, p.h - 4, 12);
    p.fade(0, p.h, paleGold, rgb(0xa57a38));
    cairo_set_line_width(p.c, 3);
    cairo_stroke(p.c);
}

// A flat part of a panel: a darker field that groups what belongs together.
void sheet(Pen& p, const Words& a)
{
    // How dark the field is, as an opacity from 0 to 1.
    const double depth = a.number(1, .38);
    p.box(1, 1, p.w - 2, p.h - 2, 8);
    p.colour(rgb(0x080c18, depth));
    p.fillAndRim(rgb(0xd8b36a, .35), 1);
}

void card(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "slate"));
    // The shadow ends two pixels below the card: at a height of 100 it reaches 98 and the card
    // itself 96.
    p.box(2, 3, p.w - 4, p.h - 5, 9);
    p.colour({0, 0, 0, .4});
    p.fill();
    p.box(2, 2, p.w - 4, p.h - 6, 9);
    p.fade(0, p.h, mix(k.top, slateTop, .55), mix(k.foot, slateFoot, .6));
    p.fillAndRim(mix(k.top, gold, .5), 1.6);
    p.box(4, 4, p.w - 8, p.h * .36, 7);
    p.colour({1, 1, 1, .05});
    p.fill();
}

void tips(Pen& p, const Words&)
{
    p.box(1.5, 1.5, p.w - 3, p.h - 3, 8);
    p.fade(0, p.h, rgb(0x1d2438, .97), rgb(0x0e1322, .97));
    p.fillAndRim(gold, 2);
    p.box(5, 5, p.w - 10, p.h - 10, 5);
    p.rim(rgb(0x7a6238, .5), 1);
}

// A dark band that fades out at both ends, under one line of text.
void band(Pen& p, const Words& a)
{
    const double depth = a.number(1, .7);
    cairo_pattern_t* across = cairo_pattern_create_linear(0, 0, p.w, 0);
    // The ground reaches its full depth at a tenth of the width and keeps it up to nine tenths.
    for (const auto& [at, alpha] : {std::pair{0., 0.}, {.1, depth}, {.9, depth}, {1., 0.}})
        cairo_pattern_add_color_stop_rgba(across, at, .03, .04, .09, alpha);
    cairo_set_source(p.c, across);
    cairo_rectangle(p.c, 0, 0, p.w, p.h);
    p.fill();
    // The context keeps a reference of its own to the pattern, so only ours is given up here.
    cairo_pattern_destroy(across);
    for (const double y : {1., p.h - 2}) {
        cairo_pattern_t* line = cairo_pattern_create_linear(0, 0, p.w, 0);
        // The two gold lines have an opacity of .8 as long as the band's depth is at least .5. A
        // fainter band gets fainter lines: depth .25 gives .4.
        for (const auto& [at, alpha] : {std::pair{0., 0.}, {.5, .8 * std::min(1., depth * 2)}, {1., 0.}}) {
            cairo_pattern_add_color_stop_rgba(line, at, gold.r, gold.g, gold.b, alpha);
        }
        cairo_set_source(p.c, line);
        cairo_rectangle(p.c, 0, y, p.w, 1);
        p.fill();
        cairo_pattern_destroy(line);
    }
}

void ribbon(Pen& p, const Words& a)
{
    // How far the ends are cut in: two fifths of the height, but at most 18 pixels. The text keeps
    // 10 pixels clear of both cuts; on a ribbon 40 high the notch is 16, and the text runs from 26
    // to 26 before the right edge.
    const double notch = std::min(18., p.h * .4), t = 2, f = p.h - 4;
    cairo_new_path(p.c);
    for (const auto& [x, y] :
         {std::pair{2., t}, {p.w - 2, t}, {p.w - 2 - notch, (t + f) / 2}, {p.w - 2, f}, {2., f}, {2 + notch, (t + f) / 2}}) {
        cairo_line_to(p.c, x, y);
    }
    cairo_close_path(p.c);
    p.fade(t, f, red, redFoot);
    p.fillAndRim(paleGold, 2);
    p.lettering(notch + 10, t, p.w - 2 * notch - 20, f - t, a.text(1), p.h * .54, rgb(0xfffbe8), rgb(0xf3cf85), rgb(0x4b1512));
}

// The body that button and sign share, without a label. The disabled grey replaces the given
// colour first, and hover or down then lighten or darken what is there.
void buttonFace(Pen& p, const Words& a, const Pair& given, double radius)
{
    const bool down = a.state("down"), off = a.state("disabled");
    Pair k = off ? Pair{rgb(0x8a8f99), rgb(0x5f646e)} : given;
    if (a.state("hover")) k = {lit(k.top, .16), lit(k.foot, .12)};
    if (down) k = {lit(k.top, -.18), lit(k.foot, -.16)};
    // A pressed face moves from 1.5 down to 3 while its shadow stays at 4. Both have the same
    // height, so the visible strip of shadow shrinks from 2.5 pixels to 1, which makes the button
    // look pushed in.
    const double y = down ? 3 : 1.5, bh = p.h - 6;
    p.box(1.5, 4, p.w - 3, bh, radius);
    p.colour({0, 0, 0, .38});
    p.fill();
    p.box(1.5, y, p.w - 3, bh, radius);
    p.fade(y, y + bh, k.top, k.foot);
    p.fillAndRim(mix(k.foot, ink, .62), 2);
    p.box(4, y + 2.5, p.w - 8, bh * .4, radius * .75);
    p.fade(y, y + bh * .42, {1, 1, 1, down ? .12 : .34}, {1, 1, 1, .06});
    p.fill();
}

void button(Pen& p, const Words& a)
{
    const std::string name = a.text(1, "amber");
    buttonFace(p, a, tone(name), p.h / 3.2);
    // Without a label the bare face is the whole picture.
    if (a.text(2).empty()) return;
    // The label sinks by the same 1.5 pixels as the face, so that the two move as one.
    const double drop = a.state("down") ? 1.5 : 0;
    p.lettering(8, drop - 1.5, p.w - 16, p.h - 3, a.text(2), p.h * .47, rgb(0xfffdf2), rgb(0xffedc4), mix(tone(name).foot, ink, .7));
}

// A button that shows a sign: cross, plus, minus, left, right, up, downwards, first, last or tick. Any other text is drawn as it is.
void sign(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "amber"));
    buttonFace(p, a, k, std::min(p.w, p.h) / 3.4);
    const std::string s = a.text(2);
    // The signs below are given in units of r around the centre x, y. On a button of 44 by 44, m
    // is 40 and r is 8.8, so the cross runs from 8.8 left of the centre to 8.8 right of it.
    const double drop = a.state("down") ? 1.5 : 0, m = std::min(p.w, p.h) - 4, x = p.w / 2, y = p.h / 2 - 1.5 + drop, r = m * .22;
    const auto lines = [&](std::initializer_list<std::initializer_list<std::pair<double, double>>> all) {
        // Each sign is stroked twice along the same path, wide and dark, then narrower and light,
        // which leaves a dark outline: 8 and 4.4 pixels at m 40, so 1.8 on each side. All its
        // lines are in one path, so that the outline of one can't cover the light part of another.
        for (const auto& [width, colour] : {std::pair{m * .2, mix(k.foot, ink, .75)}, {m * .11, rgb(0xfffbe8)}}) {
            cairo_new_path(p.c);
            cairo_set_line_cap(p.c, CAIRO_LINE_CAP_ROUND);
            cairo_set_line_join(p.c, CAIRO_LINE_JOIN_ROUND);
            for (const auto& line : all) {
                // Without a new sub-path, cairo would join the end of the previous line to the
                // start of this one.
                cairo_new_sub_path(p.c);
                for (const auto& [px, py] : line) cairo_line_to(p.c, x + px * r, y + py * r);
            }
            p.rim(colour, width);
        }
    };
    if (s == "cross")
        lines({{{-1, -1}, {1, 1}}, {{1, -1}, {-1, 1}}});
    else if (s == "plus")
        lines({{{-1.1, 0}, {1.1, 0}}, {{0, -1.1}, {0, 1.1}}});
    else if (s == "minus")
        lines({{{-1.1, 0}, {1.1, 0}}});
    else if (s == "left")
        lines({{{.5, -1}, {-.5, 0}, {.5, 1}}});
    else if (s == "right")
        lines({{{-.5, -1}, {.5, 0}, {-.5, 1}}});
    else if (s == "up")
        lines({{{-1, .5}, {0, -.5}, {1, .5}}});
    else if (s == "downwards")
        lines({{{-1, -.5}, {0, .5}, {1, -.5}}});
    else if (s == "first")
        lines({{{1, -1}, {0, 0}, {1, 1}}, {{-.8, -1}, {-.8, 1}}});
    else if (s == "last")
        lines({{{-1, -1}, {0, 0}, {-1, 1}}, {{.8, -1}, {.8, 1}}});
    else if (s == "tick")
        lines({{{-1, .1}, {-.2, .9}, {1.1, -.8}}});
    else
        p.lettering(0, drop - 2, p.w, p.h - 2, s, m * .62, rgb(0xfffdf2), rgb(0xffedc4), mix(k.foot, ink, .75));
}

// A tab shows its _hover picture while it is selected, else its _down picture.
void tab(Pen& p, const Words& a)
{
    const bool chosen = a.state("hover");
    // A tab that isn't selected is 3 pixels smaller on each side, so the selected one seems to
    // stand in front. Only hover is asked for here: the other states all give the same picture.
    const double inset = chosen ? 0 : 3;
    p.box(2 + inset, 3 + inset, p.w - 4 - 2 * inset, p.h - 6 - inset * 2, 9);
    if (chosen)
        p.fade(0, p.h, amber, amberFoot);
    else
        p.fade(0, p.h, rgb(0x3a4668), rgb(0x222b45));
    p.fillAndRim(chosen ? paleGold : rgb(0x8d7442), chosen ? 2 : 1.5);
    p.box(5 + inset, 5 + inset, p.w - 10 - 2 * inset, (p.h - 10) * .4, 7);
    p.colour({1, 1, 1, chosen ? .25 : .06});
    p.fill();
    p.text(8, 0, p.w - 16, p.h - 1, a.text(1), 18, rgb(0xfffbe8)); // looks like a button's label
}

// Wedges of light around a point. Each fills nine tenths of half its share of the circle: with 14
// rays they are 25.7 degrees apart and 11.6 wide. The light fades to nothing at reach, so the
// straight outer ends hardly show; the callers clip what goes beyond their shape.
void rays(Pen& p, double x, double y, double reach, double depth, int count = 14)
{
    for (int i = 0; i < count; ++i) {
        const double a = i * 2 * M_PI / count;
        cairo_new_path(p.c);
        cairo_move_to(p.c, x, y);
        cairo_line_to(p.c, x + cos(a) * reach, y + sin(a) * reach);
        cairo_line_to(p.c, x + cos(a + M_PI / count * .9) * reach, y + sin(a + M_PI / count * .9) * reach);
        p.glow(x, y, reach, {1, 1, 1, depth}, {1, 1, 1, 0});
        p.fill();
    }
}

// A round button of the main screen: a figure on slate, or on a colour of its own, and its name across the foot.
void medal(Pen& p, const Words& a)
{
    const std::string name = a.text(2), colour = a.text(3);
    // The name takes 26% of the height, up to 28 pixels, but only two thirds of that are kept free
    // of the disc, so the name overlaps its lower edge. At 100 by 100, foot is 26 and r about
    // 37.4; the disc ends near 78, and the name starts at 72.
    const double foot = name.empty() ? 0 : std::min(28., p.h * .26), r = std::min(p.w, p.h - foot * .66) / 2 - 4, x = p.w / 2, y = r + 3;
    p.disc(x, y + 2.5, r + 1);
    p.colour({0, 0, 0, .4});
    p.fill();
    p.disc(x, y, r);
    if (colour.empty())
        p.glow(x, y - r * .4, r * 1.6, rgb(0x5a70ab), rgb(0x161d33));
    else
        p.glow(x, y - r * .3, r * 1.35, lit(tone(colour).top, .12), lit(tone(colour).foot, -.12));
    p.fillAndRim(rgb(0x4d3a18), 5);
    cairo_save(p.c);
    p.disc(x, y, r);
    cairo_clip(p.c);
    if (!colour.empty()) rays(p, x, y, r, .22, 16);
    // Halving the vertical scale turns the disc that follows into a flat ellipse, gradient
    // included. The clip to the medal is still in force, and the restore ends both.
    cairo_translate(p.c, x, y - r * .62);
    cairo_scale(p.c, 1, .5);
    p.disc(0, 0, r * .74); // the light from above
    p.fade(-r * .74, r * .74, {1, 1, 1, .26}, {1, 1, 1, 0});
    p.fill();
    cairo_restore(p.c);
    p.disc(x, y, r);
    p.fade(y - r, y + r, colour.empty() ? paleGold : rgb(0xfff3c8), rgb(0xa57a38));
    cairo_set_line_width(p.c, colour.empty() ? 3 : 4);
    cairo_stroke(p.c);
    // A square with sides of 1.28 r has its corners at .91 r from its centre, so the figure stays
    // inside the rim. It is raised a little when there is a name below.
    const double size = r * 1.28, top = y - size / 2 - foot * .08;
    p.figureShadow(x - size / 2, top, size, a.text(1));
    p.figure(x - size / 2, top, size, a.text(1));
    if (name.empty()) return;
    cairo_save(p.c); // a dark glow, so that the name is readable on any sky and land
    cairo_translate(p.c, x, p.h - foot / 2 - 2);
    // Squeezes a circle as wide as the picture to a half-height of .56 foot. At a width of 100 and
    // a foot of 26 that is 50 by 14.6, centred on the line of the name.
    cairo_scale(p.c, 1, foot * .56 / (p.w / 2));
    p.disc(0, 0, p.w / 2);
    p.glow(0, 0, p.w / 2, rgb(0x0a0f1d, .8), rgb(0x0a0f1d, 0));
    p.fill();
    cairo_restore(p.c);
    p.lettering(0, p.h - foot - 2, p.w, foot, name, foot * .76, rgb(0xfffdf2), rgb(0xffe6b4), rgb(0x10162a));
}

// A dark groove for a number, with round ends.
void pill(Pen& p, const Words&)
{
    p.box(2, 4, p.w - 4, p.h - 5, p.h);
    p.colour({0, 0, 0, .35});
    p.fill();
    p.box(2, 2, p.w - 4, p.h - 5, p.h);
    p.fade(0, p.h, rgb(0x0b1020, .86), rgb(0x1c2540, .86));
    p.fillAndRim(rgb(0x4d3a18, .8), 4);
    p.box(2, 2, p.w - 4, p.h - 5, p.h);
    p.fade(0, p.h, paleGold, rgb(0xa57a38));
    cairo_set_line_width(p.c, 2);
    cairo_stroke(p.c);
}

void icon(Pen& p, const Words& a)
{
    // The figure takes 76% of the shorter side unless the second argument gives another share, and
    // is centred.
    const double size = std::min(p.w, p.h) * a.number(2, .76), x = (p.w - size) / 2, y = (p.h - size) / 2;
    p.figureShadow(x, y, size, a.text(1));
    p.figure(x, y, size, a.text(1));
}

void tileGround(Pen& p, double x, double y, double s, const Colour& k)
{
    p.box(x, y, s, s, s * .14);
    // The light middle stays between .2 and .95 for every channel, so even a pure colour is
    // neither black nor washed out there. The edge drops to .28 of the colour.
    p.glow(x + s / 2, y + s * .42, s * .75, {k.r * .75 + .2, k.g * .75 + .2, k.b * .75 + .2}, {k.r * .28, k.g * .28, k.b * .28});
    p.fillAndRim(lit(k, -.35), s * .07);
    p.box(x, y, s, s, s * .14);
    p.fade(y, y + s, lit(k, .35), k);
    cairo_set_line_width(p.c, s * .04);
    cairo_stroke(p.c);
    p.box(x + s * .05, y + s * .05, s * .9, s * .9, s * .1);
    p.rim({1, 1, 1, .22}, 1);
}

// The lit tile under an item; its colour tells the quality.
void tile(Pen& p, const Words& a)
{
    const int q = int(a.number(1, 1));
    // Quality 0 means an empty slot: a half transparent dark field with a faint diamond, and none
    // of the lit ground.
    if (q == 0) {
        p.box(2, 2, p.w - 4, p.h - 4, p.w * .13);
        p.colour(rgb(0x0a0f1d, .65));
        p.fillAndRim(rgb(0x6b7385, .8), 2);
        p.diamond(p.w / 2, p.h / 2, p.w * .14);
        p.rim(rgb(0x6b7385, .35), 1.5);
        return;
    }
    // The side comes from the width alone, so this expects a square picture: at 100 the margin is
    // 3.5 and the tile 93.
    tileGround(p, p.w * .035, p.h * .035, p.w * .93, quality(q));
}

// A skill: its figure on a round-cornered field of one colour.
void skill(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(2, "blue"));
    p.box(2, 2, p.w - 4, p.h - 4, p.w * .16);
    p.glow(p.w / 2, p.h * .4, p.w * .75, k.top, mix(k.foot, night, .55));
    p.fillAndRim(rgb(0x2a2010), 3);
    p.box(2, 2, p.w - 4, p.h - 4, p.w * .16);
    p.rim(gold, 2);
    const double size = p.w * .68;
    p.figureShadow((p.w - size) / 2, (p.h - size) / 2, size, a.text(1));
    p.figure((p.w - size) / 2, (p.h - size) / 2, size, a.text(1));
}

void head(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(2, "blue"));
    p.box(0, 0, p.w, p.h, p.w * .1);
    // Everything up to the restore is cut to the rounded corners, as the ground and the rays are
    // drawn larger than the shape. Making the clip uses up the path, hence the new rectangle.
    cairo_save(p.c);
    cairo_clip(p.c);
    cairo_rectangle(p.c, 0, 0, p.w, p.h);
    p.glow(p.w / 2, p.h * .35, p.w * .8, mix(k.top, steel, .35), mix(k.foot, night, .6));
    p.fill();
    rays(p, p.w / 2, p.h * .4, p.w, .12);
    const double size = p.w * .92;
    p.figureShadow((p.w - size) / 2, p.h * .08, size, a.text(1));
    p.figure((p.w - size) / 2, p.h * .08, size, a.text(1));
    // The veil has to come after the figure, to dim it, and before the lock, which stays bright.
    if (a.text(3) == "locked") {
        cairo_rectangle(p.c, 0, 0, p.w, p.h);
        p.colour({.03, .04, .08, .68});
        p.fill();
        p.figure(p.w * .3, p.h * .3, p.w * .4, "🔒");
    }
    cairo_restore(p.c);
    if (a.text(3) != "chosen") return;
    p.box(2, 2, p.w - 4, p.h - 4, p.w * .09);
    p.rim(green, 4);
}

// A cut stone with a sign on it.
void rune(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "blue"));
    const double x = p.w / 2, y = p.h / 2, r = std::min(p.w, p.h) * .4;
    // A hexagon around the centre that stands on a corner: the first point is straight up, the
    // others follow 60 degrees apart.
    const auto stone = [&](double reach) {
        cairo_new_path(p.c);
        for (int i = 0; i < 6; ++i) cairo_line_to(p.c, x + sin(i * M_PI / 3) * reach, y - cos(i * M_PI / 3) * reach);
        cairo_close_path(p.c);
    };
    cairo_save(p.c);
    // Only the shadow is moved down. Leaving the shift in place would move the stone and its sign
    // as well.
    cairo_translate(p.c, 0, r * .12);
    stone(r * 1.05);
    p.colour({0, 0, 0, .4});
    p.fill();
    cairo_restore(p.c);
    stone(r);
    p.fade(y - r, y + r, lit(k.top, .2), lit(k.foot, -.2));
    p.fillAndRim(mix(k.foot, ink, .6), 2);
    // The inner face has its gradient turned around, dark above and light below, so that it looks
    // carved into the stone.
    stone(r * .76);
    p.fade(y - r, y + r, lit(k.foot, -.1), k.top);
    p.fill();
    p.lettering(0, 0, p.w, p.h, a.text(2), r * .9, rgb(0xffffff), cream, mix(k.foot, ink, .6));
}

// An empty frame for heads and cards; its colour tells the quality.
void frame(Pen& p, const Words& a)
{
    const Colour k = quality(int(a.number(1, 1)));
    // The rim is 6% of the width, kept between 4 and 8 pixels. Its path is inset by half of that,
    // so at a width of 100 the 6 pixels cover exactly 0 to 6. Nothing is filled: the middle stays
    // transparent for what lies beneath.
    const double width = std::clamp(p.w * .06, 4., 8.), r = p.w * .1;
    p.box(width / 2, width / 2, p.w - width, p.h - width, r);
    p.rim(lit(k, -.55), width);
    p.box(width / 2, width / 2, p.w - width, p.h - width, r);
    p.fade(0, p.h, lit(k, .5), lit(k, -.1));
    cairo_set_line_width(p.c, width * .6);
    cairo_stroke(p.c);
    p.box(width, width, p.w - 2 * width, p.h - 2 * width, r * .7);
    p.rim({0, 0, 0, .35}, 1);
}

// A tall card: the figure before its own sky, with the ground dark enough for a name.
void portrait(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(2, "blue"));
    const double r = a.number(3, 14);
    p.box(0, 0, p.w, p.h, r);
    cairo_save(p.c);
    cairo_clip(p.c);
    cairo_rectangle(p.c, 0, 0, p.w, p.h);
    p.fade(0, p.h, mix(k.top, steel, .25), mix(k.foot, night, .7));
    p.fill();
    cairo_rectangle(p.c, 0, 0, p.w, p.h);
    p.glow(p.w / 2, p.h * .4, p.w * .8, {1, 1, 1, .3}, {1, 1, 1, 0});
    p.fill();
    rays(p, p.w / 2, p.h * .42, p.h, .17, 16);
    // The figure ends at .8 of the height. The ridge of the second hill waves around .765 by at
    // most .018, so it stays above that edge and covers it at every point.
    const double size = std::min(p.w * .96, p.h * .68), x = (p.w - size) / 2, y = p.h * .8 - size;
    for (int n = 0; n < 2; ++n) { // the second hill hides the lower edge of the figure: many figures end at the chest
        cairo_new_path(p.c);
        cairo_move_to(p.c, 0, p.h);
        // A ridge in steps of 8 pixels. It runs past the right edge so that no gap is left when
        // the width isn't a multiple of 8, and the phase n * 2.3 keeps the two hills from running
        // parallel.
        for (double px = 0; px <= p.w + 8; px += 8) cairo_line_to(p.c, px, p.h * (.7 + n * .065) + sin(px * .021 + n * 2.3) * p.h * .018);
        cairo_line_to(p.c, p.w, p.h);
        cairo_close_path(p.c);
        p.fade(p.h * .68, p.h, mix(k.foot, night, .3 + n * .2), mix(k.foot, night, .8));
        p.fill();
        // The figure is drawn in the first pass only, which puts it before the far hill and behind
        // the near one.
        if (n == 1) break;
        p.figureShadow(x, y, size, a.text(1));
        p.figure(x, y, size, a.text(1));
    }
    cairo_rectangle(p.c, 0, p.h * .7, p.w, p.h * .3);
    p.fade(p.h * .7, p.h, {0, 0, 0, 0}, {0, 0, 0, .6});
    p.fill();
    cairo_restore(p.c);
}

// A figure without ground: monsters, weapons, artifacts.
void figure(Pen& p, const Words& a)
{
    const double size = std::min(p.w, p.h) * .86, x = (p.w - size) / 2, y = (p.h - size) / 2;
    // A third word in the recipe is a colour, and puts a soft glow in that tone behind the figure.
    if (a.count() > 2) {
        const Colour k = tone(a.text(2)).top;
        p.disc(p.w / 2, p.h / 2, std::min(p.w, p.h) / 2);
        p.glow(p.w / 2, p.h / 2, std::min(p.w, p.h) / 2, {k.r, k.g, k.b, .6}, {k.r, k.g, k.b, 0});
        p.fill();
    }
    p.figureShadow(x, y, size, a.text(1));
    p.figure(x, y, size, a.text(1));
}

void word(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "gold"));
    const std::string side = a.text(3, "centre");
    // Any other word for the side, misspelt ones too, gives centred text.
    const Align align = side == "left" ? Align::left : side == "right" ? Align::right : Align::centre;
    const Colour foot = mix(k.top, k.foot, .45); // the tone's own foot is too dark on slate
    p.lettering(1, 0, p.w - 2, p.h - 1, a.text(2), p.h * .7, k.top, foot, mix(k.foot, ink, .8), align);
}

// The title of a page, drawn like the text labels that other pages have.
void title(Pen& p, const Words& a)
{
    p.text(0, 0, p.w, p.h, a.text(1), 26, rgb(0xf3d58c), Align::left);
}

// Letters below each other, on a small banner. A number stays on one line.
void banner(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "red"));
    cairo_new_path(p.c);
    for (const auto& [x, y] : {std::pair{2., 2.}, {p.w - 2, 2.}, {p.w - 2, p.h - 3}, {p.w / 2, p.h - 3 - p.w * .25}, {2., p.h - 3}})
        cairo_line_to(p.c, x, y);
    cairo_close_path(p.c);
    p.fade(0, p.h, k.top, k.foot);
    p.fillAndRim(paleGold, 2);
    std::vector<std::string> letters;
    char before = 0;
    for (const char byte : a.text(2)) {
        // Splits UTF-8 text into the entries that stand below each other. A byte of the form
        // 10xxxxxx continues a character and never opens an entry. Bytes beyond ASCII are negative
        // in a signed char, so two positive bytes in a row are plain characters and stay together:
        // a Chinese character, then 12, then another character give three entries. before starts
        // at 0, so that the first byte opens one.
        if ((byte & 0xc0) != 0x80 && !(byte > 0 && before > 0)) letters.emplace_back();
        letters.back() += before = byte;
    }
    // The letters share the height above the pointed end. For three of them on 40 by 150, room is
    // 128; the height would allow a size of 35, but 62% of the width allows only 24.8. Each step
    // is 1.16 of the size, so even the tightest column fills just 95% of the room. The lower limit
    // of 1 avoids a division by zero when the text is empty.
    const double room = p.h - p.w * .25 - 12, size = std::min(p.w * .62, room / std::max<size_t>(letters.size(), 1) * .82),
                 step = size * 1.16;
    double y = 6 + (room - step * letters.size()) / 2;
    for (const auto& letter : letters) p.lettering(0, y, p.w, step, letter, size, rgb(0xffffff), cream, mix(k.foot, ink, .6)), y += step;
}

// Words on a strip along the foot, to lie over a picture.
void strip(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "green"));
    // The strip is 28% of the height, but never thinner than 16 or thicker than 22 pixels, and
    // ends 4 pixels above the foot.
    const double height = std::clamp(p.h * .28, 16., 22.), top = p.h - 4 - height;
    p.box(4, top, p.w - 8, height, 3);
    p.fade(top, p.h - 4, k.top, k.foot);
    p.fill();
    p.text(4, top, p.w - 8, height, a.text(2), height * .75, rgb(0xffffff));
}

void digit(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "gold"));
    const std::string s = a.text(2);
    // A single character may be larger than the picture is wide, as a digit is narrow; longer text
    // may not. The length is counted in bytes, so one character beyond ASCII is treated as longer
    // text.
    const double size = std::min(p.h * 1.12, p.w * (s.size() > 1 ? 1. : 1.72));
    const Colour edge = mix(k.foot, ink, .85);
    if (a.text(3, "plain") != "heavy") return p.lettering(-6, 0, p.w + 12, p.h - 1, s, size, k.top, k.foot, edge);
    // To be read on any scenery: the font has no heavier weight, so the character is stamped around a circle.
    const auto stamp = [&](double radius, Colour above, Colour below) {
        // Twelve copies, 30 degrees apart, thicken the character evenly in all directions.
        for (int i = 0; i < 12; ++i) {
            const double angle = i * M_PI / 6;
            p.stamp(radius * std::cos(angle) - 6, radius * std::sin(angle), p.w + 12, p.h - 1, s, size * .9, above, below);
        }
    };
    // The dark copies have to come first. They reach out by a tenth of the height and the coloured
    // ones by 3%, so at a height of 50 a dark edge of about 3.5 pixels remains.
    stamp(p.h * .1, edge, edge);
    stamp(p.h * .03, k.top, k.foot);
}

void star(Pen& p, const Words& a)
{
    // Only the word off gives the dull star; with no word it is lit.
    const bool on = a.text(1) != "off";
    const double r = std::min(p.w, p.h) / 2 - 2;
    p.star(p.w / 2, p.h / 2 + r * .12, r, 5, .5);
    cairo_set_line_join(p.c, CAIRO_LINE_JOIN_ROUND);
    if (on)
        p.fade(0, p.h, rgb(0xfff0a0), rgb(0xf0992a));
    else
        p.fade(0, p.h, rgb(0x4b536a, .8), rgb(0x2b3146, .8));
    p.fillAndRim(on ? rgb(0x7a430c) : rgb(0x161b2b), std::max(1.2, r * .13));
    if (!on) return;
    p.star(p.w / 2, p.h / 2 + r * .02, r * .55, 5, .5);
    p.colour({1, 1, 1, .35});
    p.fill();
}

void dot(Pen& p, const Words& a)
{
    const double r = std::min(p.w, p.h) / 2 - 2;
    p.disc(p.w / 2, p.h / 2 + 1, r + .5);
    p.colour({0, 0, 0, .4});
    p.fill();
    p.disc(p.w / 2, p.h / 2, r);
    p.fade(0, p.h, rgb(0xff6a55), rgb(0xc81f1a));
    // The white rim grows with the dot but keeps at least 1.5 pixels, so that small dots still
    // stand out from what they lie on.
    p.fillAndRim(rgb(0xffffff), std::max(1.5, r * .18));
    if (!a.text(1).empty()) p.text(0, 0, p.w, p.h, a.text(1), r * 1.2, rgb(0xffffff));
}

// Progress bars: the trough, or what fills it.
void bar(Pen& p, const Words& a)
{
    const std::string kind = a.text(1, "trough");
    const double r = std::min(p.h / 2, 8.);
    // Any kind but trough is taken as the name of a colour, and an unknown one therefore throws in
    // tone. The filling covers the whole picture and has no rim, unlike the trough.
    if (kind == "trough") {
        p.box(1, 1, p.w - 2, p.h - 2, r);
        p.fade(0, p.h, rgb(0x070a14), rgb(0x1a2138));
        p.fillAndRim(rgb(0x8d7442), 1.5);
        return;
    }
    const Pair k = tone(kind);
    p.box(0, 0, p.w, p.h, r);
    p.fade(0, p.h, k.top, k.foot);
    p.fill();
    p.box(2, 1, p.w - 4, p.h * .38, r * .7);
    p.colour({1, 1, 1, .35});
    p.fill();
}

void check(Pen& p, const Words& a)
{
    const bool on = a.text(1) == "on";
    const double s = std::min(p.w, p.h) - 4, x = (p.w - s) / 2, y = (p.h - s) / 2;
    p.box(x, y, s, s, s * .2);
    p.fade(y, y + s, rgb(0x0b1020), rgb(0x232c48));
    p.fillAndRim(on ? paleGold : rgb(0x8d7442), 2);
    if (!on) return;
    // As in sign, a wide dark stroke goes under a narrower light one. The tick has an outline of
    // 5.5% of the box on each side.
    for (const auto& [width, colour] : {std::pair{s * .26, rgb(0x123d1c)}, {s * .15, rgb(0x8ff08a)}}) {
        cairo_new_path(p.c);
        cairo_set_line_cap(p.c, CAIRO_LINE_CAP_ROUND);
        cairo_set_line_join(p.c, CAIRO_LINE_JOIN_ROUND);
        cairo_move_to(p.c, x + s * .24, y + s * .52);
        cairo_line_to(p.c, x + s * .43, y + s * .72);
        cairo_line_to(p.c, x + s * .8, y + s * .26);
        p.rim(colour, width);
    }
}

void arrow(Pen& p, const Words& a)
{
    const bool up = a.text(1) == "up";
    const Pair k = tone(up ? "green" : "red");
    cairo_save(p.c);
    // The arrow down is the arrow up mirrored: y becomes height less y, so the tip moves from 2 to
    // 2 above the foot. The gradient is mirrored with it, and the tip keeps the top colour.
    if (!up) cairo_translate(p.c, 0, p.h), cairo_scale(p.c, 1, -1);
    const double x = p.w / 2, w = p.w * .42;
    cairo_new_path(p.c);
    for (const auto& [px, py] : {std::pair{x, 2.},
                                 {x + w, p.h * .52},
                                 {x + w * .45, p.h * .52},
                                 {x + w * .45, p.h - 2},
                                 {x - w * .45, p.h - 2},
                                 {x - w * .45, p.h * .52},
                                 {x - w, p.h * .52}}) {
        cairo_line_to(p.c, px, py);
    }
    cairo_close_path(p.c);
    p.fade(0, p.h, k.top, k.foot);
    p.fillAndRim(mix(k.foot, ink, .6), 1.5);
    cairo_restore(p.c);
}

// A soft spot of light, for particles.
void spark(Pen& p, const Words& a)
{
    const Colour k = tone(a.text(1, "gold")).top;
    const double r = std::min(p.w, p.h) / 2;
    p.disc(p.w / 2, p.h / 2, r);
    p.glow(p.w / 2, p.h / 2, r, {k.r, k.g, k.b, .9}, {k.r, k.g, k.b, 0});
    p.fill();
    p.disc(p.w / 2, p.h / 2, r * .5);
    p.glow(p.w / 2, p.h / 2, r * .5, {1, 1, 1, 1}, {1, 1, 1, 0});
    p.fill();
    if (a.text(2) != "rays") return;
    // Each ray is a disc squeezed to a thin line through the centre, so four of them make eight
    // arms. The upright and level ones are full length, the slanting ones .6 of it and thinner.
    // The state is restored after each, as the turns and scales would add up.
    for (int i = 0; i < 4; ++i) {
        cairo_save(p.c);
        cairo_translate(p.c, p.w / 2, p.h / 2);
        cairo_rotate(p.c, i * M_PI / 4);
        cairo_scale(p.c, 1, i % 2 ? .035 : .06);
        p.disc(0, 0, r * (i % 2 ? .6 : 1));
        p.glow(0, 0, r, {1, 1, 1, .9}, {k.r, k.g, k.b, 0});
        p.fill();
        cairo_restore(p.c);
    }
}

// One frame of an effect clip. Arguments: the kind, the colour, the frame from 1, how many frames there are, and for a finger where it
// points.
void effect(Pen& p, const Words& a)
{
    const std::string kind = a.text(1);
    const Pair k = tone(a.text(2, "gold"));
    // t is how far the clip has run, from 0 to just below 1: with 8 frames it is 0, .125 and so on
    // up to .875. The value 1 would look like 0 in the kinds that repeat, and leaving it out lets
    // the clip loop without a doubled frame. The number of frames must not be 0.
    const double last = a.number(4, 8), t = (a.number(3, 1) - 1) / last, x = p.w / 2, y = p.h / 2, r = std::min(p.w, p.h) / 2;
    // The square root makes things fly out fast and then slow down: after a quarter of the clip
    // they are halfway.
    const double out = sqrt(t), gone = 1 - t;
    const auto light = [&](double alpha) { return Colour{k.top.r, k.top.g, k.top.b, alpha}; };
    if (kind == "ring" || kind == "burst") {
        p.disc(x, y, r);
        p.glow(x, y, r * (.35 + .6 * out), light(.75 * gone), light(0));
        p.fill();
        p.disc(x, y, r * (.15 + .75 * out));
        p.rim(lit(light(gone), .5), r * .05 * gone + 1);
        // A ring is a burst without the stars, so for a ring this loop ends before its first
        // round.
        for (int i = 0; kind == "burst" && i < 12; ++i) {
            const double a1 = i * M_PI / 6 + t * .5, far = r * (.2 + .72 * out) * (i % 2 ? .8 : 1);
            p.star(x + cos(a1) * far, y + sin(a1) * far, r * (i % 2 ? .09 : .15) * (1.25 - t), 4, .25);
            // The factor holds the stars at full strength until t is about .29; after that they
            // fade.
            p.colour(lit(light(std::min(1., gone * 1.4)), .5));
            p.fill();
        }
    } else if (kind == "emblem") { // a medal with a star, whose rays glint one after the other
        p.disc(x, y, r);
        // The glow swells from .3 to .7 in the middle of the clip and back again, so the last
        // frame leads into the first.
        p.glow(x, y, r, light(.5 - .2 * cos(t * 2 * M_PI)), light(0));
        p.fill();
        for (int i = 0; i < 12; ++i) {
            const double a1 = i * M_PI / 6, far = r * (i % 2 ? .74 : .86);
            cairo_new_path(p.c);
            cairo_move_to(p.c, x + cos(a1) * far, y + sin(a1) * far);
            for (const double side : {-.26, .26}) cairo_line_to(p.c, x + cos(a1 + side) * r * .5, y + sin(a1 + side) * r * .5);
            cairo_close_path(p.c);
            // Every fourth ray is lit for a quarter of the clip, then its neighbour: at t .5 these
            // are rays 2, 6 and 10. As t stays below 1, the quarter is always one of 0 to 3.
            p.fade(y - r * .9, y + r * .9, lit(paleGold, i % 4 == int(t * 4) ? .6 : 0), rgb(0xa57a38));
            p.fillAndRim(rgb(0x4d3a18), 1);
        }
        // The disc is wider than the circle of .5 r on which the rays stand, so it hides their
        // feet; it has to be drawn after them.
        p.disc(x, y, r * .56);
        p.glow(x, y - r * .2, r * .75, k.top, k.foot);
        p.fillAndRim(rgb(0x4d3a18), 4.5);
        p.disc(x, y, r * .56);
        p.rim(paleGold, 2.5);
        p.star(x, y, r * .36);
        p.fade(y - r * .36, y + r * .36, {1, 1, 1, 1}, cream);
        p.fillAndRim(mix(k.foot, ink, .6), 1.5);
    } else if (kind == "slash") {
        cairo_save(p.c);
        cairo_translate(p.c, x, y);
        cairo_rotate(p.c, -M_PI / 4 + t * .3);
        // The cut is at full length from t .31 on and starts to thin out after t .375, so for a
        // short while it is both long and thick.
        const double reach = r * std::min(1., t * 2.4 + .25), thick = r * .16 * std::min(1., gone * 1.6);
        // A blade in the given colour, then one about half as thick in white as its bright core.
        for (const double part : {1., .55}) {
            cairo_new_path(p.c);
            cairo_move_to(p.c, -reach, 0);
            // The upper side bulges twice as far as the lower one, which gives the cut its bent
            // look.
            cairo_curve_to(p.c, -reach * .3, -thick * part * 2, reach * .3, -thick * part * 2, reach, 0);
            cairo_curve_to(p.c, reach * .3, thick * part, -reach * .3, thick * part, -reach, 0);
            p.colour(part < 1 ? Colour{1, 1, 1, std::min(1., gone * 1.6)} : light(std::min(1., gone * 1.3)));
            p.fill();
        }
        cairo_restore(p.c);
    } else if (kind == "spin") {
        for (int i = 0; i < 12; ++i) {
            // The dot with the highest age is the largest and brightest, and those behind it on
            // the circle get weaker. As t grows the lead passes on: with 8 frames it is dot 11 in
            // the first and dot 1 in the second. Adding 1 keeps the value positive, since fmod
            // keeps the sign.
            const double a1 = i * M_PI / 6, age = std::fmod(i / 12. - t + 1, 1.), far = r * .7;
            p.disc(x + cos(a1) * far, y + sin(a1) * far, r * (.06 + .09 * age));
            p.colour(lit(light(.15 + .85 * age), age * .4));
            p.fill();
        }
    } else if (kind == "rise") {
        for (int i = 0; i < 14; ++i) {
            // Fixed fractions in place of random numbers: the stars look scattered, but each build
            // gives the same picture. at is how far a star has risen; it wraps from 1 to 0 and
            // returns to its start after a whole clip.
            const double at = std::fmod(i * .7549 + t, 1.), px = p.w * (.12 + .76 * std::fmod(i * .5698, 1.)); // spread evenly
            // The sine is 0 at both ends of the way, so a star is invisible when it jumps from the
            // top back to the foot.
            const double py = p.h * (.95 - .85 * at), fade = sin(at * M_PI);
            p.star(px, py, r * (.05 + .06 * fade), 4, .3);
            p.colour(lit(light(fade), .3));
            p.fill();
        }
        cairo_save(p.c);
        cairo_translate(p.c, x, p.h * .8);
        cairo_scale(p.c, 1, .4);
        p.disc(0, 0, r);
        p.glow(0, 0, r, light(.6 * sin(t * M_PI)), light(0));
        p.fill();
        cairo_restore(p.c);
    } else if (kind == "wings") { // a pair of wings that beats, under a ring whose colour tells the rank
        // The width of the wings goes from full at t 0 to .56 at t .5 and back.
        const double beat = .78 + .22 * cos(t * 2 * M_PI), size = r * .96;
        cairo_save(p.c);
        cairo_translate(p.c, x, y - r * .62);
        // The flat scale also holds while the ring is stroked, so its line gets thinner at the
        // front and back, as in a view from the side.
        cairo_scale(p.c, 1, .3);
        for (const auto& [width, colour] : {std::pair{r * .16, mix(k.foot, ink, .4)}, {r * .08, lit(k.top, .2)}}) {
            p.disc(0, 0, r * .34);
            p.rim(colour, width);
        }
        cairo_restore(p.c);
        for (const double side : {-1., 1.}) {
            cairo_save(p.c);
            cairo_translate(p.c, x, y);
            // A negative scale mirrors the wing, so one figure serves for both sides and both
            // start at the centre line.
            cairo_scale(p.c, side * beat, 1);
            p.figureShadow(0, -size * .45, size, "🪽");
            p.figure(0, -size * .45, size, "🪽");
            cairo_restore(p.c);
        }
    } else if (kind == "finger") {
        // The shape below points down, and the angle turns it: half a turn for up, a quarter for
        // left or right. Anything else leaves it pointing down.
        const double sway = sin(t * 2 * M_PI) * 6, angle = a.text(5) == "up"      ? M_PI
                                                           : a.text(5) == "left"  ? M_PI / 2
                                                           : a.text(5) == "right" ? -M_PI / 2
                                                                                  : 0;
        cairo_save(p.c);
        cairo_translate(p.c, x, y);
        cairo_rotate(p.c, angle);
        // Shifting after the turn makes the finger swing along the direction in which it points,
        // whatever that is.
        cairo_translate(p.c, 0, sway);
        cairo_new_path(p.c);
        // These are plain pixels around the centre and do not grow with the picture. With the
        // swing of 6 and the rim, about 36 pixels are needed on each side of the centre.
        for (const auto& [px, py] : {std::pair{-8., -28.}, {8., -28.}, {8., 2.}, {20., 2.}, {0., 28.}, {-20., 2.}, {-8., 2.}})
            cairo_line_to(p.c, px, py);
        cairo_close_path(p.c);
        cairo_set_line_join(p.c, CAIRO_LINE_JOIN_ROUND);
        p.fade(-28, 28, rgb(0xfff3b0), rgb(0xf2a02c));
        p.fillAndRim(rgb(0x7a430c), 3);
        cairo_restore(p.c);
    } else {
        throw std::runtime_error("unknown effect \"" + kind + "\"");
    }
}

// The quiet ground of a screen: a vaulted hall of slate with a lamp's light in the middle.
void backdrop(Pen& p, const Words& a)
{
    const Pair k = tone(a.text(1, "night"));
    const double w = p.w, h = p.h;
    p.fade(0, h, lit(k.top, .04), lit(k.foot, -.1));
    cairo_paint(p.c);
    // Nine pillars stand at eighths of the width, so the first and the last are cut in half by the
    // edges. At a width of 800 they are 100 apart and 84 wide, with gaps of 16 between them.
    for (int i = 0; i < 9; ++i) { // pillars between arches
        const double x = w * i / 8, half = w / 16;
        cairo_new_path(p.c);
        cairo_move_to(p.c, x - half * .84, h);
        cairo_line_to(p.c, x - half * .84, h * .34);
        cairo_curve_to(p.c, x - half * .84, h * .2, x - half * .3, h * .14, x, h * .1);
        cairo_curve_to(p.c, x + half * .3, h * .14, x + half * .84, h * .2, x + half * .84, h * .34);
        cairo_line_to(p.c, x + half * .84, h);
        cairo_close_path(p.c);
        p.fade(h * .1, h, mix(k.top, k.foot, .45), lit(k.foot, -.12));
        p.fillAndRim(mix(k.top, steel, .12), 1.5);
    }
    // One gradient does both: a faint blue light in the middle and a darkening towards the edges.
    // It is painted over the pillars, so that they are lit as well.
    p.glow(w / 2, h * .42, w * .62, {.55, .65, 1, .1}, {0, 0, .05, .34});
    cairo_paint(p.c);
}

// The line under the name of a screen.
void headline(Pen& p, const Words&)
{
    cairo_rectangle(p.c, 0, 0, p.w, p.h - 6);
    p.fade(0, p.h, rgb(0x232c48), rgb(0x12182b));
    p.fill();
    cairo_rectangle(p.c, 0, p.h - 8, p.w, 2.5);
    p.fade(p.h - 8, p.h - 5, paleGold, rgb(0xa57a38));
    p.fill();
    // The lowest 5 pixels hold nothing but this shadow, which falls on whatever lies below the
    // headline.
    cairo_rectangle(p.c, 0, p.h - 5, p.w, 5);
    p.fade(p.h - 5, p.h, {0, 0, 0, .45}, {0, 0, 0, 0});
    p.fill();
}

// A building with its shadow on the ground, and an emblem in its middle if one is named.
void building(Pen& p, const Words& a)
{
    const double size = std::min(p.w, p.h) * .9, x = (p.w - size) / 2;
    cairo_save(p.c);
    // The shadow's centre is at .91 of the height and the building ends at .93, so it stands
    // inside its shadow. On a picture of 200 by 200 the ellipse reaches 94 to each side and 15 up
    // and down.
    cairo_translate(p.c, p.w / 2, p.h * .91);
    cairo_scale(p.c, 1, .16);
    p.disc(0, 0, p.w * .47);
    p.glow(0, 0, p.w * .47, {0, 0, 0, .5}, {0, 0, 0, 0});
    p.fill();
    cairo_restore(p.c);
    p.figure(x, p.h * .93 - size, size, a.text(1), true);
    if (a.text(2).empty()) return;
    // The emblem is 36% of the building's size and centred a little below the middle of the
    // picture.
    const double emblem = size * .36, ex = (p.w - emblem) / 2, ey = p.h * .58 - emblem / 2;
    p.figureShadow(ex, ey, emblem, a.text(2));
    p.figure(ex, ey, emblem, a.text(2));
}

// A small board for a name, with a gem at each end.
void plaque(Pen& p, const Words&)
{
    // The margin of 9 at the sides is for the gems, which reach 5.5 beyond the ends of the board,
    // and the one below is for the shadow.
    const double x = 9, y = 3, w = p.w - 18, h = p.h - 7;
    p.shadow(x, y, w, h, 6, 4, .4);
    p.box(x, y, w, h, 6);
    p.fade(y, y + h, rgb(0x2f3a5a, .96), rgb(0x151b2e, .96));
    p.fillAndRim(rgb(0x3c2c10, .9), 3);
    p.box(x, y, w, h, 6);
    p.fade(y, y + h, paleGold, rgb(0xa57a38));
    cairo_set_line_width(p.c, 1.6);
    cairo_stroke(p.c);
    for (const double gx : {x, x + w}) {
        p.diamond(gx, y + h / 2, 5.5);
        p.fade(y, y + h, paleGold, gold);
        p.fillAndRim(rgb(0x6b5127), 1);
    }
}

void line(Pen& p, const Words&)
{
    cairo_pattern_t* across = cairo_pattern_create_linear(0, 0, p.w, 0);
    for (const auto& [at, alpha] : {std::pair{0., 0.}, {.5, .9}, {1., 0.}})
        cairo_pattern_add_color_stop_rgba(across, at, gold.r, gold.g, gold.b, alpha);
    cairo_set_source(p.c, across);
    cairo_rectangle(p.c, 0, p.h / 2 - .75, p.w, 1.5);
    p.fill();
    cairo_pattern_destroy(across);
}

// Stands in for a picture that nobody has described yet.
void unknown(Pen& p, const Words& a)
{
    p.box(1, 1, p.w - 2, p.h - 2, std::min(8., p.h / 4));
    p.colour(rgb(0x7b2d8c, .85));
    p.fillAndRim(rgb(0xffffff, .7), 1);
    // Shows the first argument as text, so that the gap can be recognised by its name.
    p.text(2, 0, p.w - 4, p.h, a.text(1), std::min(14., p.h * .6), rgb(0xffffff));
}

using Drawing = void (*)(Pen&, const Words&);
// The words with which recipes choose a drawing. A new function can't be reached until it is
// listed here, and it must take exactly a Pen and the Words, as wheel, scene or sky do too.
const std::map<std::string, Drawing> drawings = {
    {"wheel", wheel},       {"hand", hand},         {"die", die},       {"halo", halo},         {"reef", reef},
    {"trail", trail},       {"heap", heap},         {"window", window}, {"dialog", dialog},     {"sheet", sheet},
    {"card", card},         {"tips", tips},         {"band", band},     {"ribbon", ribbon},     {"button", button},
    {"sign", sign},         {"tab", tab},           {"medal", medal},   {"icon", icon},         {"tile", tile},
    {"skill", skill},       {"head", head},         {"frame", frame},   {"portrait", portrait}, {"rune", rune},
    {"figure", figure},     {"word", word},         {"title", title},   {"banner", banner},     {"strip", strip},
    {"digit", digit},       {"star", star},         {"dot", dot},       {"bar", bar},           {"check", check},
    {"arrow", arrow},       {"spark", spark},       {"effect", effect}, {"scene", scene},       {"sky", sky},
    {"land", land},         {"pill", pill},         {"plaque", plaque}, {"loading", loading},   {"backdrop", backdrop},
    {"headline", headline}, {"building", building}, {"line", line},     {"unknown", unknown},
};
}

void draw(Pen& pen, const Recipe& recipe)
{
    // Has to come before the lookup, which reads the first word.
    if (recipe.words.empty()) throw std::runtime_error("no drawing named");
    const auto found = drawings.find(recipe.words[0]);
    if (found == drawings.end()) throw std::runtime_error("unknown drawing \"" + recipe.words[0] + "\"");
    // The Words exist only for this call, so a drawing must not keep a reference to them.
    found->second(pen, Words(recipe));
}

// The states in which a drawing comes, empty for one that has a single look. The names have to
// match those asked for in buttonFace and tab. up is never asked for: it is what they draw when no
// other state applies.
std::vector<std::string> statesOf(const std::string& drawing)
{
    if (drawing == "button" || drawing == "sign" || drawing == "tab") return {"up", "down", "hover", "disabled"};
    return {};
}

}
