// Each file of tests/data/transcripts is a play: lines that begin with ">" are touches, and beneath them stands what the server is then
// asked, and what the player sees. docs/testing.md tells how to write them anew.
#include "game/stress/Stress.h"
#include "game/transcripts/Frame.h"
#include "support/readFile.h"

#include <regex>

namespace json = boost::json;

namespace
{

// Null takes something away, and {} empties it.
void change(json::object& role, const json::object& changes)
{
    for (const auto& [key, value] : changes)
        if (value.is_null())
            role.erase(key);
        else if (value.is_object() && role[key].is_object() && !value.as_object().empty())
            change(role[key].as_object(), value.as_object());
        else
            role[key] = value;
}

struct TranscriptTest : stress::Stress, testing::WithParamInterface<std::string> {
    TranscriptTest() { troubleExpected = false; }

    // The requests since the last call. Of several in a row with the same route, only the first.
    std::string asked()
    {
        static const std::regex REQUEST(
            R"((?:area \d+ areasrv\.(?!sysHandler\.echo)|area \d+ connector\.|http GET /api/(?!loadingStat|pay))(\S+)(.*))");
        std::istringstream lines(std::exchange(served, {}));
        std::string all, last;
        std::smatch found;
        for (std::string line; std::getline(lines, line);) {
            if (!std::regex_match(line, found, REQUEST)) continue;
            if (found[1] != last) all += "  asks " + found[1].str() + found[2].str() + "\n";
            last = found[1];
        }
        return all;
    }

    // Logs in as "ACCOUNT DAY CHANGES" says: an account, days after the first, and what is to be otherwise in its role. The latter two can
    // be left out. On the first day the role begins anew. With "login" in place of the changes it stays on the login screen.
    void enter(const std::string& who)
    {
        std::istringstream words(who);
        std::string id, changes;
        int day = 0;
        words >> id >> day;
        words.clear();
        std::getline(words >> std::ws, changes);
        if (day == 0) renew(id);
        if (changes == "login") {
            luck.reset(); // which image the screen has
            switchTo(id, day);
            step(2);
        } else {
            if (!changes.empty()) change(world.accounts.state(id, "24"), json::parse(changes).as_object());
            logIn(id, day);
        }
        luck.reset();
        world.dice.seed(1);
        served.clear();
    }

    // Gives the script with what happens.
    std::string play(const std::string& script)
    {
        set(R"({"drop":{"data/*":true}})");
        if (!script.starts_with("@ ") && !script.starts_with("! ")) enter("1"); // else a line with "@" follows
        transcripts::Story story;
        bool mainScreenIsNew = true;
        std::string all;
        std::istringstream lines(script);
        for (std::string line; std::getline(lines, line);) {
            const char kind = line.empty() ? ' ' : line[0];
            if (kind == ' ') continue; // what came of the touches when the file was written
            all += line + "\n";
            if (kind == '@') {
                enter(line.substr(2));
                mainScreenIsNew = true;
            }
            if (kind == '!') set(line.c_str() + 2);
            if (kind != '>' && kind != '.') continue;
            // What a login leads to is told only where "~0" follows.
            if (std::exchange(mainScreenIsNew, false) && line != "> ~0") story.tell(transcripts::readFrame(window, stage));
            const bool found = walk(line.substr(2));
            step(1);
            const std::string requests = asked(), seen = story.tell(transcripts::readFrame(window, stage));
            if (!found) ADD_FAILURE() << "a control is missing, and the rest of this line was not touched: " << line;
            if (kind == '>') all += requests + seen;
        }
        return all;
    }
};

// A play in pieces that begin with a touch.
std::vector<std::string> pieces(const std::string& play)
{
    std::vector<std::string> all{""};
    std::istringstream lines(play);
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("> ")) all.emplace_back();
        all.back() += line + "\n";
    }
    return all;
}

// The lines of one piece that the other lacks, with a sign before each.
std::string without(const std::string& piece, const std::string& other, char sign)
{
    std::istringstream lines(piece);
    std::string all;
    for (std::string line; std::getline(lines, line);)
        if (("\n" + other).find("\n" + line + "\n") == std::string::npos) all += sign + line + "\n";
    return all;
}

}

TEST_P(TranscriptTest, ShowsTheSame)
{
    const std::string file = "transcripts/" + GetParam() + ".txt", expected = readFile(file), seen = play(expected);
    ASSERT_NE(seen, "") << file << " has no touches";
    if (std::getenv("RENEW") && seen != expected) std::ofstream(TEST_DATA "/" + file) << seen;
    if (std::getenv("RENEW")) return;
    const std::vector<std::string> before = pieces(expected), now = pieces(seen);
    for (size_t i = 0; i < now.size(); ++i)
        if (before[i] != now[i]) {
            ADD_FAILURE() << file << " tells otherwise (-) than what is seen (+) after\n"
                          << now[i].substr(0, now[i].find('\n') + 1) << without(before[i], now[i], '-') << without(now[i], before[i], '+');
            return;
        }
}

INSTANTIATE_TEST_SUITE_P(All, TranscriptTest, testing::ValuesIn(fileNames("transcripts")), [](const auto& info) { return info.param; });
