#pragma once
#include "game/services/core/Core.h"

#include <functional>

namespace game
{

// What belongs to the device.
struct Mobile {
    static inline bool DEBUG = false; // the login takes a typed id, without channel and updates: a setting
    static const double TIME;         // of the program's start, in milliseconds

    // Names this device to the statistics server: kept in a file on external storage, which outlives the installed program.
    static std::string getTokenString();

    // Versions are three numbers joined by dots.
    static bool needUpdate(std::string_view first, std::string_view second); // the first is the newer one
    static int getNumberByVersionString(std::string_view version);

    // One line: each value after a blank. A list given alone counts as the values.
    static void log(const std::vector<engine::Record>& values);
    static inline std::function<void(const std::string& line)> nativeLog; // the channel's, once it is there

    static std::string version;               // of the installed program: the build's, unless a setting says otherwise
    static inline std::function<void()> exit; // ends the program; set by it
    // Makes a new package of an old one ("" for the installed one) and a patch, all by their full paths. Set where the device can.
    static inline std::function<void(const std::string& oldApk, const std::string& newApk, const std::string& patch)> patch;
};

// The sink that the program installs at its start.
class LogInst : public ILog
{
public:
    static LogInst& inst();
    void log(const std::vector<engine::Record>& values) override { Mobile::log(values); }

private:
    LogInst() = default;
};

}
