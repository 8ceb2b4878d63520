#include "engine/OffscreenStage.h"

#include "engine/Gallery.h"
#include "engine/controls/Button.h"
#include "engine/controls/DefaultTheme.h"
#include "engine/controls/Label.h"
#include "engine/controls/MessageBox.h"
#include "engine/controls/Panel.h"
#include "engine/looks.h"

using namespace engine;

namespace
{

struct GalleryTest : OffscreenStage {
    GalleryTest() { Theme::install(defaultTheme()); }
    ~GalleryTest() override { Theme::remove(); }
};

// Nothing is cut off or stands outside its panel, but for what scrolls.
void expectWithin(const Container& box, const Rect& room)
{
    for (size_t i = 0; i < box.count(); ++i) {
        const DisplayObject* child = box.child(i);
        const Rect at = child->areaIn(*child->stage()), seen = at.cut(room);
        EXPECT_NEAR(seen.width, at.width, .1) << at.x << " " << at.y;
        EXPECT_NEAR(seen.height, at.height, .1) << at.x << " " << at.y;
        if (const auto* c = dynamic_cast<const Container*>(child); c && !c->clip()) expectWithin(*c, room);
    }
}

template<class T>
T* find(const Container& in, const std::string& name = "")
{
    for (size_t i = 0; i < in.count(); ++i) {
        if (auto* found = dynamic_cast<T*>(in.child(i)); found && found->name() == name) return found;
        const auto* c = dynamic_cast<Container*>(in.child(i));
        if (T* found = c ? find<T>(*c, name) : nullptr) return found;
    }
    return nullptr;
}

}

TEST_F(GalleryTest, ShowsEverythingWithinItsPanel)
{
    auto* gallery = stage.make<Gallery>();
    expectLook(bitmap(), "gallery");
    for (size_t i = 0; i < gallery->count(); ++i) {
        const auto* panel = static_cast<Panel*>(gallery->child(i));
        expectWithin(*panel, panel->areaIn(stage));
        EXPECT_TRUE(panel->title->visible());
    }
    EXPECT_FALSE(Panel().title->visible()); // or an empty ribbon would show
}

TEST_F(GalleryTest, AMessageBoxKeepsTouchesFromWhatIsBeneath)
{
    stage.make<Gallery>();
    stage.layOut();
    const auto middle = [](const DisplayObject& o) { return o.toStage({o.width() / 2, o.height() / 2}); };
    const Point ask = middle(*find<Button>(stage, "ask"));
    tap(ask);
    auto* box = dynamic_cast<MessageBox*>(stage.child(stage.count() - 1));
    ASSERT_TRUE(box);
    expectLook(bitmap(), "message-box");
    tap(ask);
    EXPECT_EQ(stage.count(), 2u);

    std::vector<int> pressed;
    Listener listener;
    box->closed.add(&listener, [&](int button) { pressed.push_back(button); });
    tap(middle(*find<Button>(*box)));
    EXPECT_EQ(pressed, std::vector<int>{0});
    EXPECT_EQ(stage.count(), 1u);
}
