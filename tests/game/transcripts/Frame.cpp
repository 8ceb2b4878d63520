/*
 * Turns a drawn screen into lines of text and tells how one screen differs from the last.
 * readFrame() draws once with a watcher that receives the drawn objects; described() puts each
 * into words, and the names of its parents give the document and the control. Story::tell() groups
 * these lines by document and uses changes() to compare each group with the one it remembers. The
 * story carries its memory from call to call, so frames have to be told in the order in which they
 * were read.
 */
#include "game/transcripts/Frame.h"

#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/base/Tweens.h"
#include "engine/display/FrameClip.h"
#include "engine/display/ParticlePlayer.h"
#include "engine/display/Stage.h"
#include "engine/display/drawWatcher.h"
#include "engine/io/Window.h"
#include "engine/text/TextField.h"
#include "engine/text/TextInput.h"
#include "game/toolkit/ui/AsyncImage.h"

#include <regex>

namespace transcripts
{

using namespace engine;

static std::string pair(float a, const char* between, float b)
{
    return text(std::lround(a), between, std::lround(b));
}

static std::string colour(Colour c, const char* sign = " #")
{
    char hex[7];
    std::snprintf(hex, sizeof hex, "%06x", unsigned(c));
    // White leaves no mark, so only a tint is mentioned.
    return c == 0xffffff ? "" : text(sign, hex);
}

static std::string written(const TextField& field)
{
    static const std::regex CLASS("<(?:span|p) class='([^']*)'>"), TAG("</span>|</?p>"), BREAK("<br/?>"), NEWLINE("\r?\n");
    std::string all = field.text();
    if (all != field.plainText()) { // HTML: in a plain text the player would see the tags
        // A class is kept in braces while closing and bare tags are dropped: "<span
        // class='red'>5</span><br/>" ends up as "{red}5|".
        all = std::regex_replace(std::regex_replace(all, CLASS, "{$1}"), TAG, "");
        all = std::regex_replace(all, BREAK, "|");
    }
    all = std::regex_replace(all, NEWLINE, "|");
    // A text that begins with a class gets no colour or size from the field's style. Should
    // stripping leave nothing, all[0] is the terminating zero, which std::string allows.
    return text('"', all, '"', all[0] == '{' ? "" : text(colour(field.style().colour), " ", std::lround(field.style().size)));
}

// The texture's name after a blank, or "" if it has none.
static std::string nameOf(const Image& image)
{
    const auto* async = dynamic_cast<const game::ui::AsyncImage*>(image.parent());
    std::string name = async ? async->index() : image.texture()->name;
    // The last part of the path is cut off here, so "effects/fire/0012" becomes "effects/fire" and
    // then "fire". Without a slash rfind() gives npos, and min() keeps the name whole.
    if (dynamic_cast<const FrameClip*>(&image)) name.resize(std::min(name.size(), name.rfind('/'))); // all frames of an effect are alike
    name = name.substr(name.rfind('/') + 1);
    return (name.empty() ? "" : " ") + name + colour(image.colour());
}

// "" if the object shows nothing itself.
static std::string described(const DisplayObject& object, const Look& look, bool moves)
{
    const Rect at = look.matrix * object.area();
    // While something is moving its place depends on the exact moment, so a "~" stands in for the
    // position and the line stays the same from run to run.
    const auto from = [&](float x) { return moves ? std::string("~") : pair(x, ",", at.y); };
    std::string all;
    if (const auto* field = dynamic_cast<const TextField*>(&object)) {
        if (field->text().empty()) return "";
        // The offset is worked out for a content of width 0, so the length of the text does not
        // enter it. It is in the field's own units and therefore scaled by the matrix.
        const float indent = aligned(field->style().align, field->width(), 0);
        all = from(at.x + look.matrix.a * indent) + " " + written(*field);
    } else if (const auto* input = dynamic_cast<const TextInput*>(&object)) {
        all = from(at.x) + " input \"" + input->text() + '"';
    } else if (const auto* image = dynamic_cast<const Image*>(&object)) {
        if (!image->texture()) return "";
        all = from(at.x) + " " + pair(at.width, "x", at.height) + nameOf(*image);
    } else if (const auto* quad = dynamic_cast<const Quad*>(&object)) {
        all = from(at.x) + " " + pair(at.width, "x", at.height) + colour(quad->colour());
    } else if (const auto* particles = dynamic_cast<const ParticlePlayer*>(&object)) {
        if (!particles->playing()) return "";
        all = from(at.x) + " particles";
    } else {
        return "";
    }
    if (look.alpha < 1) all += text(" ", std::lround(look.alpha * 100), "%");
    if (look.saturation < 1) all += " grey";
    return all;
}

Frame readFrame(Window& window, Stage& stage)
{
    Frame frame;
    drawWatcher = [&frame](const DisplayObject& object, const Look& look) {
        Line line;
        bool moves = false;
        // The walk stops before the topmost object, which has no parent and is never named. A
        // tween on any object along the way counts as movement of the drawn one.
        for (const DisplayObject* o = &object; o->parent(); o = o->parent()) {
            moves = moves || Loop::current().tweens().isTweening(*o);
            const auto* box = dynamic_cast<const Container*>(o);
            // Clips are given in the box's own coordinates and are brought to the stage first. An
            // object that lies wholly outside one of them leaves no line.
            if (box && box->clip() && (look.matrix * object.area()).cut(box->stageMatrix() * *box->clip()).empty()) return;
            if (o->name().empty()) continue;
            // The outermost name becomes the document, the rest the control. For "num" in "row1"
            // in "bag" the document is "num", then "row1" with control "num", and at last "bag"
            // with control "row1.num".
            if (!line.document.empty()) line.control = line.document + (line.control.empty() ? "" : ".") + line.control;
            line.document = o->name();
        }
        // An unnamed image at least as wide as the stage is taken for a backdrop and left out.
        const bool isScenery =
            line.document.empty() && dynamic_cast<const Image*>(&object) && object.width() * look.matrix.a >= Stage::WIDTH;
        if (!isScenery) line.content = described(object, look, moves);
        if (line.content.empty()) return;
        // Neighbours of the same control share a line until it exceeds 120 characters. Digits may
        // still join a longer one, since they are shortened below.
        const bool isLong = !frame.empty() && frame.back().content.size() > 120 && line.content.find(" num_") == line.content.npos;
        if (isLong || line.control.empty() || frame.empty() || frame.back().document != line.document ||
            frame.back().control != line.control) {
            frame.push_back(std::move(line));
            return;
        }
        static const std::regex DIGITS(R"((num_\d+_\w+( \w+)*), \S+ \S+ num_\d+_(\w+)$)"); // one image each
        std::string& content = frame.back().content;
        // "10,20 16x20 num_1_5" followed by "26,20 16x20 num_1_7" becomes "10,20 16x20 num_1_5 7",
        // so a number made of images reads as its digits with the place of the first.
        content = std::regex_replace(content + ", " + line.content, DIGITS, "$1 $3");
    };
    stage.changed();
    window.draw();
    // The watcher refers to the local frame, so it must be cleared before this function returns.
    drawWatcher = {};
    return frame;
}

// The lines of `now` that are new, and the controls that have gone. A control in one that has gone is not named.
static std::string changes(const Frame& before, const Frame& now)
{
    // A multiset, because equal lines count separately: each line of the new frame uses up one old
    // line, and a second copy is told as new.
    std::multiset<std::string> old;
    std::set<std::string> controls, gone;
    for (const Line& line : before) old.insert(line.control + " " + line.content);
    std::string all;
    for (const Line& line : now) {
        controls.insert(line.control);
        if (const auto same = old.find(line.control + " " + line.content); same != old.end())
            old.erase(same);
        else
            all += "    " + line.control + (line.control.empty() ? "" : " ") + line.content + "\n";
    }
    const auto isIn = [&gone](const std::string& control) {
        // Tries each parent in turn: for "a.b.c" first "a", then "a.b". This works only if the
        // parent's line came earlier in the frame and is already among those gone.
        for (size_t dot = control.find('.'); dot != control.npos; dot = control.find('.', dot + 1))
            if (gone.contains(control.substr(0, dot))) return true;
        return false;
    };
    for (const Line& line : before) {
        // A line that vanishes while its control still shows others is not told.
        if (controls.contains(line.control) || line.control.empty() || isIn(line.control)) continue;
        // A control may have had several lines; insert() succeeds only for the first, so it is
        // named once.
        if (gone.insert(line.control).second) all += "    " + line.control + " is gone\n";
    }
    return all;
}

std::string Story::tell(const Frame& now)
{
    std::vector<std::string> order;
    std::map<std::string, Frame> documents;
    for (const Line& line : now) {
        Frame& lines = documents[line.document];
        // Looking up the document has created it empty, so its first line also fixes its place in
        // the order of drawing.
        if (lines.empty()) order.push_back(line.document);
        lines.push_back(line);
    }
    std::string all;
    for (const std::string& name : _shown)
        if (!documents.contains(name) && !name.empty()) all += "  " + name + " is gone\n";
    for (const std::string& name : order) {
        // This has to be asked before the next statement, where _documents[name] creates the entry
        // and would make every document look known.
        const bool shown = _shown.contains(name), known = _documents.contains(name);
        const std::string changed = changes(_documents[name], documents[name]);
        // A document that was shown before and has not changed is passed over. One that has come
        // back is named even without changes, and is compared with its last appearance.
        if (!shown || !changed.empty())
            all += text("  ", name.empty() ? "outside the documents" : name,
                        shown   ? ":\n"
                        : known ? " shows again:\n"
                                : " appears:\n",
                        changed);
        _documents[name] = documents[name];
    }
    // Documents that are not shown now leave _shown but stay in _documents, which is how they are
    // recognised when they return.
    _shown = {order.begin(), order.end()};
    return all;
}

}
