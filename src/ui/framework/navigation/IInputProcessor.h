#pragma once

/// A component that takes gamepad input. It enters itself with UIManager::AddInputProcessor when it is enabled, and is
/// then asked in every frame in which it is enabled and no higher layer has taken the input.
class IInputProcessor {
public:
    /// True takes this frame's input: from lower layers, the selected control, the back button and the match.
    virtual bool ProcessInput() = 0;

    /// Asked also under a blocker, a veil or the marks of the RaycastFilter, as a lesson is.
    virtual bool IgnoresRaycastFilter() const { return false; }

    /// What it takes is kept from lower layers and the match only: selection and back button go on working.
    virtual bool OnlyHoldsBack() const { return false; }

    virtual ~IInputProcessor() = default;
};

/// The layers that most processors stand on. The highest is asked first.
namespace InputLayer {

inline constexpr int Screens = 0;  // also tabs, lists and lessons
inline constexpr int Cards = 1;
inline constexpr int Windows = 10;
inline constexpr int TutorialWindows = 20;
inline constexpr int Details = 90;
inline constexpr int LoadingScreen = 99;
inline constexpr int MessageBox = 200;
inline constexpr int Unfiltered = 1517;  // passes every blocker and mark

}  // namespace InputLayer
