#pragma once

namespace UI::Badges {

/// Counts what the player has yet to look at: Grid::BadgeController. It stores nothing itself, and needs a profile.
class BadgeController {
public:
    /// Achievements that are reached and whose reward has not been claimed.
    static int CountReadyAchievements();
    int GetNewTrophiesCount() const { return CountReadyAchievements(); }

    /// These two count only what the player has unlocked, and only shoes that their character can wear.
    int GetNewRacketsCount() const;
    int GetNewShoesCount() const;
    int GetPlayerMarkersCount() const { return GetNewRacketsCount() + GetNewShoesCount() + CountReadyAchievements(); }

    /// The products with news in the shop's two parts: the bank sells coins, the lobby everything else.
    int GetLobbyMarkersCount() const;
    int GetBankMarkersCount() const;
    int GetShopMarkersCount() const { return GetLobbyMarkersCount() + GetBankMarkersCount(); }

    int GetNewTournamentsCount() const;
    int GetNewTournamentTrophiesCount() const;
    int GetNewLeagueTrophiesCount() const;
};

}  // namespace UI::Badges
