#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Strings.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/files/StyleSheet.h"

namespace UI::DevTools {

/// Reads whole numbers. Those that are none are marked red, and then there is no result: so a form is saved whole or
/// not at all.
inline std::optional<std::vector<std::int32_t>> ReadNumbers(std::span<const engine::Ref<engine::InputField>> fields) {
    std::vector<std::int32_t> numbers;
    for (const auto& field : fields) {
        const auto number = engine::ParseNumber<std::int32_t>(field->Get());
        field->Rectangle().StateTint = number ? engine::Color::White : engine::StyleSheet::Colors("loss").Top;
        if (number) numbers.push_back(*number);
    }
    return numbers.size() == fields.size() ? std::optional(std::move(numbers)) : std::nullopt;
}

}  // namespace UI::DevTools
