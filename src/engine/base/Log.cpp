/*
 * Passes log lines that reach the lowest level to the replaced sink, or else to the error output,
 * one at a time under a shared lock.
 */
#include "engine/base/Log.h"

#include <cstdio>
#include <mutex>

namespace engine
{

// Recursive, as the sink runs under the lock and may itself log.
static std::recursive_mutex guard;
static Log::Sink theSink;
static Log::Level lowest = Log::INFO;

void Log::write(Level level, std::string_view line)
{
    const std::lock_guard lock(guard);
    if (level < lowest) return;
    std::string clean(line);
    std::replace_if(
        clean.begin(), clean.end(), [](char c) { return c == '\n' || c == '\r'; }, ' ');
    if (theSink) return theSink(level, clean);
    // Indexed by Level, so the order must match the enum.
    static constexpr const char* names[] = {"debug", "info", "warning", "error"};
    std::fprintf(stderr, "%s: %s\n", names[level], clean.c_str());
}

Log::Sink Log::replaceSink(Sink sink)
{
    const std::lock_guard lock(guard);
    std::swap(theSink, sink);
    return sink;
}

void Log::setLowest(Level level)
{
    lowest = level;
}

CapturedLog::CapturedLog()
    : _sinkBefore(Log::replaceSink([this](Log::Level, std::string_view line) {
          _lines += line;
          _lines += '\n';
      }))
{
}

// Puts back the sink found at construction, so nested captures must end in reverse order.
CapturedLog::~CapturedLog()
{
    Log::replaceSink(std::move(_sinkBefore));
}

}
