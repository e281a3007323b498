/*
 * Works out how widely a character's shot may scatter, and draws that circle on the court.
 * Activate derives the radius and stores it in _radius, the Shrink routine lowers it round by
 * round, and the methods for the strike read whatever is left. The opening radius and stamina are
 * kept beside it, so that a later circle can take over the shrink gained so far and the end radius
 * fits the opening. Drawing is kept apart: a preview changes the view but not _radius, and the
 * view is created only when View() is first called.
 */
#include "match/input/shot/ShotCircle.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/RandomGenerator.h"
#include "data/profile/PlayerData.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/indicators/GizmosController.h"

namespace {

// What becomes of the worst end of a range for a player who is all power and no precision.
constexpr float WildRadiusFactor = 2;
constexpr float WildBestServeFactor = 3;
constexpr float WildShrinkFactor = 0.5f;

constexpr float VolleySkillRelief = 0.5f;
constexpr float RingQuarterDegrees = 90;

/// `lead` is how far precision is ahead of power, from -1 to 1. Below 0 the result leaves the range.
float RadiusFor(const Range& radii, float lead, float wildFactor) {
    // Both branches meet at radii.Max, so there is no jump at 0. For the range 0.7 to 2.0, a lead
    // of 1 gives 0.7, a lead of 0 gives 2.0, and a lead of -0.5 with factor 2 gives 3.0.
    if (lead >= 0) return radii.GetValueFromNormalazedValue(lead, /*invert*/ true);
    return engine::Lerp(radii.Max, radii.Max * wildFactor, -lead);
}

// The mirror image of RadiusFor: here the low end is the worse one, and a negative lead goes below
// it. A minimum of 0.4 falls to 0.2 at a lead of -1.
float SpeedFor(const Range& speeds, float lead) {
    if (lead >= 0) return speeds.GetValueFromNormalazedValue(lead);
    return engine::Lerp(speeds.Min, speeds.Min * WildShrinkFactor, -lead);
}

}  // namespace

// Opening

void ShotCircle::Activate(const ShotPoint& point, bool isStartColor, ScaleTypes scaleType) {
    Activate(point, point.ShotType == ShotTypes::Serve ? 1 : Stamina(), isStartColor, scaleType);
}

void ShotCircle::Activate(const ShotPoint& point, float stamina, bool isStartColor, ScaleTypes scaleType) {
    _normalizedStaminaValue = stamina;
    // The calculation still reads _radius, _startShotCircleRadius and _isActive of the previous
    // circle, so it has to finish before any of them is overwritten.
    _startShotCircleRadius = _radius = CalcShotCircleRadius(point, stamina);
    _position = point.PlannedPosition;
    Draw(point, _radius, isStartColor, scaleType);
    _isActive = true;
}

float ShotCircle::CalcShotCircleRadius(const ShotPoint& point) const {
    return CalcShotCircleRadius(point, Stamina());
}

float ShotCircle::CalcShotCircleRadius(const ShotPoint& point, float stamina) const {
    const TimingState timing = point.ShotPointTiming;
    float radius;
    // The order matters: lobs and serves are settled by their type before the question of an
    // unplanned return comes up, so they never get its worst case.
    if (point.ShotType == ShotTypes::Lob) {
        radius = CalcLobRadius(timing, stamina);
    } else if (point.ShotType == ShotTypes::Serve) {
        radius = GetServeShotCircleRadiusForPrecision(point.Precision);
    } else if (IsReturnUnplanned()) {
        radius = CalcUnplannedRadius(timing, stamina);
    } else {
        radius = CalcRallyRadius(Parametrs.ShotCircleStartRadius, point.ShotType, timing, stamina);
    }

    // Carries over what the open circle has already shrunk. If it opened at 2.0 and is now at 1.4,
    // a new radius of 1.8 becomes 1.2. Without an active circle the stored radii are stale and are
    // left out.
    if (point.ShotCircleModifier == ShotCircleModifierType::UsePreviousShotCircle && _isActive) {
        radius -= _startShotCircleRadius - _radius;
    }
    // The carried shrink can be larger than the new radius, and the factors can push it past the
    // maximum, so both ends are bounded.
    return engine::Clamp(radius, 0, Parametrs.MaxShotCircleRadius);
}

