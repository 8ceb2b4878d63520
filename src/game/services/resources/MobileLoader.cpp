/*
 * Turns files of the package into Assets and delivers each through a callback. Images are read,
 * decoded and sent towards the GPU within the background job, while a sound's bytes are only
 * wrapped for later playing. A failure also reaches the callback, as an empty Asset.
 */
#include "game/services/resources/MobileLoader.h"

#include "engine/base/Loop.h"
#include "engine/display/GpuTexture.h"
#include "engine/display/ImageFile.h"
#include "engine/io/Files.h"
#include "engine/io/Music.h"

namespace game::resources
{

using namespace engine;

static Bitmap readBitmap(const std::string& file)
{
    const Files::Bytes bytes = Files::read(Place::INSTALL, file);
    if (!bytes) return {};
    return readImage({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()}, file);
}

// If the GPU loses the pixels, they are read from the file again: so none need stay in memory.
TexturePtr MobileLoader::readTexture(const std::string& file)
{
    // The function owns a copy of the path, so it can reload the pixels after the caller's string
    // is gone.
    return Texture::from(readBitmap(file), [file] { return readBitmap(file); });
}

void MobileLoader::getTextureAtlas(const AtlasXMLPtr& atlas, const Listener* owner, Done done)
{
    Loop::current().inBackground<Asset>(
        owner,
        [atlas] {
            const TexturePtr whole = readTexture(atlas->file);
            if (!whole) return Asset();
            // Must come before uploadAhead(), so that the cropped image is uploaded and not the
            // whole one.
            Asset asset{std::make_shared<Atlas>(atlas->xml, whole->gpuTexture), {}, {}}; // crops the image to the part that is used
            whole->gpuTexture->uploadAhead();
            return asset;
        },
        std::move(done));
}

void MobileLoader::getTexture(const std::string& file, const Listener* owner, Done done)
{
    Loop::current().inBackground<Asset>(
        owner,
        [file] {
            const TexturePtr texture = readTexture(file);
            if (texture) texture->gpuTexture->uploadAhead();
            return Asset{{}, texture, {}};
        },
        std::move(done));
}

void MobileLoader::getSound(const std::string& file, const Listener* owner, Done done)
{
    Files::read(Place::INSTALL, file, owner, [file, done = std::move(done)](Files::Bytes bytes) {
        // A failed read still calls `done`, with a null sound; ResMgr relies on this to answer
        // those who wait.
        done({{}, {}, bytes ? std::make_shared<Music>(std::move(*bytes), file) : nullptr});
    });
}

}
