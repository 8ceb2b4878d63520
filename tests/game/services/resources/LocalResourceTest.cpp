/*
 * Loads the local resources from a package and a storage folder that a test has put into a chosen
 * state, and checks which copy of the tables and of the notice wins. start() acts as a new run of
 * the program: it turns the loop until the finish command or an alert comes, then returns the name
 * that the loaded tables carry or the alert's text. Package and storage stay as they are between
 * two calls, so a test can change either of them and start again.
 */
#include "engine/base/Log.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Mobile.h"
#include "game/services/resources/LocalResourceModel.h"
#include "game/services/resources/StoredData.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/resources/UIConfigModel.h"
#include "support/Package.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game;
using namespace game::resources;

namespace
{

struct LocalResourceTest : testing::Test, Package {
    std::vector<double> progress;
    int finished = 0;
    std::unique_ptr<LocalResourceModel> model;
    AlertMsg& alert = injector.get<AlertMsg>();

    LocalResourceTest()
    {
        writeAll();
        injector.get<LoadingSignal>().add(this, [this](int, const Payload& part) { progress.push_back(part.number()); });
        auto& command = injector.get<ANECmdSignal>();
        // Other commands can come through this signal, so the type is compared. A count, unlike a
        // flag, lets a test notice a second finish.
        command.add(this, [this, &command] { finished += command.type == ANECmdSignal::TYPE_LOCAL_RESOURCE_FINISH; });
    }

    // What the player sees: the tables that opened, or the alert.
    std::string start()
    {
        finished = 0;
        alert.content.clear();
        // The archive belongs to a single instance that outlives the model; left open, it could
        // still give the tables of the run before.
        TBLZipModel::inst().zip.close();
        model = std::make_unique<LocalResourceModel>(); // a new run of the program
        model->start();
        EXPECT_TRUE(turnUntil(loop, [this] { return finished || !alert.content.empty(); }));
        // Loading comes after the finish. The alert is looked at last, so one raised by either
        // call is returned in place of the tables' name.
        if (finished) {
            model->loadBinaryData();
            model->loadUpdateNotice();
        }
        return alert.content.empty() ? TBLZipModel::getContentByFile("which") : alert.content;
    }
};

}

TEST_F(LocalResourceTest, readsThePackageAndFillsStorage)
{
    write("assets/datas/ui", Zip::pack({{"login.asui", "\xef\xbb\xbf{\"width\": 7}"}}));
    EXPECT_EQ(start(), "packaged");
    EXPECT_EQ(finished, 1);
    EXPECT_TRUE(std::is_sorted(progress.begin(), progress.end()));
    EXPECT_GT(progress[progress.size() / 2], 0);
    EXPECT_EQ(progress.back(), 1);
    EXPECT_EQ(UIConfigModel::getByName("login")["width"].integer(), 7);
    EXPECT_TRUE(Core::bulletinBoard.starts_with("[{\"title\":\"packaged\"")) << "without its byte-order mark";
    EXPECT_EQ(stored("assets/version"), R"({"binary":"1.0.1","notice":"1.0.1"})");

    const size_t files = ResMgr::inst().fileCount();
    EXPECT_EQ(files, 8u) << "each atlas of the package is common to many screens";
    model->start(); // does nothing any more
    // A thousand turns give a second finish time to show up, if start() were to run again.
    turnUntil(loop, [turns = 0]() mutable { return ++turns > 1000; });
    EXPECT_EQ(finished, 1);
    EXPECT_EQ(get("commons/others/red")->texture->height, 4);
    EXPECT_EQ(ResMgr::inst().fileCount(), files) << "the common atlases are there already";
}

TEST_F(LocalResourceTest, keepsStoredCopiesUntilThePackageHasNewerOnes)
{
    folder.write("storage/assets/datas/binary", tables("downloaded"));
    folder.write("storage/assets/updateNotice_1.json", "[]");
    folder.write("storage/assets/version", R"({"binary":"1.0.5","notice":"1.0.5"})");
    EXPECT_EQ(start(), "downloaded");
    EXPECT_EQ(Core::bulletinBoard, "[]");
    write("assets/version", "\xef\xbb\xbf"
                            R"({"binary":"1.1.0","notice":"1.0.0"})");
    // The two files are judged apart: for the tables 1.1.0 beats the stored 1.0.5, for the notice
    // 1.0.0 does not. The stored version file then equals the package's.
    EXPECT_EQ(start(), "packaged");
    EXPECT_EQ(stored("assets/updateNotice_1.json"), "[]");
    EXPECT_EQ(stored("assets/version"), R"({"binary":"1.1.0","notice":"1.0.0"})");

    // The package's notice is still the older one here, so DEBUG alone makes it replace the stored
    // copy.
    Mobile::DEBUG = true;
    start();
    EXPECT_NE(stored("assets/updateNotice_1.json"), "[]") << "a developer sees the package that he has just built";
    Mobile::DEBUG = false;
}

