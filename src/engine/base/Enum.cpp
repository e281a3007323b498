/*
 * Looks up an enum's entries by value or by name, in the order in which they were added, so the
 * first of several equal values gives the name.
 */
#include "engine/base/Enum.h"

#include <algorithm>

#include "engine/base/Strings.h"

namespace engine {

const EnumTable::Entry* EnumTable::Find(std::int64_t value) const {
    const auto found = std::ranges::find(_entries, value, &Entry::Value);
    return found == _entries.end() ? nullptr : &*found;
}

std::optional<std::int64_t> EnumTable::Parse(std::string_view text) const {
    text = Trim(text);
    // Exact spelling goes first, so names that differ only in case stay distinct.
    for (const Entry& entry : _entries)
        if (entry.JsonName == text || entry.Name == text) return entry.Value;
    for (const Entry& entry : _entries)
        if (EqualsIgnoringCase(entry.JsonName, text) || EqualsIgnoringCase(entry.Name, text)) return entry.Value;
    // A number need not belong to an entry.
    return ParseNumber<std::int64_t>(text);
}

void EnumTable::AddNext(std::int64_t value, std::string_view& names) {
    _entries.emplace_back(value, Trim(TakeUntil(names, ',')));
}

}  // namespace engine
