#pragma once
#include "engine/base/Listener.h"

#include <optional>
#include <string>
#include <string_view>

namespace engine
{

// The folders that the program may touch: what came with it (read-only), its private storage, and external storage.
enum class Place { INSTALL, STORAGE, EXTERNAL };

// The text of a text file: its bytes without the byte-order mark that some begin with.
std::string_view withoutBom(std::string_view bytes);

// Reads and writes whole files in the three folders. A path that is absolute or leads out of its folder is refused. A failure leaves one
// line in the log. All functions except the asynchronous read() may be called from any thread.
class Files
{
public:
    // Call it once at the start, before anything is read. A place whose folder is "" has no files.
    static void setFolders(std::string install, std::string storage, std::string external);

    static std::string path(Place place, std::string_view path); // the full path, or "" if it is refused
    static bool exists(Place place, std::string_view path);
    static size_t size(Place place, std::string_view path); // 0 if it cannot be read

    using Bytes = std::optional<std::string>;
    using Progress = std::function<void(size_t done, size_t total)>;
    static Bytes read(Place place, std::string_view path);
    // Reads on a worker thread, then calls `done` in a later iteration of the loop.
    static void read(Place place, std::string_view path, const Listener* owner, std::function<void(Bytes)> done, Progress progress = {});

    // write(), copy() and makeFolder() also make the folders above their target. A written file holds the old content or the new, never a
    // part of it.
    static bool write(Place place, std::string_view path, std::string_view bytes);
    static bool copy(Place from, std::string_view source, Place to, std::string_view target);

    static bool makeFolder(Place place, std::string_view path);
    static bool remove(Place place, std::string_view path); // a file, or a folder with all it holds; true also if there was none
};

}
