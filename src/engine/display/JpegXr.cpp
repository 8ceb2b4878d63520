/*
 * Converts between JPEG XR and pixels of four bytes with the library jxrlib, entirely in memory.
 * Library objects sit in `Held` pointers, so they are released even when `must` turns an error
 * code into an exception. The library works with blue first, or without opacity, so both
 * directions rearrange the bytes: after decoding in the caller's buffer, before encoding in a
 * copy.
 */
#include "engine/display/JpegXr.h"

// What the library itself was built with.
#define __ANSI__
#define DISABLE_PERF_MEASUREMENT
#include <JXRGlue.h>

#include <stdexcept>

namespace engine
{

namespace
{

// The library's objects are freed through their own function, which takes the address of the
// pointer; here that is the parameter, a copy.
struct Release {
    void operator()(PKImageDecode* d) const { d->Release(&d); }
    void operator()(PKImageEncode* e) const { e->Release(&e); }
    void operator()(WMPStream* s) const { s->Close(&s); }
};
template<class T>
using Held = std::unique_ptr<T, Release>;

}

// The stream works directly on these bytes, for reading or writing, so they must outlive it and
// must not move.
static Held<WMPStream> memory(const uint8_t* at, size_t size)
{
    WMPStream* s = nullptr;
    if (CreateWS_Memory(&s, const_cast<uint8_t*>(at), size) < 0) throw std::bad_alloc();
    return Held<WMPStream>(s);
}

void decodeJpegXr(std::span<const uint8_t> file, int width, int height, uint8_t* pixels)
{
    const auto must = [](ERR result) {
        if (result < 0) throw std::runtime_error("broken JPEG XR");
    };
    // Declared before the decoder and therefore closed after it, as the decoder reads from it
    // until its end.
    const Held<WMPStream> stream = memory(file.data(), file.size());
    PKImageDecode* made = nullptr;
    must(PKImageDecode_Create_WMP(&made));
    const Held<PKImageDecode> decoder(made);
    I32 w = 0, h = 0;
    must(made->Initialize(made, stream.get()));
    must(made->GetSize(made, &w, &h));
    // The caller has sized `pixels` by `width` and `height`, with four bytes per pixel; a larger
    // image would be written past the end.
    if (w != width || h != height) throw std::runtime_error("JPEG XR of another size");

    const auto is = [&](const PKPixelFormatGUID& format) { return !std::memcmp(&made->guidPixFormat, &format, sizeof format); };
    const bool alpha = is(GUID_PKPixelFormat32bppBGRA), redFirst = is(GUID_PKPixelFormat24bppRGB);
    if (!alpha && !redFirst && !is(GUID_PKPixelFormat24bppBGR)) throw std::runtime_error("JPEG XR with unusual pixels");
    if (alpha) made->WMP.wmiSCP.uAlphaMode = 2; // colours and opacity
    const size_t bytes = alpha ? 4 : 3;
    const PKRect all{0, 0, width, height};
    // Rows are packed without gaps, so a picture without opacity fills only the first three
    // quarters of the buffer.
    must(made->Copy(made, &all, pixels, U32(size_t(width) * bytes)));

    // Pixel 10 moves from byte 30 to 40: going backwards, its target holds only pixels already
    // moved. Counting down inside the condition also suits zero pixels, as the index is unsigned.
    for (size_t i = size_t(width) * size_t(height); i-- > 0;) { // from the end, as the pixels grow in place
        const uint8_t* p = pixels + i * bytes;
        // Collected in a copy first, since source and target can overlap: pixel 1 is read from
        // bytes 3 to 5 and written to 4 to 7.
        const std::array<uint8_t, 4> out{p[redFirst ? 0 : 2], p[1], p[redFirst ? 2 : 0], alpha ? p[3] : uint8_t(255)};
        std::copy(out.begin(), out.end(), pixels + i * 4);
    }
}

std::vector<uint8_t> writeJpegXr(std::span<const uint8_t> pixels, int width, int height)
{
    const auto must = [](ERR result) {
        if (result < 0) throw std::runtime_error("cannot write JPEG XR");
    };
    // `pixels` must hold width * height * 4 bytes. The output gets fixed room of twice that and 64
    // KiB, as the stream writes into `file` and cannot enlarge it.
    std::vector<uint8_t> bgra(pixels.begin(), pixels.end()), file(pixels.size() * 2 + 65536);
    for (size_t i = 0; i < bgra.size(); i += 4) std::swap(bgra[i], bgra[i + 2]);

    Held<WMPStream> owned = memory(file.data(), file.size());
    PKImageEncode* made = nullptr;
    must(PKImageEncode_Create_WMP(&made));
    const Held<PKImageEncode> encoder(made);
    // Released only once the encoder exists: if creating it throws, `owned` still closes the
    // stream.
    WMPStream* stream = owned.release(); // the encoder's from here on
    CWMIStrCodecParam how{};
    how.cfColorFormat = YUV_444;
    how.bdBitDepth = BD_LONG;
    how.bfBitstreamFormat = FREQUENCY;
    how.bProgressiveMode = TRUE;
    how.olOverlap = OL_NONE;
    how.sbSubband = SB_ALL;
    how.uAlphaMode = 2;
    how.uiDefaultQPIndex = how.uiDefaultQPIndexAlpha = 1; // no loss
    must(made->Initialize(made, stream, &how, sizeof how));
    // The opacity is coded with parameters of its own, so its quantiser needs the lossless value
    // here too.
    made->WMP.wmiSCP_Alpha.uiDefaultQPIndex = 1;
    must(made->SetPixelFormat(made, GUID_PKPixelFormat32bppBGRA));
    must(made->SetSize(made, width, height));
    must(made->SetResolution(made, 96, 96));
    must(made->WritePixels(made, U32(height), bgra.data(), U32(width) * 4));
    // Offset and length of the opacity give the end of the data; the unused rest of the buffer is
    // cut off. Shrinking does not move the bytes, which the encoder's stream still points to.
    file.resize(size_t(made->WMP.nOffAlpha + made->WMP.nCbAlpha)); // the opacity comes last
    return file;
}

}
