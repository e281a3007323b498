/*
 * A test bench for a character's animations on an empty run from a fixed start. Play fades into
 * one chosen state, optionally blended into a second, while OnStep keeps time and applies extra
 * motion. The walk is a routine that goes back and forth over three waypoints and compares the
 * speed reached with a table. Both use the same character and animator, so starting either one
 * stops a walk in progress. The panel at the end binds its controls to the controller's fields and
 * shows the results.
 */
#include "devtools/measure/AnimationMeasurmentController.h"

#include <algorithm>
#include <array>

#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/StreamingTextAssetsStorage.h"
#include "core/util/GameSerializer.h"
#include "data/profile/PlayerData.h"
#include "devtools/menu/EnumOptions.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "match/character/animation/AnimationCustomTables.h"
#include "match/character/animation/AnimationExtentions.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/CharacterIKController.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/CharacterEquipment.h"
#include "match/physics/court/CourtAreas.h"
#include "presentation/camera/CameraController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/people/ClubMemberCharacter.h"

using namespace AnimationUtils;
using engine::Clock;

namespace {

// Within this distance of the target, a way counts as completed.
constexpr float ArrivalDistance = 0.2f;  // metres
constexpr float StateFadeSeconds = 0.1f;
constexpr double StopSeconds = 1;

bool IsStepping(MovementState state) {
    // Relies on the order of the enum: whatever is declared between CrossStep and Adjust counts as
    // stepping.
    return state >= MovementState::CrossStep && state <= MovementState::Adjust;
}

engine::NameId NameOf(MovementState state) {
    return engine::NameIdOf(MovementStateToStateName(state, /*isMale*/ false));
}

template <class Enum> int IndexOf(Enum value) {
    // Gives the place in the list of values, which can differ from the enum's number. The way back
    // is EnumValues().at(index), as the panel does it.
    const std::vector<Enum> values = engine::EnumValues<Enum>();
    return static_cast<int>(std::ranges::find(values, value) - values.begin());
}

}  // namespace

void AnimationMeasurmentController::AnimationSequence::Init(glm::vec3 start, glm::vec3 end) {
    IsCrossfadeToNextAnimation = false;
    StartPos = start;
    EndPos = end;
    Direction = CalculateAngleToTargetPos(start, end, PlayerCourtSides::BottomPlayer);
    NormalizedDistanceToTarget = glm::distance(start, end);
    Duration = 0;
}

void AnimationMeasurmentController::AnimationSequence::Update(glm::vec3 position, const Animation& executed,
                                                              const engine::Animator& animator) {
    Direction = CalculateAngleToTargetPos(position, EndPos, PlayerCourtSides::BottomPlayer);
    // The share of the way that is left. On a way of 4 m with 1 m to go it is (1 - 0.2) / 4 = 0.2,
    // and closer than 0.2 m it turns negative. Start and end must differ, or this divides by zero.
    NormalizedDistanceToTarget = (glm::distance(position, EndPos) - ArrivalDistance) / glm::distance(StartPos, EndPos);
    Duration += Clock::Step;
    if (!executed.IsOneShot) {
        // With a share of 0.2 left, 0.8 is done, so a step with NormalizedDistanceEnd 0.75 gives
        // way to the next. The flag is only ever raised here; PlaySequence lowers it for each
        // animation.
        IsCrossfadeToNextAnimation |= executed.NormalizedDistanceEnd <= 1 - NormalizedDistanceToTarget;
    } else if (!animator.InTransition()) {
        // A one-shot ends by time and not by distance: the next fade begins when no more than this
        // animation's own fade time is left. While a fade is running, it is not judged.
        IsCrossfadeToNextAnimation |=
            AnimationExtentions::GetAnimationStateTimeToEnd(animator.Current()) <= executed.TransitionDuration;
    }
}

