#pragma once

#include "engine/ui/controls/InputField.h"

namespace UI {

/// The field for names and other words of the player's own. Every label joins and orders right-to-left letters when it
/// draws them, so the field's text always is the text as it was typed.
class RTLInputField : public engine::InputField {
public:
    std::string OriginalText() const { return Get(); }
    void SetOriginalText(std::string_view text) { Set(text); }
};

namespace Controls {

/// Lets the field beside it take only what a name may be made of, typed or pasted.
class NameValidator : public engine::Component {
protected:
    void OnEnable() override;
    void OnDisable() override;
};

}  // namespace Controls

/// Two fields of digits that stay a range: within the bounds, and the first not above the second.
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
    /// None for a field without a number.
    std::optional<int> BringIntoBounds(engine::InputField& field) const;

    engine::Ref<engine::InputField> _minField, _maxField;
    int _minValue = 0, _maxValue = 100;
};

}  // namespace UI

/// Tells EventAggregator::inputStatus when the field beside it has the keyboard. Every field's style brings one.
class InputFieldController : public engine::Component {
protected:
    void OnCreate() override;
};
