#include "presentation/camera/ActionCameraBehaviour.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "engine/scene/Clock.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"

namespace {

// Shares of the remaining way that are made in a second.
constexpr float PositionDamp = 3, RotationDamp = 4, PullBackDamp = 0.5f;

// How far the camera leaves the court's axis, with the player at the net and from that depth on.
constexpr float AsideAtNet = 0, AsideAtBaseline = 2.5f, DepthOfWidestAside = 11;

// A run away from the net pulls the camera back if it is longer than the first value and starts nearer to the net than
// the second. In metres.
constexpr float RunThatPullsBack = 2, DepthThatPullsBack = 8;
constexpr glm::vec3 PullBack{0, 0, -4};

}  // namespace

float ActionCameraBehaviour::CalcBaselineToNetCoeff(const Anchor& baseline, const Anchor& net, glm::vec3 position) {
    const float depth = AutoAdjustmentUtils::CalcDistanceToNet(position);
    if (depth >= baseline.DepthTreshold) return 0;

    return 1 - engine::InverseLerp(net.DepthTreshold, baseline.DepthTreshold, depth);
}

void ActionCameraBehaviour::OnEnable() {
    WhileEnabled += CharacterMotion::SetMovePoint_E.Connect(this, &ActionCameraBehaviour::OnSetMovePoint);
    WhileEnabled += Judge::NewServe_E.Connect([this] {
        Reset();
        UpdatePosition(/*isDamped*/ false);
    });
}

void ActionCameraBehaviour::UpdatePosition(bool isDamped) {
    const Character* character = Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr;
    if (!character) return;

    const float elapsed = engine::Time().GameDelta();
    const float moveShare = isDamped ? PositionDamp * elapsed : 1, turnShare = isDamped ? RotationDamp * elapsed : 1;
    const engine::Transform& root = character->RootTransform();
    const glm::vec3 player = isDamped ? root.ShownPosition() : root.Position();

    const Anchor& baseline = IsGameplayMode ? MatchPositioningBaseline : ReplayPositioning;
    const Anchor& net = IsGameplayMode ? MatchPositioningNet : ReplayPositioning;
    const float nearness = CalcBaselineToNetCoeff(baseline, net, player);
    const glm::vec3 offset = engine::Lerp(baseline.Offset, net.Offset, nearness) + _dynamicOffset;
    _dynamicOffset = engine::Lerp(_dynamicOffset, glm::vec3(0), PullBackDamp * elapsed);

    glm::vec3 place = engine::Flat(player) + offset;
    const float aside = place.x - AutoAdjustmentUtils::CourtCenter().x,
                depthShare = AutoAdjustmentUtils::CalcDistanceToNet(player) / DepthOfWidestAside;
    if (IsGameplayMode) {
        const float limit = engine::Lerp(AsideAtNet, AsideAtBaseline, depthShare);
        place.x = AutoAdjustmentUtils::CourtCenter().x + engine::Clamp(aside, -limit, limit);
        place.z = LimitDepth(place.z, offset.z, player);
    }
    Transform().SetPosition(engine::Lerp(Transform().Position(), place, moveShare));

    glm::vec3 angles = engine::EulerAngles(Transform().Rotation());
    angles.x = engine::LerpAngle(angles.x, engine::Lerp(baseline.Pitch, net.Pitch, nearness), turnShare);
    angles.y = YawTowardsFarBaseline(aside, depthShare, angles.y, turnShare);
    Transform().SetRotation(engine::Euler(angles));
    if (!isDamped) Transform().Snap();

    _lastStep.Offset = player - Transform().Position();
    _lastStep.BaselineToNetCoeff = nearness;
}

/// The camera moves in depth only while the player is between the two anchors, or would come too near.
float ActionCameraBehaviour::LimitDepth(float z, float offsetZ, glm::vec3 player) const {
    const float depth = AutoAdjustmentUtils::CalcDistanceToNet(player);
    const float followed =
        engine::Clamp(depth, MatchPositioningNet.DepthTreshold, MatchPositioningBaseline.DepthTreshold);
    if (followed != depth) z = AutoAdjustmentUtils::CourtCenter().z + offsetZ - followed;

    return engine::Min(z, player.z - MinBaselineOffset);
}

float ActionCameraBehaviour::YawTowardsFarBaseline(float aside, float depthShare, float yaw, float turnShare) {
    const float threshold =
        engine::Lerp(AsideAtNet, AsideAtBaseline, _sidelineCameraRotationInterposlationCurve.Evaluate(depthShare));
    _lastStep.MaxDistanceFromCourtCenter = threshold;
    _lastStep.DistanceToSidelineTreshold = std::abs(aside) - threshold;
    if (std::abs(aside) <= threshold) return yaw;

    _lastStep.AnchorPos = {AutoAdjustmentUtils::CourtCenter().x + engine::Sign(aside) * threshold, 0,
                           Grid::ENV->CourtAreas().TopSideCenterPoint->Position().z};
    const glm::quat look = engine::LookRotation(_lastStep.AnchorPos - Transform().Position());
    return engine::LerpAngle(yaw, engine::EulerAngles(look).y, turnShare);
}

void ActionCameraBehaviour::OnSetMovePoint(const CharacterMotion::SetMovePointEventArgs& move) {
    if (!move.IsExist() || !IsBottom(move.CourtSide) || move.IsAutoadjustment) return;
    if (Grid::JDG->IsServeWaitAfterScore() || !Grid::JDG->BottomPlayer) return;

    const float depth = AutoAdjustmentUtils::CalcDistanceToNet(Grid::JDG->BottomPlayer->RootTransform().Position());
    const bool isRunFromNet =
        depth < DepthThatPullsBack && AutoAdjustmentUtils::CalcDistanceToNet(*move.Position) - depth > RunThatPullsBack;
    if (isRunFromNet && glm::length(_dynamicOffset) < 1) _dynamicOffset = PullBack;
}
