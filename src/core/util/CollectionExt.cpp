#include "core/util/CollectionExt.h"

#include "core/util/SubtractiveStream.h"
#include "engine/base/Exception.h"

namespace CollectionExt {

void detail::ThrowEmpty() {
    throw engine::Exception("Collection cannot be empty");
}

void detail::ThrowOutOfRange() {
    throw engine::Exception("Index was out of range");
}

std::int32_t detail::ShufflePickBelow(std::int32_t count) {
    static SubtractiveStream stream = SubtractiveStream::FromClock();
    return stream.NextBelow(count);
}

engine::Bytes MergeArray(engine::ByteView first, engine::ByteView second) {
    engine::Bytes merged(first.size() + second.size());
    std::ranges::copy(second, std::ranges::copy(first, merged.begin()).out);
    return merged;
}

}  // namespace CollectionExt
