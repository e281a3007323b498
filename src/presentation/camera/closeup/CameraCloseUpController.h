#pragma once

#include <functional>
#include <string>

#include "core/types/PlayerCourtSides.h"
#include "engine/scene/Component.h"
#include "presentation/camera/closeup/MatchCameraMotionData.h"

struct AutoAdjustmentEventArgs;

/// The director: it takes the camera on its object for a close-up at the telling moments of a match, and gives it back.
/// Meanwhile the player commands nothing. `Grid::ENV->CameraController->CloseUpController()`.
class CameraCloseUpController : public engine::Component {
public:
    using Trigger = CameraMotionSequence::TriggerEventType;

    struct CloseUpStartEventArgs {
        const ::CameraMotionSequence& CameraMotionSequence;
    };
    static inline engine::Event<const CloseUpStartEventArgs&> CloseUpStart_E;

    /// Whether the player wants close-ups. The profile keeps the choice; while nobody is logged in, it is yes.
    static bool IsCloseUpCameraEnebled();
    static void SetCloseUpCameraEnebled(bool isEnabled);

    /// For developers: only this close-up is played, and at every chance.
    CameraCloseUpType CustomCloseUpType = CameraCloseUpType::None;

    bool IsCameraCloseUpInProgress() const { return _sequence != nullptr; }
    CameraCloseUpType CurrentCloseUp() const { return _sequence ? _sequence->CloseUpType : CameraCloseUpType::None; }

    /// For replays and lessons: plays a close-up at once, in place of a running one. `onEnd` is called only if it plays
    /// to its end.
    void TryPlayCameraMotionSequence(CameraCloseUpType type, std::function<void()> onEnd = {});
    /// Plays the close-up for that moment, if it is its turn and it may play.
    void InvokeTrigger(Trigger trigger);
    /// Back to the view that the player has chosen.
    static void ResetCamera();

    std::string GetLog() const;

    /// Before the cameras, so that an action camera that gets the view back is in place in the same frame.
    int Order() const override { return engine::order::Cameras - 1; }

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnLateFrame() override;

    void OnMatchStart();
    void OnMatchEnd();
    void OnNewServe();
    void OnHitBall();
    void OnAutoAdjustment(const AutoAdjustmentEventArgs& adjustment);
    void OnCharacterMoveTo(PlayerCourtSides side);
    Trigger MatchEndTrigger() const;

    const CameraMotionSequence* GetNextCameraMotionSequence(Trigger trigger);
    bool IsCommon(const CameraMotionSequence& sequence) const;
    bool CanPlayMotionSequence(const CameraMotionSequence& sequence) const;
    void PlayCameraMotionSequence(const CameraMotionSequence& sequence, std::function<void()> onEnd = {});
    BaseCameraMotion& Motion() const { return *_sequence->Sequnce[_motionIndex]; }
    void StartMotion(std::size_t index);
    void AdvanceSequence();
    void StopCameraMotion(bool forceReset);
    void DropSequence();

    MatchCameraMotionData _matchCameraMotionData = MatchCameraMotionData::Standard();
    engine::Connections _triggers;
    Trigger _dueTrigger = Trigger::None;

    const CameraMotionSequence *_sequence = nullptr, *_delayedSequence = nullptr;
    std::size_t _motionIndex = 0;
    std::function<void()> _onSequenceEnd;
    bool _hasCamera = false;  // also after a close-up that has left it where it ended

    std::size_t _motionSequenceId = 0;  // of the common one whose turn it is
    int _commonCameraMotionCooldownServeCounter = 0;
};
