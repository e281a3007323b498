/*
 * A plain record of old counters and flags, together with the table that ties its members to their
 * stored keys. Code that walks the record passes a visitor to Fields, which hands over a key and a
 * member pointer at a time. What the visitor leaves alone keeps its initial value.
 */
#pragma once

#include <vector>

#include "core/types/TutorialStepId.h"

/// The tutorial's progress as versions up to 45 kept it in the preference "tutorial.{player id}".
/// It is only read, to be merged into the hints data.
struct TutorialData {
    std::vector<TutorialStepId> DisabledSteps;
    // A fresh record is not all zeros: this and two of the thresholds below start at 20, 15 and 5.
    // Compare with a default-constructed record to tell whether anything has changed.
    std::int32_t MatchesCountToRate = 20;
    std::int32_t MatchesToOfferUnlimitedGameplay = 0;
    std::int32_t MatchesToOfferPremiumMembership = 15;
    std::int32_t MatchesToOfferCustomMatchDuration = 5;
    std::int64_t CompleteTime = 0;
    bool IsRateComplete = false;
    std::int32_t UseAdsMultiplierCount = 0;
    bool IsPortraitClicked = false;
    bool ReceivedFreeMirrorTraining = false;
    std::int32_t WatchQuickMatchAdsCount = 0;
    std::int32_t TrainingServeHintsCount = 0;
    std::int32_t TrainingShotHintsCount = 0;
    std::int32_t TrainingRecoveryHintsCount = 0;
    std::int32_t TutorialServeHintsCount = 0;
    std::int32_t TutorialShotHintsCount = 0;
    std::int32_t TutorialRecoveryHintsCount = 0;

    // The strings are keys of data already stored, so when a member is renamed its string must
    // stay, or the old value is no longer found. A member without a line here is invisible to the
    // visitor.
    template <class V> static void Fields(V& v) {
        v("DisabledSteps", &TutorialData::DisabledSteps);
        v("MatchesCountToRate", &TutorialData::MatchesCountToRate);
        v("MatchesToOfferUnlimitedGameplay", &TutorialData::MatchesToOfferUnlimitedGameplay);
        v("MatchesToOfferPremiumMembership", &TutorialData::MatchesToOfferPremiumMembership);
        v("MatchesToOfferCustomMatchDuration", &TutorialData::MatchesToOfferCustomMatchDuration);
        v("CompleteTime", &TutorialData::CompleteTime);
        v("IsRateComplete", &TutorialData::IsRateComplete);
        v("UseAdsMultiplierCount", &TutorialData::UseAdsMultiplierCount);
        v("IsPortraitClicked", &TutorialData::IsPortraitClicked);
        v("ReceivedFreeMirrorTraining", &TutorialData::ReceivedFreeMirrorTraining);
        v("WatchQuickMatchAdsCount", &TutorialData::WatchQuickMatchAdsCount);
        v("TrainingServeHintsCount", &TutorialData::TrainingServeHintsCount);
        v("TrainingShotHintsCount", &TutorialData::TrainingShotHintsCount);
        v("TrainingRecoveryHintsCount", &TutorialData::TrainingRecoveryHintsCount);
        v("TutorialServeHintsCount", &TutorialData::TutorialServeHintsCount);
        v("TutorialShotHintsCount", &TutorialData::TutorialShotHintsCount);
        v("TutorialRecoveryHintsCount", &TutorialData::TutorialRecoveryHintsCount);
    }
};
