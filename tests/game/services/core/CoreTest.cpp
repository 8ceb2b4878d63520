/*
 * Pins down small shared helpers of the game: version numbers, the stored device id, logging, the
 * statistics address, login parameters, the object pool and the alert. Much of this lives in
 * static or singleton state such as Clock, Core::params and the pool manager, so tests that
 * replace a part of it put it back at the end. The alert test builds its own Injector and
 * registers the signal and the AlertMsg there.
 */
#include "engine/base/Clock.h"
#include "engine/base/Injector.h"
#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Mobile.h"
#include "game/services/core/ObjectPool.h"

#include <gtest/gtest.h>

#include <filesystem>

using namespace engine;
using namespace game;

TEST(Mobile, ComparesVersions)
{
    // Three parts weigh 1000000, 1000 and 1, so 1.2 gives 1002000 and a fourth part is dropped. A
    // part is its leading digits: 7x counts as 7, y and -3 as 0. Nothing caps a part at 999, so
    // 1.1000.0 carries over to 2000000, but the total stops at INT32_MAX.
    const std::pair<const char*, int> cases[] = {{"1.2", 1002000},    {"1.2.3.4", 1002003},       {"", 0},       {"1.1000.0", 2000000},
                                                 {"7x.y.5", 7000005}, {"99999999999", INT32_MAX}, {"-3.1", 1000}};
    for (const auto& [version, number] : cases) EXPECT_EQ(Mobile::getNumberByVersionString(version), number) << version;
    EXPECT_TRUE(Mobile::needUpdate("10.0.0", "9.99.99"));
    // These become 21270101 and 21261231, so the order holds although the patch spills into the
    // higher parts.
    EXPECT_TRUE(Mobile::needUpdate("1.0.20270101", "1.0.20261231")) << "a patch number may be a date";
    EXPECT_FALSE(Mobile::needUpdate("1.2", "1.2.0"));
}

TEST(Mobile, KeepsTheDeviceUid)
{
    const Clock::Sources before = Clock::replace({[now = 1e12]() mutable { return ++now; }, {}, {}});
    const std::string folder = testing::TempDir() + "uid-" + std::to_string(getpid());
    Files::setFolders("", "", folder);
    const std::string uid = Mobile::getTokenString();
    EXPECT_EQ(uid.size(), 32u);
    EXPECT_EQ(Files::read(Place::EXTERNAL, "uid"), uid);
    EXPECT_EQ(Mobile::getTokenString(), uid);

    Files::write(Place::EXTERNAL, "uid", ""); // as a write cut short leaves it
    // An empty file counts as no id at all, so a new one is made and stored.
    const std::string next = Mobile::getTokenString();
    EXPECT_EQ(next.size(), 32u);
    EXPECT_NE(next, uid) << "no two devices have the same";
    EXPECT_EQ(Files::read(Place::EXTERNAL, "uid"), next);

    std::filesystem::remove(folder + "/uid");
    std::filesystem::create_directory(folder + "/uid");
    EXPECT_EQ(Mobile::getTokenString(), "") << "no new one where the old one cannot be read";
    std::filesystem::remove_all(folder);
    Clock::replace(before);
}

TEST(Core, LogsEachValueAfterABlank)
{
    CapturedLog log;
    std::string native;
    // The sink refers to a local string, so it has to be taken out again before the test ends.
    Mobile::nativeLog = [&](const std::string& line) { native += line + "|"; };
    Core::log("unheard");
    Core::setILog(&LogInst::inst());
    Core::log("a", 1, true, Record::list({1, "b"}));
    // A list given alone is spread into its values, while the one above stays a list in brackets.
    // A call without values writes no line.
    Core::log(Record::list({"c", 2.5}));
    Core::log();
    Core::setILog(nullptr);
    Mobile::nativeLog = {};
    EXPECT_EQ(native, " a 1 true [1,\"b\"]| c 2.5|");
}

TEST(Core, NamesTheStepTheServerAndTheDevice)
{
    const auto before = std::exchange(Core::params, {});
    Core::RECORD_UID = "u&id";
    Core::statisticsGameId = "dragon";
    Core::statisticsDomain = "stats.test";
    // With no gameId and no openId in the parameters, statisticsGameId and RECORD_UID stand in for
    // them. Ids are escaped, or the & would start a new parameter.
    EXPECT_EQ(Core::stepAddress("2001"),
              "http://dragon.stats.test/api/loadingStat?step=2001&hostId=1&openId=u%26id&userId=u%26id&platId=0");
    Core::params.gameId = "other";
    Core::params.setLogin(*Record::parse(R"({"hostId": 12, "openId": "o", "platId": 7})"));
    EXPECT_EQ(Core::stepAddress("3001"), "http://other.stats.test/api/loadingStat?step=3001&hostId=12&openId=o&userId=u%26id&platId=7");
    Core::params = before;
}

