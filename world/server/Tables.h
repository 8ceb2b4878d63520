#pragma once
#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <string>

namespace world
{

/// The static tables of the package, so that the server asks the prices that the client shows. Without a package there are no rows.
class Tables
{
public:
    explicit Tables(std::filesystem::path archive) : _archive(std::move(archive)) {}

    /// All rows in their order. A table in several files goes by its folder's name; "ActiveDetail" are the details in "activity".
    const boost::json::array& rows(const std::string& table) const;

private:
    std::string file(const std::string& name) const;
    boost::json::array read(const std::string& table) const;
    boost::json::array readParts(const std::string& folder, const std::string& index, bool details) const;

    std::filesystem::path _archive;
    mutable std::map<std::string, boost::json::array> _tables;
};

}
