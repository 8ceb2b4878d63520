#pragma once
#include <fstream>
#include <iterator>
#include <string>

// The bytes of a file below tests/data.
inline std::string readFile(const std::string& path)
{
    std::ifstream file(TEST_DATA "/" + path, std::ios::binary);
    return {std::istreambuf_iterator<char>(file), {}};
}
