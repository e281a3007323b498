#include "engine/platform/MemoryAhead.h"

#include <malloc.h>

#include <cstdlib>
#include <vector>

#include "engine/tasks/Workers.h"

namespace engine {
namespace {

constexpr std::size_t Megabyte = 1 << 20;
constexpr std::size_t PieceSize = 24 * Megabyte;  // the C library takes larger ones from the system and gives them back
constexpr std::size_t PageSize = 4096;

}  // namespace

struct MemoryAhead::Pieces {
    ~Pieces() {
        for (void* piece : List) std::free(piece);
    }

    std::vector<void*> List;
};

MemoryAhead::MemoryAhead(std::size_t megabytes) : _pieces(std::make_shared<Pieces>()) {
    mallopt(M_MMAP_THRESHOLD, PieceSize + Megabyte);
    mallopt(M_TRIM_THRESHOLD, static_cast<int>(2 * megabytes * Megabyte));
    for (std::size_t size = 0; size < megabytes * Megabyte; size += PieceSize) {
        if (void* piece = std::malloc(PieceSize)) _pieces->List.push_back(piece);
    }
    Workers::Post([pieces = _pieces] {
        for (void* piece : pieces->List) {
            for (std::size_t place = 0; place < PieceSize; place += PageSize) {
                static_cast<volatile char*>(piece)[place] = 0;
            }
        }
    });
}

}  // namespace engine
