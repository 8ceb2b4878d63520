#pragma once
#include "Drawings.h"

#include <stdexcept>

namespace world
{

// The arguments of one drawing by their index, from 1. Index 0 is the name of the drawing.
class Words
{
public:
    explicit Words(Recipe r) : _r(std::move(r)) {}
    std::string text(size_t n, const std::string& otherwise = "") const { return n < _r.words.size() ? _r.words[n] : otherwise; }
    double number(size_t n, double otherwise) const
    {
        try {
            return n < _r.words.size() ? std::stod(_r.words[n]) : otherwise;
        } catch (const std::exception&) {
            throw std::runtime_error("\"" + _r.words[n] + "\" is no number");
        }
    }
    bool state(const std::string& s) const { return _r.index.ends_with("_" + s); }
    size_t count() const { return _r.words.size(); }
    Words from(size_t n) const { return Words({_r.index, _r.width, _r.height, {_r.words.begin() + long(n), _r.words.end()}}); }

private:
    const Recipe _r;
};

struct Pair {
    Colour top, foot;
};

Pair tone(const std::string& name); // throws if there is none of that name

// In Landscapes.cpp.
void scene(Pen& pen, const Words& words);
void loading(Pen& pen, const Words& words);
void sky(Pen& pen, const Words& words);
void land(Pen& pen, const Words& words);

// In Games.cpp.
void wheel(Pen& pen, const Words& words);
void hand(Pen& pen, const Words& words);
void die(Pen& pen, const Words& words);
void halo(Pen& pen, const Words& words);
void reef(Pen& pen, const Words& words);
void trail(Pen& pen, const Words& words);
void heap(Pen& pen, const Words& words);

}
