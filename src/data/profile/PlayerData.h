#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "data/competition/ClanData.h"
#include "data/competition/ClanInfo.h"
#include "data/competition/LeagueResult.h"
#include "data/competition/PlayerTournamentsData.h"
#include "data/competition/TournamentResult.h"
#include "data/competition/Trophies.h"
#include "data/items/SpecialOfferInfo.h"
#include "data/profile/CharacterParams.h"
#include "data/profile/ClubParams.h"
#include "data/profile/HintsData.h"
#include "data/profile/OfferWallReward.h"
#include "data/profile/PlayerAchievements.h"
#include "data/profile/PlayerAgent.h"
#include "data/profile/PlayerCurrency.h"
#include "data/profile/PlayerInventory.h"
#include "data/profile/PlayerStatistics.h"
#include "data/skills/PlayerSkills.h"
#include "engine/formats/Json.h"

/// One player's profile as the server sends it; the rules that change it are PlayerDataUtility's.
/// Whoever keeps a profile for longer than a call shares it through a std::shared_ptr.
struct PlayerData {
    std::string ID;
    std::string Name;  // typed by a player: shown literally, never read as markup
    std::string RegionForLeaderboard;
    bool IsDeveloper = false;
    std::string FacebookId;
    std::int32_t EloRating = 0;
    std::int32_t LeagueLevel = 0;
    Data::PlayerSkills Skills;  // as trained; matches are played with `FinalSkills`
    ClubParams PlayerClubParams;
    Data::PlayerCurrency Currency;
    Data::PlayerInventory Inventory;
    Data::PlayerStatistics Statistics;
    std::vector<Data::LeagueResult> LastLeagues;  // the oldest first
    std::vector<Data::TournamentResult> LastTournaments;
    Data::HintsData Hints;
    Data::ClanData Clan;
    Data::PlayerTournamentsData Tournaments;
    Data::PlayerAchievements Achievements;
    std::vector<Data::SpecialOfferInfo> SpecialOffers;
    CharacterParams PlayerCharacterParams;
    std::vector<engine::Json> RawMessages;  // the inbox, unread
    std::vector<Data::OfferWallReward> CompletedOffers;

    // Never sent or stored. PlayerDataUtility::PostProcessUserData fills all but the club.
    Data::PlayerSkills FinalSkills;  // with racket and shoes
    std::vector<LeagueFixtures> LastMatches;
    std::vector<LeagueCupData> LeagueTrophies;
    std::vector<TournamentTrophyData> TournamentTrophies;
    std::optional<Data::PlayerAgent> Agent;
    std::optional<Data::ClanInfo> ClanInfo;  // the player's own club, once it is loaded

    /// A copy that can be dressed and tuned without touching this profile. It follows no later change either: who
    /// must see purchases and new clothes shares the profile instead.
    std::shared_ptr<PlayerData> Clone() const;

    /// A new account: it has no name yet.
    bool IsFirstSession() const { return Name.empty(); }
    /// The player's mean place in the last leagues; none before the first league has ended.
    std::optional<std::int32_t> AverageLeaguePosition() const;

    /// Works out `FinalSkills` and the two mastery levels. It also lowers what is too high in `Skills` itself: to
    /// what can be bought with `clampOriginalSkills`, else to what can be reached at all.
    void RecalculateSkills(bool clampOriginalSkills, bool useEquipment);
    /// To be called after every change of skills or skill points.
    void RecalculateLevel();
    /// To be called after every change of skin, clothes or colours.
    void RecalculateColors();
    void UpdateTrophies();

    template <class V> static void Fields(V& v) {
        v("ID", &PlayerData::ID);
        v("Name", &PlayerData::Name);
        v("Locality", &PlayerData::RegionForLeaderboard);
        v("Dev", &PlayerData::IsDeveloper);
        v("FBID", &PlayerData::FacebookId);
        v("ELO", &PlayerData::EloRating);
        v("LeagueLevel", &PlayerData::LeagueLevel);
        v("Skills", &PlayerData::Skills);
        v("PlayerClubParams", &PlayerData::PlayerClubParams);
        v("Currency", &PlayerData::Currency);
        v("Inventory", &PlayerData::Inventory);
        v("Statistics", &PlayerData::Statistics);
        v("LastLeagues", &PlayerData::LastLeagues);
        v("LastTourns", &PlayerData::LastTournaments);
        v("Hints", &PlayerData::Hints);
        v("Clan", &PlayerData::Clan);
        v("Tourn", &PlayerData::Tournaments);
        v("AchStates", &PlayerData::Achievements);
        v("Offers", &PlayerData::SpecialOffers);
        v("PlayerCharacterParams", &PlayerData::PlayerCharacterParams);
        v("Messages", &PlayerData::RawMessages);
        v("CompletedOffers", &PlayerData::CompletedOffers);
    }

private:
    void ApplyEquipment();
    void UpdateTournamentTrophies();
    void UpdateLeagueTrophies();
};

// Reading and writing a whole profile is a lot of code: it is compiled once.
extern template engine::Json engine::ToJson(const PlayerData&, engine::FieldOptions);
extern template bool engine::ReadJson(const engine::Json&, PlayerData&);
