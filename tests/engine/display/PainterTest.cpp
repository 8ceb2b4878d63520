/*
 * Builds small scenes on an off-screen stage, draws them and compares single pixels of the frame
 * with colours worked out by hand. Most tests follow the same path: make objects, take a frame
 * with bitmap(), then ask at() for a colour or drawn() for the rectangle that was painted. Some
 * also check the number of batches, since objects are meant to share draw calls. The later ones
 * follow textures through uploads by other threads, the loss of the GPU and the cutting of
 * atlases. What the GPU knows about formats is shared by the whole program, so the test that
 * changes it has to restore it.
 */
#include "engine/OffscreenStage.h"

#include "engine/base/Log.h"
#include "engine/display/Atlas.h"
#include "engine/display/GpuTexture.h"
#include "engine/display/Image.h"
#include "engine/display/UploadContext.h"
#include "engine/looks.h"

#include <GLES3/gl3.h>
#include <future>
#include <thread>

using namespace engine;

using PainterTest = OffscreenStage;

static constexpr Colour RED = 0xff0000, GREEN = 0x00ff00, BLUE = 0x0000ff, WHITE = 0xffffff;

// Four squares: red, green / blue, white. Large enough that pixels away from their borders show the plain colour.
static Bitmap fourColours(int size = 64)
{
    Bitmap b{size, size, {}};
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const bool right = x >= size / 2, low = y >= size / 2;
            // The expression right == low is true at the top left and the bottom right, which
            // gives red its two squares: alone in one, together with green and blue as white in
            // the other.
            for (const bool on : {right == low, right, low, true}) b.pixels.push_back(on ? 255 : 0);
        }
    return b;
}

TEST_F(PainterTest, DrawsInOrderWithOpacityInOneBatch)
{
    stage.make<Quad>(100.f, 100.f, RED);
    Container* faint = stage.make<Container>();
    faint->setAlpha(0.5f);
    faint->make<Quad>(50.f, 100.f, BLUE);
    Image* image = stage.make<Image>(Texture::from(fourColours()));
    image->setSize(200, 200);
    image->move(400, 200);
    const Bitmap b = bitmap();
    EXPECT_EQ(at(b, 75, 50), RED);
    // Half of the blue lies over half of the red: 127 of red remain and 128 of blue are added. The
    // opacity is set on the container, so this also shows that children inherit it.
    EXPECT_EQ(at(b, 25, 50), 0x7f0080u);
    EXPECT_EQ(at(b, 410, 210), RED);
    EXPECT_EQ(at(b, 590, 210), GREEN);
    EXPECT_EQ(at(b, 410, 390), BLUE);
    EXPECT_EQ(at(b, 590, 390), WHITE);
    // A quad 100 wide covers the pixels 0 to 99, so pixel 100 is already background.
    EXPECT_EQ(at(b, 100, 50), 0u);
    // Plain quads and a textured image share one draw call, even with a change of opacity between
    // them.
    EXPECT_EQ(window.painter().batches(), 1u);
    // Asks for the size of the vertex buffer that is still bound after a frame.
    const auto sent = [] {
        GLint bytes = 0;
        glGetBufferParameteriv(GL_ARRAY_BUFFER, GL_BUFFER_SIZE, &bytes);
        return bytes;
    };
    const GLint first = sent();
    bitmap();
    EXPECT_EQ(sent(), first); // the vertices of the last frame are not uploaded again
}

TEST_F(PainterTest, TenTexturesTakeThreeBatches)
{
    for (int i = 0; i < 10; ++i) {
        Bitmap b{1, 1, {uint8_t(20 * i + 20), 0, 0, 255}};
        Image* image = stage.make<Image>(Texture::from(std::move(b)));
        image->setSize(10, 10);
        image->setX(float(i * 10));
    }
    const Bitmap b = bitmap();
    for (int i = 0; i < 10; ++i) EXPECT_EQ(at(b, i * 10 + 5, 5), Colour(20 * i + 20) << 16) << i;
    // Three batches for ten textures fit four textures to a batch: 4 + 4 + 2.
    EXPECT_EQ(window.painter().batches(), 3u);
}

TEST_F(PainterTest, ThousandsOfObjectsAreAllDrawn)
{
    // A grid of 100 columns and 30 rows with a step of 12, so gaps of 2 pixels separate the quads.
    // The last one begins at 1188, 348 and is still on the stage.
    for (int i = 0; i < 3000; ++i) stage.make<Quad>(10.f, 10.f)->move(float(i % 100 * 12), float(i / 100 * 12));
    const Bitmap b = bitmap();
    for (int i = 0; i < 3000; ++i) ASSERT_EQ(at(b, i % 100 * 12 + 5, i / 100 * 12 + 5), WHITE) << i;
}

