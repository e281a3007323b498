#pragma once

#include <array>
#include <optional>

#include "engine/animation/AnimatorParameters.h"
#include "engine/animation/ControllerAsset.h"

namespace engine {

/// How far one update carries the root, told in the frame that the root had before it.
struct RootStep {
    glm::vec2 Way;  // metres to the right and forwards
    float Yaw = 0;  // degrees
};

/// One run of a state: its time, and the mixture of motions and clips that its parameters have chosen.
/// A state that fades into itself is two of these.
class PlayingState {
public:
    /// At the state's beginning. The state must outlive this.
    PlayingState(const AnimatorState& state, const AnimatorParameters& parameters);

    const AnimatorState& State() const { return *_state; }
    StateInfo Info() const;

    /// Goes on from there as if all before had been played.
    void StartAt(double normalizedTime);

    /// Reads selector and directions. A state that fades out is no longer steered and so keeps its mixture.
    void Steer(const AnimatorParameters& parameters, float seconds);
    RootStep Advance(const AnimatorParameters& parameters, float seconds);

    bool HasAdvanced() const { return _hasAdvanced; }
    bool HasReached(float normalizedTime) const;
    void AddTo(PoseMixer& mixer, float weight) const;

    bool HasCurves() const;
    /// The value of a curve parameter; none if no motion that plays has a curve for it.
    std::optional<float> CurveValue(NameId parameter) const;

    /// Appends the events that the last `Advance` went past.
    void CollectEvents(std::vector<const ClipEvent*>& events) const;

private:
    /// A motion's share in the state, and the two neighbouring clips between which its direction lies.
    struct MotionMix {
        float Weight = 0;
        float Direction = -1;  // no direction: the first one read is always new
        const AnimationClip* First = nullptr;
        const AnimationClip* Second = nullptr;
        float SecondShare = 0;
        glm::vec2 Ahead{0, 1};  // what becomes of a metre forwards on the clips' root paths

        void Aim(const Motion& motion, float direction);
        float Length() const;
    };

    void FadeTowardsSelected(float seconds);
    float MixedLength() const;
    float YawAt(double normalizedTime) const;
    glm::vec2 WayBetween(double from, double to) const;
    const Motion& SelectedMotion() const { return _state->Motions[_selected]; }

    const AnimatorState* _state;
    std::array<MotionMix, AnimatorState::MaxMotions> _mixes;
    std::size_t _selected = 0;
    float _length = 0;  // seconds; that of the mixture
    float _multiplier = 1;

    // Doubles, because a loop may run for hours.
    double _time = 0;
    double _previousTime = 0;
    bool _hasAdvanced = false;
    bool _isFirstAdvance = false;
    float _yawSoFar = 0;
};

}  // namespace engine
