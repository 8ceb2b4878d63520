#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine
{

// A zip archive held in memory. Any thread may use it, one at a time. A bad archive or entry leaves one line in the log and reads as
// nothing.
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

    size_t count() const; // files, without folders; if several have the same path, only the first counts
    std::string path(size_t position) const;
    std::optional<std::string> read(size_t position) const;
    std::optional<std::string> read(std::string_view path) const;
    bool has(std::string_view path) const;
    bool remove(std::string_view path); // in memory only; the index of each later file decreases by one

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