TEST_F(PainterTest, StretchedAndShrunkTexturesAreSmoothWithinTheirEdges)
{
    // Black beside white makes smoothing visible: halfway between the two pixels the stretched
    // image must be grey, and shrunk to one pixel it must be their average. Masking the low bits
    // accepts 0x80 to 0x8f.
    const Bitmap blackWhite{2, 1, {0, 0, 0, 255, 255, 255, 255, 255}};
    stage.make<Image>(Texture::from(blackWhite))->setSize(200, 100);
    Image* corners = stage.make<Image>(Texture::from(fourColours(2)));
    corners->setSize(200, 100);
    corners->setX(200);
    Image* shrunk = stage.make<Image>(Texture::from(blackWhite));
    shrunk->setSize(1, 1);
    shrunk->setX(500);
    const Bitmap b = bitmap();
    EXPECT_EQ(at(b, 100, 50) & 0xf0f0f0, 0x808080u);
    EXPECT_EQ(at(b, 500, 0) & 0xf0f0f0, 0x808080u);
    // Smooth filtering mixes neighbouring pixels. If the texture repeated itself, the outermost
    // points would mix with the opposite side and the corners would not be plain.
    EXPECT_EQ(at(b, 201, 1), RED); // and nothing of the opposite side
    EXPECT_EQ(at(b, 398, 1), GREEN);
    EXPECT_EQ(at(b, 201, 98), BLUE);
    EXPECT_EQ(at(b, 398, 98), WHITE);
}

TEST_F(PainterTest, BackgroundsStandAlone)
{
    const TexturePtr red = Texture::from(Bitmap{4, 4, {0xf8, 0, 0, 2, 0, 0, 0, 0}, PixelFormat::ETC2}); // shows as 0xff0202
    stage.make<Quad>(1280.f, 720.f, BLUE);
    Image* ground = stage.make<Image>(red);
    ground->setSize(1280, 720);
    Image* small = stage.make<Image>(red); // joins the batch of the ground, since it has the same texture
    small->setSize(10, 10);
    stage.make<Quad>(10.f, 10.f, GREEN)->move(20, 0);
    Quad* faint = stage.make<Quad>(10.f, 10.f, BLUE);
    faint->move(40, 0);
    faint->setAlpha(0.5f);
    const Bitmap b = bitmap();
    EXPECT_EQ(at(b, 600, 300), 0xff0202u);
    EXPECT_EQ(at(b, 25, 5), GREEN);
    EXPECT_EQ(at(b, 45, 5) & 0xf000f0, 0x700080u);
    // The blue quad, the ground together with the small image, and the last two quads. The ground
    // lies between plain quads, so these cannot be merged without changing the order of drawing.
    EXPECT_EQ(window.painter().batches(), 3u);
    ground->setAlpha(0.5f); // is blended like everything else
    // At half opacity the blue quad beneath must show through. A ground still drawn without
    // blending would leave plain red here.
    EXPECT_EQ(at(bitmap(), 600, 300) & 0xf000f0, 0x800080u);
}

TEST_F(PainterTest, ClipsCutUprightAndTurnedObjects)
{
    Container* clipped = stage.make<Container>();
    clipped->move(100, 100);
    // The clip is given in the container's own coordinates and covers 100 to 199 on the stage in
    // both directions.
    clipped->setClip(Rect{0, 0, 100, 100});
    Image* upright = clipped->make<Image>(Texture::from(fourColours()));
    upright->setSize(160, 80); // green and white begin at 80
    Image* left = clipped->make<Image>(Texture::from(fourColours()));
    left->setSize(160, 40);
    // On the stage this image reaches from 0 to 159, with its middle at 80. Only its right half is
    // within the clip, so green and white are seen at the left border and red and blue are not.
    left->move(-100, 30);
    Quad* turned = clipped->make<Quad>(100.f, 100.f, RED);
    turned->move(50, 120);
    turned->setPivot(50, 50);
    // Turned by 45 degrees around 150, 220, the quad has its upper corner near 149, so it enters
    // the clip from below and is cut at 200.
    turned->setRotation(0.785398f);
    Container* inner = clipped->make<Container>();
    // Clips within clips intersect: this one covers 190 to 289 on the stage, of which the outer
    // clip leaves 190 to 199.
    inner->setClip(Rect{90, 90, 100, 100});
    inner->make<Quad>(200.f, 200.f, BLUE);
    Container* outside = clipped->make<Container>();
    // This clip begins at 400 on the stage and has nothing in common with the outer one. The empty
    // intersection must hide the quad, not count as having no clip.
    outside->setClip(Rect{300, 0, 100, 100});
    outside->make<Quad>(500.f, 500.f, GREEN);
    for (const float x : {600.f, 800.f}) { // two in a row, each with a clip of its own
        Container* box = stage.make<Container>();
        box->move(x, 100);
        box->setClip(Rect{0, 0, 100, 100});
        box->make<Quad>(100.f, 100.f, RED)->setRotation(0.1f);
    }
    stage.make<Quad>(10.f, 10.f, WHITE); // after a clip, the whole stage is drawn on again
    const Bitmap b = bitmap();
    for (const int x : {650, 850}) EXPECT_EQ(at(b, x, 190), RED);
    // Below x = 850 the turned quad reaches to about y = 205, so at 202 only the clip keeps the
    // stage empty.
    EXPECT_EQ(at(b, 850, 202), 0u);
    EXPECT_EQ(at(b, 110, 110), RED);
    EXPECT_EQ(at(b, 170, 110), RED); // the image is cut, not squeezed
    EXPECT_EQ(at(b, 190, 110), GREEN);
    EXPECT_EQ(at(b, 110, 140), GREEN);
    EXPECT_EQ(at(b, 110, 160), WHITE);
    EXPECT_EQ(at(b, 205, 110), 0u);
    EXPECT_EQ(at(b, 150, 195), RED);
    EXPECT_EQ(at(b, 150, 205), 0u);
    EXPECT_EQ(at(b, 195, 195), BLUE);
    EXPECT_EQ(at(b, 205, 205), 0u);
    EXPECT_EQ(at(b, 420, 120), 0u);
    EXPECT_EQ(at(b, 5, 5), WHITE);
}

