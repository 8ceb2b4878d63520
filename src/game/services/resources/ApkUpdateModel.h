#pragma once
#include "engine/base/Injector.h"
#include "engine/io/Http.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/core/MainSignal.h"
#include "game/services/resources/ApkUpdateSignal.h"
#include "game/services/resources/StoredData.h"

namespace game::resources
{

// Something that the update server may have a newer version of.
struct ApkUpdateVO {
    std::string localVer, remoteVer;
    double loadSize = 0; // in KB, approximate
    const StoredData::File* file = nullptr;

    bool needUpdate() const;
};

// Asks the update server what is new, and after the player's consent fetches it: new data files, or a patch of the program.
// The start goes on with TYPE_CHECK_UPDATE_FINISH; after a patch the new program goes on instead.
class ApkUpdateModel : public engine::Listener
{
public:
    void checkUpdate(const std::string& base); // the server's address

    static std::string getLoadSize(double kilobytes); // as the player reads it

private:
    using Keep = std::function<const char*(const std::string& bytes)>; // stores a downloaded file; returns null, or why that failed

    void onVersion(const engine::HttpAnswer& answer);
    void offer(const std::string& what, double size, std::function<void()> accept, const char* declined);
    void offerData();
    void downloadData();
    void recordVersions();
    void downloadPatch();
    void awaitMerger(size_t merged, int looks = 6); // checks every 30 s; fails after `looks` checks without growth of the package
    void download(const std::string& path, Keep keep, std::function<void()> done);
    void failed(const std::string& why);
    void begin(const char* step);
    void end();
    void finish();

    engine::Inject<engine::Http> _http;
    engine::Inject<ApkUpdateSignal> _signal;
    engine::Inject<MainSignal> _main;
    engine::Inject<ANECmdSignal> _command;

    std::string _serverAddress;
    engine::Record _reply;
    ApkUpdateVO _patch;
    std::vector<ApkUpdateVO> _newerData;
    size_t _missing = 0;                          // files of `_newerData` that are still to be downloaded
    std::function<void()> _onAccept;              // runs when the player agrees to a download, or to try again
    bool _patching = false;                       // the program is being updated: if that fails, newer data may still be offered
    std::unique_ptr<engine::Listener> _downloads; // owner of the running downloads
};

}
