/*
 * Turns picture recipes and layout documents into PNG files for looking at. Reading the layouts
 * also notes which pictures they want, so the gaps are filled with tiles before the recipes are
 * indexed and drawn. The pictures go out first, gathered on sheets; then each layout is parsed,
 * given a backdrop and walked from its root node down. Skins on the way are looked up in the same
 * recipes and drawn when first needed.
 */
#include "Look.h"

#include "Atlas.h"
#include "Layouts.h"

#include "engine/display/ImageFile.h"

#include <boost/json.hpp>

#include <algorithm>
#include <fstream>

namespace fs = std::filesystem;

namespace world
{

namespace
{
// Draws layout documents roughly as the client does, without its engine.
class Screen
{
public:
    // Both arguments are held by reference and must outlive the screen.
    Screen(Pen& pen, const std::map<std::string, Recipe>& recipes) : _pen(pen), _recipes(recipes) {}

    // Draws a node and then its children, which land on top of it. Positions count from the
    // parent's corner, because the shift made here stays in force until the restore at the end.
    void node(const boost::json::object& n, bool root = false)
    {
        const auto number = [&](const char* key) { return n.contains(key) ? n.at(key).to_number<double>() : 0; };
        const auto text = [&](const char* key) { return n.contains(key) ? std::string(n.at(key).as_string()) : ""; };
        // A hidden node takes its whole subtree with it. A missing alpha reads as 0 and hides the
        // node too.
        if (!n.at("visible").as_bool() || number("alpha") == 0) return;
        cairo_save(_pen.c);
        cairo_translate(_pen.c, number("x"), number("y"));
        const double w = number("width"), h = number("height");
        // A root narrower than the screen is centred: one of 800x600 moves by 240 and 60.
        if (root && w < 1280) cairo_translate(_pen.c, (1280 - w) / 2, (720 - h) / 2);
        const std::string kind = text("typeName");
        const bool button = kind == "button" || kind == "togglebutton" || kind == "check" || kind == "radio";
        if (button) {
            // The selected skin counts only if it has a name. It gets size 0, which makes skin()
            // use the picture's own size instead of stretching it over the button.
            const bool selected = n.contains("isselected") && n.at("isselected").as_bool() && !text("selectedupskin").empty();
            skin(selected                 ? text("selectedupskin")
                 : text("upSkin").empty() ? text("defaultSkin")
                                          : text("upSkin"),
                 int(number("defaultskintype")), n.at("defaultskinrectcut9"), selected ? 0 : w, selected ? 0 : h);
        } else if (n.contains("backgroundskin")) {
            skin(text("backgroundskin"), int(number("backgroundskintype")), n.at("backgroundrectcut9"), w, h);
        }
        if (n.contains("fillskin")) {
            // The bar is drawn 60 percent full: with a width of 200 and a left padding of 10 it is
            // (200 - 20) * .6 = 108 wide.
            cairo_translate(_pen.c, number("paddingleft"), number("paddingtop"));
            skin(text("fillskin"), int(number("fillskintype")), n.at("fillrectcut9"), (w - 2 * number("paddingleft")) * .6,
                 h - 2 * number("paddingtop"));
            // The padding is taken back, since label and children count from the node's own
            // corner.
            cairo_translate(_pen.c, -number("paddingleft"), -number("paddingtop"));
        }
        if (const auto* label = n.if_contains("label")) {
            const auto& l = label->as_object();
            const double size = l.at("fontsize").to_number<double>() * 1.1;
            const int align = button ? 1 : int(number("aligntype"));
            const std::string words(l.at("text").as_string());
            double y = 0;
            for (const auto& line : split(words, "\n")) {
                // A button's line is centred in its full height. Other lines stack from the top:
                // font size 20 becomes 22, with 31.9 for each line.
                const double height = button ? h : size * 1.45;
                _pen.text(0, y, w, height, line, size, rgb(l.at("fontcolor").to_number<uint32_t>() & 0xffffff),
                          align == 1   ? Align::centre
                          : align == 2 ? Align::right
                                       : Align::left,
                          l.at("bold").as_bool());
                y += height;
            }
        }
        for (const auto& child : n.at("children").as_array()) node(child.as_object());
        cairo_restore(_pen.c);
    }

private:
    // Draws a picture at the current origin, stretched to w by h. An empty name, a type above 2 or
    // an index without a recipe draws nothing.
    void skin(std::string index, int type, const boost::json::value& grid, double w, double h)
    {
        if (index.empty() || type > 2) return;
        if (index.starts_with("items/") || index.starts_with("skills/")) index += ".png";
        const auto found = _recipes.find(index);
        if (found == _recipes.end()) return;
        // The first use leaves an empty entry here, which is filled at once; later uses find the
        // finished picture.
        auto& pen = _drawn[index];
        if (!pen) {
            pen = std::make_unique<Pen>(found->second.width, found->second.height);
            draw(*pen, found->second);
        }
        // A width of 0 replaces the height as well.
        if (w == 0) w = pen->w, h = pen->h;
        if (type < 2) {
            part(*pen, 0, 0, pen->w, pen->h, 0, 0, w, h);
            return;
        }
        // Type 2 keeps the corners at their size and stretches what lies between. The grid gives
        // x, y, width and height of the middle. For a picture 60 wide with x 20 and width 20, the
        // cuts are 0, 20, 40, 60; drawn 200 wide they land on 0, 20, 180, 200.
        double g[4];
        for (size_t i = 0; i < 4; ++i) g[i] = grid.as_array().at(i).to_number<double>();
        const double fx[] = {0, g[0], g[0] + g[2], pen->w}, fy[] = {0, g[1], g[1] + g[3], pen->h};
        const double tx[] = {0, g[0], w - (pen->w - fx[2]), w}, ty[] = {0, g[1], h - (pen->h - fy[2]), h};
        for (int j = 0; j < 3; ++j) {
            for (int i = 0; i < 3; ++i)
                part(*pen, fx[i], fy[j], fx[i + 1] - fx[i], fy[j + 1] - fy[j], tx[i], ty[j], tx[i + 1] - tx[i], ty[j + 1] - ty[j]);
        }
    }