TEST_F(PainterTest, AClipChangesNothingWithinItself)
{
    Container* list = stage.make<Container>();
    list->move(200, 100);
    Container* card = list->make<Container>();
    // Half of the image's size of 192 by 128, so the card turns around its middle.
    card->setPivot(96, 64);
    card->move(196, 164);
    Image* image = card->make<Image>(Texture::from(fourColours()));
    image->setScaleX(3);
    image->setScaleY(2);
    // Compares a clipped frame with an unclipped one: within the clip the pixels must match,
    // outside they must be black. The clip is given in coordinates of the stage.
    const auto expectOnly = [this](const Bitmap& whole, const Rect& clip) {
        const Bitmap cut = bitmap("cut");
        int most = 0; // by which a colour differs
        for (int y = 100; y < 500; ++y)
            for (int x = 200; x < 600; ++x)
                for (const int shift : {16, 8, 0}) {
                    // The middle of a pixel decides whether it belongs to the clip, hence the half
                    // added to both coordinates.
                    const Colour wanted = clip.contains({float(x) + .5f, float(y) + .5f}) ? at(whole, x, y) : 0;
                    // Cutting a turned image creates new corners whose values are calculated, so
                    // small rounding differences are allowed.
                    most = std::max(most, std::abs(int(wanted >> shift & 255) - int(at(cut, x, y) >> shift & 255)));
                }
        EXPECT_LE(most, 3) << clip.x << ',' << clip.y << ' ' << clip.width << 'x' << clip.height;
    };
    for (const float rotation : {0.f, 0.5f}) {
        card->setRotation3D(rotation, rotation);
        const Bitmap whole = bitmap("whole");
        // Each of the four rectangles cuts away another side: top, bottom, left and right.
        for (const Rect& clip : {Rect{0, 150, 400, 250}, Rect{0, 0, 400, 180}, Rect{150, 0, 250, 400}, Rect{0, 0, 250, 400}}) {
            list->setClip(clip);
            // The list stands at 200, 100, which has to be added to get from its coordinates to
            // those of the stage.
            expectOnly(whole, {clip.x + 200, clip.y + 100, clip.width, clip.height});
        }
        // Taken away before the card gets its own clip, and that one is removed below, because the
        // next round starts with a frame that must be unclipped.
        list->setClip({});
        // A clip on the card itself turns along with it. As it encloses the whole image, the frame
        // must look as if there were none.
        card->setClip(Rect{0, 0, 192, 128}); // all of the image
        expectOnly(whole, {0, 0, 1280, 720});
        card->setClip({});
    }
}

TEST_F(PainterTest, AnErrorWithinAClipLeavesTheNextFrameWhole)
{
    struct Faulty : Quad {
        Faulty() : Quad(10, 10) {}
        void draw(Painter&, const Look&) override
        {
            // The first call sets the flag and throws; later calls see the flag and draw nothing,
            // so the second frame is complete.
            if (!std::exchange(failed, true)) throw std::runtime_error("no face");
        }
        bool failed = false;
    };
    Container* list = stage.make<Container>();
    list->setClip(Rect{0, 0, 50, 50});
    list->make<Faulty>();
    stage.make<Quad>(100.f, 100.f);
    CapturedLog log;
    // The exception is thrown while the clip of the list is in force. It must not leave draw(),
    // only appear in the log.
    window.draw();
    EXPECT_TRUE(log.has("no face"));
    // If the clip of 50 by 50 had survived the error, the quad would be cut to that size here.
    EXPECT_EQ(drawn(bitmap()), (Rect{0, 0, 100, 100}));
}