void AnimationMeasurmentController::OnStart() {
    // If the table cannot be read, the list stays empty and the desired speed is simply never
    // looked up.
    _rootMotionsSpeed = GameSerializer::DeserializeFromXMLString<std::vector<StateInfo_DirectionalSpeed>>(
                            Grid::StreamingTextAssetsStorage->RootMotion_SpeedTabe())
                            .value_or(std::vector<StateInfo_DirectionalSpeed>());

    const auto profile = std::make_shared<PlayerData>();
    profile->PlayerCharacterParams.SetSkin(_bodyType);
    _character = &engine::Instantiate<ClubMemberCharacter>(ClubMemberCharacter::Template);
    _character->Init(profile, "Character", PlayerCourtSides::None);

    WhileAlive += _character->EndHitAnimation_E.Connect(
        [this] { Log::Write(_lastShot = engine::Format("Hit Duration: {0:0.00}", _duration)); });
    WhileAlive += _character->ShotAnimationImpact_E.Connect([this] {
        // Measured from the start position, so the numbers show how far the racket's reach and the
        // run together carried it.
        const glm::vec3 racket = _character->CharacterEquipment().RacketCenter() - _start;
        Log::Write(_lastShot = engine::Format("Shot Impact Phase: {0:0.00}s x:{1:0.00} y:{2} z{3:0.00}", _duration,
                                              racket.x, 0, racket.z));
    });

    Grid::ENV->FindClubObjects();
    // The camera is optional here, whereas the court areas below are used without a check.
    if (Grid::ENV->CameraController)
        Grid::ENV->CameraController->SetCamera(CameraTypes::DefaultCourtUpCamera, CameraUsingType::None);
    // Has to be set before EnterCourt, which puts the character there.
    _start = Grid::ENV->CourtAreas().BottomSideCenterPoint->Position();
    EnterCourt();
}

// Used at the start and again after a change of body, so that either way the character stands at
// the start with a racket in the right hand and is moved by its animations.
void AnimationMeasurmentController::EnterCourt() {
    _character->CharacterEquipment().TakeRacquet(/*show*/ true, /*rightHand*/ true);
    _character->SetGameMovement();
    Animator().ApplyRootMotion = true;
    _character->SetPosition(_start);
}

void AnimationMeasurmentController::SetBodyType(BodyTypes bodyType) {
    constexpr int SkinsOwnItem = -1;
    // The walk holds a reference to the body's IKExecutor across its waits, so it must end before
    // the body items change.
    _walk.Stop();
    _bodyType = bodyType;
    _character->SetBodyItems(bodyType, SkinsOwnItem, SkinsOwnItem, SkinsOwnItem);
    EnterCourt();
}

engine::Animator& AnimationMeasurmentController::Animator() const {
    return _character->Body()->Animator();
}

void AnimationMeasurmentController::SetDirection(float direction) const {
    // The same direction goes to all three parameters, so a state gets the same value whichever of
    // them it reads.
    for (const engine::NameId parameter :
         {DIRECTION_PARAMETR_HASH, DIRECTION_DISCRETE_PARAMETR_HASH, DIRECTION_DISAPOINTMENT_PARAMETR_HASH}) {
        Animator().SetFloat(parameter, direction);
    }
}

void AnimationMeasurmentController::Play() {
    _walk.Stop();
    _character->SetPosition(_start);
    Animator().Speed = TimeScale;
    SetDirection(Direction);
    CrossFadeTo(State);
    if (StateToBlend != MovementState::None) {
        // Passes no time, but lets the animator take up the first fade before the second is
        // requested.
        Animator().Update(0);
        CrossFadeTo(StateToBlend);
    }
    // Decided by State alone; the state it is blended into has no say.
    _isApplyAdditionalRootmotion = IsStepping(State);
    _duration = 0;
}

void AnimationMeasurmentController::CrossFadeTo(MovementState state) const {
    // Set ahead of the fade, so that the selector already fits the state when the animator enters
    // it.
    Animator().SetInt(ADJUSTMENT_SHOT_SELECTOR_PARAMETR_HASH, GetAdjustmentShotSelectorParametrs(state));
    if (CharacterIKController::IsShotMovementRootmotionModified(state)) {
        _character->Body()->IKExecutor().StartAdditionalRootmotion(
            AnimationCustomTables::GetAdditionalRootmotionForShotMovement(state));
    }
    Animator().CrossFade(NameOf(state), StateFadeSeconds);
}

