// Atlas descriptions and particle files. Seeds: tests/data/fuzz/atlas
#include "engine/display/Atlas.h"
#include "engine/base/Log.h"
#include "engine/display/GpuTexture.h"
#include "engine/display/ParticlePlayer.h"

#include "TimeLimit.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    using namespace engine;
    // Static, so the sink is replaced once and not for each input.
    static const auto quiet = Log::replaceSink([](Log::Level, std::string_view) {});
    const TimeLimit limit(size);
    const std::string_view xml(reinterpret_cast<const char*>(data), size);
    const auto gpuTexture = std::make_shared<GpuTexture>(Bitmap{64, 64, {}});
    const Rect all{0, 0, 64, 64};
    // Cutting a region to the texture's bounds must not change it, so none reaches outside. The
    // negated comparison also stops at a width that is not a number.
    for (const TexturePtr& t : Atlas(readAtlas(xml, "fuzz"), gpuTexture).texturesWith(""))
        if (t->region.cut(all) != t->region || !(t->width > 0)) __builtin_trap();
    readParticles(xml, "fuzz");
    return 0;
}
