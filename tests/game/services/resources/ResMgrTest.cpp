/*
 * Exercises the cache that loads atlases and pictures from the package, shares them among callers
 * and releases them when nobody holds them. Requests are answered through callbacks while the loop
 * turns, or at once if the texture is loaded already. `told` records the answers in order, with
 * ":none" for a failure, and age() lets loop time pass so that releases can be counted with
 * fileCount().
 */
#include "game/services/resources/ResMgr.h"

#include "engine/base/Log.h"
#include "support/Package.h"
#include "support/Screens.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game::resources;

namespace
{

struct ResMgrTest : testing::Test, Package {
    std::string told;
    ResMgr& cache = ResMgr::inst();

    void tell(const ResPtr& res) { told += res->index + (res->texture || res->atlas ? " " : ":none "); }
    void age(double seconds)
    {
        // Time passes in quarter seconds, so that the cache gets many turns to release files in
        // and not one long one.
        for (double passed = 0; passed < seconds; passed += 0.25) loop.turn(0.25);
    }
};

}

TEST_F(ResMgrTest, readsAFileOnceForAllThatAskForItsTextures)
{
    describe({writeAtlas("panels/bag")});
    ResMgr::getResourceByIndex("panels/bag/green", this, &ResMgrTest::tell);
    ResMgr::getResourceByIndex("panels/bag/red", this, &ResMgrTest::tell);
    ResMgr::getResourceByIndex("panels/bag/green", this, &ResMgrTest::tell); // the same callback again: it is called once
    // An index that names the atlas itself waits for the same file as its textures. The answers
    // come in the order of the first requests.
    ResMgr::getEffectByIndex("panels/bag", this, &ResMgrTest::tell);
    EXPECT_TRUE(told.empty());
    ASSERT_TRUE(turnUntil(loop, [this] { return !told.empty(); }));
    EXPECT_EQ(told, "panels/bag/green panels/bag/red panels/bag ");

    std::filesystem::remove_all(folder.path / "install"); // nothing more is read
    // With the files gone, these can come only from the cache. Both textures share one GPU texture
    // and differ in their region.
    const ResPtr red = get("panels/bag/red"), green = get("panels/bag/green");
    EXPECT_EQ(red->texture->gpuTexture, green->texture->gpuTexture);
    EXPECT_EQ(green->texture->region, (Rect{0, 4, 8, 4}));
    EXPECT_EQ(red->atlas->texturesWith("panels/bag/").size(), 2u);

    told.clear();
    ResMgr::getResourceByIndex("panels/bag/red", this, &ResMgrTest::tell);
    EXPECT_EQ(told, "panels/bag/red ") << "a texture that is loaded comes before the request returns";
}

TEST_F(ResMgrTest, takesWhatWasLoadedElsewhere)
{
    describe({writeAtlas("commons/others")});
    const ResPtr early = get("commons/others/red");
    const Asset again{early->atlas, {}, {}};
    // The same atlas is handed in under a path that was read before. Later requests must still
    // give the texture that callers already have.
    cache.keep("assets/atfs/commons/others.atf", again);
    EXPECT_EQ(get("commons/others/red")->texture, early->texture);
}

TEST_F(ResMgrTest, waitsForWhatTakesLong)
{
    writeImage("skills/fire.png", 1000, 1000);
    ResMgr::getResourceByIndex("skills/fire.png", this, &ResMgrTest::tell);
    // The file is idle for 6 seconds in one turn, but a caller still waits for it, so it must not
    // be released.
    loop.turn(6); // files that nobody has used for so long are released
    EXPECT_TRUE(turnUntil(loop, [this] { return !told.empty(); }));
}

TEST_F(ResMgrTest, readsPlainPicturesByTheirPath)
{
    writeImage("skills/fire.png", 5, 3);
    EXPECT_EQ(get("skills/fire.png")->texture->width, 5);
    EXPECT_TRUE(ResMgr::has("skills/fire.png"));
    EXPECT_FALSE(ResMgr::has("skills/ice.png") || ResMgr::has(""));
}