// Each stored file in turn is gone, empty, cut, another file, or noise. A whole download counts only with its version.
TEST_F(LocalResourceTest, repairsWhatIsDamagedInStorage)
{
    const std::string good[] = {tables("downloaded"), "[]", R"({"binary":"1.0.5","notice":"1.0.5"})"};
    const char* const paths[] = {"assets/datas/binary", "assets/updateNotice_1.json", "assets/version"};
    // Each round damages file i and writes the other two whole. A bad notice leaves the downloaded
    // tables in use; bad tables or a bad version bring back those of the package.
    for (size_t i = 0; i < 3; ++i) {
        std::string noisy = good[i];
        // One changed byte must be enough. In "[]" the second becomes 0x5D ^ 0x55 = 0x08, which is
        // not JSON.
        noisy[noisy.size() / 2] ^= 0x55;
        for (const std::string& bad : {std::string(), good[i].substr(0, good[i].size() / 2), good[(i + 1) % 3], noisy}) {
            for (size_t k = 0; k < 3; ++k) folder.write(std::string("storage/") + paths[k], k == i ? bad : good[k]);
            EXPECT_EQ(start(), i == 1 ? "downloaded" : "packaged") << paths[i] << ": " << bad.size();
            EXPECT_EQ(finished, 1);
            EXPECT_EQ(StoredData::refresh(), "");
            EXPECT_EQ(StoredData::versions()["binary"].text(), "1.0.1") << "so that the next check downloads again";
        }
        std::filesystem::remove_all(folder.path / "storage");
        EXPECT_EQ(start(), "packaged");
    }
}

// Wherever the program is killed, what it leaves behind is a state that the next start mends.
TEST_F(LocalResourceTest, startsAfterACopyThatWasCutOff)
{
    start();
    write("assets/version", R"({"binary":"1.0.2","notice":"1.0.2"})");
    write("assets/datas/binary", tables("newer"));
    // This rebuilds the middle of a copy: a half-written file under a temporary name, and no
    // version file. The half file must not be taken for the tables.
    folder.write("storage/assets/datas/binary.new", "half"); // beside its target
    std::filesystem::remove(folder.path / "storage/assets/version");
    EXPECT_EQ(start(), "newer");
    EXPECT_EQ(StoredData::versions()["notice"].text(), "1.0.2");
}

TEST_F(LocalResourceTest, takesThePackagesOwnCopyWhereStorageHasNoRoom)
{
    start();
    write("assets/version", R"({"binary":"1.0.2","notice":"1.0.1"})");
    write("assets/datas/binary", tables("newer"));
    // A folder under the temporary name keeps the copy from being written. The tables must then
    // come straight from the package, and the next start without the obstacle makes up for the
    // copy.
    const auto obstacle = folder.path / "storage/assets/datas/binary.new";
    std::filesystem::create_directory(obstacle);
    CapturedLog log;
    EXPECT_EQ(start(), "newer");
    EXPECT_EQ(log.lines().find("copied"), std::string::npos);
    std::filesystem::remove(obstacle);
    EXPECT_EQ(start(), "newer");
    EXPECT_NE(log.lines().find("copied from the package to storage: assets/datas/binary"), std::string::npos);
    EXPECT_EQ(stored("assets/datas/binary"), tables("newer"));
}

TEST_F(LocalResourceTest, saysWhatIsDamagedInThePackageAndEnds)
{
    int ended = 0;
    Mobile::exit = [&ended] { ++ended; };
    for (const char* path :
         {"assets/datas/ui", "assets/datas/uiAtlasXML", "assets/datas/wordfilter", "assets/datas/particles", "assets/datas/binary",
          "assets/updateNotice_1.json", "assets/atfs/commons/buttons.atf", "assets/atfs/panels/main.atf"})
        for (const std::string& bad : {std::string(), std::string("noise"), Zip::pack({{"other", "file"}})}) {
            // This mends what the round before has damaged, so the package has one bad file at a
            // time.
            writeAll();
            write(path, bad);
            const auto emptied = [&] { // a copy of the run before may still be writing
                std::error_code busy;
                std::filesystem::remove_all(folder.path / "storage", busy);
                return !busy;
            };
            EXPECT_TRUE(turnUntil(loop, emptied));
            EXPECT_NE(start().find(path), std::string::npos) << path;
            EXPECT_FALSE(finished);
            // The copying into storage goes on in the background, unless the bad file itself is to be copied. The version is its last file.
            const bool copies = std::ranges::count(StoredData::FILES, std::string(path), &StoredData::File::path) == 0;
            // Waiting for the version file keeps a late copy of this round from mixing with the
            // files of the next.
            EXPECT_TRUE(!copies || turnUntil(loop, [this] { return exists(folder.path / "storage/assets/version"); })) << path;
        }
    alert.cbCancel(false);
    alert.cbOK(false);
    EXPECT_EQ(ended, 2) << "by either button";
    // The callback refers to the local `ended` and must not outlive it.
    Mobile::exit = {};
}
