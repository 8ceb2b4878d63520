// Images and texture containers. Seeds: tests/data/fuzz/image
#include "engine/base/Log.h"
#include "engine/display/Atf.h"
#include "engine/display/ImageFile.h"

#include "TimeLimit.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    // A static is initialized once in a process, so the sink is replaced before the first input
    // and stays.
    static const auto quiet = engine::Log::replaceSink([](engine::Log::Level, std::string_view) {});
    const TimeLimit limit(size);
    const engine::Bitmap b = engine::readImage({data, size}, "fuzz");
    // A picture must hold exactly the bytes that its own description asks for.
    if (!b.empty() && b.pixels.size() != engine::bytesOf(b)) __builtin_trap();
    return 0;
}
