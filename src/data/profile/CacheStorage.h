#pragma once

#include <cstdint>
#include <optional>

namespace Data {

/// One value from the server, given out only while it is fresh. Times are Unix milliseconds.
template <class T> class CacheStorage {
public:
    std::int64_t Timeout = 30'000;

    void SetValue(std::int64_t time, T value) {
        _value = std::move(value);
        _setTime = time;
    }
    /// The value; none when there is none or it is stale.
    const T* TryGetValue(std::int64_t time) const { return _value && time < _setTime + Timeout ? &*_value : nullptr; }
    void Invalidate() { _value.reset(); }

private:
    std::optional<T> _value;
    std::int64_t _setTime = 0;
};

}  // namespace Data
