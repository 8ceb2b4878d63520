#pragma once
#include "engine/base/Record.h"
#include "engine/io/Files.h"

#include <array>

namespace game::resources
{

// The data files that come with the package and are replaced by updates. Storage holds the copies in use, and beside them a file with their
// versions. All functions may be called from any thread.
class StoredData
{
public:
    struct File {
        const char* name;     // its key in the version file
        const char* path;     // in the package and in storage
        const char* download; // below the address that the update server names
        bool (*isWhole)(const std::string& bytes);
    };
    enum { TABLES, NOTICE };
    static const std::array<File, 2> FILES;
    static const std::vector<const char*> NEEDED; // the tables that an archive must contain to be accepted

    // Copies the package's files to storage if they are newer, or if the stored ones are missing or damaged. Returns the path of a file
    // that is needed for this but damaged or missing in the package, else "".
    static std::string refresh();

    static engine::Place placeOf(const File& file); // where the copy in use is: in storage, or in the package if it could not be copied
    static engine::Record versions();               // of the copies in use
    static bool setVersions(const engine::Record& versions);

    static std::string patchedPackage(const std::string& version); // the path, in external storage, of the package made from a patch
};

}
