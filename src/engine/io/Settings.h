#pragma once
#include "engine/base/Record.h"

namespace engine
{

// The settings file: JSON, with the keys that docs/settings.md lists. What a file leaves out has its default.
struct Settings {
    // Reads the file that follows "--settings", else settings.json in the user's configuration folder; without either, gives the defaults.
    // A file that cannot be used throws std::runtime_error, which says what is wrong with it.
    static Record load(std::span<const char* const> arguments);
    static Record read(const std::string& file);
    static Record defaults();
};

}
