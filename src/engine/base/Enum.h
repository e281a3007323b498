#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {

/// The one table of an enumeration's names: for texts, JSON, XML and the developer views. It is found through a
/// function `NamesOf(TheEnum)` beside the enumeration, which ENUM_NAMES writes. Where JSON names differ, write it out:
///
///     inline const engine::EnumTable& NamesOf(Side) {
///         static const engine::EnumTable names{{Side::Left, "Left", "l"}, {Side::Right, "Right", "r"}};
///         return names;
///     }
class EnumTable {
public:
    struct Entry {
        template <class E>
        Entry(E value, std::string_view name, std::string_view jsonName = {})
            : Value(static_cast<std::int64_t>(value)), Name(name), JsonName(jsonName.empty() ? name : jsonName) {}

        std::int64_t Value;
        std::string_view Name;
        std::string_view JsonName;
    };

    EnumTable(std::initializer_list<Entry> entries) : _entries(entries) {}

    /// `names` is a literal that lists the values' names, separated by commas.
    template <class E> EnumTable(std::string_view names, std::initializer_list<E> values) {
        for (const E value : values) AddNext(static_cast<std::int64_t>(value), names);
    }

    std::span<const Entry> Entries() const { return _entries; }

    /// The row of a value, or none for a value without a name.
    const Entry* Find(std::int64_t value) const;

    /// Reads a name, a JSON name (exact first, then in any letter case) or digits.
    std::optional<std::int64_t> Parse(std::string_view text) const;

private:
    void AddNext(std::int64_t value, std::string_view& names);

    std::vector<Entry> _entries;
};

template <class E>
concept NamedEnum = std::is_enum_v<E> && requires(E value) {
    NamesOf(value);
};

/// The name of a value; empty for one without a name.
template <NamedEnum E> std::string_view EnumName(E value) {
    const EnumTable::Entry* entry = NamesOf(value).Find(static_cast<std::int64_t>(value));
    return entry ? entry->Name : std::string_view();
}

template <NamedEnum E> std::optional<E> ParseEnum(std::string_view text) {
    const std::optional<std::int64_t> value = NamesOf(E{}).Parse(text);
    return value ? std::optional(static_cast<E>(*value)) : std::nullopt;
}

/// All named values, in the table's order.
template <NamedEnum E> std::vector<E> EnumValues() {
    std::vector<E> values;
    for (const EnumTable::Entry& entry : NamesOf(E{}).Entries()) values.push_back(static_cast<E>(entry.Value));
    return values;
}

}  // namespace engine

/// Stands below an enumeration, in its namespace: `ENUM_NAMES(ClanRole, None, Member, Leader)`. Inside a class it is
/// written `friend ENUM_NAMES(...)`.
#define ENUM_NAMES(Enum, ...)                                                                              \
    inline const ::engine::EnumTable& NamesOf(Enum) {                                                      \
        using Named_ = Enum;                                                                               \
        using enum Enum;                                                                                   \
        static const ::engine::EnumTable names_(#__VA_ARGS__, std::initializer_list<Named_>{__VA_ARGS__}); \
        return names_;                                                                                     \
    }
