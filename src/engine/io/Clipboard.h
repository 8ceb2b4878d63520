#pragma once
#include <string>
#include <string_view>

namespace engine
{

// The system's clipboard. text() is "" if there is no clipboard, or no text in it.
class Clipboard
{
public:
    static std::string text();
    static void setText(std::string_view text);
};

}
