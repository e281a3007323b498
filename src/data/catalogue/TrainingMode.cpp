#include "data/catalogue/TrainingMode.h"

#include "data/catalogue/GameConfig.h"
#include "data/rules/Ownership.h"

std::int32_t TrainingMode::FreeTrainingPoints(const PlayerData* playerData) const {
    if (!playerData) return 0;
    if (Type == TrainingType::Basic) return playerData->Currency.TrainingPoints;

    // Free mirror trainings are a taste of a coach who is not hired yet.
    const bool isOnTrial =
        Type == TrainingType::Mirror && playerData->Hints.HasFreeMirrorTraining && !IsCoachHired(*playerData);
    return isOnTrial ? playerData->Currency.MirrorTrainingPoints : 0;
}

bool TrainingMode::IsAvailable(const PlayerData* playerData) const {
    return playerData && (IsCoachHired(*playerData) || FreeTrainingPoints(playerData) > 0);
}

bool TrainingMode::IsCoachHired(const PlayerData& playerData) const {
    const Data::CoachInfo* coach = GameConfig::GetCoach(CoachId);
    return coach && PlayerDataUtility::IsCoachHired(playerData, *coach);
}
