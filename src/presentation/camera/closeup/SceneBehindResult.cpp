#include "presentation/camera/closeup/SceneBehindResult.h"

#include <algorithm>
#include <cmath>

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "engine/animation/Animator.h"
#include "engine/math/Random.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneryClock.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/referee/Judge.h"
#include "presentation/camera/closeup/ResultGestures.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "ui/player/trophies/WonCup.h"

namespace {

constexpr float FadeSeconds = 0.5f;
constexpr float ArmsHang = 0.8f;                        // seconds at the end of a cheer
constexpr float ArmsUpFrom = 1.3f, ArmsUpUntil = 2.3f;  // seconds of the clip WinMatch
/// The first gesture, which tells how the match went, stays for so many seconds between these shares of its clip.
constexpr float FirstGesture = 18, HeldFrom = 0.15f, HeldUntil = 0.78f;
constexpr float Applause = 2.5f, ApplausePause = 5;  // seconds

/// Seconds between two acts, most of which end with a second of standing.
constexpr float ShortestRest = 0.6f, LongestRest = 1.5f;

// Metres, and radians in a second. Two speeds that never fit make a way that does not repeat.
constexpr float DriftAside = 0.1f, DriftUp = 0.04f;
constexpr float DriftSpeed = 0.37f, DriftUpSpeed = 0.23f;

/// Half the picture's height is 1. There is room above for the words on the result, or for raised arms.
constexpr float TopOfHead = 0.45f, TopOfHands = 0.62f;
constexpr float HeadHeight = 0.28f, HandHeight = 0.12f;  // above their bones
constexpr float MostNod = 7, MostLift = -6;              // degrees
constexpr float NodSpeed = 0.9f;                         // shares of the remaining way a second

// Degrees, and radians in a second.
constexpr float GazeAside = 20, GazeUp = 4, Breath = 1.2f;
constexpr float GazeSpeed = 0.9f, SlowGazeSpeed = 0.37f, BreathSpeed = 1.7f;

/// Who stands at ease turns to the camera, up to so many degrees, and takes this many seconds for it.
constexpr float MostTurn = 65, TurnSeconds = 0.8f;
constexpr float ShareOfChest = 0.25f, ShareOfNeck = 0.3f, ShareOfHead = 0.4f;

/// How far a cheering head turns to the camera: of the way, and at most so many degrees.
constexpr float ShareOfFace = 0.7f, MostTurnOfFace = 40;
/// How much of that is left to who stands at ease and looks about.
constexpr float ShareOfFaceAtEase = 0.4f;

/// The gestures of WinShotBackhand.
enum Gesture { HeldFist, RacketToStands, BothFists, ThumbUp, PatStrings };

/// Euler degrees of the left arm's bones.
constexpr std::pair<engine::Bone, glm::vec3> HandOnHip[] = {{engine::Bone::LeftUpperArm, {50, 62, 41}},
                                                            {engine::Bone::LeftLowerArm, {295, 99, 314}},
                                                            {engine::Bone::LeftHand, {343, 344, 320}}};

/// Metres. From farther away it is no portrait: without close-ups the view of the match stays.
constexpr float FarthestPortrait = 8;

engine::NameId LeadingState(const engine::Animator& animator) {
    return (animator.InTransition() ? animator.Next() : animator.Current()).Name;
}

bool IsIn(const engine::Animator& animator, MovementState state) {
    return LeadingState(animator) == AnimationUtils::MovementStateToStateHash(state);
}

/// By then the arms hang down, as if he had nothing more to be glad of.
bool IsEnding(const engine::Animator& animator) {
    const engine::StateInfo state = animator.Current();
    return !animator.InTransition() && (1 - state.NormalizedTime) * state.Length < ArmsHang;
}

void FadeTo(engine::Animator& animator, engine::NameId state) {
    animator.CrossFade(state, FadeSeconds);
}

/// Goes back to where its pose begins.
void HoldGesture(engine::Animator& animator) {
    const engine::StateInfo state = animator.Current();
    if (animator.InTransition() || state.NormalizedTime < HeldUntil) return;
    animator.CrossFade(state.Name, FadeSeconds, engine::BaseLayer, HeldFrom * state.Length);
}

/// The cup is in the left one.
void KeepArmsUp(engine::Animator& animator) {
    const engine::StateInfo state = animator.Current();
    const bool isUp = IsIn(animator, MovementState::WinMatch) && state.NormalizedTime * state.Length < ArmsUpUntil;
    if (isUp || animator.InTransition()) return;

    animator.CrossFade(AnimationUtils::MovementStateToStateHash(MovementState::WinMatch), FadeSeconds,
                       engine::BaseLayer, ArmsUpFrom);
}

}  // namespace