TEST_F(PainterTest, FillsScreensOfAnyShape)
{
    Container* clipped = stage.make<Container>();
    clipped->move(200, 100);
    clipped->setClip(Rect{0, 0, 200, 400});
    Quad* turned = clipped->make<Quad>(600.f, 600.f, RED); // sticks out on all sides
    turned->setPivot(300, 300);
    // Turned around the middle of the clip, the quad covers a circle with a radius of 300. The
    // corners of the clip are only about 224 away, so the clip is filled completely.
    turned->move(100, 200);
    turned->setRotation(0.785398f);
    const SmallerScreen screen(640, 540);
    // The stage of 1280 by 720 is squeezed to 640 by 540, so x counts half and y three quarters:
    // 200, 100, 200, 400 becomes 100, 75, 100, 300.
    EXPECT_EQ(drawn(bitmap()), (Rect{100, 75, 100, 300}));
    EXPECT_EQ(window.painter().pixelsPerPoint(), (Point{0.5f, 0.75f})); // or texts are blurred
    Quad* gone = stage.add(std::make_unique<Quad>(10.f, 10.f), 0);
    bitmap("before");
    gone->removeFromParent();
    EXPECT_EQ(drawn(bitmap("after")), (Rect{100, 75, 100, 300})); // nothing stays of the last frame
}

// Nine fields, whose colours count the columns in red and the rows in green.
TEST_F(PainterTest, OnlyTheMiddleOfANineSliceStretches)
{
    Bitmap fields{30, 20, {}};
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 30; ++x) {
            // The columns are 10, 6 and 14 pixels wide and the rows 4, 8 and 8 high. No two outer
            // fields opposite each other are equal, so a mix-up of sides would show.
            const int column = 1 + (x >= 10) + (x >= 16), row = 1 + (y >= 4) + (y >= 12);
            fields.pixels.insert(fields.pixels.end(), {uint8_t(column * 60), uint8_t(row * 60), 0, 255});
        }
    NineSlice* frame = stage.make<NineSlice>(Texture::from(std::move(fields)), Rect{10, 4, 6, 8});
    NineSlice* thirds = stage.make<NineSlice>(frame->texture()); // its middle third begins with the second column
    thirds->setSize(120, 60);
    thirds->setX(200);
    const Bitmap inThirds = bitmap("thirds");
    // Without a rectangle the image is cut at 10 and 20. The 10 pixels between stretch over 100
    // points from 210 on, so 255 shows pixel 14 of the second column and 285 shows pixel 17 of the
    // third.
    EXPECT_EQ(at(inThirds, 255, 3), 0x783c00u);
    EXPECT_EQ(at(inThirds, 285, 3), 0xb43c00u);
    const auto expectFields = [&](const std::map<int, int>& columns) { // and where they are seen
        const Bitmap b = bitmap();
        for (const auto& [column, x] : columns)
            for (const auto& [row, y] : {std::pair{1, 3}, {2, 28}, {3, 53}})
                EXPECT_EQ(at(b, x, y), Colour(column * 60 << 16 | row * 60 << 8)) << x << ' ' << y;
    };
    frame->setSize(100, 60);
    // The corners keep their widths of 10 and 14, which leaves 10 to 85 for the middle. The points
    // 9 and 87 lie just outside it, as 3 and 53 do for the rows.
    expectFields({{1, 9}, {2, 48}, {3, 87}});
    frame->setSize(12, 60); // too narrow for its corners
    // The outer columns would need 24 points and have 12, so only these two are looked for and the
    // middle is left out.
    expectFields({{1, 2}, {3, 9}});
}

