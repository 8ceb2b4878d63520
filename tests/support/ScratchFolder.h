#pragma once
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

// A new folder for one test, gone with it.
struct ScratchFolder {
    std::filesystem::path path;

    ScratchFolder()
    {
        std::string name = (std::filesystem::temp_directory_path() / "test-XXXXXX").string();
        path = mkdtemp(name.data());
    }
    ~ScratchFolder() { std::filesystem::remove_all(path); }

    std::string write(const std::string& file, std::string_view content) const
    {
        const auto full = path / file;
        std::filesystem::create_directories(full.parent_path());
        std::ofstream(full, std::ios::binary) << content;
        return full.string();
    }
};
