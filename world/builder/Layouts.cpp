/*
 * Turns a folder of JSON layouts, written with styles, repeats and short forms, into complete JSON
 * texts by layout name. The shared styles are read first; then each layout is worked through from
 * its root node down, and its children go through the same steps. On the way, the images it
 * mentions are noted with their sizes in a map that the caller provides and that is shared by the
 * layouts. Errors are thrown on with the path of the file in front.
 */
#include "Layouts.h"

#include <boost/json.hpp>

#include <algorithm>

namespace world
{

namespace json = boost::json;

namespace
{
// Fields of `from` win over those of `to`; objects are merged field by field.
void merge(json::object& to, const json::object& from)
{
    for (const auto& [key, value] : from) {
        // The test for the key must come before the access, since to[key] would add a missing one.
        // Arrays are not merged: a node's own list of children replaces that of its style.
        if (value.is_object() && to.contains(key) && to[key].is_object()) {
            merge(to[key].as_object(), value.as_object());
        } else {
            to[key] = value;
        }
    }
}

// A missing field or one that is not a number counts as 0, but a number with a fraction makes
// to_number throw.
int whole(const json::object& node, std::string_view key)
{
    const json::value* v = node.if_contains(key);
    return v && v->is_number() ? v->to_number<int>() : 0;
}

// Expands one layout. It keeps references only, so the name, the styles and the map must outlive
// it.
class Document
{
public:
    Document(const std::string& name, const json::object& styles, std::map<std::string, Wanted>& wanted)
        : _name(name), _styles(styles), _wanted(wanted)
    {
    }

    // Expands a node and everything below it. Later sources win: the style "*", the style of its
    // kind, the styles it names from left to right, and last its own fields. Both "*" and the kind
    // must exist among the styles, or this throws.
    json::object node(const json::object& source, const Scope& scope)
    {
        const json::value* kind = source.if_contains("typeName");
        if (!kind || !kind->is_string()) throw std::runtime_error("a node without typeName: " + json::serialize(source).substr(0, 80));
        json::object all = style("*");
        merge(all, style(kind->as_string()));
        if (const json::value* named = source.if_contains("style")) {
            for (const auto& one : split(named->as_string(), " ")) merge(all, style(one));
        }
        merge(all, source);
        all.erase("style");
        // Placeholders are filled before the short forms are unfolded, so they also work inside a
        // skin's name.
        fillIn(all, scope);
        if (const json::value* rect = all.if_contains("rect")) {
            const json::array r = rect->as_array(); // a copy: adding fields moves those that exist
            // [10, 20, 300, 40] becomes x, y, width and height, and a shorter list sets just the
            // first of them. This comes after merging, so a rect from a style also overrides an x
            // of the node itself.
            for (size_t i = 0; i < r.size() && i < 4; ++i) all[std::array{"x", "y", "width", "height"}[i]] = r[i];
            all.erase("rect");
        }
        shortForms(all);
        // Needs the skins already unfolded and the size already taken from rect.
        noteSkins(all);

        json::array children;
        if (const json::value* given = all.if_contains("children")) { // its own, or those of its style
            for (const auto& child : given->as_array()) addCopies(children, child.as_object(), scope);
        }
        all["children"] = std::move(children);
        return all;
    }

private:
    json::object style(std::string_view name) const
    {
        const json::value* found = _styles.if_contains(name);
        if (!found) throw std::runtime_error("unknown style or kind \"" + std::string(name) + "\"");
        return found->is_string() ? style(found->as_string()) : found->as_object(); // a text names a style with the same values
    }

    // "repeat": {"count": 10, "columns": 2, "dx": 300, "dy": 60, "texts": [...]} makes copies; {n} is the copy's number, {text} its text.
    void addCopies(json::array& to, json::object child, const Scope& scope)
    {
        const json::value* given = child.if_contains("repeat");
        if (!given) {
            to.push_back(node(child, scope));
            return;
        }
        const json::object repeat = given->as_object();
        child.erase("repeat");
        const json::value* texts = repeat.if_contains("texts");
        // A list of texts decides the number of copies, and "count" is then ignored. Numbering
        // starts at 1 unless "first" says otherwise.
        const int count = texts ? int(texts->as_array().size()) : whole(repeat, "count"),
                  first = repeat.contains("first") ? whole(repeat, "first") : 1;
        // Without "columns", a dx puts the copies in one row; otherwise they form one column.
        const int columns = repeat.contains("columns") ? whole(repeat, "columns") : whole(repeat, "dx") ? count : 1;
        for (int i = 0; i < count; ++i) {
            // A repeat inside another keeps the outer scope but replaces its n and text.
            Scope inner = scope;
            inner["n"] = double(first + i);
            inner["text"] = std::string();
            if (texts) inner["text"] = std::string(texts->as_array()[size_t(i)].as_string());
            json::object copy = node(child, inner);
            // Moved only after node() has turned a rect into x and y. With 2 columns, dx 300 and
            // dy 60, the fourth copy (i = 3) goes 300 right and 60 down.
            copy["x"] = whole(copy, "x") + i % columns * whole(repeat, "dx");
            copy["y"] = whole(copy, "y") + i / columns * whole(repeat, "dy");
            to.push_back(std::move(copy));
        }
    }

