// Part of every test program.
#include <cstdlib>

// AddressSanitizer asks the program for its options. Those in the variable ASAN_OPTIONS go before them.
extern "C" const char* __asan_default_options();

// Up to GCC 13 the leak checker itself can crash after the last test ("Tracer caught signal 11"), unless it leaves __tls_get_addr alone.
const char* __asan_default_options()
{
    return "intercept_tls_get_addr=0";
}

// Otherwise SDL catches SIGTERM and Ctrl+C, and the tests go on.
[[maybe_unused]] static const int SIGNALS_END_IT = setenv("SDL_NO_SIGNAL_HANDLERS", "1", 0);
