/*
 * The value is kept as Unix milliseconds and the fields only display it. An edit splits it into
 * calendar parts, replaces one, clamps the result to a real date and joins it again, after which
 * all the fields are rewritten. SetValue() raises no event; Edit() does so once the new value is
 * stored.
 */
#include "ui/framework/fields/TimestampEditBox.h"

#include <algorithm>
#include <chrono>

#include "engine/base/Format.h"
#include "engine/ui/files/LayoutClass.h"

namespace UI {
namespace {

using Calendar = engine::DateTime::Calendar;

const engine::LayoutClass<TimestampEditBox> timestampEditBoxClass{"TimestampEditBox"};

int DaysOfMonth(int year, int month) {
    return static_cast<int>(unsigned{(std::chrono::year(year) / month / std::chrono::last).day()});
}

std::int64_t StartOfMinute(Calendar date) {
    const int year = std::clamp(date.Year, 1, 9999), month = std::clamp(date.Month, 1, 12);
    // Year and month are settled first because they limit the day: 31 in February becomes 29 in
    // 2024 and 28 in 2023.
    const int day = std::clamp(date.Day, 1, DaysOfMonth(year, month));
    return engine::DateTime(year, month, day, std::clamp(date.Hour, 0, 23), std::clamp(date.Minute, 0, 59))
        .UnixMilliseconds();
}

}  // namespace

void TimestampEditBox::OnCreate() {
    const auto listen = [this](engine::InputField& field, Part part) {
        WhileAlive += field.EditingEnded_E.Connect(
            [this, part](const std::string& text) { Edit(part, engine::ParseNumber<int>(text)); });
    };
    listen(*_yearField, &Calendar::Year);
    listen(*_dayField, &Calendar::Day);
    listen(*_hourField, &Calendar::Hour);
    listen(*_minuteField, &Calendar::Minute);
    // The dropdown counts from 0 and the calendar from 1.
    WhileAlive += _monthDropdown->ValueChanged_E.Connect([this](int index) { Edit(&Calendar::Month, index + 1); });
    UpdateView();
}

void TimestampEditBox::SetValue(std::int64_t value) {
    _value = value;
    UpdateView();
}

void TimestampEditBox::SetReadOnly(bool isReadOnly) {
    for (const auto& field : {_yearField, _dayField, _hourField, _minuteField}) field->SetInteractable(!isReadOnly);
    _monthDropdown->SetInteractable(!isReadOnly);
}

void TimestampEditBox::Edit(Part part, std::optional<int> value) {
    // Input that is no number gives way to the stored value, and no event is raised.
    if (!value) {
        UpdateView();
        return;
    }

    Calendar date = engine::DateTime::FromUnixMilliseconds(_value).ToCalendar();
    // The fields show no seconds, so what is left of the minute is set aside and added back:
    // 10:20:45 with the hour changed to 11 becomes 11:20:45.
    const std::int64_t withinMinute = _value - StartOfMinute(date);
    date.*part = *value;
    SetValue(StartOfMinute(date) + withinMinute);
    ValueChanged.Raise(_value);
}

void TimestampEditBox::UpdateView() const {
    const Calendar date = engine::DateTime::FromUnixMilliseconds(_value).ToCalendar();
    // The fields are set without notice, so that writing the view does not come back as an edit.
    _yearField->Set(engine::ToText(date.Year), /*notify*/ false);
    _monthDropdown->Set(date.Month - 1, /*notify*/ false);
    _dayField->Set(engine::ToText(date.Day), /*notify*/ false);
    _hourField->Set(engine::ToText(date.Hour, "D2"), /*notify*/ false);
    _minuteField->Set(engine::ToText(date.Minute, "D2"), /*notify*/ false);
}

}  // namespace UI