float ShotCircle::GetServeShotCircleRadiusForPrecision(float miniGamePrecision) const {
    const float lead = Skills().GetServePrecisionServePowerNormalDiff(1, &Parametrs.ServePowerPrecisionCurve);
    // Full stamina is passed on purpose of the rule that a serve ignores tiredness. With the
    // default curve this factor is 1; a curve that is not 0 at full stamina would scale all
    // serves.
    const float rested = GetStaminaRadiusModifier(1);
    const float worst = RadiusFor(Parametrs.ServeShotCircleStartRadius, lead, WildRadiusFactor) * rested;
    const float best = RadiusFor(Parametrs.ServeShotCircleMinRadius, lead, WildBestServeFactor) * rested;
    // A precision of 1 gives the best radius and 0 the worst. At a lead of 0 with the default
    // ranges these are 0.9 and 2.2, so a precision of 0.5 gives 1.55.
    return engine::Clamp(engine::Lerp(best, worst, 1 - miniGamePrecision), 0, Parametrs.MaxShotCircleRadius);
}

float ShotCircle::CalcLobRadius(TimingState timing, float stamina) const {
    const float skill = Skills().GetNormalValueFromDefault(SkillPointType::LobShotSkill);
    const Range& radii = Parametrs.LobShotCircleStartRadius;
    return radii.GetValueFromNormalazedValue(skill * GetStaminaRadiusModifier(stamina), /*invert*/ true) *
           GetLobTimingRadiusModifier(timing);
}

float ShotCircle::CalcRallyRadius(const Range& radii, ShotTypes shotType, TimingState timing, float stamina) const {
    // The factors multiply. At a lead of 0, a slice with good timing and full stamina opens at 2.0
    // * 0.9 * 0.8 * 1 = 1.44. The same product over ShotCircleMinRadius gives the radius at which
    // shrinking ends.
    return RadiusFor(radii, PrecisionLead(), WildRadiusFactor) * GetShotTypeModifier(shotType) *
           GetTimingRadiusModifier(timing) * GetStaminaRadiusModifier(stamina);
}

/// The player is shown the worst that may come, a difficult return or a tired one, until the plan is known.
float ShotCircle::CalcUnplannedRadius(TimingState timing, float stamina) const {
    const bool isVolley = _character->AutoAjustment->IsNextAdjustmentIsVolley();
    const ShotTypes difficult = isVolley ? ShotTypes::DifficultStretchVolley : ShotTypes::Difficult;
    const Range& radii = Parametrs.ShotCircleStartRadius;
    // Difficulty and tiredness are compared, not combined: the first radius is taken at full
    // stamina, the second without a shot type. For a volley at full volley skill the difficult
    // factor is 1.5 - 0.5 = 1.0, so at half stamina the tired factor of 1.1 decides.
    return engine::Max(CalcRallyRadius(radii, difficult, timing, 1),
                       CalcRallyRadius(radii, ShotTypes::None, timing, stamina));
}

bool ShotCircle::IsReturnUnplanned() const {
    if (!IsBottom(_character->CourtSide()) || Grid::JDG->CurrentAndLastMatchType() == MatchTypes::Free) return false;

    const Ball* ball = Grid::BM->BallComponent();
    // A last hit from the bottom side means that the opponent has not struck the ball back yet, so
    // there is nothing to plan for. The null checks come first because the later terms read
    // through them.
    return !ball || !ball->HitInfo || IsBottom(ball->HitInfo->ShotFromCourtSide) || !ball->AdjustmentParameters;
}

