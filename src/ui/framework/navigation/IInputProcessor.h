#pragma once

/// A component that takes gamepad input. It registers with UIManager::AddInputProcessor when it is enabled, and is then
/// asked in every frame in which it is enabled and no higher layer has taken the input.
class IInputProcessor {
public:
    /// Returning true takes this frame's input: lower layers, the selected control, the back button and the match get
    /// none.
    virtual bool ProcessInput() = 0;

    /// When true, it is asked also while a blocker, a veil or the marks of the RaycastFilter keep others from the
    /// input. Lessons need that.
    virtual bool IgnoresRaycastFilter() const { return false; }

    /// When true, the input that it takes is kept only from lower layers and the match: the selected control and the
    /// back button still get it.
    virtual bool OnlyHoldsBack() const { return false; }

    virtual ~IInputProcessor() = default;
};

/// The layers that most processors use. The highest is asked first.
namespace InputLayer {

inline constexpr int Screens = 0;  // also windows, tabs, lists and lessons
inline constexpr int Cards = 1;
inline constexpr int Panels = 10;  // lie over a part of their window
inline constexpr int TutorialWindows = 20;
inline constexpr int Details = 90;
inline constexpr int LoadingScreen = 99;
inline constexpr int MessageBox = 200;
inline constexpr int Unfiltered = 1517;  // gets input whatever the blockers and marks say

}  // namespace InputLayer
