#pragma once

#include "core/session/Grid.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "support/PlayerRig.h"

/// A person's match against the practice wall, played through the real input.
class PracticeRig : public PlayerRig {
public:
    explicit PracticeRig(ScriptSettings settings = {}, std::string skills = "Lowest") : PlayerRig(std::move(settings)) {
        Player.Start({"--scene", "practice", "--skills", std::move(skills)});
    }

    Character& Own() const { return *Grid::JDG->BottomPlayer; }
    CharacterGameBehaviour& Behaviour() const { return *Own().GameBehaviour(); }
    PlayerInputCharacterCommander& Commander() const { return *Own().InputCommmander; }
    const ShotPoint* Aim() const { return Behaviour().NextShotPoint().get(); }

    /// Plays on until the wall has struck, in a rally, a ball that will be reached and is not aimed at yet.
    void AwaitBall() {
        const auto isComing = [this] {
            const Ball* ball = Grid::BM->BallComponent();
            return Behaviour().GameState() == GameStates::PrepareReturnShot && ball &&
                   ball->IsCharacterReturnThisBall && !ball->IsBallFlyingOutOrHittingNet() &&
                   ball->TimeToReturnHit > 1 && !Aim();
        };
        Player.Play(PlayerModel::Expert, PlayerHand::Swipe, {"a ball is coming", isComing});
    }

    void WaitUntilBeforeHit(float seconds) {
        Player.Wait({"the hit is near", [seconds] { return Grid::BM->BallComponent()->TimeToReturnHit <= seconds; }});
    }
};
