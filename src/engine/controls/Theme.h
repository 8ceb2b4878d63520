#pragma once
#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>

namespace engine
{

enum Themed : bool { UNTHEMED, THEMED };

// Gives controls their look as they are made: the constructor of a control applies the installed theme's function for its
// class, so whatever is set afterwards wins. A control made UNTHEMED starts bare.
class Theme
{
public:
    template<class C>
    void style(std::function<void(C&)> look)
    {
        _looks[typeid(C)] = [look = std::move(look)](void* control) { look(*static_cast<C*>(control)); };
    }

    static void install(Theme theme); // for all controls made from now on
    static void remove();

    // For constructors. A subclass with a look of its own makes its base UNTHEMED.
    template<class C>
    static void apply(C& control, Themed themed)
    {
        if (themed) apply(typeid(C), &control);
    }

private:
    static void apply(std::type_index type, void* control);

    std::unordered_map<std::type_index, std::function<void(void*)>> _looks;
};

}
