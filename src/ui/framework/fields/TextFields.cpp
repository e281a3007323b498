/*
 * Filters decide about single characters as they are entered, and handlers of EditingEnded_E
 * correct whole numbers afterwards. NameValidator gives its field a filter for as long as it is
 * enabled. RangeField brings the edited number into the bounds first, then moves the other field
 * if the two have crossed, so the field edited last wins. InputFieldController only passes on the
 * start and end of editing.
 */
#include "ui/framework/fields/TextFields.h"

#include <algorithm>

#include "core/runtime/EventAggregator.h"
#include "core/util/CharSet.h"
#include "engine/base/Utf8.h"
#include "engine/ui/files/LayoutClass.h"

namespace {

const engine::LayoutClass<UI::RTLInputField> rtlInputFieldClass{"RTLInputField"};
const engine::LayoutClass<UI::Controls::NameValidator> nameValidatorClass{"NameValidator"};
const engine::LayoutClass<UI::RangeField> rangeFieldClass{"RangeField"};
const engine::LayoutClass<InputFieldController> inputFieldControllerClass{"InputFieldController"};

std::optional<char32_t> NameCharacter(const std::string& text, int position, char32_t character) {
    // The length is counted in characters rather than bytes, so a letter of several bytes takes
    // one place. At the limit each further character is refused.
    const bool isTaken =
        engine::Utf8::Length(text) < Utilities::MaxNameLength && Utilities::IsAllowedInName(character, position);
    return isTaken ? std::optional(character) : std::nullopt;
}

std::optional<char32_t> Digit(const std::string&, int, char32_t character) {
    return character >= U'0' && character <= U'9' ? std::optional(character) : std::nullopt;
}

std::optional<int> NumberIn(const engine::InputField& field) {
    return engine::ParseNumber<int>(field.Get());
}

}  // namespace

namespace UI {

void Controls::NameValidator::OnEnable() {
    if (auto* field = Object().Get<engine::InputField>()) field->Filter = NameCharacter;
}

void Controls::NameValidator::OnDisable() {
    if (auto* field = Object().Get<engine::InputField>()) field->Filter = nullptr;
}

void RangeField::OnCreate() {
    _minField->Filter = _maxField->Filter = Digit;
    WhileAlive += _minField->EditingEnded_E.Connect(this, &RangeField::OnMinEdited);
    WhileAlive += _maxField->EditingEnded_E.Connect(this, &RangeField::OnMaxEdited);
}

std::optional<int> RangeField::BringIntoBounds(engine::InputField& field) const {
    const std::optional<int> typed = NumberIn(field);
    if (!typed) return std::nullopt;

    // std::clamp needs _minValue to be no greater than _maxValue. With the default bounds 150
    // becomes 100, and the field is rewritten only if the number changed.
    const int value = std::clamp(*typed, _minValue, _maxValue);
    if (value != *typed) field.Set(std::to_string(value));
    return value;
}

void RangeField::OnMinEdited() {
    const std::optional<int> minimum = BringIntoBounds(*_minField);
    // A maximum without a number counts as equal to the minimum and is left alone. With 30 entered
    // here and 20 in the other field, the maximum becomes 30.
    if (minimum && NumberIn(*_maxField).value_or(*minimum) < *minimum) _maxField->Set(std::to_string(*minimum));
}

void RangeField::OnMaxEdited() {
    const std::optional<int> maximum = BringIntoBounds(*_maxField);
    if (!maximum) {
        // Unlike the minimum, a maximum without a number is cleared; the minimum then stays as it
        // is.
        _maxField->Set("");
    } else if (NumberIn(*_minField).value_or(*maximum) > *maximum) {
        _minField->Set(std::to_string(*maximum));
    }
}

}  // namespace UI

void InputFieldController::OnCreate() {
    engine::InputField& field = *engine::Ref(Object().Get<engine::InputField>());
    WhileAlive += field.EditingBegan_E.Connect([] { EventAggregator::inputStatus.Publish(true); });
    WhileAlive += field.EditingEnded_E.Connect([] { EventAggregator::inputStatus.Publish(false); });
}
