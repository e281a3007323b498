#pragma once

#include <functional>
#include <span>
#include <vector>

#include "engine/base/Event.h"
#include "engine/ui/events/DoublePress.h"
#include "engine/ui/events/Handlers.h"
#include "engine/ui/events/PointerTracker.h"

namespace engine {

class Raycaster;
struct Pointer;

/// Turns the input snapshot into the events of Handlers.h, and keeps the selection. It works in Phase::Input.
class EventSystem {
public:
    /// Its two turns in that phase. The game's input processors come between them, the back button after both.
    static constexpr int PointersOrder = 0, NavigationOrder = 200;

    using Filter = std::function<bool(const SceneObject&)>;

    EventSystem();

    static EventSystem& Current();

    /// Asked for every candidate inside hit-testing: what does not pass is not there for the pointer.
    Filter PointerFilter;
    /// Asked for the selected object before a move, a submit or a cancel. What lies under a Dim gets none of them.
    Filter SelectionFilter;
    bool PassesPointerFilter(const SceneObject& object) const { return !PointerFilter || PointerFilter(object); }

    /// Off while a match takes commands: the arrow keys and Return are then the match's.
    bool KeyboardNavigates = true;

    /// The topmost first; valid until the next call.
    const std::vector<PointerHit>& RaycastAll(glm::vec2 screen);

    /// A primary click at the mouse's place, straight to the object.
    void SimulateClick(SceneObject& object) const;

    /// The selected object; none when there is none, or it was hidden or destroyed.
    SceneObject* Selected() const;
    /// Deselects the old one first. When a callback selects something else, that wins.
    void Select(SceneObject* object);
    Event<SceneObject*> SelectionChanged_E;

    /// The gamepad or the arrow keys were used after the pointer was: the selection is shown.
    bool IsLedByKeys() const { return _isLedByKeys; }
    void SetLedByKeys(bool led);

    /// Return or the gamepad's A has gone down in this frame.
    static bool IsSubmitPressed();
    /// Whether the key that has gone down in this frame may press this control: the second half of a double press may
    /// not press what the first has brought. Other keys than those always may.
    bool MaySubmit(const SceneObject& control) { return !IsSubmitPressed() || _submits.Reaches(&control); }

    /// To be called when a press has begun something that may give the pressed control another meaning.
    void ForgetPressedControl() {
        _clicks.ForgetControl();
        _submits.ForgetControl();
    }

    /// To be called when the player begins to drag a list: that is no half of a double click.
    void OnListDragged() { _clicks.Forget(); }
    /// To be called in each frame in which a list turns by itself, as it does to a card that was clicked.
    void OnListTurns(const SceneObject& content) { _turnedContent = &content; }
    /// Whether `next` has come, since the latest press, to where `pressed` was, because their list has turned. Whoever
    /// clicks on and on through the cards means each click.
    bool HasTurned(const SceneObject* pressed, const SceneObject* next) const;

    /// This frame's keys have been used: they do not reach the selected control, or whoever asks later.
    void TakeInput() { _isInputTaken = true; }
    bool IsInputTaken() const { return _isInputTaken; }

private:
    friend class Raycaster;

    void UpdatePointers();
    void UpdatePointer(const Pointer& pointer, const PointerHit& mouseHit);
    void PressSecondPointer(const PointerHit& hit, glm::vec2 screen);
    PointerHit TopHit(glm::vec2 screen);
    PointerHit HitOfMouse(std::span<const Pointer> pointers);
    bool IsPressMeant(const PointerHit& hit, glm::vec2 screen);

    void Navigate();

    std::vector<Raycaster*> _raycasters;
    std::vector<PointerHit> _hits;

    PointerTracker _mouse{0, 0};  // hovers for all its buttons
    bool _hasSeenMouse = false;
    bool _restsSinceClick = false;
    Ref<SceneObject> _clicked;  // by the mouse that rests
    bool _isMousePressMeant = true;
    DoublePress _clicks, _submits;
    Ref<const SceneObject> _turnedContent;  // since the latest press
    glm::vec2 _pressPlace{0};
    std::vector<PointerTracker> _pressed;
    std::optional<PointerTracker> _secondPointer;

    Ref<SceneObject> _selected;
    int _selectionCount = 0;
    bool _isLedByKeys = false, _isInputTaken = false;
    Connections _everyFrame;
};

}  // namespace engine
