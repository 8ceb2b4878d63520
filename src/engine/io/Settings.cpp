/*
 * Builds one Record with the program's settings. defaults() makes the full tree, read() parses a
 * JSON file and has overlay() lay it over that tree, and load() chooses between a named file, the
 * user's own file and the bare defaults. The defaults also act as the schema: a value from the
 * file must match the kind of its default, so callers can rely on the kinds of those keys.
 */
#include "engine/io/Settings.h"

#include "engine/io/Files.h"

#include <SDL_filesystem.h>
#include <fstream>

namespace engine
{

namespace fs = std::filesystem;

// The program's folder below the one that an XDG variable names, or else below the home folder.
static fs::path userFolder(const char* variable, const char* belowHome)
{
    const char* named = std::getenv(variable);
    // An empty or relative variable is ignored. XDG_DATA_HOME=/data gives /data/dovrin; without
    // it, HOME=/home/u gives /home/u/.local/share/dovrin.
    if (named && fs::path(named).is_absolute()) return fs::path(named) / "dovrin";
    const char* home = std::getenv("HOME");
    return fs::path(home ? home : "/") / belowHome / "dovrin";
}

Record Settings::defaults()
{
    // SDL allocates this path, so SDL_free must release it. It is null if SDL cannot find the
    // folder; then the working directory serves.
    const std::unique_ptr<char, void (*)(void*)> base(SDL_GetBasePath(), SDL_free);
    const fs::path program = base ? base.get() : ".", package = program / "package"; // where the build puts it
    const fs::path data = userFolder("XDG_DATA_HOME", ".local/share");
    return Record::map({
        {"sdk",
         Record::map({{"channel", "local"},
                      {"channelServer", "http://127.0.0.1:8001"},
                      {"versionServer", "http://127.0.0.1:8001"},
                      {"account", Record::map({{"userID", "1"}, {"sdkUserID", "1"}, {"username", "u"}, {"token", "t"}, {"platID", "7"}})},
                      {"otherAccounts", Record::list()},
                      {"answers", Record::map()},
                      {"faults", Record::map()},
                      {"patches", false}})},
        {"version", ""},
        {"statistics", Record::map({{"gameId", "game"}, {"domain", "localhost:8001"}})},
        {"debug", Record::map({{"chatCommand", "//zeltrix"}, {"login", ""}, {"gate", "127.0.0.1"}})},
        {"folders", Record::map({{"install", (fs::exists(package) ? package : program).string()},
                                 {"storage", (data / "storage").string()},
                                 {"external", (data / "external").string()}})},
    });
}

// Lays what the file says over the defaults. A value must be of its default's kind; keys without a default are taken as they are.
static void overlay(Record& over, const Record& said, const std::string& place)
{
    for (const auto& [key, value] : said.entries()) {
        const std::string here = place.empty() ? key : place + "." + key;
        const Record& usual = over[key];
        // For example, a platID of 7 instead of "7" fails with "sdk.account.platID must be a
        // text".
        if (!usual.isNothing() && usual.kind() != value.kind())
            throw std::runtime_error(here + (usual.isMap()                   ? " must be an object"
                                             : usual.isList()                ? " must be a list"
                                             : usual.kind() == Record::TRUTH ? " must be true or false"
                                                                             : " must be a text"));
        // Objects merge key by key, so a file may give a single key of "sdk"; a list replaces the
        // default list as a whole.
        if (usual.isMap())
            overlay(over.edit(key), value, here);
        else
            over.set(key, value);
    }
}

Record Settings::read(const std::string& file)
{
    std::ifstream stream(file, std::ios::binary);
    // On some systems a folder opens as a stream and fails only when read, hence the second test.
    if (!stream || fs::is_directory(file)) throw std::runtime_error("settings " + file + ": cannot be read");
    const std::string json{std::istreambuf_iterator<char>(stream), {}};
    std::string error;
    const std::optional<Record> said = Record::parse(withoutBom(json), &error);
    if (!said || !said->isMap()) throw std::runtime_error("settings " + file + ": " + (said ? "not an object" : error));
    Record all = defaults();
    try {
        overlay(all, *said, "");
    } catch (const std::runtime_error& e) {
        throw std::runtime_error("settings " + file + ": " + e.what());
    }
    Record& folders = all.edit("folders"); // relative ones start at the folder of the settings file
    // overlay() has ensured that these are texts. An absolute folder replaces the path on its
    // left, so it keeps its place; in /etc/d/s.json, "../data" becomes /etc/data.
    for (const char* name : {"install", "storage", "external"})
        folders.set(name, (fs::absolute(file).parent_path() / folders[name].text()).lexically_normal().string());
    return all;
}

Record Settings::load(std::span<const char* const> arguments)
{
    if (!arguments.empty()) {
        if (arguments.size() != 2 || arguments[0] != std::string_view("--settings")) throw std::runtime_error("usage: [--settings FILE]");
        return read(arguments[1]);
    }
    const fs::path usual = userFolder("XDG_CONFIG_HOME", ".config") / "settings.json";
    // Here a missing file is no error, unlike one named in the arguments; one that exists but
    // cannot be used still throws.
    return fs::exists(usual) ? read(usual.string()) : defaults();
}

}
