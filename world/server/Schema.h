#pragma once
#include <boost/json.hpp>
#include <string>
#include <string_view>

namespace world
{

/// The message descriptions of one direction, which the handshake hands out, and the bodies written and read by them.
class Schemas
{
public:
    Schemas() = default;
    /// From a short form: a field is a type's name, a list with one name for a repeated field, or an object of fields.
    explicit Schemas(const boost::json::object& brief);

    const boost::json::object& descriptions() const { return _all; }
    bool has(std::string_view route) const { return _all.contains(route); }
    std::string write(std::string_view route, const boost::json::object& body) const;
    /// Throws std::runtime_error on bytes that the description does not fit.
    boost::json::object read(std::string_view route, std::string_view bytes) const;

private:
    const boost::json::object& message(const boost::json::object& within, const boost::json::string& type) const;
    void writeFields(std::string& out, const boost::json::object& description, const boost::json::object& body) const;
    void writeValue(std::string& out, const boost::json::object& within, const boost::json::string& type,
                    const boost::json::value& value) const;
    boost::json::object readFields(const boost::json::object& description, std::string_view bytes) const;
    boost::json::value readValue(std::string_view& in, const boost::json::object& within, const boost::json::string& type) const;

    boost::json::object _all;
};

}
