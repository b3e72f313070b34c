#pragma once
// For what is made and dropped hundreds of times a second, such as routines and subscriptions: memory from
// free lists, so that a fight allocates nothing once it is warm. On the main thread only.

#include <cstddef>

namespace engine {

struct ReusedMemory {
    static void* operator new(size_t size);
    static void operator delete(void* memory, size_t size);
};

}  // namespace engine
