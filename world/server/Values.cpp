/*
 * Turns JSON values into numbers, texts and truth values by loose rules that give a default
 * instead of failing on an unexpected type, and reads JSON files, where a failure does throw.
 */
#include "Values.h"
#include <cmath>
#include <fstream>
#include <sstream>
#include <stdexcept>

namespace world
{
namespace json = boost::json;

double number(const json::value& value)
{
    if (value.is_bool()) return value.get_bool();
    if (value.is_string()) return std::strtod(value.get_string().c_str(), nullptr);
    return value.is_number() ? value.to_number<double>() : 0;
}

json::value numeric(double value)
{
    // 3.0 becomes the integer 3, while 2.5, NaN and anything from this bound up stay doubles.
    constexpr double EXACT = 9007199254740992;
    if (std::abs(value) < EXACT && value == std::floor(value)) return static_cast<int64_t>(value);
    return value;
}

std::string text(const json::value& value)
{
    if (value.is_null()) return {};
    return value.is_string() ? std::string(value.get_string()) : json::serialize(value);
}

bool truth(const json::value& value)
{
    // The text "0" is true, unlike the number 0, and so are empty arrays and objects.
    if (value.is_string()) return !value.get_string().empty();
    return value.is_structured() || number(value) != 0;
}

json::value readJson(const std::string& path)
{
    std::ifstream file(path);
    std::ostringstream content;
    content << file.rdbuf();
    json::parse_options options;
    options.allow_comments = options.allow_trailing_commas = true;
    boost::system::error_code error;
    auto value = json::parse(content.str(), error, {}, options);
    // An unopened file also fails to parse, so the stream is asked first to get the right message.
    if (!file || error) throw std::runtime_error(path + ": " + (file ? error.message() : "cannot be read"));
    return value;
}

}
