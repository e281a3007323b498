#pragma once

#include "presentation/camera/closeup/CameraMotionSequence.h"

/// The close-ups of the game, and which of them is for what.
struct MatchCameraMotionData {
    static MatchCameraMotionData Standard();

    std::vector<CameraMotionSequence> CameraMotionData;

    /// These take turns, and there is a pause of two serves between them. Some are for the very moment of a won point,
    /// some for the walk back after any point: CameraCloseUpController takes those that the pauses leave time for.
    /// Several may be of one type: what the camera looks at.
    std::vector<CameraMotionSequence> CommonCameraMotionSequence;
    /// All of them are of the type Congratulation.
    std::vector<CameraMotionSequence> WinMatchEndMotionSequences;
    /// In place of one of these, and of the neutral end, after a tournament's final. The places of the first are those
    /// of one of the others, so that a replay finds that one.
    CameraMotionSequence WonCupMotionSequence, NeutralWonCupMotionSequence;
    CameraCloseUpType NeutralMatchEndMotionSequnce = CameraCloseUpType::None;
    CameraCloseUpType AceCameraMotionSequnce = CameraCloseUpType::None;
    /// Take turns when the player's stroke cannot be reached by far.
    std::vector<CameraCloseUpType> WinnerCameraMotionSequences;

    /// The rating from which on a rally counts as good to watch.
    float HighlightRatingThreshold = 0;

    /// The first of that type, or none.
    const CameraMotionSequence* GetCameraMotionOfType(CameraCloseUpType type) const;
};
