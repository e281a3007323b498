/*
 * Keeps count of a control's pointers, its selection and its interactable flag, condenses them
 * into one ControlState and shows it. The handlers change a count or flag and then call
 * RefreshState, which passes the result of State to OnStateTransition for the looks, the tint fade
 * or the animator. Code that changes what State depends on has to do the same, or the old look
 * stays. Moves of the selection go from OnMove to FindNeighbour, which takes a given neighbour or
 * lets NearestControl weigh the controls under the root canvas with MoveCost.
 */
#include "engine/ui/controls/Selectable.h"

#include <cmath>

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/controls/UiSound.h"
#include "engine/ui/events/Dim.h"
#include "engine/ui/events/EventSystem.h"
#include "engine/ui/graphics/Mask.h"

namespace engine {
namespace {

constexpr float PressSeconds = 0.06f, BriefPressSeconds = 0.1f;

/// How far `to` is for a move from `from`; none if it does not lie that way. What is in line wins over what is near.
std::optional<float> MoveCost(const Rect& from, const Rect& to, MoveDirection direction) {
    constexpr float offLineWeight = 4, offCenterWeight = 0.05f, leavingTheRow = 1e4f;
    const Axis along = direction == MoveDirection::Left || direction == MoveDirection::Right ? Axis::X : Axis::Y;
    const float sign = direction == MoveDirection::Right || direction == MoveDirection::Up ? 1 : -1;

    const glm::vec2 step = to.Center() - from.Center();
    const glm::vec2 gap = glm::abs(step) - (from.Size() + to.Size()) / 2.0f;
    const float tolerableOverlap = Min(Along(from.Size(), along), Along(to.Size(), along)) / 2;
    // The two may overlap by up to half the smaller size. Controls 100 wide with centres 60 apart
    // have a gap of -40 and pass; at 40 apart it is -60, below -50, and the target does not count.
    if (Along(step, along) * sign <= 0 || Along(gap, along) < -tolerableOverlap) return std::nullopt;

    // Sideways, anything in the same row comes first. Up and down, a near row must not be skipped for a far one.
    const Axis across = Across(along);
    const float toll = along == Axis::X && gap.y > 0 ? leavingTheRow : 0;
    // Going right from a control of 100 by 40 to others of that size, one centred 150 to the right
    // costs 50. One centred 110 right and 60 up costs 10000 + 10 + 4 * 20 + 0.05 * 60 = 10093, so
    // the farther one in the row wins.
    return toll + Max(Along(gap, along), 0) + offLineWeight * Max(Along(gap, across), 0) +
           offCenterWeight * std::abs(Along(step, across));
}

// Far above ordinary distances, so a control outside the list wins only when the list has none
// left that way.
constexpr float CostOfLeavingList = 1e6f;

/// What a mask hides can be reached from inside that mask only.
bool IsScrolledAway(const Selectable& control, const SceneObject& from) {
    const Mask* mask = control.Object().GetInParents<Mask>();
    return mask && !from.IsWithin(mask->Object()) &&
           !mask->Rectangle().ScreenRect().Overlaps(control.Rectangle().ScreenRect());
}

/// Whoever goes up or down in a list reaches its end before the controls beyond it.
bool LeavesList(const SceneObject& from, const Selectable& to, MoveDirection direction) {
    const bool isVertical = direction == MoveDirection::Up || direction == MoveDirection::Down;
    const Mask* mask = isVertical ? from.GetInParents<Mask>() : nullptr;
    return mask && !to.Object().IsWithin(mask->Object());
}

/// A rectangle's tint and scale on their way to new values.
struct Fading {
    Ref<RectTransform> Target;
    Color Tint;
    float Scale;
    // Read from Target as it stands when the fade is made, so an interrupted fade goes on from
    // where it is. Target has to stay declared above, as members are initialised in that order.
    Color TintBefore = Target ? Target->StateTint : Color::White;
    float ScaleBefore = Target ? Target->StateScale : 1;

