#pragma once

#include <memory>
#include <vector>

#include "engine/base/Enum.h"

class BaseCameraMotion;

/// Recordings store the numbers.
enum class CameraCloseUpType {
    None,
    BallBounce,
    BallHit,
    FaceFollowBottomCharacter,
    FollowTopCharacter,
    FromSideFollowTopCharacter,
    FollowTopCharacterBottomCharacter,
    Congratulation,
    CloseBallMiss,
    BallBounceClose,
    AftermatchZoomOut
};
ENUM_NAMES(CameraCloseUpType, None, BallBounce, BallHit, FaceFollowBottomCharacter, FollowTopCharacter,
           FromSideFollowTopCharacter, FollowTopCharacterBottomCharacter, Congratulation, CloseBallMiss,
           BallBounceClose, AftermatchZoomOut)

/// A close-up: camera motions that are played one after the other, and the moment of a match that they are for.
struct CameraMotionSequence {
    using CameraCloseUpType = ::CameraCloseUpType;

    enum class TriggerEventType {
        None,
        Goal,               // the player has won the point
        BallHitBeforeGoal,  // the opponent will not reach the ball
        BeforeBallHit,      // the player is about to strike with perfect timing
        WinMatchEnd,
        AfterGoalMotion,  // the player sets out to walk back
        OpponentShotAnimationStart,
        CloseBallMiss,  // the opponent's ball will land just out
        LoseOrNeutralMatchEnd,
        BallHitBeforeAce
    };

    CameraCloseUpType CloseUpType = CameraCloseUpType::None;
    TriggerEventType TriggerType = TriggerEventType::None;
    std::vector<std::shared_ptr<BaseCameraMotion>> Sequnce;  // never empty

    /// When it may not play now, it plays after the running one.
    bool CanBeDelayed = false;
    bool IsLeaveCameraAtMotionEndState = false;
    /// It plays only for a rally that was good to watch.
    bool UseHighlightScoreTreshold = true;
};
