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

    /// It counts at once in a match, and from the next one on in the menus.
    void SetGameplayMode(GameplayMode mode, Data::HintsData& hints) const;

    /// When the view that offers the choice goes.
    void SaveGameplayMode() const;

    /// A tutorial keeps the pace in force.
    void OnMatchEnter(MatchTypes matchType, const Data::HintsData& hints) const;
    void OnMatchExit() const;

private:
    void Apply(GameplayMode mode) const;
};
