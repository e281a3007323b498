#pragma once

#include <cstdint>

/// Counts how often this thread allocates from the heap, from construction on.
class AllocationCounter {
public:
    AllocationCounter();

    std::int64_t Count() const;

private:
    std::int64_t _start;
};
