#include "game/toolkit/ui/AsyncImage.h"

#include "engine/display/Stage.h"

namespace game::ui
{

using resources::ResMgr;
using resources::ResPtr;

AsyncImage::AsyncImage(std::unique_ptr<engine::Image> image)
{
    replacePart(_image, std::move(image));
}

void AsyncImage::setTextureByIndex(const std::string& index)
{
    if (index.empty()) return clearShow();
    _index = index;
    ResMgr::getResourceByIndex(index, this, &AsyncImage::show);
    const bool loading = _res && _res->index != index;
    const bool isLandscape = width() >= engine::Stage::WIDTH; // it stays, or the whole stage would flash black
    if (loading && !isLandscape) _image->setTexture(nullptr); // otherwise the former face would stand over the new name
}

void AsyncImage::clearShow()
{
    _index.clear();
    show(nullptr);
}

void AsyncImage::show(const ResPtr& res)
{
    if (res && res->index != _index) return; // another index was given meanwhile
    _res = res;
    _image->setTexture(res ? res->texture : nullptr);
    sizeChanged();
}

void AsyncImage::setSize(float width, float height)
{
    if (width || height)
        Control::setSize(width, height);
    else
        setNaturalSize();
}

engine::Point AsyncImage::measure() const
{
    const engine::TexturePtr texture = _res ? _res->texture : nullptr; // keeps the former size while the next texture is loading
    return texture ? engine::Point{texture->width, texture->height} : engine::Point();
}

void AsyncImage::arrange()
{
    Control::arrange();
    _image->setSize(width(), height());
}

void AsyncImage::drawContent(engine::Painter& painter, const engine::Look& look)
{
    drawPart(_image.get(), painter, look);
    Control::drawContent(painter, look);
}

void AsyncScale9Image::setRectangle(const engine::Rect& middle)
{
    static_cast<engine::NineSlice&>(image()).setMiddle(middle);
}

}
