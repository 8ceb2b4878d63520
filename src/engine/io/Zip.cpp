/*
 * Reads and writes zip archives in memory with libzip. The constructor opens the bytes, checks
 * what the archive claims about its sizes and lists the files that count; the other methods look
 * files up by their position in that list or by path, and unpack them on demand in Inner::read().
 * An open archive has an Inner, and a closed or refused one has none, which is why the methods
 * test the pointer before they use it. pack() stands apart: it builds a new archive and returns
 * its bytes.
 */
#include "engine/io/Zip.h"

#include "engine/base/Log.h"

#include <stdexcept>
#include <zip.h>

namespace engine
{

static constexpr size_t MOST_BYTES = 64 << 20, MOST_IN_ALL = 512 << 20; // unpacked, of one file and of all together

namespace
{

// Derives from libzip's struct, so that its address can be passed on directly, and frees its
// message at the end of the scope.
struct Error : zip_error_t {
    Error() { zip_error_init(this); }
    ~Error() { zip_error_fini(this); }
};

}

// libzip reads from the bytes without owning them. They must keep their address while the archive
// is open, and do so even if the Zip is moved, since this struct stays where it is.
struct Zip::Inner {
    std::string bytes, name;
    zip_t* archive = nullptr;
    std::vector<zip_uint64_t> files; // their indices in the archive, which also counts folders