float ShotCircle::GetShotTypeModifier(ShotTypes shotType) const {
    const auto volley = [this](float factor) {
        const float skill = Skills().GetNormalValueFromDefault(SkillPointType::VolleySkill);
        // Full volley skill takes 0.5 off the factor, so a quick volley falls from 1.25 to 0.75.
        // The floor keeps a small tuned factor from turning the radius negative.
        return engine::Max(0.0f, factor - VolleySkillRelief * skill);
    };
    switch (shotType) {
        case ShotTypes::Slice: return Parametrs.SliceShotCircleIncreaseCoeff;
        case ShotTypes::Difficult: return Parametrs.DifficultShotCircleIncreaseCoeff;
        case ShotTypes::Volley: return volley(Parametrs.VolleyShotCircleIncreaseCoeff);
        case ShotTypes::QuickVolley: return volley(Parametrs.QuickVolleyShotCircleIncreaseCoeff);
        case ShotTypes::DifficultStretchVolley: return volley(Parametrs.DifficultStretchVolleyShotCircleIncreaseCoeff);
        default: return 1;
    }
}

float ShotCircle::GetTimingRadiusModifier(TimingState timing) const {
    switch (timing) {
        case TimingState::Early: return Parametrs.EarlyTimingShotCircleCoeff;
        case TimingState::Good: return Parametrs.GoodTimingShotCircleCoeff;
        case TimingState::Perfect:
        case TimingState::PerfectServeSwipe: return Parametrs.PerfectTimingShotCircleCoeff;
        case TimingState::Late: return Parametrs.LateTimingShotCircleCoeff;
        // A shot without timing ends up here and keeps its radius. The end radius of a shrink is
        // calculated this way.
        default: return 1;
    }
}

float ShotCircle::GetLobTimingRadiusModifier(TimingState timing) const {
    switch (timing) {
        case TimingState::Early: return Parametrs.EarlyLobTimingShotCircleCoeff;
        case TimingState::Good: return Parametrs.GoodLobTimingShotCircleCoeff;
        case TimingState::Perfect: return Parametrs.PerfectLobTimingShotCircleCoeff;
        case TimingState::Late: return Parametrs.LateLobTimingShotCircleCoeff;
        default: return 1;
    }
}

float ShotCircle::GetStaminaRadiusModifier(float stamina) const {
    // The curve tells how much of the exhausted factor applies. With the defaults, full stamina
    // gives 1, half gives 1 + 0.5 * 0.2 = 1.1, and none gives 1.5.
    return engine::Lerp(1, Parametrs.StaminaToRadiusCoeff, Parametrs.StaminaToRadiusCurve.Evaluate(stamina));
}

// The drawn circle

void ShotCircle::Preview(const ShotPoint& point) {
    Draw(point, CalcShotCircleRadius(point), /*isStartColor*/ true, ScaleTypes::None);
    // Draw clears this flag, so it can only be set afterwards.
    _isPreviewed = true;
}

void ShotCircle::EndPreview() {
    // Any Draw or Hide since the preview has cleared the flag, and then the view already shows
    // something newer that must stay.
    if (!_isPreviewed) return;

    const auto& planned = _character->GameBehaviour()->NextShotPoint();
    if (!_isActive || !planned) return Hide();
    // Drawn with the current _radius and not a recalculated one, so the shrink that went on during
    // the preview is kept.
    Draw(*planned, _radius, /*isStartColor*/ false, ScaleTypes::None);
    // Draw leaves the transparency alone for a rally shot without the start colour, so the paler
    // look of the preview would remain without this.
    View().SetShrinkingTransparency();
}

void ShotCircle::Draw(const ShotPoint& point, float radius, bool isStartColor, ScaleTypes scaleType) {
    // A commanded slice keeps the look of a slice even when the point's own type is another. Only
    // the texture follows this; the radius goes by ShotType.
    const ShotTypes look = point.CommanderInputShotType == ShotTypes::Slice ? ShotTypes::Slice : point.ShotType;
    _isPreviewed = false;
    ::ShotCircleUI& view = View();
    view.IsCanUpdateRadius = true;
    view.SetShotCirleTextureForShotType(look, point.ShotPointTiming, point.IsSwipeShot());
    if (point.ShotType == ShotTypes::Serve) {
        view.SetShrinkingTransparency();
    } else if (isStartColor) {
        view.SetStartTransperency();
    }
    view.SetRadius(radius);
    view.SetPosition(point.PlannedPosition);
    view.SetVisibility(MayBeDrawn() && point.IsDisplayShotCircle, scaleType);
}

