#pragma once

#include <concepts>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

#include "engine/base/Exception.h"
#include "engine/base/Fields.h"

namespace engine {

class JsonError : public Exception {
public:
    using Exception::Exception;
};

/// A JSON value. Objects keep the order of their members, and 64-bit integers never pass through a double.
/// Looking never fails: what is not there is null, so `json["nodes"][3]["mesh"].As<int>(-1)` needs no checks.
class Json {
public:
    using Array = std::vector<Json>;
    using Object = std::vector<std::pair<std::string, Json>>;

    Json();
    Json(std::nullptr_t) : Json() {}
    template <std::same_as<bool> Bool> Json(Bool value) : Json() { _value.emplace<bool>(value); }
    template <std::integral Integer>
    requires(!std::same_as<Integer, bool>) Json(Integer value) : Json() {
        if (std::in_range<std::int64_t>(value))
            _value.emplace<std::int64_t>(value);
        else
            _value.emplace<std::uint64_t>(value);
    }
    /// A float counts as its shortest text: 0.1f is 0.1. Infinity and NaN become null.
    Json(float value);
    Json(double value);
    Json(std::string text);
    Json(std::string_view text) : Json(std::string(text)) {}
    Json(const char* text) : Json(std::string(text)) {}
    Json(Array items);
    Json(Object members);

    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    /// Throws JsonError, with line and column.
    static Json Parse(std::string_view text);
    static std::optional<Json> TryParse(std::string_view text);

    /// The text without any blanks; with an `indent`, with one member a line.
    std::string ToString(int indent = 0) const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(_value); }
    bool IsBool() const { return std::holds_alternative<bool>(_value); }
    bool IsNumber() const { return !IsNull() && !IsBool() && !IsText() && !IsArray() && !IsObject(); }
    bool IsText() const { return std::holds_alternative<std::string>(_value); }
    bool IsArray() const { return std::holds_alternative<Array>(_value); }
    bool IsObject() const { return std::holds_alternative<Object>(_value); }

    /// The items of an array; empty for every other kind of value.
    const Array& Items() const;
    const Object& Members() const;
    std::size_t Size() const { return Items().size() + Members().size(); }

    const Json* Find(std::string_view key) const;
    bool Has(std::string_view key) const { return Find(key) != nullptr; }
    const Json& operator[](std::string_view key) const;
    const Json& operator[](std::size_t index) const;

    /// The value as any type that ReadJson knows; `fallback` when it is null or does not fit.
    template <class T> T As(T fallback = T()) const;

    /// Replaces the member or appends it, and returns it. A value that is no object becomes an empty one first.
    Json& Set(std::string_view key, Json value);
    /// Appends an item and returns it. A value that is no array becomes an empty one first.
    Json& Add(Json item);
    void Remove(std::string_view key);

    /// Numbers, texts and bools turn into each other where that makes sense; none otherwise.
    std::optional<bool> ToBool() const;
    std::optional<std::int64_t> ToInteger() const;
    std::optional<std::uint64_t> ToUnsigned() const;
    std::optional<double> ToDouble() const;
    std::optional<std::string> ToText() const;

    bool operator==(const Json& other) const;

private:
    void Write(std::string& text, int indent, int depth) const;

    // The unsigned form holds only what is too large for the signed one.
    std::variant<std::monostate, bool, std::int64_t, std::uint64_t, double, std::string, Array, Object> _value;
};

/// Writes anything a field can be (see Fields.h). A type with a form of its own has the members `Json ToJson() const`
/// and `bool FromJson(const Json&)`.
template <class T> Json ToJson(const T& value, FieldOptions options = NoOptions);

/// Reads over `value` and tells whether the JSON had the right shape. Unknown keys are ignored and absent ones change
/// nothing; null empties an optional, a pointer, a list or a map and leaves everything else alone. A member or an item
/// that does not fit is skipped with a line in the log.
template <class T> bool ReadJson(const Json& json, T& value);

template <class T> T FromJson(const Json& json) {
    return json.As<T>();
}

