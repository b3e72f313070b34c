#include "engine/base/ReusedMemory.h"

#include <new>
#include <utility>

namespace engine {

#if __has_feature(address_sanitizer)
static constexpr bool isReused = false;  // so that the sanitizer sees the use of what was freed
#else
static constexpr bool isReused = true;
#endif

static constexpr size_t step = 64, largestKept = 4096;

// By size, each linked through the memory itself. They are never freed: events that last as long as the
// program may give theirs back after everything else is gone.
struct FreeMemory {
    FreeMemory* next;
};
static constinit FreeMemory* freeMemory[largestKept / step + 1] = {};

void* ReusedMemory::operator new(size_t size) {
    const size_t steps = (size + step - 1) / step;
    if (!isReused || size > largestKept || !freeMemory[steps]) return ::operator new(steps * step);
    return std::exchange(freeMemory[steps], freeMemory[steps]->next);
}

void ReusedMemory::operator delete(void* memory, size_t size) {
    if (!isReused || size > largestKept) return ::operator delete(memory);
    FreeMemory*& first = freeMemory[(size + step - 1) / step];
    first = new (memory) FreeMemory{first};
}

}  // namespace engine
