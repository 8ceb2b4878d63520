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

    // Uploads only the upper left part of a texture that has `reload`. Texture containers have sides of powers of two, so half of the image
    // or more may be empty. Call it before the first drawing.
    void cutTo(int width, int height);

    // Replaces a rectangle of pixels, given in the texture's format. They also show in what the current frame has drawn before.
    void update(int x, int y, int width, int height, std::span<const uint8_t> pixels);

    unsigned id(); // the GPU's name for it, for the painter

    // Uploads the texture now, so that no frame waits for it. For the thread that has read the file, before others use the texture.
    void uploadAhead();

    // The GPU's memory is gone, with all that was in it: names from before are not to be used, nor deleted, any more.
    static void gpuLost();
    static unsigned gpuGeneration(); // another number after each loss

private:
    void upload();
    void uploadRows(int first, int count);
    void cutBitmap();

    Bitmap _bitmap; // empty once uploaded, if `_reload` can supply it again
    std::function<Bitmap()> _reload;
    int _width, _height;
    PixelFormat _format;
    int _fromRow = 0, _toRow = 0; // replaced since it was sent
    unsigned _id = 0, _gpu = 0;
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
