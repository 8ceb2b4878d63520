/*
 * Runs Files on real files below a scratch folder: copying, writing, removing, refusing paths, and
 * reading later through the loop. The fixture sets the three folders before each test and clears
 * them afterwards, because Files keeps them for the whole program. The program also defines its
 * own SDL_RWFromFile, which invents one packaged file and passes other paths on to SDL.
 */
#include "engine/io/Files.h"

#include "engine/base/Log.h"
#include "support/ScratchFolder.h"
#include "support/turnUntil.h"

#include <SDL2/SDL_rwops.h>
#include <dlfcn.h>
#include <gtest/gtest.h>

using namespace engine;

// On a phone, SDL also finds the files inside the program's package. Here there is one, "install/packed".
extern "C" SDL_RWops* SDL_RWFromFile(const char* path, const char* mode)
{
    // Compares only the ending, as the scratch folder in front of it is not fixed. SDL does not
    // copy the six bytes, which is fine for a literal that lives as long as the program.
    if (std::string_view(path).ends_with("install/packed")) return SDL_RWFromConstMem("inside", 6);
    // RTLD_NEXT finds the definition behind this one, which is SDL's own. A plain call by name
    // would come back here without end.
    static const auto system = reinterpret_cast<decltype(&SDL_RWFromFile)>(dlsym(RTLD_NEXT, "SDL_RWFromFile"));
    return system(path, mode);
}

namespace
{

// Is a Listener itself, so that a test can name itself as the owner of a read.
struct FilesTest : testing::Test, Listener {
    ScratchFolder scratch;
    CapturedLog log;
    FilesTest()
    {
        scratch.write("install/assets/version", "packaged");
        // Lies beside the three folders, so "../secret" leads to it from each of them.
        scratch.write("secret", "secret");
        Files::setFolders(scratch.path / "install", scratch.path / "storage", scratch.path / "external");
    }
    // The body runs before the members are destroyed, so Files has let go of the paths when the
    // scratch folder ends.
    ~FilesTest() override { Files::setFolders("", "", ""); }
};

}

TEST_F(FilesTest, CopiesAndWritesOverWhatWasThere)
{
    EXPECT_FALSE(Files::exists(Place::STORAGE, "assets/version"));
    EXPECT_TRUE(Files::copy(Place::INSTALL, "./assets/version", Place::STORAGE, "assets/version"));
    EXPECT_EQ(Files::read(Place::STORAGE, "assets/version"), "packaged");
    EXPECT_EQ(Files::size(Place::STORAGE, "assets/version"), 8u);
    // A missing file has size 0, just like an empty one; exists() tells them apart.
    EXPECT_EQ(Files::size(Place::STORAGE, "assets/missing"), 0u);
    EXPECT_TRUE(Files::write(Place::STORAGE, "assets/version", ""));
    EXPECT_EQ(Files::read(Place::STORAGE, "assets/version"), "");
    EXPECT_TRUE(Files::copy(Place::INSTALL, "assets/version", Place::STORAGE, "assets/version")); // replaces
    EXPECT_EQ(Files::read(Place::STORAGE, "assets/version"), "packaged");
    // Counts the entries up to the default iterator, which is the end. A temporary file left by
    // write or copy would make it 2.
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(scratch.path / "storage/assets"), {}), 1); // nothing left beside it
    EXPECT_EQ(log.lines(), "");
}

TEST_F(FilesTest, MakesAndRemovesFolders)
{
    EXPECT_TRUE(Files::makeFolder(Place::EXTERNAL, "new/deep"));
    EXPECT_TRUE(Files::exists(Place::EXTERNAL, "new/deep"));
    EXPECT_TRUE(Files::write(Place::STORAGE, "assets/version", "1"));
    EXPECT_TRUE(Files::remove(Place::STORAGE, "assets"));
    // Succeeds again with nothing there: the result tells that the folder is gone, not that this
    // call removed it.
    EXPECT_TRUE(Files::remove(Place::STORAGE, "assets"));
    EXPECT_FALSE(Files::exists(Place::STORAGE, "assets"));
    EXPECT_EQ(log.lines(), "");
}

