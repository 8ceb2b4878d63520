#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Layout.h"

namespace engine
{

// The plain container control: a background, a layout, clipping.
class Box : public Control
{
public:
    const Layout& layout() const { return _layout; }
    void setLayout(const Layout& layout);
    void setClipped(bool clipped); // to its size

protected:
    Point measure() const override;
    void arrange() override;

private:
    Layout _layout;
    bool _clipped = false;
};

}
