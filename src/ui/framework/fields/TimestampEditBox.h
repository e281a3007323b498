#pragma once

#include <cstdint>

#include "engine/base/DateTime.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"

namespace UI {

/// Edits a point in time, in UTC, down to the minute: <Include file="Developer/TimestampEditBox"/>. A part takes effect
/// when its editing ends. A number out of range is moved into it; anything that is no number is undone.
class TimestampEditBox : public engine::Component {
public:
    /// Raised after every edit by the user, also after one that changed nothing.
    engine::Event<std::int64_t> ValueChanged;

    /// Unix milliseconds.
    std::int64_t Value() const { return _value; }
    void SetValue(std::int64_t value);

    bool IsReadOnly() const { return !_monthDropdown->OwnInteractable(); }
    void SetReadOnly(bool isReadOnly);

    template <class V> static void Fields(V& v) {
        v("_yearField", &TimestampEditBox::_yearField);
        v("_monthDropdown", &TimestampEditBox::_monthDropdown);
        v("_dayField", &TimestampEditBox::_dayField);
        v("_hourField", &TimestampEditBox::_hourField);
        v("_minuteField", &TimestampEditBox::_minuteField);
        v("change", &TimestampEditBox::ValueChanged);
    }

protected:
    void OnCreate() override;

private:
    using Part = int engine::DateTime::Calendar::*;

    void Edit(Part part, std::optional<int> value);
    void UpdateView() const;

    engine::Ref<engine::InputField> _yearField, _dayField, _hourField, _minuteField;
    engine::Ref<engine::Dropdown> _monthDropdown;
    std::int64_t _value = 0;
};

}  // namespace UI
