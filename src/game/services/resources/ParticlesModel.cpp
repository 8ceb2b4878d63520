/*
 * Looks an effect up by name and, on a miss, parses its entry of the open archive and keeps the
 * result.
 */
#include "game/services/resources/ParticlesModel.h"

#include "engine/base/Injector.h"

namespace game::resources
{

ParticlesModel& ParticlesModel::inst()
{
    return engine::Injector::current().get<ParticlesModel>();
}

const engine::ParticleStyle& ParticlesModel::getParticle(const std::string& name)
{
    ParticlesModel& model = inst();
    const auto known = model._particles.find(name);
    if (known != model._particles.end()) return known->second;

    if (!model.zip.isOpen()) throw std::runtime_error("粒子特效文件未初始化");
    const std::string path = name + ".pex";
    const auto xml = model.zip.read(path);
    const engine::ParticleStyle style = xml ? engine::readParticles(*xml, path) : engine::ParticleStyle();
    // A missing entry leaves the default style and ends here too. Nothing is stored, so the next
    // request tries again.
    if (!style.most) throw std::runtime_error("no particle effect " + name);
    return model._particles[name] = style;
}

}
