#pragma once
#include "engine/display/Texture.h"

namespace engine
{

// One picture of the GPU's. It goes there when it is first drawn, at the latest, and leaves with its last holder.
//
// The GPU may lose it, as phones do in the background: then `reload` gives the pixels again. Without one, the picture keeps
// them in memory, and parts of it can be replaced.
class Picture
{
public:
    explicit Picture(Bitmap bitmap, std::function<Bitmap()> reload = {});
    ~Picture();
    Picture(const Picture&) = delete;

    int width() const { return _width; }
    int height() const { return _height; }
    Pixels format() const { return _format; }

    // For a picture out of a file: only its upper left part is used, so the rest of it never goes to the GPU. Files have sides of
    // powers of two, which is up to half of their memory. Call it before the first drawing.
    void cutTo(int width, int height);

    // Puts rows of pixels, in the picture's format, into it. A frame shows what the picture holds when the frame ends.
    void update(int x, int y, int width, int height, std::span<const uint8_t> pixels);

    unsigned id(); // the GPU's name for it, for the painter

    // For the thread that has read it, while nobody else has it: sends it now, so that no frame waits for that.
    void sendAhead();

    // The GPU's memory is gone, with all that was in it: names from before are not to be used, nor deleted, any more.
    static void gpuLost();
    static unsigned gpu(); // another number after each loss

private:
    void upload();
    void sendRows(int first, int count);
    void cutBitmap();

    Bitmap _bitmap; // what is still to be sent, or all of it where it is kept
    std::function<Bitmap()> _reload;
    int _width, _height;
    Pixels _format;
    int _fromRow = 0, _toRow = 0; // replaced since it was sent
    unsigned _id = 0, _gpu = 0;
};

size_t bytesOf(const Bitmap& bitmap); // that a whole one of its size and format has

// The block formats that the GPU can draw. Known once a window is open; the painter finds them.
class GpuFormats
{
public:
    static bool knows(Pixels format); // from any thread
    static void find();

    // For who reads pictures before the window is open: as long as one lives, other threads wait in knows() for find().
    struct Awaited {
        Awaited();
        ~Awaited();
    };
};

}
