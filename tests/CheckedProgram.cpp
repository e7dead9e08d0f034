// Is part of every program of the build type Check, so that nobody who starts one has to remember any of it.

#include <cstdlib>

/// Options that the variable ASAN_OPTIONS may still change.
extern "C" const char* __asan_default_options() {
    // The leak check guesses where a thread's variables lie from the memory before them. It guesses wrong, and crashes,
    // when the lengths of path, arguments and environment fall badly.
    return "intercept_tls_get_addr=0:"
           // Freed memory is watched until 64 MB more were freed, not 256: fetching fresh pages is most of a short
           // test's time.
           "quarantine_size_mb=64:"
           "print_suppressions=0";
}

/// The library that knows the machine's fonts forgets some bytes while it reads its settings, and the desktop's bus when
/// there is a display but no bus.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\nleak:libdbus"; }

/// The leak check cannot follow what a graphics driver holds once it is unloaded, so none ever is.
extern "C" int dlclose(void*) { return 0; }

/// Nor does it understand driver threads that end with the program.
__attribute__((constructor)) static void KeepDriversToOneThread() {
    setenv("LP_NUM_THREADS", "0", false);
    setenv("MESA_SHADER_CACHE_DISABLE", "true", false);
}
