/*
 * Keeps bitmaps as OpenGL ES textures and records which pixel formats the GPU reads. Pixels reach
 * the GPU in upload(), called by id() on first use or earlier by uploadAhead(); after that, id()
 * sends only the rows that update() has changed. A global generation number, raised by gpuLost(),
 * makes ids of earlier contexts void, so such a texture uploads again at its next id(). The
 * formats are one atomic bit mask: find() fills it, and knows() blocks while it holds the value
 * that Awaited has set.
 */
#include "engine/display/GpuTexture.h"

#include "engine/base/Log.h"
#include "engine/display/UploadContext.h"

#include <GLES3/gl3.h>

#include <GLES2/gl2ext.h>

#include <atomic>

namespace engine
{

static std::atomic<unsigned> theGpuGeneration{1}; // the number of the current context; gpuLost() raises it
static std::atomic<unsigned> knownFormats{0};     // a bit for each PixelFormat that the GPU reads
static constexpr unsigned AWAITED = 1; // `knownFormats` while knows() waits for find(): the bit of RGBA, free as every GPU reads that

namespace
{

struct Format {
    GLenum internal, external; // external 0: blocks
    int bytes;                 // per pixel, or per block
};

}

static Format formatOf(PixelFormat p)
{
    switch (p) {
    case PixelFormat::RGBA: return {GL_RGBA8, GL_RGBA, 4};
    case PixelFormat::ALPHA: return {GL_R8, GL_RED, 1};
    case PixelFormat::DXT1: return {GL_COMPRESSED_RGB_S3TC_DXT1_EXT, 0, 8};
    case PixelFormat::DXT5: return {GL_COMPRESSED_RGBA_S3TC_DXT5_EXT, 0, 16};
    case PixelFormat::PVRTC: return {GL_COMPRESSED_RGB_PVRTC_4BPPV1_IMG, 0, 8};
    case PixelFormat::PVRTC_ALPHA: return {GL_COMPRESSED_RGBA_PVRTC_4BPPV1_IMG, 0, 8};
    case PixelFormat::ETC2: return {GL_COMPRESSED_RGB8_ETC2, 0, 8};
    case PixelFormat::ETC2_ALPHA: return {GL_COMPRESSED_RGBA8_ETC2_EAC, 0, 16};
    }
    return {};
}

static bool isPvrtc(PixelFormat p)
{
    return p == PixelFormat::PVRTC || p == PixelFormat::PVRTC_ALPHA;
}

static size_t sizeOf(PixelFormat p, int width, int height)
{
    const Format f = formatOf(p);
    // Block formats store 4x4 pixels per block, and a partly filled block takes full space: 10x6
    // pixels of DXT1 are 3 x 2 blocks of 8 bytes, 48 in all.
    return f.external ? size_t(width) * size_t(height) * size_t(f.bytes)
                      : size_t((width + 3) / 4) * size_t((height + 3) / 4) * size_t(f.bytes);
}

size_t bytesOf(const Bitmap& b)
{
    return sizeOf(b.format, b.width, b.height);
}

GpuTexture::GpuTexture(Bitmap bitmap, std::function<Bitmap()> reload)
    : _bitmap(std::move(bitmap)), _reload(std::move(reload)), _width(_bitmap.width), _height(_bitmap.height), _format(_bitmap.format)
{
}

GpuTexture::~GpuTexture()
{
    // After a loss the same number may name another texture in the new context, so only an id of
    // the current generation may be deleted.
    if (_id && _gpuGeneration == theGpuGeneration) glDeleteTextures(1, &_id);
}

void GpuTexture::uploadAhead()
{
    UploadContext::use([this] { upload(); });
}

void GpuTexture::gpuLost()
{
    // No list of textures is needed: each one compares its own generation with this number when it
    // is next used or destroyed.
    ++theGpuGeneration;
}

unsigned GpuTexture::gpuGeneration()
{
    return theGpuGeneration;
}

void GpuTexture::cutTo(int width, int height)
{
    // Without `_reload` the full bitmap has to stay, as update() computes its offsets from
    // `_width`. Once there is an id, the size is fixed, even after a loss.
    if (_id || !_reload || isPvrtc(_format)) return; // PVRTC needs sides of powers of two
    const int unit = formatOf(_format).external ? 1 : 4;
    // Rounds up to whole blocks, since a block cannot be split: a width of 10 becomes 12 with
    // blocks and stays 10 with pixels. The minimum keeps the texture from growing.
    _width = std::min(_width, (width + unit - 1) / unit * unit);
    _height = std::min(_height, (height + unit - 1) / unit * unit);
}

// Crops the bitmap to the part set by cutTo().
void GpuTexture::cutBitmap()
{
    // Heights of one `unit` make sizeOf() return the bytes of a single row, of pixels or of
    // blocks.
    const int unit = formatOf(_format).external ? 1 : 4;
    const size_t before = sizeOf(_format, _bitmap.width, unit), row = sizeOf(_format, _width, unit),
                 size = sizeOf(_format, _width, _height);
    // Closes the gaps between the shortened rows in place. Cutting RGBA from 8 to 4 pixels moves
    // row 1 from byte 32 to 16, row 2 from 64 to 32. Going upwards, no row is overwritten before
    // it has moved; row 0 is in place already. If only the height shrinks, nothing moves and the
    // surplus rows are ignored.
    if (before != row)
        for (size_t i = 1; i * row < size; ++i) std::memmove(&_bitmap.pixels[i * row], &_bitmap.pixels[i * before], row);
    _bitmap.width = _width;
    _bitmap.height = _height;
}

void GpuTexture::update(int x, int y, int width, int height, std::span<const uint8_t> pixels)
{
    const int bytes = formatOf(_format).bytes;
    const bool kept = formatOf(_format).external && !_reload; // whether its pixels (not blocks) stay in main memory
    const bool inside = x >= 0 && y >= 0 && width > 0 && height > 0 && x + width <= _width && y + height <= _height;
    if (!kept || !inside || pixels.size() < sizeOf(_format, width, height))
        return Log::error("GPU texture: cannot replace ", width, "x", height, " pixels at ", x, ",", y, " of ", _width, "x", _height);
    // Row by row, because the source rows are `width` long and the target rows `_width`. In an
    // RGBA texture 100 wide, x 5 and y 2 start at byte (200 + 5) * 4 = 820.
    for (int row = 0; row < height; ++row)
        std::memcpy(&_bitmap.pixels[size_t((y + row) * _width + x) * size_t(bytes)], &pixels[size_t(row * width * bytes)],
                    size_t(width * bytes));
    // One range covers all changes: rows 10 to 15 and then 30 to 32 give 10 to 32, with the
    // untouched rows between. Equal ends mean no change, and both are then 0, so the maximum below
    // needs no such case.
    _changedFrom = _changedFrom == _changedTo ? y : std::min(_changedFrom, y);
    _changedTo = std::max(_changedTo, y + height);
}

unsigned GpuTexture::id()
{
    if (_id && _gpuGeneration == theGpuGeneration && _changedFrom == _changedTo) return _id;
    upload();
    return _id;
}

void GpuTexture::uploadRows(int first, int count)
{
    // For block formats `first` must be a multiple of 4, or the offset and the target row would
    // fall inside a block.
    const Format f = formatOf(_format);
    const uint8_t* pixels = &_bitmap.pixels[sizeOf(_format, _width, first)];
    if (f.external)
        glTexSubImage2D(GL_TEXTURE_2D, 0, 0, first, _width, count, f.external, GL_UNSIGNED_BYTE, pixels);
    else
        glCompressedTexSubImage2D(GL_TEXTURE_2D, 0, 0, first, _width, count, f.internal, GLsizei(sizeOf(_format, _width, count)), pixels);
}

void GpuTexture::upload()
{
    // Rows are packed without gaps. With OpenGL's default of 4, a row of 5 one-byte pixels would
    // be read as 8 bytes.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    // The texture still exists on the GPU, so its storage and settings stay and only the changed
    // rows are sent.
    if (_id && _gpuGeneration == theGpuGeneration) {
        glBindTexture(GL_TEXTURE_2D, _id);
        uploadRows(_changedFrom, _changedTo - _changedFrom);
        _changedFrom = _changedTo = 0;
        return;
    }
    // `_reload` returns the image uncut, so a larger bitmap passes the check below and is cut
    // again. A smaller one, or one of another format, is dropped and ends in the error further
    // down.
    if (_reload && _bitmap.pixels.empty()) _bitmap = _reload();
    if (_bitmap.width < _width || _bitmap.height < _height || _bitmap.format != _format || _bitmap.pixels.size() < bytesOf(_bitmap))
        _bitmap = {};
    else
        cutBitmap();
    glGenTextures(1, &_id);
    // Set before the pixels are checked: if they are missing, id() returns this texture without
    // storage instead of reloading and logging again at each call.
    _gpuGeneration = theGpuGeneration;
    _changedFrom = _changedTo = 0;
    glBindTexture(GL_TEXTURE_2D, _id);
    for (const GLenum wrap : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glTexParameteri(GL_TEXTURE_2D, wrap, GL_CLAMP_TO_EDGE);
    for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER}) glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
    // The single channel is stored as red. Reading it for all four makes a shader see white
    // multiplied by its opacity.
    if (_format == PixelFormat::ALPHA)
        for (const GLenum channel : {GL_TEXTURE_SWIZZLE_R, GL_TEXTURE_SWIZZLE_G, GL_TEXTURE_SWIZZLE_B, GL_TEXTURE_SWIZZLE_A})
            glTexParameteri(GL_TEXTURE_2D, channel, GL_RED);
    if (_bitmap.pixels.size() < sizeOf(_format, _width, _height))
        return Log::error("GPU texture: the pixels of ", _width, "x", _height, " are missing");
    glTexStorage2D(GL_TEXTURE_2D, 1, formatOf(_format).internal, _width, _height);
    // In stripes, since a driver may let no other thread draw meanwhile. PVRTC cannot be cut into rows.
    const int stripe = isPvrtc(_format) ? _height : 64;
    for (int row = 0; row < _height; row += stripe) uploadRows(row, std::min(stripe, _height - row));
    if (const GLenum error = glGetError()) Log::error("GPU texture: the GPU refuses ", _width, "x", _height, " pixels, error ", error);
    // Frees main memory, as `_reload` can supply the pixels again. Otherwise they stay for
    // update() and for the upload after a loss.
    if (_reload) _bitmap = {};
}

