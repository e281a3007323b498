#pragma once

#include <optional>
#include <string>
#include <variant>
#include <vector>

#include "engine/base/Event.h"
#include "engine/math/Color.h"

/// The controls of developer panels. They are models only: the overlay draws them, and tests work them directly.
namespace engine::overlay {

/// One line or several, never read as markup or as a format.
struct Label {
    std::string Caption, Text;
    std::optional<engine::Color> Color = std::nullopt;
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

    /// Raised when the value changes, whether by hand or by code.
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

/// A text field. Its value changes with every key.
struct Field : Setting<std::string> {
    using Setting::Setting;

    /// Set when the text cannot be used.
    bool IsMarked = false;
    bool IsBeingEdited = false;
    Event<const std::string&> EditingEnded_E;

    /// Acts as if the developer had typed the text and pressed Return.
    void Enter(const std::string& text);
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

/// A dropdown that shows all its options.
struct List : Dropdown {
    explicit List(std::string caption = {}) : Dropdown(std::move(caption), {}, -1) {}

    /// Raised by a click on a row, also on the one that is chosen already.
    Event<int> Clicked_E;

    void Click(int index) {
        Set(index);
        Clicked_E.Raise(index);
    }
    /// Replaces the options. Nothing is chosen afterwards.
    void Fill(std::vector<std::string> options) {
        Set(-1, /*notify*/ false);
        Options = std::move(options);
    }
};

using Control = std::variant<Label*, Button*, Toggle*, Field*, Slider*, Dropdown*, List*>;

}  // namespace engine::overlay
