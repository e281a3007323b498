#include "data/profile/CharacterParams.h"

#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"

void CharacterParams::CopyTo(CharacterParams& destination, bool copyLevels) const {
    destination.CharacterID = CharacterID;
    destination.Racquet = Racquet;
    destination.ClothesBottom = ClothesBottom;
    destination.ClothesTop = ClothesTop;
    destination.Shoes = Shoes;
    destination.TopColors = TopColors;
    destination.BottomColors = BottomColors;
    destination.ShoesColors = ShoesColors;
    if (!copyLevels) return;

    destination.Level = Level;
    destination.LeagueLevel = LeagueLevel;
}

void CharacterParams::Serialize(RecordBinaryWriter& writer) const {
    for (const std::int32_t value : {CharacterID, Level, LeagueLevel, UsedRacket(), Shoes, ClothesTop, ClothesBottom}) {
        writer.Write(value);
    }
    for (const Colors& colors : {TopColors, BottomColors, ShoesColors}) {
        for (const std::int32_t color : colors) writer.Write(color);
    }
}

void CharacterParams::Deserialize(RecordBinaryReader& reader) {
    for (std::int32_t* value : {&CharacterID, &Level, &LeagueLevel, &Racquet, &Shoes, &ClothesTop, &ClothesBottom}) {
        *value = reader.ReadInt32();
    }
    for (Colors* colors : {&TopColors, &BottomColors, &ShoesColors}) {
        for (std::int32_t& color : *colors) color = reader.ReadInt32();
    }
}

SkillCategory CharacterParamsUtils::SkillTypeToSkillCategory(SkillPointType skill) {
    using enum SkillPointType;
    switch (skill) {
        case Speed:
        case TurnSpeed:
        case Stamina:
        case Spin: return SkillCategory::Stamina;
        case Precision:
        case Power:
        case BackhandPower:
        case LobShotSkill:
        case SmashShotSkill: return SkillCategory::Shot;
        case ServePower:
        case ServePrecision: return SkillCategory::Serve;
        default: return SkillCategory::Empty;
    }
}
