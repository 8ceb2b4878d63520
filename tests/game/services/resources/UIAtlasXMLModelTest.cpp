/*
 * Packs small atlas descriptions into an archive in memory, parses them and asks the model for the
 * texture file behind a name or a folder. parse() reads the archive and setNames() hands the
 * result to the model, so both come before a lookup. Damaged XML costs its own entry and a log
 * line, not the others.
 */
#include "game/services/resources/UIAtlasXMLModel.h"

#include "engine/base/Log.h"
#include "engine/io/Zip.h"

#include <gtest/gtest.h>

using namespace engine;
using game::resources::UIAtlasXMLModel;

TEST(UIAtlasXMLModel, findsAtlasesByTextureAndFolder)
{
    const auto atlas = [](std::string path, std::string image, std::vector<std::string> names) {
        std::string xml = "<TextureAtlas path='" + path + "' imagePath='" + image + "'>";
        for (const auto& name : names) xml += "<SubTexture name='" + name + "' x='0' y='0' width='1' height='1'/>";
        return xml + "</TextureAtlas>";
    };
    CapturedLog log;
    const Zip zip(Zip::pack({{"commons/buttons.xml", atlas("commons", "buttons.atf", {"commons/buttons/ok"})},
                             {"broken.xml", "<TextureAtlas"},
                             {"empty.xml", ""},
                             {"effects/preload2.xml", atlas("effects", "preload2.atf", {"effects/preload2/1"})},
                             {"effects/preload.xml", atlas("effects", "preload.atf", {"effects/preload/1", "effects/single"})}}),
                  "descriptions");
    UIAtlasXMLModel model;
    model.setNames(UIAtlasXMLModel::parse(zip));
    EXPECT_TRUE(log.has("broken.xml"));

    EXPECT_EQ(model.getAtlasVOByIndex("commons/buttons/ok")->file, "assets/atfs/commons/buttons.atf");
    // A lookup by index takes the whole name of a sub-texture; its folder alone finds nothing.
    EXPECT_FALSE(model.getAtlasVOByIndex("commons/buttons"));
    // A prefix has to end at a slash or at the end of a name. effects/preload does not match
    // effects/preload2/1, although that atlas comes first in the archive; effects/single matches
    // as a whole name.
    for (const auto& [folder, file] : std::map<std::string, std::string>{{"effects/preload", "assets/atfs/effects/preload.atf"},
                                                                         {"effects/preload2", "assets/atfs/effects/preload2.atf"},
                                                                         {"effects/single", "assets/atfs/effects/preload.atf"},
                                                                         {"effects/prel", ""},
                                                                         {"preload", ""}}) {
        const auto found = model.getAtlasVOByPrefix(folder);
        EXPECT_EQ(found ? found->file : "", file) << folder;
    }
}
