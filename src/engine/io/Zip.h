#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

// A zip archive held in memory. One thread at a time may use it, and any may. A bad archive or entry leaves one line in the
// log and reads as nothing.
class Zip
{
public:
    Zip();
    // The name is for the log.
    Zip(std::string bytes, std::string_view name);
    ~Zip();
    Zip(Zip&&) noexcept;
    Zip& operator=(Zip&&) noexcept;

    bool isOpen() const;
    bool isWhole() const; // open, and every file in it can be read
    void close();

    size_t count() const; // of the files; folders are left out, and of two with one path only the first counts
    std::string path(size_t position) const;
    std::optional<std::string> read(size_t position) const;
    std::optional<std::string> read(std::string_view path) const;
    bool has(std::string_view path) const;
    bool remove(std::string_view path); // here only; later files move up by one

    struct File {
        std::string path, bytes;
    };
    // An archive of these files: the same bytes for the same files.
    static std::string pack(const std::vector<File>& files);

private:
    struct Inner;
    std::unique_ptr<Inner> _inner;
};

}
