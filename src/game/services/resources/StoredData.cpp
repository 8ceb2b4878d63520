/*
 * Decides, for each data file, whether the copy in storage or the one in the package counts, and
 * keeps the stored copies up to date. refresh() compares the two version files, checks the
 * contents, and copies what is stale. placeOf() repeats only the cheap part, versions and
 * existence, so it relies on refresh() having dealt with damaged copies. versions() builds on
 * placeOf() to report what is really in use.
 */
#include "game/services/resources/StoredData.h"

#include "engine/base/Log.h"
#include "engine/io/Files.h"
#include "engine/io/Zip.h"
#include "game/services/core/Mobile.h"

namespace game::resources
{

using namespace engine;

static constexpr const char* VERSIONS = "assets/version";

// An archive without these counts as damaged.
const std::vector<const char*> StoredData::NEEDED{"DefineConst.json",  "ItemConsume.json",     "ItemHero.json",  "ItemPlayer.json",
                                                  "PropHeroStar.json", "PropHeroQuality.json", "VipDetail.json", "skills/skill_index"};

static bool isTables(const std::string& bytes)
{
    const Zip zip(bytes, "of the tables");
    // The names are looked up first; the check of the whole archive runs only if all are there.
    return std::ranges::all_of(StoredData::NEEDED, [&](const char* table) { return zip.has(table); }) && zip.isWhole();
}

static bool isNotice(const std::string& bytes)
{
    std::string json(withoutBom(bytes));
    std::erase_if(json, [](char c) { return c == '\r' || c == '\n'; }); // the file may have line breaks within a text
    // Text that cannot be parsed becomes a default Record, which is no list and so is refused.
    return Record::parse(json).value_or(Record()).isList();
}

// The order must match the enum TABLES, NOTICE, whose values index this array.
const std::array<StoredData::File, 2> StoredData::FILES{{{"binary", "assets/datas/binary", "datas/binary", isTables},
                                                         {"notice", "assets/updateNotice_1.json", "datas/updateNotice_1.json", isNotice}}};

static Record versionsIn(Place place)
{
    const Files::Bytes json = Files::exists(place, VERSIONS) ? Files::read(place, VERSIONS) : std::nullopt;
    return json ? Record::parse(withoutBom(*json)).value_or(Record()) : Record();
}

Place StoredData::placeOf(const File& file)
{
    const bool behind = Mobile::needUpdate(versionsIn(Place::INSTALL)[file.name].text(), versionsIn(Place::STORAGE)[file.name].text());
    return !behind && Files::exists(Place::STORAGE, file.path) ? Place::STORAGE : Place::INSTALL;
}

Record StoredData::versions()
{
    Record all = versionsIn(Place::STORAGE);
    if (!all.isMap()) all = Record::map();
    for (const File& file : FILES)
        if (placeOf(file) == Place::INSTALL) all.set(file.name, versionsIn(Place::INSTALL)[file.name]);
    return all;
}

bool StoredData::setVersions(const Record& versions)
{
    return Files::write(Place::STORAGE, VERSIONS, versions.json());
}

std::string StoredData::patchedPackage(const std::string& version)
{
    return "new/dovrin_" + version + ".apk";
}

std::string StoredData::refresh()
{
    // The first start of a program that a patch has made: it brings its own data.
    if (Files::exists(Place::EXTERNAL, patchedPackage(Mobile::version))) {
        const bool removed = Files::remove(Place::EXTERNAL, "new") && Files::remove(Place::EXTERNAL, "patch");
        // Storage is cleared only after both removals succeed. If the patched package stayed, this
        // branch would run at each start and discard the stored data every time.
        if (removed) Files::remove(Place::STORAGE, "assets");
    }
    // Read after the removal above, so that cleared storage shows up here as having no versions
    // and everything is copied.
    const Record packaged = versionsIn(Place::INSTALL), stored = versionsIn(Place::STORAGE);
    const auto good = [](Place place, const File& file) -> Files::Bytes {
        Files::Bytes bytes = Files::exists(place, file.path) ? Files::read(place, file.path) : std::nullopt;
        return bytes && file.isWhole(*bytes) ? std::move(bytes) : std::nullopt;
    };
    const auto stale = [&](const File& file) {
        // The content is checked last, because it means reading the whole file; a version that is
        // behind settles it sooner.
        return !stored.isMap() || Mobile::needUpdate(packaged[file.name].text(), stored[file.name].text()) || !good(Place::STORAGE, file);
    };
    bool copying = false;
    for (const File& file : FILES) {
        if (!stale(file)) continue;
        const Files::Bytes bytes = good(Place::INSTALL, file);
        if (!bytes) return file.path;
        // Should this end half-way, the missing versions make the next start copy all.
        if (!copying) Files::remove(Place::STORAGE, VERSIONS);
        copying = true;
        if (Files::write(Place::STORAGE, file.path, *bytes))
            Log::info("copied from the package to storage: ", file.path);
        else
            Files::remove(Place::STORAGE, file.path); // the old copy must not pass for the new one
    }
    // Written last, so that versions exist only once the copying is through. They also suit a file
    // whose copy failed: placeOf() finds it missing from storage and picks the package's.
    if (copying) setVersions(packaged.isMap() ? packaged : Record::map({{"binary", "1.0.0"}, {"notice", "1.0.0"}}));
    return "";
}

}