void SceneBehindResult::OnEnable() {
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &SceneBehindResult::Begin);
    WhileEnabled += Judge::MatchStart_E.Connect([this](const auto&) { Stop(); });
}

void SceneBehindResult::Begin(const MatchEndEventArgs& end) {
    Stop();
    if (end.IsReplay() || end.IsForceStop) return;  // there the game goes on, or the player is leaving

    _isOn = true;
    _untilApplause = ApplausePause;
    _winner = end.WinnerSide;
    _match = end.Statistics;
    engine::SceneryTime().SetRunningOn(true);
}

void SceneBehindResult::Stop() {
    if (!std::exchange(_isOn, false)) return;

    engine::SceneryTime().SetRunningOn(false);
    _gazes.Clear();
    _actors.clear();
    _hasCamera = false;
    _nod = 0;
    _seconds = 0;
}

void SceneBehindResult::AddActor(Character* character) {
    if (!character || !character->Body()) return;

    Actor actor{.Who = character, .Phase = engine::Random::Cosmetic.Range(0.0f, 10.0f)};
    const bool hasWon = character->CourtSide() == _winner;
    const PlayerData* career = Grid::PLC ? Grid::PLC->PlayerData.get() : nullptr;
    const std::int32_t matches = career ? career->Statistics.MatchesPlayed() : 0;
    for (const engine::NameId state : ResultGestures::After(*_match, _winner, hasWon, matches))
        actor.Acts.push_back({state});
    const auto add = [&](MovementState state, int gesture = 0) {
        actor.Acts.push_back({AnimationUtils::MovementStateToStateHash(state), gesture});
    };
    if (hasWon) {
        add(MovementState::WinShotBackhand, BothFists);
        add(MovementState::WinShotBackhand, RacketToStands);
    } else {
        add(MovementState::LoseShotForehand);
        add(MovementState::LoseShotBackhand);
    }

    engine::Animator& animator = character->AnimatedMovementSystem->Animator();
    FadeTo(animator, actor.Acts[actor.Turn++].State);
    _gazes += animator.OnIkPass.Connect(
        [this, index = _actors.size()](engine::Animator& body, int) { LookAbout(_actors[index], body); });
    _actors.push_back(std::move(actor));
}

void SceneBehindResult::OnFrame() {
    if (!_isOn) return;
    if (!Grid::SEC->IsGamePaused()) return Stop();

    if (_actors.empty()) {
        for (Character* character : {Grid::JDG->BottomPlayer.Get(), Grid::JDG->TopPlayer.Get()}) AddActor(character);
    }
    const float elapsed = engine::SceneryTime().Delta();
    _seconds += elapsed;
    for (Actor& actor : _actors) Act(actor, elapsed);

    _untilApplause -= elapsed;
    ClubController* club = Grid::ENV ? Grid::ENV->Club() : nullptr;
    if (_untilApplause > 0 || !club) return;
    club->Applaud(_winner, Applause);
    _untilApplause = Applause + ApplausePause;
}

void SceneBehindResult::Act(Actor& actor, float elapsed) const {
    if (!actor.Who || !actor.Who->Body() || elapsed <= 0) return;

    engine::Animator& animator = actor.Who->AnimatedMovementSystem->Animator();
    const bool isAtEase = IsIn(animator, MovementState::Ready);
    actor.Turned = engine::MoveTowards(actor.Turned, isAtEase ? 1 : 0, elapsed / TurnSeconds);
    const bool hasWon = actor.Who->CourtSide() == _winner;
    if (WonCup::IsLifted() && hasWon) {
        KeepArmsUp(animator);
    } else if (!isAtEase && _seconds < FirstGesture) {
        HoldGesture(animator);
    } else if (hasWon && !isAtEase && IsEnding(animator)) {
        FadeTo(animator, AnimationUtils::MovementStateToStateHash(MovementState::Ready));
    } else if (isAtEase && (actor.UntilNextAct -= elapsed) <= 0) {
        const auto& act = actor.Acts[actor.Turn++ % actor.Acts.size()];
        actor.Gesture = act.Gesture;
        FadeTo(animator, act.State);
        actor.UntilNextAct = engine::Random::Cosmetic.Range(ShortestRest, LongestRest);
    }
    animator.SetFloat(AnimationUtils::READY_PARAMETR_HASH, AnimationUtils::READY_AFTERSCORE_B_ID);  // stands at ease
    animator.Update(elapsed);
    // The state has chosen one by itself.
    if (IsIn(animator, MovementState::WinShotBackhand))
        animator.SetInt(AnimationUtils::SERVE_SHOT_SELECTOR_PARAMETRS_HASH, actor.Gesture);
}

/// How far to his right it stands.
float SceneBehindResult::DegreesToCamera(const engine::Transform& body) const {
    const glm::vec3 toCamera = glm::conjugate(body.Rotation()) * (Transform().Position() - body.Position());
    return std::atan2(toCamera.x, toCamera.z) * engine::Rad2Deg;
}

