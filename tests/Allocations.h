#pragma once
// Counts what a test's thread allocates, to hold frames and steps to taking no memory.

#include <cstddef>

// Of the address checker, for which Debian ships no header; other builds lack it.
extern "C" [[gnu::weak]] int __sanitizer_install_malloc_and_free_hooks(void (*onMalloc)(const volatile void*,
                                                                                        std::size_t),
                                                                       void (*onFree)(const volatile void*));

inline constinit thread_local int Allocations = 0; // the server has threads of its own

/// False where nothing can count: in a build without address checks.
inline bool CountAllocations() {
    if (!__sanitizer_install_malloc_and_free_hooks) return false;
    static const int hooks = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, std::size_t) { ++Allocations; }, [](const volatile void*) {});
    Allocations = 0;
    return hooks > 0;
}
