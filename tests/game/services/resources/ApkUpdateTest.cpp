/*
 * Runs the update check of ApkUpdateModel against a small server in the same process and follows
 * it until the game starts, the program exits or a patch is handed to the device. A test sets the
 * server's reply with answerWith(), calls check(), reads the alert with question(), presses a
 * button through cbOK or cbCancel and waits with outcome(). Two records gather what happened:
 * `told` for the overlay and the end, `steps` for the statistics. The server is polled from the
 * test's own loop, so a reply comes only while the loop turns.
 */
#include "engine/io/Digest.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Mobile.h"
#include "game/services/resources/ApkUpdateModel.h"
#include "support/GameServer.h"
#include "support/Package.h"
#include "world/server/Servers.h"

#include <boost/asio.hpp>
#include <gtest/gtest.h>

using namespace engine;
using namespace game;
using namespace game::resources;

namespace
{

// The update server gives what lies in the folder "server".
struct ApkUpdateTest : testing::Test, Package {
    boost::asio::io_context io;
    world::World world{REPLIES, folder.path / "server", ""};
    world::Servers servers{io, world, {}};
    AlertMsg& alert = injector.get<AlertMsg>();
    std::string told;                                  // the steps of the overlay, and how the update ended
    std::set<std::string> steps;                       // that reached the statistics server
    const std::string code = std::string(60'000, 'c'); // the server states its size only roughly, as 100 KB

    ApkUpdateTest()
    {
        // The server's handlers on io run in these polls. An io_context that ran out of work
        // counts as stopped, and poll() would then return at once, so restart() must come first.
        loop.poll.add(this, [this] {
            io.restart();
            io.poll();
        });
        // A step is the four characters after "step=", so "step=2005" adds 2005. The set keeps
        // neither order nor repeats.
        world.log = [this](const std::string& line) {
            if (const size_t at = line.find("step="); at != line.npos) steps.insert(line.substr(at + 5, 4));
        };
        Core::params.formal = true;
        Core::statisticsDomain = text("localhost:", world.ports.http);
        Mobile::exit = [this] { told += "exit "; };
        Mobile::patch = [this](const std::string& oldApk, const std::string& newApk, const std::string& patch) {
            // The folder's own path is cut off so that a test can compare the whole text. Both
            // files must lie under folder.path for this.
            const size_t root = folder.path.string().size();
            told += text("patch ", oldApk, newApk.substr(root), patch.substr(root), " ");
            EXPECT_TRUE(exists(std::filesystem::path(newApk).parent_path()));
        };
        injector.get<MainSignal>().add(this, [this](int, const Payload& shown) { told += shown.truth() ? "overlay " : "gone "; });
        injector.get<ANECmdSignal>().add(this, [this] { told += "start "; });

        // Storage starts with data of version 1.0.0. The key "other" shows later whether the
        // version file was updated or replaced.
        folder.write("storage/assets/version", R"({"binary":"1.0.0","notice":"1.0.0","other":7})");
        folder.write("storage/assets/datas/binary", tables("old"));
        folder.write("storage/assets/updateNotice_1.json", "[]");
        folder.write("server/assets/datas/binary", tables("new"));
        folder.write("server/assets/updateNotice_1.json", "[{}]");
        folder.write("server/patch/dovrin_0.9.0_1.0.0.patch", code);
    }
    ~ApkUpdateTest() override
    {
        // Core and Mobile hold static values that outlive the fixture. The two callbacks capture
        // this and would reach a destroyed object, and the next test relies on version 1.0.0.
        Core::params.formal = false;
        Core::statisticsDomain = "localhost";
        Mobile::version = "1.0.0";
        Mobile::exit = {};
        Mobile::patch = {};
    }

    std::string url() const { return text("http://127.0.0.1:", world.ports.http, "/"); }
    void answerWith(Record reply)
    {
        // The reply is filed under the current Mobile::version, so a test that changes the version
        // must do so before this call. A url that the reply brings is kept.
        if (!reply.has("url")) reply.set("url", url() + "update");
        servers.control({{"answer", {{"/version/" + Mobile::version, boost::json::parse(reply.json())}}}});
    }
    void check() { injector.get<ApkUpdateModel>().checkUpdate(url()); }
    std::string outcome(const std::string& end) // waits until `told` has `end`, and takes all of it
    {
        EXPECT_TRUE(turnUntil(
            loop, [&] { return told.find(end) != told.npos; }, 0.01))
            << told;
        // All of `told` is taken, so a comparison also shows what came before `end`, and the next
        // wait cannot match an old event.
        return std::exchange(told, {});
    }
    std::string question()
    {
        EXPECT_TRUE(turnUntil(
            loop, [&] { return !alert.content.empty(); }, 0.01));
        // Taking the text lets the next call wait for a new alert. No button is pressed here; the
        // caller does that.
        return std::exchange(alert.content, {});
    }
    bool reported(const std::set<std::string>& wanted)
    {
        // The sets must be equal, so a step too many fails as well as a missing one. Steps add up
        // over a test, and later calls must name the earlier ones too.
        return turnUntil(
            loop, [&] { return steps == wanted; }, 0.01);
    }
};

}

TEST_F(ApkUpdateTest, goesOnWhereNothingIsNewer)
{
    answerWith(Record::map({{"version", "0.9.9"}, {"binary", "1.0.0"}, {"notice", "1.0.0"}}));
    check();
    EXPECT_EQ(outcome("start"), "start ");
    EXPECT_EQ(alert.content, "");
}

TEST_F(ApkUpdateTest, goesOnWhereTheServerMakesNoSense)
{
    // Among these are a reply without a notice version, a version that holds a path, one with two
    // parts instead of three, and a binary version with a letter.
    for (const char* reply : {R"({})", R"([1])", R"({"version":"1.0.0","binary":"1.0.0"})", R"({"version":"2.0/../0"})",
                              R"({"version":"2.0"})", R"({"version":"1.0.0","binary":"1.1.x","notice":"1.0.0"})"}) {
        answerWith(Record::parse(reply).value());
        check();
        EXPECT_EQ(outcome("start"), "start ") << reply;
    }
    servers.control({{"answer", boost::json::object()}, {"refuse", {{"/version/1.0.0", 500}}}});
    check();
    EXPECT_EQ(outcome("start"), "start ");
    EXPECT_EQ(alert.content, "");
    EXPECT_TRUE(reported({"2903"}));
}

TEST_F(ApkUpdateTest, downloadsNewerDataOnceThePlayerAgrees)
{
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.20270101"}, {"bsize", 2048}, {"notice", "1.1.0"}}));
    check();
    EXPECT_NE(question().find("需要下载2.00MB的配置文件包,是否继续?"), std::string::npos);
    double progress = 0;
    injector.get<ApkUpdateSignal>().add(this, [&](int, const Payload& part) { progress = part.number(); });
    alert.cbOK(false);
    EXPECT_EQ(outcome("start"), "overlay gone start ");
    EXPECT_TRUE(reported({"2005", "2008", "2009"}));
    EXPECT_EQ(progress, 1);
    EXPECT_EQ(stored("assets/datas/binary"), tables("new"));
    // Both data versions are raised while "other" keeps its value, so the stored file is updated
    // and not replaced by the reply.
    EXPECT_EQ(stored("assets/version"), R"({"binary":"1.0.20270101","notice":"1.1.0","other":7})");
}

TEST_F(ApkUpdateTest, showsHowMuchHasCome)
{
    GameServer slow;
    const std::string address = text("http://127.0.0.1:", slow.port());
    // The binary version equals the stored one, so the notice is the only download and its bytes
    // alone make up the progress.
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.0"}, {"notice", "1.0.1"}, {"url", address}}));
    check();
    question();
    double progress = 0;
    injector.get<ApkUpdateSignal>().add(this, [&](int, const Payload& part) { progress = part.number(); });
    alert.cbOK(false);
    EXPECT_TRUE(turnUntil(loop, [&] { return slow.connections() > 0; }));
    // The header promises 8 bytes and 2 arrive, so the progress is 2 / 8 = 0.25. The 6 bytes sent
    // later complete it, and the blanks among them keep the whole valid JSON.
    slow.raw("HTTP/1.1 200 OK\r\nContent-Length: 8\r\n\r\n[{");
    EXPECT_TRUE(turnUntil(loop, [&] { return progress > 0; }));
    EXPECT_EQ(progress, 0.25);
    slow.raw("}    ]");
    outcome("start");
    EXPECT_EQ(progress, 1);
}

TEST_F(ApkUpdateTest, endsWhereThePlayerDeclines)
{
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.0"}, {"notice", "1.0.1"}}));
    check();
    EXPECT_NE(question().find("需要下载1KB的"), std::string::npos);
    const double declined = loop.time();
    alert.cbCancel(false);
    EXPECT_EQ(outcome("exit"), "exit ");
    EXPECT_LT(loop.time() - declined, 1);
    EXPECT_TRUE(reported({"2005", "2905"}));
    // Now the program itself is older than the reply's version, so the player declines a patch and
    // not data. This round adds step 2904.
    Mobile::version = "0.9.0";
    answerWith(Record::map({{"version", "1.0.0"}}));
    check();
    question();
    alert.cbCancel(false);
    EXPECT_EQ(outcome("exit"), "exit ");
    EXPECT_TRUE(reported({"2005", "2904", "2905"}));
}

TEST_F(ApkUpdateTest, keepsTheOldDataWhereADownloadFails)
{
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.2"}, {"notice", "1.0.2"}}));
    // The notice is bad as well, so both downloads fail and one alert must stand for both.
    folder.write("server/assets/updateNotice_1.json", "<html>busy</html>");
    const std::string whole = tables("new");
    // The bodies are a web page, half an archive, nothing, and a whole archive without the
    // expected tables. The last shows that an archive that opens is not enough.
    for (const std::string& bad :
         {std::string("<html>busy</html>"), whole.substr(0, whole.size() / 2), std::string(), Zip::pack({{"DefineConst.json", "{}"}})}) {
        folder.write("server/assets/datas/binary", bad);
        check();
        question();
        alert.cbOK(false);
        EXPECT_NE(question().find("下载失败:"), std::string::npos);
        // A thousand more turns give the second failure time to show up; another overlay or start
        // would appear in the comparison below.
        turnUntil(loop, [turns = 0]() mutable { return ++turns > 1000; });
        alert.cbCancel(false);
        EXPECT_EQ(outcome("start"), "overlay gone start ") << "one failure ends both downloads";
        EXPECT_EQ(stored("assets/datas/binary"), tables("old"));
        EXPECT_EQ(StoredData::versions()["binary"].text(), "1.0.0");
    }
    check();
    question();
    alert.cbOK(false);
    question();
    folder.write("server/assets/updateNotice_1.json", "[{}]");
    // The next try meets a good notice and a missing binary, which counts as a network error and
    // not as a damaged file. OK then starts yet another try.
    std::filesystem::remove(folder.path / "server/assets/datas/binary");
    alert.cbOK(false);
    EXPECT_NE(question().find("网络异常"), std::string::npos);
    folder.write("server/assets/datas/binary", whole);
    alert.cbOK(false); // once more
    outcome("start");
    EXPECT_EQ(stored("assets/datas/binary"), whole);
}

TEST_F(ApkUpdateTest, patchesTheProgramWithCodeThatItCanTrust)
{
    Mobile::version = "0.9.0";
    const auto accept = [&](const char* key, const std::string& value) {
        answerWith(Record::map({{"version", "1.0.0"}, {"psize", 100}, {key, value}}));
        check();
        EXPECT_NE(question().find("需要下载100KB的更新包,是否继续?"), std::string::npos);
        alert.cbOK(false);
    };
    // In the second address the part before @ is a user name and password, so the host is
    // updates.example. The digest belongs to other bytes than those served, so that download
    // arrives in full and still fails.
    const struct {
        const char* key;
        std::string value;
        const char* fault;
    } refused[] = {{"url", "http://updates.example/", "更新包无法通过安全校验"},
                   {"url", "http://127.0.0.1:1@updates.example/", "更新包无法通过安全校验"},
                   {"url", "https://127.0.0.1:1/", "网络异常"}, // safe, but nobody is there
                   {"psha256", Digest::sha256Hex("other code"), "文件不完整"}};
    for (const auto& [key, value, fault] : refused) {
        accept(key, value);
        EXPECT_NE(question().find(fault), std::string::npos) << value;
        EXPECT_EQ(outcome("gone"), "overlay gone ");
        EXPECT_EQ(stored("assets/datas/binary"), tables("old")) << "the program can still go on";
    }
    injector.get<ApkUpdateModel>().checkUpdate(text("http://127.1:", world.ports.http, "/")); // leads here too, but is not known as safe
    question();
    alert.cbOK(false);
    EXPECT_NE(question().find("更新包无法通过安全校验"), std::string::npos) << "the update server itself";
    outcome("gone");
    // A psize of 100 means 102,400 bytes. The 60,000 bytes of `code` are about 59% of that and
    // pass, while 50,000 are about 49% and do not, so the limit lies in between.
    for (const std::string& page : {std::string("<html>busy</html>"), code.substr(0, 50'000)}) {
        folder.write("server/patch/dovrin_0.9.0_1.0.0.patch", page);
        accept("url", url() + "update");
        EXPECT_NE(question().find("文件不完整"), std::string::npos) << page.size();
        outcome("gone");
    }
    folder.write("server/patch/dovrin_0.9.0_1.0.0.patch", code);
    std::string digest = Digest::sha256Hex(code);
    // The digest is sent in capitals to show that the comparison ignores case.
    for (char& c : digest) c = char(std::toupper(c));
    accept("psha256", digest);
    // The old program's path is empty in this fixture, so the text holds the merged program and
    // the patch, with no gap between them.
    EXPECT_EQ(outcome("patch"), "overlay gone patch /external/new/dovrin_1.0.0.apk/external/patch/dovrin_0.9.0_1.0.0.patch ");
    EXPECT_TRUE(reported({"2005", "2006", "2007", "2906"}));
}

TEST_F(ApkUpdateTest, losesNothingWhereAMergeFails)
{
    writeAll();
    Mobile::version = "0.9.0";
    folder.write("storage/assets/version", R"({"binary":"1.0.5","notice":"1.0.5","other":7})");
    answerWith(Record::map({{"version", "1.0.0"}, {"psize", 100}, {"binary", "1.0.0"}, {"notice", "1.0.0"}}));
    check();
    question();
    alert.cbOK(false);
    outcome("patch");
    const auto pass = [this](double minutes) {
        for (double s = 0; s < minutes * 60; ++s) loop.turn(1);
    };
    pass(2.5);
    folder.write("external/new/dovrin_1.0.0.apk", "half"); // the merger is slow
    // The file appeared after 2.5 minutes, and 3 minutes later there is still no alert, 5.5 after
    // the patch began. One more minute brings it, so the wait counts from the last growth and ends
    // between 3 and 4 minutes after it.
    pass(3);
    EXPECT_EQ(alert.content, "");
    pass(1);
    EXPECT_NE(question().find("更新包未能安装"), std::string::npos);
    // The file grows again before OK is pressed, so the second try waits for the running merge:
    // `told` gets no further "overlay " or "patch ".
    folder.write("external/new/dovrin_1.0.0.apk", "half and more");
    alert.cbOK(false);
    pass(2.5);
    EXPECT_EQ(std::exchange(told, {}), "gone ") << "the merger is at work, and no download may remove its files";
    pass(1);
    EXPECT_NE(question().find("更新包未能安装"), std::string::npos);
    EXPECT_EQ(stored("assets/datas/binary"), tables("old"));
    alert.cbCancel(false);
    EXPECT_EQ(outcome("start"), "gone start ");
    EXPECT_EQ(StoredData::refresh(), "");
    EXPECT_EQ(StoredData::versions()["other"].integer(), 7) << "this is still the old program";

    Mobile::version = "1.0.0"; // the new one starts
    // The first start of the new version takes the package's tables, although storage claims 1.0.5
    // and the package has 1.0.1. The second start keeps what was written in between, so the
    // replacement happens once and not at each start.
    for (const char* start : {"first", "second"}) {
        EXPECT_EQ(StoredData::refresh(), "");
        EXPECT_EQ(stored("assets/datas/binary"), tables(start[0] == 'f' ? "packaged" : "newer")) << "it brings its own data";
        folder.write("storage/assets/datas/binary", tables("newer"));
    }
    EXPECT_FALSE(std::filesystem::exists(folder.path / "external/new"));
}

// The device asks the player whether to install the new program, but does not report the answer.
TEST_F(ApkUpdateTest, soonGoesOnWhereThePlayerDeclinesTheInstallation)
{
    Mobile::version = "0.9.0";
    answerWith(Record::map({{"version", "1.0.0"}, {"psize", 100}, {"binary", "1.0.0"}, {"notice", "1.0.0"}}));
    check();
    question();
    alert.cbOK(false);
    outcome("patch");
    std::string merged;
    const auto pass = [&](int seconds, bool grows) { // if it `grows`, the merged file gets a byte each second
        for (; seconds > 0; --seconds) {
            if (grows) folder.write("external/new/dovrin_1.0.0.apk", merged += '.');
            loop.turn(1);
        }
    };
    // Each stall stays below the limit, and growth restarts the count. By the check after 175
    // seconds about 545 have passed without an alert; 40 more without growth, 215 in all, bring
    // it.
    for (const int stall : {160, 170}) { // a slow phone
        pass(stall, false);
        EXPECT_EQ(alert.content, "");
        pass(20, true);
    }
    pass(175, false);
    EXPECT_EQ(alert.content, "");
    pass(40, false);
    // The text is read directly, because question() would turn the loop further and could hide an
    // alert that comes too late.
    EXPECT_NE(alert.content.find("更新包未能安装"), std::string::npos);
}

TEST_F(ApkUpdateTest, offersTheDataWhereTheDeviceCannotPatch)
{
    Mobile::version = "0.9.0";
    Mobile::patch = {};
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.2"}, {"notice", "1.0.0"}}));
    const auto declinesThePatch = [this] {
        check();
        question();
        alert.cbOK(false);
        EXPECT_NE(question().find("此设备无法安装更新包"), std::string::npos);
        alert.cbCancel(false);
    };
    for (const std::string& data : {std::string("noise"), tables("new")}) {
        folder.write("server/assets/datas/binary", data);
        declinesThePatch();
        EXPECT_NE(question().find("配置文件包"), std::string::npos);
        alert.cbOK(false);
        if (data == "noise") {
            EXPECT_NE(question().find("下载失败:文件不完整"), std::string::npos);
            alert.cbCancel(false); // the data are not offered again
        }
        outcome("start");
    }
    EXPECT_EQ(stored("assets/datas/binary"), tables("new"));
    // "new" is no version number, so the data of this reply are not offered, and the game starts
    // once the patch is declined.
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.3"}, {"notice", "new"}})); // no data that could be trusted
    declinesThePatch();
    EXPECT_EQ(outcome("start"), "overlay gone start ");
}

TEST_F(ApkUpdateTest, goesByThePackageWhereStorageCannotBeWritten)
{
    writeAll(); // of version 1.0.1
    std::filesystem::remove_all(folder.path / "storage/assets");
    // A plain file in place of the folder makes writes below it fail. With no stored version to
    // read, the package's 1.0.1 counts: the first reply equals it and asks nothing, the second is
    // newer and asks.
    folder.write("storage/assets", "a file where the folder should be");
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.1"}, {"notice", "1.0.1"}}));
    check();
    EXPECT_EQ(outcome("start"), "start ");
    answerWith(Record::map({{"version", "1.0.0"}, {"binary", "1.0.2"}, {"notice", "1.0.1"}}));
    check();
    question();
    alert.cbOK(false);
    EXPECT_NE(question().find("无法写入存储空间"), std::string::npos);
}

TEST(ApkUpdate, joinsAddressesAndTellsSizes)
{
    EXPECT_EQ(Http::join("http://a.b//", "version/1"), "http://a.b/version/1");
    EXPECT_EQ(Http::join("https://a.b/c", "//d"), "https://a.b/c/d");
    // Sizes are in KB. Above 100 they are shown in MB with two decimals, cut and not rounded: 101
    // / 1024 = 0.0986 becomes 0.09. A negative size counts as 0, and 1e300 is held to
    // 1,000,000,000 KB, which gives 976562.50MB.
    for (const auto& [size, shown] : std::map<double, std::string>{{-5, "0KB"},
                                                                   {0, "0KB"},
                                                                   {49.7, "50KB"},
                                                                   {100, "100KB"},
                                                                   {101, "0.09MB"},
                                                                   {2048, "2.00MB"},
                                                                   {2049, "2.00MB"},
                                                                   {1e300, "976562.50MB"}})
        EXPECT_EQ(ApkUpdateModel::getLoadSize(size), shown);
}
