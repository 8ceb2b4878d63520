#include "engine/display/JpegXr.h"

// What the library itself was built with.
#define __ANSI__
#define DISABLE_PERF_MEASUREMENT
#include <JXRGlue.h>

#include <cerrno>
#include <csignal>
#include <fcntl.h>
#include <stdexcept>
#include <sys/mman.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#ifndef __SANITIZE_ADDRESS__
#define __SANITIZE_ADDRESS__ 0
#endif

namespace engine
{

namespace
{

struct Release {
    void operator()(PKImageDecode* d) const { d->Release(&d); }
    void operator()(PKImageEncode* e) const { e->Release(&e); }
    void operator()(WMPStream* s) const { s->Close(&s); }
};
template<class T>
using Held = std::unique_ptr<T, Release>;

}

static Held<WMPStream> memory(const uint8_t* at, size_t size)
{
    WMPStream* s = nullptr;
    if (CreateWS_Memory(&s, const_cast<uint8_t*>(at), size) < 0) throw std::bad_alloc();
    return Held<WMPStream>(s);
}

// Puts the pixels into `to`, or says why it cannot. An exception must not get out, for it would run on in the child process.
static std::string_view decode(std::span<const uint8_t> file, int width, int height, uint8_t* to) noexcept
{
    constexpr std::string_view broken = "broken JPEG XR";
    const Held<WMPStream> stream = memory(file.data(), file.size());
    PKImageDecode* made = nullptr;
    if (PKImageDecode_Create_WMP(&made) < 0) return broken;
    const Held<PKImageDecode> decoder(made);
    I32 w = 0, h = 0;
    if (made->Initialize(made, stream.get()) < 0 || made->GetSize(made, &w, &h) < 0) return broken;
    if (w != width || h != height) return "JPEG XR of another size";

    const auto is = [&](const PKPixelFormatGUID& format) { return !std::memcmp(&made->guidPixFormat, &format, sizeof format); };
    const bool alpha = is(GUID_PKPixelFormat32bppBGRA), redFirst = is(GUID_PKPixelFormat24bppRGB);
    if (!alpha && !redFirst && !is(GUID_PKPixelFormat24bppBGR)) return "JPEG XR with unusual pixels";
    if (alpha) made->WMP.wmiSCP.uAlphaMode = 2; // colours and opacity
    const size_t bytes = alpha ? 4 : 3;
    const PKRect all{0, 0, width, height};
    if (made->Copy(made, &all, to, U32(size_t(width) * bytes)) < 0) return broken;

    for (size_t i = size_t(width) * size_t(height); i-- > 0;) { // from the end, for the pixels grow in place
        const uint8_t* p = to + i * bytes;
        const std::array<uint8_t, 4> out{p[redFirst ? 0 : 2], p[1], p[redFirst ? 2 : 0], alpha ? p[3] : uint8_t(255)};
        std::copy(out.begin(), out.end(), to + i * 4);
    }
    return "";
}

namespace
{

// Memory that a child process writes into.
struct Shared {
    explicit Shared(size_t bytes) : size(bytes), at(mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0))
    {
        if (at == MAP_FAILED) throw std::bad_alloc();
    }
    ~Shared() { munmap(at, size); }
    Shared(const Shared&) = delete;

    size_t size;
    void* at;
};

}

// The library runs wild on damaged files, so it works in a process of its own: what happens there harms nobody.
std::vector<uint8_t> readJpegXr(std::span<const uint8_t> file, int width, int height)
{
    if (__SANITIZE_ADDRESS__) { // until decoding has a process that may fork safely
        std::vector<uint8_t> own(size_t(width) * size_t(height) * 4);
        const std::string_view refusal = decode(file, width, height, own.data());
        if (!refusal.empty()) throw std::runtime_error(std::string(refusal));
        return own;
    }
    constexpr size_t room = 64; // for the reason of a refusal
    constexpr rlimit longest{10, 10}, none{0, 0};
    const size_t size = size_t(width) * size_t(height) * 4;
    const Shared shared(room + size);
    char* why = static_cast<char*>(shared.at);
    uint8_t* pixels = static_cast<uint8_t*>(shared.at) + room;
    std::strcpy(why, "broken JPEG XR"); // until the child knows better

    const pid_t child = fork();
    if (child < 0) throw std::runtime_error("no process for JPEG XR");
    if (child == 0) {
        for (const int wild : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) signal(wild, SIG_DFL); // no crash report of ours
        setrlimit(RLIMIT_CPU, &longest);
        setrlimit(RLIMIT_CORE, &none);
        const int nowhere = open("/dev/null", O_WRONLY);
        dup2(nowhere, STDOUT_FILENO);
        dup2(nowhere, STDERR_FILENO);
        const std::string_view reason = decode(file, width, height, pixels);
        why[reason.copy(why, room - 1)] = 0;
        _exit(0);
    }
    int status = 0;
    while (waitpid(child, &status, 0) < 0 && errno == EINTR) {}
    if (!WIFEXITED(status) || WEXITSTATUS(status) || *why) throw std::runtime_error(why);
    return {pixels, pixels + size};
}

std::vector<uint8_t> writeJpegXr(std::span<const uint8_t> pixels, int width, int height)
{
    const auto must = [](ERR result) {
        if (result < 0) throw std::runtime_error("cannot write JPEG XR");
    };
    std::vector<uint8_t> bgra(pixels.begin(), pixels.end()), file(pixels.size() * 2 + 65536);
    for (size_t i = 0; i < bgra.size(); i += 4) std::swap(bgra[i], bgra[i + 2]);

    Held<WMPStream> owned = memory(file.data(), file.size());
    PKImageEncode* made = nullptr;
    must(PKImageEncode_Create_WMP(&made));
    const Held<PKImageEncode> encoder(made);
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
    made->WMP.wmiSCP_Alpha.uiDefaultQPIndex = 1;
    must(made->SetPixelFormat(made, GUID_PKPixelFormat32bppBGRA));
    must(made->SetSize(made, width, height));
    must(made->SetResolution(made, 96, 96));
    must(made->WritePixels(made, U32(height), bgra.data(), U32(width) * 4));
    file.resize(size_t(made->WMP.nOffAlpha + made->WMP.nCbAlpha)); // the opacity comes last
    return file;
}

}
