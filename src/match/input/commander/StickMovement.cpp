#include "match/input/commander/StickMovement.h"

#include "core/session/Grid.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/court/CourtAreas.h"
#include "match/physics/court/Line.h"
#include "match/referee/Judge.h"
#include "match/referee/MatchJoystickState.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/GizmosController.h"

namespace {

// How far ahead the target lies, in metres.
constexpr float StoppingStep = 0.1f, ServeStep = 0.5f, ShortestRun = 1, SidewaysStep = 2, FastStep = 4;
constexpr float StickRayLength = 100;

/// Outside the movement area only a stick that points so far sideways moves.
constexpr float LeastSidewaysBias = 0.5f;

// At the edge of where the character may go, shorter moves than these are not worth a step.
constexpr float ShortestServeMove = 0.3f, ShortestEdgeMove = 0.6f, EdgeWidth = 0.5f;

constexpr float RecoverySampleInterval = 0.1f;
constexpr std::size_t RecoverySamples = 5;
constexpr float WidestLearnedPosition = 2;
constexpr float LearnPointerScale = 0.7f;

bool IsBeforeServe(const Character& character) {
    const GameStates state = character.GameBehaviour()->GameState();
    return state == GameStates::ServePreparation || state == GameStates::PrepareReceiveServe;
}

glm::vec3 SelectRunTarget(glm::vec3 position, glm::vec3 direction) {
    const CourtAreas& court = Grid::ENV->CourtAreas();
    const Area& half = position.x > 0 ? *court.RightJoystickMovementArea : *court.LeftJoystickMovementArea;
    const glm::vec3 heading = engine::Normalize(direction);
    const auto exit = half.GetAreaPointInDirectionWithDistancePriority(position, position + heading * StickRayLength, 0,
                                                                       /*isSelectClosest*/ false);
    if (!exit) return std::abs(direction.x) < LeastSidewaysBias ? position : position + heading * SidewaysStep;
    if (glm::distance(*exit, position) >= ShortestRun) return *exit;
    return position + engine::Normalize(*exit - position) * ShortestRun;
}

glm::vec3 SelectMovePosForStickBias(const Character& character, glm::vec3 direction, bool isFast) {
    const glm::vec3 position = character.RootTransform().Position();
    glm::vec3 target = position;
    if (direction == glm::vec3(0)) {
        const bool isServer = character.GameBehaviour()->GameState() == GameStates::ServePreparation;
        if (const auto& motion = character.AnimatedMovementSystem->CurrentMotion()) {
            target +=
                engine::Normalize(motion->MotionParametrs.TargetPos - position) * (isServer ? ServeStep : StoppingStep);
        }
    } else if (IsBeforeServe(character) || isFast) {
        target += engine::Normalize(direction) * (IsBeforeServe(character) ? ServeStep : FastStep);
    } else {
        target = SelectRunTarget(position, direction);
    }
    return engine::Flat(Grid::ENV->CourtAreas().FullJoystickMovementArea->ClampPositionToAreaBox(target));
}

bool IsOutOfGameAreaMovementDirection(const Character& character, glm::vec3 target) {
    const glm::vec3 position = character.RootTransform().Position();
    if (IsBeforeServe(character)) {
        const bool hasShot = character.GameBehaviour()->NextShotPoint() != nullptr;
        Grid::JDG->CorrectMovePointWithServeAreaIfNeeded(target, character.CourtSide(), hasShot);
        return glm::distance(target, position) < ShortestServeMove;
    }
    return !Grid::ENV->CourtAreas().FullJoystickMovementArea->IsContainsInAreaBox(target, -EdgeWidth) &&
           glm::distance(target, position) < ShortestEdgeMove;
}

bool ApplyMovePosIfPossible(PlayerInputCharacterCommander& commander, glm::vec3 target, glm::vec3 direction,
                            const MatchJoystickState& pad) {
    using Button = MatchJoystickState::ButtonState;
    AnimatedMovementSystem& movement = *commander.Commanded().AnimatedMovementSystem;
    const auto& motion = movement.CurrentMotion();
    const Button fast = pad.FastMotionButtonState;

    const bool isFastAllowed = commander.IsQuickRecoveryUnlocked() && movement.IsGameStateAllowedFastRecovery();
    const bool isPaceChanged =
        motion && isFastAllowed && fast == (motion->Categories().IsFastMotion ? Button::Up : Button::Down);
    const bool isPushed = direction != glm::vec3(0);
    if (motion && !isPaceChanged && (isPushed || pad.MotionStickState.StickBiasDelta != glm::vec2(0))) {
        movement.UpdateCurrentMotionPosition(target);
        return false;
    }
    if (!isPushed || movement.QueueMoveParams()) return false;

    commander.OrderMove(target, isFastAllowed && (fast == Button::Down || fast == Button::Hold), /*isContinued*/ true);
    return true;
}

}  // namespace

