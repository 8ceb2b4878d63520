#pragma once
#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>
#include <vector>

// The bytes of a file below tests/data.
inline std::string readFile(const std::string& path)
{
    std::ifstream file(TEST_DATA "/" + path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}

// The names of the files in a folder below tests/data, without their endings.
inline std::vector<std::string> fileNames(const std::string& folder)
{
    std::vector<std::string> all;
    std::error_code elsewhere; // the program may be asked for its tests in any folder
    for (const auto& file : std::filesystem::directory_iterator(TEST_DATA "/" + folder, elsewhere)) all.push_back(file.path().stem());
    std::ranges::sort(all);
    return all;
}
