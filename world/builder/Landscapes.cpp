/*
 * Paints landscapes with cairo, from the back to the front, so that whatever is drawn later covers
 * what lies behind it. The words of a command pick a colour scheme and place figures on a stage
 * 1280 wide and 720 high; the ridge number of a figure decides between which hills it is drawn.
 * One pair of functions makes complete scenes, with or without the furniture of the loading
 * screen; the other makes a sky and a transparent strip of land for the main screen. Stars, trees,
 * clouds and houses are scattered by multiples of fixed fractions, so the same words give the same
 * picture.
 */
#include "Words.h"

#include <algorithm>
#include <cmath>
#include <map>

namespace world
{

using namespace palette;

namespace
{
// One word of a command after parsing. The layer keeps its 3, the nearest ridge, when the word
// ends after the size.
struct Placed {
    std::string figure;
    double x = 0, y = 0, size = 0;
    int layer = 3;
};

// "🏰@600,420,220,2": the figure, its x and y on the stage, its size, and the ridge on which it stands, from 0 (far) to 3 (near).
std::vector<Placed> placed(const Words& a, size_t from)
{
    std::vector<Placed> all;
    for (size_t i = from; i < a.count(); ++i) {
        const std::string s = a.text(i);
        const size_t at = s.find('@');
        // Without an @ this takes the whole word, but the next test throws before it is used.
        Placed f{s.substr(0, at)};
        // Three or four numbers are accepted. The search result is tested first, so that npos is
        // never added to the pointer.
        if (at == s.npos || sscanf(s.c_str() + at, "@%lf,%lf,%lf,%d", &f.x, &f.y, &f.size, &f.layer) < 3)
            throw std::runtime_error("expected figure@x,y,size in \"" + s + "\"");
        all.push_back(std::move(f));
    }
    return all;
}

// Numbers between 0 and 1 that look random, but are the same in every run.
double chance(int n, double step)
{
    // The fractional part of n * step + .5: with a step of .618034, n = 0, 1, 2 give .5, .118 and
    // .736. Neither n nor step may be negative, as fmod keeps the sign.
    return std::fmod(n * step + .5, 1.);
}

// Three overlapping triangles, each lower and wider than the one before. The tip is 2.6 sizes
// above y and the lowest edge .2 sizes above it. They form one path that is filled once, so a
// translucent colour would not darken where they overlap.
void fir(Pen& p, double x, double y, double size, Colour k)
{
    cairo_new_path(p.c);
    for (int part = 0; part < 3; ++part) {
        const double top = y - size * (2.6 - part * .65), half = size * (.36 + part * .16);
        cairo_move_to(p.c, x, top);
        cairo_line_to(p.c, x + half, top + size * 1.1);
        cairo_line_to(p.c, x - half, top + size * 1.1);
        cairo_close_path(p.c);
    }
    p.colour(k);
    p.fill();
}

// Fades out softly, so that no ring shows where it ends.
void light(Pen& p, double x, double y, double reach, Colour k)
{
    cairo_pattern_t* glow = cairo_pattern_create_radial(x, y, 0, x, y, reach);
    // Cairo blends evenly between stops, so six of them imitate the curve (1 - at)^1.8: at .4 of
    // the reach about .4 of the alpha is left, and at the edge none.
    for (const double at : {0., .2, .4, .6, .8, 1.}) cairo_pattern_add_color_stop_rgba(glow, at, k.r, k.g, k.b, k.a * pow(1 - at, 1.8));
    p.disc(x, y, reach);
    cairo_set_source(p.c, glow);
    p.fill();
    // The context holds its own reference to the pattern, so ours can go.
    cairo_pattern_destroy(glow);
}
}

// Landscapes: sky from one colour to another, sun or moon, hills, and figures that stand in them ("🏰@600,420,220").
void scene(Pen& p, const Words& a)
{
    // sunX and sunY are fractions of the width and height, sun is a radius for a picture 720 high,
    // and hills run from far to near. Because sea has a default, the other rows can leave it out.
    struct Look {
        unsigned top, foot, hills[4];
        double sunX, sunY, sun;
        unsigned sunColour;
        bool stars;
        bool sea = false;
    };
    static const std::map<std::string, Look> looks = {
        {"dusk", {0x1b2a52, 0xe08f5a, {0x5a4a78, 0x43406c, 0x2c325a, 0x1a2142}, .766, .35, 70, 0xffe3a8, true}},
        {"night", {0x0b1230, 0x3b4a86, {0x2e3a70, 0x232d5c, 0x182047, 0x0e1430}, .78, .24, 54, 0xe9f0ff, true}},
        {"dawn", {0x4e7fc4, 0xffd9a8, {0x8fa3c9, 0x6f8fb0, 0x4f7a86, 0x2f5a5c}, .3, .42, 62, 0xfff6d8, false}},
        {"day", {0x3f8fe0, 0xc9ecff, {0x9cc7c9, 0x6fae9a, 0x4a9068, 0x2f6e47}, .2, .2, 56, 0xfffbe0, false}},
        {"forest", {0x16324a, 0x5fa08a, {0x3f7d72, 0x2c6558, 0x1d4a42, 0x11302d}, .7, .25, 50, 0xe6ffe0, true}},
        {"fire", {0x2a0f1c, 0xd8502c, {0x7a2c30, 0x5a2028, 0x3b1620, 0x220d16}, .5, .38, 84, 0xffc27a, true}},
        {"snow", {0x35507e, 0xc6dcf2, {0xa8c2dd, 0x86a6c8, 0x6688b0, 0x48678f}, .25, .25, 48, 0xffffff, true}},
        {"sea", {0x123a6b, 0x7fd0d8, {0x3f8fb0, 0x2f759b, 0x205a80, 0x153f60}, .72, .3, 60, 0xfff1c9, false, true}},
        {"violet", {0x1c1240, 0x9a5ac0, {0x5c3c8c, 0x452e70, 0x2f2154, 0x1b1436}, .3, .28, 64, 0xffd9f2, true}},
    };
    const auto found = looks.find(a.text(1));
    if (found == looks.end()) throw std::runtime_error("unknown scene \"" + a.text(1) + "\"");
    const Look& l = found->second;
    // The scale of details: 1 for a height of 720, .5 for 360, but .6 for 240, where the factor
    // 1.8 applies.
    const double w = p.w, h = p.h, k = h / 720 * (h < 300 ? 1.8 : 1); // small pictures show less land, not smaller trees
    p.fade(0, h * .86, rgb(l.top), rgb(l.foot));
    cairo_paint(p.c);
    for (int i = 0; l.stars && i < 130; ++i) {
        // Stars stay in the upper 42 percent of the sky and fade towards its lower limit. Star 1
        // lies at .755 of that band and so gets an alpha of .6 * .245, about .15.
        const double y = std::fmod(i * 0.754877 * h * .42, h * .42);
        p.disc(std::fmod(i * 0.569840 * w * 7, w), y, ((i % 3) * .5 + .6) * k);
        p.colour({1, 1, 1, .6 * (1 - y / (h * .42))});
        p.fill();
    }
    // In a picture of 1280 by 720, dusk puts the sun at 980, 252 with a radius of 70 and a glow of
    // 280.
    const double sx = w * l.sunX, sy = h * l.sunY, sr = l.sun * k;
    p.disc(sx, sy, sr * 4);
    p.glow(sx, sy, sr * 4, rgb(l.sunColour, .45), rgb(l.sunColour, 0));
    p.fill();
    p.disc(sx, sy, sr);
    p.colour(rgb(l.sunColour, .95));
    p.fill();
    for (int i = 0; i < 5; ++i) { // clouds
        const double cx = std::fmod(i * .37 + .1, 1.) * w, cy = h * (.14 + .08 * (i % 3));
        // Five puffs make a cloud; their radius falls from 58 in the middle to 34 at the ends,
        // before scaling by k.
        for (int n = 0; n < 5; ++n) {
            cairo_save(p.c);
            cairo_translate(p.c, cx + (n - 2) * 46 * k, cy + (n % 2) * 8 * k);
            // Squeezing the axes turns both the disc and its glow into a flat ellipse. It must
            // come after the move to the puff's centre, or the position would be squeezed too.
            cairo_scale(p.c, 1, .32);
            p.disc(0, 0, (58 - std::abs(n - 2) * 12) * k);
            p.glow(0, 0, (58 - std::abs(n - 2) * 12) * k, {1, 1, 1, .16}, {1, 1, 1, 0});
            p.fill();
            cairo_restore(p.c);
        }
    }
    // Hills whose waves meet at both ends, so that two pictures side by side make one land.
    const auto hill = [&](int n, double x) {
        // One full turn over the width. The factors of turn below must stay whole numbers, or the
        // heights at x = 0 and x = w would differ and the seam would show.
        const double turn = 2 * M_PI * x / w;
        return h * (.53 + n * .092) + (sin(turn * (n + 1) + n * 2) * 30 + sin(turn * (3 + n) + n) * 13 + sin(turn * 9 + n * 4) * 4) * k;
    };
    // Word 1 is the name of the look, so figures begin at word 2.
    const std::vector<Placed> figures = placed(a, 2);
    // A ridge is filled first, then gets its trees or glints, then its figures. The next ridge is
    // painted over their lower parts, which makes them stand behind it.
    for (int n = 0; n < 4; ++n) {
        cairo_new_path(p.c);
        cairo_move_to(p.c, 0, h);
        for (double x = 0; x <= w; x += 4) cairo_line_to(p.c, x, hill(n, x));
        // Steps of 4 can stop short of the right edge, so the last point is set exactly there.
        cairo_line_to(p.c, w, hill(n, w));
        cairo_line_to(p.c, w, h);
        cairo_close_path(p.c);
        p.fade(h * (.48 + n * .09), h * (.8 + n * .09), lit(rgb(l.hills[n]), .1), lit(rgb(l.hills[n]), -.15));
        p.fill();
        // A row of firs on the ridge, smaller with the distance.
        for (int i = 0; n > 0 && !l.sea && i < (16 + n * 5) * w / k / 1280; ++i) {
            // At 1280 by 720, ridge 1 tries 21 firs of size 10 to 16 and ridge 3 tries 31 of size
            // 20 to 26. The number grows with the width, so the density stays the same.
            const double x = std::fmod((i * .618034 + n * .3) * w, w), size = (5 + n * 5 + i % 4 * 2) * k, y = hill(n, x) + 3 * k;
            // A fir cut off by the edge would not go on in the picture beside it, so those too
            // near are left out.
            if (x < size || x > w - size) continue;
            fir(p, x, y, size, lit(rgb(l.hills[n]), -.12));
        }
        for (int i = 0; l.sea && i < 26; ++i) { // light on the water
            // Glints start 18 below the crest and spread further down on near ridges: up to 66 on
            // ridge 0 and 210 on ridge 3, times k.
            const double x = std::fmod((i * .618034 + n * .21) * w, w), y = hill(n, x) + (18 + i % 5 * 12 * (n + 1)) * k;
            cairo_save(p.c);
            cairo_translate(p.c, x, y);
            cairo_scale(p.c, 1, .06);
            p.disc(0, 0, (24 + n * 14) * k);
            p.colour({1, 1, 1, .16});
            p.fill();
            cairo_restore(p.c);
        }
        // Heights are scaled by the width as well, which keeps the proportions of the stage
        // whatever the shape of the picture: at 640 wide, 600,420 becomes 300,210. The scale k
        // plays no part here.
        for (const Placed& f : figures)
            if (f.layer == n) p.figure(f.x * w / 1280, f.y * w / 1280, f.size * w / 1280, f.figure, true); // stage to pixels
    }
}

// A scene with the game's name and a groove for the progress bar of the loading screen: "loading 564 dusk ...", where 564 is the bar's y.
void loading(Pen& p, const Words& a)
{
    const double y = a.number(1, 564);
    // Dropping the first word moves the name of the look to place 1, where scene expects it. The
    // scene has to come first, as it paints over the whole picture.
    scene(p, a.from(1));
    p.lettering(320, y - 300, 640, 170, "星灯守望", 118, rgb(0xfff3c4), rgb(0xe2a13c), ink);
    cairo_rectangle(p.c, 0, y - 5, p.w, 32);
    p.colour(rgb(0x070a14, .78));
    p.fill();
    // The groove runs from y - 5 to y + 27, and each line of 2 lies half on its edge: for y = 564
    // they begin at 558 and 590. The gradient is set anew for each, because it is tied to the
    // line's position.
    for (const double line : {y - 6, y + 26}) {
        cairo_rectangle(p.c, 0, line, p.w, 2);
        p.fade(line, line + 2, paleGold, bronze);
        p.fill();
    }
    p.text(0, y + 36, p.w, 36, "正在点亮星灯，请稍候……", 20, cream);
}

namespace
{
// A shining ball: a wide light, a tighter one, and the disc on top. The centre of its shading is
// shifted up and to the left. The farthest point of the disc is about 1.42 r from there, so a
// reach of 1.5 r covers it.
void orb(Pen& p, double x, double y, double r, Colour far, Colour near, Colour rim)
{
    light(p, x, y, r * 4.2, far);
    light(p, x, y, r * 1.9, near);
    p.disc(x, y, r);
    p.glow(x - r * .3, y - r * .3, r * 1.5, rgb(0xfffaec), rim);
    p.fill();
}

// Seven spots wind outwards over the disc, getting smaller on the way. The last is .78 r from the
// centre with a radius of about .09 r, so none crosses the rim.
void moon(Pen& p, double x, double y, double r)
{
    orb(p, x, y, r, rgb(0xffe2ae, .34), rgb(0xffe9c0, .45), rgb(0xf6d79c));
    for (int i = 0; i < 7; ++i) {
        const double turn = i * 2.4, far = r * (.18 + .1 * i);
        p.disc(x + cos(turn) * far, y + sin(turn) * far, r * (.2 - .018 * i));
        p.colour(rgb(0xd9ae6e, .2));
        p.fill();
    }
}

void cloud(Pen& p, double x, double y, double size, Colour k)
{
    for (int n = -4; n <= 4; ++n) {
        cairo_save(p.c);
        cairo_translate(p.c, x + n * size * .72, y);
        cairo_scale(p.c, 1, .34);
        light(p, 0, 0, size * (1.15 - std::abs(n) * .2) * (n % 2 ? .8 : 1.1), k);
        cairo_restore(p.c);
    }
}

// A white summer cloud, flat below.
void heap(Pen& p, double x, double y, double s)
{
    // No puff reaches lower than it is raised, so none hangs below the flat foot at y.
    static constexpr double PUFFS[][3] = {{-1.25, .62, .56}, {-.45, 1., .86}, {.5, .82, .74}, {1.3, .5, .5}}; // beside, above, reach
    // The parts are joined in a group and painted together at the end. Given their alpha one by
    // one, they would show their overlaps.
    cairo_push_group(p.c);
    p.fade(y - s * 1.9, y, rgb(0xffffff), rgb(0xcfe5f7));
    // The context merely lends its source; this reference keeps the gradient alive, so that all
    // parts share one shading over the full height of the cloud.
    cairo_pattern_t* const white = cairo_pattern_reference(cairo_get_source(p.c));
    p.box(x - 2.1 * s, y - s * .74, 4.2 * s, s * .74, s);
    p.fill();
    for (const auto& [beside, above, reach] : PUFFS) {
        p.disc(x + beside * s, y - above * s, reach * s);
        cairo_set_source(p.c, white);
        p.fill();
    }
    cairo_pattern_destroy(white);
    cairo_pop_group_to_source(p.c);
    cairo_paint_with_alpha(p.c, .88);
}

// A six-sided body around x, y, from s above to s below. Its light is centred .4 s lower and is
// drawn first, so the body lies on top.
void lantern(Pen& p, double x, double y, double s)
{
    light(p, x, y + s * .4, s * 4.5, rgb(0xffb04f, .5));
    // With an empty path the first cairo_line_to acts as a move, so the loop needs no special
    // first point.
    cairo_new_path(p.c);
    for (const auto& [px, py] : {std::pair{-.62, -1.}, {.62, -1.}, {.86, -.4}, {.56, 1.}, {-.56, 1.}, {-.86, -.4}})
        cairo_line_to(p.c, x + px * s, y + py * s);
    cairo_close_path(p.c);
    p.fade(y - s, y + s, rgb(0xf08a3a), rgb(0xffe9a6));
    p.fill();
}

// Two curved strokes that meet at x, y; the wing tips are s to either side and .3 s higher.
void bird(Pen& p, double x, double y, double s)
{
    cairo_new_path(p.c);
    cairo_move_to(p.c, x - s, y - s * .3);
    cairo_curve_to(p.c, x - s * .5, y - s * .7, x - s * .1, y - s * .4, x, y);
    cairo_curve_to(p.c, x + s * .1, y - s * .4, x + s * .5, y - s * .7, x + s, y - s * .3);
    p.rim(rgb(0x35587c, .8), 1.8);
}
}

// The sky of the main screen, which scrolls by and repeats after its width: "sky night" with lanterns, "sky day" with birds.
void sky(Pen& p, const Words& a)
{
    // Also the row in the colour tables: 0 for day, 1 for night. Any word other than "night" means
    // day.
    const bool night = a.text(1) == "night";
    const double w = p.w - 4, h = p.h; // the next picture begins 4 points before the end
    cairo_pattern_t* air = cairo_pattern_create_linear(0, 0, 0, h * .68);
    const unsigned colours[2][4] = {{0x2f7fd6, 0x6db5ee, 0xb9e0f7, 0xffeccb}, {0x0b1130, 0x252c66, 0x6a4a86, 0xe79a6c}};
    const double stops[] = {0, .42, .74, 1};
    for (int i = 0; i < 4; ++i) {
        const Colour k = rgb(colours[night][i]);
        cairo_pattern_add_color_stop_rgb(air, stops[i], k.r, k.g, k.b);
    }
    cairo_set_source(p.c, air);
    cairo_paint(p.c);
    cairo_pattern_destroy(air);

    // One star in 23 is large and has a halo, which makes ten of them.
    for (int i = 0; night && i < 230; ++i) {
        const double x = chance(i, .569840291) * w, y = chance(i, .754877666) * h * .5, size = i % 23 == 0 ? 2.1 : .6 + i % 3 * .4;
        // Stars get fainter towards the horizon. They end at .5 h but the fade at .52 h, so the
        // lowest ones still keep a trace of light.
        const double glow = (1 - y / (h * .52)) * (.45 + .5 * chance(i, .618034));
        if (i % 23 == 0) light(p, x, y, 9, {.8, .88, 1, .35 * glow});
        p.disc(x, y, size);
        p.colour({1, 1, 1, glow});
        p.fill();
    }

    // What crosses one side of the picture goes on at the other.
    const auto around = [&](const auto& draw) {
        // Something at w - 10 is also drawn at -10 and shows its other half there. The three calls
        // must draw the same thing, so whatever is passed in may not change state between them.
        for (const double shift : {-w, 0., w}) {
            cairo_save(p.c);
            cairo_translate(p.c, shift, 0);
            draw();
            cairo_restore(p.c);
        }
    };
    around([&] {
        if (night)
            moon(p, 800, 214, 84);
        else
            orb(p, 800, 214, 58, rgb(0xffffff, .55), rgb(0xfffbe0, .8), rgb(0xffeeb0));
    });
    for (int i = 0; i < 7; ++i) {
        const double x = chance(i, .381966) * w, y = h * (.13 + .3 * chance(i, .7548));
        if (night) {
            // Cloud heights run from .13 to .43 of h, so the weight of the mix goes from .01 to
            // .61.
            const Colour k = mix(rgb(0x8f86c8, .3), rgb(0xf2b393, .3), y / h * 2 - .25);
            around([&] { cloud(p, x, y, 34 + 40 * chance(i, .57), k); });
        } else {
            around([&] { heap(p, x, y + 20, 42 - 60 * y / h + 12 * chance(i, .57)); }); // smaller with the distance
        }
    }

    // Far mountains; the farther, the more they take the colour of the air.
    const unsigned ridges[2][3] = {{0xa9cbe4, 0x7fb0cf, 0x5c95b4}, {0x94618b, 0x644c84, 0x3f3a70}};
    for (int n = 0; n < 3; ++n) {
        const auto ridge = [&](double x) {
            // Only half a turn over the width, unlike the hills of a scene. That is enough for the
            // terms in abs, since |sin| repeats after half a turn for whole factors; the bare sine
            // needs an even factor, here 32.
            const double turn = M_PI * x / w;
            // 1 - |sin| makes sharp peaks where the sine passes through zero. The main peaks are
            // up to 96, 74 and 52 high, from the far ridge to the near one.
            return h * (.54 + n * .055) - (1 - std::abs(sin(turn * (4 + n) + n * 1.3 + .9))) * (96 - n * 22) -
                   (1 - std::abs(sin(turn * (9 + n * 2) + n))) * 30 - sin(turn * 32) * 4;
        };
        cairo_new_path(p.c);
        cairo_move_to(p.c, 0, h);
        // Drawn to the full picture width, beyond w: the ridge repeats after w, so the last 4
        // points match the start of the next picture.
        for (double x = 0; x < p.w + 3; x += 3) cairo_line_to(p.c, x, ridge(x));
        cairo_line_to(p.c, p.w, h);
        cairo_close_path(p.c);
        const Colour k = rgb(ridges[night][n]);
        p.fade(h * (.36 + n * .06), h * (.66 + n * .04), lit(k, .08), mix(k, rgb(colours[night][3]), .42 - n * .1));
        p.fill();
    }

    for (int i = 0; night && i < 18; ++i) { // paper lanterns rise over the land
        // Squaring keeps most lanterns small: sizes go from 3 to 10.5, and a value of .5 gives
        // just 4.9.
        const double near = chance(i, .4877);
        around([&] { lantern(p, chance(i, .618034) * w, h * (.08 + .42 * chance(i, .8191)), 3 + 7.5 * near * near); });
    }
    for (int i = 0; !night && i < 12; ++i) {
        // Dividing by 4 gives four birds in turn the same base point, so twelve birds form three
        // flocks, spaced 26 apart with small shifts in height.
        const double x = chance(i / 4, .618034) * w + i % 4 * 26, y = h * (.12 + .2 * chance(i / 4, .7548)) + i * 7 % 22;
        around([&] { bird(p, x, y, 6 + i % 3 * 2); });
    }
}

namespace
{
// A house, whose window is lit at night. Many houses make a town.
void house(Pen& p, double x, double y, double s, bool night, int n)
{
    const unsigned walls[2][3] = {{0xf4e6c8, 0xe9d3b0, 0xf7efdc}, {0x8b7f96, 0x776f8e, 0x978a9a}};
    const unsigned roofs[2][3] = {{0xc4563f, 0x5a7fa8, 0xa8703c}, {0x7c3547, 0x35456f, 0x5d3c4c}};
    // The number n alone decides the look: its remainders give width, wall colour and height, and
    // n / 3 gives the roof. The combinations repeat after 18 houses.
    const double w = s * (1 + n % 3 * .16), h = s * (.72 + n % 2 * .22);
    cairo_rectangle(p.c, x - w / 2, y - h, w, h + 2);
    p.fade(y - h, y, rgb(walls[night][n % 3]), lit(rgb(walls[night][n % 3]), -.22));
    p.fill();
    cairo_new_path(p.c);
    cairo_move_to(p.c, x - w * .62, y - h);
    cairo_line_to(p.c, x, y - h - s * .62);
    cairo_line_to(p.c, x + w * .62, y - h);
    cairo_close_path(p.c);
    p.fade(y - h - s * .6, y - h, lit(rgb(roofs[night][(n / 3) % 3]), .12), rgb(roofs[night][(n / 3) % 3]));
    p.fill();
    // Between wall and window, so that the glow falls on the wall and the window stays sharp.
    if (night) light(p, x, y - h * .45, s * .9, rgb(0xffb24d, .55));
    cairo_rectangle(p.c, x - s * .13, y - h * .68, s * .26, s * .3);
    p.colour(night ? rgb(0xffe9a0) : rgb(0x5b6d86));
    p.fill();
}

// A road through these points. The size of a point is the road's width there; `up` is the height of the stage above the picture.
void road(Pen& p, const std::vector<Placed>& points, double up, Colour k)
{
    cairo_new_path(p.c);
    // Follows one side of the road. Going down the left side and back up the right one yields a
    // single closed outline.
    const auto edge = [&](double side, bool back) {
        const int last = int(points.size()) - 1;
        for (int i = 0; i <= last; ++i) {
            const Placed& b = points[size_t(back ? last - i : i)];
            const double x = b.x + side * b.size / 2, y = b.y - up;
            // The first point opens the path on the way out; on the way back it draws the straight
            // end across the road.
            if (!i) {
                cairo_line_to(p.c, x, y);
                continue;
            }
            const Placed& a = points[size_t(back ? last - i + 1 : i - 1)];
            // Both control points lie at half height, straight above or below their ends, so the
            // curve leaves and meets the points vertically. Between heights 400 and 440 they lie
            // at 420.
            const double half = (a.y + b.y) / 2 - up;
            cairo_curve_to(p.c, a.x + side * a.size / 2, half, x, half, x, y);
        }
    };
    edge(-1, false);
    edge(1, true);
    cairo_close_path(p.c);
    p.colour(k);
    p.fill();
}
}

// The land in front of the sky, on which the buildings of the main screen stand: "land night ...". The picture is transparent above its
// hills and lies at the foot of the stage. The other words are what@x,y,size,ridge, with x and y on the stage:
//   hill@640,330,170,1   raises the ridge there
//   town@560,440,90,1    scatters houses
//   road@640,392,24,1    a point of the road, and its width there
//   lamp@610,420,4       a street lamp
//   shine@640,380,150    lights the ground there
// Any other word is a figure.
void land(Pen& p, const Words& a)
{
    const bool night = a.text(1) == "night";
    // Subtracting this turns a stage height into a picture height: in a picture 300 high it is
    // 420, so 440 becomes 20.
    const double w = p.w, h = p.h, up = 720 - h;
    const std::vector<Placed> things = placed(a, 2);
    const unsigned tops[2][4] = {{0xa5cf8c, 0x86bd74, 0x5fa163, 0x3d7f57}, {0x566a9c, 0x41608c, 0x2f4a78, 0x1c2c52}};
    const unsigned feet[2][4] = {{0x77ad7c, 0x579a62, 0x3a7d54, 0x1f5544}, {0x34507f, 0x2a4270, 0x1c2f58, 0x0c1430}};
    const double base[] = {430, 478, 566, 640};
    std::vector<Placed> way;
    // The order of the words is kept, and it is the order in which the road runs through its
    // points.
    std::ranges::copy_if(things, std::back_inserter(way), [](const Placed& t) { return t.figure == "road"; });
    for (int n = 0; n < 4; ++n) {
        const Colour top = rgb(tops[night][n]), foot = rgb(feet[night][n]);
        const auto ridge = [&](double x) {
            double y = base[n] + sin(x / (96 + n * 13.) + n * 2) * 11 + sin(x / 41. + n) * 4;
            for (const Placed& t : things) {
                if (t.figure != "hill" || t.layer != n) continue;
                const double u = (x - t.x) / t.size;
                // Pulls the ridge to the height of the hill word: fully at its x, by 94 percent at
                // half its size, 37 percent at its size, and practically not at all at twice that.
                // The fourth power gives a broad, flat top. Hills apply one after another, so a
                // later word has the last say where they overlap.
                y += (t.y - y) * std::exp(-u * u * u * u);
            }
            return y - up;
        };
        // Starts a new open path along the ridge, moved down by the given amount. The caller
        // either strokes it or closes it along the foot of the picture.
        const auto line = [&](double below) {
            cairo_new_path(p.c);
            for (double x = 0; x < w + 3; x += 3) cairo_line_to(p.c, x, ridge(x) + below);
        };
        // These firs come before the ground is filled, so the ridge covers their feet, which are
        // set 4 below the crest.
        for (int i = 0; i < 64 - n * 9; ++i) {
            const double x = chance(i, .618034 + n * .01) * w, size = 6 + n * 3 + i % 5 * (1.2 + n * .6);
            // Keeps trees off hills of this ridge and off a road that passes near its crest. A
            // road point of width 24 clears 26.4 to either side; a room of 0 blocks nothing.
            const bool taken = std::ranges::any_of(things, [&](const Placed& t) {
                const double room = t.figure == "hill" && t.layer == n                         ? .8
                                    : t.figure == "road" && std::abs(t.y - up - ridge(x)) < 50 ? 1.1
                                                                                               : 0;
                return std::abs(x - t.x) < t.size * room;
            });
            if (!taken) fir(p, x, ridge(x) + 4, size, lit(mix(top, foot, .5 + .25 * (i % 3)), -.12));
        }
        line(0);
        cairo_line_to(p.c, w, h);
        cairo_line_to(p.c, 0, h);
        cairo_close_path(p.c);
        p.fade(base[n] - up - 100, base[n] - up + 110, top, foot);
        p.fill();
        // Twelve strokes, each one lower, with an alpha that starts at .26 and is down to .065 at
        // the seventh, make a soft bright edge.
        for (int i = 0; i < 12; ++i) { // light on the grass of the ridge
            line(.5 + i);
            p.rim(lit({top.r, top.g, top.b, .26 * pow(1 - i / 12., 2)}, .5), 1.5);
        }
        // The layer of the first road point counts for the whole road. Filling a nearer ridge
        // hides what was drawn before, so the road is repeated on each one from there on, clipped
        // to its ground.
        if (!way.empty() && n >= way.front().layer) { // the road crosses this ridge and all that are nearer
            cairo_save(p.c);
            line(-1);
            cairo_line_to(p.c, w, h);
            cairo_line_to(p.c, 0, h);
            cairo_clip(p.c);
            road(p, way, up, night ? rgb(0xb99a8c, n == 3 ? .25 : .5) : rgb(0xf0dcae, n == 3 ? .3 : .9)); // ridge 3 lies in the shade
            cairo_restore(p.c);
        }
        // Counts on through the towns of a ridge, so that a second town begins with house 7 and
        // does not copy the first.
        int houses = 0;
        for (const Placed& t : things) {
            if (t.layer != n || t.figure == "hill" || t.figure == "road") continue;
            if (t.figure == "town") {
                // Later houses stand 3.4 lower and are .9 larger, so they overlap the earlier ones
                // as nearer houses would. The first is exactly at the word's x, the others within
                // its size to either side.
                for (int i = 0; i < 7; ++i, ++houses)
                    house(p, t.x + (chance(i, .618034) - .5) * 2 * t.size, t.y - up + i * 3.4, 13 + i * .9, night, houses);
            } else if (t.figure == "shine") {
                light(p, t.x, t.y - up, t.size, rgb(0xffb04f, .55));
            } else if (t.figure == "lamp") {
                // The given point is the centre of the lamp's head; the post hangs down four sizes
                // from there.
                cairo_rectangle(p.c, t.x - t.size * .2, t.y - up, t.size * .4, t.size * 4);
                p.colour(lit(foot, -.4));
                p.fill();
                if (night) light(p, t.x, t.y - up, t.size * 7, rgb(0xffb95c, .6));
                p.disc(t.x, t.y - up, t.size);
                p.colour(night ? rgb(0xfff0b8) : rgb(0xffd27a));
                p.fill();
            } else {
                // Inside a group, ATOP tints only what the figure has covered; straight on the
                // picture it would tint the land as well. By day the tint has no alpha. Closing
                // the group brings back the former operator for the last paint.
                cairo_push_group(p.c);
                p.figure(t.x, t.y - up, t.size, t.figure, true);
                cairo_set_operator(p.c, CAIRO_OPERATOR_ATOP);
                p.colour(rgb(0x232c5e, night ? .38 : 0));
                cairo_paint(p.c);
                cairo_pop_group_to_source(p.c);
                cairo_paint(p.c);
            }
        }
    }
}

}
