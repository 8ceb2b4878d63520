#pragma once
#include <boost/json.hpp>
#include <string>

namespace world
{

/// The value as a number: a text by its digits, anything without a number as 0.
double number(const boost::json::value& value);
/// A number without a fraction becomes an integer, so that it is written as one.
boost::json::value numeric(double value);
std::string text(const boost::json::value& value);
/// Absent, false, 0 and empty texts are false.
bool truth(const boost::json::value& value);
/// Reads a file of ours: JSON that may carry comments. Throws with the file's name.
boost::json::value readJson(const std::string& path);

}
