#pragma once
#include "engine/display/Atlas.h"

namespace engine
{
class Zip;
}

namespace game::resources
{

// One atlas of the package: the file of its picture, and what lies where in it.
struct AtlasXMLVO {
    std::string file; // in the install folder
    engine::AtlasDescription xml;
};
using AtlasXMLPtr = std::shared_ptr<const AtlasXMLVO>;

// Knows which atlas holds a texture.
class UIAtlasXMLModel
{
public:
    static UIAtlasXMLModel& inst();

    using Names = std::map<std::string, AtlasXMLPtr, std::less<>>; // of all textures
    // Reads every description in the archive, on any thread. A broken one is left out, with a log line.
    static Names parse(const engine::Zip& archive);
    void setNames(Names names) { _names = std::move(names); }

    AtlasXMLPtr getAtlasVOByIndex(std::string_view name) const;    // or null
    AtlasXMLPtr getAtlasVOByPrefix(std::string_view folder) const; // of a texture of that name, or somewhere below it

private:
    Names _names;
};

}
