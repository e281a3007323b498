/*
 * Bends, turns and dresses an animated body through small components that stand beside a
 * StatePlayer, and drives them from one panel. BodyOf gives the components their shared body.
 * TestIKController and HumanBoneRotator write bone rotations during the animator's IK pass, while
 * the others start states, change clothes, draw rings or note a time. The panel hands the chosen
 * swing to TestIKController before playing it, and the IK pass then looks up the matching set of
 * offsets.
 */
#include "devtools/measure/IkTests.h"

#include <algorithm>
#include <ranges>

#include "data/catalogue/GameConfig.h"
#include "devtools/motion/StatePlayer.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/SceneObject.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/Racket.h"

using engine::Bone;

namespace {

constexpr std::array BentBones{Bone::RightLowerArm, Bone::RightHand, Bone::RightUpperArm,
                               Bone::RightShoulder, Bone::Chest,     Bone::Spine};

CharacterBody& BodyOf(const engine::Component& test) {
    return test.Object().Get<StatePlayer>()->Body();
}

// A swing can have several sets, so repeated names are dropped. The order of first appearance is
// kept, which makes the first option the swing of IKShotParams::All().front(); the panel's
// constructor relies on this.
std::vector<std::string> BentSwings() {
    std::vector<std::string> names;
    for (const IKShotParams& set : IKShotParams::All()) {
        const std::string name(engine::ToText(set.ShotMovement));
        if (!std::ranges::count(names, name)) names.push_back(name);
    }
    return names;
}

}  // namespace

void TestIKController::OnEnable() {
    WhileEnabled += BodyOf(*this).Animator().OnIkPass.Connect([this](engine::Animator& it, int) { OnIkPass(it); });
}

void TestIKController::OnIkPass(engine::Animator& animator) {
    // Swing and blend flag must both match. The search is repeated in each pass, so a new choice
    // takes effect without a reset. The stored pointer leads into IKShotParamsList, so changing
    // that list makes it invalid until the next pass.
    const auto set = std::ranges::find_if(IKShotParamsList, [this](const ::IKShotParams& it) {
        return it.ShotMovement == TargetShotMovement && it.IsUpperShotBlend == IsUpperBlend;
    });
    _ikShotParams = set == IKShotParamsList.end() ? nullptr : &*set;
    if (!_ikShotParams) return;

    float amount = 1;
    if (!UpdateIK) {
        // During a crossfade the incoming state sets the time, as that is the swing just asked
        // for. Past 1 the state has run through once, and the bones keep the animator's pose.
        const float time = (animator.InTransition() ? animator.Next() : animator.Current()).NormalizedTime;
        if (time > 1) return;
        amount = _ikAmount = _ikShotParams->IKAmountCurve.Evaluate(engine::Repeat(time, 1));
    }
    for (const Bone bone : BentBones) {
        const glm::vec3 now = engine::EulerAngles(animator.BoneTransform(bone).LocalRotation());
        // The offset is added to the present pose, so the clip's motion is kept. With a curve
        // value of 0.5, a Height of 0.4 and an offset of 30 about one axis, 6 is added; at Height
        // 0 nothing changes.
        const glm::vec3 bent = now + _ikShotParams->GetRotationAmountForBone(bone) * (amount * Height);
        animator.SetBoneLocalRotation(bone, engine::Euler(bent.x, bent.y, bent.z));
    }
}

void HumanBoneRotator::OnEnable() {
    WhileEnabled += BodyOf(*this).Animator().OnIkPass.Connect([this](engine::Animator& animator, int) {
        if (!_isTorsoRotated) return;
        // This replaces the spine's rotation instead of adding to it, so a bend that
        // TestIKController gave the spine earlier in the same pass is lost.
        animator.SetBoneLocalRotation(Bone::Spine, engine::Euler(SpineRotation.x, SpineRotation.y, SpineRotation.z));
    });
}

void HumanBoneRotator::RotateTorso() {
    _timer = 0;
    _isTorsoRotated = true;
}

void HumanBoneRotator::OnFrame() {
    if (!_isTorsoRotated) return;

    // The timer counts in the curve's time, 1.8 per second of game time. The curve peaks at 0.4,
    // about 0.22 s after the start, where x is 270 - 1 * 70 = 200; at 1, after about 0.56 s, x is
    // back at 270.
    _timer += engine::Time().GameDelta() * RotationSpeed;
    SpineRotation.x = RestingAngle - TorsoRotationCurve.Evaluate(_timer) * RotationAmount;
}

void ShotInMotionTest::OnFrame() {
    BodyOf(*this).Animator().SetFloat(AnimationUtils::DIRECTION_PARAMETR_HASH, Direction);
}

void ShotInMotionTest::StartShotInMotion() {
    Object().Get<StatePlayer>()->Play(Run, {.Direction = Direction, .FadeSeconds = 0.2f});
    Start(ShotAfter(ShotDelay));
}

void ShotInMotionTest::Shot() {
    Object().Get<StatePlayer>()->Play(Swing, {.Direction = Direction, .FadeSeconds = 0.2f});
}

void ShotInMotionTest::RotateTorso() {
    Object().Get<HumanBoneRotator>()->RotateTorso();
}

engine::Routine ShotInMotionTest::ShotAfter(double seconds) {
    co_await engine::Seconds{seconds};

    Shot();
    // Needs a HumanBoneRotator on the same object. Called right after the swing starts, so that
    // the turn runs along with it.
    RotateTorso();
}

void EquipmentTest::OnFrame() {
    if (engine::Input::KeyDown(engine::Key::Q)) SwitchUpper();
    if (engine::Input::KeyDown(engine::Key::W)) SwitchLower();
    if (engine::Input::KeyDown(engine::Key::E)) SwitchShoes();
}

