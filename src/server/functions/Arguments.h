#pragma once

#include "backend/messages/RequestMessage.h"
#include "engine/formats/Json.h"

/// engine::ReadJson skips values that do not fit, and turns texts into numbers. A server must not guess, so it checks
/// the arguments with this first.
namespace Server::Arguments {

/// Whether all values that are present have the type and the range of their member. Null always fits.
template <class T> bool HaveShapeOf(const engine::Json& json) {
    if (json.IsNull()) return true;

    if constexpr (std::same_as<T, engine::Json>) {
        return true;
    } else if constexpr (requires(T value) { value.FromJson(json); }) {
        return T().FromJson(json);
    } else if constexpr (engine::Described<T>) {
        static const T record{};
        bool fits = json.IsObject();
        engine::ForEachField(record, [&]<class Member>(std::string_view name, const Member&, engine::FieldOptions) {
            fits = fits && HaveShapeOf<Member>(json[name]);
        });
        return fits;
    } else if constexpr (engine::OptionalField<T>) {
        return HaveShapeOf<typename T::value_type>(json);
    } else if constexpr (std::same_as<T, std::string>) {
        return json.IsText();
    } else if constexpr (engine::MapField<T>) {
        const auto fits = [](const auto& member) { return HaveShapeOf<typename T::mapped_type>(member.second); };
        return json.IsObject() && std::ranges::all_of(json.Members(), fits);
    } else if constexpr (engine::ListField<T>) {
        return json.IsArray() && std::ranges::all_of(json.Items(), HaveShapeOf<typename T::value_type>);
    } else if constexpr (engine::NamedEnum<T>) {
        if (json.IsText()) return engine::ParseEnum<T>(*json.ToText()).has_value();
        return HaveShapeOf<std::int32_t>(json) && NamesOf(T{}).Find(*json.ToInteger());
    } else if constexpr (std::same_as<T, bool>) {
        return json.IsBool();
    } else if constexpr (std::floating_point<T>) {
        return json.IsNumber() && std::abs(*json.ToDouble()) <= std::numeric_limits<T>::max();
    } else {
        const std::optional<std::int64_t> whole = json.IsNumber() ? json.ToInteger() : std::nullopt;
        return whole && std::in_range<T>(*whole) && static_cast<double>(*whole) == json.ToDouble();
    }
}

/// The arguments as a message. None if one of them has the wrong type, or if one is missing that every client sends.
template <Networking::Message M> std::optional<M> Read(const engine::Json& arguments) {
    if constexpr (engine::Described<M>) {
        static const engine::Json blank = Networking::RequestMessage(M()).SerializeToDictionary();
        const auto isMissing = [&](const auto& member) {
            return !member.second.IsNull() && arguments[member.first].IsNull();
        };
        if (std::ranges::any_of(blank.Members(), isMissing) || !HaveShapeOf<M>(arguments)) return std::nullopt;
        return arguments.As<M>();
    } else {
        return M();
    }
}

}  // namespace Server::Arguments
