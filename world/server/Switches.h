#pragma once
#include <boost/json.hpp>
#include <random>
#include <string>

namespace world
{

/// What a test has asked the server to do otherwise than usual. docs/world-server.md lists the switches.
class Switches
{
public:
    /// Replaces the switches that are named. Throws if there is no such switch, or the value doesn't fit it.
    void set(const boost::json::object& switches);
    const boost::json::object& all() const { return _all; }

    /// What a switch says about this route, which it names in full or as "beginning*"; null if nothing.
    const boost::json::value* find(const char* name, const std::string& route) const;
    /// Whether the connection is to end at this point. Each point counts once.
    bool cutsAt(const std::string& point);
    /// Seconds by which the next of the "replies" or "pushes" comes late.
    double lateness(const std::string& kind);
    /// The queue of a message. Messages of one queue keep their order; those of the queue "" may overtake each other.
    std::string queue(const std::string& kind, const std::string& route) const;
    /// 0: packages go out whole.
    size_t pieces() const { return _all.at("pieces").to_number<size_t>(); }
    bool schemas() const { return _all.at("bodies") == "schema"; }

private:
    boost::json::object _all{{"refuse", boost::json::object()},
                             {"answer", boost::json::object()},
                             {"delay", boost::json::object()},
                             {"drop", boost::json::object()},
                             {"pace", boost::json::object()},
                             {"cut", boost::json::array()},
                             {"pieces", 0},
                             {"bodies", "json"},
                             {"version", boost::json::object()}};
    std::mt19937 _dice;
};

}