void EquipmentTest::SwitchUpper() {
    Switch(EquipmentSlot::Top, _upper);
}

void EquipmentTest::SwitchLower() {
    Switch(EquipmentSlot::Bottom, _lower);
}

void EquipmentTest::SwitchShoes() {
    Switch(EquipmentSlot::Shoes, _shoes);
}

void EquipmentTest::Switch(EquipmentSlot slot, std::size_t& last) {
    const bool isShoes = slot == EquipmentSlot::Shoes;
    std::vector<const Data::EquipmentItemData*> candidates;
    for (const Data::EquipmentItemData& item : isShoes ? GameConfig::Shoes() : GameConfig::Clothes()) {
        // Slots are compared as bit flags, so an item that covers both top and bottom is a
        // candidate for either.
        const bool fits = (static_cast<int>(item.Slot) & static_cast<int>(slot)) != 0;
        if (fits && (isShoes || item.Gender == BodyOf(*this).Gender())) candidates.push_back(&item);
    }
    if (candidates.empty()) return;

    // The index counts within the filtered list and moves on before use: with three candidates the
    // calls put on number 1, then 2, then 0. The check above also keeps the modulo from dividing
    // by zero.
    last = (last + 1) % candidates.size();
    BodyOf(*this).TakeClothingItem(*candidates[last]);
}

void AnimationTests::OnFrame() {
    if (engine::Input::KeyDown(engine::Key::V)) PlayVolley();
}

void AnimationTests::PlayVolley() {
    Object().Get<StatePlayer>()->Play(MovementState::VolleyForehand_Updated);
}

void CharacterAnimationMeasurment::OnEnable() {
    WhileEnabled += BodyOf(*this).EndHitAnimation_E.Connect(this, &CharacterAnimationMeasurment::OnHitEnd);
}

void CharacterAnimationMeasurment::OnHitEnd() {
    _hitEndTime = static_cast<float>(engine::Time().Game());
    engine::Log::Info("Hit End");
}

void AnimatedMovementSystemUI::OnEnable() {
    WhileEnabled += engine::Gizmos::Draw_E.Connect([this](engine::Gizmos& gizmos) {
        const glm::vec3 center = engine::Flat(BodyOf(*this).Transform().Position());
        gizmos.WireSphere(center, NearRadius, engine::Color::Green);
        gizmos.WireSphere(center, MiddleRadius, engine::Color::Yellow);
    });
}

IKSetupController::IKSetupController(StatePlayer& player)
    : OverlayPanel("Swings and clothes", {&Movement, &UpperBlend, &WholeOffset, &Height, &TimeScale, &Play, &Result,
                                          &HitEnd, &Volley, &ShotInMotion, &Torso, &Top, &Bottom, &Shoes}),
      Movement("Swing", BentSwings()),
      _player(player),
      _ik(player.Object().GetOrAdd<TestIKController>()),
      _hitEnd(player.Object().GetOrAdd<CharacterAnimationMeasurment>()) {
    engine::SceneObject& object = player.Object();
    object.GetOrAdd<HumanBoneRotator>();
    auto& running = object.GetOrAdd<ShotInMotionTest>();
    auto& clothes = object.GetOrAdd<EquipmentTest>();
    auto& animations = object.GetOrAdd<AnimationTests>();
    object.GetOrAdd<AnimatedMovementSystemUI>();
    player.Body().ReplaceOriginalBodyPartsWithGeneral();

    Bind(UpperBlend, _ik.IsUpperBlend);
    Bind(WholeOffset, _ik.UpdateIK);
    Bind(Height, _ik.Height);
    // The factor is requested at the first move of the slider and kept for later moves.
    WhileAlive += TimeScale.Changed_E.Connect([this](float scale) {
        if (!_speed) _speed = engine::Time().Slow("Swings and clothes");
        _speed.Set(scale);
    });
    // The first swing may have a set for just one value of the flag, so the flag is taken from
    // that set; otherwise the first play could find none.
    _ik.IsUpperBlend = ::IKShotParams::All().front().IsUpperShotBlend;
    WhileAlive += Movement.Changed_E.Connect([this](int) { PlayAnimation(); });
    WhenClicked(Play, [this] { PlayAnimation(); });
    WhenClicked(Volley, [&animations] { animations.PlayVolley(); });
    WhenClicked(ShotInMotion, [&running] { running.StartShotInMotion(); });
    WhenClicked(Torso, [&running] { running.RotateTorso(); });
    WhenClicked(Top, [&clothes] { clothes.SwitchUpper(); });
    WhenClicked(Bottom, [&clothes] { clothes.SwitchLower(); });
    WhenClicked(Shoes, [&clothes] { clothes.SwitchShoes(); });
    PlayAnimation();
}

void IKSetupController::PlayAnimation() {
    // A negative value means that nothing is chosen, and falls back on the first swing. If the
    // name matches no state, value() below throws before anything is played.
    const auto movement = engine::ParseEnum<MovementState>(Movement.Options.at(std::max(Movement.Value(), 0)));
    _player.Place({});
    _ik.TargetShotMovement = movement.value();
    _player.Play(*movement);
}

void IKSetupController::Refresh() {
    // Space is read here, so it works while the panel is being refreshed.
    if (engine::Input::KeyDown(engine::Key::Space)) PlayAnimation();
    HitEnd.Text = engine::Format("Hit End at {0:0.00} s", _hitEnd.HitEndTime());
    Result.Text = engine::Format("Racket at {0:0.00} m, offset {1:0.00}{2}", _player.HeldRacket().RacketCenter().y,
                                 _ik.IKAmount(), _ik.IKShotParams() ? "" : ", no set for this swing");
}
