#include "game/services/resources/MobileLoader.h"

#include "engine/base/Loop.h"
#include "engine/display/Picture.h"
#include "engine/display/PictureFile.h"
#include "engine/io/Files.h"
#include "engine/io/Sound.h"

namespace game::resources
{

using namespace engine;

static Bitmap readBitmap(const std::string& file)
{
    const Files::Bytes bytes = Files::read(Place::INSTALL, file);
    if (!bytes) return {};
    return readPicture({reinterpret_cast<const uint8_t*>(bytes->data()), bytes->size()}, file);
}

// The pixels are read again where the GPU has lost them, so that none need stay in memory.
static TexturePtr readTexture(const std::string& file)
{
    return Texture::from(readBitmap(file), [file] { return readBitmap(file); });
}

void MobileLoader::getTextureAtlas(const AtlasXMLPtr& atlas, const Listener* owner, Done done)
{
    using Read = std::pair<Asset, std::weak_ptr<Picture>>;
    Loop::current().inBackground<Read>(
        owner,
        [atlas] {
            const TexturePtr whole = readTexture(atlas->file);
            return whole ? Read{{std::make_shared<Atlas>(atlas->xml, whole->picture), {}, {}}, whole->picture} : Read();
        },
        [done = std::move(done)](Read read) {
            Picture::sendSoon(read.second);
            done(std::move(read.first));
        });
}

void MobileLoader::getTexture(const std::string& file, const Listener* owner, Done done)
{
    Loop::current().inBackground<Asset>(
        owner,
        [file] {
            return Asset{{}, readTexture(file), {}};
        },
        std::move(done));
}

void MobileLoader::getSound(const std::string& file, const Listener* owner, Done done)
{
    Files::read(Place::INSTALL, file, owner, [file, done = std::move(done)](Files::Bytes bytes) {
        done({{}, {}, bytes ? std::make_shared<Sound>(std::move(*bytes), file) : nullptr});
    });
}

}
