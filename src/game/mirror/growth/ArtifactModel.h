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

// The divine gear: a record for each artifact and each magic book, and what becomes of a rise.
class ArtifactModel : public engine::Listener
{
public:
    using Family = std::vector<std::unique_ptr<ArtifactVO>>;

    engine::Inject<ArtifactSignal> signal;
    Family arrAllArtifact, arrAllMagicBook; // in the tables' order; they last from the first grow-up lines on
    bool serverReturn = false;              // the next automatic rise may be sent

    void initAllAritfact();
    void artifactResult(const engine::Record& reply);
    void magicBookResult(const engine::Record& reply) { artifactResult(reply); }

private:
    engine::Inject<network::SessionSignal> _session;
};

}
