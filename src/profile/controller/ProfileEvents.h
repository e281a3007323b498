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

/// What PlayerController tells the screens: `PlayerController::CoinsCountChanged`. Each event is raised through its
/// function below, by the controller and by the tasks.
class ProfileEvents {
public:
    struct LeagueCompleteEventArgs {
        const Data::LeagueResult& Statistics;
    };
    struct TournamentCompleteEventArgs {
        const Data::TournamentResult& Statistics;
    };

    /// These two are not raised for what had ended before the login.
    static inline engine::Event<const LeagueCompleteEventArgs&> LeagueComplete;
    static inline engine::Event<const TournamentCompleteEventArgs&> TournamentComplete;
    static inline engine::Event<const Data::PlayerTournamentsData&> TournamentUpdated;
    static inline engine::Event<const PlayerNameChangedEventArgs&> PlayerNameChanged;
    static inline engine::Event<int> EloRatingChanged;

    /// After a payment it carries the energy as stored, not as restored: a view reads PlayerController::Energy.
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
    /// Also when marks were added.
    static inline engine::Event<> NewMarkRemoved;

    static inline engine::Event<const ClubPurchasedEventArgs&> ClubPurchased;
    /// Before the profile's location changes: listeners use the argument.
    static inline engine::Event<const ClubChangedEventArgs&> ClubChanged;
    /// With none when the player has left or was removed.
    static inline engine::Event<const Data::ClanInfo*> ClanChanged;
    static inline engine::Event<> ClanRoleChanged;

    // These report a listener's exception and return.
    static void OnNewMarkRemoved();
    static void OnPlayerNameChanged(const std::string& name);
    static void OnSkillsUpgraded();
    static void OnCharacterSkinChanged(const CharacterSkinChangedEventArgs& args);
    static void OnClothesPurchased(const Data::EquipmentItemData& item);
    static void OnRacketPurchased(const Data::RacketInfo& racket);
    static void OnLocationPurchased(const Data::LocationInfo& location);

    // These pass it on to their caller.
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
