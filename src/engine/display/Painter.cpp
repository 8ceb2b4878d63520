/*
 * Gathers rectangles as quads of four vertices and hands a whole frame of them to OpenGL ES at
 * once. Between begin() and end(), image() and fill() work out where a rectangle lies and which
 * texels it shows; quad() clips it against the top of the clip stack, lets slot() choose a batch
 * and appends the vertices. end() uploads the vertices and makes one draw call for each batch, in
 * order. Colours stay multiplied by their opacity up to the blending.
 */
#include "engine/display/Painter.h"

#include "engine/base/Log.h"
#include "engine/display/GpuTexture.h"
#include "engine/display/Stage.h"

#include <GLES3/gl3.h>

namespace engine
{

namespace
{

struct Vertex {
    // x and y still wait for the division by w, which is 1 without perspective. The last four
    // bytes are read as one attribute, so they must stay together and in this order.
    float x, y, w, u, v;
    uint32_t colour;                            // red first, multiplied by the opacity
    uint8_t slot, saturation, straight, unused; // straight: 255 if the texture's colours are not yet multiplied by its opacity
};

// The texture coordinates of a rectangle, 0 to 1: its top left corner, and its top and left edges as vectors.
struct TexCoords {
    Point from, right, down;
};

// Textures in a batch. More would save few batches, and a software renderer pays for every slot at each pixel.
constexpr size_t SLOTS = 4;

// Quads that are drawn with one call.
struct Batch {
    size_t first; // index of its first quad
    std::array<std::shared_ptr<GpuTexture>, SLOTS> textures{};
    size_t used = 0;
    bool toned = false;  // a quad needs the TONED shader
    bool wide = false;   // has a quad that fills much of the stage, so it takes no second texture: that would slow down every pixel
    bool opaque = false; // drawn without blending, and so several times as fast
    std::optional<Rect> scissor;
};

}

// Maps stage points to the range -1 to 1 and turns y round, as OpenGL counts upwards: with w = 1,
// x = 0 becomes -1 and x = STAGE.x becomes 2 - 1 = 1. place.z is w, which the GPU divides by
// afterwards. A slot of 3 arrives as 3/255 and may come back just short of 3, hence the 0.5.
static constexpr const char* VERTEX_SHADER = R"(
layout(location = 0) in vec3 place;
layout(location = 1) in vec2 at;
layout(location = 2) in vec4 colour;
layout(location = 3) in vec4 extra;
out vec2 vAt;
flat out lowp vec4 vColour;
flat out lowp int vSlot;
flat out lowp vec2 vTone;
void main()
{
    vec2 middle = STAGE / 2.0;
    gl_Position = vec4(place.x / middle.x - place.z, place.z - place.y / middle.y, 0, place.z);
    vAt = at;
    vColour = colour;
    vSlot = int(extra.x * 255.0 + 0.5);
    vTone = extra.yz;
})";

// The switch is needed because GLSL ES 3.00 takes only constant indices into an array of samplers.
// TONED multiplies straight colours by their opacity, then mixes them with their grey; the weights
// add up to 1, so a grey pixel keeps its brightness. Quads with saturation 1 and straight 0 pass
// through it unchanged, so they can share a batch with toned ones.
static constexpr const char* FRAGMENT_SHADER = R"(
precision mediump float;
uniform sampler2D textures[SLOTS];
in highp vec2 vAt;
flat in lowp vec4 vColour;
flat in lowp int vSlot;
flat in lowp vec2 vTone;
out lowp vec4 result;
lowp vec4 texel()
{
#if SLOTS > 1
    switch (vSlot) {
    case 1: return texture(textures[1], vAt);
#if SLOTS > 2
    case 2: return texture(textures[2], vAt);
    case 3: return texture(textures[3], vAt);
#endif
    }
#endif
    return texture(textures[0], vAt);
}
void main()
{
    vec4 c = texel();
#ifdef TONED
    c.rgb *= mix(1.0, c.a, vTone.y);
    c.rgb = mix(vec3(dot(c.rgb, vec3(0.299, 0.587, 0.114))), c.rgb, vTone.x);
#endif
    result = c * vColour;
})";

