#pragma once

#include "data/catalogue/ClubTypes.h"
#include "engine/TestRig.h"
#include "match/physics/HitInfo.h"

class CourtAreas;

/// The game's controllers, a club's court, and two beginners without bodies who stand on the baselines.
class TestCourt : public engine::TestRig {
public:
    explicit TestCourt(ClubTypes club = ClubTypes::Italy);

    CourtAreas& Court() const;

    /// A well-timed forehand of full power by the player on whose half it starts.
    static HitInfo Shot(ShotTypes type, glm::vec3 start, glm::vec3 target);
};