TEST_F(ResMgrTest, asksAgainForWhatCouldNotBeRead)
{
    write("assets/atfs/skills/ice.png", "no picture");
    CapturedLog log;
    for (int i = 0; i < 3; ++i) ResMgr::getResourceByIndex("skills/ice.png", this, &ResMgrTest::tell);
    // A failed file leaves the cache, which is why the request below reads it again. The callback
    // that learned of the failure is not called a second time.
    ASSERT_TRUE(turnUntil(loop, [this] { return !cache.fileCount(); }));
    EXPECT_TRUE(log.has("skills/ice.png"));
    EXPECT_EQ(told, "skills/ice.png:none ") << "each caller that waits learns of the failure";
    writeImage("skills/ice.png");
    EXPECT_TRUE(get("skills/ice.png")->texture);
    EXPECT_EQ(told, "skills/ice.png:none ");
}

TEST_F(ResMgrTest, refusesWhatLeadsOutOfItsFolder)
{
    CapturedLog log;
    for (const char* index : {"../../version", "/etc/passwd", "skills/../../version"})
        ResMgr::getResourceByIndex(index, this, &ResMgrTest::tell);
    ResMgr::loadSound("../storage/uid");
    loop.turn(0);
    EXPECT_EQ(told, "../../version:none /etc/passwd:none skills/../../version:none ");
    // No file was even entered in the cache for these indexes.
    EXPECT_EQ(cache.fileCount(), 0u);
    EXPECT_TRUE(log.has("/etc/passwd"));
    EXPECT_THROW(ResMgr::getEffectByIndex("effects/none"), std::invalid_argument);
}

TEST_F(ResMgrTest, releasesFiveFilesASecondThatNobodyHolds)
{
    describe({writeAtlas("commons/others"), writeAtlas("panels/main"), writeAtlas("panels/bag")});
    std::vector<ResPtr> held{get("panels/bag/red"), get("panels/bag/green"), get("commons/others/red"), get("panels/main/red")};
    for (int i = 0; i < 6; ++i) {
        writeImage(text("skills/", i, ".png"));
        held.push_back(get(text("skills/", i, ".png")));
    }
    // There are 3 atlases and 6 pictures, 9 files in all, and none may go while it is held.
    age(10);
    EXPECT_EQ(cache.fileCount(), 9u);

    const std::weak_ptr<GpuTexture> gpuTexture = held[0]->texture->gpuTexture;
    // After these two lines only the bag's green texture is held. It keeps the whole file, since
    // red and green share it.
    held.erase(held.begin(), held.begin() + 1); // one of the bag's two is still held
    held.erase(held.begin() + 1, held.end());
    age(4);
    EXPECT_EQ(cache.fileCount(), 9u);
    // After 5.25 idle seconds the first five pictures go, 9 - 5 = 4, and the sixth goes about a
    // second later. The two common atlases and the bag remain.
    age(1.25);
    EXPECT_EQ(cache.fileCount(), 4u);
    age(1.25);
    EXPECT_EQ(cache.fileCount(), 3u) << "the bag is held, and the common ones always stay";
    held.clear();
    age(6);
    EXPECT_EQ(cache.fileCount(), 2u);
    EXPECT_TRUE(gpuTexture.expired());
    EXPECT_TRUE(get("panels/bag/red"));
}

TEST_F(ResMgrTest, forgetsCallersThatHaveEnded)
{
    writeImage("skills/fire.png");
    struct Screen : Listener {
        std::string& told;
        explicit Screen(std::string& t) : told(t) {}
        void show(const ResPtr&) { told += "ended screen "; }
    };
    {
        Screen screen(told);
        // The screen ends before the file is read, so its request must be dropped with it. The
        // get() below waits for the same file, and by then a call to the ended screen would have
        // shown.
        ResMgr::getResourceByIndex("skills/fire.png", &screen, &Screen::show);
    }
    EXPECT_TRUE(get("skills/fire.png"));
    EXPECT_EQ(told, "");
}

namespace
{

struct AtlasTest : Screens {
};

}

TEST_F(AtlasTest, takesNoMoreOfTheGpuThanItsPicturesNeed)
{
    ResPtr map;
    ResMgr::getEffectByIndex("maps/suburb", this, [&](const ResPtr& res) { map = res; });
    settle();
    ASSERT_TRUE(map && map->atlas);
    // Rows that no picture covers are not given to the GPU, which saves 1024 - 576 = 448 rows
    // here.
    EXPECT_EQ(map->atlas->texturesWith("maps/suburb").at(0)->gpuTexture->height(), 576) << "the file has 1024 rows";
}
