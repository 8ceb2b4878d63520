#pragma once
#include <boost/json/value.hpp>
#include <functional>
#include <string>

namespace world
{

/// What a test in the same process can replace. An empty function stands for the usual behaviour.
struct Hooks {
    /// Milliseconds since the epoch.
    std::function<int64_t()> now;
    /// Runs an action after a delay, in place of a timer.
    std::function<void(double seconds, std::function<void()> action)> after;
    /// Sees the body of each reply and push before it goes out, and may change it.
    std::function<void(const std::string& route, boost::json::value& body)> outgoing;
};

inline Hooks hooks;

}
