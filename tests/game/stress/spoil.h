#pragma once
#include <boost/json/value.hpp>
#include <string>

namespace stress
{

class Dice;

// Makes fields of a message missing, of the wrong kind, negative or huge, and says which.
std::string spoil(boost::json::value& body, Dice& dice);

}
