/*
 * Checks that a particle effect is read from the archive at its first request and that later
 * requests return the same object.
 */
#include "game/services/resources/ParticlesModel.h"

#include "support/Package.h"

#include <gtest/gtest.h>

using game::resources::ParticlesModel;

TEST(ParticlesModel, readsEachEffectOnce)
{
    Package package;
    EXPECT_THROW(ParticlesModel::getParticle("summonHero"), std::runtime_error);
    ParticlesModel::inst().zip = engine::Zip(
        engine::Zip::pack({{"summonHero.pex", "<config><maxParticles value='40'/></config>"}, {"broken.pex", "<config"}}), "particles");
    const engine::ParticleStyle& style = ParticlesModel::getParticle("summonHero");
    EXPECT_EQ(style.most, 40);
    EXPECT_EQ(&ParticlesModel::getParticle("summonHero"), &style);
    // One entry is cut-off XML and the other is not in the archive; both must throw.
    for (const char* name : {"broken", "missing"}) EXPECT_THROW(ParticlesModel::getParticle(name), std::runtime_error);
}
