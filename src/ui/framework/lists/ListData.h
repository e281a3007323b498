#pragma once

#include <memory>
#include <typeinfo>
#include <vector>

#include "engine/base/Exception.h"

namespace UI {

/// One value of any type, as a list shows it. Copies share the value.
class ListDatum {
public:
    ListDatum() = default;
    template <class T>
    explicit ListDatum(std::shared_ptr<const T> value) : _value(std::move(value)), _type(&typeid(T)) {}

    explicit operator bool() const { return _value != nullptr; }

    /// The value; none when the datum is empty or of another type.
    template <class T> const T* TryAs() const {
        return _value && *_type == typeid(T) ? static_cast<const T*>(_value.get()) : nullptr;
    }

    template <class T> const T& As() const {
        if (const T* value = TryAs<T>()) return *value;
        throw engine::Exception("A list item has no datum, or one of another type than it shows.");
    }

private:
    std::shared_ptr<const void> _value;
    const std::type_info* _type = nullptr;
};

/// The data of a list. Any vector converts to it, and reading a datum copies nothing.
class ListData {
public:
    ListData() = default;

    template <class T> ListData(std::vector<T> values) {
        const auto shared = std::make_shared<const std::vector<T>>(std::move(values));
        _data.reserve(shared->size());
        for (const T& value : *shared) _data.emplace_back(std::shared_ptr<const T>(shared, &value));
    }

    int Count() const { return static_cast<int>(_data.size()); }
    bool Has(int index) const { return index >= 0 && index < Count(); }
    const ListDatum& operator[](int index) const { return _data.at(index); }

private:
    std::vector<ListDatum> _data;
};

}  // namespace UI
