#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/growth/ArtifactSignal.h"
#include "game/mirror/growth/ArtifactVO.h"

namespace game::network
{
class SessionSignal;
}

namespace game::growth
{

// A record for each artifact and each magic book, and the replies to requests that raise their levels.
class ArtifactModel : public engine::Listener
{
public:
    using Family = std::vector<std::unique_ptr<ArtifactVO>>;

    engine::Inject<ArtifactSignal> signal;
    Family arrAllArtifact, arrAllMagicBook; // in the order of their tables; built when the first GrowUpVOs arrive, then kept
    bool serverReturn = false;              // the next automatic rise may be sent

    void initAllAritfact();
    void artifactResult(const engine::Record& reply);
    void magicBookResult(const engine::Record& reply) { artifactResult(reply); }

private:
    engine::Inject<network::SessionSignal> _session;
};

}
