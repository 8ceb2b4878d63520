#pragma once
#include <boost/json.hpp>
#include <functional>
#include <string>

namespace world
{

class Scope;

/// What an expression can call, with its arguments in a list.
using Function = std::function<boost::json::value(const Scope&, const boost::json::array&)>;
/// Null if there is no function of that name.
const Function* findFunction(const std::string& name);

/// The element at an index, counted from 0; null out of range.
boost::json::value at(const boost::json::array& list, double index);
/// Equal as numbers, or as texts where one of them is a text.
bool same(const boost::json::value& a, const boost::json::value& b);

}
