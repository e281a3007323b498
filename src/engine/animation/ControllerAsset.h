#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/animation/PoseTrack.h"
#include "engine/animation/RootPath.h"
#include "engine/animation/StateBehaviour.h"
#include "engine/math/Curve.h"

namespace engine {

/// One track of poses with the way that its root goes.
struct AnimationClip {
    std::shared_ptr<const PoseTrack> Poses;
    float Length = 1;  // clip seconds
    RootPath Root;
    float Direction = 0;  // its place among the clips of a motion, as a fraction of a turn
};

/// A moment of a motion at which the animator calls whoever bound the name.
struct ClipEvent {
    std::string Name;
    float Time = 0;  // clip seconds
};

/// A float parameter that a motion writes while it plays.
struct ParameterCurve {
    NameId Parameter = 0;
    Curve Values;  // over the normalised time
};

/// One thing that a body can do: a single clip, or clips all around that are mixed by a direction.
struct Motion {
    /// In rising order of their directions, the first at 0. Of two with one direction the later counts from there on.
    std::vector<AnimationClip> Clips;
    bool Loop = false;
    std::optional<NameId> SpeedParameter;  // multiplies the state's own speed

    /// The float parameter that gives the direction: a fraction of a turn, clockwise from straight ahead.
    std::optional<NameId> Steering;
    float FixedDirection = 0;  // counts where nothing steers
    bool NearestClipOnly = false;

    /// Where set, the clips' root paths are told as if the way led straight ahead. They are turned into the
    /// direction and stretched by what this answers for it.
    std::function<float(float direction)> Stride;

    /// The root turns into the direction, the shorter way (half a turn goes left), within this many clip seconds.
    std::optional<float> TurnSeconds;

    std::vector<ClipEvent> Events;  // in the order of their times
    std::vector<ParameterCurve> Curves;
};

/// A way out of a state that the animator takes by itself, outside fades, once all its conditions hold.
struct AutomaticTransition {
    NameId Target = 0;
    float FadeSeconds = 0;
    std::optional<float> AtNormalizedTime;
    std::optional<NameId> Trigger;  // used up by the transition
};

struct AnimatorState {
    static constexpr std::size_t MaxMotions = 8;

    NameId Name = 0;
    float Speed = 1;

    /// One motion, or several of which the value of `Selector` picks one (the first, if it fits none).
    /// They share the normalised time.
    std::vector<Motion> Motions;
    std::optional<NameId> Selector;
    float SelectorFadeSeconds = 0.15f;

    std::vector<AutomaticTransition> Transitions;
    std::vector<std::function<std::unique_ptr<StateBehaviour>()>> Behaviours;
};

/// A still pose that is laid over some bones of the base layer.
struct PoseLayer {
    engine::Pose Pose;
    std::vector<Bone> Bones;
    float Weight = 0;  // at the start
};

struct AnimatorParameter {
    NameId Name = 0;
    float Default = 0;
    bool IsCurve = false;  // written by the animator: the value of the playing curves, else the default
};

/// All that an animator can play. Made once, then shared by any number of animators and never changed.
class ControllerAsset {
public:
    std::vector<AnimatorParameter> Parameters;
    std::vector<PoseLayer> Layers;  // those above the base layer: the first is layer 1

    /// The first state added is the one that animators start in. Throws for a name that is taken and for a state
    /// that cannot be played.
    void Add(AnimatorState state);

    const std::vector<AnimatorState>& States() const { return _states; }

    /// The state of that name, or none.
    const AnimatorState* Find(NameId name) const;

private:
    std::vector<AnimatorState> _states;
    std::unordered_map<NameId, std::size_t> _stateIndices;
};

}  // namespace engine
