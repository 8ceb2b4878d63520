#pragma once
#include "engine/display/Atlas.h"

namespace engine
{
class Zip;
}

namespace game::resources
{

// One atlas of the package: its image file, and where each texture is in the image.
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

    using Names = std::map<std::string, AtlasXMLPtr, std::less<>>; // the atlas of each texture, by the texture's name
    // Reads every description in the archive, on any thread. A broken one is left out, with a log line.
    static Names parse(const engine::Zip& archive);
    void setNames(Names names) { _names = std::move(names); }

    AtlasXMLPtr getAtlasVOByIndex(std::string_view name) const;    // or null
    AtlasXMLPtr getAtlasVOByPrefix(std::string_view folder) const; // the atlas that contains a texture or a folder of this name, or null

private:
    Names _names;
};

}
