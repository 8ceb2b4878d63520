#pragma once
#include <string>
#include <string_view>

namespace engine
{

// The system's clipboard. Empty where there is none, or no text in it.
class Clipboard
{
public:
    static std::string text();
    static void setText(std::string_view text);
};

}