void ShotCircle::Hide() {
    _isPreviewed = false;
    View().IsCanUpdateRadius = true;
    View().SetVisibility(false, ScaleTypes::FromZeroRadius);
    _isActive = false;
}

void ShotCircle::HideDelayed(float delay) {
    View().SetVisibilityDelayed(false, delay);
    // From here on the circle no longer counts as the previous one, so the next Activate takes
    // over none of its shrink, even while it is still in sight.
    _isActive = false;
}

void ShotCircle::HideAndDestroy() {
    if (_shotCircleUI) {
        _shotCircleUI->SetVisibility(false, ScaleTypes::FromZeroRadius);
        engine::Destroy(_shotCircleUI->Object());
    }
    _isActive = false;
}

void ShotCircle::StopDelayedVisibilitySet() const {
    if (_shotCircleUI) _shotCircleUI->StopDelayedVisibilitySet();
}

void ShotCircle::SetDisplayShotCircle(bool isDisplayed) {
    _displayShotCircle = isDisplayed;
    if (_shotCircleUI) _shotCircleUI->SetVisibility(MayBeDrawn(), ScaleTypes::FromZeroRadius);
}

bool ShotCircle::MayBeDrawn() const {
    const GizmosController* gizmos = GizmosController::Instance;
    return _displayShotCircle && gizmos && gizmos->IsGeezmosDisplayedForPlayer(_character->CourtSide());
}

// Creates the view on demand. Code that can do without one tests _shotCircleUI instead, which lets
// a circle move and shrink without ever being drawn.
ShotCircleUI& ShotCircle::View() {
    if (!_shotCircleUI) _shotCircleUI = &engine::Instantiate<::ShotCircleUI>(::ShotCircleUI::Template);
    return *_shotCircleUI;
}

// Shrinking

void ShotCircle::StartShotCircleShrinkingCoroutine(ShotTypes shotType, TimingState timing) {
    View().SetShrinkingTransparency();
    if (timing != TimingState::None) return;

    // The share kept from the opening, not the present one, so that stamina lost while waiting
    // does not move the end radius.
    const float stamina = _normalizedStaminaValue;
    const float lobSkill = Skills().GetNormalValueFromDefault(SkillPointType::LobShotSkill);
    const float endRadius =
        shotType == ShotTypes::Lob
            ? Parametrs.LobShotCircleEndRadius.GetValueFromNormalazedValue(lobSkill * stamina, /*invert*/ true)
            : CalcRallyRadius(Parametrs.ShotCircleMinRadius, shotType, TimingState::None, stamina);

    _shrinkFixedCoroutine.Restart(Shrink(endRadius), _character);
}

void ShotCircle::StopShrinking() {
    _shrinkFixedCoroutine.Stop();
    _isShotCirclePositionUpdatedThisFrame = false;  // or the next shot's circle would shrink a round later
}

void ShotCircle::UpdateShotCirclePosition(glm::vec3 position) {
    SetShotCirclePosition(position);
    _isShotCirclePositionUpdatedThisFrame = true;
}

void ShotCircle::SetShotCirclePosition(glm::vec3 position) {
    _position = position;
    if (_shotCircleUI) _shotCircleUI->SetPosition(position);
}

/// A round takes two steps and shrinks by one step's worth; the speeds are tuned to that.
engine::FixedRoutine ShotCircle::Shrink(float endRadius) {
    // If the circle is already at or below the end radius, nothing happens. The last round is not
    // clamped and may end slightly below it.
    while (_radius > endRadius) {
        // Reading the flag also clears it, so one move holds the shrink for one round only. An aim
        // that keeps moving has to report it again for each round.
        const bool wasMoved = std::exchange(_isShotCirclePositionUpdatedThisFrame, false);
        if (!wasMoved) _radius -= CalcShrinkSpeed() * engine::Clock::Step;
        if (_shotCircleUI) _shotCircleUI->SetRadius(_radius);
        co_await FixedWaitForFrames(1);
    }
}

