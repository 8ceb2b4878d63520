/*
 * Opens arbitrary bytes as an archive, reads the entries by index and by path, and removes them
 * from the front until none is left or a removal fails.
 */
#include "engine/io/Zip.h"
#include "engine/base/Log.h"

#include "TimeLimit.h"

using engine::Zip;

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    engine::Log::replaceSink([](auto&&...) {});
    const TimeLimit limit(size);
    Zip zip(std::string(reinterpret_cast<const char*>(data), size), "fuzz");
    for (size_t i = 0; i < zip.count(); ++i) {
        zip.read(i);
        zip.read(zip.path(i));
    }
    while (zip.count())
        if (!zip.remove(zip.path(0))) break;
    return 0;
}
