#pragma once
#include "engine/io/Zip.h"

namespace game::resources
{

// Holds the opened archive of the static tables.
class TBLZipModel
{
public:
    static TBLZipModel& inst();

    engine::Zip zip; // not open until the start has come that far

    // The whole content of the file with this path in the archive. Without one, or without an archive: an error.
    static std::string getContentByFile(std::string_view name);

private:
    TBLZipModel() = default;
};

}
