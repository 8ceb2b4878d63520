#pragma once
#include "engine/controls/Layout.h"
#include "engine/display/Image.h"

namespace engine
{
class Box;
}

namespace game::ui
{

// The numbers that layout documents use, and what they mean.
struct CindralFunc {
    enum LayoutType { LayoutType_None, LayoutType_Horizontal, LayoutType_Vertical, LayoutType_TiledColumns, LayoutType_TiledRows };
    enum LabelAlignType { LabelAlignType_Left, LabelAlignType_Center, LabelAlignType_Right };

    static constexpr float fontSizeToPixelHeight(float size) { return size * 1.1f; }
    static void setScreenLayout(engine::Box& box, int type); // `box` may be a scroll container; LayoutType_None changes nothing
};

// The images that layout documents name, each shown as soon as its texture has come.
struct CindralImageFactory {
    enum UISkinType { UISkinType_None, UISkinType_Stretchy, UISkinType_Cut9, UISkinType_Tile };

    static std::string indexOf(const std::string& name); // adds ".png" for items and skills, whose icons are files of their own

    // Width and height 0: as large as the texture.
    static std::unique_ptr<engine::DisplayObject> createImage(const std::string& index, float width = 0, float height = 0);
    static std::unique_ptr<engine::DisplayObject> createScale9Image(const std::string& index, const engine::Rect& grid, float width = 0,
                                                                    float height = 0);
    // Null for an empty index and for UISkinType_Tile. UISkinType_None shows the image like UISkinType_Stretchy.
    static std::unique_ptr<engine::DisplayObject> createDisplayObjBy3Paras(int skinType, const std::string& index, const engine::Rect& grid,
                                                                           float width = 0, float height = 0);
};

}