    void part(const Pen& from, double fx, double fy, double fw, double fh, double x, double y, double w, double h)
    {
        // Grids without a border give empty strips, and a target narrower than its corners gives
        // negative ones. Neither can be scaled.
        if (fw <= 0 || fh <= 0 || w <= 0 || h <= 0) return;
        cairo_save(_pen.c);
        cairo_rectangle(_pen.c, x, y, w, h);
        // Padding repeats the edge pixels, so stretched strips do not fade out at their borders.
        // It also covers the whole plane, so the clip must hold the paint inside the target.
        cairo_clip(_pen.c);
        cairo_translate(_pen.c, x, y);
        cairo_scale(_pen.c, w / fw, h / fh);
        cairo_set_source_surface(_pen.c, from.surface, -fx, -fy);
        cairo_pattern_set_extend(cairo_get_source(_pen.c), CAIRO_EXTEND_PAD);
        cairo_paint(_pen.c);
        cairo_restore(_pen.c);
    }

    Pen& _pen;
    const std::map<std::string, Recipe>& _recipes;
    std::map<std::string, std::unique_ptr<Pen>> _drawn;
};
}

void look(const fs::path& folder, const fs::path& sources)
{
    // The order matters: pictures need the tables, and addMissing() needs what layouts() has put
    // into `wanted`.
    Tables tables(sources / "tables");
    Pictures pictures(sources / "pictures", tables);
    std::map<std::string, Wanted> wanted;
    const auto screens = layouts(sources / "layouts", wanted);
    pictures.addMissing(wanted);
    std::map<std::string, Recipe> recipes;
    fs::create_directories(folder);
    // Pictures that have a file each stand on one sheet for each folder, except those that fill a screen.
    std::map<std::string, std::vector<Recipe>> sheets;
    int large = 0;
    for (const auto& [file, all] : pictures.files) {
        for (const Recipe& r : all) recipes[r.index] = r;
        // An atlas or a picture wider than 1000 keeps a sheet of its own. A small
        // "items/sword.png" goes to the sheet "items".
        std::string name = all.size() > 1 || all[0].width > 1000 ? file : file.substr(0, file.find('/'));
        std::replace(name.begin(), name.end(), '/', '.');
        // The counter runs on across folders: the first twenty tall pictures get the ending ".0",
        // the next twenty ".1".
        if (all.size() == 1 && all[0].height > 200) name += "." + std::to_string(large++ / 20); // one sheet would not hold them all
        sheets[name].insert(sheets[name].end(), all.begin(), all.end());
    }
    for (const auto& [name, all] : sheets) {
        engine::Bitmap sheet = packed(all, "", name).texture;
        // Adds the ground in proportion to what the alpha leaves open. With alpha 155, left is 100
        // and the first channel gains 48 * 100 / 255 = 18; the alpha itself always reaches 255.
        for (size_t i = 0; i < sheet.pixels.size(); i += 4) { // on slate, where most of them will stand
            const int left = 255 - sheet.pixels[i + 3];
            for (const auto& [k, ground] : {std::pair{0, 0x30}, {1, 0x3a}, {2, 0x50}, {3, 0xff}})
                sheet.pixels[i + size_t(k)] += uint8_t(ground * left / 255);
        }
        const auto png = engine::writePng(sheet);
        std::ofstream(folder / ("pictures." + name + ".png"), std::ios::binary)
            .write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
    }
    for (const auto& [name, text] : screens) {
        const boost::json::value document = boost::json::parse(text);
        Pen pen(1280, 720);
        const bool main = name == "main"; // it stands on the sky; the others cover a game
        draw(pen, {"", 1280, 720, {main ? "sky" : "scene", main ? "night" : "dusk"}});
        // Darkens the scene by 35 percent behind the other layouts; for main the alpha is 0 and
        // the paint changes nothing.
        pen.colour({0, 0, 0, main ? 0 : .35});
        cairo_paint(pen.c);
        // Each layout has its own Screen, so drawn pictures are kept for one layout and then
        // freed.
        Screen(pen, recipes).node(document.as_object(), true);
        cairo_surface_write_to_png(pen.surface, (folder / ("layout." + name + ".png")).c_str());
    }
}

}
