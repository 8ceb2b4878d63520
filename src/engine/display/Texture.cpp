/*
 * Wraps GPU textures in Texture objects and cuts parts out of them. A part copies its parent and
 * shares the same GPU texture; only its region, offset and size differ, so no pixels are copied.
 */
#include "engine/display/GpuTexture.h"

namespace engine
{

TexturePtr Texture::from(Bitmap bitmap, std::function<Bitmap()> reload)
{
    if (bitmap.empty()) return nullptr;
    return from(std::make_shared<GpuTexture>(std::move(bitmap), std::move(reload)));
}

TexturePtr Texture::from(std::shared_ptr<GpuTexture> gpuTexture)
{
    auto t = std::make_shared<Texture>();
    t->width = float(gpuTexture->width());
    t->height = float(gpuTexture->height());
    t->region = {0, 0, t->width, t->height};
    t->gpuTexture = std::move(gpuTexture);
    return t;
}

TexturePtr Texture::part(const Rect& wanted) const
{
    const float storedWidth = turned ? region.height : region.width, storedHeight = turned ? region.width : region.height;
    // What `wanted` covers of the cut-off rim has no stored pixels; it only shows up in the new
    // offset.
    const Rect stored = wanted.cut({offset.x, offset.y, storedWidth, storedHeight});
    auto t = std::make_shared<Texture>(*this);
    t->width = wanted.width;
    t->height = wanted.height;
    t->offset = {stored.x - wanted.x, stored.y - wanted.y};
    const float x = stored.x - offset.x, y = stored.y - offset.y;
    // A turned picture has its top at the region's right side. With region 100,50,20,40 and no
    // offset, the part 5,2,10,6 is stored at x = 100 + 20 - 2 - 6 = 112, y = 50 + 5 = 55, 6 wide
    // and 10 high.
    t->region = turned ? Rect{region.x + region.width - y - stored.height, region.y + x, stored.height, stored.width}
                       : Rect{region.x + x, region.y + y, stored.width, stored.height};
    return t;
}

}
