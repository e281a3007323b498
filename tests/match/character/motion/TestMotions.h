#pragma once

#include <vector>

#include "core/session/StartScene.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/motion/MotionBuilder.h"
#include "match/character/motion/MoveParams.h"
#include "support/GameRig.h"

/// Motions of the near player from the middle of the baseline, on the real tables and without a character.
class TestMotions : public GameRig {
public:
    static constexpr glm::vec3 Start{0, 0, -12};

    struct Move {
        CycleStates Cycle;
        float Distance, Direction, Time;
        MotionCategories Before{.CharacterGamestate = GameStates::RecoveryMovement, .MatchType = MatchTypes::Server};
        bool HaveTime = true;
    };

    TestMotions() {
        LoadStartScene();
        AnimationCustomTables::TryInitAnimationCustomTables();
    }

    /// Classified, but still without parts.
    static AnimatedMotion Begin(Move move) {
        constexpr auto side = PlayerCourtSides::BottomPlayer;
        const glm::vec3 target =
            Start + AnimationUtils::TennisDirectionToNormalizedVector(move.Direction, side) * move.Distance;
        move.Before.StartPos = Start;
        move.Before.DistanceToCover = move.Distance;
        move.Before.TargetDirection = move.Direction;
        move.Before.Categorise(move.Time);
        const MoveParams order{target, move.Time, move.Time, move.Cycle, false, move.HaveTime};
        return AnimatedMotion(MotionParametrs(move.Before, order, side));
    }

    static AnimatedMotion Build(const Move& move) {
        AnimatedMotion motion = Begin(move);
        MotionBuilder::Build(motion, {.Position = Start, .DistanceToNet = 12});
        return motion;
    }

    static std::vector<MovementState> States(const AnimatedMotion& motion) {
        std::vector<MovementState> states;
        for (const AnimatedMotionPart& part : motion.MotionParts) states.push_back(part.MovementState);
        return states;
    }
};