struct Painter::Inner {
    std::vector<Vertex> vertices;
    size_t quads = 0;
    std::vector<Batch> batches;
    std::vector<Rect> clips;
    std::shared_ptr<GpuTexture> white;
    unsigned vertexBuffer = 0, indexBuffer = 0, array = 0;
    size_t indexedQuads = 0; // for which the index buffer has entries
    std::map<std::pair<size_t, bool>, unsigned> programs;
    int width = 0, height = 0;
    size_t drawnBatches = 0;
    const unsigned gpuGeneration = GpuTexture::gpuGeneration();

    unsigned program(size_t slots, bool toned);
    void index(size_t quads);
    int slot(const std::shared_ptr<GpuTexture>& texture, const std::optional<Rect>& scissor, bool wide);
    void quad(const Look& look, const Rect& at, TexCoords texCoords, const std::shared_ptr<GpuTexture>& texture);
    void draw(const Batch& batch, size_t end);
};

static unsigned compiled(GLenum kind, std::string defines, const char* code)
{
    const std::string source = "#version 300 es\n" + defines + code;
    const char* text = source.c_str();
    const unsigned shader = glCreateShader(kind);
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    return shader;
}

unsigned Painter::Inner::program(size_t slots, bool toned)
{
    // A new key gets 0, which is never a program's name, so 0 means not built yet. A program that
    // fails to link keeps its name, so the error is logged once.
    unsigned& p = programs[{slots, toned}];
    if (p) return p;
    p = glCreateProgram();
    const std::string defines =
        text("#define SLOTS ", slots, "\n#define STAGE vec2(", Stage::WIDTH, ", ", Stage::HEIGHT, toned ? ")\n#define TONED\n" : ")\n");
    for (const unsigned shader :
         {compiled(GL_VERTEX_SHADER, defines, VERTEX_SHADER), compiled(GL_FRAGMENT_SHADER, defines, FRAGMENT_SHADER)}) {
        glAttachShader(p, shader);
        glDeleteShader(shader);
    }
    glLinkProgram(p);
    GLint linked = 0;
    glGetProgramiv(p, GL_LINK_STATUS, &linked);
    if (!linked) {
        char why[500] = "";
        glGetProgramInfoLog(p, sizeof why, nullptr, why);
        Log::error("painter: the GPU refuses the shader: ", why);
    }
    glUseProgram(p);
    const std::array<GLint, SLOTS> units{0, 1, 2, 3};
    glUniform1iv(glGetUniformLocation(p, "textures"), GLsizei(slots), units.data());
    return p;
}

// The indices do not depend on the frame, so the buffer only grows, at least doubling: 1500 wanted
// with 1024 present gives 2048. Corners come as top left, top right, bottom left, bottom right;
// the second quad becomes the triangles 4 5 6 and 6 5 7. The vertex array must be bound, as it
// holds the index buffer's binding.
void Painter::Inner::index(size_t wanted)
{
    if (wanted <= indexedQuads) return;
    indexedQuads = std::max(wanted, std::max(indexedQuads * 2, size_t(1024)));
    std::vector<uint32_t> indices;
    indices.reserve(indexedQuads * 6);
    for (uint32_t v = 0; v < indexedQuads * 4; v += 4) indices.insert(indices.end(), {v, v + 1, v + 2, v + 2, v + 1, v + 3});
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(indices.size() * sizeof(uint32_t)), indices.data(), GL_STATIC_DRAW);
}

Painter::Painter() : _inner(std::make_unique<Inner>())
{
    Inner& in = *_inner;
    GpuFormats::find();
    in.white = std::make_shared<GpuTexture>(Bitmap{1, 1, {255, 255, 255, 255}});
    glGenVertexArrays(1, &in.array);
    // The array remembers the index buffer, and for each attribute the vertex buffer bound at the
    // time of glVertexAttribPointer. So the array is bound first and the attributes come last.
    glBindVertexArray(in.array);
    glGenBuffers(1, &in.vertexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, in.vertexBuffer);
    glGenBuffers(1, &in.indexBuffer);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, in.indexBuffer);
    const auto field = [](unsigned place, int count, GLenum type, size_t offset) {
        const bool normalised = type == GL_UNSIGNED_BYTE; // the shader gets 0 to 1 for 0 to 255
        glEnableVertexAttribArray(place);
        glVertexAttribPointer(place, count, type, normalised, sizeof(Vertex), reinterpret_cast<const void*>(offset));
    };
    field(0, 3, GL_FLOAT, offsetof(Vertex, x));
    field(1, 2, GL_FLOAT, offsetof(Vertex, u));
    field(2, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, colour));
    field(3, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, slot)); // with saturation, straight and unused
}

