/*
 * Turns the numbers and image names of layout documents into engine layouts and display objects.
 * An image request picks plain or nine-part drawing by skin type, and both ways end in show(),
 * which sets the size and then asks for the texture. Only plain images have their names completed
 * by indexOf().
 */
#include "game/toolkit/ui/CindralFunc.h"

#include "engine/controls/Box.h"
#include "game/toolkit/ui/AsyncImage.h"

namespace game::ui
{

using namespace engine;

void CindralFunc::setScreenLayout(Box& box, int type)
{
    // The number is cast straight to Layout::Kind, so the two enums must agree on the values 1 to
    // 4. Any other number, such as 0 or 5, leaves the layout of the box as it was.
    if (type > LayoutType_None && type <= LayoutType_TiledRows) box.setLayout({.kind = Layout::Kind(type)});
}

std::string CindralImageFactory::indexOf(const std::string& name)
{
    // The folder may stand anywhere in the name. "items/12" becomes "items/12.png", while
    // "items/12.png" and "commons/x" come back unchanged, so calling this twice on a name does no
    // harm.
    const bool file = name.find("skills/") != name.npos || name.find("items/") != name.npos;
    return file && !name.ends_with(".png") ? name + ".png" : name;
}

static std::unique_ptr<DisplayObject> show(std::unique_ptr<AsyncImage> image, const std::string& index, float width, float height)
{
    image->setSize(width, height);
    image->setTextureByIndex(index);
    return image;
}

std::unique_ptr<DisplayObject> CindralImageFactory::createImage(const std::string& index, float width, float height)
{
    return show(std::make_unique<AsyncImage>(), indexOf(index), width, height);
}

std::unique_ptr<DisplayObject> CindralImageFactory::createScale9Image(const std::string& index, const Rect& grid, float width, float height)
{
    auto image = std::make_unique<AsyncScale9Image>();
    // The grid is set before the move, which leaves `image` null.
    image->setRectangle(grid);
    return show(std::move(image), index, width, height);
}

std::unique_ptr<DisplayObject> CindralImageFactory::createDisplayObjBy3Paras(int skinType, const std::string& index, const Rect& grid,
                                                                             float width, float height)
{
    if (index.empty()) return nullptr;
    switch (skinType) {
    case UISkinType_None:
    case UISkinType_Stretchy: return createImage(index, width, height);
    case UISkinType_Cut9: return createScale9Image(index, grid, width, height);
    default: return nullptr;
    }
}

}
