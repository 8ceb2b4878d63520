/*
 * Reads and writes ATF containers. Reading moves one cursor, which checks each step against the
 * bytes left, over the header in its old or new form. Then it either decodes a JPEG XR image into
 * pixels or goes through a list of block formats and takes the first that is known. Writing puts
 * the same fields in the same order behind a new header.
 */
#include "engine/display/Atf.h"

#include "engine/base/Text.h"
#include "engine/display/Etc2.h"
#include "engine/display/ImageFile.h"
#include "engine/display/JpegXr.h"

#include <bit>
#include <stdexcept>

namespace engine
{

static constexpr std::string_view MARK = "ATF";
static constexpr int LARGEST_LOG = 12;
enum Format { JPEG_XR = 0, JPEG_XR_ALPHA = 1, BLOCKS = 3, BLOCKS_ALPHA = 5 };

namespace
{

struct Reader {
    std::span<const uint8_t> left;

    std::span<const uint8_t> take(size_t count)
    {
        if (count > left.size()) throw std::runtime_error("it is cut off");
        const auto taken = left.first(count);
        left = left.subspan(count);
        return taken;
    }
    size_t number(size_t bytes)
    {
        size_t n = 0;
        // The first byte counts most: 1, 44 gives 1 * 256 + 44 = 300.
        for (const uint8_t b : take(bytes)) n = n << 8 | b;
        return n;
    }
};

}

bool isAtf(std::span<const uint8_t> file)
{
    return file.size() >= MARK.size() && std::equal(MARK.begin(), MARK.end(), file.begin());
}

// The block formats in the container's order. ETC1 blocks are valid ETC2 too; their opacity is stored as a second ETC1 image.
static constexpr size_t ETC1 = 2;
static std::array<PixelFormat, 4> kindsOf(bool alpha)
{
    if (alpha) return {PixelFormat::DXT5, PixelFormat::PVRTC_ALPHA, PixelFormat::ETC2_ALPHA, PixelFormat::ETC2_ALPHA};
    return {PixelFormat::DXT1, PixelFormat::PVRTC, PixelFormat::ETC2, PixelFormat::ETC2};
}

static Bitmap readBlocks(Reader& in, Bitmap bitmap, bool alpha, size_t lengthBytes, bool (*knows)(PixelFormat))
{
    const auto kinds = kindsOf(alpha);
    for (size_t i = 0; i < kinds.size(); ++i) {
        // ETC2 comes last, so data that ends after the ETC1 entry is complete; if it ends sooner,
        // take() throws.
        if (in.left.empty() && i > ETC1) break; // the file is from before there was ETC2
        // The blocks are taken even if they go unused, as the next length follows them. A length
        // of 0 means that the format is absent.
        const auto data = in.take(in.number(lengthBytes));
        if (data.empty() || !knows(kinds[i])) continue;
        bitmap.format = kinds[i];
        if (data.size() != bytesOf(bitmap))
            throw std::runtime_error(text(data.size(), " bytes of blocks where ", bytesOf(bitmap), " belong"));
        if (alpha && i == ETC1)
            bitmap.pixels = joinEtc(data.first(data.size() / 2), data.subspan(data.size() / 2));
        else
            bitmap.pixels.assign(data.begin(), data.end());
        return bitmap;
    }
    throw std::runtime_error("it has no blocks for this GPU");
}

Bitmap readAtf(std::span<const uint8_t> file, bool (*knows)(PixelFormat))
{
    Reader in{file};
    in.take(MARK.size());
    // An old file has a 3 byte length right after the mark, so its byte here is the format. There
    // 0xff would mean a cube map of an unsupported format, so no readable old file is mistaken for
    // a new one.
    const bool old = in.left.size() < 4 || in.left[3] != 0xff;
    if (!old) in.take(5); // reserved, and the version
    const size_t lengthBytes = old ? 3 : 4, rest = in.number(lengthBytes);
    // take() moves `left` past the container, then the assignment sets it back to the container
    // itself, so bytes after it are ignored.
    in.left = in.take(rest); // reads no further than the container's own length

    const size_t kind = in.number(1), widthLog = in.number(1), heightLog = in.number(1), images = in.number(1), format = kind & 127;
    if (kind & 128) throw std::runtime_error("it is a cube map");
    if (format != JPEG_XR && format != JPEG_XR_ALPHA && format != BLOCKS && format != BLOCKS_ALPHA)
        throw std::runtime_error(text("its format ", format, " is not supported"));
    // The sides are stored as powers of two, so 12 allows 4096. The check also keeps the shifts
    // below in range.
    if (widthLog > LARGEST_LOG || heightLog > LARGEST_LOG) throw std::runtime_error("it is too large");
    if (!images) throw std::runtime_error("it holds no image");

    Bitmap bitmap{1 << widthLog, 1 << heightLog, {}};
    if (format == BLOCKS || format == BLOCKS_ALPHA) return readBlocks(in, std::move(bitmap), format == BLOCKS_ALPHA, lengthBytes, knows);
    const auto data = in.take(in.number(lengthBytes));
    bitmap.pixels = readJpegXr(data, bitmap.width, bitmap.height);
    premultiplyAlpha(bitmap);
    return bitmap;
}

static void append(std::vector<uint8_t>& to, size_t number)
{
    for (int shift = 24; shift >= 0; shift -= 8) to.push_back(uint8_t(number >> shift));
}

static std::vector<uint8_t> wrapped(Format format, int width, int height, std::span<const uint8_t> data)
{
    if (width <= 0 || height <= 0 || !std::has_single_bit(unsigned(width)) || !std::has_single_bit(unsigned(height)))
        throw std::invalid_argument(text("ATF: ", width, "x", height, " are no powers of two"));
    std::vector<uint8_t> file{'A', 'T', 'F', 0, 0, 0, 0xff, 3};
    // The length counts the 4 bytes of format, sides and image count as well.
    append(file, data.size() + 4);
    file.insert(file.end(), {uint8_t(format), uint8_t(std::countr_zero(unsigned(width))), uint8_t(std::countr_zero(unsigned(height))), 1});
    file.insert(file.end(), data.begin(), data.end());
    return file;
}

std::vector<uint8_t> writeAtf(const Bitmap& bitmap)
{
    const std::vector<uint8_t> image = writeJpegXr(unpremultiplied(bitmap), bitmap.width, bitmap.height);
    std::vector<uint8_t> data;
    append(data, image.size());
    data.insert(data.end(), image.begin(), image.end());
    return wrapped(JPEG_XR_ALPHA, bitmap.width, bitmap.height, data);
}

std::vector<uint8_t> writeAtf(std::span<const Bitmap> blocks)
{
    const auto withAlpha = kindsOf(true);
    // The first bitmap decides for all: opacity and size are read from it alone, so there must be
    // at least one.
    const bool alpha = std::find(withAlpha.begin(), withAlpha.end(), blocks.front().format) != withAlpha.end();
    const auto kinds = kindsOf(alpha);
    std::vector<uint8_t> data;
    for (size_t i = 0; i < kinds.size(); ++i) {
        // ETC2 fits the kinds of both last places; skipping the ETC1 one stores the blocks once.
        const auto found = std::find_if(blocks.begin(), blocks.end(), [&](const Bitmap& b) { return i != ETC1 && b.format == kinds[i]; });
        // A format that is not given still gets its length of 0, since the reader knows formats
        // only by their place.
        append(data, found == blocks.end() ? 0 : found->pixels.size());
        if (found != blocks.end()) data.insert(data.end(), found->pixels.begin(), found->pixels.end());
    }
    return wrapped(alpha ? BLOCKS_ALPHA : BLOCKS, blocks.front().width, blocks.front().height, data);
}

}
