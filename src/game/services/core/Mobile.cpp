/*
 * Keeps a device token in a file on external storage, turns version strings into numbers that can
 * be compared, and writes log lines. log() joins its values into one line for the engine's log and
 * passes the same line to nativeLog once that is set.
 */
#include "game/services/core/Mobile.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/io/Digest.h"
#include "engine/io/Files.h"

#include <charconv>

namespace game
{

std::string Mobile::version = PROGRAM_VERSION;

using engine::Files;
using engine::Place;

const double Mobile::TIME = engine::Clock::now();

std::string Mobile::getTokenString()
{
    if (Files::exists(Place::EXTERNAL, "uid")) {
        const Files::Bytes uid = Files::read(Place::EXTERNAL, "uid");
        if (!uid) return ""; // not replaced: the next start may be able to read it
        if (!uid->empty()) return *uid;
    }
    // An empty file counts like a missing one: both get a new token, the MD5 of the current time.
    const std::string uid = engine::Digest::md5Hex(engine::text(engine::Clock::now()));
    Files::write(Place::EXTERNAL, "uid", uid); // if that fails, the next start makes another
    return uid;
}

int Mobile::getNumberByVersionString(std::string_view version)
{
    int64_t number = 0;
    // "1.2.3" becomes 1002003. A missing or unreadable part counts as 0, and the order holds only
    // while the second and third parts stay below 1000.
    for (const int64_t weight : {1000000, 1000, 1}) {
        const std::string_view part = version.substr(0, version.find('.'));
        int64_t value = 0;
        std::from_chars(part.data(), part.data() + part.size(), value);
        number += weight * std::clamp<int64_t>(value, 0, INT32_MAX);
        // The last part has no dot after it, so the cut is limited to what is left.
        version.remove_prefix(std::min(version.size(), part.size() + 1));
    }
    return int(std::min<int64_t>(number, INT32_MAX));
}

bool Mobile::needUpdate(std::string_view first, std::string_view second)
{
    return getNumberByVersionString(first) > getNumberByVersionString(second);
}

void Mobile::log(const std::vector<engine::Record>& values)
{
    if (values.size() == 1 && values[0].isList()) return log({values[0].items().begin(), values[0].items().end()});
    if (values.empty()) return;
    std::string line;
    for (const engine::Record& value : values) {
        line += ' ';
        line += value.text();
    }
    engine::Log::info(line);
    if (nativeLog) nativeLog(line);
}

LogInst& LogInst::inst()
{
    static LogInst log;
    return log;
}

}
