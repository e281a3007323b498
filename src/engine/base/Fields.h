#pragma once

#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/base/Enum.h"
#include "engine/base/OrderedMap.h"

// A class lists its members once, and JSON, XML, layouts and the developer views all follow that list, in its order:
//
//     template <class V> static void Fields(V& v) {
//         Base::Fields(v);
//         v("SPD", &Skills::Speed);                            // a member, also a private one
//         v("MyELO", &Skills::MyElo, engine::OmitWhenAbsent);  // with options
//         v("Level", &Skills::Level, &Skills::SetLevel);       // a getter and its setter
//         v("OnPlayClicked", &Skills::OnPlayClicked);          // a handler: for layouts, passed over by JSON and XML
//     }
//
// A record with a public `void OnDeserialized()` has it called after it was read.

namespace engine {

enum FieldOptions : unsigned {
    NoOptions = 0,
    OmitWhenAbsent = 1,  // an empty optional or pointer is left out instead of written as null
    AsNumber = 2,        // enumerators, also those in a list, are written as numbers instead of names
    MayBeAbsent = 4,     // a layout need not have the node that this field refers to
};

constexpr FieldOptions operator|(FieldOptions a, FieldOptions b) {
    return static_cast<FieldOptions>(unsigned{a} | unsigned{b});
}

namespace detail {

struct AnyFieldVisitor {
    template <class... Arguments> void operator()(Arguments&&...) {}
};

/// Hands the data of one record to `Visit`. `Object` is const while the record is only looked at.
template <class Object, class Visit> struct DataVisitor {
    Object& Record;
    Visit& OnField;

    template <class Member, class Class>
    void operator()(std::string_view name, Member Class::*member, FieldOptions options = NoOptions) {
        if constexpr (!std::is_function_v<Member>) OnField(name, Record.*member, options);
    }

    template <class Getter, class Setter>
    requires std::is_member_function_pointer_v<Setter>
    void operator()(std::string_view name, Getter get, Setter set, FieldOptions options = NoOptions) {
        if constexpr (std::is_const_v<Object>) {
            OnField(name, (Record.*get)(), options);
        } else {
            auto value = (Record.*get)();
            if (OnField(name, value, options)) (Record.*set)(std::move(value));
        }
    }
};

}  // namespace detail

/// A class with a list of fields.
template <class T>
concept Described = requires(detail::AnyFieldVisitor& visitor) {
    T::Fields(visitor);
};

/// Calls `visit(name, value, options)` for each field that holds data. For a record that is not const, `visit` returns
/// whether it changed the value: only then is a setter called.
template <class T, class Visit> void ForEachField(T& record, Visit visit) {
    detail::DataVisitor<T, Visit> visitor{record, visit};
    std::remove_const_t<T>::Fields(visitor);
}

// The shapes a field can have besides numbers, texts, enumerations and records.

template <class T>
concept OptionalField = requires(T value) {
    value.has_value(), value.reset(), *value;
};

/// A shared or unique pointer.
template <class T>
concept PointerField = requires(T value) {
    value.reset(new typename T::element_type), *value;
};

template <class T>
concept MapField = requires {
    typename T::key_type;
    typename T::mapped_type;
};

/// A vector or a set: whatever can be cleared, walked and added to.
template <class T>
concept ListField = !MapField<T> && requires(T list, typename T::value_type item) {
    list.clear();
    list.insert(list.end(), std::move(item));
};

/// A std::array.
template <class T>
concept ArrayField = requires(T array) {
    std::tuple_size<T>::value, array.data();
};

/// A glm vector or quaternion.
template <class T>
concept VectorField = requires(T vector) {
    T::length(), vector.x;
};

}  // namespace engine
