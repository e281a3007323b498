#pragma once

#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "data/skills/UserParametrInfo.h"

struct PlayerData;

namespace UI::Player {

/// What one skill would gain or lose with another racket or other shoes. Caps limit a bonus, so the greater bonus is
/// not always the greater help for this player.
struct EquipmentBonusComparisonData {
    const Data::UserParametrInfo* Skill = nullptr;

    // Of the equipped item and of the compared one.
    std::int32_t CurrentBonus = 0, EquipmentBonus = 0;                  // as printed on it
    std::int32_t CurrentFinalBonus = 0, EquipmentFinalBonus = 0;        // at the player's level
    std::int32_t CurrentBoundaryBonus = 0, EquipmentBoundaryBonus = 0;  // at the lower of the two caps

    bool ShowDelta = false;
    std::int32_t Delta = 0;

    /// Rackets are compared on top of the shoes that the player wears.
    void SetData(const PlayerData& playerData, const Data::RacketInfo& current, const Data::RacketInfo& compared);
    void SetData(const PlayerData& playerData, const Data::EquipmentItemData& current,
                 const Data::EquipmentItemData& compared);

private:
    void Compare(const Data::Equipment& current, const Data::Equipment& compared, std::int32_t level);
};

}  // namespace UI::Player
