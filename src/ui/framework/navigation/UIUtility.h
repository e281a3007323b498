#pragma once

#include <vector>

namespace engine {
class Selectable;
}

namespace UI {

enum class SetupNavigationOptions { None = 0, Loop = 1, SelectFirstByDefault = 2 };

constexpr SetupNavigationOptions operator|(SetupNavigationOptions a, SetupNavigationOptions b) {
    return static_cast<SetupNavigationOptions>(static_cast<int>(a) | static_cast<int>(b));
}

/// Links controls in the given order for the gamepad, where the nearest control is not the right neighbour. Hidden
/// controls are left out.
namespace UIUtility {

constexpr bool HasFlag(SetupNavigationOptions options, SetupNavigationOptions flag) {
    return (static_cast<int>(options) & static_cast<int>(flag)) != 0;
}

void SetupVerticalNavigation(SetupNavigationOptions options, std::vector<engine::Selectable*> selectables);

/// The gamepad begins at the first control of the row, whatever the options say.
void SetupHorizontalNavigation(SetupNavigationOptions options, std::vector<engine::Selectable*> selectables);

}  // namespace UIUtility
}  // namespace UI