bool StickMovement::Steer(PlayerInputCharacterCommander& commander, const MatchJoystickState& pad) {
    const Character& character = commander.Commanded();
    const glm::vec3 direction = pad.IsBlockMoveInput ? glm::vec3(0) : pad.MotionStickState.WorldStickDirection();
    const glm::vec3 target = SelectMovePosForStickBias(character, direction, pad.IsFastMotionPressed);

    _agentLearnMovePosition = PredictOptimalMovePositionForJoystickInput(character, direction);
    if (PlayerInputCharacterCommander::IsDisplayAgentLearnMovePosition && GizmosController::Instance) {
        GizmosController::Instance->UpdateDebugPointer(_agentLearnMovePosition, engine::Color::Red, LearnPointerScale);
    }
    return !IsOutOfGameAreaMovementDirection(character, target) &&
           ApplyMovePosIfPossible(commander, target, direction, pad);
}

void StickMovement::NoteRecoveryPosition(const Character& character) {
    if (character.GameBehaviour()->GameState() != GameStates::RecoveryMovement) {
        if (!_recoveryPositions.empty()) _timer = 0;
        _recoveryPositions.clear();
        return;
    }

    _timer += engine::Clock::Step;
    if (_timer < RecoverySampleInterval) return;

    _timer = 0;
    if (_recoveryPositions.size() == RecoverySamples) _recoveryPositions.pop_back();
    _recoveryPositions.insert(_recoveryPositions.begin(), character.RootTransform().Position());
}

/// The nearest anchor line on the way that the character has lately been running.
glm::vec3 StickMovement::PredictOptimalMovePositionForJoystickInput(const Character& character,
                                                                    glm::vec3 direction) const {
    const glm::vec3 position = character.RootTransform().Position();
    if (direction == glm::vec3(0)) return position;

    const CourtAreas& court = Grid::ENV->CourtAreas();
    const glm::vec3 from = _recoveryPositions.empty() ? glm::vec3(0) : _recoveryPositions.back();
    const glm::vec3 ahead = position + (position - from) * StickRayLength;

    std::optional<glm::vec3> nearest;
    for (const Line* line : {court.VerticalAnchorLine, court.BaselineAnchorLine, court.OptimalNetAnchorLinre,
                             court.CloseNetAnchorLine, court.MiddleUpperAnchorLine, court.MiddleLowerAnchorLine}) {
        const bool onlyFromOver = line == court.MiddleUpperAnchorLine || line == court.MiddleLowerAnchorLine;
        std::optional<glm::vec3> point = line->IsLineIntersected(position, ahead, onlyFromOver);
        if (!point) point = line->IsPositionInBuffer(position);
        if (point && (!nearest || glm::distance(*point, position) < glm::distance(*nearest, position))) nearest = point;
    }
    if (nearest && !IsBeforeServe(character)) {
        nearest->x = engine::Clamp(nearest->x, -WidestLearnedPosition, WidestLearnedPosition);
        return *nearest;
    }

    const Line &baseline = *court.BaselineAnchorLine, &net = *court.CloseNetAnchorLine;
    if (position.z <= baseline.PositionA().z) return baseline.ProjectPositiontoLine(position);
    return position.z >= net.PositionA().z ? net.ProjectPositiontoLine(position) : position;
}
