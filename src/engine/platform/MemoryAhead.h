#pragma once

#include <cstddef>
#include <memory>

namespace engine {

/// Prepares memory that the main thread will soon need in large pieces. The system provides each page only when it is
/// used for the first time, which can take 5 ms for a megabyte. Here a worker thread does that first use.
class MemoryAhead {
public:
    explicit MemoryAhead(std::size_t megabytes);

    /// True when the memory is prepared. Then destroy this object: whoever needs memory next gets these pages.
    bool IsReady() const { return _pieces.use_count() == 1; }

private:
    struct Pieces;
    std::shared_ptr<Pieces> _pieces;
};

}  // namespace engine