    void fillIn(json::value& value, const Scope& scope)
    {
        if (value.is_object()) fillIn(value.as_object(), scope);
        // Outside a repeat the scope is empty, and texts stay as they are. Arrays are not
        // searched, so texts in them are not filled either.
        if (value.is_string() && !scope.empty()) value = filled(value.as_string(), scope);
    }
    void fillIn(json::object& fields, const Scope& scope)
    {
        for (auto& [key, value] : fields) {
            // Children are filled in their own call of node(), where the numbers of an inner
            // repeat are known.
            if (key != "children") fillIn(value, scope);
        }
    }

    // "skin" stands for the skins of all states, or for a background; colours may be written "#f3d58c".
    void shortForms(json::object& all)
    {
        const std::string_view kind = all["typeName"].as_string();
        const bool button = kind == "button" || kind == "togglebutton" || kind == "check" || kind == "radio";
        if (const json::value* skin = all.if_contains("skin")) {
            // Copied, because adding fields below can move the value to which the pointer leads.
            const std::string name(skin->as_string());
            if (button) {
                // For a button, "ok" becomes ok_up, ok_down, ok_hover and ok_disabled, replacing
                // such fields if they were given too.
                for (const auto& [field, state] :
                     {std::pair{"upSkin", "_up"}, {"downSkin", "_down"}, {"hoverSkin", "_hover"}, {"disabledSkin", "_disabled"}}) {
                    all[field] = name.empty() ? "" : name + state;
                }
            } else {
                all["backgroundskin"] = name;
            }
            all.erase("skin");
        }
        if (json::value* label = all.if_contains("label")) {
            if (label->is_string()) throw std::runtime_error("\"label\" is an object with \"text\"");
            json::object& fields = label->as_object();
            // "#f3d58c" becomes 0xfff3d58c, with full alpha in the top byte. A colour that is
            // already a number is left alone.
            if (json::value* colour = fields.if_contains("fontcolor"); colour && colour->is_string()) {
                *colour = 0xff000000u | uint32_t(std::stoul(std::string(colour->as_string()).substr(1), nullptr, 16));
            }
        }
    }

    void noteSkins(const json::object& all)
    {
        for (const auto& [key, value] : all) {
            // The endings leave out the first letter, so that both "upSkin" and "backgroundskin"
            // match.
            if (!value.is_string() || !(key.ends_with("kin") || key.ends_with("con"))) continue;
            std::string index(value.as_string());
            if (index.empty()) continue;
            if (index.starts_with("items/") || index.starts_with("skills/")) index += ".png";
            Wanted& w = _wanted[index];
            // The first node to name an image sets its size; later ones find "by" filled and
            // change nothing. A node without width or height notes 0.
            if (w.by.empty()) w = {whole(all, "width"), whole(all, "height"), "layout " + _name};
        }
    }

    const std::string& _name;
    const json::object& _styles;
    std::map<std::string, Wanted>& _wanted;
};
}

std::map<std::string, std::string> layouts(const std::filesystem::path& folder, std::map<std::string, Wanted>& wanted)
{
    json::parse_options relaxed;
    relaxed.allow_comments = relaxed.allow_trailing_commas = true;
    const auto parsed = [&](const std::filesystem::path& file) {
        try {
            return json::parse(readFile(file), {}, relaxed).as_object();
        } catch (const std::exception& e) {
            throw std::runtime_error(file.string() + ": " + e.what());
        }
    };
    // Lives until the end of the function, as each Document refers to it.
    const json::object styles = parsed(folder / "styles.json");
    std::map<std::string, std::string> all;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
        if (entry.path().extension() != ".asui") continue;
        const std::string name = entry.path().stem().string();
        const json::object source = parsed(entry.path());
        // Parsing already names the file in its errors; this does the same for errors found while
        // expanding.
        try {
            all[name] = json::serialize(Document(name, styles, wanted).node(source, {}));
        } catch (const std::exception& e) {
            throw std::runtime_error(entry.path().string() + ": " + e.what());
        }
    }
    return all;
}

}
