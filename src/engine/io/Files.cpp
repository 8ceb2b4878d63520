/*
 * Does the program's file work inside a few base folders. Files::path() is the gate: it joins a
 * Place's folder with a relative path, or returns "" for one that leads out, which the other
 * methods treat as failure. Reading goes through SDL and takes a file whole, at once or in the
 * background; changes pass changeable() first and then use the standard library. setFolders() must
 * run before all this, as a folder that is still empty refuses every path.
 */
#include "engine/io/Files.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"

#include <SDL_rwops.h>
#include <unistd.h>

namespace engine
{

namespace fs = std::filesystem;

static constexpr int64_t MOST_BYTES = 1 << 30;
static constexpr size_t STEP = 1 << 20; // bytes between two reports of progress
// Indexed by the number of a Place, so setFolders() has to fill it in the order of that enum.
static std::array<fs::path, 3> folders;

// Returns false so that callers can log and give up in one statement.
static bool failed(std::string_view what, std::string_view path, std::string_view why)
{
    Log::warning("cannot ", what, " ", path, ": ", why);
    return false;
}

struct CloseFile {
    void operator()(SDL_RWops* file) const { SDL_RWclose(file); }
};
using FilePtr = std::unique_ptr<SDL_RWops, CloseFile>;

// Reading goes through SDL, which on a phone finds the installed files inside the package.
static FilePtr open(const std::string& path)
{
    return FilePtr(SDL_RWFromFile(path.c_str(), "rb"));
}

static Files::Bytes readWhole(const std::string& path, const Files::Progress& progress)
{
    const auto refuse = [&](std::string_view why) -> Files::Bytes {
        failed("read", path, why);
        return std::nullopt;
    };
    std::error_code none;
    if (path.empty()) return std::nullopt; // Files::path() has refused it and logged that
    if (fs::is_directory(path, none)) return refuse("it is a folder");
    const FilePtr file = open(path);
    if (!file) return refuse(SDL_GetError());
    const int64_t size = SDL_RWsize(file.get());
    // SDL reports a size it cannot tell as a negative number, which would become a huge one in
    // size_t.
    if (size < 0 || size > MOST_BYTES) return refuse("its size is no good");
    std::string bytes(size_t(size), '\0');
    size_t done = 0;
    // Runs at least once, so an empty file still reports progress, as 0 of 0. A file of 2.5 MiB is
    // read in three steps, with reports after 1, 2 and 2.5 MiB.
    do {
        const size_t part = std::min(STEP, bytes.size() - done);
        if (part && SDL_RWread(file.get(), bytes.data() + done, part, 1) != 1) return refuse("it ends early");
        done += part;
        if (progress) progress(done, bytes.size());
    } while (done < bytes.size());
    return bytes;
}

// The result points into `bytes` and is valid only as long as they are.
std::string_view withoutBom(std::string_view bytes)
{
    return bytes.starts_with("\xef\xbb\xbf") ? bytes.substr(3) : bytes;
}

void Files::setFolders(std::string install, std::string storage, std::string external)
{
    folders = {std::move(install), std::move(storage), std::move(external)};
}

// The path with "." and ".." resolved. Then only a path that leads out of its folder begins with "..", and only the folder itself is ".".
static fs::path plain(std::string_view path)
{
    return path.empty() ? fs::path(".") : fs::path(path).lexically_normal();
}

std::string Files::path(Place place, std::string_view path)
{
    const fs::path& folder = folders[size_t(place)];
    const fs::path inside = plain(path);
    // Judged after resolving: "a/../b" becomes "b" and passes, "a/../../b" becomes "../b" and is
    // refused. A zero byte would end the name early for the system, which would then open another
    // path than the one checked here.
    if (folder.empty() || inside.is_absolute() || *inside.begin() == ".." || path.find('\0') != path.npos) {
        failed("use", path, "it lies outside the program's folders");
        return "";
    }
    return (folder / inside).string();
}

bool Files::exists(Place place, std::string_view path)
{
    const std::string full = Files::path(place, path);
    if (full.empty()) return false;
    std::error_code none;
    // Installed files may lie inside a phone's package, where the file system does not see them
    // but SDL does.
    return fs::exists(full, none) || (place == Place::INSTALL && open(full));
}

size_t Files::size(Place place, std::string_view path)
{
    const std::string full = Files::path(place, path);
    const FilePtr file = full.empty() ? FilePtr() : open(full);
    // 0 may also mean that the file is missing or its size unknown.
    return file ? size_t(std::max<int64_t>(SDL_RWsize(file.get()), 0)) : 0;
}

Files::Bytes Files::read(Place place, std::string_view path)
{
    return readWhole(Files::path(place, path), {});
}

void Files::read(Place place, std::string_view path, const Listener* owner, std::function<void(Bytes)> done, Progress progress)
{
    Progress later;
    if (progress)
        later = [&loop = Loop::current(), life = owner->life(), progress](size_t count, size_t total) {
            loop.post(life, [progress, count, total] { progress(count, total); });
        };
    Loop::current().inBackground<Bytes>(
        owner, [full = Files::path(place, path), later] { return readWhole(full, later); },
        [done, progress](Bytes bytes) { done(std::move(bytes)); }); // captures `progress` too, so its last copy is freed on this thread
}

// The full path if something may be changed there, else "".
static std::string changeable(Place place, std::string_view path)
{
    const std::string full = Files::path(place, path);
    if (full.empty()) return "";
    // "", "." and "a/.." all resolve to the folder itself. Without this check remove() would
    // delete everything stored in it.
    const bool wholeFolder = *plain(path).begin() == ".";
    if (place != Place::INSTALL && !wholeFolder) return full;
    failed("change", full, "it must stay as it is");
    return "";
}

bool Files::write(Place place, std::string_view path, std::string_view bytes)
{
    const std::string full = changeable(place, path);
    if (full.empty()) return false;
    std::error_code error;
    // Its error needs no check: if the folder is missing, fopen() fails, and `error` is set anew
    // below.
    fs::create_directories(fs::path(full).parent_path(), error);
    // The bytes go into a second file that replaces the old one only when complete, so a failure
    // on the way leaves the old content in place.
    const std::string beside = full + ".new";
    FILE* file = fopen(beside.c_str(), "wb");
    if (!file) return failed("write", full, std::strerror(errno));
    // fsync() has to come before the rename, or a power cut could leave the new name on a file
    // whose bytes never reached the disk.
    const bool written = fwrite(bytes.data(), 1, bytes.size(), file) == bytes.size() && !fflush(file) && !fsync(fileno(file));
    const int reason = errno; // read now, as fclose() may change it
    const bool closed = !fclose(file);
    if (!written || !closed)
        error.assign(written ? errno : reason, std::generic_category());
    else
        fs::rename(beside, full, error);
    if (!error) return true;
    std::remove(beside.c_str());
    return failed("write", full, error.message());
}

bool Files::copy(Place from, std::string_view source, Place to, std::string_view target)
{
    const Bytes bytes = read(from, source);
    // An empty file is copied too: the optional is without a value only if reading failed.
    return bytes && write(to, target, *bytes);
}

bool Files::makeFolder(Place place, std::string_view path)
{
    const std::string full = changeable(place, path);
    if (full.empty()) return false;
    std::error_code error;
    fs::create_directories(full, error);
    return !error || failed("make folder", full, error.message());
}

bool Files::remove(Place place, std::string_view path)
{
    const std::string full = changeable(place, path);
    if (full.empty()) return false;
    std::error_code error;
    // Deletes a folder with all its content. A path that does not exist is no error, so the result
    // is true.
    fs::remove_all(full, error);
    return !error || failed("remove", full, error.message());
}

}
