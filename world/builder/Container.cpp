/*
 * Wraps a picture in an ATF file: a short header with format, size and image count, then
 * length-prefixed data. losslessTexture has jxrlib compress it to JPEG XR, blockTexture takes ETC2
 * blocks from etc2Blocks, and both end in container.
 */
#include "Container.h"

#include "Blocks.h"

#include <bit>
#include <stdexcept>

// The library's headers define names of their own.
#include <jxrlib/JXRGlue.h>

namespace world
{

namespace
{
// Highest byte first, so 258 becomes 0, 0, 1, 2.
void number(std::string& to, uint32_t n)
{
    for (int shift = 24; shift >= 0; shift -= 8) to += char(n >> shift);
}

std::string container(int format, int width, int height, const std::string& payload)
{
    std::string rest;
    rest += char(format);
    // Sides are stored as powers of two, 256 as 8; another width such as 48 would be stored as 4
    // and read as 16.
    rest += char(std::countr_zero(unsigned(width)));
    rest += char(std::countr_zero(unsigned(height)));
    rest += char(1); // one image, no smaller copies
    rest += payload;
    // The explicit length keeps the zero bytes, at which a plain C string would end.
    std::string all("ATF\0\0\0\xff\x03", 8);
    number(all, uint32_t(rest.size()));
    return all + rest;
}

void check(ERR error)
{
    if (error < 0) throw std::runtime_error("JPEG XR encoder: error " + std::to_string(error));
}

std::string jpegXr(const Pixels& picture)
{
    // Twice the plain size is room enough for any picture, noise included.
    std::string out(picture.bytes.size() * 2 + 65536, '\0');
    WMPStream* stream = nullptr;
    PKImageEncode* encoder = nullptr;
    // The encoder writes straight into out, which must not move or change size before the stream
    // is closed.
    check(CreateWS_Memory(&stream, out.data(), out.size()));
    check(PKImageEncode_Create_WMP(&encoder));
    CWMIStrCodecParam how{};
    how.bVerbose = FALSE;
    how.cfColorFormat = YUV_444;
    how.bdBitDepth = BD_LONG;
    how.bfBitstreamFormat = FREQUENCY;
    how.olOverlap = OL_NONE;
    how.sbSubband = SB_ALL;
    how.uAlphaMode = 2;
    how.uiDefaultQPIndex = how.uiDefaultQPIndexAlpha = 1;
    check(encoder->Initialize(encoder, stream, &how, sizeof how));
    check(encoder->SetPixelFormat(encoder, GUID_PKPixelFormat32bppBGRA));
    check(encoder->SetSize(encoder, picture.width, picture.height));
    check(encoder->SetResolution(encoder, 96, 96));
    encoder->WMP.wmiSCP.uiDefaultQPIndex = encoder->WMP.wmiSCP_Alpha.uiDefaultQPIndex = 1; // lossless
    check(encoder->WritePixels(encoder, picture.height, const_cast<uint8_t*>(picture.bytes.data()), picture.width * 4));
    size_t size = 0;
    // The position after the last write is the length of the data; Release closes the stream, so
    // it must be asked first.
    check(stream->GetPos(stream, &size));
    encoder->Release(&encoder); // closes the stream as well
    out.resize(size);
    return out;
}
}

std::string losslessTexture(const Pixels& picture)
{
    const std::string data = jpegXr(picture);
    std::string payload;
    number(payload, uint32_t(data.size()));
    return container(1, picture.width, picture.height, payload + data);
}

std::string blockTexture(const Pixels& picture)
{
    const std::string data = etc2Blocks(picture);
    std::string payload;
    for (int kind = 0; kind < 3; ++kind) number(payload, 0); // DXT1, PVRTC, ETC1: every GPU of OpenGL ES 3 reads ETC2
    number(payload, uint32_t(data.size()));
    return container(3, picture.width, picture.height, payload + data);
}

}
