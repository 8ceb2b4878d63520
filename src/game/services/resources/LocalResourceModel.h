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

// Reads what every screen needs, while the loading screen shows: archives, common atlases, and the data files in storage. A damaged data
// file is replaced by the package's copy. If a needed file of the package is damaged, the player is told, and the program ends.
class LocalResourceModel : public engine::Listener
{
public:
    // Raises TYPE_LOCAL_RESOURCE_FINISH when all is there. Best called before the window opens; only the first call counts.
    void start();

    // The image that the login screen shows first, one of four. It is read with the rest, so that it is there at once.
    std::string loginPicture;

    // Call both after the check for updates, which may replace their files.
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
    std::unordered_map<std::string, size_t> _awaitedBytes; // of each file that is still to come, by its path
    std::unordered_map<std::string, engine::TexturePtr> _atlases;
    size_t _loadedBytes = 0, _totalBytes = 0;
};

}
