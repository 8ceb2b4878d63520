#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Layout.h"
#include "engine/controls/Range.h"
#include "engine/controls/Theme.h"
#include "engine/display/Painter.h"

namespace engine
{

// A bar that fills from the left, over its background.
class ProgressBar : public Control
{
public:
    explicit ProgressBar(Themed themed = THEMED);

    double value() const { return _range.value; }
    void setValue(double value); // 0 to 1

    DisplayObject* fill() const { return _fill.get(); }
    void setFill(std::unique_ptr<DisplayObject> fill); // its width shows the value
    void setFill(Colour colour);
    void setInsets(const Padding& insets); // of the fill, from the bar's edges

protected:
    void arrange() override;
    void sizeChanged() override;
    void drawContent(Painter& painter, const Look& look) override;

private:
    void placeFill();

    Range _range;
    std::unique_ptr<DisplayObject> _fill;
    Padding _insets;
    bool _filling = false;
};

}