void AnimationMeasurmentController::CrossFadeTo(const Animation& step, float direction) const {
    // During a walk the step's own speed replaces TimeScale, and it remains on the animator until
    // the next Play or step sets another.
    Animator().Speed = step.Speed;
    // A step that does not follow the direction leaves the parameters as the previous one set
    // them.
    if (step.IsUpdateDirection) SetDirection(direction);
    Animator().SetInt(ADJUSTMENT_SHOT_SELECTOR_PARAMETR_HASH, GetAdjustmentShotSelectorParametrs(step.Movement));
    Animator().CrossFade(NameOf(step.Movement), step.TransitionDuration);
}

void AnimationMeasurmentController::SwitchMovementState(bool isNext) {
    const auto next = static_cast<MovementState>(static_cast<int>(State) + (isNext ? 1 : -1));
    // A number without a name is refused, so State stays put at either end of the enum, and also
    // in front of a gap in its numbers.
    if (!engine::EnumName(next).empty()) State = next;
}

void AnimationMeasurmentController::OnStep() {
    // Scaled like the animator's speed, so the time is that of the animation: at a TimeScale of
    // 0.5, two seconds of steps count as one.
    _duration += Clock::Step * TimeScale;
    if (_isApplyAdditionalRootmotion) {
        _character->Body()->IKExecutor().MovementAdditionalRootmotion =
            TennisDirectionToNormalizedVector(Direction, PlayerCourtSides::BottomPlayer) * AdditionalRootmotionAmount;
    }
    // Replaces the height only; x and z stay with the animation. Where the curve gives 0.5 and the
    // height is 0.4, the character is at 0.2. This applies during a walk too.
    if (IsApplyCustomRootmotion) {
        glm::vec3 position = _character->RootTransform().Position();
        position.y = CustomRootmotionCurve.Evaluate(Animator().Current().NormalizedTime) * CustomRootmotionHeight;
        _character->RootTransform().SetPosition(position);
    }
}

// The walk

void AnimationMeasurmentController::PlayAnimationSequnce() {
    _walk.Stop();
    // OnStep would otherwise overwrite the extra motion that PlaySequence sets in the same field.
    _isApplyAdditionalRootmotion = false;
    _walk = Start(PlayAnimationSequncePath());
}

engine::Routine AnimationMeasurmentController::PlayAnimationSequncePath() {
    _character->SetPosition(Waypoints[0]);
    // Without this, the first measured speed would include the jump to the first waypoint.
    _previousPosition = Waypoints[0];
    // Never ends by itself; _walk.Stop() ends it.
    for (;;) {
        // There and back: 0 to 1 to 2, then 2 to 1 to 0. FirstSequence always plays on the first
        // leg, whichever way it leads, and both are set up again for each pass.
        for (const std::array<int, 3>& way : {std::array{0, 1, 2}, std::array{2, 1, 0}}) {
            FirstSequence.Init(Waypoints[way[0]], Waypoints[way[1]]);
            SecondSequence.Init(Waypoints[way[1]], Waypoints[way[2]]);
            co_await PlaySequence(FirstSequence);
            co_await PlaySequence(SecondSequence);
        }
    }
}

engine::Routine AnimationMeasurmentController::PlaySequence(AnimationSequence& sequence) {
    IKExecutor& body = _character->Body()->IKExecutor();
    // Reads the direction when called, so each call follows the latest Update.
    const auto extraMotion = [&sequence](const Animation& step) {
        return TennisDirectionToNormalizedVector(sequence.Direction, PlayerCourtSides::BottomPlayer) *
               step.AdditionalRootmotion;
    };

    _averageSpeed = _desiredSpeed = 0;
    _character->SetPosition(engine::Flat(_character->RootTransform().Position()));
    for (const Animation& step : sequence.Animations) {
        CrossFadeTo(step, sequence.Direction);
        // The previous animation ended by raising this flag. If it stayed up, the loop below would
        // be skipped and this animation would last a single step.
        sequence.IsCrossfadeToNextAnimation = false;
        if (step.IsUpdateDirection) body.MovementAdditionalRootmotion = extraMotion(step);
        // The new fade gets one step before Update judges the animation for the first time.
        co_await engine::NextStep{};

        while (!sequence.IsCrossfadeToNextAnimation) {
            sequence.Update(_character->RootTransform().Position(), step, Animator());
            // A one-shot keeps the direction it started with, while a looping step is steered
            // towards the target all the way.
            if (step.IsUpdateDirection && !step.IsOneShot) {
                SetDirection(sequence.Direction);
                body.MovementAdditionalRootmotion = extraMotion(step);
            }
            MeasureSpeed(sequence, step);
            co_await engine::NextStep{};
        }
    }
    _currentSpeed = 0;
    // Without a stop, the next leg begins directly from the last animation.
    if (!sequence.IsPlayStopAnimation) co_return;

    CrossFadeTo(StopAnimation, 0);
    // Waits a fixed time, however long the stop animation is.
    co_await engine::Seconds{StopSeconds};
}

