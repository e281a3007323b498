/*
 * Works out what a profile does not store: the skills with equipment on, the levels, the worn
 * colours and the trophy lists. Skills are trimmed first, then copied to `FinalSkills`, then
 * raised by shoes and racket, and both mastery levels come from the result. Trophies are rebuilt
 * from `Statistics`, whose tournaments must have been made by then.
 */
#include "data/profile/PlayerData.h"

#include <cmath>

#include "data/catalogue/GameConfig.h"
#include "data/rules/Levels.h"
#include "data/rules/Ownership.h"
#include "data/skills/UserParametrInfo.h"
#include "engine/base/Format.h"

using Data::PlayerSkills;
using Data::UserParametrInfo;

namespace {

// Lowers what is above the chosen limit and raises nothing. Passing the limit as a member pointer
// lets one loop serve both maxima.
void Limit(PlayerSkills& skills, std::int32_t UserParametrInfo::*limit) {
    for (const UserParametrInfo& skill : UserParametrInfo::UserVisualParams()) {
        if (skills.GetSkillValue(skill.Type) > skill.*limit) skills.SetSkillValue(skill.Type, skill.*limit);
    }
}

/// An item's cap ends its bonus, but never lowers a skill that is above it.
void ApplyBonuses(const Data::Equipment& item, const PlayerSkills& from, PlayerSkills& to) {
    for (const RacquetParamsInfo& bonus : item.Params) {
        // With a bonus of 10 and a cap of 45, a value of 30 becomes 40, 40 becomes 45, and 50
        // stays 50.
        const std::int32_t value = from.GetSkillValue(bonus.Skill);
        to.SetSkillValue(bonus.Skill,
                         bonus.MaxModificator < value ? value : std::min(value + bonus.Value, bonus.MaxModificator));
    }
}

std::int32_t SpentPoints(const PlayerSkills& skills) {
    return PlayerSkills::GetSkillPointsDiff(skills, GameConfig::DefaultSkills);
}

std::int32_t PlayerLevelOf(std::int32_t experience) {
    return std::min(PlayerDataUtility::ExpPointsToLevel(experience), PlayerDataUtility::MaxPlayerLevel);
}

/// Stored profiles hold these markers, so they keep their form: it does not name the tournament, and the plate
/// carries the level of the cup.
std::string TournamentMarker(std::int32_t position, const Data::TournamentCups& cups) {
    // Place 1 with a gold level of 3 gives "Data.TournamentScheduleRecord.1.3".
    return engine::Format("Data.TournamentScheduleRecord.{0}.{1}", position, cups.GoldLevel);
}

}  // namespace

std::shared_ptr<PlayerData> PlayerData::Clone() const {
    return std::make_shared<PlayerData>(*this);
}

std::optional<std::int32_t> PlayerData::AverageLeaguePosition() const {
    if (LastLeagues.empty()) return std::nullopt;

    double sum = 0;
    for (const Data::LeagueResult& league : LastLeagues) sum += league.Place;
    // Places 2 and 3 average 2.5 and give 2; places 3 and 4 average 3.5 and give 4.
    return static_cast<std::int32_t>(std::nearbyint(sum / static_cast<double>(LastLeagues.size())));  // halves to even
}

void PlayerData::RecalculateSkills(bool clampOriginalSkills, bool useEquipment) {
    // Must come before the copy, so that the bonuses and both mastery levels start from trimmed
    // skills.
    Limit(Skills, clampOriginalSkills ? &UserParametrInfo::MaxUpgradeValue : &UserParametrInfo::MaxValue);
    FinalSkills = Skills;
    if (useEquipment) ApplyEquipment();
    // An item's cap is its own and may lie above the skill's maximum, so the sum is limited once
    // more.
    Limit(FinalSkills, &UserParametrInfo::MaxValue);

    PlayerCharacterParams.MasteryLevel = PlayerLevelOf(SpentPoints(Skills));
    // Unlike the trained level, this one is not held to MaxPlayerLevel, so equipment can lift it
    // higher.
    PlayerCharacterParams.FinalMasteryLevel = PlayerDataUtility::ExpPointsToLevel(SpentPoints(FinalSkills));
}

void PlayerData::ApplyEquipment() {
    if (const auto* shoes = GameConfig::GetShoes(PlayerCharacterParams.Shoes))
        ApplyBonuses(*shoes, Skills, FinalSkills);

    const Data::RacketInfo* racket = GameConfig::GetRacket(PlayerCharacterParams.UsedRacket());
    // A racket that the catalogue does not know is replaced in the profile itself, not just for
    // this calculation.
    if (!racket) {
        PlayerCharacterParams.Racquet = GameConfig::DefaultRacketId;
        racket = GameConfig::GetRacket(GameConfig::DefaultRacketId);
    }
    if (racket) ApplyBonuses(*racket, FinalSkills, FinalSkills);  // on top of the shoes
}

void PlayerData::RecalculateLevel() {
    // Unspent points count like spent ones, so turning a point into a skill leaves the level as it
    // was.
    PlayerCharacterParams.Level = PlayerLevelOf(SpentPoints(Skills) + Currency.SkillPoints);
    PlayerCharacterParams.LeagueLevel = LeagueLevel;
}

void PlayerData::RecalculateColors() {
    const auto take = [this](const Data::EquipmentItemData* worn, CharacterParams::Colors& colors) {
        // With nothing worn in a slot, its colours stay as they were.
        if (worn) colors = Inventory.GetColors(worn->Id);
    };
    take(PlayerDataUtility::GetEquippedTopClothes(*this), PlayerCharacterParams.TopColors);
    take(PlayerDataUtility::GetEquippedBottomClothes(*this), PlayerCharacterParams.BottomColors);
    take(PlayerDataUtility::GetEquippedShoes(*this), PlayerCharacterParams.ShoesColors);
}

void PlayerData::UpdateTrophies() {
    UpdateTournamentTrophies();
    UpdateLeagueTrophies();
}

void PlayerData::UpdateTournamentTrophies() {
    // Starting from empty keeps a second call from doubling the trophies.
    TournamentTrophies.clear();
    for (const auto& [id, cups] : Statistics.Tournaments) {
        const Data::TournamentScheduleRecord* record = GameConfig::FindScheduledTournament(id);
        // A tournament that is not in the schedule has no record to show, so its cups are left
        // out.
        if (!record) continue;

        // One tournament can give two entries, the gold one first.
        if (cups.GoldCups > 0) {
            TournamentTrophies.push_back({record, 1, cups.GoldCups, cups.GoldLevel, TournamentMarker(1, cups)});
        }
        if (cups.SilverCups > 0) {
            TournamentTrophies.push_back({record, 2, cups.SilverCups, cups.SilverLevel, TournamentMarker(2, cups)});
        }
    }
}

void PlayerData::UpdateLeagueTrophies() {
    LeagueTrophies.clear();
    // All three metals take the profile's present league level: two gold cups at level 5 make one
    // entry with count 2 and the marker "Gold.5".
    const auto add = [this](std::int32_t place, const char* metal, std::int32_t count) {
        if (count > 0)
            LeagueTrophies.push_back({place, LeagueLevel, count, engine::Format("{0}.{1}", metal, LeagueLevel)});
    };
    add(1, "Gold", Statistics.TotalGoldCups);
    add(2, "Silver", Statistics.TotalSilverCups);
    add(3, "Bronze", Statistics.TotalBronzeCups);
}

// The header declares these two as extern templates, so the code that uses them links against the
// copies made here.
template engine::Json engine::ToJson(const PlayerData&, engine::FieldOptions);
template bool engine::ReadJson(const engine::Json&, PlayerData&);
