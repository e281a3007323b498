#include "match/input/commander/SwipeAim.h"

#include <span>

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "engine/math/Math.h"
#include "match/character/adjustment/AutoAdjustmentUtils.h"
#include "match/character/model/Character.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"

namespace {

// Metres.
constexpr float SwipeReach = 50;
constexpr float WidestDriveMargin = 2;
constexpr float ShortestDrive = 4, ShortestSlice = 2;
constexpr float LobZoneDepth = 3, DefaultLobDepth = 10;
constexpr float ForwardSliceDepth = 4, ReversedSlicePullBack = 2;
constexpr float CornerInset = 0.1f, CornerRayLength = 100;

Area& FarHalf() {
    return *Grid::ENV->CourtAreas().TopArea;
}

float PlacingPrecisionFor(TimingState timing, const ShotCircleParametrs& tuning) {
    switch (timing) {
        case TimingState::Early: return tuning.EarlyPlacingPrecisionCoeff;
        case TimingState::Good: return tuning.GoodSwipePlacingPrecisionCoeff;
        case TimingState::Perfect:
        case TimingState::PerfectServeSwipe: return tuning.PerfectSwipePlacingPrecisionCoeff;
        case TimingState::Late: return tuning.LatePlacingPrecisionCoeff;
        default: throw engine::Exception("Unsupported Timing Type");
    }
}

/// Of two at the same angle, the later one.
glm::vec3 SelectMinAngle(std::span<const glm::vec3> candidates, glm::vec3 start, glm::vec3 direction) {
    const auto angle = [&](glm::vec3 point) { return engine::Angle(point - start, direction); };
    glm::vec3 best = candidates.front();
    for (const glm::vec3& candidate : candidates) {
        if (angle(candidate) <= angle(best)) best = candidate;
    }
    return best;
}

}  // namespace

SwipeAim::Target SwipeAim::SelectSwipeShotPos(TimingState timing, ShotTypes shotType) const {
    if (shotType != ShotTypes::None && shotType != ShotTypes::Lob && shotType != ShotTypes::Slice) {
        return {SelectFixedShotPosAngleBased(shotType), /*IsPrecise*/ false};
    }

    const Margin margin = CalcShotCircleRadiusCorrection(shotType, timing);
    if (shotType == ShotTypes::Slice) return SelectSlicePos(margin);

    const bool isLob = shotType == ShotTypes::Lob;
    Target target = SelectDeepPos(margin, isLob ? margin.Distance : 0);
    if (!isLob) {
        target.Position.z = engine::Max(target.Position.z, ShortestDrive);
    } else if (AutoAdjustmentUtils::CalcDistanceToBaseLine(target.Position) > LobZoneDepth) {
        target.Position.z = DefaultLobDepth;
    }
    return target;
}

SwipeAim::Margin SwipeAim::CalcShotCircleRadiusCorrection(ShotTypes shotType, TimingState timing) const {
    CharacterGameBehaviour& behaviour = *_striker.GameBehaviour();
    const ShotCircleParametrs& tuning = behaviour.ShotCircle().Parametrs;
    const Data::PlayerSkills& skills = _striker.PlayerData()->FinalSkills;

    const bool isLob = shotType == ShotTypes::Lob;
    const float weight = isLob ? tuning.LobSkillToPlacingPrecisionCoeff : tuning.PowerPrecisionToPlacingPrecisionCoeff;
    const float skill = isLob ? tuning.LobSkillToPlacingPrecisionCoeffScale *
                                    skills.GetNormalValueFromDefault(SkillPointType::LobShotSkill)
                              : skills.GetPrecisionPowerNormaDiff(1, &tuning.PowerPrecisionCurve);
    const float fatigue = 1 - behaviour.StaminaController().StaminaPercents();
    const float radii = engine::Max(0.0f, PlacingPrecisionFor(timing, tuning) - weight * (1 - skill) -
                                              tuning.StaminaToPlacingPrecisionCoeff * fatigue);

    ShotPoint shot({}, shotType);
    shot.ShotPointTiming = timing;
    const float radius = behaviour.ShotCircle().CalcShotCircleRadius(shot);
    const float distance = radii * radius;
    return {shotType == ShotTypes::None ? engine::Min(distance, WidestDriveMargin) : distance, radius};
}

SwipeAim::Target SwipeAim::SelectDeepPos(const Margin& margin, float pullBack) const {
    using Corner = Area::AreaBoxPointType;
    const float rounding =
        margin.Radius * _striker.GameBehaviour()->ShotCircle().Parametrs.SwipeShotCircleCornerRoundCoeff;

    Target target = CrossFarHalf(CalcFarEndSwipePos(), pullBack);
    target.Position = FarHalf().ClampPointWithCornerRadius(target.Position, -margin.Distance, rounding,
                                                           Corner::TopLeft | Corner::TopRight);
    return target;
}

