#include "support/TestCourt.h"

#include "core/session/Grid.h"
#include "core/session/StartScene.h"
#include "core/util/RandomGenerator.h"
#include "match/character/model/Character.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"

TestCourt::TestCourt(ClubTypes club) {
    LoadStartScene();
    Grid::ENV->BuildClubNow(club);
    Grid::GameplayRandomGenerator = std::make_shared<RandomGenerator>(1);

    Grid::JDG->BottomPlayer = &Create("Bottom").Add<Character>();
    Grid::JDG->BottomPlayer->SetPosition(Court().BottomSideCenterPoint->Position());
    Grid::JDG->TopPlayer = &Create("Top").Add<Character>();
    Grid::JDG->TopPlayer->SetPosition(Court().TopSideCenterPoint->Position());
}

CourtAreas& TestCourt::Court() const {
    return Grid::ENV->CourtAreas();
}

HitInfo TestCourt::Shot(ShotTypes type, glm::vec3 start, glm::vec3 target) {
    const PlayerCourtSides side = Grid::ENV->CourtAreas().GetPointCourtSide(start);
    return HitInfo::Create({.StartPos = start,
                            .TargetPos = target,
                            .ShotType = type,
                            .HandType = ShotHandTypes::Forehand,
                            .Power = 1,
                            .ShotFromCourtSide = side,
                            .Character = Grid::JDG->GetCharacter(side),
                            .ShotTiming = TimingState::Good,
                            .SyntheticBallSpeedModifier = Grid::BM->PhysicsParameters.SyntheticBallSpeedModifier});
}