/// For a state that is not in the table, the speed to compare with stays as it was.
void AnimationMeasurmentController::MeasureSpeed(const AnimationSequence& sequence, const Animation& step) {
    const std::string_view name = MovementStateToStateName(step.Movement, /*isMale*/ false);
    const auto row = std::ranges::find(_rootMotionsSpeed, name, &StateInfo_DirectionalSpeed::Name);
    if (row != _rootMotionsSpeed.end()) {
        // Only the table's speed scales with playback: 3 from the table at speed 1.2 with an extra
        // 0.5 gives 3 * 1.2 + 0.5 = 4.1.
        _desiredSpeed =
            row->GetSpeedInDirectionInterpolated(sequence.Direction) * step.Speed + step.AdditionalRootmotion;
    }
    const glm::vec3 position = _character->RootTransform().Position();
    // exchange hands back the old position while storing the new one for the next call.
    _currentSpeed = glm::distance(std::exchange(_previousPosition, position), position) / Clock::Step;
    // Uses the straight line from the start, so a curved way gives a lower average. Update must
    // have run first, or the duration would still be zero.
    _averageSpeed = glm::distance(sequence.StartPos, position) / sequence.Duration;
    _sequenceDuration = sequence.Duration;
}

std::string AnimationMeasurmentController::Measured() const {
    return engine::Format(
        "Desired Speed: {0:0.00}\nCurrent Speed: {1:0.00}\nAverage Speed: {2:0.00}\nDuration: {3:0.00}", _desiredSpeed,
        _currentSpeed, _averageSpeed, _sequenceDuration);
}

AnimationMeasurmentPanel::AnimationMeasurmentPanel(AnimationMeasurmentController& controller)
    : OverlayPanel("Animations", {&State, &Previous, &Next, &Blend, &Play, &Direction, &Speed, &ExtraMotion, &Lift,
                                  &LiftHeight, &Body, &Walk, &Measured, &LastShot}),
      Blend("Blended into", OptionsOf<MovementState>()),
      Body("Body", OptionsOf<BodyTypes>()),
      _controller(controller) {
    WhenClicked(Previous, [this] { _controller.SwitchMovementState(/*isNext*/ false); });
    WhenClicked(Next, [this] { _controller.SwitchMovementState(/*isNext*/ true); });
    WhenClicked(Play, [this] { _controller.Play(); });
    WhenClicked(Walk, [this] { _controller.PlayAnimationSequnce(); });
    // The animator gets a new direction only with the next Play, while the extra motion in OnStep
    // follows it at once.
    Bind(Direction, _controller.Direction);
    Bind(Speed, _controller.TimeScale);
    Bind(ExtraMotion, _controller.AdditionalRootmotionAmount);
    Bind(Lift, _controller.IsApplyCustomRootmotion);
    Bind(LiftHeight, _controller.CustomRootmotionHeight);
    Bind(
        Blend, [this] { return IndexOf(_controller.StateToBlend); },
        [this](int index) { _controller.StateToBlend = engine::EnumValues<MovementState>().at(index); });
    Bind(
        Body, [this] { return IndexOf(_controller.BodyType()); },
        [this](int index) { _controller.SetBodyType(engine::EnumValues<BodyTypes>().at(index)); });
}

void AnimationMeasurmentPanel::Refresh() {
    State.Text = engine::ToText(_controller.State);
    Measured.Text = _controller.Measured();
    LastShot.Text = _controller.LastShot();
}
