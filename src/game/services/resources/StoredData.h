#pragma once
#include "engine/base/Record.h"
#include "engine/io/Files.h"

#include <array>

namespace game::resources
{

// The data files that come with the package and are replaced by updates. Storage holds the copies in use, and beside them a
// file with their versions. All may be called from any thread.
class StoredData
{
public:
    struct File {
        const char* name;     // its key in the version file
        const char* path;     // in either place
        const char* download; // below the update server's address
        bool (*isWhole)(const std::string& bytes);
    };
    enum { TABLES, NOTICE };
    static const std::array<File, 2> FILES;
    static const std::vector<const char*> NEEDED; // the tables without which no archive of them is whole

    // Puts the package's copies where it has newer ones, or where the stored ones are missing or damaged. Gives the path of a
    // file that the package itself has no good copy of, else "".
    static std::string refresh();

    static engine::Place placeOf(const File& file); // of the copy in use: the package, where storage could not take its copy
    static engine::Record versions();               // of the copies in use
    static bool setVersions(const engine::Record& versions);

    static std::string patchedPackage(const std::string& version); // in external storage: what becomes of a patch
};

}
