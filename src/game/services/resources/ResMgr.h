#pragma once
#include "engine/base/Signal.h"
#include "game/services/resources/MobileLoader.h"

#include <unordered_map>

namespace game::resources
{

// What the cache has under one index, the name by which a texture, an atlas or a sound is requested.
struct ResVO {
    std::string index;
    engine::TexturePtr texture;                 // the texture `index`, or null
    std::shared_ptr<const engine::Atlas> atlas; // the atlas that contains `index`, or null
    std::shared_ptr<engine::Music> sound;
};

// A reference to an entry of the cache. Whoever shows a texture or plays a sound must keep one: without any, the resource is soon released.
using ResPtr = std::shared_ptr<const ResVO>;

// The one cache of textures, atlases and sounds. Each file is read once, however many ask for what is in it. It is released soon after the
// last holder has let go, but never if it belongs to the common atlases or the main screen.
//   ResMgr::getResourceByIndex("words/words/rank1", this, &RankCell::onTexture);
//   void RankCell::onTexture(const ResPtr& res) { _res = res; _image->setTexture(res->texture); }
class ResMgr : public engine::Listener
{
public:
    ResMgr();
    static ResMgr& inst();

    // `callback`: an owner and then its method or a function, as for signals; it may be left out. If the cache has the resource already,
    // the callback runs before the request returns. If the resource cannot be loaded, the callback gets an entry that holds nothing, and a
    // later request tries again. getEffectByIndex() throws if no atlas matches.
    template<class... Callback>
    static void getResourceByIndex(const std::string& index, Callback... callback) // a texture of an atlas, or an image file in assets/atfs
    {
        request(TEXTURE, index, callback...);
    }
    template<class... Callback>
    static void getEffectByIndex(const std::string& index, Callback... callback) // the atlas that contains this texture or folder
    {
        request(ATLAS, index, callback...);
    }
    template<class... Callback>
    static void loadSound(const std::string& path, Callback... callback)
    {
        request(SOUND, path, callback...);
    }

    static bool has(const std::string& index); // whether the package contains the texture

    void keep(const std::string& file, Asset asset); // adds a file that was loaded elsewhere
    size_t fileCount() const { return _files.size(); }
    size_t loading() const; // how many files are being loaded
    size_t held() const;    // how many references to entries exist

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
    double _sinceIdleCheck = 0;                                      // seconds
};

}
