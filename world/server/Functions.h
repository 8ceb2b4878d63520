#pragma once
#include <boost/json.hpp>
#include <functional>
#include <string>

namespace world
{

class Scope;

/// What an expression can call, with its arguments in a list. Null for a name that is none.
using Function = std::function<boost::json::value(const Scope&, const boost::json::array&)>;
const Function* findFunction(const std::string& name);

/// The value at a place of a list, counted from 0; null beyond its ends.
boost::json::value at(const boost::json::array& list, double index);
/// Equal as numbers, or as texts where one of them is a text.
bool same(const boost::json::value& a, const boost::json::value& b);

}
