#include "support/AllocationCounter.h"

#include <cstdlib>
#include <new>

namespace {
thread_local std::int64_t allocations = 0;
}

AllocationCounter::AllocationCounter() : _start(allocations) {}

std::int64_t AllocationCounter::Count() const {
    return allocations - _start;
}

#ifdef __SANITIZE_ADDRESS__

// The sanitizer brings its own operator new, and offers this hook instead.
extern "C" void __sanitizer_malloc_hook(const volatile void*, std::size_t) {
    ++allocations;
}

#else

void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept {
    std::free(memory);
}

void operator delete(void* memory, std::size_t) noexcept {
    std::free(memory);
}

#endif
