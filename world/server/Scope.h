#pragma once
#include "Library.h"
#include <boost/json.hpp>
#include <map>
#include <random>
#include <string>
#include <string_view>
#include <vector>

namespace world
{

/// What an expression of a reply file can name: the names bound for this request, the account's state and the shared data.
/// Expressions are read and worked out in one pass; an absent value counts as 0, an empty text or false.
class Scope
{
public:
    Scope(const Library& library, boost::json::object& state, std::mt19937& dice) : _library(library), _state(state), _dice(dice) {}

    void bind(std::string name, boost::json::value value) { _names[std::move(name)] = std::move(value); }
    void unbind(const std::string& name) { _names.erase(name); }
    bool knows(const std::string& name) const { return _names.contains(name); }
    const Library& library() const { return _library; }
    boost::json::object& state() const { return _state; }
    std::mt19937& dice() const { return _dice; }

    boost::json::value evaluate(std::string_view expression) const;
    /// A template: every text that begins with "=" is replaced by what the rest gives; also in the keys of objects.
    boost::json::value fill(const boost::json::value& form) const;
    /// Gives every object with the key "like" the members of that file which it lacks. Nulls, and keys that begin with "_", stay out.
    boost::json::value complete(boost::json::value value) const;
    /// The steps of a path such as "heroes[request.heroId].level".
    std::vector<std::string> path(std::string_view expression) const;

    /// The element of a list, or the member of an object: its own, or that of the files which its "like" names. Null if there is none.
    boost::json::value member(const boost::json::value& of, const std::string& key) const;

private:
    friend class Expression;
    /// For the members of an object, which is called `it` there. Lasts no longer than both.
    Scope(const Scope& outer, const boost::json::value& it)
        : _library(outer._library), _state(outer._state), _dice(outer._dice), _outer(&outer), _it(&it)
    {
    }
    /// What is bound to the name, or null.
    const boost::json::value* named(std::string_view name) const
    {
        if (_it && name == "it") return _it;
        return _outer ? _outer->named(name) : _names.if_contains(name);
    }
    /// The member that the files named by "like" have under this key; null if none of them has it.
    const boost::json::value* inherited(const boost::json::object& object, std::string_view key) const;

    const Library& _library;
    boost::json::object& _state;
    std::mt19937& _dice;
    boost::json::object _names;
    const Scope* _outer = nullptr;
    const boost::json::value* _it = nullptr;
    /// What `it` has inherited, as far as it was needed: worked out once.
    mutable std::map<std::string, boost::json::value> _inherited;
};

}