TEST_F(PainterTest, RotatesInPerspective)
{
    Container* card = stage.make<Container>();
    card->setPivot(200, 100);
    card->move(640, 360);
    Image* face = card->make<Image>(Texture::from(fourColours(256)));
    face->setSize(400, 400);
    // Moves the middle of the face onto the pivot of the card, 200, 100, so that it turns around
    // its own centre.
    face->setY(-100);
    card->setRotation3D(0, 1); // one side comes nearer and the other goes farther away, so their heights differ
    const Bitmap b = bitmap();
    const auto heightAt = [&](int x) {
        int n = 0;
        for (int y = 0; y < 720; ++y) n += at(b, x, y) != 0;
        return n;
    };
    int left = 0, right = 1279;
    while (left < 1279 && !heightAt(left)) ++left;
    while (right > 0 && !heightAt(right)) --right;
    // Seen from the front, a side of 400 turned by one radian would be about 216 wide. Perspective
    // changes that a little, hence the tolerance.
    EXPECT_NEAR(right - left, 400 * std::cos(1.f), 15);
    // Three pixels inwards from either end, where the smoothed border no longer disturbs the
    // heights.
    EXPECT_GT(std::abs(heightAt(left + 3) - heightAt(right - 3)), 100);
    EXPECT_EQ(at(b, 636, 340), RED); // the middle of the image stays at the pivot
    EXPECT_EQ(at(b, 644, 380), WHITE);

    const Rect sideways = drawn(b);
    card->setRotation3D(-1, 0); // the same, from top to bottom
    const Rect upright = drawn(bitmap("upright"));
    // Turning around the other axis swaps the roles of x and y, so the distances from the middle
    // of the stage must swap as well.
    EXPECT_NEAR(upright.x - 640, sideways.y - 360, 2);
    EXPECT_NEAR(upright.y - 360, sideways.x - 640, 2);
    EXPECT_NEAR(upright.right() - 640, sideways.bottom() - 360, 2);
    EXPECT_NEAR(upright.bottom() - 360, sideways.right() - 640, 2);

    Container* cell = card->make<Container>(); // one that turns on the card
    cell->add(card->take(face));
    cell->move(-30, -20);
    // The offsets of the cell and the face add up to 0, -100, where the face was before. The
    // picture must therefore stay the same.
    face->move(30, -80);
    // Too small to be seen, but not zero, so two turns have to be combined.
    cell->setRotation3D(0, 1e-6f);
    const Rect turnedTwice = drawn(bitmap("twice"));
    EXPECT_NEAR(turnedTwice.x, upright.x, 1);
    EXPECT_NEAR(turnedTwice.y, upright.y, 1);
    EXPECT_NEAR(turnedTwice.right(), upright.right(), 1);
    EXPECT_NEAR(turnedTwice.bottom(), upright.bottom(), 1);
    card->setAlpha(0.5f);
    // Half of 255 may be rounded to 0x7f or 0x80. Adding one step of red before masking lets both
    // pass.
    EXPECT_EQ((at(bitmap("faint"), 636, 340) + 0x010000) & 0xf0ffff, 0x800000u);
}

TEST_F(PainterTest, SaturationAndTint)
{
    struct Grey : Container {
        // Changes a copy of the look and passes it on, so the children lose their colour while
        // siblings keep the original.
        void drawContent(Painter& painter, const Look& look) override
        {
            Look own = look;
            own.saturation = 0;
            Container::drawContent(painter, own);
        }
    };
    stage.make<Grey>()->make<Image>(Texture::from(fourColours()));
    Image* tinted = stage.make<Image>(Texture::from(fourColours()));
    tinted->setX(100);
    tinted->setColour(0x808080);
    NineSlice* frame = stage.make<NineSlice>(Texture::from(fourColours()));
    frame->setX(200);
    frame->setColour(0x8040c0);
    const Bitmap b = bitmap();
    // Grey follows the brightness of a colour: red counts 0.299, which gives 76 or 0x4c, and green
    // 0.587, which gives 150 or 0x96.
    EXPECT_EQ(at(b, 5, 5), 0x4c4c4cu);
    EXPECT_EQ(at(b, 60, 5), 0x969696u);
    EXPECT_EQ(at(b, 60, 60), WHITE);
    // A tint multiplies: full red times 0x80 stays 0x80, and where the image is white the tint
    // itself appears.
    EXPECT_EQ(at(b, 105, 5), 0x800000u);
    EXPECT_EQ(at(b, 205, 5), 0x800000u);
    EXPECT_EQ(at(b, 260, 60), 0x8040c0u);
    stage.add(shade(0.5f))->setSize(50, 50);
    // The shade covers the grey image with black at half opacity, so 0x4c is halved to 0x26.
    EXPECT_EQ(at(bitmap("shaded"), 5, 5), 0x262626u);
}

TEST_F(PainterTest, ShowsTheStoredPartOfATrimmedAndTurnedTexture)
{
    // Stored rotated a quarter clockwise: the top left of the whole lies at the top right of the image.
    const auto gpuTexture = std::make_shared<GpuTexture>(fourColours());
    Texture t = *Texture::from(gpuTexture);
    t.turned = true;
    // The stored 64 by 64 pixels belong at 10, 20 of a whole of 100 by 100. On the stage they fill
    // 10 to 73 and 20 to 83, and the rest must stay empty.
    t.offset = {10, 20};
    t.width = 100;
    t.height = 100;
    const TexturePtr whole = std::make_shared<Texture>(t);
    stage.make<Image>(whole);
    // This part matches the upper left quarter of the stored pixels as they are shown, so its 32
    // by 32 points are green throughout.
    stage.make<Image>(whole->part({10, 20, 32, 32}))->setX(200);
    const Bitmap b = bitmap();
    EXPECT_EQ(at(b, 5, 15), 0u);
    EXPECT_EQ(at(b, 15, 25), GREEN);
    EXPECT_EQ(at(b, 70, 25), WHITE);
    EXPECT_EQ(at(b, 15, 80), RED);
    EXPECT_EQ(at(b, 70, 80), BLUE);
    EXPECT_EQ(at(b, 80, 80), 0u);
    EXPECT_EQ(at(b, 205, 5), GREEN);
    EXPECT_EQ(at(b, 225, 25), GREEN);
    EXPECT_EQ(at(b, 235, 5), 0u);
    EXPECT_EQ(at(b, 205, 35), 0u);
}

