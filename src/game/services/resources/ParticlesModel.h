#pragma once
#include "engine/display/ParticlePlayer.h"
#include "engine/io/Zip.h"

namespace game::resources
{

// The particle effects of the package, by name. Each is read when it is first asked for.
class ParticlesModel
{
public:
    static ParticlesModel& inst();

    engine::Zip zip; // opened by LocalResourceModel

    static const engine::ParticleStyle& getParticle(const std::string& name); // throws if there is none

private:
    std::map<std::string, engine::ParticleStyle> _particles;
};

}