/// Eases in, so that nothing jumps as the match ends.
void SceneBehindResult::LookAbout(const Actor& actor, engine::Animator& animator) const {
    const float share = std::min(_seconds, 1.0f), time = _seconds + actor.Phase;
    const float aside = GazeAside * std::sin(GazeSpeed * time) * std::sin(SlowGazeSpeed * time);
    const float breath = Breath * std::sin(BreathSpeed * time);

    const float ease = engine::SmoothStep(0, 1, actor.Turned);
    if (actor.Who->CourtSide() == _winner) {
        for (const auto& [bone, degrees] : HandOnHip) animator.TurnBoneTowards(bone, degrees, ease);
    }
    const float turn = ease * engine::Clamp(DegreesToCamera(animator.Transform()), -MostTurn, MostTurn);
    animator.BendBone(engine::Bone::Chest, {share * breath, ShareOfChest * turn, 0});
    animator.BendBone(engine::Bone::Neck, {0, ShareOfNeck * turn, 0});
    animator.BendBone(engine::Bone::Head,
                      {share * GazeUp * std::sin(SlowGazeSpeed * time), share * aside + ShareOfHead * turn, 0});
    if (actor.Who->CourtSide() == _winner)
        ShowFace(*actor.Who->Body(), share * engine::Lerp(1, ShareOfFaceAtEase, ease));
}

/// Turns the head most of the way to the camera, wherever the cheer looks.
void SceneBehindResult::ShowFace(CharacterBody& body, float share) const {
    const engine::Transform& head = body.Animator().BoneTransform(engine::Bone::Head);
    const glm::vec3 gaze = body.LeftEye().Forward(), toCamera = Transform().Position() - head.Position();
    const float degrees = share * std::min(ShareOfFace * engine::Angle(gaze, toCamera), MostTurnOfFace);
    const glm::quat rotation = engine::FromToRotation(gaze, engine::RotateTowards(gaze, toCamera, degrees));
    const glm::quat neck = head.Rotation() * glm::conjugate(head.LocalRotation());
    body.Animator().SetBoneLocalRotation(engine::Bone::Head, glm::conjugate(neck) * rotation * head.Rotation());
}

void SceneBehindResult::OnLateFrame() {
    if (_isOn && Grid::SEC->IsGamePaused()) Drift();
}

/// By a hand's breadth, about the player.
void SceneBehindResult::Drift() {
    const Character* player = _actors.empty() ? nullptr : _actors.front().Who.Get();
    if (!player || !player->Body()) return;

    if (!std::exchange(_hasCamera, true)) {
        _cameraPlace = Transform().Position();
        _cameraRotation = Transform().Rotation();
    }
    const float distance = engine::Max(glm::distance(_cameraPlace, player->RootTransform().Position()), 1);
    const float aside = DriftAside * std::sin(DriftSpeed * _seconds), up = DriftUp * std::sin(DriftUpSpeed * _seconds);
    _nod =
        engine::Lerp(_nod, NodTo(player->AnimatedMovementSystem->Animator()), NodSpeed * engine::SceneryTime().Delta());
    Transform().SetPosition(_cameraPlace + _cameraRotation * glm::vec3(aside, up, 0));
    Transform().SetRotation(_cameraRotation * engine::Euler(_nod + std::atan2(up, distance) * engine::Rad2Deg,
                                                            -std::atan2(aside, distance) * engine::Rad2Deg, 0));
}

/// How many degrees the camera has to look farther down, because the arms for which it left room are no longer up.
float SceneBehindResult::NodTo(engine::Animator& player) const {
    const auto placeOf = [&](engine::Bone bone) { return player.BoneTransform(bone).ShownPosition(); };
    const glm::vec3 head = placeOf(engine::Bone::Head) + glm::vec3(0, HeadHeight, 0);
    const glm::vec3 left = placeOf(engine::Bone::LeftHand), right = placeOf(engine::Bone::RightHand);
    const float halfHeight = engine::Ref(Object().Get<engine::Camera>())->FieldOfView / 2;
    const auto nodTo = [&](glm::vec3 place, float height) {
        const glm::vec3 seen = glm::conjugate(_cameraRotation) * (place - _cameraPlace);
        return height * halfHeight - std::atan2(seen.y, seen.z) * engine::Rad2Deg;
    };
    if (WonCup::IsLifted() || glm::distance(head, _cameraPlace) > FarthestPortrait) return 0;

    const glm::vec3 hand = (left.y > right.y ? left : right) + glm::vec3(0, HandHeight, 0);
    return engine::Clamp(engine::Min(nodTo(head, TopOfHead), nodTo(hand, TopOfHands)), MostLift, MostNod);
}
