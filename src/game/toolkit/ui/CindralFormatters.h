/*
 * Declares how the fields of a layout node are put on a control that already exists: each
 * formatter takes the control by reference and neither makes nor owns it. Scrolling controls pass
 * through SkinnedScroller, which keeps a function that makes a background and calls it again when
 * the control is enabled or disabled. CindralScrollerFormatter builds that function from the node.
 */
#pragma once
#include "engine/base/Record.h"
#include "engine/controls/Label.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollText.h"
#include "engine/controls/ToggleButton.h"

namespace game::ui
{

// Each formatter applies the fields of a layout node to a control. A missing field counts as 0, false or "", a missing scale as 1.

struct CindralBaseControlFormatter {
    static void formatByJsonObject(engine::Control& control, const engine::Record& node);
};

struct CindralLabelFormatter {
    static void formatByJsonObject(engine::Label& label, const engine::Record& node);
    static void formatOnlyLabelAttrByJsonObject(engine::Label& label, const engine::Record& text, int alignment = 0);
};

struct CindralButtonFormatter {
    static void formatByJsonObject(engine::Button& button, const engine::Record& node);
};

struct CindralToggleButtonFormatter { // formats check boxes and radio buttons too
    static void formatByJsonObject(engine::ToggleButton& button, const engine::Record& node);
};

struct CindralScreenFormatter {
    static void formatByJsonObject(engine::Box& box, const engine::Record& node);
};

struct CindralProgressBarFormatter {
    static void formatByJsonObject(engine::ProgressBar& bar, const engine::Record& node);
};

// A scrolling control with another background while it is disabled.
template<class Base>
class SkinnedScroller : public Base
{
public:
    using Skin = std::function<std::unique_ptr<engine::DisplayObject>(bool enabled)>;
    void setSkin(Skin skin)
    {
        _skin = std::move(skin);
        // The background for the present state is made at once, so the function must not be empty
        // here.
        this->setBackground(_skin(this->enabled()));
    }
    void setEnabled(bool enabled) override
    {
        // The old state has to be read before the base class overwrites it. Setting the same state
        // again then builds no new background.
        const bool changes = enabled != this->enabled();
        Base::setEnabled(enabled);
        if (changes && _skin) this->setBackground(_skin(enabled));
    }

private:
    Skin _skin;
};

struct CindralScrollerFormatter {
    template<class Base>
    static void formatByJsonObject(SkinnedScroller<Base>& scroller, const engine::Record& node)
    {
        format(scroller, node);
        // The function is called again long after this method has returned, so it captures the
        // node by value and not by reference. It is set after format(), so the first background
        // already suits the enabled state that the control has by then. Without a skin in the
        // node, _skin stays empty and setEnabled() does no more than the base class.
        if (hasSkin(node)) scroller.setSkin([node](bool enabled) { return makeSkin(node, enabled); });
    }

private:
    static void format(engine::ScrollContainer& scroller, const engine::Record& node);
    static bool hasSkin(const engine::Record& node);
    static std::unique_ptr<engine::DisplayObject> makeSkin(const engine::Record& node, bool enabled);
};

struct CindralScrollContainerFormatter {
    static void formatByJsonObject(SkinnedScroller<engine::ScrollContainer>& scroller, const engine::Record& node);
};

}
