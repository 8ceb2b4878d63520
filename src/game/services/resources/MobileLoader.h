#pragma once
#include "game/services/resources/UIAtlasXMLModel.h"

namespace engine
{
class Listener;
class Music;
}

namespace game::resources
{

// What one file of the package holds: the textures of an atlas, a single texture, or a sound.
struct Asset {
    std::shared_ptr<const engine::Atlas> atlas;
    engine::TexturePtr texture;
    std::shared_ptr<engine::Music> sound;

    explicit operator bool() const { return atlas || texture || sound; }
};

// Reads files of the install folder, and unpacks images, on another thread. The result comes in a later iteration of the loop. It is empty
// if the file cannot be read, and the log says why; a damaged sound fails only when it is played.
class MobileLoader
{
public:
    using Done = std::function<void(Asset)>;
    static void getTextureAtlas(const AtlasXMLPtr& atlas, const engine::Listener* owner, Done done);
    static void getTexture(const std::string& file, const engine::Listener* owner, Done done);
    static void getSound(const std::string& file, const engine::Listener* owner, Done done);

    static engine::TexturePtr readTexture(const std::string& file); // at once, on any thread; not yet on the GPU
};

}
