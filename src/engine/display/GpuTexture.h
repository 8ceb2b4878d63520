#pragma once
#include "engine/display/Texture.h"

namespace engine
{

// A texture object of the GPU; a `Texture` is a region of it. Uploaded when first drawn, at the latest, and freed with its last holder.
//
// The GPU may lose its memory, as phones do in the background: then `reload` supplies the pixels again. Without `reload` they stay in main
// memory too, and update() can replace parts of them.
class GpuTexture
{
public:
    explicit GpuTexture(Bitmap bitmap, std::function<Bitmap()> reload = {});
    ~GpuTexture();
    GpuTexture(const GpuTexture&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }
    PixelFormat format() const { return _format; }

    // Limits the upload of a texture that has `reload` to its upper left part; does nothing after the upload, nor for PVRTC. Texture
    // containers have sides of powers of two, so half of the image or more may be empty.
    void cutTo(int width, int height);

    // Replaces a rectangle of pixels, given in the texture's format. What the current frame has already drawn shows the new pixels, too.
    void update(int x, int y, int width, int height, std::span<const uint8_t> pixels);

    unsigned id(); // the GPU's name for it; uploads first if needed

    // Uploads the texture now, so that no frame waits for it. For the thread that has read the file, before others use the texture.
    void uploadAhead();

    // Call it when the GPU has lost its memory, or before the window's context ends: ids from before are then neither used nor deleted.
    static void gpuLost();
    static unsigned gpuGeneration(); // a number that changes with each loss

private:
    void upload();
    void uploadRows(int first, int count);
    void cutBitmap();

    Bitmap _bitmap; // empty once uploaded, if `_reload` can supply it again
    std::function<Bitmap()> _reload;
    int _width, _height;
    PixelFormat _format;
    int _changedFrom = 0, _changedTo = 0; // rows replaced since the last upload
    unsigned _id = 0, _gpuGeneration = 0;
};

size_t bytesOf(const Bitmap& bitmap); // as its size and format require; `pixels` may have fewer

// The block formats that the GPU can draw. Known once a window is open; the painter finds them.
class GpuFormats
{
public:
    static bool knows(PixelFormat format); // from any thread
    static void find();

    // While an instance lives, knows() waits for find(), so that other threads can read images before the window is open.
    struct Awaited {
        Awaited();
        ~Awaited();
    };
};

}
