#pragma once

#include "engine/ui/controls/InputField.h"

namespace UI {

/// The field for names and other words that the player types. A label joins and orders right-to-left letters only when
/// it draws them, so the field always holds the text as it was typed.
class RTLInputField : public engine::InputField {
public:
    std::string OriginalText() const { return Get(); }
    void SetOriginalText(std::string_view text) { Set(text); }
};

namespace Controls {

/// Lets the field beside it accept only characters that a name may have, typed or pasted.
class NameValidator : public engine::Component {
protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Controls

/// Two number fields that together are a range: both stay within the bounds, and the first is never above the second.
class RangeField : public engine::Component {
public:
    template <class V> static void Fields(V& v) {
        v("_minField", &RangeField::_minField);
        v("_maxField", &RangeField::_maxField);
        v("min-value", &RangeField::_minValue);
        v("max-value", &RangeField::_maxValue);
    }

protected:
    void OnCreate() override;

private:
    void OnMinEdited();
    void OnMaxEdited();
    /// Returns the field's number after moving it into the bounds, or none if the field holds no number.
    std::optional<int> BringIntoBounds(engine::InputField& field) const;

    engine::Ref<engine::InputField> _minField, _maxField;
    int _minValue = 0, _maxValue = 100;
};

}  // namespace UI

/// Tells EventAggregator::inputStatus when the field beside it starts and stops taking the keyboard. Every field's
/// style adds one.
class InputFieldController : public engine::Component {
protected:
    void OnCreate() override;
};