// Asked anew in every moving-free round, so the speed follows the animation at once. At a lead of
// 0, a character standing ready shrinks the circle by 0.8, a running one by 0.4 and a sprinting
// one by 0.2.
float ShotCircle::CalcShrinkSpeed() const {
    const AnimatedMovementSystem& movement = *_character->AnimatedMovementSystem;
    const bool isReady = movement.IsIdleAnimation() || movement.IsHitAnimation();
    const Range& speeds = isReady                        ? Parametrs.PlayerReadyShotCircleShrinkSpeed
                          : movement.IsSprintAnimation() ? Parametrs.PlayerSprintingShotCircleShrinkSpeed
                                                         : Parametrs.PlayerMovingShotCircleShrinkSpeed;
    return SpeedFor(speeds, PrecisionLead()) * GetStaminaRadiusModifier(1);
}

// The strike

glm::vec3 ShotCircle::GetRandomPosInShotCirle(glm::vec3 center) const {
    const glm::vec2 offset = Grid::GameplayRandomGenerator->GetRandomValueInsideUnitCircle() * _radius;
    // The disc lies flat on the court: its second axis goes to z, and the height of the center is
    // kept.
    return {center.x + offset.x, center.y, center.z + offset.y};
}

glm::vec3 ShotCircle::GetrandomPosInShotCircleRing(glm::vec3 center, glm::vec3 ballStart, float ringWidth) const {
    // A ring wider than the radius would give a negative inner bound, and targets on the side away
    // from the striker.
    if (ringWidth > _radius) return GetRandomPosInShotCirle(center);

    RandomGenerator& random = *Grid::GameplayRandomGenerator;
    // Gives -45 to 45 degrees around the direction to the striker. The turn is drawn before the
    // distance; swapping the two would give other targets for the same random sequence.
    const float turn = RingQuarterDegrees * (random.GetRandomValue() - 0.5f);
    // With a radius of 1.5 and a ring of 0.5, the target lies 1.0 to 1.5 from the center.
    const float distance = engine::Lerp(_radius - ringWidth, _radius, random.GetRandomValue());
    const glm::vec3 toStriker = engine::Normalize(engine::Flat(ballStart - center));
    return center + engine::AngleAxis(turn, engine::Direction::Up) * toStriker * distance;
}

std::optional<glm::vec3> ShotCircle::FindPointOutOfAreaBox(glm::vec3 center, const Area& area) const {
    using namespace engine::Direction;
    // The near point is not tested. Which way is far depends on the character's side, and the
    // order decides which point is returned when several are out.
    for (const glm::vec3& direction : {Left, Right, IsBottom(_character->CourtSide()) ? Forward : Back}) {
        const glm::vec3 edge = center + direction * _radius;
        if (!area.ContainsInAreaBoxWithBallMargin(edge)) return edge;
    }
    return std::nullopt;
}

float ShotCircle::CalcMissProbability(glm::vec3 center, const Area& area) const {
    // A circle without radius is a single point, either in or out, and the division below would be
    // by zero.
    if (_radius <= 0) return area.IsContainsInAreaBox(center, 0) ? 0 : 1;
    return area.CalcIntersectionArea(center, _radius) / (engine::Pi * _radius * _radius);
}

std::string ShotCircle::GetLog() const {
    return engine::Format("Radius: {0}", _radius);
}

const Data::PlayerSkills& ShotCircle::Skills() const {
    return _character->PlayerData()->FinalSkills;
}

float ShotCircle::PrecisionLead() const {
    return Skills().GetPrecisionPowerNormaDiff(1, &Parametrs.PowerPrecisionCurve);
}

float ShotCircle::Stamina() const {
    // Despite its name this is used as a share from 0 to 1, which is what the stamina curve
    // expects.
    return _character->GameBehaviour()->StaminaController().StaminaPercents();
}
