/*
 * Checks how an image that loads its texture by index behaves before, during and after the load.
 * The fixture writes a small and a large picture of different sizes, so the size of the control
 * tells which of them it shows. The tests set an index, let files arrive in a chosen order and
 * then look at size, texture and the number of files still held. The nine-slice variant is tried
 * as the background of a box.
 */
#include "game/toolkit/ui/AsyncImage.h"

#include "engine/controls/Box.h"
#include "engine/display/Stage.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "support/Package.h"

#include <gtest/gtest.h>

using namespace engine;
using game::ui::AsyncImage;
using game::ui::AsyncScale9Image;

namespace
{

struct AsyncImageTest : testing::Test, Package {
    Stage stage;

    AsyncImageTest()
    {
        writeImage("small.png", 6, 4);
        writeImage("large.png", 60, 40);
    }
    // The file is fetched before the layout, because the size that is returned follows from the
    // texture.
    Point shown(AsyncImage& image, const std::string& index)
    {
        get(index);
        stage.layOut();
        return {image.width(), image.height()};
    }
};

}

TEST_F(AsyncImageTest, isAsLargeAsItsTextureOnceThatHasCome)
{
    auto* image = stage.make<AsyncImage>();
    int changes = 0;
    image->resized.add(this, [&](Control&) { ++changes; });
    image->setTextureByIndex("small.png");
    stage.layOut();
    // Nothing has arrived yet, so the control takes no room.
    EXPECT_EQ(image->width(), 0);
    EXPECT_EQ(shown(*image, "small.png"), (Point{6, 4}));
    EXPECT_EQ(changes, 1);

    // A size set by hand wins over that of the texture, and setting 0 by 0 gives the choice back
    // to the texture.
    image->setSize(64, 32);
    EXPECT_EQ(shown(*image, "small.png"), (Point{64, 32}));
    EXPECT_EQ(image->image().height(), 32);
    image->setSize(0, 0);
    EXPECT_EQ(shown(*image, "small.png"), (Point{6, 4}));
}

TEST_F(AsyncImageTest, showsAndHoldsOnlyTheLastIndex)
{
    auto* image = stage.make<AsyncImage>();
    image->setTextureByIndex("large.png");
    image->setTextureByIndex("small.png");
    get("large.png");
    EXPECT_EQ(shown(*image, "small.png"), (Point{6, 4}));
    // Gives the loop time to let go of files that nothing holds; the large picture must be gone
    // and the small one kept.
    for (int i = 0; i < 7; ++i) loop.turn(1.1);
    EXPECT_EQ(ResMgr::inst().fileCount(), 1u);

    image->clearShow();
    EXPECT_EQ(image->index(), "");
    EXPECT_FALSE(image->image().texture());
    image->setTextureByIndex("large.png");
    get("large.png");
    // Leaving the stage must release the file too, so the count falls to 0.
    image->removeFromParent();
    for (int i = 0; i < 7; ++i) loop.turn(1.1);
    EXPECT_EQ(ResMgr::inst().fileCount(), 0u);
}

TEST_F(AsyncImageTest, ignoresPicturesThatComeTooLate)
{
    writeImage("last.png", 5, 5);
    auto* cell = stage.make<AsyncImage>(); // of a list that is scrolled quickly
    cell->setTextureByIndex("small.png");
    get("small.png");
    cell->setTextureByIndex("large.png");
    stage.layOut();
    EXPECT_EQ(cell->width(), 6) << "what stands beside it does not jump";
    // The large picture is now out of date; had its arrival still counted, the size would be 60 by
    // 40.
    cell->setTextureByIndex("small.png");
    EXPECT_EQ(shown(*cell, "large.png"), (Point{6, 4}));
    cell->setTextureByIndex("last.png");
    cell->clearShow();
    // The picture of 5 by 5 arrives after clearShow() and must not come back to life.
    EXPECT_EQ(shown(*cell, "last.png"), Point());
}

TEST_F(AsyncImageTest, neverShowsTheFormerFaceForTheNext)
{
    auto* face = stage.make<AsyncImage>();
    const auto isSeen = [face] { return bool(face->image().texture()); };
    shown(*face, "small.png"); // keeps it in memory
    face->setTextureByIndex("small.png");
    EXPECT_TRUE(isSeen()) << "at once";
    // This picture has not been loaded in this test, so the old face has to go at once.
    face->setTextureByIndex("large.png");
    EXPECT_FALSE(isSeen()) << "until it has loaded";
    face->setTextureByIndex("small.png");
    EXPECT_TRUE(isSeen()) << "back at once";
    face->setTextureByIndex("small.png");
    EXPECT_TRUE(isSeen()) << "the same again does not blink";

    // At the size of the stage the rule is reversed: the old texture stays while the next one
    // loads.
    face->setSize(Stage::WIDTH, Stage::HEIGHT);
    face->setTextureByIndex("large.png");
    EXPECT_TRUE(isSeen()) << "a landscape stays until the next one has come, or the whole stage would flash black";
}

TEST_F(AsyncImageTest, showsNothingWhereThePictureIsMissing)
{
    auto* cell = stage.make<AsyncImage>(); // of a list that is scrolled
    for (const char* missing : {"none.png", "../none.png"}) {
        cell->setTextureByIndex("small.png");
        EXPECT_EQ(shown(*cell, "small.png"), (Point{6, 4}));
        cell->setTextureByIndex(missing);
        // That a file is missing turns out only after the loop has run, so the test waits for the
        // old texture to go.
        EXPECT_TRUE(turnUntil(loop, [&] { return !cell->image().texture(); })) << missing;
    }

    describe({description("effects/slash")}); // but its image file is not there
    auto* effect = stage.make<game::ui::EffectMovieClip>();
    effect->setMovieClip("slash");
    get("effects/slash/red");
    EXPECT_FALSE(effect->clip());
}

TEST_F(AsyncImageTest, isTheBackgroundOfABoxThatIsAsLargeAsItsPicture)
{
    auto* box = stage.make<Box>();
    auto background = std::make_unique<AsyncScale9Image>();
    background->setTextureByIndex("small.png");
    // The middle starts at 2,1 and is 2 by 2, which leaves borders of 2 at the sides and 1 above
    // and below in the picture of 6 by 4.
    background->setRectangle({2, 1, 2, 2});
    box->setBackground(std::move(background));
    stage.layOut();
    get("small.png");
    stage.layOut();
    EXPECT_EQ(box->width(), 6);
    box->setSize(100, 50);
    stage.layOut();
    EXPECT_EQ(box->background()->width(), 100);
}
