#include "devtools/motion/AnimationViewer.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/ControllerAsset.h"
#include "engine/base/Format.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/render/Camera.h"
#include "engine/render/renderers/Gizmos.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/files/Template.h"
#include "engine/ui/graphics/Text.h"
#include "match/character/animation/AnimationUtils.h"
#include "match/character/animation/AnimatorControllers.h"
#include "match/character/animation/MotionData.h"
#include "match/character/model/CharacterBody.h"
#include "match/character/model/Racket.h"
#include "presentation/camera/MatchView.h"

using namespace engine;

namespace {

constexpr glm::vec3 StartPlace{0, 0, -9};
constexpr int StepsBeforeAFade = 25;
constexpr int StepsOfRest = 25;  // between two rounds
constexpr int MostSteps = 400;
constexpr float RoundsOfALoop = 2;
constexpr float SlowMotion = 0.15f;
constexpr float BallRadius = 0.034f;
constexpr float CameraDistance = 8;
constexpr float CameraPitch = 8;

constexpr std::string_view Labels = R"(
    <Screen least-width="0">
      <Panel style="panel" left="8" top="8" layout="row" padding="4 10 4 10"><Text name="Caption"/></Panel>
      <Text name="Keys" left="12" bottom="8" font="label-strong" color="white"/>
    </Screen>)";

float YawOf(AnimationViewer::Views view) {
    if (view == AnimationViewer::Views::Front) return 180;
    return view == AnimationViewer::Views::Side ? -90 : 0;
}

/// +1 or -1 while one of two keys goes down.
int KeyStep(Key less, Key more) {
    return Input::KeyDown(more) - Input::KeyDown(less);
}

/// The value that stands so many places further on in its enumeration; after the last comes the first.
template <class Enum> Enum Turned(Enum value, int places) {
    const std::vector<Enum> values = EnumValues<Enum>();
    return values[(std::ranges::find(values, value) - values.begin() + std::ssize(values) + places) %
                  std::ssize(values)];
}

std::vector<std::string> ClipEventNames(const ControllerAsset& controller) {
    std::vector<std::string> names;
    for (const AnimatorState& state : controller.States()) {
        for (const Motion& motion : state.Motions) {
            for (const ClipEvent& event : motion.Events) {
                if (std::ranges::find(names, event.Name) == names.end()) names.push_back(event.Name);
            }
        }
    }
    return names;
}

Color ColorOfEvent(std::string_view name) {
    if (name == "OnShotAnimationImpact") return Color::Red;
    return name == "OnHitEnd" ? Color::Blue : Color::Magenta;
}

}  // namespace

void AnimationViewer::OnCreate() {
    const SceneObject& labels = Template::FromText(Labels).Instantiate();
    _caption = labels.FindBelow("Caption")->Get<Text>();
    if (ShowsKeys) labels.FindBelow("Keys")->Get<Text>()->Set(std::string(Keys));
    MakeBody();
    Trace();
}

void AnimationViewer::OnEnable() {
    Gizmos::IsShown = true;
    WhileEnabled += Gizmos::Draw_E.Connect(this, &AnimationViewer::DrawPaths);
    _slowMotion = Time().Slow("Animation viewer");
    _slowMotion.Set(TimeScale);
}

void AnimationViewer::MakeBody() {
    if (_player) _player->Body().DestroyBody();
    _player = &StatePlayer::Create(BodyType);

    for (const std::string& name : ClipEventNames(*_player->Animator().Controller())) {
        _player->Animator().BindEvent(
            name,
            [this, name] {
                if (_isTracing) _marks.push_back({name, _player->HeldRacket().RacketCenter()});
            },
            this);
    }
}

/// Plays the state once by hand to record its ways, and then starts it again to be seen.
void AnimationViewer::Trace() {
    Restart();
    _rootPath.clear();
    _racketPath.clear();
    _marks.clear();

    const Animator& animator = _player->Animator();
    const auto playing = [&] { return animator.InTransition() ? animator.Next() : animator.Current(); };
    const StateInfo first = playing();
    const float end = first.Loop ? RoundsOfALoop : 1;
    const std::optional<MotionData::Stroke> stroke = AnimatorControllers::Motions().StrokeOf(State);
    _contact.reset();

    _isTracing = true;
    for (int step = 0; step < MostSteps && playing().Name == first.Name && playing().NormalizedTime < end; ++step) {
        _rootPath.push_back(WithY(_player->Position(), 0.02f));
        _racketPath.push_back(_player->HeldRacket().RacketCenter());
        _player->StepByHand();

        if (stroke && !_contact && playing().NormalizedTime >= stroke->NormalizedContact - 0.001f) {
            const float height = Playing.BallHeight.value_or(stroke->Height);
            _contact = _player->Position() + glm::vec3(stroke->Reach.x, height, stroke->Reach.y);
        }
    }
    _isTracing = false;
    Restart();
}

