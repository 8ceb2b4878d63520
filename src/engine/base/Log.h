#pragma once
#include "engine/base/Text.h"

#include <functional>

namespace engine
{

// The developer's log: one line an event, on the error output. Never log tokens, passwords, or ids that are enough to log in.
class Log
{
public:
    enum Level { DEBUG, INFO, WARNING, ERROR };
    using Sink = std::function<void(Level, std::string_view line)>;

    template<class... Parts>
    static void debug(const Parts&... parts)
    {
        write(DEBUG, text(parts...));
    }
    template<class... Parts>
    static void info(const Parts&... parts)
    {
        write(INFO, text(parts...));
    }
    template<class... Parts>
    static void warning(const Parts&... parts)
    {
        write(WARNING, text(parts...));
    }
    template<class... Parts>
    static void error(const Parts&... parts)
    {
        write(ERROR, text(parts...));
    }

    static void write(Level level, std::string_view line); // from any thread; line breaks become spaces
    static Sink replaceSink(Sink sink);                    // returns the previous one; an empty one stands for the error output
    static void setLowest(Level level);                    // INFO at the start
};

// Keeps the log lines written while it lives, for tests.
class CapturedLog
{
public:
    CapturedLog();
    ~CapturedLog();
    const std::string& lines() const { return _lines; }
    bool has(std::string_view part) const { return _lines.find(part) != std::string::npos; }

private:
    std::string _lines;
    Log::Sink _sinkBefore;
};

}
