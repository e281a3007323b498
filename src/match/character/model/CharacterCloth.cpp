#include "match/character/model/CharacterCloth.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ShownPose.h"
#include "engine/math/Math.h"
#include "engine/render/renderers/SkinnedMeshRenderer.h"
#include "engine/scene/Clock.h"
#include "match/character/model/CharacterBody.h"

namespace {

struct Fabric {
    float Stiffness;    // 1/s2: the pull back to the modelled shape
    float Damping;      // 1/s: against the movement relative to the body
    float AirDrag;      // 1/s: against the movement through the air
    float MostDegrees;  // from the modelled shape
    float Clearance;    // metres that the tip keeps from the colliders
    float Gravity;      // m/s2
};
constexpr Fabric SkirtFabric{
    .Stiffness = 150, .Damping = 7, .AirDrag = 2, .MostDegrees = 28, .Clearance = 0.08f, .Gravity = 2};
constexpr Fabric HairFabric{
    .Stiffness = 70, .Damping = 4, .AirDrag = 0.8f, .MostDegrees = 55, .Clearance = 0.14f, .Gravity = 9.81f};

constexpr float FarthestInwards = 0.02f;  // metres that a skirt's tip swings inwards, where the thighs are
constexpr float FarthestPull = 0.12f;     // metres: from there on a part of a skirt hangs from the hips alone

constexpr float LongestSwingStep = 1 / 120.0f, LongestSwingFrame = 0.1f;  // seconds
constexpr float FastestBody = 15;                                         // m/s; what is faster was placed

glm::vec3 OutsideCapsule(glm::vec3 point, glm::vec3 from, glm::vec3 to, float radius) {
    const glm::vec3 axis = to - from;
    const glm::vec3 nearest = engine::Lerp(from, to, glm::dot(point - from, axis) / engine::SqrLength(axis));
    return glm::distance(point, nearest) < radius ? nearest + engine::Normalize(point - nearest) * radius : point;
}

engine::Placement Against(const engine::Placement& parent, const engine::Placement& placement) {
    return {parent.Undo(placement.Position), glm::conjugate(parent.Rotation) * placement.Rotation,
            placement.Scale / parent.Scale};
}

}  // namespace

void CharacterCloth::OnCreate() {
    _body = Object().Get<CharacterBody>();
    const engine::Placement hips = _body->Animator().BoneTransform(engine::Bone::Hips).World();
    for (const engine::Ref<engine::SceneObject>& bone : _body->Head().Bones) {
        if (const engine::SceneObject* tip = bone->FindChild(bone->Name + "_tip")) {
            _springs.push_back({&bone->Transform(), tip->Transform().LocalPosition(),
                                Against(hips, bone->Transform().World()), bone->Name == "hair"});
        }
    }
}

void CharacterCloth::SwitchOff() {
    _isOn = false;
    Rest();
}

void CharacterCloth::SwitchOn(float fadeSeconds) {
    _isOn = true;
    _fadeSeconds = fadeSeconds;
    _weight = fadeSeconds > 0 ? 0 : 1;
}

void CharacterCloth::Rest() {
    if (!std::exchange(_isMoving, false)) return;

    for (const Spring& spring : _springs) spring.Bone->SetShownLocal(std::nullopt);
}

void CharacterCloth::OnLateFrame() {
    if (!_isOn || !CharacterBody::IsUseClothSimulation || !engine::ShownPose::IsNeeded()) {
        Rest();
        return;
    }

    const float seconds = engine::Min(engine::Time().GameDelta(), LongestSwingFrame);
    if (seconds <= 0) return;

    if (_weight < 1) _weight = engine::MoveTowards(_weight, 1, seconds / _fadeSeconds);
    for (Spring& spring : _springs) Swing(spring, seconds);
    _isMoving = true;
}

