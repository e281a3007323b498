#pragma once

#include <cstdint>

class RecordBinaryReader;
class RecordBinaryWriter;

namespace Data {

/// What a match, an achievement, a tournament or an advertisement pays.
struct RewardData {
    std::int32_t SkillPoints = 0;
    std::int32_t Coins = 0;
    std::int32_t PremiumCoins = 0;

    bool IsEmpty() const { return *this == RewardData{}; }
    RewardData Clone() const { return *this; }

    void Multiply(std::int32_t factor);
    /// Rounds up, in the player's favour.
    void Multiply(float factor);

    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);

    bool operator==(const RewardData&) const = default;

    template <class V> static void Fields(V& v) {
        v("SkillPoints", &RewardData::SkillPoints);
        v("Coins", &RewardData::Coins);
        v("Premium", &RewardData::PremiumCoins);
    }
};

}  // namespace Data
