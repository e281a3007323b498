#pragma once

#include "core/types/MatchTypes.h"

enum class GameplayMode;
namespace Data {
struct HintsData;
}

/// Plays matches faster for those who have chosen the arcade mode. The choice lies in the player's hints data.
/// It is the session's: `Grid::SEC->ArcadeGamemodeController`.
class ArcadeGamemodeController {
public:
    float ArcadeTimeScale = 1.3f;
    /// Offers the choice to everybody, not only to its testers.
    bool IsIgnoreGamemodeABTesting = false;

    bool IsDisplayGamemodeSettings(const Data::HintsData& hints) const;

    /// Stores the player's choice. In a match it takes effect at once; in the menus, with the next match.
    void SetGameplayMode(GameplayMode mode, Data::HintsData& hints) const;

    /// Saves the choice. The view that offers it calls this when it closes.
    void SaveGameplayMode() const;

    /// A tutorial keeps the pace in force.
    void OnMatchEnter(MatchTypes matchType, const Data::HintsData& hints) const;
    void OnMatchExit() const;

private:
    void Apply(GameplayMode mode) const;
};
