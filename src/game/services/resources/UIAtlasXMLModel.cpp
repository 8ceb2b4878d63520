/*
 * Turns an archive of atlas descriptions into a map from texture name to atlas, and answers
 * lookups from that map. parse() touches no member; its result takes effect through setNames(),
 * and until then lookups give null.
 */
#include "game/services/resources/UIAtlasXMLModel.h"

#include "engine/base/Injector.h"
#include "engine/io/Zip.h"

namespace game::resources
{

UIAtlasXMLModel& UIAtlasXMLModel::inst()
{
    return engine::Injector::current().get<UIAtlasXMLModel>();
}

UIAtlasXMLModel::Names UIAtlasXMLModel::parse(const engine::Zip& archive)
{
    Names names;
    for (size_t i = 0; i < archive.count(); ++i) {
        const auto xml = archive.read(i);
        if (!xml || xml->empty()) continue;
        auto atlas = std::make_shared<AtlasXMLVO>();
        atlas->xml = engine::readAtlas(*xml, archive.path(i));
        atlas->file = "assets/atfs/" + atlas->xml.path + "/" + atlas->xml.imagePath;
        // The textures of one description share one atlas object. A name that occurs in two
        // descriptions goes to the later one.
        for (const engine::Texture& t : atlas->xml.textures) names[t.name] = atlas;
    }
    return names;
}

AtlasXMLPtr UIAtlasXMLModel::getAtlasVOByIndex(std::string_view name) const
{
    const auto found = _names.find(name);
    return found == _names.end() ? nullptr : found->second;
}

AtlasXMLPtr UIAtlasXMLModel::getAtlasVOByPrefix(std::string_view folder) const
{
    if (const AtlasXMLPtr exact = getAtlasVOByIndex(folder)) return exact;
    // The slash keeps "ui/bag" from matching "ui/bags/x". The names are sorted, so the first one
    // not below "ui/bag/" is in the folder if any is.
    const std::string below = std::string(folder) + "/";
    const auto first = _names.lower_bound(below);
    return first != _names.end() && first->first.starts_with(below) ? first->second : nullptr;
}

}
