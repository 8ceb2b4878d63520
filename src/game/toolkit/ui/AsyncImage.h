#pragma once
#include "engine/controls/Control.h"
#include "engine/display/Image.h"
#include "game/services/resources/ResMgr.h"

namespace game::ui
{

// Shows a texture, given by its index (see ResMgr), as soon as the cache has it. Until then it shows nothing, but a landscape that
// fills the stage stays. It is as large as its texture, or stretched to the size that it is given; 0 by 0 means the texture's own again.
class AsyncImage : public engine::Control
{
public:
    AsyncImage() : AsyncImage(std::make_unique<engine::Image>()) {}

    const std::string& index() const { return _index; } // the last one given; "" after clearShow()
    void setTextureByIndex(const std::string& index);
    void clearShow(); // shows nothing until the next index
    engine::Image& image() { return *_image; }

    void setSize(float width, float height) override;

protected:
    explicit AsyncImage(std::unique_ptr<engine::Image> image);
    engine::Point measure() const override;
    void arrange() override;
    void drawContent(engine::Painter& painter, const engine::Look& look) override;

private:
    void show(const resources::ResPtr& res);

    std::string _index;
    resources::ResPtr _res; // what it shows, or showed until the next index was given
    std::unique_ptr<engine::Image> _image;
};

// An AsyncImage whose corners keep their size while the rest stretches.
class AsyncScale9Image : public AsyncImage
{
public:
    AsyncScale9Image() : AsyncImage(std::make_unique<engine::NineSlice>()) {}
    void setRectangle(const engine::Rect& middle); // what stretches, in the texture's pixels; the middle third until it is set
};

}
