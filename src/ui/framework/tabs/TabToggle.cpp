/*
 * A tab's on state drives its page: each value change runs UpdateTabVisibility, which activates or
 * deactivates the page. A click on a tab that is off may first have to pass the page of the open
 * tab, which can delay the switch. The gamepad keys are handled by the tab that is on, which
 * simulates a click on its neighbour.
 */
#include "ui/framework/tabs/TabToggle.h"

#include "engine/ui/events/EventSystem.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "ui/framework/navigation/GamepadHints.h"
#include "ui/framework/navigation/InputProcessors.h"

namespace UI {

const engine::LayoutClass<TabToggle> tabToggleClass{"TabToggle"};
const engine::LayoutClass<FolderToggle> folderToggleClass{"FolderToggle"};

void TabToggle::OnBound() {
    Toggle::OnBound();
    // Not in OnCreate, because a window may choose its tab before it is first shown.
    WhileAlive += ValueChanged_E.Connect(this, &TabToggle::OnValueChanged, /*order*/ -1);
    UpdateTabVisibility();
}

void TabToggle::OnEnable() {
    Toggle::OnEnable();
    InputProcessors::Current().Add(*this, InputLayer::Screens);
    OnValueChanged();
    // The tab with index 0 shows the left key, every other one the right key.
    ShowGamepadKey(_gamepadSprite.Get(), TabIndex() == 0 ? _leftKey : _rightKey);
}

void TabToggle::OnValueChanged() {
    UpdateTabVisibility();
    UpdateGraphics();
}

void TabToggle::UpdateTabVisibility() {
    if (_tab) _tab->SetActive(IsOn());
}

void TabToggle::OnPointerClick(const engine::PointerEvent& pointer) {
    if (!IsOn()) Toggle::OnPointerClick(pointer);
}

void TabToggle::OnClick() {
    if (IsOn()) return;

    // The page may call this much later, so it checks that the tab still exists and is still off.
    // It calls Toggle::OnClick directly, because this class's OnClick would ask the page again.
    const auto switchOn = [self = engine::Ref(this)] {
        if (self && !self->IsOn()) self->Toggle::OnClick();
    };
    const auto* open = Group() ? dynamic_cast<const TabToggle*>(Group()->Chosen()) : nullptr;
    const bool mustAsk = open && open->AsksItsPage() && open->_tab;
    // When the page refuses, nothing happens now; switchOn stays with whoever was asked.
    if (!mustAsk || open->_tab->InternalOnClosing(switchOn)) switchOn();
}

void TabToggle::OnStateTransition(engine::ControlState state, bool atOnce) {
    Toggle::OnStateTransition(state, atOnce);
    const std::pair now(state, IsOn());
    // Listeners hear only of a changed state or on value. _toldState starts empty, so the first
    // transition is always raised.
    if (std::exchange(_toldState, now) != now) StateChanged.Raise();
}

bool TabToggle::ProcessInput() {
    // The left key is tried first, and the right one only if that led nowhere.
    return IsOn() && (ClickNeighbour(_leftKey, -1) || ClickNeighbour(_rightKey, 1));
}

bool TabToggle::ClickNeighbour(GamepadKey key, int step) const {
    Selectable* neighbour = JoystickInputController::IsKeyDown(key) ? NeighbourInRow(step) : nullptr;
    if (!neighbour) return false;

    engine::EventSystem::Current().SimulateClick(neighbour->Object());
    // If the selection is on a tab, it moves along; otherwise the next press of A would lead back.
    const engine::SceneObject* selected = engine::EventSystem::Current().Selected();
    if (selected && selected->Parent() == Object().Parent()) neighbour->Select();
    return true;
}

/// The neighbour that the layout names, or else the next tab that can be used.
engine::Selectable* TabToggle::NeighbourInRow(int step) const {
    // A named neighbour is taken as it is, without the CanAct test below.
    if (const auto& named = step < 0 ? NeighbourLeft : NeighbourRight) return named.Get();

    const engine::SceneObject& row = *Object().Parent();
    // The search does not wrap around: from place 2 with step -1 it tries 1, then 0, and gives up.
    for (int index = Object().SiblingIndex() + step; index >= 0 && index < row.ChildCount(); index += step) {
        auto* tab = row.Child(index)->Get<TabToggle>();
        if (tab && tab->CanAct()) return tab;
    }
    return nullptr;
}

}  // namespace UI