// Atlases cut off the transparent rims of their images, and turn some of them.
TEST_F(PainterTest, PackedImagesLookLikeWholeOnes)
{
    Bitmap whole{80, 60, std::vector<uint8_t>(80 * 60 * 4)}, page{128, 64, std::vector<uint8_t>(128 * 64 * 4)};
    const auto put = [](Bitmap& b, int x, int y, Colour c) {
        for (const int i : {0, 1, 2, 3}) b.pixels[size_t(y * b.width + x) * 4 + size_t(i)] = i == 3 ? 255 : uint8_t(c >> (16 - 8 * i));
    };
    for (int y = 0; y < 20; ++y)
        for (int x = 0; x < 40; ++x) {
            const Colour c = y < 10 ? (x < 20 ? RED : GREEN) : (x < 20 ? BLUE : WHITE);
            put(whole, 10 + x, 20 + y, c);
            put(page, 70 + x, 40 + y, c);
            // The same picture turned clockwise: its row y becomes a column counted from the
            // right, so the top left pixel lands at 49, 5.
            put(page, 30 + 19 - y, 5 + x, c);
        }
    Texture trimmed = *Texture::from(std::make_shared<GpuTexture>(page));
    trimmed.region = {70, 40, 40, 20};
    trimmed.offset = {10, 20};
    trimmed.width = 80;
    trimmed.height = 60;
    Texture turned = trimmed;
    // The region is measured on the page, so its sides are swapped. Offset, width and height
    // describe the whole image and stay as they are.
    turned.region = {30, 5, 20, 40};
    turned.turned = true;
    for (const Texture& t : {*Texture::from(whole), trimmed, turned}) {
        const auto texture = std::make_shared<Texture>(t);
        Container* row = stage.make<Container>();
        // Puts the three textures 200 points apart, with the untrimmed one on top as the model for
        // the other two.
        row->setY(float(stage.count() - 1) * 200);
        Image* image = row->make<Image>();
        image->setTexture(texture);
        image->setToTextureSize();
        Image* large = row->make<Image>();
        // Here the size is set before the texture, while the first image takes its size from the
        // texture afterwards.
        large->setSize(160, 180);
        large->setX(100);
        large->setTexture(texture);
        // Begins in the transparent rim and ends within the picture, so the offset has to be taken
        // into account when the part is cut out.
        row->make<Image>(texture->part({0, 10, 40, 20}))->setX(300);
        NineSlice* frame = row->make<NineSlice>(texture, Rect{20, 20, 20, 10});
        frame->setSize(140, 110);
        frame->setX(400);
    }
    const Bitmap b = bitmap();
    // Makes sure that the model row really shows something, as three empty rows would be equal
    // too.
    EXPECT_EQ(at(b, 15, 25), RED);
    EXPECT_EQ(at(b, 45, 35), WHITE);
    for (int y = 5; y < 200; y += 10) // away from the borders of the colours
        for (int x = 5; x < 600; x += 10)
            for (const int row : {200, 400}) ASSERT_EQ(at(b, x, y + row), at(b, x, y)) << x << ',' << y << ' ' << row;
}

TEST_F(PainterTest, AnOpacityPageTakesTheTintAndItsNewParts)
{
    const auto page = std::make_shared<GpuTexture>(Bitmap{64, 64, std::vector<uint8_t>(64 * 64), PixelFormat::ALPHA});
    stage.make<Image>(Texture::from(page))->setColour(GREEN);
    EXPECT_EQ(at(bitmap("empty"), 20, 20), 0u);
    std::vector<uint8_t> upperHalf(400);
    // Only the first ten of the twenty rows are opaque, which shows whether a part lands the right
    // way up and at the right height.
    std::fill_n(upperHalf.begin(), 200, 255);
    // Three updates without a frame between them and not in order of height, so none may be lost
    // or replace another.
    for (const int y : {44, 4, 24}) page->update(10, y, 20, 20, upperHalf);
    const Bitmap b = bitmap();
    for (const int y : {4, 24, 44}) {
        EXPECT_EQ(at(b, 20, y + 5), GREEN) << y;
        EXPECT_EQ(at(b, 20, y + 15), 0u) << y;
        EXPECT_EQ(at(b, 5, y + 5), 0u) << y;
    }
    CapturedLog log;
    // 50 + 20 goes beyond the 64 pixels of the page. Such a part is refused with a line in the
    // log.
    page->update(50, 50, 20, 20, std::vector<uint8_t>(400, 255));
    EXPECT_TRUE(log.has("cannot replace"));
}