void AnimationViewer::Restart() {
    _player->Animator().SetFloat(AnimationUtils::READY_PARAMETR_HASH, ReadyStance);
    _player->Place(StartPlace);
    if (From != MovementState::None) {
        _player->Play(From, {.Direction = Playing.Direction});
        for (int step = 0; step < StepsBeforeAFade; ++step) _player->StepByHand();
    }
    _player->Play(State, Playing);
    _player->Animator().Update(0);
    _stepsPlayed = 0;
}

void AnimationViewer::OnStep() {
    if (++_stepsPlayed > std::ssize(_rootPath) + StepsOfRest) Restart();
    if (std::exchange(_pausesAfterStep, false)) _pause = Time().Pause("Animation viewer");
}

void AnimationViewer::OnFrame() {
    ReadChoiceKeys();
    ReadClockKeys();
}

void AnimationViewer::ReadChoiceKeys() {
    constexpr float DirectionStep = 1.0f / 16;
    constexpr float HeightStep = 0.1f;
    const int state = KeyStep(Key::Left, Key::Right), body = KeyStep(Key::Down, Key::Up);
    const int direction = KeyStep(Key::A, Key::D), height = KeyStep(Key::S, Key::W);

    if (state != 0) {
        State = Turned(State, state);
        if (State == MovementState::None) State = Turned(State, state);
        Playing.BallHeight.reset();
    }
    if (body != 0) {
        BodyType = Turned(BodyType, body);
        MakeBody();
    }
    if (direction != 0)
        Playing.Direction = Repeat(Playing.Direction + static_cast<float>(direction) * DirectionStep, 1);
    if (height != 0 && _contact) Playing.BallHeight = _contact->y + static_cast<float>(height) * HeightStep;
    if (state != 0 || body != 0 || direction != 0 || height != 0) Trace();

    if (Input::KeyDown(Key::V)) View = Turned(View, 1);
    if (Input::KeyDown(Key::P)) ShowsPaths = !ShowsPaths;
}

void AnimationViewer::ReadClockKeys() {
    if (Input::KeyDown(Key::M)) {
        TimeScale = TimeScale == 1 ? SlowMotion : 1;
        _slowMotion.Set(TimeScale);
    }
    if (Input::KeyDown(Key::Space)) _pause = _pause ? Clock::Hold() : Time().Pause("Animation viewer");
    if (Input::KeyDown(Key::Period)) {
        _pause.Release();
        _pausesAfterStep = true;
    }
}

void AnimationViewer::OnLateFrame() {
    LeadCamera();
    _caption->Set(Caption());
}

void AnimationViewer::LeadCamera() {
    Camera& camera = *Object().Get<Camera>();
    if (View == Views::Match) {
        camera.FieldOfView = MatchView::FieldOfView;
        Transform().SetLocal({MatchView::Position, Euler(MatchView::Pitch, 0, 0)});
        return;
    }

    // An overhead stroke needs more room above the body than others.
    const bool isOverhead = std::ranges::any_of(_racketPath, [](glm::vec3 racket) { return racket.y > 2.1f; });
    const glm::quat rotation = Euler(CameraPitch, YawOf(View), 0);
    const glm::vec3 target = WithY(_player->Body().Transform().ShownPosition(), isOverhead ? 1.45f : 1.1f);
    camera.FieldOfView = isOverhead ? 24 : 19;
    Transform().SetLocal({target - rotation * Direction::Forward * CameraDistance, rotation});
}

void AnimationViewer::DrawPaths(Gizmos& gizmos) const {
    if (_contact) gizmos.Sphere(*_contact, BallRadius, Color::Yellow);
    if (!ShowsPaths) return;

    gizmos.Path(_rootPath, Color::White);
    gizmos.Path(_racketPath, Color::Cyan);
    for (const Mark& mark : _marks) gizmos.Sphere(mark.Racket, BallRadius * 0.7f, ColorOfEvent(mark.Event));
}

std::string AnimationViewer::Caption() const {
    std::string caption = Format("{0:0.00} s   {1}", static_cast<float>(_stepsPlayed) * Clock::Step, State);
    if (Playing.Direction != 0) caption += Format(", direction {0:0.000}", Playing.Direction);
    if (_contact && Playing.BallHeight) caption += Format(", ball at {0:0.00} m", _contact->y);
    return caption;
}