    void Show(float progress) const {
        if (!Target) return;
        Target->StateTint = progress < 1 ? Lerp(TintBefore, Tint, progress) : Tint;
        Target->StateScale = progress < 1 ? Lerp(ScaleBefore, Scale, progress) : Scale;
    }
};

}  // namespace

Color StateTints::Of(ControlState state) const {
    const Color tints[] = {Normal, Highlighted, Pressed, Disabled};
    // The order must be that of ControlState, whose value is the index.
    return tints[static_cast<int>(state)] * Multiplier;
}

bool Selectable::IsInteractable() const {
    return _isInteractable && CanvasGroup::AllowsInteraction(Object());
}

void Selectable::SetInteractable(bool interactable) {
    if (std::exchange(_isInteractable, interactable) != interactable) RefreshState();
}

void Selectable::SetTints(const StateTints& tints) {
    _tints = tints;
    RefreshState();
}

void Selectable::Select() {
    EventSystem::Current().Select(&Object());
}

ControlState Selectable::State() const {
    if (_shownAs) return *_shownAs;
    if (!IsInteractable()) return ControlState::Disabled;
    // Pointers are counted, so with two fingers down and one lifted the control stays pressed.
    // Disabled is tested before and hides a press that is still held.
    if (_pointersDown > 0 || _isBrieflyPressed) return ControlState::Pressed;
    const bool isLit = _pointersOver > 0 || (_isSelected && EventSystem::Current().IsLedByKeys());
    return isLit ? ControlState::Highlighted : ControlState::Normal;
}

void Selectable::ShowAs(ControlState state) {
    _shownAs = state;
    Navigation = NavigationMode::None;
    RefreshState();
}

void Selectable::OnEnable() {
    UiComponent::OnEnable();
    OnStateTransition(State(), /*atOnce*/ true);
}

void Selectable::OnDisable() {
    UiComponent::OnDisable();
    // The exits and releases of these pointers may not arrive while it is disabled, and stale
    // counts would light it when it returns.
    _pointersOver = _pointersDown = 0;
    _isBrieflyPressed = false;
    if (_isSelected) EventSystem::Current().Select(nullptr);
    _isSelected = false;
}

void Selectable::OnStateTransition(ControlState state, bool atOnce) {
    for (StateLook& look : _looks) look.Show(state, LooksOn());
    if (Transition == ControlTransition::Tint) FadeTo(state, atOnce);
    if (Transition == ControlTransition::Animator) TriggerAnimator(state);
}

void Selectable::FadeTo(ControlState state, bool atOnce) {
    const bool isPressed = state == ControlState::Pressed;
    Fading face{_face ? _face : &Rectangle(), _tints.Of(state), isPressed ? _pressedScale : 1};
    Fading handle{_handle, Color::White, 1};
    if (isPressed && _handle) {
        // With a handle the press shows there, and the face goes to white at full scale. Only the
        // goals are swapped; each rectangle keeps its own starting tint and scale.
        std::swap(face.Tint, handle.Tint);
        std::swap(face.Scale, handle.Scale);
    }
    const float seconds = atOnce ? 0 : isPressed ? Min(PressSeconds, _tints.FadeSeconds) : _tints.FadeSeconds;
    _fade.Play(*this, seconds, Ease::Linear, [face, handle](float progress) {
        face.Show(progress);
        handle.Show(progress);
    });
}

void Selectable::TriggerAnimator(ControlState state) {
    UiAnimator* animator = Object().Get<UiAnimator>();
    if (!animator) return;
    // A trigger left over from an earlier state could otherwise still fire after the new one.
    for (const ControlState other : EnumValues<ControlState>()) animator->ResetTrigger(EnumName(other));
    animator->SetTrigger(EnumName(state));
}

void Selectable::ShowPressedBriefly() {
    _isBrieflyPressed = true;
    RefreshState();
    _briefPress.Play(*this, BriefPressSeconds, Ease::Jump, [this](float progress) {
        if (progress < 1) return;
        _isBrieflyPressed = false;
        RefreshState();
    });
}

void Selectable::PlayClickSound() const {
    UiSound::Play(_clickSound);
}

void Selectable::OnPointerEnter(const PointerEvent&) {
    ++_pointersOver;
    RefreshState();
}

void Selectable::OnPointerExit(const PointerEvent&) {
    // An exit may come after OnDisable has set the count to 0. At -1 the next enter would only
    // reach 0 and light nothing.
    _pointersOver = Max(_pointersOver - 1, 0);
    RefreshState();
}

void Selectable::OnPointerDown(const PointerEvent& pointer) {
    if (!pointer.IsPrimary() || !CanAct()) return;
    ++_pointersDown;
    UiSound::Play(_pressSound);
    RefreshState();
}

void Selectable::OnPointerUp(const PointerEvent& pointer) {
    // Unlike the press, this does not ask CanAct: a control disabled while held must still lose
    // its count.
    if (!pointer.IsPrimary()) return;
    _pointersDown = Max(_pointersDown - 1, 0);
    RefreshState();
}

void Selectable::OnSelect() {
    _isSelected = true;
    RefreshState();
}

void Selectable::OnDeselect() {
    _isSelected = false;
    RefreshState();
}

void Selectable::OnMove(MoveDirection direction) {
    Selectable* neighbour = FindNeighbour(direction);
    if (neighbour && neighbour->IsActiveAndEnabled()) neighbour->Select();
}

Selectable* Selectable::FindNeighbour(MoveDirection direction) const {
    if (Navigation == NavigationMode::None) return nullptr;
    return Navigation == NavigationMode::Automatic ? NearestControl(direction) : GivenNeighbour(direction);
}

Selectable* Selectable::GivenNeighbour(MoveDirection direction) const {
    switch (direction) {
        case MoveDirection::Left: return NeighbourLeft.Get();
        case MoveDirection::Right: return NeighbourRight.Get();
        case MoveDirection::Up: return NeighbourUp.Get();
        default: return NeighbourDown.Get();
    }
}

Selectable* Selectable::NearestControl(MoveDirection direction) const {
    const Canvas* root = Rectangle().RootCanvas();
    if (!root) return nullptr;

    const Rect own = Rectangle().ScreenRect();
    Selectable* nearest = nullptr;
    float lowestCost = Infinity;
    for (Selectable* other : root->Object().GetAllInChildren<Selectable>()) {
        if (other == this || other->Navigation == NavigationMode::None) continue;
        std::optional<float> cost = MoveCost(own, other->Rectangle().ScreenRect(), direction);
        if (cost && LeavesList(Object(), *other, direction)) *cost += CostOfLeavingList;
        // On equal cost the first one found stays. Controls that cannot act are passed by here,
        // whereas OnMove accepts a given neighbour that is merely not interactable.
        if (!cost || *cost >= lowestCost || !other->CanAct() || other->Rectangle().RootCanvas() != root) continue;
        if (IsScrolledAway(*other, Object()) || Dim::Covers(other->Object())) continue;
        lowestCost = *cost;
        nearest = other;
    }
    return nearest;
}

}  // namespace engine
