/*
 * Answers questions about the game's catalogue: clubs, rackets, clothes, products, tournaments and
 * links. The tables come from GameDataStorage and the links from BuildSettings. Most lookups go
 * through Find or Select, which hand out pointers to the rows and not copies, so a caller must not
 * keep them longer than the table. The tournament schedule is the one table here that an override
 * can replace.
 */
#include "data/catalogue/GameConfig.h"

#include <ranges>

#include "data/catalogue/BuildSettings.h"
#include "data/catalogue/GameDataStorage.h"
#include "data/rules/Competitions.h"
#include "engine/base/Statics.h"

using namespace Data;

namespace {

// Drops the overrides, so that TournamentsSchedule reads the stored schedule again.
const engine::StaticReset forgetOverrides{[] {
    GameConfig::ArkadeModeTestingProbability = 0;
    GameConfig::OverridenTournamentsSchedule.reset();
}};

// Searches from the front and returns the first row whose `member` equals the key, or null if
// there is none. Callers have to check for null.
template <class Row, class Key, class Member>
const Row* Find(std::span<const Row> table, const Key& key, Member member) {
    const auto found = std::ranges::find(table, key, member);
    return found == table.end() ? nullptr : &*found;
}

// Collects pointers to the matching rows in the order of the table. The result is empty if none
// match.
template <class Row, class Condition> std::vector<const Row*> Select(std::span<const Row> table, Condition condition) {
    std::vector<const Row*> rows;
    for (const Row& row : table) {
        if (condition(row)) rows.push_back(&row);
    }
    return rows;
}

// The first use may load the settings, so each link getter below can throw if they are missing.
const BuildSettings::LinkList& Links() {
    return BuildSettings::Current().Links;
}

}  // namespace

const CoachInfo* GameConfig::GetCoach(std::string_view id) {
    return Find(Coaches(), id, &CoachInfo::Id);
}

const TrainingMode* GameConfig::GetTrainingMode(std::string_view nameKey) {
    return Find(TrainingModes(), nameKey, &TrainingMode::NameKey);
}

const TrainingMode* GameConfig::GetTrainingMode(TrainingType trainingType) {
    return Find(TrainingModes(), trainingType, &TrainingMode::Type);
}

const TrainingChallengeInfo* GameConfig::GetTrainingChallenge(TutorialType type) {
    return Find(Challenges(), type, &TrainingChallengeInfo::Type);
}

const GameplayActionInfo* GameConfig::GetGameplayAction(GameplayActionId actionId) {
    return Find(GameplayActions(), actionId, &GameplayActionInfo::Id);
}

std::span<const LocationInfo> GameConfig::Clubs() {
    return GameDataStorage::GameData().Clubs;
}

// Leaves out the placeholder, which Clubs and GetClub do not filter.
std::vector<const LocationInfo*> GameConfig::Locations() {
    return Select(Clubs(), [](const LocationInfo& club) { return club.Type != ClubTypes::Empty; });
}

std::span<const RacketInfo> GameConfig::RacquetList() {
    return GameDataStorage::GameData().Rackets;
}

std::span<const EquipmentItemData> GameConfig::Shoes() {
    return GameDataStorage::GameData().Shoes;
}

std::span<const ProductInfo> GameConfig::InAppProducts() {
    return GameDataStorage::GameData().Products;
}

std::vector<const ProductInfo*> GameConfig::InAppSubscriptions() {
    return Select(InAppProducts(),
                  [](const ProductInfo& product) { return product.ProductType == InAppProductType::Subscription; });
}

const LocationInfo* GameConfig::GetClub(ClubTypes clubType) {
    return Find(Clubs(), clubType, &LocationInfo::Type);
}

// Searches from the back, so the last of several rows with the same type decides, whereas GetClub
// returns the first. A type without a row counts as clay.
SurfaceType GameConfig::GetSurfaceType(ClubTypes type) {
    for (const LocationInfo& club : Clubs() | std::views::reverse) {
        if (club.Type == type) return club.Surface_Type;
    }
    return SurfaceType::Clay;
}

const RacketInfo* GameConfig::GetRacket(std::int32_t racketId) {
    return Find(RacquetList(), racketId, &RacketInfo::ID);
}

