#pragma once
#include "game/services/core/Core.h"

#include <functional>

namespace game
{

// The device and the installed program: identity, version, log.
struct Mobile {
    static inline bool DEBUG = false; // a setting: the login takes a typed id, and neither the channel's SDK nor updates are used
    static const double TIME;         // of the program's start, in milliseconds

    // Names this device to the statistics server: kept in a file on external storage, which outlives the installed program.
    static std::string getTokenString();

    // Versions are three numbers joined by dots.
    static bool needUpdate(std::string_view first, std::string_view second); // whether the first is the newer one
    static int getNumberByVersionString(std::string_view version);

    // Writes the values into one log line, a blank before each. If the only value is a list, its items are written.
    static void log(const std::vector<engine::Record>& values);
    static inline std::function<void(const std::string& line)> nativeLog; // the log of the channel's SDK; empty until that is there

    static std::string version;               // of the installed program: the build's, unless a setting says otherwise
    static inline std::function<void()> exit; // ends the program; set by `Client`
    // Makes the package `newApk` from `oldApk` ("": the installed one) and `patch`, all given as full paths. Empty if the device cannot.
    static inline std::function<void(const std::string& oldApk, const std::string& newApk, const std::string& patch)> patch;
};

// The ILog that the program installs at its start.
class LogInst : public ILog
{
public:
    static LogInst& inst();
    void log(const std::vector<engine::Record>& values) override { Mobile::log(values); }

private:
    LogInst() = default;
};

}