TEST_F(PainterTest, TexturesComeBackAfterTheGpuWasLost)
{
    int reloads = 0;
    const auto reload = [&] {
        ++reloads;
        return fourColours();
    };
    // This texture has no way to be read again and must come back all the same, while the one
    // beside it has to call its function.
    stage.make<Image>(Texture::from(fourColours()));
    stage.make<Image>(Texture::from(fourColours(), reload))->setX(100);
    const Bitmap before = bitmap();
    GpuTexture::gpuLost();
    EXPECT_EQ(bitmap("after").pixels, before.pixels);
    EXPECT_EQ(reloads, 1);

    stage.make<Image>(Texture::from(fourColours(), [] { return Bitmap{}; }))->setX(200); // whose file is gone by then
    // The frame sends the new texture to the GPU, so that the loss afterwards really makes its
    // function necessary.
    bitmap("fuller");
    GpuTexture::gpuLost();
    CapturedLog log;
    // The image whose pixels cannot be had again is left out, and the other two are drawn as
    // before.
    EXPECT_EQ(bitmap("without it").pixels, before.pixels);
    EXPECT_TRUE(log.has("missing"));
}

TEST_F(PainterTest, TheGpuFreesATextureWithItsLastHolder)
{
    for (const bool lost : {false, true}) { // what the GPU has lost may belong to another texture by now
        auto texture = std::make_shared<GpuTexture>(fourColours());
        const unsigned id = texture->id();
        if (lost) GpuTexture::gpuLost();
        texture.reset();
        // Normally the id is freed with the texture. After a loss it must not be deleted, and as
        // the loss is only announced here, the GPU still knows it.
        EXPECT_EQ(bool(glIsTexture(id)), lost);
    }
}

TEST_F(PainterTest, ATextureSentAheadByAnotherThreadIsDrawnWhole)
{
    Bitmap tall{4, 150, {}}; // of several stripes, the last one short
    // With four pixels a row, i / 4 is the number of the row. Red thus counts the rows, and a
    // stripe that is missing or misplaced shows at once.
    for (int i = 0; i < 4 * 150; ++i) tall.pixels.insert(tall.pixels.end(), {uint8_t(i / 4), 0, 0, 255});
    int reloads = 0;
    const TexturePtr texture = Texture::from(tall, [&] {
        ++reloads;
        return tall;
    });
    stage.make<Image>(texture);
    const auto expectWhole = [this] {
        const Bitmap b = bitmap();
        for (int y = 0; y < 150; ++y) ASSERT_EQ(at(b, 2, y), Colour(y << 16)) << y;
    };
    bool reached = false;
    std::jthread([&] {
        texture->gpuTexture->uploadAhead();
        // Shows that the thread really could use the GPU. Otherwise the frame might be right
        // merely because the drawing thread did the upload.
        UploadContext::use([&] { reached = true; });
    }).join();
    EXPECT_TRUE(reached);
    expectWhole();
    // The pixels sent ahead were enough, so the file was not read a second time.
    EXPECT_EQ(reloads, 0);

    GpuTexture::gpuLost();
    expectWhole();
    EXPECT_EQ(reloads, 1);
}

TEST_F(PainterTest, ATextureThatNeverReachedTheGpuIsReadAgain)
{
    const TexturePtr texture = Texture::from(fourColours(), [] { return fourColours(); });
    // Asks for the texture where it cannot be created. That attempt must not count as an upload,
    // so the next frame has to fetch the pixels again.
    std::jthread([&] { texture->gpuTexture->id(); }).join(); // there is no GPU for that thread
    stage.make<Image>(texture);
    EXPECT_EQ(at(bitmap(), 20, 20), RED);
}

