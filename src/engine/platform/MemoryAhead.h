#pragma once

#include <cstddef>
#include <memory>

namespace engine {

/// Memory that the main thread is about to need in large pieces. The system hands it out page by page when it is first
/// touched, which can take 5 ms a megabyte; here a worker touches it.
class MemoryAhead {
public:
    explicit MemoryAhead(std::size_t megabytes);

    /// True when it has been touched. Then this object must go, which leaves the memory to whoever asks next.
    bool IsReady() const { return _pieces.use_count() == 1; }

private:
    struct Pieces;
    std::shared_ptr<Pieces> _pieces;
};

}  // namespace engine
