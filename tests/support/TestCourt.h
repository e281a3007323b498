#pragma once

#include "data/catalogue/ClubTypes.h"
#include "match/physics/HitInfo.h"
#include "support/GameRig.h"

class CourtAreas;

/// The game's controllers, a club's court, and two beginners without bodies who stand on the baselines.
class TestCourt : public GameRig {
public:
    explicit TestCourt(ClubTypes club = ClubTypes::Italy);

    CourtAreas& Court() const;

    /// A well-timed forehand of full power by the player on whose half it starts.
    static HitInfo Shot(ShotTypes type, glm::vec3 start, glm::vec3 target);
};
