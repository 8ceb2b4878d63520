/*
 * Checks that image files survive a round trip through the writers and readers, that damaged ones
 * are refused, and that GPU blocks look right once drawn on the off-screen stage. Small makers
 * such as sample(), blocks() and jpeg() produce the input, and the tests compare what readImage()
 * and readAtf() return with it. The two readers report failure differently: readImage() logs a
 * line and returns an empty bitmap, while readAtf() throws std::runtime_error. Decoding happens in
 * helper processes, so several tests look into /proc for images still mapped, or take away the
 * means to reach those processes.
 */
#include "engine/OffscreenStage.h"
#include "engine/base/Log.h"
#include "engine/display/Atf.h"
#include "engine/display/Image.h"

#include <SDL2/SDL_image.h>
#include <dlfcn.h>
#include <random>
#include <sys/resource.h>
#include <sys/time.h>
#include <thread>

using namespace engine;

using ImageFileTest = OffscreenStage;

// The decoder's processes set this timer, which ends them. Here it runs a hundred times as fast.
extern "C" int setitimer(__itimer_which_t which, const itimerval* value, itimerval* old) noexcept
{
    // Seconds become hundredths of a second: 5 s turn into 50,000 microseconds. The empty first
    // member means that the timer fires once and does not repeat. Only whole seconds are read, and
    // they must stay below 100, since the microseconds of a timer have to be less than a million.
    const itimerval shorter{{}, {0, value->it_value.tv_sec * 10'000}};
    // RTLD_NEXT finds the definition that comes after this one in the search order, which is the
    // one of the C library. A plain call by name would end up here again without end.
    return reinterpret_cast<int (*)(__itimer_which_t, const itimerval*, itimerval*)>(dlsym(RTLD_NEXT, "setitimer"))(which, &shorter, old);
}

// Makes pixels that cycle through transparent, half and opaque, with colours already multiplied by
// their opacity. Pixel 1 has the colours 5, 3, 1 and opacity 128, which gives 2, 1, 0, 128.
// Transparent pixels are therefore zero throughout, so a round trip can be compared byte by byte.
static Bitmap sample(int width, int height)
{
    Bitmap b{width, height, {}};
    for (int i = 0; i < width * height; ++i) {
        const int alpha = std::array{0, 128, 255}[size_t(i % 3)];
        for (const int c : {i * 5, i * 3, i}) b.pixels.push_back(uint8_t((c & 255) * alpha / 255));
        b.pixels.push_back(uint8_t(alpha));
    }
    return b;
}

// An image of 8 by 8 pixels that repeats one block four times.
static Bitmap blocks(PixelFormat format, std::vector<uint8_t> block)
{
    // These formats store squares of 4 by 4 pixels, so 8 by 8 pixels need exactly four blocks,
    // whether one takes 8 bytes or 16.
    Bitmap b{8, 8, {}, format};
    for (int i = 0; i < 4; ++i) b.pixels.insert(b.pixels.end(), block.begin(), block.end());
    return b;
}

static const std::vector<uint8_t> RED_DXT5{128, 128, 0, 0, 0, 0, 0, 0, 0x00, 0xf8, 0x00, 0xf8, 0, 0, 0, 0};
static const std::vector<uint8_t> GREEN_ETC1{0x00, 0xf0 | 0x0f, 0x00, 0x00, 0, 0, 0, 0}; // both halves 0, 15, 0, steps of +2

// Passed to readAtf() in place of the question what the GPU knows, so that the ETC path is taken
// whatever machine runs the tests.
static bool onlyEtc(PixelFormat p)
{
    return p == PixelFormat::ETC2 || p == PixelFormat::ETC2_ALPHA;
}

// How many images this process and those that it has started keep mapped.
static int imagesHeld(const std::string& process = "self")
{
    int held = 0;
    std::ifstream maps("/proc/" + process + "/maps");
    for (std::string line; std::getline(maps, line);) held += line.find("memfd:image") != line.npos;
    // A process may end while it is being looked at. With the error code, a missing folder gives
    // an empty loop instead of an exception, and streams that fail to open read nothing.
    std::error_code gone;
    for (const auto& thread : std::filesystem::directory_iterator("/proc/" + process + "/task", gone)) {
        // Linux lists children under the thread that started them, so the lists of the process's
        // threads have to be added up.
        std::ifstream children(thread.path() / "children");
        for (std::string child; children >> child;) held += imagesHeld(child);
    }
    return held;
}

TEST_F(ImageFileTest, ReadsWhatItWrites)
{
    const Bitmap b = sample(32, 16);
    EXPECT_EQ(readImage(writePng(b), "png").pixels, b.pixels);
    // The iterator itself holds a descriptor open while it counts. That adds one to both counts
    // and so cancels out.
    const auto openFiles = [] { return std::distance(std::filesystem::directory_iterator("/proc/self/fd"), {}); };
    // Taken after the first read, so that descriptors which such a read leaves open for later ones
    // are not mistaken for a leak.
    const auto before = openFiles();
    for (int i = 0; i < 12; ++i) EXPECT_EQ(readImage(writeAtf(b), "atf").pixels, b.pixels);
    EXPECT_EQ(openFiles(), before);
    EXPECT_LE(imagesHeld(), 4); // each of the four decoders may still be about to let go of its last one
}

// The bitmap is taken by value because SDL wants pixels that it could write to. The surface only
// borrows them, so they have to live until it is freed.
static std::vector<uint8_t> jpeg(Bitmap bitmap)
{
    // SDL cannot enlarge memory that it writes into, so the buffer begins with the raw size and
    // some room for headers, and is cut to the written length afterwards. The position must be
    // asked for before the stream is closed.
    std::vector<uint8_t> file(bitmap.pixels.size() + 4096);
    SDL_Surface* surface =
        SDL_CreateRGBSurfaceWithFormatFrom(bitmap.pixels.data(), bitmap.width, bitmap.height, 32, bitmap.width * 4, SDL_PIXELFORMAT_RGBA32);
    SDL_RWops* to = SDL_RWFromMem(file.data(), int(file.size()));
    IMG_SaveJPG_RW(surface, to, 0, 90);
    file.resize(size_t(SDL_RWtell(to)));
    SDL_RWclose(to);
    SDL_FreeSurface(surface);
    return file;
}

TEST_F(ImageFileTest, ReadsRichPictures)
{
    Bitmap b{256, 256, {}}; // noise, and a plain colour at the right
    // Without a seed of its own the generator yields the same noise in each run, so a failure can
    // be repeated.
    std::minstd_rand random;
    for (int i = 0; i < 256 * 256; ++i) {
        for (const int plain : {200, 120, 40}) b.pixels.push_back(uint8_t(i % 256 < 192 ? random() >> 8 : unsigned(plain)));
        b.pixels.push_back(255);
    }
    EXPECT_EQ(readImage(writePng(b), "png").pixels, b.pixels);
    const std::vector<uint8_t> atf = writeAtf(b);
    for (int i = 0; i < 60; ++i) ASSERT_EQ(readImage(atf, "atf").pixels, b.pixels) << i; // longer than one image may take
    // 4096 is the longest side that is accepted, tried once as width and once as height, so that a
    // limit applied to only one of them would show.
    for (const auto& [width, height] : {std::pair{4096, 1}, {1, 4096}})
        EXPECT_FALSE(readImage(writePng({width, height, std::vector<uint8_t>(4096 * 4)}), "long").empty());
    const Bitmap photo = readImage(jpeg(b), "jpg");
    ASSERT_EQ((std::pair{photo.width, photo.height}), (std::pair{256, 256}));
    // Adding 4 and dropping the low three bits accepts values from 4 below to 3 above. For red,
    // 196 to 203 all become 200, which is 0xc8.
    EXPECT_EQ((at(photo, 230, 100) + 0x040404) & 0xf8f8f8, 0xc87828u); // nearly, as JPEG is lossy
}

TEST_F(ImageFileTest, TakesTheFirstBlocksThatTheGpuKnows)
{
    const Bitmap dxt = blocks(PixelFormat::DXT5, RED_DXT5);
    std::vector<uint8_t> eac{255, 0x1d, 0x92, 0x49, 0x24, 0x92, 0x49, 0x24}; // opaque
    // A block with opacity is 16 bytes long: 8 for the opacity come first, then 8 for the colour.
    eac.insert(eac.end(), GREEN_ETC1.begin(), GREEN_ETC1.end());
    // The same file is asked three ways: DXT5 wins although it was passed second, a filter without
    // DXT gets the ETC blocks, and a filter that refuses everything gets an exception.
    const std::vector<uint8_t> file = writeAtf(std::array{blocks(PixelFormat::ETC2_ALPHA, eac), dxt});
    EXPECT_EQ(readImage(file, "").format, PixelFormat::DXT5);
    EXPECT_EQ(readAtf(file, onlyEtc).format, PixelFormat::ETC2_ALPHA);
    EXPECT_THROW(readAtf(file, [](PixelFormat) { return false; }), std::runtime_error);

    for (const PixelFormat format : {PixelFormat::DXT1, PixelFormat::PVRTC, PixelFormat::PVRTC_ALPHA, PixelFormat::ETC2}) {
        Bitmap image = blocks(format, {1, 2, 3, 4, 5, 6, 7, 8});
        // A size of 16 by 4 needs four blocks, just as 8 by 8 does, so the 32 bytes still fit.
        // Unequal sides reveal a reader that swaps width and height.
        image.width = 16, image.height = 4;
        const Bitmap read = readAtf(writeAtf(std::array{image}), [](PixelFormat) { return true; });
        EXPECT_EQ(read.format, format);
        EXPECT_EQ((std::pair{read.width, read.height}), (std::pair{16, 4}));
        EXPECT_EQ(read.pixels, image.pixels);
    }

    stage.make<Image>(Texture::from(readImage(file, "")))->setSize(100, 100);
    Image* other = stage.make<Image>(Texture::from(readAtf(file, onlyEtc)));
    other->setSize(100, 100);
    other->setX(100);
    Image* opaque = stage.make<Image>(Texture::from(blocks(PixelFormat::DXT1, {0x00, 0xf8, 0, 0, 0, 0, 0, 0})));
    opaque->setSize(100, 100);
    opaque->setX(200);
    const Bitmap b = bitmap();
    EXPECT_EQ(at(b, 50, 50), 0x800000u); // half transparent
    // The steps of +2 lift red and blue from 0 to 2, while green is already at 255 and is capped
    // there.
    EXPECT_EQ(at(b, 150, 50), 0x02ff02u);
    EXPECT_EQ(at(b, 250, 50), 0xff0000u);
}

// Builds files by hand whose ETC data is four blocks of colour followed by four blocks of grey
// that serve as opacity. The reader has to turn the grey into the opacity half of ETC2_ALPHA
// blocks. Since the first colour is full green on black, the green seen on the stage equals the
// opacity.
TEST_F(ImageFileTest, OlderFilesKeepTheOpacityInASecondImage)
{
    const std::vector<uint8_t> RED_ETC1{0xff, 0, 0, 0, 0, 0, 0, 0}, NONE{0, 0, 0, 0, 0xff, 0xff, 0, 0},
        ALL{0xff, 0xff, 0xff, 0, 0, 0, 0, 0};
    struct Case {
        std::vector<uint8_t> opacity;             // a block of grey
        int leftTop, rightTop, leftBottom, error; // what its corners show, and how much the other format may differ
    };
    // Four bits widen by a factor of 17, so 8 becomes 0x88. Five bits widen by repeating their top
    // bits: 16 becomes 128 + 4 = 132, 13 becomes 107 and 19 becomes 156. A block of a single grey
    // has to come out exactly; the others may differ by the last number.
    for (const Case& c : std::initializer_list<Case>{
             {{0x88, 0x88, 0x88, 0xfc, 0, 0, 0, 0}, 0x88 + 47, 0x88 + 47, 0x88 + 47, 0},            // 8 of 15, each pixel 47 brighter
             {{0x4c, 0x4c, 0x4c, 0x20, 0, 0, 0, 0}, 0x44 + 5, 0xcc + 2, 0x44 + 5, 8},               // halves of their own, side by side
             {{0x4c, 0x4c, 0x4c, 0x21, 0xff, 0xff, 0xff, 0xff}, 0x44 - 17, 0x44 - 17, 0xcc - 8, 8}, // one below the other, darker
             {{0x85, 0x85, 0x85, 0x02, 0, 0, 0, 0}, 132 + 2, 107 + 2, 132 + 2, 3},                  // 16 of 31, the second half 3 less
             {{0x83, 0x83, 0x83, 0x03, 0, 0, 0, 0}, 132 + 2, 132 + 2, 156 + 2, 3},
             {{0x88, 0x88, 0x88, 0x6c, 0x00, 0x08, 0x10, 0x00}, 0x88 + 13, 0x88 + 42, 0x88 - 13, 4}}) { // pixels with steps of their own
        // The length 77 counts what follows it: 4 bytes for format, sides and number of images,
        // three lengths of 3 bytes, and 64 bytes of blocks. Sides are stored as powers of two, so
        // 3 stands for 8 pixels. The first two lengths are 0, which leaves only the ETC data.
        std::vector<uint8_t> file{'A', 'T', 'F', 0, 0, 4 + 4 * 3 - 3 + 64, 5, 3, 3, 1, 0, 0, 0, 0, 0, 0, 0, 0, 64};
        for (const std::vector<uint8_t>& block : {GREEN_ETC1, GREEN_ETC1, RED_ETC1, GREEN_ETC1, c.opacity, NONE, ALL, NONE})
            file.insert(file.end(), block.begin(), block.end());
        const Bitmap read = readAtf(file, onlyEtc);
        ASSERT_EQ(read.format, PixelFormat::ETC2_ALPHA);
        // Otherwise the image of the case before would shine through the transparent parts of this
        // one.
        stage.removeAll();
        stage.make<Image>(Texture::from(read))->setSize(88, 88); // 11 by 11 points a pixel
        const Bitmap b = bitmap();
        const auto green = [&](int x, int y) { return int(at(b, x, y) >> 8 & 255); };
        // With 11 points a pixel, 5 is the middle of pixel 0 and 38 the middle of pixel 3, the
        // opposite corners of the first block. 49 is the middle of pixel 4, where the next block
        // begins.
        EXPECT_NEAR(green(5, 5), c.leftTop, c.error);
        EXPECT_NEAR(green(38, 5), c.rightTop, c.error);
        EXPECT_NEAR(green(5, 38), c.leftBottom, c.error);
        EXPECT_EQ(at(b, 49, 5), 0u); // the other blocks
        EXPECT_EQ(at(b, 5, 49), 0xff0202u);
    }
    std::vector<uint8_t> opaque{'A', 'T', 'F', 0, 0, 4 + 4 * 3 - 3 + 8, 3, 2, 2, 1, 0, 0, 0, 0, 0, 0, 0, 0, 8};
    opaque.insert(opaque.end(), GREEN_ETC1.begin(), GREEN_ETC1.end());
    const Bitmap read = readAtf(opaque, onlyEtc);
    // Without opacity there is nothing to convert: ETC2 decoders also read ETC1 blocks, so the
    // bytes pass through unchanged.
    EXPECT_EQ(read.format, PixelFormat::ETC2);
    EXPECT_EQ(read.pixels, GREEN_ETC1);
}

static std::vector<uint8_t> contents(const std::string& path)
{
    std::ifstream in(path, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

TEST_F(ImageFileTest, ReadsOpaqueImagesInEitherOrderOfColours)
{
    std::vector<uint8_t> file = contents(TEST_DATA "/fuzz/image/opaque.atf"), expected;
    for (int i = 0; i < 16 * 16; ++i) {
        const int x = i % 16, y = i / 16;
        // Red grows to the right, green downwards and blue shrinks along both, so swapped colours
        // or axes cannot go unnoticed. The last pixel is 240, 240, 15.
        for (const int c : {16 * x, 16 * y, 255 - 8 * (x + y), 255}) expected.push_back(uint8_t(c));
    }
    for (const uint8_t order : {0x0c, 0x0d}) { // blue or red comes first when it is decoded
        file[0x2b] = order;
        EXPECT_EQ(readImage(file, "opaque").pixels, expected) << int(order);
    }
}

TEST_F(ImageFileTest, RefusesBadFilesWithOneLine)
{
    const std::vector<uint8_t> good = writeAtf(sample(16, 16)), png = writePng(sample(16, 16));
    // Returns a copy of the good file with one byte replaced, so that each such case has a single
    // reason to be refused.
    const auto with = [&](size_t at, uint8_t value) {
        std::vector<uint8_t> bad = good;
        bad[at] = value;
        return bad;
    };
    std::vector<uint8_t> wide = png, tall = png; // each claims a side of 16400 pixels
    // A PNG stores its width in bytes 16 to 19 and its height in 20 to 23, highest byte first. The
    // 16 pixels thus become 0x4010, or 16400. The checksum of the header no longer fits, yet the
    // size has to be what is reported.
    wide[18] = tall[22] = 0x40;
    // Claims 256 by 16384 pixels. The small segment in front and the doubled 0xff before the frame
    // header are both legal, so a search for the size has to step over them.
    std::vector<uint8_t> tallJpeg{0xff, 0xd8, 0xff, 0xe0, 0, 4,    0,    0, 0xff, 0xff, 0xc0, 0, 11, 8,  0x40, 0,    1,
                                  0,    1,    1,    0x11, 0, 0xff, 0xda, 0, 8,    1,    1,    0, 0,  63, 0,    0xff, 0xd9};
    std::vector<uint8_t> wideJpeg = tallJpeg;
    std::swap(wideJpeg[14], wideJpeg[16]);
    // A thousand scan headers make a file of only 10,003 bytes, which shows that the number of
    // scans is limited and not just the size of the file.
    std::vector<uint8_t> manyScans{0xff, 0xd8, 0xff};
    for (int i = 0; i < 1000; ++i) manyScans.insert(manyScans.end(), {0xff, 0xda, 0, 8, 1, 1, 0, 1, 63, 0});
    const std::pair<std::vector<uint8_t>, const char*> cases[]{
        {{}, "cannot be read"},
        {{'A', 'T', 'F'}, "cut off"},
        {{good.begin(), good.end() - 20}, "cut off"},
        {{png.begin(), png.begin() + 60}, "cannot be read"},
        {wide, "too large"},
        {tall, "too large"},
        {wideJpeg, "too large"},
        {tallJpeg, "too large"},
        {manyScans, "too many scans"},
        {with(12, 2), "format 2"},
        {with(12, 0x81), "cube map"},
        {with(13, 13), "too large"},
        {with(14, 13), "too large"},
        {with(13, 12), "another size"}, // the largest side
        {with(13, 5), "another size"},
        {with(15, 0), "no image"},
        {with(16, 200), "cut off"},
        {contents(TEST_DATA "/fuzz/image/wild.atf"), "broken JPEG XR"}, // the library itself would crash on it
    };
    for (const auto& [file, why] : cases) {
        // A new log for each file, so that the count of lines below covers that file alone.
        CapturedLog log;
        EXPECT_TRUE(readImage(file, "some/file").empty()) << why;
        EXPECT_TRUE(log.has("some/file")) << why;
        EXPECT_TRUE(log.has(why)) << log.lines();
        EXPECT_EQ(std::count(log.lines().begin(), log.lines().end(), '\n'), 1) << log.lines();
    }
}

TEST_F(ImageFileTest, ManyThreadsDecodeWhileDamagedFilesCrashTheDecoder)
{
    const Bitmap b = sample(64, 64);
    const std::vector<uint8_t> good = writeAtf(b), wild = contents(TEST_DATA "/fuzz/image/wild.atf");
    std::atomic<int> right = 0, refused = 0;
    {
        // The threads join at the end of this block, before the counters are compared. The
        // counters are atomic because eight threads add to them, ten rounds each, which gives 80
        // of either kind.
        std::vector<std::jthread> threads;
        for (int i = 0; i < 8; ++i)
            threads.emplace_back([&] {
                for (int round = 0; round < 10; ++round) {
                    right += readAtf(good).pixels == b.pixels;
                    try {
                        readAtf(wild);
                    } catch (const std::runtime_error& e) {
                        refused += e.what() == std::string_view("broken JPEG XR");
                    }
                }
            });
    }
    EXPECT_EQ(right, 80);
    EXPECT_EQ(refused, 80);
}

// How many images the decoder's processes still have in their memory. They form a session of their own, led by a child of this process.
static int imagesKept()
{
    struct Process {
        int id, parent, session;
    };
    std::vector<Process> all;
    int leader = 0;
    for (const auto& entry : std::filesystem::directory_iterator("/proc")) {
        std::ifstream file(entry.path() / "stat");
        std::string name, state, group;
        Process p{};
        if (!(file >> p.id >> name >> state >> p.parent >> group >> p.session)) continue;
        // A session has the id of the process that founded it, so a child whose session equals its
        // own id is the leader. The whole list has to be read first, as members of the session may
        // appear before their leader.
        if (p.parent == getpid() && p.session == p.id) leader = p.id;
        all.push_back(p);
    }
    EXPECT_TRUE(leader);
    int kept = 0;
    for (const Process& p : all) {
        std::ifstream maps(text("/proc/", p.id, "/maps"));
        if (p.session == leader)
            for (std::string line; std::getline(maps, line);) kept += line.find("memfd:image") != line.npos;
    }
    return kept;
}

TEST_F(ImageFileTest, TheDecoderKeepsNoImageInMemory)
{
    const std::vector<uint8_t> file = writeAtf(sample(16, 16));
    for (int i = 0; i < 10; ++i) EXPECT_FALSE(readAtf(file).empty());
    EXPECT_EQ(imagesKept(), 0);
}

TEST_F(ImageFileTest, DecodesByItselfWhereNoProcessCanBeAsked)
{
    const Bitmap b = sample(16, 16);
    const std::vector<uint8_t> good = writeAtf(b);
    rlimit files;
    getrlimit(RLIMIT_NOFILE, &files);
    // Only the soft limit drops to 0, since a process without privileges could not raise the hard
    // limit again. Descriptors that are already open keep working, but no new one can be made, so
    // the image has to be decoded without a helper.
    const rlimit none{0, files.rlim_max};
    setrlimit(RLIMIT_NOFILE, &none);
    const Bitmap read = readImage(good, "atf");
    // Restored before the comparison, because reporting a failure and the tests that follow may
    // need to open files.
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_EQ(read.pixels, b.pixels);
}
