/*
 * Writes an install folder file by file and runs the wired game's resource code over it, without a
 * stage or servers. A test first writes what it needs, or everything with writeAll(), then asks
 * for a resource with get(), which turns the loop until it has come. An atlas has two halves that
 * must agree: writeAtlas() stores the image and returns the XML that names its textures, and that
 * XML still has to reach the game through describe() or the packed uiAtlasXML.
 */
#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/display/Atf.h"
#include "engine/display/ImageFile.h"
#include "engine/io/Files.h"
#include "engine/io/Zip.h"
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/services/core/Core.h"
#include "game/services/resources/ResMgr.h"
#include "game/services/resources/StoredData.h"
#include "support/ScratchFolder.h"
#include "support/turnUntil.h"

// A small install folder and the wired game over it. Every atlas has two textures of 8 by 4: red, and below it green.
struct Package : engine::Listener {
    using ResMgr = game::resources::ResMgr;
    using ResPtr = game::resources::ResPtr;

    // Declared first and so deleted last, after the loop. The wiring in turn needs the injector
    // before it.
    ScratchFolder folder;
    engine::Loop loop;
    engine::Injector injector;
    engine::Wiring wiring{injector};

    Package()
    {
        const std::string root = folder.path.string();
        engine::Files::setFolders(root + "/install", root + "/storage", root + "/external");
        game::Core::params.formal = false; // no statistics
        game::wire(wiring);
    }

    // Four bytes a pixel. The comparison adds 1 to the offset in the second half, which sets the
    // green byte instead of the red one; alpha is 255 throughout. With 8 by 8 there are 256 bytes,
    // and green starts at byte 128, which is row 4, where description() places the texture
    // "green".
    static engine::Bitmap picture(int width, int height)
    {
        engine::Bitmap b{width, height, std::vector<uint8_t>(size_t(width * height) * 4)};
        for (size_t i = 0; i < b.pixels.size(); i += 4) b.pixels[i + (i >= b.pixels.size() / 2)] = b.pixels[i + 3] = 255;
        return b;
    }
    void write(const std::string& path, const std::string& bytes) { folder.write("install/" + path, bytes); }
    void writeImage(const std::string& index, int width = 8, int height = 8)
    {
        // The file is named by the index as it stands; no extension is added, unlike in
        // writeAtlas().
        const auto png = engine::writePng(picture(width, height));
        write("assets/atfs/" + index, {png.begin(), png.end()});
    }
    // "panels/bag" with the textures "panels/bag/red" and "panels/bag/green"; gives its description.
    std::string writeAtlas(const std::string& path)
    {
        const auto atf = engine::writeAtf(picture(8, 8));
        write("assets/atfs/" + path + ".atf", {atf.begin(), atf.end()});
        return description(path);
    }
    static std::string description(const std::string& path)
    {
        // Splits at the first slash: "panels/bag" becomes path 'panels' and imagePath 'bag.atf',
        // while the textures keep the full path in their names. Without a slash both attributes
        // would get the whole name.
        const size_t slash = path.find('/');
        const auto texture = [&](const char* name, int y) {
            return engine::text("<SubTexture name='", path, "/", name, "' x='0' y='", y, "' width='8' height='4'/>");
        };
        return engine::text("<TextureAtlas path='", path.substr(0, slash), "' imagePath='", path.substr(slash + 1), ".atf'>",
                            texture("red", 0), texture("green", 4), "</TextureAtlas>");
    }
    static std::string archive(const std::vector<std::string>& descriptions)
    {
        // The entries are numbered in the order given: 0.xml, 1.xml and so on.
        std::vector<engine::Zip::File> files;
        for (const std::string& d : descriptions) files.push_back({engine::text(files.size(), ".xml"), d});
        return engine::Zip::pack(files);
    }
    void describe(const std::vector<std::string>& descriptions)
    {
        // Packs and parses in memory, so the descriptions reach the model without a file in the
        // install folder.
        const engine::Zip zip(archive(descriptions), "descriptions");
        injector.get<game::resources::UIAtlasXMLModel>().setNames(game::resources::UIAtlasXMLModel::parse(zip));
    }

    // All that the start reads.
    void writeAll()
    {
        // Filled while the atlases are written, since the archive of descriptions is made from
        // what writeAtlas() returns.
        std::vector<std::string> descriptions;
        for (const char* path : {"commons/buttons", "commons/newbuttons", "commons/newnumbers", "commons/newothers", "commons/numbers",
                                 "commons/others", "commons/particles", "panels/main"})
            descriptions.push_back(writeAtlas(path));
        write("assets/datas/uiAtlasXML", archive(descriptions));
        write("assets/datas/ui", engine::Zip::pack({{"login.asui", "{}"}}));
        // Between the commas stand an ASCII word, an empty entry and a Chinese word, and a comma
        // ends the list.
        write("assets/datas/wordfilter", engine::Zip::pack({{"wordfilter", "bad,,傻瓜,"}}));
        write("assets/datas/particles", engine::Zip::pack({{"fire.png", ""}, {"summonHero.pex", "<particle/>"}}));
        write("assets/datas/binary", tables("packaged"));
        // Begins with a UTF-8 byte order mark and has a raw line break inside a string, which
        // strict JSON forbids, so the reader has to cope with both.
        write("assets/updateNotice_1.json", "\xef\xbb\xbf[{\"title\":\"packaged\",\"content\":\"two\r\nlines\"}]");
        write("assets/version", R"({"binary":"1.0.1","notice":"1.0.1"})");
    }
    // The entry "which" holds the given text, by which a test can tell one set of tables from
    // another. The needed tables are all present but empty.
    static std::string tables(const std::string& which)
    {
        std::vector<engine::Zip::File> files{{"which", which}};
        for (const char* table : game::resources::StoredData::NEEDED) files.push_back({table, "{}"});
        return engine::Zip::pack(files);
    }
    std::string stored(const std::string& path) const
    {
        // A file that is not there reads as an empty text, the same as an empty file.
        std::ifstream file(folder.path / "storage" / path, std::ios::binary);
        return {std::istreambuf_iterator<char>(file), {}};
    }

    // Turns a request with a callback into a plain call. The result is null if the wait ends
    // before a resource has come; a callback that brings null does not end the wait.
    ResPtr get(const std::string& index)
    {
        ResPtr res;
        ResMgr::getResourceByIndex(index, this, [&](const ResPtr& r) { res = r; });
        turnUntil(loop, [&] { return res != nullptr; });
        return res;
    }
};
