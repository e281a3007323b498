#include "engine/formats/Binary.h"

#include <algorithm>

#include "engine/base/Format.h"

namespace engine {

void BinaryWriter::WriteBytes(ByteView bytes) {
    if (_growing) {
        _growing->insert(_growing->end(), bytes.begin(), bytes.end());
    } else {
        if (bytes.size() > _free.size()) throw Exception("The buffer is full and not expandable");
        std::ranges::copy(bytes, _free.begin());
        _free = _free.subspan(bytes.size());
    }
    _position += bytes.size();
}

std::size_t BinaryReader::ReadCount(std::size_t smallestElementSize) {
    const std::int32_t count = ReadInt32();
    if (count < 0 || static_cast<std::size_t>(count) > Remaining() / smallestElementSize)
        throw BadData(Format("A list of {0} elements cannot lie in {1} bytes", count, Remaining()));
    return count;
}

}  // namespace engine
