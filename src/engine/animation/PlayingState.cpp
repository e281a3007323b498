#include "engine/animation/PlayingState.h"

#include <algorithm>
#include <cmath>

#include "engine/math/Math.h"
#include "engine/math/SimMath.h"

namespace engine {
namespace {

/// A moment that falls on a step belongs to that step, whichever way the sum of the steps was rounded.
constexpr double TimeTolerance = 1e-5;

constexpr float DegreesPerTurn = 360;

float WrapTurn(float direction) {
    const float wrapped = direction - std::floor(direction);
    return wrapped < 1 ? wrapped : 0;  // also what is no number
}

/// Where in its clips a motion is at that time, 0 to 1.
float PhaseOf(const Motion& motion, double normalizedTime) {
    return static_cast<float>(motion.Loop ? normalizedTime - std::floor(normalizedTime)
                                          : std::clamp(normalizedTime, 0.0, 1.0));
}

glm::vec2 ClipWay(const Motion& motion, const AnimationClip& clip, double from, double to) {
    glm::vec2 way = clip.Root.At(PhaseOf(motion, to) * clip.Length) - clip.Root.At(PhaseOf(motion, from) * clip.Length);
    const auto rounds = static_cast<float>(std::floor(to) - std::floor(from));
    if (motion.Loop && rounds != 0) way += clip.Root.At(clip.Length) * rounds;
    return way;
}

/// Turns and stretches a way so that a metre forwards becomes `ahead`.
glm::vec2 Along(glm::vec2 ahead, glm::vec2 way) {
    return {way.x * ahead.y + way.y * ahead.x, way.y * ahead.y - way.x * ahead.x};
}

glm::vec2 Heading(float direction) {
    const auto [sine, cosine] = SimMath::SinCos(direction * 2 * Pi);
    return {sine, cosine};
}

/// How often a moment of a motion lies between two times: after the one and not after the other.
int Crossings(const Motion& motion, double moment, double from, double to) {
    if (motion.Loop) return ToInt(std::abs(std::floor(to - moment) - std::floor(from - moment)));
    return (from < moment) != (to < moment) ? 1 : 0;
}

}  // namespace

void PlayingState::MotionMix::Aim(const Motion& motion, float direction) {
    if (direction == Direction) return;
    Direction = direction;

    const auto& clips = motion.Clips;
    const auto following = std::ranges::upper_bound(clips, direction, {}, &AnimationClip::Direction);
    const bool wraps = following == clips.end();
    First = &*std::prev(following);
    Second = wraps ? &clips.front() : &*following;

    const float gap = (wraps ? 1 : Second->Direction) - First->Direction;
    SecondShare = First == Second ? 0 : (direction - First->Direction) / gap;
    if (motion.NearestClipOnly) SecondShare = SecondShare < 0.5f ? 0 : 1;

    if (motion.Stride) Ahead = Heading(direction) * motion.Stride(direction);
}

float PlayingState::MotionMix::Length() const {
    return First->Length + (Second->Length - First->Length) * SecondShare;
}

PlayingState::PlayingState(const AnimatorState& state, const AnimatorParameters& parameters) : _state(&state) {
    Steer(parameters, 0);
    Advance(parameters, 0);
}

StateInfo PlayingState::Info() const {
    return {_state->Name, static_cast<float>(_time), _length, _state->Speed, _multiplier, SelectedMotion().Loop};
}

void PlayingState::StartAt(double normalizedTime) {
    _time = _previousTime = std::isfinite(normalizedTime) ? normalizedTime : 0;  // it may come from a recording
    _yawSoFar = YawAt(_time);
}

void PlayingState::Steer(const AnimatorParameters& parameters, float seconds) {
    if (_state->Selector) {
        const auto asked = static_cast<std::size_t>(RoundToInt(parameters.Get(*_state->Selector)));
        _selected = asked < _state->Motions.size() ? asked : 0;
    }
    // Until the state has been seen to move, there is nothing to fade from.
    FadeTowardsSelected(_hasAdvanced ? seconds : _state->SelectorFadeSeconds);

    for (std::size_t i = 0; i < _state->Motions.size(); ++i) {
        const Motion& motion = _state->Motions[i];
        if (i == _selected || !_mixes[i].First) {
            const double direction = motion.Steering ? parameters.Get(*motion.Steering) : motion.FixedDirection;
            _mixes[i].Aim(motion, WrapTurn(static_cast<float>(direction)));
        }
    }
    _length = MixedLength();
}

/// The selected motion gains at an even rate; the others share what is left as they shared it before.
void PlayingState::FadeTowardsSelected(float seconds) {
    const float before = _mixes[_selected].Weight;
    if (before >= 1) return;

    const float fade = _state->SelectorFadeSeconds;
    const float after = seconds >= fade ? 1 : std::min(1.0f, before + seconds / fade);
    for (MotionMix& mix : _mixes) mix.Weight *= (1 - after) / (1 - before);
    _mixes[_selected].Weight = after;
}

RootStep PlayingState::Advance(const AnimatorParameters& parameters, float seconds) {
    const std::optional<NameId> speedParameter = SelectedMotion().SpeedParameter;
    _multiplier = speedParameter ? static_cast<float>(parameters.Get(*speedParameter)) : 1;
    _previousTime = _time;
    _isFirstAdvance = !_hasAdvanced && seconds != 0;
    if (seconds == 0) return {};

    _hasAdvanced = true;
    const double progress = static_cast<double>(seconds) * _state->Speed * _multiplier / _length;
    if (std::isfinite(progress)) _time += progress;

    RootStep step{WayBetween(_previousTime, _time)};
    if (SelectedMotion().TurnSeconds) {
        // The direction is told from where the body looked at the start. What is missing is made up for in every
        // update, because the first update still sees the direction of the motion before.
        step.Way = Along(Heading(-_yawSoFar / DegreesPerTurn), step.Way);
        const float yaw = YawAt(_time);
        step.Yaw = yaw - _yawSoFar;
        _yawSoFar = yaw;
    }
    return step;
}

bool PlayingState::HasReached(float normalizedTime) const {
    return _time + TimeTolerance >= normalizedTime;
}

void PlayingState::AddTo(PoseMixer& mixer, float weight) const {
    for (std::size_t i = 0; i < _state->Motions.size(); ++i) {
        const MotionMix& mix = _mixes[i];
        if (mix.Weight <= 0) continue;

        const float phase = PhaseOf(_state->Motions[i], _time);
        mix.First->Poses->AddTo(mixer, phase * mix.First->Length, weight * mix.Weight * (1 - mix.SecondShare));
        mix.Second->Poses->AddTo(mixer, phase * mix.Second->Length, weight * mix.Weight * mix.SecondShare);
    }
}

bool PlayingState::HasCurves() const {
    return std::ranges::any_of(_state->Motions, [](const Motion& motion) { return !motion.Curves.empty(); });
}

std::optional<float> PlayingState::CurveValue(NameId parameter) const {
    float sum = 0;
    float weights = 0;
    for (std::size_t i = 0; i < _state->Motions.size(); ++i) {
        const Motion& motion = _state->Motions[i];
        const MotionMix& mix = _mixes[i];
        if (mix.Weight <= 0) continue;

        const auto curve = std::ranges::find(motion.Curves, parameter, &ParameterCurve::Parameter);
        if (curve == motion.Curves.end()) continue;

        sum += curve->Values.Evaluate(PhaseOf(motion, _time)) * mix.Weight;
        weights += mix.Weight;
    }
    return weights > 0 ? std::optional(sum / weights) : std::nullopt;
}

void PlayingState::CollectEvents(std::vector<const ClipEvent*>& events) const {
    // A state that is entered at its beginning comes from just before it, so that an event at 0 is gone past.
    const double from = _isFirstAdvance && _previousTime == 0 ? -2 * TimeTolerance : _previousTime;
    const Motion& motion = SelectedMotion();
    for (const ClipEvent& event : motion.Events) {
        const double moment = event.Time / _mixes[_selected].Length() - TimeTolerance;
        events.insert(events.end(), static_cast<std::size_t>(Crossings(motion, moment, from, _time)), &event);
    }
}

float PlayingState::MixedLength() const {
    float length = 0;
    for (std::size_t i = 0; i < _state->Motions.size(); ++i) length += _mixes[i].Length() * _mixes[i].Weight;
    return length;
}

float PlayingState::YawAt(double normalizedTime) const {
    const std::optional<float> turnSeconds = SelectedMotion().TurnSeconds;
    if (!turnSeconds) return 0;

    const MotionMix& mix = _mixes[_selected];
    const float turn = mix.Direction >= 0.5f ? mix.Direction - 1 : mix.Direction;
    const float clipSeconds = static_cast<float>(normalizedTime) * mix.Length();
    return turn * DegreesPerTurn * Eased(RootEasing::Smooth, clipSeconds / *turnSeconds);
}

glm::vec2 PlayingState::WayBetween(double from, double to) const {
    glm::vec2 way;
    for (std::size_t i = 0; i < _state->Motions.size(); ++i) {
        const Motion& motion = _state->Motions[i];
        const MotionMix& mix = _mixes[i];
        if (mix.Weight <= 0) continue;

        glm::vec2 mixed = ClipWay(motion, *mix.First, from, to);
        if (mix.SecondShare > 0) mixed += (ClipWay(motion, *mix.Second, from, to) - mixed) * mix.SecondShare;
        way += Along(mix.Ahead, mixed) * mix.Weight;
    }
    return way;
}

}  // namespace engine