bool GpuFormats::knows(PixelFormat format)
{
    if (format <= PixelFormat::ALPHA) return true;
    // Returns at once unless the mask is exactly AWAITED. If nobody has awaited or found the
    // formats, the mask is 0 and block formats count as unknown.
    knownFormats.wait(AWAITED);
    return knownFormats >> int(format) & 1;
}

GpuFormats::Awaited::Awaited()
{
    knownFormats = AWAITED;
}

GpuFormats::Awaited::~Awaited()
{
    unsigned still = AWAITED; // if it is still awaited, no window has opened: nothing will be drawn, and any format will do
    // Replaces the mask only if find() has not run, so its result is never overwritten. The new
    // value has all bits but that of RGBA, hence differs from AWAITED and releases the waiting
    // threads.
    if (knownFormats.compare_exchange_strong(still, ~AWAITED)) knownFormats.notify_all();
}

void GpuFormats::find()
{
    // Needs a current context; without one the string may be null, and only the ETC2 formats are
    // then reported.
    const char* all = reinterpret_cast<const char*>(glGetString(GL_EXTENSIONS));
    const std::string_view extensions = all ? all : "";
    const auto bit = [](PixelFormat p) { return 1u << int(p); };
    unsigned known = bit(PixelFormat::ETC2) | bit(PixelFormat::ETC2_ALPHA); // part of OpenGL ES 3
    if (extensions.find("texture_compression_s3tc") != extensions.npos) known |= bit(PixelFormat::DXT1) | bit(PixelFormat::DXT5);
    if (extensions.find("IMG_texture_compression_pvrtc") != extensions.npos)
        known |= bit(PixelFormat::PVRTC) | bit(PixelFormat::PVRTC_ALPHA);
    // Never equal to AWAITED, as the ETC2 bits are always in it, so waiting threads do go on.
    knownFormats = known;
    knownFormats.notify_all();
}

}
