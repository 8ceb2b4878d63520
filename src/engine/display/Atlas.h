#pragma once
#include "engine/display/Texture.h"

#include <map>

namespace engine
{

// What an atlas description says: which file holds the image, and where in it each texture lies.
struct AtlasDescription {
    std::string path, imagePath;   // attributes of the root, as they stand
    std::vector<Texture> textures; // without their GPU texture, in the order of the document
};

// Reads the XML that the common atlas packers write. A broken document gives an empty description, and entries without a name or a valid
// region are left out; both with a log line that has the file's name.
AtlasDescription readAtlas(std::string_view xml, std::string_view name);

// The textures of one image, by their names.
class Atlas
{
public:
    Atlas(const AtlasDescription& description, std::shared_ptr<GpuTexture> gpuTexture); // entries outside the image are left out

    TexturePtr texture(std::string_view name) const; // or null
    // Sorted by name, ignoring case.
    std::vector<TexturePtr> texturesWith(std::string_view prefix) const;

private:
    std::map<std::string, TexturePtr, std::less<>> _textures;
};

}
