#pragma once

#include <initializer_list>
#include <string_view>
#include <type_traits>

#include "engine/base/Exception.h"
#include "engine/base/Format.h"
#include "engine/formats/Json.h"

/// The parameters of an app event, in the order in which they were added: `{{"Type", "Racket"}, {"ItemID", 37}}`.
/// Numbers and bools keep their type, and an enumerator is stored by its name.
class EventParameters {
public:
    struct Entry {
        template <class T> Entry(std::string_view key, const T& value) : Key(key) {
            if constexpr (std::is_enum_v<T>) {
                Value = engine::ToText(value);
            } else {
                Value = value;
            }
        }

        std::string_view Key;
        engine::Json Value;
    };

    EventParameters() = default;
    EventParameters(std::initializer_list<Entry> entries) { Add(entries); }

    /// Throws if a key has been added already.
    EventParameters& Add(std::initializer_list<Entry> entries) {
        for (const Entry& entry : entries) {
            if (_table.Has(entry.Key)) throw engine::Exception(engine::Format("Parameter '{0}' twice", entry.Key));
            _table.Set(entry.Key, entry.Value);
        }
        return *this;
    }
    template <class T> EventParameters& Add(std::string_view key, const T& value) { return Add({Entry(key, value)}); }

    const engine::Json& Table() const { return _table; }

private:
    engine::Json _table = engine::Json::Object();
};
