#pragma once

#include <optional>
#include <utility>

#include "core/types/ClubViewActivities.h"
#include "core/types/ClubViewAnimations.h"
#include "engine/scene/Transform.h"

class Character;

/// One character's part in a club activity.
struct CharacterClubViewActivity {
    /// Where he stands and which way he faces. A copy, because the activity may outlive the location.
    engine::Placement Point;
    bool IsTakeRacket = false;
    ClubViewAnimations ClubViewAnimation = ClubViewAnimations::Waiting;
    glm::vec3 Correction;
    /// He faces the net, and the one he talks to stands beside him.
    bool HasPartnerOnLeft = false;

    glm::vec3 CorrectedActivityPosition() const { return Point.Position + Correction; }
    bool IsBenchSitting() const;

    /// Women do not sit on the benches: they wait beside them, racket in hand.
    static CharacterClubViewActivity BesideBench(const engine::Placement& bench);
};

/// Who does what, and where in the loaded club.
struct ClubViewCast {
    CharacterClubViewActivity Opponent, Player;

    /// Draws from the cosmetic generator. None for the kinds that place nobody.
    static std::optional<ClubViewCast> Of(ClubViewActivities activity, const Character& player,
                                          const Character& opponent);

    /// What two do while they wait for their match, never the same. A coach has fewer choices, and always draws first.
    static std::pair<ClubViewAnimations, ClubViewAnimations> PreMatchAnimations(bool isFirstACoach);
};
