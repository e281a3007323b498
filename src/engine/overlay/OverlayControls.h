#pragma once

#include <string>
#include <variant>
#include <vector>

#include "engine/base/Event.h"

/// The controls of developer panels. They are models only: the overlay draws them, and tests work them directly.
namespace engine::overlay {

/// One line or several, never read as markup or as a format.
struct Label {
    std::string Caption, Text;
};

struct Button {
    std::string Caption;
    bool IsInteractable = true;
    Event<> Clicked_E;

    void Click() const {
        if (IsInteractable) Clicked_E.Raise();
    }
};

/// What the controls with a value share.
template <class T> class Setting {
public:
    explicit Setting(std::string caption, T value = {}) : Caption(std::move(caption)), _value(std::move(value)) {}

    std::string Caption;
    bool IsInteractable = true;

    /// Only on a change, whether by hand or by code.
    Event<const T&> Changed_E;

    const T& Value() const { return _value; }
    void Set(T value, bool notify = true) {
        if (value == _value) return;
        _value = std::move(value);
        if (notify) Changed_E.Raise(_value);
    }

private:
    T _value;
};

using Toggle = Setting<bool>;

/// Its value changes with every key.
struct Field : Setting<std::string> {
    using Setting::Setting;

    Event<const std::string&> EditingEnded_E;
};

struct Slider : Setting<float> {
    Slider(std::string caption, float min, float max, float value)
        : Setting(std::move(caption), value), Min(min), Max(max) {}

    float Min, Max;
};

/// The value is an index into the options; -1 is none.
struct Dropdown : Setting<int> {
    Dropdown(std::string caption, std::vector<std::string> options, int index = 0)
        : Setting(std::move(caption), index), Options(std::move(options)) {}

    std::vector<std::string> Options;
};

using Control = std::variant<Label*, Button*, Toggle*, Field*, Slider*, Dropdown*>;

}  // namespace engine::overlay
