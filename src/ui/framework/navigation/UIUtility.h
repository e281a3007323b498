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

/// Links controls in the given order, where the nearest neighbour is not the right one. Hidden ones are left out.
namespace UIUtility {

constexpr bool HasFlag(SetupNavigationOptions options, SetupNavigationOptions flag) {
    return (static_cast<int>(options) & static_cast<int>(flag)) != 0;
}

void SetupVerticalNavigation(SetupNavigationOptions options, std::vector<engine::Selectable*> selectables);

/// The first control of a row becomes the default one whatever the options.
void SetupHorizontalNavigation(SetupNavigationOptions options, std::vector<engine::Selectable*> selectables);

}  // namespace UIUtility
}  // namespace UI
