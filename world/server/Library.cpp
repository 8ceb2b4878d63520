/*
 * Finds JSON files by name and keeps their parsed contents, comparing the file's time at each
 * request.
 */
#include "Library.h"
#include "Values.h"
#include <algorithm>
#include <stdexcept>

namespace world
{
namespace json = boost::json;

const json::value* Library::find(const std::string& name) const
{
    // Names come from requests too: none may lead out of the folder.
    if (name.find("..") != std::string::npos || name.find('\\') != std::string::npos || name.starts_with('/')) return nullptr;
    const auto path = _folder / (name + ".json");
    // With an error code, a missing file leads to null below instead of an exception.
    std::error_code error;
    const auto written = std::filesystem::last_write_time(path, error);
    if (error) return nullptr;
    auto& page = _pages[name];
    // The time was taken before reading, so an edit in between causes another read at the next
    // request. If reading throws, the page keeps its old time and is tried again.
    if (!page.content || page.written != written) page = {written, &_contents.emplace_back(readJson(path.string()))};
    return page.content;
}

const json::value& Library::get(const std::string& name) const
{
    if (const auto* content = find(name)) return *content;
    throw std::runtime_error("there is no " + name + ".json");
}

std::vector<std::string> Library::names(const std::string& subfolder) const
{
    std::vector<std::string> result;
    for (const auto& entry : std::filesystem::directory_iterator(_folder / subfolder))
        if (entry.path().extension() == ".json") result.push_back(entry.path().stem().string());
    std::sort(result.begin(), result.end());
    return result;
}

}
