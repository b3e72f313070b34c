#pragma once
// Counts what a piece of work allocates, for what promises to allocate nothing once it is warm. Only
// sanitized builds can tell; others count none.

#include <cstddef>

#if __has_feature(address_sanitizer)
#include <sanitizer/allocator_interface.h>
#endif

namespace engine {

inline size_t allocations = 0;

template <class Work>
size_t AllocationsIn(Work&& work) {
#if __has_feature(address_sanitizer)
    static const int installed = __sanitizer_install_malloc_and_free_hooks(
        [](const volatile void*, size_t) { ++allocations; }, [](const volatile void*) {});
    if (!installed) return ~size_t(0);
#endif
    const size_t before = allocations;
    work();
    return allocations - before;
}

}  // namespace engine
