#pragma once
#include "Tables.h"
#include <boost/json.hpp>
#include <filesystem>
#include <list>
#include <map>
#include <string>
#include <vector>

namespace world
{

/// The folder of reply files, and the tables that they speak of. A file is read again once it has changed, so that a running server
/// follows an edit.
class Library
{
public:
    Library(std::filesystem::path folder, const std::filesystem::path& package)
        : tables(package / "assets/datas/binary"), _folder(std::move(folder))
    {
    }

    const Tables tables;

    /// The content of "<name>.json", or nothing where there is no such file. Throws on a file that is no JSON.
    const boost::json::value* find(const std::string& name) const;
    /// Throws where there is no such file.
    const boost::json::value& get(const std::string& name) const;
    /// The names of the files in a subfolder ("" for the folder itself), in the order of the alphabet.
    std::vector<std::string> names(const std::string& subfolder) const;

private:
    struct Page {
        std::filesystem::file_time_type written;
        const boost::json::value* content = nullptr;
    };

    std::filesystem::path _folder;
    mutable std::map<std::string, Page> _pages;
    /// Replaced contents stay: a step that is running may still read them.
    mutable std::list<boost::json::value> _contents;
};

}
