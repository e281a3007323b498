#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "data/catalogue/CharacterSkinInfo.h"
#include "data/catalogue/CoachInfo.h"
#include "data/catalogue/GameplayActionInfo.h"
#include "data/catalogue/LocationInfo.h"
#include "data/catalogue/ProductInfo.h"
#include "data/catalogue/TournamentsData.h"
#include "data/catalogue/TrainingChallengeInfo.h"
#include "data/catalogue/TrainingMode.h"
#include "data/items/AdvertisementOffer.h"
#include "data/items/EquipmentItemData.h"
#include "data/items/RacketInfo.h"
#include "data/skills/PlayerSkills.h"

/// The numbers and tables that are built into the game, and the way to find things in the catalogue.
/// A look-up gives the first match, or none; what it gives stays as long as the game runs. Main thread only.
class GameConfig {
    using Currency = Data::CurrencyType;
    static constexpr std::int64_t Hour = 3'600'000;

public:
    // Times are milliseconds.
    static constexpr std::int64_t EnergyRestorationTime = Hour;
    static constexpr std::int64_t QuickMatchEnergyRestorationTime = Hour;
    static constexpr std::int32_t MaxQuickMatchEnergy = 1;

    static constexpr std::int64_t DailyBonusAvailabilityTime = 20 * Hour;
    static constexpr std::int64_t DailyBonusExpirationTime = 40 * Hour;
    static constexpr std::int32_t MaxDailyBonusNumber = 7;
    static constexpr std::int32_t DailyTrainingPoints = 2;

    static constexpr std::int32_t UnlockJoinClanPlayerLevel = 5;
    static constexpr std::int32_t UnlockCreateClanPlayerLevel = 8;
    static constexpr std::int32_t UnlockAIAgentPlayerLevel = 8;
    static constexpr std::int32_t DefaultClanCapacity = 20;
    static constexpr std::int32_t MaxClanMembers = 100;

    static constexpr std::int32_t TrainingShotHintsCount = 2;
    static constexpr std::int32_t TrainingRecoveryHintsCount = 2;
    static constexpr std::int32_t TrainingServeHintsCount = 2;

    /// Seconds that a practice wall waits before it serves again.
    static constexpr float TimeToStartPos = 5;

    /// What a player has before spending a point.
    static constexpr Data::PlayerSkills DefaultSkills{};
    static constexpr std::int32_t DefaultRacketId = 0;

    static constexpr std::string_view TrainingCoachId = "henrik";
    static constexpr std::string_view MirrorCoachId = "greta";

    static constexpr Data::Price CreateClanPrice{50, Currency::PremiumCoins};
    static constexpr Data::Price ResetSkillsPrice{10, Currency::Coins};
    static constexpr Data::Price ColorizerPrice{50, Currency::Coins};
    static constexpr Data::Price FriendlyMatchPrice{1, Currency::Coins};
    static constexpr Data::Price LeagueMatchPriceEnergy{1, Currency::Energy};
    static constexpr Data::Price LeagueMatchPricePremium{1, Currency::PremiumCoins};  // without energy
    static constexpr Data::Price QuickMatchPrice{1, Currency::QuickMatchEnergy};
    static constexpr Data::Price QuickMatchPricePremium{1, Currency::PremiumCoins};  // without energy
    static constexpr Data::Price ResetLeaguePrice{15, Currency::Coins};

    static constexpr Data::RewardData BasicTrainingVictoryReward{.SkillPoints = 2};
    static constexpr Data::RewardData BasicTrainingLooseReward{.SkillPoints = 1};
    static constexpr Data::RewardData AdvancedTrainingVictoryReward{.SkillPoints = 3};
    static constexpr Data::RewardData AdvancedTrainingLooseReward{.SkillPoints = 1};
    static constexpr Data::RewardData MirrorTrainingVictoryReward{.SkillPoints = 3};
    static constexpr Data::RewardData MirrorTrainingLooseReward{.SkillPoints = 1};
    static constexpr Data::RewardData LeagueVictoryReward{.SkillPoints = 4, .Coins = 5};
    static constexpr Data::RewardData LeagueLooseReward{.SkillPoints = 1, .Coins = 2};
    static constexpr Data::RewardData QuickMatchVictoryReward{.SkillPoints = 4, .Coins = 5};
    static constexpr Data::RewardData QuickMatchLooseReward{.SkillPoints = 1, .Coins = 2};
    static constexpr Data::RewardData LinkFacebookReward{.Coins = 50};

