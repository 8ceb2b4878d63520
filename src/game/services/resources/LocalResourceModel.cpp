/*
 * Queues a batch of background reads, counts them off by file size, and passes the results on when
 * the last one is in. start() announces each file with expect(); each result comes back through
 * arrived(), which moves the progress bar and calls finish() once nothing is awaited. Textures
 * wait in `_atlases` until then, because cropping them needs the descriptions, which are read at
 * the same time. A needed file that fails leads to giveUp() instead, as do unreadable tables in
 * loadBinaryData().
 */
#include "game/services/resources/LocalResourceModel.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/io/Files.h"
#include "engine/io/Zip.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Mobile.h"
#include "game/services/resources/ParticlesModel.h"
#include "game/services/resources/StoredData.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/services/resources/WordFilter.h"

namespace game::resources
{

using namespace engine;

// The largest first: they take longest to unpack.
static constexpr std::array COMMON_ATLASES{"panels/main",        "commons/buttons",   "commons/numbers",    "commons/others",
                                           "commons/newnumbers", "commons/newothers", "commons/newbuttons", "commons/particles"};
static constexpr const char *DESCRIPTIONS = "assets/datas/uiAtlasXML", *STORED = "assets/version";

// Reads an archive. The result is not open if the archive is damaged or holds no file whose name ends with `kind`.
static Zip readArchive(const std::string& path, std::string_view kind)
{
    Files::Bytes bytes = Files::read(Place::INSTALL, path);
    Zip zip = bytes ? Zip(std::move(*bytes), path) : Zip();
    // Without bytes the archive is empty and the loop does not run. The first matching name
    // decides, so the whole archive is checked once at most.
    for (size_t i = 0; i < zip.count(); ++i)
        if (zip.path(i).ends_with(kind)) return zip.isWhole() ? std::move(zip) : Zip();
    return Zip();
}

void LocalResourceModel::start()
{
    if (_totalBytes) return;
    Core::reportStep("2002");
    if (Mobile::DEBUG) Files::remove(Place::STORAGE, "assets"); // so that the package's own data are copied again
    expect(STORED);
    // refresh() returns the path of a bad file, which giveUp() then shows; only an empty answer
    // counts STORED as arrived.
    Loop::current().inBackground<std::string>(this, StoredData::refresh,
                                              [this](const std::string& bad) { arrived(bad.empty() ? STORED : bad, bad.empty()); });
    expect(DESCRIPTIONS);
    Loop::current().inBackground<UIAtlasXMLModel::Names>(
        this, [] { return UIAtlasXMLModel::parse(readArchive(DESCRIPTIONS, ".xml")); },
        [this](UIAtlasXMLModel::Names names) {
            // Taken before the move, which may leave `names` empty.
            const bool good = !names.empty();
            UIAtlasXMLModel::inst().setNames(std::move(names));
            arrived(DESCRIPTIONS, good);
        });
    for (const char* name : COMMON_ATLASES) readAtlas(name, true);
    loginPicture = text("bigFiles/login", Clock::random(4) + 1);
    // With `needed` false, an image that cannot be read still counts as arrived, so it does not
    // stop the start.
    for (const std::string& name : {loginPicture, std::string("bigFiles/logo")}) readAtlas(name, false);
    openArchive("assets/datas/ui", ".asui", UIConfigModel::inst().zip);
    openArchive("assets/datas/wordfilter", "wordfilter", WordFilter::inst().zip);
    openArchive("assets/datas/particles", ".pex", ParticlesModel::inst().zip);
}

void LocalResourceModel::expect(const std::string& path)
{
    const size_t size = Files::size(Place::INSTALL, path);
    _awaitedBytes[path] = size;
    _totalBytes += size;
}

void LocalResourceModel::readAtlas(const std::string& name, bool needed)
{
    const std::string path = "assets/atfs/" + name + ".atf";
    expect(path);
    Loop::current().inBackground<TexturePtr>(
        this, [path] { return MobileLoader::readTexture(path); }, // not uploaded yet: finish() crops it to what its description uses
        [this, name, path, needed](TexturePtr texture) {
            if (texture) _atlases[name] = texture;
            arrived(path, texture || !needed);
        });
}

void LocalResourceModel::openArchive(const std::string& path, std::string_view kind, Zip& to)
{
    expect(path);
    // `kind` is a view: its text must outlive the background job, as the literals in start() do.
    Loop::current().inBackground<Zip>(
        this, [path, kind] { return readArchive(path, kind); },
        [this, path, &to](Zip zip) {
            to = std::move(zip);
            arrived(path, to.isOpen());
        });
}

void LocalResourceModel::arrived(const std::string& path, bool good)
{
    if (!good) return giveUp(path);
    // The path must have been announced by expect() and may arrive only once: extract() of an
    // unknown path gives an empty node, whose mapped() is undefined. With 400 bytes in all, a file
    // of 100 adds 0.25 to the progress.
    _loadedBytes += _awaitedBytes.extract(path).mapped();
    _loading->dispatch(LoadingSignal::TYPE_PROGRESS, double(_loadedBytes) / double(std::max<size_t>(_totalBytes, 1)));
    if (_awaitedBytes.empty()) finish();
}

void LocalResourceModel::finish()
{
    for (const auto& [name, texture] : std::exchange(_atlases, {})) {
        const AtlasXMLPtr atlas = UIAtlasXMLModel::inst().getAtlasVOByPrefix(name);
        // A described atlas is kept under the path that ResMgr looks up, so later requests find it
        // loaded. Without a description, a common atlas ends the start, while a login image is
        // just let go.
        if (atlas)
            ResMgr::inst().keep(atlas->file, {std::make_shared<Atlas>(atlas->xml, texture->gpuTexture), {}, {}});
        else if (std::ranges::count(COMMON_ATLASES, name))
            return giveUp(DESCRIPTIONS);
    }
    _command->doSignal(ANECmdSignal::TYPE_LOCAL_RESOURCE_FINISH);
}

void LocalResourceModel::giveUp(const std::string& path)
{
    endCallbacks(); // nothing else that arrives matters
    Log::error("the package is damaged: ", path);
    const AlertMsg::Answer end(this, [](bool) { Mobile::exit(); });
    AlertMsg::show("游戏文件已损坏,请重新安装游戏。(" + path + ")", end, end);
}

void LocalResourceModel::loadBinaryData()
{
    const StoredData::File& file = StoredData::FILES[StoredData::TABLES];
    Zip& tables = TBLZipModel::inst().zip;
    for (const Place place : {StoredData::placeOf(file), Place::INSTALL}) {
        Files::Bytes bytes = Files::read(place, file.path);
        if (bytes) tables = Zip(std::move(*bytes), file.path);
        // Moving the content out leaves the optional engaged, so `bytes` still tells whether this
        // read succeeded. Without that test, an archive left open by an earlier call could pass
        // for the new one.
        if (bytes && tables.isOpen()) return;
    }
    giveUp(file.path);
}

void LocalResourceModel::loadUpdateNotice()
{
    const StoredData::File& file = StoredData::FILES[StoredData::NOTICE];
    Core::bulletinBoard = withoutBom(Files::read(StoredData::placeOf(file), file.path).value_or(""));
}

}