const EquipmentItemData* GameConfig::GetShoes(std::int32_t id) {
    return Find(Shoes(), id, &EquipmentItemData::Id);
}

// Covers shoes too, so one call resolves any worn item. If both tables had the same id, the row in
// Clothes would win.
const EquipmentItemData* GameConfig::GetClothes(std::int32_t id) {
    const EquipmentItemData* clothes = Find(Clothes(), id, &EquipmentItemData::Id);
    return clothes ? clothes : GetShoes(id);
}

std::span<const TournamentInfo> GameConfig::Tournaments() {
    return GameDataStorage::GameData().Tournaments.Tournaments;
}

// An override replaces the whole stored schedule and is not merged with it, so even an empty one
// counts. FindScheduledTournament and GetVisibleTournaments read the schedule through here and
// follow the override.
std::span<const TournamentScheduleRecord> GameConfig::TournamentsSchedule() {
    return OverridenTournamentsSchedule ? *OverridenTournamentsSchedule
                                        : GameDataStorage::GameData().Tournaments.Schedule;
}

const TournamentInfo* GameConfig::FindTournament(std::string_view tournamentId) {
    return Find(Tournaments(), tournamentId, &TournamentInfo::Id);
}

// Takes the id of an entry in the schedule, not that of the tournament to which the entry points.
const TournamentScheduleRecord* GameConfig::FindScheduledTournament(std::string_view scheduledTournamentId) {
    return Find(TournamentsSchedule(), scheduledTournamentId, &TournamentScheduleRecord::Id);
}

// With `showAllSchedule` the result has every record in the order of the schedule. Otherwise it
// has only the records visible at `serverTime`, sorted for this player.
std::vector<const TournamentScheduleRecord*> GameConfig::GetVisibleTournaments(const PlayerData& playerData,
                                                                               std::int64_t serverTime,
                                                                               bool showAllSchedule) {
    auto records = Select(TournamentsSchedule(), [&](const TournamentScheduleRecord& record) {
        return showAllSchedule || record.IsVisible(serverTime);
    });
    if (showAllSchedule) return records;

    // The sort calls this projection again for each comparison, so it must give the same answer
    // for a record throughout.
    std::ranges::sort(records, {}, [&](const TournamentScheduleRecord* record) {
        const bool isCompleted = PlayerDataUtility::IsTournamentCompleted(playerData, *record);
        const bool mustWait = PlayerDataUtility::GetTimeToTournamentStart(playerData, *record, serverTime) > 0;
        // False sorts before true: open tournaments come first, then those the player must wait
        // for, then completed ones. Within a group the lower difficulty leads, and the id settles
        // ties, since this sort does not keep the order of equals. A tournament open now with
        // difficulty 3 thus stands before a waiting one with difficulty 1. Each visible record
        // needs a valid Tournament here.
        return std::tuple(isCompleted, mustWait, record->Tournament->Difficulty, std::string_view(record->Id));
    });
    return records;
}

// This and the following getters return references into the shared settings, which stay valid
// until the program ends.
const std::string& GameConfig::FacebookHttpUrl() {
    return Links().FacebookHttpUrl;
}
const std::string& GameConfig::FacebookUrl() {
    return Links().FacebookUrl;
}
const std::string& GameConfig::TwitterUrl() {
    return Links().TwitterUrl;
}
const std::string& GameConfig::InstagramUrl() {
    return Links().InstagramUrl;
}
const std::string& GameConfig::YoutubeChannelUrl() {
    return Links().YoutubeChannelUrl;
}
const std::string& GameConfig::HelpFaqUrl() {
    return Links().HelpFaqUrl;
}
const std::string& GameConfig::ForumUrl() {
    return Links().ForumUrl;
}
const std::string& GameConfig::WebsiteUrl() {
    return Links().WebsiteUrl;
}
const std::string& GameConfig::PrivacyPolicyUrl() {
    return Links().PrivacyPolicyUrl;
}
const std::string& GameConfig::StoreUrl() {
    return Links().StoreUrl;
}
// The id stands beside the links in the settings, not among them, so it does not go through Links.
const std::string& GameConfig::LeaderboardId() {
    return BuildSettings::Current().LeaderboardId;
}
