/*
 * Applies the nodes of a layout, read as Records, to controls that already exist. Formatters build
 * on each other: the base one sets name, place, size and flags, and the others call it first and
 * then add what their kind of control needs. That order matters, since buttons, screens and
 * progress bars read their size back from the control to make their skins. Pictures come from two
 * helpers, skin() for those with a type and a cut rectangle and image() for plain ones.
 */
#include "game/toolkit/ui/CindralFormatters.h"

#include "engine/base/Log.h"
#include "game/toolkit/ui/CindralFunc.h"

namespace game::ui
{

using namespace engine;

// A whole number. Another kind of value leaves a line in the log and counts as 0.
static float whole(const Record& node, std::string_view key)
{
    const Record& value = node[key];
    // A missing value is no mistake in a layout and passes without a line in the log.
    if (!value.isNumber() && !value.isNothing()) {
        Log::warning("layout: ", key, " of ", node["name"].view(), " is no number");
        return 0;
    }
    return float(value.integer());
}

// The four entries are taken by position, in the order of Rect's own fields.
static Rect grid(const Record& node, std::string_view key)
{
    const Record& g = node[key];
    return {float(g[0].integer()), float(g[1].integer()), float(g[2].integer()), float(g[3].integer())};
}

// `type`, `index` and `cut` are the keys under which the node holds these values, not the values
// themselves. Without a size, 0 by 0 is passed on.
static std::unique_ptr<DisplayObject> skin(const Record& node, std::string_view type, std::string_view index, std::string_view cut,
                                           Point size = {})
{
    return CindralImageFactory::createDisplayObjBy3Paras(node[type].integer(), std::string(node[index].view()), grid(node, cut), size.x,
                                                         size.y);
}

// Null if the node names no picture, so that callers can leave that state of a button as it is.
static std::unique_ptr<DisplayObject> image(const Record& node, std::string_view index)
{
    const std::string_view name = node[index].view();
    return name.empty() ? nullptr : CindralImageFactory::createImage(std::string(name));
}

static TextStyle textStyle(const Record& text)
{
    return {.size = CindralFunc::fontSizeToPixelHeight(float(text["fontsize"].integer())),
            .colour = Colour(text["fontcolor"].integer64()) & 0xffffff,
            .bold = text["bold"].truth()};
}

void CindralBaseControlFormatter::formatByJsonObject(Control& control, const Record& node)
{
    control.setName(std::string(node["name"].view()));
    control.move(whole(node, "x"), whole(node, "y"));
    control.setAlpha(whole(node, "alpha"));
    control.setSize(whole(node, "width"), whole(node, "height"));
    control.setTouchable(node["istouch"].truth());
    control.setVisible(node["visible"].truth());
}

void CindralLabelFormatter::formatByJsonObject(Label& label, const Record& node)
{
    CindralBaseControlFormatter::formatByJsonObject(label, node);
    // The text and its font stand in the nested "label", but the alignment stands in the node
    // itself, so it is passed separately.
    formatOnlyLabelAttrByJsonObject(label, node["label"], node["aligntype"].integer());
}

void CindralLabelFormatter::formatOnlyLabelAttrByJsonObject(Label& label, const Record& text, int alignment)
{
    TextStyle style = textStyle(text);
    // The number is cast as it is, so Align must use the same numbers as the layout's alignment
    // types. Zero, negative and larger values keep the default of the style.
    if (alignment > 0 && alignment <= CindralFunc::LabelAlignType_Right) style.align = Align(alignment);
    label.setFormat(style);
    label.setText(std::string(text["text"].view()));
}

void CindralButtonFormatter::formatByJsonObject(Button& button, const Record& node)
{
    CindralBaseControlFormatter::formatByJsonObject(button, node);
    // Must be read after the base formatter has set the size, or the skins would be made for the
    // former one.
    const Point size{button.width(), button.height()};
    for (const auto& [state, face, icon] : {std::tuple{Button::DEFAULT, "defaultSkin", "defaultIcon"},
                                            {Button::DOWN, "downSkin", "downIcon"},
                                            {Button::DISABLED, "disabledSkin", "disabledIcon"},
                                            {Button::HOVER, "hoverSkin", "hoverIcon"},
                                            {Button::UP, "upSkin", "upIcon"}}) {
        // All five states share the skin type and the cut rectangle of the default state; only the
        // picture differs. Where no skin or icon is made, the button keeps what it has for that
        // state.
        if (auto made = skin(node, "defaultskintype", face, "defaultskinrectcut9", size)) button.setSkin(state, std::move(made));
        if (auto made = image(node, icon)) button.setIcon(state, std::move(made));
    }
    // A button without a picture for the disabled state borrows that of the pressed one. This
    // follows the loop, which sets the pressed skin.
    if (node["disabledSkin"].view().empty()) button.shareSkin(Button::DISABLED, Button::DOWN);
    const auto scale = [&node](std::string_view key) { return node[key].number() > 0 ? float(node[key].number()) : 1; };
    button.setScales(scale("scaleWhenDown"), scale("scaleWhenHovering")); // 1 if missing: with 0 it would vanish under the finger

    const Record& caption = node["label"];
    button.setArrangement(
        {.icon = Button::Arrangement::BEHIND, .captionOffset = {whole(node, "labelOffsetX"), whole(node, "labelOffsetY")}});
    button.setFormat(textStyle(caption));
    button.setText(std::string(caption["text"].view()));
}

void CindralToggleButtonFormatter::formatByJsonObject(ToggleButton& button, const Record& node)
{
    // Sets up the unselected states, the caption and the scales; only the selected states are left
    // for the loop below.
    CindralButtonFormatter::formatByJsonObject(button, node);
    button.setSelected(node["isselected"].truth());
    for (const auto& [state, face, icon] : {std::tuple{Button::SELECTED_UP, "selectedupskin", "selectedupicon"},
                                            {Button::SELECTED_DOWN, "selecteddownskin", "selecteddownicon"},
                                            {Button::SELECTED_HOVER, "selectedhoverskin", "selectedhovericon"},
                                            {Button::SELECTED_DISABLED, "selecteddisabledskin", "selecteddisabledicon"},
                                            {Button::SELECTED_DEFAULT, "defaultselectedskin", "defaultselectedicon"}}) {
        // Selected faces are plain images without a type or cut rectangle, unlike the unselected
        // ones, which go through skin().
        if (auto made = image(node, face)) button.setSkin(state, std::move(made));
        if (auto made = image(node, icon)) button.setIcon(state, std::move(made));
    }
}

void CindralScreenFormatter::formatByJsonObject(Box& box, const Record& node)
{
    CindralBaseControlFormatter::formatByJsonObject(box, node);
    box.setClipped(node["clipcontent"].truth());
    // The background is made for the box's size, which the base formatter has just set.
    box.setBackground(skin(node, "backgroundskintype", "backgroundskin", "backgroundrectcut9", {box.width(), box.height()}));
    CindralFunc::setScreenLayout(box, node["layout"].integer());
}

void CindralProgressBarFormatter::formatByJsonObject(ProgressBar& bar, const Record& node)
{
    CindralBaseControlFormatter::formatByJsonObject(bar, node);
    bar.setBackground(skin(node, "backgroundskintype", "backgroundskin", "backgroundrectcut9", {bar.width(), bar.height()}));
    // The fill gets no size, unlike the background, which is made as large as the bar.
    bar.setFill(skin(node, "fillskintype", "fillskin", "fillrectcut9"));
    bar.setInsets({whole(node, "paddingleft"), whole(node, "paddingtop"), whole(node, "paddingright"), whole(node, "paddingbottom")});
}

void CindralScrollerFormatter::format(ScrollContainer& scroller, const Record& node)
{
    CindralBaseControlFormatter::formatByJsonObject(scroller, node);
    scroller.setClipped(node["clipcontent"].truth());
}

// One of the two pictures is enough, so a node that names only the disabled one counts as having a
// skin.
bool CindralScrollerFormatter::hasSkin(const Record& node)
{
    return !node["backgroundskin"].view().empty() || !node["backgrounddisableskin"].view().empty();
}

std::unique_ptr<DisplayObject> CindralScrollerFormatter::makeSkin(const Record& node, bool enabled)
{
    // A disabled scroller without a picture of its own falls back to the normal background. Both
    // use the same type and cut rectangle.
    const char* index = enabled || node["backgrounddisableskin"].view().empty() ? "backgroundskin" : "backgrounddisableskin";
    return skin(node, "backgroundskintype", index, "backgroundrectcut9");
}

void CindralScrollContainerFormatter::formatByJsonObject(SkinnedScroller<ScrollContainer>& scroller, const Record& node)
{
    CindralScrollerFormatter::formatByJsonObject(scroller, node);
    // The layout of the children is the only thing that this kind adds to the common formatting of
    // scrollers.
    CindralFunc::setScreenLayout(scroller, node["layout"].integer());
}

}