TEST_F(PainterTest, ReadersOfImagesWaitForTheFormatsOfTheGpu)
{
    using namespace std::chrono_literals;
    std::future<bool> known;
    {
        // As long as this object exists and the formats have not been found, questions about them
        // wait.
        const GpuFormats::Awaited window;
        // Needs a thread of its own: the answer comes only after find(), which this thread calls
        // further down.
        known = std::async(std::launch::async, [] { return GpuFormats::knows(PixelFormat::ETC2); });
        bitmap(); // takes a moment
        EXPECT_EQ(known.wait_for(0s), std::future_status::timeout);
        GpuFormats::find();
        EXPECT_EQ(known.wait_for(10s), std::future_status::ready);
    }
    for (const PixelFormat any : {PixelFormat::DXT1, PixelFormat::DXT5, PixelFormat::ETC2_ALPHA}) EXPECT_TRUE(GpuFormats::knows(any));
    {
        // Once such an object ends without a call of find(), every format asked for below counts
        // as known, even PVRTC.
        const GpuFormats::Awaited window; // none opens: no image shall lack its blocks
    }
    EXPECT_TRUE(known.get());
    for (const PixelFormat any : {PixelFormat::ETC2, PixelFormat::PVRTC}) EXPECT_TRUE(GpuFormats::knows(any));
    GpuFormats::find();                                  // brings back the real formats for the other tests
    EXPECT_FALSE(GpuFormats::knows(PixelFormat::PVRTC)); // only some phones do
}

TEST_F(PainterTest, OnlyTheUsedPartOfAnAtlasGoesToTheGpu)
{
    const auto show = [this](const Bitmap& file, const Rect& used, float x) {
        Texture t;
        t.name = "used", t.region = used, t.width = used.width, t.height = used.height;
        // The function hands out the uncut file, so the cut has to be repeated after a loss. It
        // keeps its own copy, because it is called after this lambda has returned.
        const auto gpuTexture = std::make_shared<GpuTexture>(file, [file] { return file; });
        Image* image = stage.make<Image>(Atlas({"", "", {t}}, gpuTexture).texture("used"));
        image->setSize(100, 100);
        image->setX(x);
        return gpuTexture;
    };
    const auto colours = show(fourColours(), {16, 16, 30, 32}, 0);
    // Only what lies to the right and below is cut: 16 + 30 gives 46 and 16 + 32 gives 48. The
    // left and upper rims stay, so positions in the atlas remain valid.
    EXPECT_EQ((Point{float(colours->width()), float(colours->height())}), (Point{46, 48}));
    const std::vector<uint8_t> redGreenBlueGreen{0xf8, 0, 0,    2, 0, 0, 0, 0, 0, 0xf8, 0, 2, 0, 0, 0, 0,
                                                 0,    0, 0xf8, 2, 0, 0, 0, 0, 0, 0xf8, 0, 2, 0, 0, 0, 0};
    const auto blocks = show({8, 8, redGreenBlueGreen, PixelFormat::ETC2}, {0, 0, 3, 8}, 200);
    // Blocks cannot be divided, so a width of 3 is rounded up to 4. The green blocks in the right
    // half are dropped.
    EXPECT_EQ((Point{float(blocks->width()), float(blocks->height())}), (Point{4, 8}));
    GpuTexture whole({16, 8, std::vector<uint8_t>(64), PixelFormat::PVRTC}, [] { return Bitmap{}; });
    whole.cutTo(3, 3); // these blocks need sides of powers of two
    EXPECT_EQ((Point{float(whole.width()), float(whole.height())}), (Point{16, 8}));
    for (const char* when : {"first", "after a loss"}) {
        const Bitmap b = bitmap(when);
        EXPECT_EQ(at(b, 5, 5), RED) << when;
        EXPECT_EQ(at(b, 95, 5), GREEN) << when;
        EXPECT_EQ(at(b, 5, 95), BLUE) << when;
        EXPECT_EQ(at(b, 95, 95), WHITE) << when;
        // The point 295 lies at the right border of the used part, where green would show if the
        // cut or the region were off.
        for (const int x : {205, 295}) {
            EXPECT_EQ(at(b, x, 10) & 0xf0f0f0, 0xf00000u) << when; // these blocks only come near to the plain colours
            EXPECT_EQ(at(b, x, 90) & 0xf0f0f0, 0x0000f0u) << when;
        }
        // The second round draws from textures that had to be loaded and cut again.
        GpuTexture::gpuLost();
    }
}

TEST_F(PainterTest, AnUnchangedStageIsNotDrawnAgain)
{
    Container* page = stage.make<Container>();
    Quad* quad = page->make<Quad>(10.f, 10.f);
    EXPECT_TRUE(window.draw());
    EXPECT_FALSE(window.draw());
    quad->setX(5);
    EXPECT_TRUE(window.draw());
    EXPECT_FALSE(window.draw());
    // The same steps for the quad itself and for its parent, since a change beneath a hidden
    // container must not cause a frame either.
    for (DisplayObject* hidden : std::initializer_list<DisplayObject*>{quad, page}) {
        hidden->setVisible(false);
        // Hiding changes the picture and costs one frame. Moving the hidden quad costs none, and
        // showing it again has to draw it at its new place.
        EXPECT_TRUE(window.draw());
        quad->setX(quad->x() + 1); // where nobody sees it
        EXPECT_FALSE(window.draw());
        hidden->setVisible(true);
        EXPECT_TRUE(window.draw());
    }
}
