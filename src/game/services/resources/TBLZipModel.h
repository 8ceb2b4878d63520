#pragma once
#include "engine/io/Zip.h"

namespace game::resources
{

// Holds the opened archive of the static tables.
class TBLZipModel
{
public:
    static TBLZipModel& inst();

    engine::Zip zip; // opened by LocalResourceModel

    // The whole content of the file with this path in the archive. Throws if there is none, or if the archive is not open.
    static std::string getContentByFile(std::string_view name);

private:
    TBLZipModel() = default;
};

}
