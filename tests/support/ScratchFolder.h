#pragma once
#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <string>

// A new folder for one test, deleted with it. It must outlive the test's Loop, whose workers may write there.
struct ScratchFolder {
    std::filesystem::path path;

    ScratchFolder()
    {
        std::string name = (std::filesystem::temp_directory_path() / "test-XXXXXX").string();
        path = mkdtemp(name.data());
    }
    ~ScratchFolder()
    {
        std::error_code error;
        std::filesystem::remove_all(path, error);
        EXPECT_FALSE(error) << path << ": " << error.message();
    }

    std::string write(const std::string& file, std::string_view content) const
    {
        const auto full = path / file;
        std::filesystem::create_directories(full.parent_path());
        std::ofstream(full, std::ios::binary) << content;
        return full.string();
    }
};
