// Each file of tests/data/messages is a play: lines that begin with ">" are what a server sends, written as for the program `model`, and
// beneath them stands what the models ask and announce, and what they then know otherwise. After ".", nothing is told. RENEW=1 writes the
// files anew.
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/services/core/Core.h"
#include "game/services/resources/TBLZipModel.h"
#include "support/readFile.h"
#include "tools/model/Feeder.h"

#include <fstream>
#include <gtest/gtest.h>

using namespace engine;

namespace
{

// A line for each value that has changed, with the way to it.
std::string changes(const Record& before, const Record& now, const std::string& path = "")
{
    if (before == now) return "";
    const auto inner = [&](const std::string& key, const Record& from, const Record& to) {
        return changes(from, to, path.empty() ? key : path + "." + key);
    };
    std::string all;
    if (before.isMap() && now.isMap()) {
        for (const auto& [key, value] : now.entries()) all += inner(key, before[key], value);
        for (const auto& [key, value] : before.entries())
            if (!now.has(key)) all += inner(key, value, {});
        return all;
    }
    if (before.isList() && now.isList() && before[0].isMap() && now[0].isMap()) {
        for (size_t i = 0; i < std::max(before.size(), now.size()); ++i) all += inner(std::to_string(i), before[i], now[i]);
        return all;
    }
    return "  " + path + " " + (now.isNothing() ? "is gone" : now.json()) + "\n";
}

struct MessagesTest : testing::TestWithParam<std::string> {
    Loop loop;
    Injector injector;
    Wiring wiring{injector};
    std::ostringstream printed; // by the feeder
    std::streambuf* const screen = std::cout.rdbuf(printed.rdbuf());

    MessagesTest()
    {
        game::Core::params = {};
        game::Core::params.formal = false; // no statistics
        game::Core::forgetPlayer();
        game::wire(wiring);
        std::ifstream tables(PACKAGE "/assets/datas/binary", std::ios::binary);
        game::resources::TBLZipModel::inst().zip = Zip({std::istreambuf_iterator<char>(tables), {}}, "binary");
    }
    ~MessagesTest() override
    {
        std::cout.rdbuf(screen);
        game::Core::params = {};
    }

    Record known()
    {
        Record all = model::state(injector);
        all.edit("player").remove("useProf");                 // it stands among the professions too
        Record items = Record::map(), order = Record::list(); // of the bag: an item that moves is told by its place alone
        for (const Record& item : all["bag"]["cells"].items()) {
            items.set(item["itemId"].text(), item);
            order.add(item["itemId"]);
        }
        all.edit("bag").set("cells", order).set("items", items);
        return all;
    }

    // Gives the script with what happens.
    std::string play(const std::string& script)
    {
        model::Feeder feeder(loop, injector);
        Record before = known();
        std::string all;
        std::istringstream lines(script);
        for (std::string line; std::getline(lines, line);) {
            const char kind = line.empty() ? ' ' : line[0];
            if (kind != '>' && kind != '.' && kind != '#') continue; // what came of the messages when the file was written
            all += line + "\n";
            if (kind == '#') continue;
            printed.str("");
            feeder.line(line.substr(2));
            const Record now = known();
            const std::string told = printed.str();
            if (kind == '>') all += told.substr(told.find('\n') + 1) + changes(before, now);
            before = now;
        }
        return all;
    }
};

}

TEST_P(MessagesTest, LeadToTheSame)
{
    const std::string file = "messages/" + GetParam() + ".txt", expected = readFile(file), seen = play(expected);
    if (std::getenv("RENEW")) {
        std::ofstream(TEST_DATA "/" + file) << seen;
        return;
    }
    std::istringstream before(expected), now(seen);
    std::string message, line, was;
    while (std::getline(now, line)) {
        if (line.starts_with("> ")) message = line;
        std::getline(before, was);
        ASSERT_EQ(line, was) << file << " tells otherwise after\n" << message;
    }
    EXPECT_EQ(seen.size(), expected.size()) << "less is told after\n" << message;
}

INSTANTIATE_TEST_SUITE_P(All, MessagesTest, testing::ValuesIn(fileNames("messages")), [](const auto& info) { return info.param; });
