#pragma once

#include <variant>
#include <vector>

#include "data/catalogue/GameFeatureInfo.h"
#include "data/catalogue/GameplayActionInfo.h"
#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "data/skills/UserParametrInfo.h"

namespace UI::Roadmap {

/// What levels unlock that has no record in the catalogue.
enum class FixedUnlock { JoinClan, CreateClan, Agent, PowerShot };

/// The thing that one card of the roadmap shows.
using Unlockable = std::variant<FixedUnlock, const Data::UserParametrInfo*, const Data::GameplayActionInfo*,
                                const Data::RacketInfo*, const Data::EquipmentItemData*, const Data::GameFeatureInfo*>;

/// What one level of the player unlocks. Each list is in the catalogue's order.
struct LevelInfo {
    std::int32_t Level = 1;
    std::vector<const Data::RacketInfo*> UnlockedRackets;
    std::vector<const Data::EquipmentItemData*> UnlockedShoes;
    std::vector<const Data::GameplayActionInfo*> UnlockedActions;
    std::vector<const Data::UserParametrInfo*> UnlockedSkills;
    std::vector<const Data::GameFeatureInfo*> UnlockedFeatures;

    bool Has(FixedUnlock unlock) const;
    /// Whether the level unlocks nothing; its skills and features are not counted.
    bool IsEmpty() const;
    /// A card for each thing that the level unlocks, in the roadmap's order.
    std::vector<Unlockable> Cards() const;
};

/// A row for every level from 1 to the last that unlocks something. It is built once for each gender.
const std::vector<LevelInfo>& GetRoadmapData(Data::Gender gender);

}  // namespace UI::Roadmap
