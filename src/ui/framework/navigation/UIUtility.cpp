#include "ui/framework/navigation/UIUtility.h"

#include "ui/framework/navigation/GamepadSelection.h"

namespace UI::UIUtility {
namespace {

using engine::Selectable;
using Neighbour = engine::Ref<Selectable> Selectable::*;

void SetDefault(const Selectable& control, bool isDefault) {
    control.Object().GetOrAdd<GamepadSelection>().SelectByDefault = isDefault;
}

/// Links the controls that can be used, and removes the others from the list.
void Link(SetupNavigationOptions options, std::vector<Selectable*>& controls, Neighbour backward, Neighbour forward) {
    std::erase_if(controls, [](const Selectable* control) {
        return !control || !control->Object().IsActive() || !control->IsEnabled();
    });

    const auto join = [&](Selectable& first, Selectable& second) {
        first.Navigation = second.Navigation = engine::NavigationMode::Explicit;
        first.*forward = &second;
        second.*backward = &first;
    };
    for (std::size_t i = 0; i < controls.size(); ++i) {
        if (i > 0) join(*controls[i - 1], *controls[i]);
        if (HasFlag(options, SetupNavigationOptions::SelectFirstByDefault)) SetDefault(*controls[i], i == 0);
    }
    if (HasFlag(options, SetupNavigationOptions::Loop) && controls.size() > 1)
        join(*controls.back(), *controls.front());
}

}  // namespace

void SetupVerticalNavigation(SetupNavigationOptions options, std::vector<Selectable*> selectables) {
    Link(options, selectables, &Selectable::NeighbourUp, &Selectable::NeighbourDown);
}

void SetupHorizontalNavigation(SetupNavigationOptions options, std::vector<Selectable*> selectables) {
    Link(options, selectables, &Selectable::NeighbourLeft, &Selectable::NeighbourRight);
    if (!selectables.empty()) SetDefault(*selectables.front(), true);
}

}  // namespace UI::UIUtility