void CharacterCloth::Swing(Spring& spring, float seconds) const {
    const Fabric& fabric = spring.IsHair ? HairFabric : SkirtFabric;
    const engine::Placement rest = RestOf(spring);
    const glm::vec3 restTip = rest.Apply(spring.RestTip), restWay = restTip - rest.Position;

    glm::vec3 carried = (restTip - std::exchange(spring.LastRestTip, restTip)) / seconds;
    if (!_isMoving || glm::length(carried) > FastestBody) {
        spring.Tip = restTip;
        spring.Velocity = carried = {};
    }

    // The modelled shape hangs already, so gravity only counts as far as the bone has been tilted.
    const glm::vec3 gravity = (rest.Rotation * engine::Direction::Up - engine::Direction::Up) * fabric.Gravity;
    const int steps = engine::CeilToInt(seconds / LongestSwingStep);
    const float step = seconds / static_cast<float>(steps);
    for (int left = steps - 1; left >= 0; --left) {
        const glm::vec3 pull = restTip - carried * (step * static_cast<float>(left + 1)) - spring.Tip;
        spring.Velocity += (pull * fabric.Stiffness + (carried - spring.Velocity) * fabric.Damping -
                            spring.Velocity * fabric.AirDrag + gravity) *
                           step;
        spring.Tip += spring.Velocity * step;
    }

    const glm::vec3 free = spring.Tip;
    if (!spring.IsHair) {
        const glm::vec3 outwards = OutwardsOf(spring);
        const float inwards = glm::dot(restTip - spring.Tip, outwards) - FarthestInwards;
        spring.Tip += outwards * engine::Max(inwards, 0);
    }
    spring.Tip = OutsideBody(spring.Tip, spring.IsHair);
    const glm::quat swing = engine::RotateTowards(
        engine::NoRotation, engine::FromToRotation(restWay, spring.Tip - rest.Position), fabric.MostDegrees);
    spring.Tip = rest.Position + swing * restWay;
    // What has stopped the tip also takes its speed in that direction.
    spring.Velocity = carried + engine::ProjectOnPlane(spring.Velocity - carried, spring.Tip - free);

    const engine::Placement shown{rest.Position, engine::Lerp(engine::NoRotation, swing, _weight) * rest.Rotation,
                                  rest.Scale};
    spring.Bone->SetShownLocal(Against(spring.Bone->Object().Parent()->Transform().Shown(), shown));
}

/// A thigh pushes a skirt outwards, but does not pull it in: what it leaves behind hangs from the hips.
engine::Placement CharacterCloth::RestOf(const Spring& spring) const {
    const engine::Placement carried = spring.Bone->Object().Parent()->Transform().Shown() * spring.Bone->Local();
    if (spring.IsHair) return carried;

    const engine::Placement hips = _body->Animator().BoneTransform(engine::Bone::Hips).Shown();
    const engine::Placement hung = hips * spring.Hung;
    const float pulledIn = glm::dot(hung.Apply(spring.RestTip) - carried.Apply(spring.RestTip), OutwardsOf(spring));
    const float share = engine::Clamp01(pulledIn / FarthestPull);
    return {engine::Lerp(carried.Position, hung.Position, share), engine::Lerp(carried.Rotation, hung.Rotation, share),
            carried.Scale};
}

/// From the hips to that part of the skirt.
glm::vec3 CharacterCloth::OutwardsOf(const Spring& spring) const {
    const glm::quat hips = _body->Animator().BoneTransform(engine::Bone::Hips).Shown().Rotation;
    return hips * engine::Normalize(engine::Flat(spring.Hung.Apply(spring.RestTip)));
}

glm::vec3 CharacterCloth::OutsideBody(glm::vec3 tip, bool isHair) const {
    if (isHair) {
        const auto place = [this](engine::Bone bone) { return _body->Animator().BoneTransform(bone).ShownPosition(); };
        return OutsideCapsule(tip, place(engine::Bone::Chest), place(engine::Bone::Head), HairFabric.Clearance);
    }

    for (const auto& [from, to, radius] : _body->LegColliders()) {
        tip = OutsideCapsule(tip, from, to, radius + SkirtFabric.Clearance);
    }
    return tip;
}