Painter::~Painter()
{
    // In another generation the same numbers may name somebody else's objects, so they are not
    // deleted then.
    if (_inner->gpuGeneration != GpuTexture::gpuGeneration()) return;
    for (const auto& [key, program] : _inner->programs) glDeleteProgram(program);
    glDeleteBuffers(1, &_inner->vertexBuffer);
    glDeleteBuffers(1, &_inner->indexBuffer);
    glDeleteVertexArrays(1, &_inner->array);
}

size_t Painter::batches() const
{
    return _inner->drawnBatches;
}

void Painter::begin(int width, int height)
{
    _inner->width = width;
    _inner->height = height;
    _pixelsPerPoint = {float(width) / Stage::WIDTH, float(height) / Stage::HEIGHT};
    _inner->quads = 0;
    _inner->batches.clear();
    _inner->clips.clear();
}

void Painter::end()
{
    Inner& in = *_inner;
    glBindVertexArray(in.array);
    glBindBuffer(GL_ARRAY_BUFFER, in.vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(in.quads * 4 * sizeof(Vertex)), in.vertices.data(), GL_STREAM_DRAW);
    in.index(in.quads);
    glViewport(0, 0, in.width, in.height);
    // glClear keeps to the scissor, and the last batch of the frame before may have left one on.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    // What is behind is weakened by 1 - opacity. Additive quads carry an opacity of 0, so they add
    // their colour without a change of blending state.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    for (size_t i = 0; i < in.batches.size(); ++i) in.draw(in.batches[i], i + 1 < in.batches.size() ? in.batches[i + 1].first : in.quads);
    in.drawnBatches = in.batches.size();
    in.batches.clear();
}

