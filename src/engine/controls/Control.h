#pragma once
#include "engine/controls/Skin.h"
#include "engine/display/Container.h"

#include <optional>

namespace engine
{

// Base of the controls: a container with a size of its own. Width and height are what was set, or else what the content
// needs. Children are laid out before the next drawing, or at once by layOut().
class Control : public Container
{
public:
    static constexpr float NO_LIMIT = 1e9f;

    float width() const override;
    float height() const override;
    void setSize(float width, float height) override;
    void setWidth(float width) override;
    void setHeight(float height) override;
    void setNaturalSize();     // undoes setSize(): it is as large as its content needs
    Point naturalSize() const; // what the content needs, whatever was set
    bool hasOwnWidth() const { return _width.has_value(); }
    bool hasOwnHeight() const { return _height.has_value(); }
    void setMinSize(float width, float height);
    void setMaxSize(float width, float height);
    float maxWidth() const { return _maxWidth; }

    Signal<Control&> resized; // its width or height has changed

    bool enabled() const { return _enabled; }
    virtual void setEnabled(bool enabled);

    // Drawn behind the children, at the control's size.
    DisplayObject* background() const { return _background.get(); }
    void setBackground(std::unique_ptr<DisplayObject> background);

    // Whether a layout gives it a place among its siblings.
    bool inLayout() const { return _inLayout; }
    void setInLayout(bool in);

    Rect area() const override { return {0, 0, width(), height()}; }
    DisplayObject* hit(Point own) override; // itself, where no child is

protected:
    virtual Point measure() const; // the size that the content needs; kept until something in it changes
    Point childrenSize() const;    // how far the children reach to the right and down
    void arrange() override;
    void arranged() override;
    void forgetSize() override { _naturalSize.reset(); }
    void drawContent(Painter& painter, const Look& look) override;

    void replaceSkin(Skin& skin, std::unique_ptr<DisplayObject> object);
    Point backgroundSize() const { return _background.naturalSize(); }

private:
    std::optional<float> _width, _height;
    float _minWidth = 0, _minHeight = 0, _maxWidth = NO_LIMIT, _maxHeight = NO_LIMIT;
    mutable std::optional<Point> _naturalSize;
    Point _announcedSize; // by `resized`
    bool _enabled = true, _inLayout = true;
    Skin _background;
};

}