    ~Inner()
    {
        // Discarding drops changes such as those of remove() instead of writing them, and happens
        // before the bytes are destroyed.
        if (archive) zip_discard(archive);
    }
    std::optional<std::string> refuse(const char* path, std::string_view why) const
    {
        Log::warning("archive ", name, ", ", path, ": ", why);
        return std::nullopt;
    }
    std::optional<std::string> read(zip_uint64_t index) const;
};

// libzip reads the whole directory for each mark of an archive's end, and looks for that mark in the last 64 KB.
static bool hasManyEnds(std::string_view bytes)
{
    static constexpr size_t SEARCHED = 65'577, MOST = 10; // more than one is needed if a file in the archive is an archive itself
    size_t ends = 0;
    // Starts near the end, or at 0 if the bytes are few, and moves on by one after each find. Ten
    // marks pass, eleven do not.
    for (size_t at = bytes.size() - std::min(bytes.size(), SEARCHED); (at = bytes.find("PK\5\6", at)) != bytes.npos; ++at) ++ends;
    return ends > MOST;
}

Zip::Zip() = default;
Zip::~Zip() = default;
Zip::Zip(Zip&&) noexcept = default;
Zip& Zip::operator=(Zip&&) noexcept = default;

Zip::Zip(std::string bytes, std::string_view name) : _inner(std::make_unique<Inner>())
{
    _inner->bytes = std::move(bytes);
    _inner->name = name;
    Error error;
    if (_inner->bytes.empty())
        zip_error_set(&error, ZIP_ER_NOZIP, 0); // libzip would take empty bytes for a new archive
    else if (hasManyEnds(_inner->bytes))
        zip_error_set(&error, ZIP_ER_INCONS, 0);
    else if (zip_source_t* source = zip_source_buffer_create(_inner->bytes.data(), _inner->bytes.size(), 0, &error)) {
        _inner->archive = zip_open_from_source(source, 0, &error);
        // An archive that has opened owns its source; if opening fails, the source still belongs
        // to the caller.
        if (!_inner->archive) zip_source_free(source);
    }
    if (!_inner->archive) {
        Log::warning("archive ", name, ": ", zip_error_strerror(&error));
        close();
        return;
    }
    uint64_t all = 0; // as the archive claims; a file that is larger than it claims is refused later
    for (zip_int64_t i = 0, end = zip_get_num_entries(_inner->archive, 0); i < end; ++i) {
        zip_stat_t about;
        // Each size is capped just above the limit: a single huge claim is enough to exceed it,
        // yet the sum cannot wrap round to a small number.
        if (!zip_stat_index(_inner->archive, zip_uint64_t(i), 0, &about) && (about.valid & ZIP_STAT_SIZE))
            all += std::min<uint64_t>(about.size, MOST_IN_ALL + 1);
        const char* path = zip_get_name(_inner->archive, zip_uint64_t(i), 0);
        const bool folder = path && std::string_view(path).ends_with('/');
        // zip_name_locate() finds the first entry with a path, so a later duplicate gets another
        // index and is left out. Reading by position and by path thus agree.
        if (path && !folder && zip_name_locate(_inner->archive, path, 0) == i) _inner->files.push_back(zip_uint64_t(i));
    }
    if (all <= MOST_IN_ALL) return;
    Log::warning("archive ", name, ": too large");
    close();
}

bool Zip::isOpen() const
{
    return bool(_inner);
}

bool Zip::isWhole() const
{
    // Unpacks every file and throws the contents away, so it costs as much as reading them all. A
    // closed archive has a count of 0 and fails at the last line.
    for (size_t i = 0; i < count(); ++i)
        if (!read(i)) return false;
    return isOpen();
}

void Zip::close()
{
    _inner.reset();
}

size_t Zip::count() const
{
    return _inner ? _inner->files.size() : 0;
}

std::string Zip::path(size_t position) const
{
    return position < count() ? zip_get_name(_inner->archive, _inner->files[position], 0) : "";
}

std::optional<std::string> Zip::Inner::read(zip_uint64_t index) const
{
    const char* path = zip_get_name(archive, index, 0);
    zip_stat_t about;
    if (zip_stat_index(archive, index, 0, &about) || !(about.valid & ZIP_STAT_SIZE)) return refuse(path, zip_strerror(archive));
    // Rejects by the claimed size before anything is unpacked; the loop below keeps the real size
    // to that claim.
    if (about.size > MOST_BYTES) return refuse(path, "too large");
    // Other compression methods may allocate gigabytes before they give a byte.
    const bool plain = about.comp_method == ZIP_CM_STORE || about.comp_method == ZIP_CM_DEFLATE;
    if (!plain || !(about.valid & ZIP_STAT_COMP_METHOD)) return refuse(path, "packed in a way not read here");
    const std::unique_ptr<zip_file_t, int (*)(zip_file_t*)> file(zip_fopen_index(archive, index, 0), zip_fclose);
    if (!file) return refuse(path, zip_strerror(archive));

    // The buffer grows with the bytes that are really there. One byte more than claimed is read, because libzip compares the checksum only
    // at the end of the file.
    std::string content;
    // With a claim of 100 the buffer holds 101 bytes. The first read gives 100, the next one gives
    // 0 and ends the loop with the checksum compared. If there are more bytes, 101 arrive, the
    // loop ends and the size check refuses the file. Large files start with 64 KB, and the buffer
    // doubles as data comes, so a false claim costs little memory.
    for (size_t done = 0; done <= about.size;) {
        content.resize(std::min(size_t(about.size) + 1, std::max(size_t(1) << 16, done * 2)));
        const zip_int64_t got = zip_fread(file.get(), content.data() + done, content.size() - done);
        if (got < 0) return refuse(path, zip_file_strerror(file.get()));
        if (got == 0) {
            content.resize(done);
            break;
        }
        done += size_t(got);
    }
    if (content.size() != about.size) return refuse(path, "its size is not the one it claims");
    return content;
}

std::optional<std::string> Zip::read(size_t position) const
{
    return position < count() ? _inner->read(_inner->files[position]) : std::nullopt;
}

std::optional<std::string> Zip::read(std::string_view path) const
{
    const zip_int64_t index = _inner ? zip_name_locate(_inner->archive, std::string(path).c_str(), 0) : -1;
    return index < 0 ? std::nullopt : _inner->read(zip_uint64_t(index));
}

bool Zip::has(std::string_view path) const
{
    return _inner && zip_name_locate(_inner->archive, std::string(path).c_str(), 0) >= 0;
}

bool Zip::remove(std::string_view path)
{
    const zip_int64_t index = _inner ? zip_name_locate(_inner->archive, std::string(path).c_str(), 0) : -1;
    if (index < 0 || zip_delete(_inner->archive, zip_uint64_t(index))) return false;
    // Keeps the list in step with the archive, so that count() and the positions no longer include
    // the file.
    std::erase(_inner->files, zip_uint64_t(index));
    return true;
}

std::string Zip::pack(const std::vector<File>& files)
{
    Error error;
    zip_source_t* result = zip_source_buffer_create(nullptr, 0, 0, &error);
    zip_t* archive = result ? zip_open_from_source(result, ZIP_TRUNCATE, &error) : nullptr;
    if (!archive) throw std::runtime_error(text("packing: ", zip_error_strerror(&error)));
    // zip_close() gives up the archive's reference to the source. This second one keeps the packed
    // bytes readable afterwards, and must be released on every way out from here.
    zip_source_keep(result);
    const auto check = [&](bool good) {
        if (good) return;
        // Copied first, because the message belongs to the archive that is discarded next.
        const std::string why = zip_strerror(archive);
        zip_discard(archive);
        zip_source_free(result);
        throw std::runtime_error("packing: " + why);
    };
    for (const File& file : files) {
        // The bytes are not copied; libzip reads them in zip_close(), so the files must stay
        // unchanged until then. Once added, the source belongs to the archive.
        zip_source_t* content = zip_source_buffer(archive, file.bytes.data(), file.bytes.size(), 0);
        const zip_int64_t index = zip_file_add(archive, file.path.c_str(), content, ZIP_FL_ENC_UTF_8);
        if (index < 0) zip_source_free(content);
        check(index >= 0);
        // Without a fixed date the time of packing would be stored, and the same files would give
        // different bytes.
        zip_file_set_dostime(archive, zip_uint64_t(index), 0, (1 << 5) | 1, 0); // always the first day that the format knows
    }
    check(zip_close(archive) == 0);

    std::string bytes;
    zip_stat_t about;
    if (!zip_source_stat(result, &about) && !zip_source_open(result)) {
        bytes.resize(about.size);
        // A short read empties the result, so that it ends in the same exception as a failure to
        // open the source.
        if (zip_source_read(result, bytes.data(), bytes.size()) != zip_int64_t(bytes.size())) bytes.clear();
        zip_source_close(result);
    }
    zip_source_free(result);
    if (bytes.empty()) throw std::runtime_error("packing: the archive cannot be read back");
    return bytes;
}

}
