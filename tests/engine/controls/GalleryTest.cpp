#include "engine/OffscreenStage.h"

#include "engine/controls/Control.h"
#include "engine/controls/DefaultTheme.h"
#include "engine/gallery/Gallery.h"

using namespace engine;

using GalleryTest = OffscreenStage;

// Nothing on the page is cut off or stands outside its panel.
static void expectWithin(const Container& box, const Rect& room)
{
    for (size_t i = 0; i < box.count(); ++i) {
        DisplayObject* child = box.child(i);
        const Rect at = child->areaIn(*child->stage());
        EXPECT_LE(at.width * at.height - at.cut(room).width * at.cut(room).height, 1)
            << at.x << " " << at.y << " " << at.width << " " << at.height;
        if (const auto* c = dynamic_cast<Control*>(child)) expectWithin(*c, room);
    }
}

TEST_F(GalleryTest, ShowsEverythingWithinItsPanel)
{
    Theme::install(defaultTheme());
    auto* gallery = stage.make<Gallery>();
    bitmap();
    for (size_t i = 0; i < gallery->count(); ++i) {
        const auto* panel = static_cast<Control*>(gallery->child(i));
        expectWithin(*panel, panel->areaIn(stage));
    }
    Theme::remove();
}
