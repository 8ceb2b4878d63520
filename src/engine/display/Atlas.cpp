/*
 * Turns an atlas description into textures that can be found by name. Reading the XML yields
 * entries that have passed a check of name and numbers; joining them with the GPU texture drops
 * those outside the image and gives the rest a share in it. An ordered map keeps them, so that a
 * name or a prefix is found without a full search.
 */
#include "engine/display/Atlas.h"

#include "engine/base/Log.h"
#include "engine/display/GpuTexture.h"

#include <pugixml.hpp>

namespace engine
{

static constexpr float FARTHEST = 65536; // no atlas is larger

static bool sane(const Texture& t)
{
    const Rect& r = t.region;
    const auto within = [](float v, float low) { return v >= low && v <= FARTHEST; }; // false for NaN, too
    return !t.name.empty() && within(r.x, 0) && within(r.y, 0) && within(r.width, 1) && within(r.height, 1) && within(t.width, 1) &&
           within(t.height, 1) && within(t.offset.x, -FARTHEST) && within(t.offset.y, -FARTHEST);
}

AtlasDescription readAtlas(std::string_view xml, std::string_view name)
{
    pugi::xml_document document;
    if (const auto result = document.load_buffer(xml.data(), xml.size()); !result) {
        Log::error("atlas ", name, " cannot be read: ", result.description(), " at byte ", size_t(result.offset));
        return {};
    }
    const pugi::xml_node root = document.document_element();
    AtlasDescription d{root.attribute("path").value(), root.attribute("imagePath").value(), {}};
    size_t refused = 0;
    for (const pugi::xml_node node : root.children("SubTexture")) {
        // A missing attribute counts as 0: that will do for x and y, but a missing width or height
        // fails the check.
        const auto number = [&](const char* key) { return node.attribute(key).as_float(); };
        Texture t;
        t.name = node.attribute("name").value();
        t.region = {number("x"), number("y"), number("width"), number("height")};
        t.turned = node.attribute("rotated").as_bool();
        t.offset = {-number("frameX"), -number("frameY")};
        // The region is as the image stores it: a turned texture with a region of 20 by 50 shows
        // 50 wide and 20 high.
        const float storedWidth = t.turned ? t.region.height : t.region.width, storedHeight = t.turned ? t.region.width : t.region.height;
        t.width = node.attribute("frameWidth").as_float(storedWidth);
        t.height = node.attribute("frameHeight").as_float(storedHeight);
        if (sane(t))
            d.textures.push_back(std::move(t));
        else
            ++refused;
    }
    if (refused) Log::error("atlas ", name, ": ", refused, " entries are left out: they have no name or no valid region");
    return d;
}

Atlas::Atlas(const AtlasDescription& description, std::shared_ptr<GpuTexture> gpuTexture)
{
    if (!gpuTexture) return;
    float right = 1, bottom = 1;
    for (const Texture& t : description.textures) right = std::max(right, t.region.right()), bottom = std::max(bottom, t.region.bottom());
    // Comes before the size is read below. A farthest edge at 300.5 is rounded up to 301.
    gpuTexture->cutTo(int(std::ceil(right)), int(std::ceil(bottom)));
    const Rect all{0, 0, float(gpuTexture->width()), float(gpuTexture->height())};
    for (const Texture& t : description.textures) {
        if (t.region.cut(all) != t.region) {
            Log::error("atlas ", description.imagePath, ": ", t.name, " lies outside its image and is left out");
            continue;
        }
        auto whole = std::make_shared<Texture>(t);
        whole->gpuTexture = gpuTexture;
        // A later entry with the same name replaces the earlier one.
        _textures[t.name] = std::move(whole);
    }
}

TexturePtr Atlas::texture(std::string_view name) const
{
    const auto found = _textures.find(name);
    return found == _textures.end() ? nullptr : found->second;
}

std::vector<TexturePtr> Atlas::texturesWith(std::string_view prefix) const
{
    std::vector<TexturePtr> found;
    // Names with the same prefix stand together in the map, so the loop ends at the first without
    // it. Case counts here, unlike in the order below.
    for (auto t = _textures.lower_bound(prefix); t != _textures.end() && t->first.starts_with(prefix); ++t) found.push_back(t->second);
    const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? char(c + 32) : c; };
    std::stable_sort(found.begin(), found.end(), [&](const TexturePtr& a, const TexturePtr& b) {
        // Compares character by character, so run10 comes before run2. Names that differ only in
        // case keep the map's order: Run, then run.
        return std::lexicographical_compare(a->name.begin(), a->name.end(), b->name.begin(), b->name.end(),
                                            [&](char x, char y) { return uint8_t(lower(x)) < uint8_t(lower(y)); });
    });
    return found;
}

}
