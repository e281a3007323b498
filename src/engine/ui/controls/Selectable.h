#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/ui/RectTransform.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/animation/Tween.h"
#include "engine/ui/controls/StateLook.h"
#include "engine/ui/events/Handlers.h"

namespace engine {

/// Animator sets the trigger with the state's name on the UiAnimator beside the control.
enum class ControlTransition { None, Tint, Animator };
ENUM_NAMES(ControlTransition, None, Tint, Animator)

enum class NavigationMode { None, Automatic, Explicit };
ENUM_NAMES(NavigationMode, None, Automatic, Explicit)

struct StateTints {
    Color Normal = Color::White;
    Color Highlighted = Color::Hex(0xF0F0F0);
    Color Pressed = Color::Hex(0xBEBEBE);
    Color Disabled = Color::Hex(0xB4B4B4, 0.6f);
    float Multiplier = 1;
    float FadeSeconds = 0.1f;

    Color Of(ControlState state) const;
};

/// The base of all controls: it has a state, shows it, can be selected and knows its neighbours.
class Selectable : public UiComponent,
                   public HoverHandler,
                   public PressHandler,
                   public SelectionHandler,
                   public MoveHandler {
public:
    ControlTransition Transition = ControlTransition::Tint;

    /// Automatic looks among the controls of the same root canvas.
    NavigationMode Navigation = NavigationMode::Automatic;
    Ref<Selectable> NeighbourLeft, NeighbourRight, NeighbourUp, NeighbourDown;

    /// Whether it can be used: by its own flag and those of the groups above it.
    bool IsInteractable() const;
    bool OwnInteractable() const { return _isInteractable; }
    void SetInteractable(bool interactable);

    const StateTints& Tints() const { return _tints; }
    void SetTints(const StateTints& tints);

    void Select();
    bool IsSelected() const { return _isSelected; }

    /// Being selected highlights only while a gamepad or the keyboard leads.
    ControlState State() const;
    /// Runs the transition again, because something that the state depends on has changed.
    void RefreshState() { OnStateTransition(State(), /*atOnce*/ !IsActiveAndEnabled()); }

    /// For pictures of all states side by side: it stays in this one, and moves pass it by.
    void ShowAs(ControlState state);

    /// The control to which a move leads; none if the selection stays here.
    virtual Selectable* FindNeighbour(MoveDirection direction) const;

    void AddLook(StateLook look) { _looks.push_back(std::move(look)); }

    void OnPointerEnter(const PointerEvent&) override;
    void OnPointerExit(const PointerEvent&) override;
    void OnPointerDown(const PointerEvent&) override;
    void OnPointerUp(const PointerEvent&) override;
    void OnSelect() override;
    void OnDeselect() override;
    void OnMove(MoveDirection direction) override;

    template <class V> static void Fields(V& v) {
        v("face", &Selectable::_face, MayBeAbsent);
        v("handle", &Selectable::_handle, MayBeAbsent);
        v("neighbour-left", &Selectable::NeighbourLeft, MayBeAbsent);
        v("neighbour-right", &Selectable::NeighbourRight, MayBeAbsent);
        v("neighbour-up", &Selectable::NeighbourUp, MayBeAbsent);
        v("neighbour-down", &Selectable::NeighbourDown, MayBeAbsent);
        v("navigation", &Selectable::Navigation);
        v("transition", &Selectable::Transition);
        v("highlighted-tint", &Selectable::SetTint<&StateTints::Highlighted>);
        v("pressed-tint", &Selectable::SetTint<&StateTints::Pressed>);
        v("disabled-tint", &Selectable::SetTint<&StateTints::Disabled>);
        v("pressed-scale", &Selectable::_pressedScale);
        v("press-sound", &Selectable::_pressSound);
        v("click-sound", &Selectable::_clickSound);
        v("shown-as", &Selectable::ShowAs);
        v("interactable", &Selectable::SetInteractable);
    }

protected:
    void OnEnable() override;
    void OnDisable() override;

    Selectable* GivenNeighbour(MoveDirection direction) const;

    /// Runs on every change of the state, the interactable flag or the tints.
    virtual void OnStateTransition(ControlState state, bool atOnce);

    /// What "on" means in a layout: switched on, open, being edited.
    virtual bool LooksOn() const { return false; }

    bool CanAct() const { return IsActiveAndEnabled() && IsInteractable(); }
    /// For a submit, which has no press of its own to show.
    void ShowPressedBriefly();
    void PlayClickSound() const;
    RectTransform* Handle() const { return _handle.Get(); }

private:
    template <Color StateTints::*Member> void SetTint(Color tint) { _tints.*Member = tint; }

    void FadeTo(ControlState state, bool atOnce);
    void TriggerAnimator(ControlState state);
    Selectable* NearestControl(MoveDirection direction) const;

    Ref<RectTransform> _face;    // takes the tint; none: the whole control
    Ref<RectTransform> _handle;  // shows the press in place of the face
    StateTints _tints;
    float _pressedScale = 0.97f;
    std::string _pressSound, _clickSound;
    std::optional<ControlState> _shownAs;
    std::vector<StateLook> _looks;

    Tween _fade, _briefPress;
    int _pointersOver = 0, _pointersDown = 0;
    bool _isInteractable = true, _isSelected = false, _isBrieflyPressed = false;
};

}  // namespace engine