namespace detail {

void LogMisfit(std::string_view place, const Json& json);
Json EnumToJson(const EnumTable& names, std::int64_t value);

template <class T>
concept HasOwnJson = requires(T value, const Json& json) {
    value.ToJson(), value.FromJson(json);
};

template <class T, class From> bool Assign(T& value, std::optional<From> read) {
    if (!read) return false;
    if constexpr (std::integral<T> && !std::same_as<T, bool>)
        if (!std::in_range<T>(*read)) return false;
    value = static_cast<T>(std::move(*read));
    return true;
}

template <class T> bool ReadOrSkip(std::string_view place, const Json& json, T& value) {
    const bool fits = ReadJson(json, value);
    if (!fits) LogMisfit(place, json);
    return fits;
}

template <class T> Json RecordToJson(const T& record) {
    Json object = Json::Object();
    ForEachField(record, [&object](std::string_view name, const auto& member, FieldOptions options) {
        Json json = ToJson(member, options);
        if (!(options & OmitWhenAbsent) || !json.IsNull()) object.Set(name, std::move(json));
    });
    return object;
}

template <class T> bool ReadRecord(const Json& json, T& record) {
    if (!json.IsObject()) return false;
    ForEachField(record, [&json](std::string_view name, auto& member, FieldOptions) {
        const Json* found = json.Find(name);
        return found && ReadOrSkip(name, *found, member);
    });
    if constexpr (requires { record.OnDeserialized(); }) record.OnDeserialized();
    return true;
}

template <class T> bool ReadList(const Json& json, T& list) {
    if (!json.IsArray() && !json.IsNull()) return false;
    list.clear();
    for (const Json& itemJson : json.Items()) {
        auto item = typename T::value_type();
        if (ReadOrSkip("list item", itemJson, item)) list.insert(list.end(), std::move(item));
    }
    return true;
}

template <class T> bool ReadMap(const Json& json, T& map) {
    if (!json.IsObject() && !json.IsNull()) return false;
    map.clear();
    for (const auto& [name, itemJson] : json.Members()) {
        auto key = typename T::key_type();
        auto item = typename T::mapped_type();
        if (ReadOrSkip("map key", name, key) && ReadOrSkip(name, itemJson, item)) map[key] = std::move(item);
    }
    return true;
}

/// What a pointer pointed to may be shared, so it is replaced and not written to.
template <class T> bool ReadNullable(const Json& json, T& nullable) {
    T read{};
    if (!json.IsNull()) {
        if constexpr (PointerField<T>) {
            auto* record = new std::remove_const_t<typename T::element_type>();
            read.reset(record);
            if (!ReadJson(json, *record)) return false;
        } else if (!ReadJson(json, read.emplace())) {
            return false;
        }
    }
    nullable = std::move(read);
    return true;
}

template <class T> bool ReadFixedCount(const Json& json, T& items, std::size_t count) {
    for (std::size_t i = 0; i < count; ++i) ReadOrSkip("array item", json[i], items[i]);
    return json.IsArray();
}

}  // namespace detail

template <class T> Json ToJson(const T& value, [[maybe_unused]] FieldOptions options) {
    if constexpr (detail::HasOwnJson<T>) {
        return value.ToJson();
    } else if constexpr (Described<T>) {
        return detail::RecordToJson(value);
    } else if constexpr (std::is_enum_v<T>) {
        if constexpr (NamedEnum<T>)
            if (!(options & AsNumber)) return detail::EnumToJson(NamesOf(value), static_cast<std::int64_t>(value));
        return static_cast<std::int64_t>(value);
    } else if constexpr (OptionalField<T> || PointerField<T>) {
        return value ? ToJson(*value, options) : Json();
    } else if constexpr (std::constructible_from<Json, const T&>) {
        return Json(value);
    } else if constexpr (MapField<T>) {
        Json object = Json::Object();
        for (const auto& [key, item] : value) object.Set(*ToJson(key).ToText(), ToJson(item, options));
        return object;
    } else {
        Json array = Json::Array();
        if constexpr (VectorField<T>) {
            for (int i = 0; i < T::length(); ++i) array.Add(value[i]);
        } else {
            for (const auto& item : value) array.Add(ToJson(item, options));
        }
        return array;
    }
}

template <class T> bool ReadJson(const Json& json, T& value) {
    if constexpr (std::same_as<T, Json>) {
        value = json;
        return true;
    } else if constexpr (detail::HasOwnJson<T>) {
        return value.FromJson(json) || json.IsNull();
    } else if constexpr (Described<T>) {
        return json.IsNull() || detail::ReadRecord(json, value);
    } else if constexpr (OptionalField<T> || PointerField<T>) {
        return detail::ReadNullable(json, value);
    } else if constexpr (std::same_as<T, std::string>) {
        return json.IsNull() || detail::Assign(value, json.ToText());
    } else if constexpr (MapField<T>) {
        return detail::ReadMap(json, value);
    } else if constexpr (ListField<T>) {
        return detail::ReadList(json, value);
    } else if constexpr (ArrayField<T>) {
        return json.IsNull() || detail::ReadFixedCount(json, value, value.size());
    } else if constexpr (VectorField<T>) {
        return json.IsNull() || detail::ReadFixedCount(json, value, T::length());
    } else if constexpr (NamedEnum<T>) {
        return json.IsNull() ||
               detail::Assign(value, json.IsText() ? NamesOf(value).Parse(*json.ToText()) : json.ToInteger());
    } else if constexpr (std::same_as<T, bool>) {
        return json.IsNull() || detail::Assign(value, json.ToBool());
    } else if constexpr (std::unsigned_integral<T>) {
        return json.IsNull() || detail::Assign(value, json.ToUnsigned());
    } else if constexpr (std::floating_point<T>) {
        return json.IsNull() || detail::Assign(value, json.ToDouble());
    } else {
        static_assert(std::integral<T> || std::is_enum_v<T>, "This type needs Fields, or ToJson and FromJson");
        return json.IsNull() || detail::Assign(value, json.ToInteger());
    }
}

template <class T> T Json::As(T fallback) const {
    if (!IsNull()) detail::ReadOrSkip("value", *this, fallback);
    return fallback;
}

}  // namespace engine
