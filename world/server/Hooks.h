#pragma once
#include <boost/json/value.hpp>
#include <functional>
#include <string>

namespace world
{

/// What a test in the servers' own process may take over. An empty one stands for the usual.
struct Hooks {
    /// Milliseconds since the epoch.
    std::function<int64_t()> now;
    /// Runs what is delayed, or is to happen later.
    std::function<void(double seconds, std::function<void()> action)> after;
    /// Sees the body of each reply and push before it goes out, and may change it.
    std::function<void(const std::string& route, boost::json::value& body)> outgoing;
};

inline Hooks hooks;

}
