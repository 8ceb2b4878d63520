#include "game/services/resources/ResMgr.h"

#include "engine/base/Injector.h"
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "engine/io/Files.h"

#include <malloc.h>

namespace game::resources
{

using namespace engine;

static constexpr double IDLE = 4; // seconds; a file is released if none of its entries is in use, and one has not been for longer than this
static constexpr int MOST = 5;    // how many files are released in one frame at most

struct ResMgr::File {
    Asset asset;                                // empty while it is loading
    std::vector<std::shared_ptr<Entry>> served; // what was requested of it, in the order of the requests
};

struct ResMgr::Entry {
    ResVO vo;
    std::weak_ptr<const ResVO> held;
    std::unique_ptr<Loaded> waiting;
    double freeSince = Loop::current().time();

    void take(const Asset& asset)
    {
        vo.atlas = asset.atlas;
        vo.texture = asset.atlas ? asset.atlas->texture(vo.index) : asset.texture;
        vo.sound = asset.sound;
    }
    bool isLoaded() const { return vo.atlas || vo.texture || vo.sound; }
};

ResMgr::ResMgr()
{
#ifdef __GLIBC__ // glibc raises these limits by itself unless they are set, and then keeps the memory of released images
    mallopt(M_MMAP_THRESHOLD, 128 << 10);
    mallopt(M_TRIM_THRESHOLD, 4 << 20); // with less, each frame would ask the system again for the memory that the last one gave back
#endif
    Loop::current().frame.add(this, &ResMgr::advanceTime);
}

ResMgr& ResMgr::inst()
{
    return Injector::current().get<ResMgr>();
}

ResPtr ResMgr::hold(const std::shared_ptr<Entry>& entry)
{
    ResPtr res = entry->held.lock();
    if (res) return res;
    res.reset(&entry->vo, [own = entry](const ResVO*) mutable {
        own->freeSince = Loop::current().time();
        own.reset(); // or the entry would keep itself alive: `held` keeps this function, which holds the entry
    });
    entry->held = res;
    return res;
}

void ResMgr::answer(const std::shared_ptr<Entry>& entry)
{
    const std::unique_ptr<Loaded> waiting = std::move(entry->waiting); // the callbacks may request the same resource again
    if (!waiting || !waiting->hasListeners()) return;
    waiting->dispatchThrough([](auto&& call) { Loop::current().guard("loaded resource", call); }, hold(entry));
}

static bool leavesItsFolder(const std::string& index)
{
    const std::filesystem::path path(index);
    return path.is_absolute() || std::find(path.begin(), path.end(), "..") != path.end();
}

bool ResMgr::has(const std::string& index)
{
    return UIAtlasXMLModel::inst().getAtlasVOByIndex(index) || (!index.empty() && Files::exists(Place::INSTALL, "assets/atfs/" + index));
}

void ResMgr::serve(Kind kind, const std::string& index, const std::function<void(Loaded&)>& subscribe)
{
    const auto known = _dicRes.find(index);
    const std::shared_ptr<Entry> entry = known == _dicRes.end() ? makeEntry(kind, index) : known->second;
    if (!entry->waiting) entry->waiting = std::make_unique<Loaded>();
    subscribe(*entry->waiting);
    if (entry->isLoaded()) answer(entry);
}

std::shared_ptr<ResMgr::Entry> ResMgr::makeEntry(Kind kind, const std::string& index)
{
    const UIAtlasXMLModel& atlases = UIAtlasXMLModel::inst();
    AtlasXMLPtr atlas = kind == SOUND ? nullptr : atlases.getAtlasVOByIndex(index);
    if (kind == ATLAS && !atlas) atlas = atlases.getAtlasVOByPrefix(index);
    if (kind == ATLAS && !atlas) throw std::invalid_argument("错误的参数");
    const auto entry = std::make_shared<Entry>();
    entry->vo.index = index;
    if (!atlas && leavesItsFolder(index)) {
        Log::error("resource ", index, " lies outside its folder");
        Loop::current().post(this, [entry] { answer(entry); });
        return entry;
    }

    const std::string path = atlas ? atlas->file : (kind == SOUND ? "assets/" : "assets/atfs/") + index;
    _dicRes[index] = entry;
    auto& file = _files[path];
    if (file) {
        entry->take(file->asset);
    } else {
        file = std::make_shared<File>();
        const auto done = [this, path](Asset asset) { keep(path, std::move(asset)); };
        if (atlas)
            MobileLoader::getTextureAtlas(atlas, this, done);
        else if (kind == SOUND)
            MobileLoader::getSound(path, this, done);
        else
            MobileLoader::getTexture(path, this, done);
    }
    file->served.push_back(entry);
    return entry;
}

void ResMgr::keep(const std::string& path, Asset asset)
{
    auto& kept = _files[path];
    if (!kept) kept = std::make_shared<File>();
    const std::shared_ptr<File> file = kept;
    file->asset = std::move(asset);
    const auto served = file->served; // a copy, as the callbacks may request more of the same file
    for (const auto& entry : served) entry->take(file->asset);
    if (!file->asset) drop(path); // a later request reads it again
    for (const auto& entry : served) answer(entry);
}

void ResMgr::drop(const std::string& path)
{
    const auto file = _files.extract(path);
    if (file)
        for (const auto& entry : file.mapped()->served) _dicRes.erase(entry->vo.index);
}

size_t ResMgr::loading() const
{
    return size_t(std::ranges::count_if(_files, [](const auto& f) { return !f.second->asset; }));
}

size_t ResMgr::held() const
{
    size_t all = 0;
    for (const auto& [index, entry] : _dicRes) all += size_t(entry->held.use_count());
    return all;
}

void ResMgr::advanceTime(double seconds)
{
    _sinceIdleCheck += seconds;
    if (_sinceIdleCheck <= 1) return;
    _sinceIdleCheck = 0;

    std::vector<std::string> idle;
    const double now = Loop::current().time();
    for (const auto& [path, file] : _files) {
        if (idle.size() == MOST) break;
        if (!file->asset || path.find("commons/") != path.npos || path.find("panels/main") != path.npos) continue;
        const auto held = [](const auto& entry) { return !entry->held.expired(); };
        const auto longFree = [now](const auto& entry) { return now - entry->freeSince > IDLE; };
        const auto& served = file->served;
        // One entry that has long been free is enough: else short uses of the others, one after another, would keep the file in memory.
        if (std::none_of(served.begin(), served.end(), held) && std::any_of(served.begin(), served.end(), longFree)) idle.push_back(path);
    }
    for (const std::string& path : idle) drop(path);
}

}
