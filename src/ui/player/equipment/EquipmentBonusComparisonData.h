#pragma once

#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "data/skills/UserParametrInfo.h"

struct PlayerData;

namespace UI::Player {

/// What one skill would gain or lose with another racket or other shoes. Caps limit a bonus, so the greater bonus is
/// not always the better one for this player.
struct EquipmentBonusComparisonData {
    const Data::UserParametrInfo* Skill = nullptr;

    // Each pair is the bonus of the equipped item and of the compared one:
    std::int32_t CurrentBonus = 0, EquipmentBonus = 0;                  // as it is printed on the item
    std::int32_t CurrentFinalBonus = 0, EquipmentFinalBonus = 0;        // at the player's present level
    std::int32_t CurrentBoundaryBonus = 0, EquipmentBoundaryBonus = 0;  // at the highest level that both caps allow

    bool ShowDelta = false;
    std::int32_t Delta = 0;

    /// These compare two items. For rackets, the bonus of the shoes that the player wears is counted first.
    void SetData(const PlayerData& playerData, const Data::RacketInfo& current, const Data::RacketInfo& compared);
    void SetData(const PlayerData& playerData, const Data::EquipmentItemData& current,
                 const Data::EquipmentItemData& compared);

private:
    void Compare(const Data::Equipment& current, const Data::Equipment& compared, std::int32_t level);
};

}  // namespace UI::Player
