#include "data/items/RewardData.h"

#include <cmath>

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "engine/math/Math.h"

namespace Data {

void RewardData::Multiply(std::int32_t factor) {
    for (std::int32_t* amount : {&SkillPoints, &Coins, &PremiumCoins}) *amount *= factor;
}

void RewardData::Multiply(float factor) {
    for (std::int32_t* amount : {&SkillPoints, &Coins, &PremiumCoins}) {
        *amount = engine::ToInt(std::ceil(static_cast<float>(*amount) * factor));
    }
}

void RewardData::Serialize(RecordBinaryWriter& writer) const {
    for (const std::int32_t amount : {Coins, PremiumCoins, SkillPoints}) writer.Write(amount);
}

void RewardData::Deserialize(RecordBinaryReader& reader) {
    for (std::int32_t* amount : {&Coins, &PremiumCoins, &SkillPoints}) *amount = reader.ReadInt32();
}

}  // namespace Data