TEST(ParametersVO, TakesTheLoginAndGivesTheEnterGameRecord)
{
    ParametersVO params;
    EXPECT_EQ(params.area(), 1);
    params.setLogin(*Record::parse(R"({"platId": 7, "hostId": 3.9, "serverPort": 30014, "serverIp": "10.0.0.1", "userId": "42",
        "openId": "o", "clientIp": "1.2.3.4", "createPlayer": "true", "enterHostId": 5, "opType": 2})"));
    EXPECT_TRUE(params.createPlayer);
    EXPECT_EQ(params.port(), 30014);
    const Record before = params.obj();
    params.username = "新人";
    EXPECT_EQ(before["name"].text(), "");
    EXPECT_EQ(params.obj().json(), R"({"uid":"42","name":"新人","openId":"o","pfkey":"","weburl":"","hostid":"3","platformVip":0,)"
                                   R"("yearPlatformVip":0,"clientip":"1.2.3.4","worldid":0,"pfdomain":7,"platformId":7,"innetip":0,)"
                                   R"("shareNickName":"","cm":1,"enterHostId":5,"opType":2})");
    // The text "true" asks for a new player, while a boolean true does not.
    for (const char* reply : {R"({"createPlayer": true})", R"({"createPlayer": "false"})", "{}"}) {
        params.setLogin(*Record::parse(reply));
        EXPECT_FALSE(params.createPlayer) << reply;
    }
    EXPECT_EQ(params.username, "") << "the next account chooses its own";
    params.hostId.clear();
    EXPECT_EQ(params.area(), 0);
}

namespace
{

struct Tip : IPoolable {
    std::string text;
    void renew() override { text.clear(); }
};
struct OtherTip : Tip {
};

}

TEST(ObjectPool, LendsWhatCameBackLast)
{
    auto& manager = ObjectPoolMgr::inst();
    ObjectPool& pool = manager.pool<Tip>();
    Tip& first = manager.borrowObj<Tip>();
    Tip& second = manager.borrowObj<Tip>();
    EXPECT_EQ(pool.capacity(), 2);
    first.text = "old";
    manager.returnObj(first);
    manager.returnObj(first); // once too often
    EXPECT_EQ(pool.numInUse(), 1);
    EXPECT_EQ(&manager.borrowObj<Tip>(), &first);
    EXPECT_EQ(first.text, "");
    // Had the second return put the same object in twice, it would now be lent to two borrowers;
    // instead the pool makes a third.
    EXPECT_NE(&manager.borrowObj<Tip>(), &first);
    EXPECT_EQ(pool.capacity(), 3);

    OtherTip stranger;
    // This object was never borrowed and lives on the stack, so no pool may keep it.
    manager.returnObj(stranger);
    EXPECT_EQ(manager.pool<OtherTip>().capacity(), 0);
    manager.returnObj(second);
}

TEST(AlertMsg, HoldsTheLatestQuestion)
{
    Injector injector;
    AlertMsg::show("before there is one");
    injector.single<AlertMsgSignal>();
    injector.single<AlertMsg>();
    AlertMsg& alert = injector.get<AlertMsg>();
    Listener screen;
    std::string asked;
    injector.get<AlertMsgSignal>().add(&screen, [&](int, const Payload& show) { asked += show.truth() ? "show " : "hide "; });
    AlertMsg::show("非活动时间", {&screen, [](bool) { FAIL() << "replaced"; }});
    EXPECT_EQ(alert.content, "<span class='f16_#19e119_tac_ld2'>非活动时间</span>");
    // Content that brings its own tags stays as it is, while the plain text above got a default
    // span.
    AlertMsg::show("<p class='a'>b</p>", {}, {}, true, "不再提示");
    EXPECT_EQ(alert.content, "<p class='a'>b</p>");
    EXPECT_TRUE(alert.showCheck && alert.chkTitle == "不再提示");
    alert.cbOK(true);
    AlertMsg::hideSelf();
    EXPECT_EQ(asked, "show show hide ");

    alert.showing = true; // as its dialog says
    // Asking takes both an open dialog and a callback that waits for the answer.
    EXPECT_FALSE(AlertMsg::isAsking()) << "nothing depends on the answer";
    AlertMsg::show("<span>c</span>", {}, {&screen, [](bool) {}});
    EXPECT_EQ(alert.content, "<span>c</span>");
    EXPECT_FALSE(alert.showCheck) << "the box belonged to the last question";
    EXPECT_TRUE(AlertMsg::isAsking());
}
