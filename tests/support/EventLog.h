#pragma once

#include <tuple>
#include <type_traits>
#include <vector>

#include "engine/base/Event.h"

namespace engine {

/// For tests: counts the raises of an event and keeps a copy of the first argument of each, where it can be copied.
template <class... Args> class EventLog {
public:
    using Entry = std::remove_cvref_t<std::tuple_element_t<0, std::tuple<Args..., std::nullptr_t>>>;

    explicit EventLog(Event<Args...>& event)
        : _connection(event.Connect([this](Args&... args) { Note(args..., nullptr); })) {}
    EventLog(const EventLog&) = delete;

    int Count() const { return _count; }
    const Entry& operator[](int index) const { return _entries.at(index)->Value; }
    const Entry& Last() const { return (*this)[_count - 1]; }

    void Clear() {
        _count = 0;
        _entries.clear();
    }

private:
    struct Copy {
        Entry Value;
    };

    void Note([[maybe_unused]] const Entry& first, const auto&...) {
        ++_count;
        if constexpr (std::is_copy_constructible_v<Entry>) _entries.push_back(std::make_shared<Copy>(Copy{first}));
    }

    int _count = 0;
    std::vector<std::shared_ptr<Copy>> _entries;
    Connection _connection;
};

}  // namespace engine
