#include "engine/OffscreenStage.h"

#include "engine/display/Image.h"
#include "engine/display/Picture.h"

using namespace engine;

using PainterTest = OffscreenStage;

// Four pixels: red, green / blue, white.
static TexturePtr fourColours()
{
    return Texture::from(Bitmap{2, 2, {255, 0, 0, 255, 0, 255, 0, 255, 0, 0, 255, 255, 255, 255, 255, 255}});
}

TEST_F(PainterTest, DrawsQuadsAndImagesInOrderWithTheirOpacity)
{
    stage.make<Quad>(100.f, 100.f, 0xff0000);
    stage.make<Quad>(50.f, 100.f, 0x0000ff)->setAlpha(0.5f);
    Image* image = stage.make<Image>(fourColours());
    image->setSize(200, 200);
    image->move(400, 200);
    const Bitmap b = bitmap();
    EXPECT_EQ(at(b, 75, 50), 0xff0000u);
    EXPECT_EQ(at(b, 25, 50), 0x7f0080u);
    EXPECT_EQ(at(b, 410, 210), 0xff0000u);
    EXPECT_EQ(at(b, 590, 210), 0x00ff00u);
    EXPECT_EQ(at(b, 410, 390), 0x0000ffu);
    EXPECT_EQ(at(b, 100, 50), 0u);
    EXPECT_EQ(window.painter().batches(), 1u);
}
