#pragma once
#include "engine/base/Injector.h"
#include "game/services/resources/LoadingSignal.h"
#include "game/services/resources/ResMgr.h"

namespace game
{
class ANECmdSignal;
}

namespace game::resources
{

// Reads what every screen needs, while the loading screen shows: archives, common atlases, and the data files in storage.
// What is damaged is replaced where the package has a good copy; otherwise the player is told, and the program ends.
class LocalResourceModel : public engine::Listener
{
public:
    // Raises TYPE_LOCAL_RESOURCE_FINISH when all is there. Best called before the window opens; only the first call counts.
    void start();

    // Of the four that the login screen may have, the one that is read with the rest, so that it is there at once.
    std::string loginPicture;

    // Once the update has ended.
    void loadBinaryData();   // opens the static tables
    void loadUpdateNotice(); // into Core::bulletinBoard

private:
    void expect(const std::string& path);
    void readAtlas(const std::string& name, bool needed);
    void openArchive(const std::string& path, std::string_view kind, engine::Zip& to);
    void arrived(const std::string& path, bool good);
    void finish();
    void giveUp(const std::string& path);

    engine::Inject<LoadingSignal> _loading;
    engine::Inject<ANECmdSignal> _command;
    std::unordered_map<std::string, size_t> _awaited; // the bytes of each file that is still to come
    std::unordered_map<std::string, engine::TexturePtr> _atlases;
    size_t _loaded = 0, _total = 0; // bytes
};

}
