#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Enum.h"

namespace engine {

/// In rising precedence.
enum class ControlState { Normal, Highlighted, Pressed, Disabled };
ENUM_NAMES(ControlState, Normal, Highlighted, Pressed, Disabled)

/// An attribute that follows a control: `color="muted" on.color="yellow" highlighted.color="white"`.
/// A state's value wins over that for "on".
class StateLook {
public:
    std::function<void(const std::string&)> Apply;
    std::string Usual;
    std::optional<std::string> WhenOn;
    std::vector<std::pair<ControlState, std::string>> InState;

    void Show(ControlState state, bool isOn) {
        const std::string* value = isOn && WhenOn ? &*WhenOn : &Usual;
        for (const auto& [itsState, itsValue] : InState) {
            if (itsState == state) value = &itsValue;
        }
        if (std::exchange(_shown, *value) != *value) Apply(*value);
    }

private:
    std::optional<std::string> _shown;
};

}  // namespace engine