void Painter::Inner::draw(const Batch& batch, size_t end)
{
    // Rounded up to 1, 2 or 4 samplers: a batch of three textures uses the program for four and
    // leaves the last slot unread.
    glUseProgram(program(std::bit_ceil(batch.used), batch.toned));
    for (size_t i = 0; i < batch.used; ++i) {
        glActiveTexture(GLenum(GL_TEXTURE0 + i));
        glBindTexture(GL_TEXTURE_2D, batch.textures[i]->id());
    }
    if (batch.scissor) {
        // Both edges are rounded, not the width, so that neighbouring clips meet: at 1.5 pixels a
        // point, a clip from 1 to 2 covers pixels 2 to 3, and one that begins at 2 starts at pixel
        // 3. OpenGL counts rows from below, hence height - bottom.
        const float kx = float(width) / Stage::WIDTH, ky = float(height) / Stage::HEIGHT;
        const int left = int(std::lround(batch.scissor->x * kx)), right = int(std::lround(batch.scissor->right() * kx)),
                  top = int(std::lround(batch.scissor->y * ky)), bottom = int(std::lround(batch.scissor->bottom() * ky));
        glEnable(GL_SCISSOR_TEST);
        glScissor(left, height - bottom, right - left, bottom - top);
    } else {
        glDisable(GL_SCISSOR_TEST);
    }
    (batch.opaque ? glDisable : glEnable)(GL_BLEND);
    glDrawElements(GL_TRIANGLES, GLsizei((end - batch.first) * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<const void*>(batch.first * 6 * sizeof(uint32_t)));
}

// The slot of the texture in the current batch, or in a new batch if the current one cannot take it.
int Painter::Inner::slot(const std::shared_ptr<GpuTexture>& texture, const std::optional<Rect>& scissor, bool wide)
{
    // Only the last batch can take the quad: in an earlier one it would come below quads that were
    // added before it. A scissor holds for the whole batch, so it has to match.
    if (!batches.empty() && batches.back().scissor == scissor) {
        Batch& b = batches.back();
        for (size_t i = 0; i < b.used; ++i)
            if (b.textures[i] == texture) return int(i);
        if (b.used < SLOTS && !b.wide && !wide) {
            b.textures[b.used] = texture;
            return int(b.used++);
        }
    }
    Batch& b = batches.emplace_back();
    // The quad being placed is not counted yet, so quad() must call this before it raises the
    // count.
    b.first = quads;
    b.scissor = scissor;
    // Only a wide quad starts a batch as opaque, and quad() can only clear that. A batch begun by
    // a small quad is blended whatever its textures are.
    b.wide = b.opaque = wide;
    b.textures[0] = texture;
    b.used = 1;
    return 0;
}

// Puts red in the lowest byte, the first in memory on a little-endian machine. Tint 0xff8000 at
// alpha 0.5 gives red 128, green 64, blue 0 and opacity 128, so 0x80004080; if additive,
// 0x00004080. Alpha must lie from 0 to 1, or a part spills into the next byte.
static uint32_t colourOf(const Look& look)
{
    const auto part = [&](int shift) { return uint32_t(float(look.tint >> shift & 255) * look.alpha + 0.5f); };
    return part(16) | part(8) << 8 | part(0) << 16 | (look.additive ? 0 : uint32_t(look.alpha * 255 + 0.5f)) << 24;
}

using Corners = std::array<std::array<float, 3>, 4>; // x, y and w of each

static Corners corners(const Look& look, const Rect& at)
{
    const Point a = look.matrix * Point{at.x, at.y}, right{look.matrix.a * at.width, look.matrix.b * at.width},
                down{look.matrix.c * at.height, look.matrix.d * at.height}, b = a + right, c = a + down, d = b + down;
    if (look.rotation3D) return {*look.rotation3D * a, *look.rotation3D * b, *look.rotation3D * c, *look.rotation3D * d};
    return {{{a.x, a.y, 1}, {b.x, b.y, 1}, {c.x, c.y, 1}, {d.x, d.y, 1}}};
}

// The upright bounding box of the corners. Without limits if a corner lies behind the viewer.
static Rect around(const Corners& corners)
{
    float left = 1e9f, top = 1e9f, right = -1e9f, bottom = -1e9f;
    for (const auto& [x, y, w] : corners) {
        // Dividing by such a w would give a wrong box. The huge one sticks out of the clip, so the
        // quad gets a scissor.
        if (w < 0.001f) return {-1e9f, -1e9f, 2e9f, 2e9f};
        left = std::min(left, x / w);
        right = std::max(right, x / w);
        top = std::min(top, y / w);
        bottom = std::max(bottom, y / w);
    }
    return {left, top, right - left, bottom - top};
}

// Clips a rectangle: an upright one is cut here, as a scissor would need a new batch; a rotated one gets the clip as its scissor. False if
// nothing of it is left.
static bool cutToClip(const Look& look, const Rect& at, const Rect& clip, Corners& places, TexCoords& texCoords,
                      std::optional<Rect>& scissor)
{
    const Rect whole = around(places);
    if (whole.cut(clip).empty()) return false;
    const bool sticksOut = whole.x < clip.x || whole.y < clip.y || whole.right() > clip.right() || whole.bottom() > clip.bottom();
    if (!sticksOut) return true;
    if (look.rotation3D || look.matrix.b != 0 || look.matrix.c != 0) {
        scissor = clip;
        return true;
    }
    // The clip is taken back into the object's own coordinates, and the texture shrinks by the
    // same shares. If the left 25 of a width of 100 are cut, the texture starts 0.25 along its top
    // edge and keeps 0.75 of it. The start is moved first, as it needs the uncut edges.
    const Rect left = (look.matrix.inverse() * clip).cut(at);
    const Point from{(left.x - at.x) / at.width, (left.y - at.y) / at.height};
    texCoords.from = texCoords.from + texCoords.right * from.x + texCoords.down * from.y;
    texCoords.right = texCoords.right * (left.width / at.width);
    texCoords.down = texCoords.down * (left.height / at.height);
    places = corners(look, left);
    return true;
}

void Painter::Inner::quad(const Look& look, const Rect& at, TexCoords texCoords, const std::shared_ptr<GpuTexture>& texture)
{
    Corners places = corners(look, at);
    std::optional<Rect> scissor;
    if (!clips.empty() && !cutToClip(look, at, clips.back(), places, texCoords, scissor)) return;
    Vertex v{};
    // Measured after the cut, so a large upright rectangle of which little is left does not count
    // as wide.
    const Rect seen = around(places);
    v.slot = uint8_t(slot(texture, scissor, seen.width * seen.height > Stage::WIDTH * Stage::HEIGHT / 4));
    v.colour = colourOf(look);
    v.saturation = uint8_t(std::clamp(look.saturation, 0.f, 1.f) * 255 + 0.5f);
    const bool opaque = texture->format() == PixelFormat::ETC2 || texture->format() == PixelFormat::PVRTC;
    v.straight = texture->format() > PixelFormat::ALPHA && !opaque ? 255 : 0;
    batches.back().opaque &= opaque && look.alpha == 1 && !look.additive;
    if (v.saturation != 255 || v.straight) batches.back().toned = true;

    if (vertices.size() < (quads + 1) * 4) vertices.resize(std::max(size_t(1024), vertices.size() * 2));
    Vertex* out = &vertices[quads++ * 4];
    const Point uv[]{texCoords.from, texCoords.from + texCoords.right, texCoords.from + texCoords.down,
                     texCoords.from + texCoords.right + texCoords.down};
    for (size_t i = 0; i < 4; ++i) {
        v.x = places[i][0];
        v.y = places[i][1];
        v.w = places[i][2];
        v.u = uv[i].x;
        v.v = uv[i].y;
        out[i] = v;
    }
}

void Painter::image(const Look& look, const Texture& t, const Rect& at)
{
    image(look, t, at, {0, 0, t.width, t.height});
}

void Painter::image(const Look& look, const Texture& t, const Rect& at, const Rect& part)
{
    // Only what is stored is drawn; the rest of the texture is its transparent rim.
    const Rect stored{t.offset.x, t.offset.y, t.turned ? t.region.height : t.region.width, t.turned ? t.region.width : t.region.height};
    const Rect seen = part.cut(stored);
    if (seen.empty() || !t.gpuTexture) return;
    const float kx = at.width / part.width, ky = at.height / part.height;
    const Rect place{at.x + (seen.x - part.x) * kx, at.y + (seen.y - part.y) * ky, seen.width * kx, seen.height * ky};

    const float u = 1 / float(t.gpuTexture->width()), v = 1 / float(t.gpuTexture->height()), x = seen.x - stored.x, y = seen.y - stored.y;
    // A turned texture is stored rotated clockwise by a quarter: its top edge runs down the
    // region's right side and its left edge runs left. In the region {100, 50, 30, 80} lies a
    // texture 80 wide and 30 high, from (130, 50) to (100, 130) in pixels.
    const TexCoords texCoords =
        t.turned ? TexCoords{{(t.region.right() - y) * u, (t.region.y + x) * v}, {0, seen.width * v}, {-seen.height * u, 0}}
                 : TexCoords{{(t.region.x + x) * u, (t.region.y + y) * v}, {seen.width * u, 0}, {0, seen.height * v}};
    _inner->quad(look, place, texCoords, t.gpuTexture);
}

void Painter::fill(const Look& look, const Rect& at)
{
    // With zero vectors as edges, the four corners read the middle of the one white pixel, even
    // after a cut.
    if (!at.empty()) _inner->quad(look, at, {{0.5f, 0.5f}, {}, {}}, _inner->white);
}

// The clip is cut to the one around it before it is stored, so quad() needs to look at the last
// one alone. A rotated clip counts with its upright bounding box.
bool Painter::pushClip(const Look& look, const Rect& clip)
{
    const Rect outer = _inner->clips.empty() ? Rect{0, 0, Stage::WIDTH, Stage::HEIGHT} : _inner->clips.back();
    const Rect seen = around(corners(look, clip)).cut(outer);
    if (seen.empty()) return false;
    _inner->clips.push_back(seen);
    return true;
}

void Painter::popClip()
{
    _inner->clips.pop_back();
}

}