TEST_F(FilesTest, RefusesWhatLiesOutsideOrMustStay)
{
    const std::string secret = (scratch.path / "secret").string();
    // A full path, a step up, a step up hidden behind a step down, and the parent itself. In
    // "a/../../secret" the first ".." only undoes "a", and the second leaves the folder.
    for (const std::string& path : {secret, std::string("../secret"), std::string("a/../../secret"), std::string("..")}) {
        EXPECT_FALSE(Files::read(Place::STORAGE, path)) << path;
        EXPECT_FALSE(Files::exists(Place::STORAGE, path)) << path;
        EXPECT_FALSE(Files::write(Place::STORAGE, path, "x")) << path;
        EXPECT_FALSE(Files::copy(Place::INSTALL, "assets/version", Place::STORAGE, path)) << path;
        EXPECT_FALSE(Files::remove(Place::STORAGE, path)) << path;
    }
    // Each of these comes out as the storage folder itself, "a/.." for instance by going down and
    // up again. Removing it would take everything stored along.
    for (const char* whole : {"", ".", "./", "a/..", "a/../"}) EXPECT_FALSE(Files::remove(Place::STORAGE, whole)) << whole;
    EXPECT_FALSE(Files::write(Place::INSTALL, "assets/version", "x"));
    EXPECT_FALSE(Files::remove(Place::INSTALL, "assets"));
    EXPECT_EQ(Files::read(Place::INSTALL, "assets/version"), "packaged");
    EXPECT_TRUE(std::filesystem::exists(secret));
    // A ".." is allowed while the path stays inside. The install folder has no "a", so the path
    // must be shortened as text before the system sees it.
    EXPECT_TRUE(Files::read(Place::INSTALL, "a/../assets/version"));
    EXPECT_FALSE(Files::read(Place::INSTALL, "assets"));
}

TEST_F(FilesTest, FindsWhatLiesInsideThePackage)
{
    // No such file is on the disk; only the SDL_RWFromFile above knows it.
    EXPECT_TRUE(Files::exists(Place::INSTALL, "packed"));
    EXPECT_FALSE(Files::exists(Place::INSTALL, "missing"));
    EXPECT_EQ(Files::size(Place::INSTALL, "packed"), 6u);
    EXPECT_EQ(Files::read(Place::INSTALL, "packed"), "inside");
}

TEST_F(FilesTest, AFailedWriteKeepsTheOldContent)
{
    Files::write(Place::STORAGE, "uid", "old");
    // A folder under this name cannot be opened as a file, so the write fails before it touches
    // "uid".
    std::filesystem::create_directories(scratch.path / "storage/uid.new"); // where the new content would go
    EXPECT_FALSE(Files::write(Place::STORAGE, "uid", "new"));
    EXPECT_EQ(Files::read(Place::STORAGE, "uid"), "old");
    EXPECT_TRUE(log.has("cannot write"));
}

TEST_F(FilesTest, ReadsLaterWithProgress)
{
    Loop loop;
    // Lies between two and three steps of 1,048,576 bytes, so the last step is a short one.
    const std::string large(3'000'000, 'x');
    Files::write(Place::STORAGE, "large", large);
    std::vector<size_t> progress;
    std::string told;
    Files::read(
        Place::STORAGE, "large", this, [&](Files::Bytes bytes) { told += bytes == large ? 'L' : '?'; },
        [&](size_t done, size_t total) {
            EXPECT_EQ(told, "");
            EXPECT_EQ(total, large.size());
            progress.push_back(done);
        });
    // The read has only been started; the callbacks wait for the loop to turn.
    EXPECT_EQ(told, "");
    EXPECT_TRUE(turnUntil(loop, [&] { return !told.empty(); }));
    EXPECT_EQ(told, "L");
    // The steps end at 1,048,576, 2,097,152 and 3,000,000: progress counts the bytes so far, not
    // those of one step.
    EXPECT_EQ(progress, (std::vector<size_t>{1 << 20, 2 << 20, large.size()}));

    Files::read(Place::STORAGE, "missing", this, [&](Files::Bytes bytes) { told += bytes ? '?' : 'M'; });
    EXPECT_TRUE(turnUntil(loop, [&] { return told.size() == 2; }));
    EXPECT_EQ(told, "LM");

    auto gone = std::make_unique<Listener>();
    // Takes any arguments, so it can stand for both the end and the progress.
    const auto ghost = [&](auto&&...) { told += 'G'; };
    Files::read(Place::STORAGE, "large", gone.get(), ghost, ghost);
    gone.reset();
    // Its end shows that the loop has had time to read the same file once more. The turns after it
    // would bring out a late call for the owner that is gone.
    Files::read(Place::STORAGE, "large", this, [&](Files::Bytes) { told += 'E'; });
    EXPECT_TRUE(turnUntil(loop, [&] { return told.size() == 3; }));
    for (int i = 0; i < 100; ++i) loop.turn(0);
    EXPECT_EQ(told, "LME");
}

TEST(TextOf, LeavesOutTheByteOrderMark)
{
    // The mark is the three bytes with which UTF-8 files may begin. The bracket is no hex digit,
    // so it ends the last escape.
    EXPECT_EQ(withoutBom("\xef\xbb\xbf[]"), "[]");
    EXPECT_EQ(withoutBom("[]"), "[]");
}
