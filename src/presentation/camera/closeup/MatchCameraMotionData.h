#pragma once

#include "presentation/camera/closeup/CameraMotionSequence.h"

/// The close-ups of the game, and which of them is for what.
struct MatchCameraMotionData {
    static MatchCameraMotionData Standard();

    std::vector<CameraMotionSequence> CameraMotionData;

    /// These take turns, and there is a pause of two serves between them.
    std::vector<CameraCloseUpType> CommonCameraMotionSequence;
    std::vector<CameraCloseUpType> WinMatchEndMotionSequences;
    CameraCloseUpType NeutralMatchEndMotionSequnce = CameraCloseUpType::None;
    CameraCloseUpType AceCameraMotionSequnce = CameraCloseUpType::None;

    /// The rating from which on a rally counts as good to watch.
    float HighlightRatingThreshold = 0;

    /// The first of that type, or none.
    const CameraMotionSequence* GetCameraMotionOfType(CameraCloseUpType type) const;
};
