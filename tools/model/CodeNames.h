#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

#include <string>
#include <string_view>
#include <utility>

namespace model
{

// The name of an enumerator as the compiler writes it; for a value without one, an expression in parentheses.
template<auto value>
consteval std::string_view enumerator()
{
    const std::string_view all = __PRETTY_FUNCTION__;
    const std::string_view name = all.substr(all.find("value = ") + 8);
    return name.substr(0, name.find_first_of(";]"));
}

// The name of a code of one of these signals, without its namespace; else its number.
template<class... Signals>
std::string codeName(int code)
{
    std::string found = std::to_string(code);
    const auto look = [&]<class Signal, int... I>(Signal*, std::integer_sequence<int, I...>) {
        constexpr std::string_view name = engine::className<Signal>();
        constexpr int first = engine::codesOf(name.substr(name.rfind(':') + 1));
        const auto take = [&](int value, std::string_view text) {
            if (value == code && text.find('(') == text.npos) found = text.substr(text.rfind(':') + 1);
        };
        (take(first + I, enumerator<typename Signal::Code(first + I)>()), ...);
    };
    (look(static_cast<Signals*>(nullptr), std::make_integer_sequence<int, 200>()), ...);
    return found;
}

}