/// A slice is swiped towards the player: it lands where the swipe starts, or where its line comes from.
SwipeAim::Target SwipeAim::SelectSlicePos(const Margin& margin) const {
    const glm::vec3 farEnd = CalcFarEndSwipePos();
    Target target;
    if (FarHalf().Contains(_start)) {
        target.Position = _start;
    } else if (const auto entry = FarHalf().GetAreaPointInDirectionWithDistancePriority(
                   _start, farEnd, -ForwardSliceDepth, /*isSelectClosest*/ true)) {
        target.Position = *entry;
    } else {
        target = CrossFarHalf(_start - (farEnd - _start), ReversedSlicePullBack);
        target.Position = FarHalf().ClampPoint(target.Position, margin.Distance);
    }
    target.Position.z = engine::Max(target.Position.z, ShortestSlice);
    return target;
}

SwipeAim::Target SwipeAim::CrossFarHalf(glm::vec3 farEnd, float pullBack) const {
    const auto exit =
        FarHalf().GetAreaPointInDirectionWithDistancePriority(_start, farEnd, pullBack, /*isSelectClosest*/ false);
    return exit ? Target{*exit} : Target{SelectShotPosForOutOfCourtSwipe(), /*IsPrecise*/ false};
}

glm::vec3 SwipeAim::SelectShotPosForOutOfCourtSwipe() const {
    const Area& half = FarHalf();
    const glm::vec3 corners[] = {half.TopLeftPos(), half.TopRightPos(), half.BottomRightPos(), half.BottomLeftPos()};
    const glm::vec3 corner = half.ClampPoint(SelectMinAngle(corners, _start, _end - _start), CornerInset);
    const glm::vec3 beyond = _start + engine::Normalize(corner - _start) * CornerRayLength;
    return half.GetAreaPointInDirectionWithDistancePriority(_start, beyond, 0, /*isSelectClosest*/ false)
        .value_or(corner);
}

glm::vec3 SwipeAim::SelectFixedShotPosAngleBased(ShotTypes shotType) const {
    constexpr std::size_t DeepPoints = 3;
    const CourtAreas& court = Grid::ENV->CourtAreas();
    const glm::vec3 points[] = {court.SwipeTopLeftPoint->Position(), court.SwipeTopMiddlePoint->Position(),
                                court.SwipeTopRightPoint->Position(), court.SwipeBottomLeftPoint->Position(),
                                court.SwipeBottomRightPoint->Position()};
    const std::span candidates(points, shotType == ShotTypes::Lob ? DeepPoints : std::size(points));
    return SelectMinAngle(candidates, _start, shotType == ShotTypes::Slice ? _start - _end : _end - _start);
}

SwipeAim::Target SwipeAim::SelectServeShotPos(float miniGamePrecision) const {
    CharacterGameBehaviour& behaviour = *_striker.GameBehaviour();
    const ShotCircleParametrs& tuning = behaviour.ShotCircle().Parametrs;
    const Area& box = behaviour.IsBottomPlayer() ? Grid::JDG->TopServeTargetArea() : Grid::JDG->BottomServeTargetArea();
    const auto exit =
        box.GetAreaPointInDirectionWithDistancePriority(_start, CalcFarEndSwipePos(), 0, /*isSelectClosest*/ false);

    const float skill =
        _striker.PlayerData()->FinalSkills.GetServePrecisionServePowerNormalDiff(1, &tuning.ServePowerPrecisionCurve);
    const float radii = engine::Max(0.0f, 1 - (1 - skill) * tuning.ServePowerPrecisionToPlacingCoeff -
                                              (1 - miniGamePrecision) * tuning.ServeMiniGameToPlacingPrecisionCoeff);
    const float margin =
        box.ClampMargin(behaviour.ShotCircle().GetServeShotCircleRadiusForPrecision(miniGamePrecision) * radii);
    return {box.ClampPoint(exit.value_or(Grid::JDG->GetServeShotPosition(_striker.CourtSide())), margin),
            exit.has_value()};
}

glm::vec3 SwipeAim::CalcTraceEnd(glm::vec3 target, float radius) const {
    const glm::vec3 farEnd = CalcFarEndSwipePos();
    const auto [first, second] =
        Area::FindLineCircleIntersections(target.x, target.z, radius, _start, farEnd, /*lineAsSegment*/ false);
    if (first && second) return glm::distance(*first, _start) < glm::distance(*second, _start) ? *first : *second;

    const auto level = Area::LineIntersectionPoint({_start.x, _start.z}, {farEnd.x, farEnd.z}, {target.x, target.z},
                                                   {target.x + 1, target.z});
    return level ? glm::vec3(level->x, 0, level->y) : engine::Flat(target);
}

glm::vec3 SwipeAim::CalcFarEndSwipePos() const {
    return _start + engine::Normalize(_end - _start) * SwipeReach;
}
