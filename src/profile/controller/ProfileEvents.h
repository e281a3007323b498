#pragma once

#include <cstdint>

#include "data/profile/PlayerEventArgs.h"
#include "engine/base/Event.h"

namespace Data {
struct ClanInfo;
struct LeagueResult;
struct PlayerTournamentsData;
struct TournamentResult;
}  // namespace Data

/// The events with which PlayerController tells the screens about changes: `PlayerController::CoinsCountChanged`. The
/// controller and the tasks raise each event through its function below.
class ProfileEvents {
public:
    struct LeagueCompleteEventArgs {
        const Data::LeagueResult& Statistics;
    };
    struct TournamentCompleteEventArgs {
        const Data::TournamentResult& Statistics;
    };

    /// These two are not raised for what ended before the login.
    static inline engine::Event<const LeagueCompleteEventArgs&> LeagueComplete;
    static inline engine::Event<const TournamentCompleteEventArgs&> TournamentComplete;
    static inline engine::Event<const Data::PlayerTournamentsData&> TournamentUpdated;
    static inline engine::Event<const PlayerNameChangedEventArgs&> PlayerNameChanged;
    static inline engine::Event<int> EloRatingChanged;

    /// After a payment this carries the stored energy, without what has come back since. So a view must read
    /// PlayerController::Energy.
    static inline engine::Event<int> EnergyChanged;
    static inline engine::Event<int> CoinsCountChanged, PremiumCoinsCountChanged, AvailableSkillPointsChanged;

    static inline engine::Event<> SkillsUpgraded;
    static inline engine::Event<const CoachHiredEventArgs&> CoachHired;
    static inline engine::Event<const CharacterSkinChangedEventArgs&> CharacterSkinChanged;
    static inline engine::Event<const ClothesChangedEventArgs&> ClothesChanged;
    static inline engine::Event<const ClothesPurchasedEventArgs&> ClothesPurchased;
    static inline engine::Event<const ShoesEquippedEventArgs&> ShoesEquipped;
    static inline engine::Event<const RacketPurchasedEventArgs&> RacketPurchased;
    static inline engine::Event<const RacketEquippedEventArgs&> RacketEquipped;
    /// Also raised when marks were added.
    static inline engine::Event<> NewMarkRemoved;

    static inline engine::Event<const ClubPurchasedEventArgs&> ClubPurchased;
    /// Raised before the location in the profile changes, so listeners must use the argument.
    static inline engine::Event<const ClubChangedEventArgs&> ClubChanged;
    /// Carries none if the player has left the club or was removed from it.
    static inline engine::Event<const Data::ClanInfo*> ClanChanged;
    static inline engine::Event<> ClanRoleChanged;

    // If a listener throws, these report the exception and return.
    static void OnNewMarkRemoved();
    static void OnPlayerNameChanged(const std::string& name);
    static void OnSkillsUpgraded();
    static void OnCharacterSkinChanged(const CharacterSkinChangedEventArgs& args);
    static void OnClothesPurchased(const Data::EquipmentItemData& item);
    static void OnRacketPurchased(const Data::RacketInfo& racket);
    static void OnLocationPurchased(const Data::LocationInfo& location);

    // If a listener throws, these pass the exception on to their caller.
    static void OnClothesChanged(const ClothesChangedEventArgs& args);
    static void OnAvailableSkillPointsChanged(std::int32_t points) { AvailableSkillPointsChanged.RaiseStrict(points); }
    static void OnEloRatingChanged(std::int32_t rating) { EloRatingChanged.RaiseStrict(rating); }
    static void OnEnergyChanged(std::int32_t value) { EnergyChanged.RaiseStrict(value); }
    static void OnClanChanged(const Data::ClanInfo* clan) { ClanChanged.RaiseStrict(clan); }
    static void OnClanRoleChanged() { ClanRoleChanged.RaiseStrict(); }
    static void OnCoachHired(const Data::CoachInfo& coach) { CoachHired.RaiseStrict({&coach}); }
    static void OnRackedEquipped(const Data::RacketInfo& racket) { RacketEquipped.RaiseStrict({&racket}); }
    static void OnLocationChanged(const Data::LocationInfo& location) { ClubChanged.RaiseStrict({&location}); }

protected:
    static void RaiseCoinsCountChanged(std::int32_t coins);
    static void RaisePremiumCoinsCountChanged(std::int32_t coins);
};