    /// In percent, from the server's configuration.
    static inline std::int32_t ArkadeModeTestingProbability = 0;

    // The built-in tables. Callers rely on the order of their rows.

    /// The training coach, then the mirror coach.
    static std::span<const Data::CoachInfo> Coaches();
    /// Basic training, which is the default, then mirror and advanced training.
    static std::span<const TrainingMode> TrainingModes();
    static std::span<const Data::TrainingChallengeInfo> Challenges();
    static std::span<const Data::GameplayActionInfo> GameplayActions();
    /// The first is the one after a match and in the shop.
    static std::span<const AdvertisementOffer> AdvertisementOffers();
    static std::span<const CharacterSkinInfo> CharSkins();
    static std::span<const CharacterSkinInfo> PlayableSkins();
    /// Tops, bottoms and dresses. Shoes are in the catalogue, and share their ids.
    static std::span<const Data::EquipmentItemData> Clothes();

    static const Data::CoachInfo* GetCoach(std::string_view id);
    static const TrainingMode* GetTrainingMode(std::string_view nameKey);
    static const TrainingMode* GetTrainingMode(TrainingType trainingType);
    static const Data::TrainingChallengeInfo* GetTrainingChallenge(TutorialType type);
    static const Data::GameplayActionInfo* GetGameplayAction(Data::GameplayActionId actionId);

    // The catalogue.

    static std::span<const Data::LocationInfo> Clubs();
    /// The clubs that can be chosen: all but `Empty`.
    static std::vector<const Data::LocationInfo*> Locations();
    static std::span<const Data::RacketInfo> RacquetList();
    static std::span<const Data::EquipmentItemData> Shoes();
    static std::span<const Data::ProductInfo> InAppProducts();
    static std::vector<const Data::ProductInfo*> InAppSubscriptions();

    static const Data::LocationInfo* GetClub(ClubTypes clubType);
    /// Clay for a location that the catalogue lacks. A match asks `EnviromentController::CurrentSurfaceType`.
    static SurfaceType GetSurfaceType(ClubTypes type);
    static const Data::RacketInfo* GetRacket(std::int32_t racketId);
    static const Data::RacketInfo* GetRacquet(std::int32_t id) { return GetRacket(id); }
    static const Data::EquipmentItemData* GetShoes(std::int32_t id);
    /// Clothes or shoes.
    static const Data::EquipmentItemData* GetClothes(std::int32_t id);

    // Tournaments.

    /// A developer's own schedule. Who replaces it updates the profile's trophies, which point into it.
    static inline std::optional<std::vector<Data::TournamentScheduleRecord>> OverridenTournamentsSchedule;

    static std::span<const Data::TournamentInfo> Tournaments();
    static std::span<const Data::TournamentScheduleRecord> TournamentsSchedule();
    static const Data::TournamentInfo* FindTournament(std::string_view tournamentId);
    static const Data::TournamentScheduleRecord* FindScheduledTournament(std::string_view scheduledTournamentId);
    /// What the tournaments tab shows: what can be played now comes first, the easiest at the top.
    /// `showAllSchedule` is a developer's switch for the whole schedule as it stands.
    static std::vector<const Data::TournamentScheduleRecord*> GetVisibleTournaments(const PlayerData& playerData,
                                                                                    std::int64_t serverTime,
                                                                                    bool showAllSchedule = false);

    // From the build's settings.

    static const std::string& FacebookHttpUrl();
    static const std::string& FacebookUrl();
    static const std::string& TwitterUrl();
    static const std::string& InstagramUrl();
    static const std::string& YoutubeChannelUrl();
    static const std::string& HelpFaqUrl();
    static const std::string& ForumUrl();
    static const std::string& WebsiteUrl();
    static const std::string& PrivacyPolicyUrl();
    static const std::string& StoreUrl();
    static const std::string& RateUrl() { return StoreUrl(); }
    static const std::string& LeaderboardId();
};
