#pragma once
#include "Scope.h"
#include <string>
#include <vector>

namespace world
{

struct Push {
    std::string route;
    boost::json::value body;
};

/// A file of steps that is to run for the same account after a while.
struct Later {
    double seconds;
    std::string file;
};

/// What comes of a request: the reply, the pushes that follow it, and what is to happen later.
struct Outcome {
    boost::json::object reply;
    std::vector<Push> pushes;
    std::vector<Later> later;
};

/// Runs the steps of a reply file on the state of one account. docs/world-server.md explains the words of a step.
class Script
{
public:
    Script(const Library& library, boost::json::object& state, std::mt19937& dice)
        : _library(library), _scope(library, state, dice), _dice(dice)
    {
    }

    void bind(std::string name, boost::json::value value) { _scope.bind(std::move(name), std::move(value)); }
    /// A refused request leaves the state as it was and answers with the code 500.
    Outcome run(const std::string& file);
    /// The body that the file of this push gives for the account as it is.
    boost::json::value sample(const std::string& route);
    boost::json::value fill(const boost::json::value& form) { return _scope.complete(_scope.fill(form)); }

private:
    using Words = boost::json::object;
    struct Change {
        std::string name, of, key;
        bool operator==(const Change&) const = default;
    };

    void step(const boost::json::value& step);
    void each(const Words& words);
    void act(const Words& words);
    void take(const std::string& typeId, double count);
    void give(const std::string& typeId, double count);
    void set(const std::vector<std::string>& path, boost::json::value value, bool announced = true);
    /// The member, to be written into. An inherited one is first copied into the object itself.
    boost::json::value& own(boost::json::value& of, const std::string& key);
    void battle(const Words& words);
    void push(const boost::json::value& what);
    /// Keeps the names under which data/changes.json may know this change.
    void note(const std::vector<std::string>& path, const std::string& event);
    void announceChanges();

    const Library& _library;
    Scope _scope;
    std::mt19937& _dice;
    Outcome _outcome;
    boost::json::array _gained;
    std::vector<Change> _changes;
};

}
