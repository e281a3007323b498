#pragma once

#include <array>
#include <cstdint>
#include <optional>

#include "core/types/BodyTypes.h"
#include "data/profile/Gender.h"
#include "data/skills/SkillPointType.h"

class RecordBinaryReader;
class RecordBinaryWriter;

/// How a player looks and how far they have come. Part of the profile and of every recording.
struct CharacterParams {
    /// The main and the second colour, packed by ConvertUtility::Color2Int.
    using Colors = std::array<std::int32_t, 2>;
    static constexpr Colors White{-1, -1};

    std::int32_t CharacterID = 0;        // a BodyTypes value
    std::optional<std::int32_t> Gender;  // a Data::Gender value; post-processing fills it from the skin
    std::int32_t LeagueLevel = 0;
    std::int32_t Racquet = 0;
    std::optional<std::int32_t> OverrideRacket;  // a racket on trial
    std::int32_t Shoes = 0;
    std::int32_t ClothesTop = 0;
    std::int32_t ClothesBottom = 0;  // 0 under a dress
    Colors TopColors = White;
    Colors BottomColors = White;
    Colors ShoesColors = White;
    std::int32_t Level = 1;
    std::int32_t MasteryLevel = 0;       // what the trained skills are worth, as a level
    std::int32_t FinalMasteryLevel = 0;  // the same with racket and shoes

    BodyTypes Skin() const { return static_cast<BodyTypes>(CharacterID); }
    void SetSkin(BodyTypes skin) { CharacterID = static_cast<std::int32_t>(skin); }

    /// The racket to show and to play with.
    std::int32_t UsedRacket() const { return OverrideRacket.value_or(Racquet); }

    CharacterParams Clone() const { return *this; }
    /// Copies body, racket, clothes and colours; `Level` and `LeagueLevel` only on request.
    void CopyTo(CharacterParams& destination, bool copyLevels) const;

    /// Thirteen integers. A racket on trial comes back as the owned one; what is not stored keeps its value.
    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);

    bool operator==(const CharacterParams&) const = default;

    template <class V> static void Fields(V& v) {
        v("CharacterID", &CharacterParams::CharacterID);
        v("Gender", &CharacterParams::Gender);
        v("LeagueLevel", &CharacterParams::LeagueLevel);
        v("Racquet", &CharacterParams::Racquet);
        v("OverrideRacket", &CharacterParams::OverrideRacket);
        v("Shoes", &CharacterParams::Shoes);
        v("ClothesTop", &CharacterParams::ClothesTop);
        v("ClothesBottom", &CharacterParams::ClothesBottom);
        v("TopColors", &CharacterParams::TopColors);
        v("BottomColors", &CharacterParams::BottomColors);
        v("ShoesColors", &CharacterParams::ShoesColors);
        v("Level", &CharacterParams::Level);
        v("MasteryLevel", &CharacterParams::MasteryLevel);
        v("FinalMasteryLevel", &CharacterParams::FinalMasteryLevel);
    }
};

enum class SkillCategory { Empty, Serve, Shot, Stamina };
ENUM_NAMES(SkillCategory, Empty, Serve, Shot, Stamina)

namespace CharacterParamsUtils {

/// The heading under which a skill is shown.
SkillCategory SkillTypeToSkillCategory(SkillPointType skill);

}  // namespace CharacterParamsUtils
