/*
 * Supplies a substitute command when the agent's decision comes back as ActionNotFound.
 * AgentActing calls For, which picks a serve, a shot or a move by the character's state and the
 * three switches. If it returns none, the character gets no command in that step. Court points go
 * through NormalizePosition before they enter a command, while the constant shot is already
 * written relative to the centre.
 */
#include "ai/learning/AgentFallbacks.h"

#include "core/session/Grid.h"
#include "engine/math/Random.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"

namespace AgentFallbacks {
namespace {

constexpr float ForcedServePower = 0.5f, ForcedServePrecision = 0.5f;
constexpr int MaxServeDraws = 100;
constexpr float ConstantShotWidth = 1.5f, ConstantShotDepth = 8.5f;

const CourtAreas& Court() {
    return Grid::ENV->CourtAreas();
}

// Draws again until a point lies in the service box across the net. After 100 misses it takes the
// centre of the box, so there is always a target.
glm::vec3 DrawServeTarget(bool isBottom) {
    const PlayerCourtSides side = isBottom ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
    const Area& box = isBottom ? Grid::JDG->TopServeTargetArea() : Grid::JDG->BottomServeTargetArea();
    for (int draw = 0; draw < MaxServeDraws; ++draw) {
        const glm::vec3 target = Court().GetRandomHitPosition(side, HitPoint::HitPoints::ServePoint);
        if (box.Contains(target)) return target;
    }
    return box.GetAreaBoxCenterPoint();
}

TennisAction ForcedServe(const AgentView& view) {
    const glm::vec3 target = Court().NormalizePosition(DrawServeTarget(view.IsBottom));
    TennisAction serve = view.Command(ActionsType::SetHitPoint, target);
    serve.ShotType = ShotTypes::Serve;
    serve.Power = ForcedServePower;
    serve.Precision = ForcedServePrecision;
    serve.ShotTiming = TimingState::Late;
    return serve;
}

TennisAction ForcedMove(const AgentView& view) {
    const engine::Transform* centre = view.IsBottom ? Court().BottomSideCenterPoint : Court().TopSideCenterPoint;
    return view.Command(ActionsType::SetMovePoint, Court().NormalizePosition(centre->Position()));
}

}  // namespace

std::optional<TennisAction> For(const AgentView& view, bool isDynamicShot) {
    const GameStates state = view.Own().GameState;
    // Tested before the moves, so in ServePreparation a forced move is reached only when forced
    // serves are off.
    if (UseForcedServes && state == GameStates::ServePreparation) return ForcedServe(view);

    // A hit point that is already ordered is not replaced.
    if (UseForcedShots && view.IsAwaitingBall() && !view.Own().ActionPoints.NextHitPoint.IsExist) {
        return isDynamicShot ? GetDynamicShotFallbackAction(view) : GetConstantShotFallbackAction(view);
    }
    if (UseForcedMoves && (state == GameStates::ServePreparation || state == GameStates::RecoveryMovement)) {
        return ForcedMove(view);
    }
    return std::nullopt;
}

// A bottom player aims at z 8.5 and x 1.5 or -1.5, a top player at z -8.5.
TennisAction GetConstantShotFallbackAction(const AgentView& view) {
    const float forward = view.IsBottom ? 1 : -1;
    const float right = engine::Random::Shared.Range(0, 2) == 0 ? forward : -forward;
    return view.Command(ActionsType::SetHitPoint, {right * ConstantShotWidth, 0, forward * ConstantShotDepth});
}

// An opponent at x 2 gets the left point, one at x -2 or exactly 0 the right one, whichever end
// they play from.
TennisAction GetDynamicShotFallbackAction(const AgentView& view) {
    const engine::Transform* left = view.IsBottom ? Court().TopLeftShotPoint : Court().BottomLeftShotPoint;
    const engine::Transform* right = view.IsBottom ? Court().TopRightShotPoint : Court().BottomRightShotPoint;
    const glm::vec3 target = (view.Opponent().Position.x > 0 ? left : right)->Position();
    return view.Command(ActionsType::SetHitPoint, Court().NormalizePosition(target));
}

}  // namespace AgentFallbacks
