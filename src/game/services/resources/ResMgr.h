#pragma once
#include "engine/base/Signal.h"
#include "game/services/resources/MobileLoader.h"

#include <unordered_map>

namespace game::resources
{

// What the cache has under one index.
struct ResVO {
    std::string index;
    engine::TexturePtr texture;                 // of that name, or null
    std::shared_ptr<const engine::Atlas> atlas; // that the index lies in, or null
    std::shared_ptr<engine::Music> sound;
};

// A count on an entry of the cache. Whoever shows a texture or plays a sound keeps one: it stays loaded as long as that lives.
using ResPtr = std::shared_ptr<const ResVO>;

// The one cache of textures, atlases and sounds. Each file is read once, however many ask for what is in it, and leaves the
// memory some seconds after the last holder has let go.
//   ResMgr::getResourceByIndex("words/words/rank1", this, &RankCell::onTexture);
//   void RankCell::onTexture(const ResPtr& res) { _res = res; _image->setTexture(res->texture); }
class ResMgr : public engine::Listener
{
public:
    ResMgr();
    static ResMgr& inst();

    // The callback is an owner with its method or a function, as for signals, or left out. It runs before the request returns
    // where the cache has it already. What cannot be had is answered with an entry that holds nothing; a later request tries again.
    template<class... Callback>
    static void getResourceByIndex(const std::string& index, Callback... callback) // a texture of an atlas, or a picture's path
    {
        request(TEXTURE, index, callback...);
    }
    template<class... Callback>
    static void getEffectByIndex(const std::string& index, Callback... callback) // an atlas, by a texture or a folder in it
    {
        request(ATLAS, index, callback...);
    }
    template<class... Callback>
    static void loadSound(const std::string& path, Callback... callback)
    {
        request(SOUND, path, callback...);
    }

    static bool has(const std::string& index); // a texture, in the package

    void keep(const std::string& file, Asset asset); // what was loaded elsewhere
    size_t fileCount() const { return _files.size(); }
    size_t loading() const; // files on their way
    size_t held() const;    // counts on all entries

private:
    enum Kind { TEXTURE, ATLAS, SOUND };
    using Loaded = engine::Signal<const ResPtr&>;
    struct File;
    struct Entry;

    template<class... Callback>
    static void request(Kind kind, const std::string& index, Callback... callback)
    {
        inst().serve(kind, index, [&](Loaded& loaded) {
            if constexpr (sizeof...(callback) > 0) loaded.add(callback...);
        });
    }
    void serve(Kind kind, const std::string& index, const std::function<void(Loaded&)>& subscribe);
    std::shared_ptr<Entry> makeEntry(Kind kind, const std::string& index);
    static ResPtr hold(const std::shared_ptr<Entry>& entry);
    static void answer(const std::shared_ptr<Entry>& entry);
    void drop(const std::string& file);
    void advanceTime(double seconds);

    std::unordered_map<std::string, std::shared_ptr<Entry>> _dicRes; // by index
    std::unordered_map<std::string, std::shared_ptr<File>> _files;   // by path
    double _time = 0;                                                // since files were last released
};

}
