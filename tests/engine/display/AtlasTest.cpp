/*
 * Reads texture atlas descriptions and builds an atlas over an empty bitmap of 64 by 32. Parsing
 * and cutting are checked apart: the reader drops entries it cannot use, and the atlas drops those
 * that do not fit its bitmap. Both report through the log, which the tests capture.
 */
#include "engine/display/Atlas.h"

#include "engine/base/Log.h"
#include "engine/display/GpuTexture.h"

#include <gtest/gtest.h>

using namespace engine;

TEST(Atlas, GivesTexturesByNameAndPrefix)
{
    const AtlasDescription d = readAtlas(R"(<?xml version="1.0"?><TextureAtlas imagePath="a.atf" path="commons">
        <SubTexture name="fx/b2" x="0" y="0" width="10" height="20" rotated="true"/>
        <SubTexture name="fx/B1" x="10" y="0" width="10" height="20" rotated="true" frameX="-3" frameY="-4" frameWidth="30" frameHeight="40"/>
        <SubTexture name="fx/a" x="20" y="0" width="1" height="20"/>
        <SubTexture name="other" x="60" y="0" width="10" height="20"/>
        <SubTexture name="title" x="20" y="0" width="1" height="20"/>
        <SubTexture x="20" y="0" width="10" height="20"/></TextureAtlas>)",
                                         "a.xml");
    EXPECT_EQ(d.path, "commons");
    EXPECT_EQ(d.imagePath, "a.atf");
    // Six entries, of which the last has no name.
    ASSERT_EQ(d.textures.size(), 5u);

    CapturedLog log;
    const Atlas atlas(d, std::make_shared<GpuTexture>(Bitmap{64, 32, std::vector<uint8_t>(64 * 32 * 4)}));
    // It would reach 60 + 10 = 70 on a bitmap 64 wide.
    EXPECT_TRUE(log.has("other lies outside"));
    std::string names;
    for (const TexturePtr& t : atlas.texturesWith("fx/")) names += t->name + " ";
    // Sorted without regard to letter case, so B1 stands before b2.
    EXPECT_EQ(names, "fx/a fx/B1 fx/b2 ");
    EXPECT_FALSE(atlas.texture("other"));
    const TexturePtr t = atlas.texture("fx/B1");
    ASSERT_TRUE(t);
    EXPECT_TRUE(t->turned);
    // The frame's negative origin becomes a positive offset, and the frame gives the size.
    EXPECT_EQ((Rect{t->offset.x, t->offset.y, t->width, t->height}), (Rect{3, 4, 30, 40}));
    EXPECT_EQ(atlas.texture("fx/a")->height, 20);
    // Stored turned, so 10 by 20 in the bitmap is 20 by 10 in use.
    EXPECT_EQ(atlas.texture("fx/b2")->width, 20);
    EXPECT_EQ(atlas.texture("fx/b2")->height, 10);
}

TEST(Atlas, BadDescriptionsSaySoOnce)
{
    for (const char* xml : {"", "<a", "<a><SubTexture name='x' x='0' y='0' width='1' height='1'/>",
                            "<a><SubTexture name='x' x='nan' y='0' width='1' height='1'/></a>",
                            "<a><SubTexture name='x' x='0' y='0' width='1e30' height='1'/><SubTexture name='y'/></a>"}) {
        CapturedLog log;
        EXPECT_TRUE(readAtlas(xml, "bad.xml").textures.empty());
        EXPECT_TRUE(log.has("bad.xml")) << xml;
        // One line even where two entries are bad.
        EXPECT_EQ(std::count(log.lines().begin(), log.lines().end(), '\n'), 1) << log.lines();
    }
}
