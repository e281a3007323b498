#include "devtools/player/ModelPlay.h"

#include <cmath>

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "devtools/player/Nodes.h"
#include "devtools/player/ScriptedPlayer.h"
#include "engine/math/Math.h"
#include "engine/platform/Screen.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/Area.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"
#include "ui/framework/windows/UIManager.h"

namespace {

// In seconds.
constexpr float TossDelay = 0.8f, PlayOnDelay = 1.2f;
constexpr float StickPushSeconds = 0.12f, StickHeadStart = 0.07f, ServeAimSeconds = 0.25f;

constexpr float ReactionScatter = 0.15f;

/// Whoever has time to look at the ball misses the moment by this share of the usual error.
constexpr float SlowedScatter = 0.5f;

// In metres.
constexpr glm::vec3 HomePosition{0, 0, -12.8f};
constexpr float HomeWidth = 0.5f, HomeDepth = 0.8f;
/// Where swipes begin. It does not depend on where the player stands, because the same unsteady hand would aim a third
/// better from nearer to the net.
constexpr glm::vec3 SwipeOrigin{0, 0, -12}, SwipeOriginScatter{1, 0, 1.5f};
constexpr float FarBaseline = 11.89f, Sideline = 4.115f;
constexpr float ServeDepth = 1.2f, ServeWidthShare = 0.3f;

// In pixels: the length of a swipe, and the size of a target. A target on the player's own half needs less care, so it
// is larger.
constexpr float SwipePixels = 200, TargetPixels = 60, OwnHalfTargetPixels = 120;

constexpr std::string_view PowerShotButton = "_powerShotButton/RoundMatchButton";

/// A place that is on the court in every view, and where no button is. In shares of the screen.
constexpr glm::vec2 PlayOnPoint{0.5f, 0.35f};

/// The middle of the screen for what a close-up leaves behind the camera: elsewhere might be a button.
glm::vec2 ToScreen(glm::vec3 point) {
    const engine::Camera* camera = engine::Camera::Main();
    const glm::vec3 seen = camera ? camera->WorldToScreen(point) : glm::vec3(0);
    return seen.z > 0 ? glm::vec2(seen) : glm::vec2(engine::Screen::Size()) / 2.0f;
}

glm::vec2 KeptOnScreen(glm::vec2 pixel) {
    return glm::clamp(pixel, glm::vec2(0), glm::vec2(engine::Screen::Size() - 1));
}

float PerfectServeMoment() {
    const auto keys = ShotCircleParametrs::Default().ServeMiniGameToRadiusAnimationCurve.Keys();
    return (keys[1].Time + keys[2].Time) / 2;
}

/// A person sees the game's time pass, but moves in real time.
float InRealSeconds(float gameSeconds) {
    return engine::Time().Scale() > 0 ? gameSeconds / engine::Time().Scale() : 0;
}

}  // namespace

ModelPlay::ModelPlay(ScriptedPlayer& player, PlayerModel model, PlayerHand hand)
    : _player(player), _model(model), _hand(hand) {
    _subscriptions += CharacterGameBehaviour::HitBall_E.Connect(this, &ModelPlay::OnHitBall);
    _subscriptions += Judge::ServeEnd_E.Connect(this, &ModelPlay::OnRallyOver);
    _subscriptions += Judge::Goal_E.Connect(&_figures, &PlayFigures::CountPoint);
    _subscriptions += Judge::MatchEnd_E.Connect(&_figures, &PlayFigures::CountMatch);

    const Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
    const bool isBallComing = ball && ball->HitInfo && !ball->IsScored && IsTop(ball->HitInfo->ShotFromCourtSide);
    if (isBallComing) _answer = Answer{_player.Seconds(), _model.Lead};
}

void ModelPlay::OnHitBall(const HitBallEventArgs& hit) {
    _figures.CountStrike(hit);
    _runBackAt.reset();
    _answer.reset();
    if (IsTop(hit.ShotFromSide)) {
        _answer = Answer{_player.Seconds() + DrawReaction(), DrawNormal(_model.Lead, _model.LeadScatter)};
    } else if (_player.Chance().Value() >= _model.ForgetsToRunBack) {
        _runBackAt = _player.Seconds() + _model.RunBackDelay * DrawReaction();
    }
}

void ModelPlay::OnRallyOver() {
    _answer.reset();
    _runBackAt.reset();
}

void ModelPlay::Act() {
    const bool isPlaying = Grid::JDG && Grid::JDG->IsMatchPlaying();
    if (!isPlaying || !_runBackAt) Steer({});
    if (isPlaying && (PlayOn() || Toss() || StrikeServe() || AnswerBall() || RunBack() || PressPowerShot())) return;

    if (isPlaying && _hand == PlayerHand::Swipe && !_runBackAt) PrepareSwipe();
    _player.Frame();
}

// What it does

bool ModelPlay::PlayOn() {
    const bool isStoppedByMessage = engine::Time().Scale() == 0 && !_answer;
    const bool isPaused = UIManager::IsWindowOpened("PauseWindow");
    if (!Grid::JDG->IsServeWaitAfterScore() && !isStoppedByMessage && !isPaused) {
        _playOnAt.reset();
        return false;
    }
    if (!_playOnAt) _playOnAt = _player.Seconds() + PlayOnDelay;
    if (_player.Seconds() < *_playOnAt) return false;

    _playOnAt.reset();
    if (isPaused && UsesMouse()) {
        _player.Click("PauseWindow/Resume");
    } else if (UsesMouse()) {
        Click(PlayOnPoint * glm::vec2(engine::Screen::Size()));
    } else {
        _hand == PlayerHand::Keys ? _player.Key("Return") : _player.Pad("A");
    }
    return true;
}

bool ModelPlay::Toss() {
    const bool isServer = Grid::JDG->IsServing() && IsBottom(Grid::JDG->ServeSide());
    if (!isServer || ServeGame::Instance->Status() != ServeMiniGameStatus::WaitClick) {
        _tossAt.reset();
        return false;
    }
    if (!_tossAt) _tossAt = _player.Seconds() + TossDelay;
    if (_player.Seconds() < *_tossAt) return false;

    const float aside = ChooseSide() * ServeWidthShare * _model.Wide;
    _serveTarget = Grid::JDG->TopServeTargetArea().GetAreaBoxCenterPoint() + glm::vec3(aside, 0, ServeDepth);
    _serveMoment = DrawNormal(PerfectServeMoment(), _model.ServeScatter);
    _tossAt.reset();
    if (_hand == PlayerHand::Swipe) {
        SwipeAt(_serveTarget);
    } else if (_hand == PlayerHand::Click) {
        Click(Scattered(_serveTarget));
    } else {
        PushAim({aside, ServeDepth}, ServeAimSeconds);
    }
    return true;
}

bool ModelPlay::StrikeServe() {
    const ServeMiniGameStatus status = ServeGame::Instance->Status();
    const FakeBall* ball = Grid::BM->CurrentFakeBall();
    const bool isTossed = status == ServeMiniGameStatus::UpdateDelay || status == ServeMiniGameStatus::Update;
    if (!_serveMoment || !isTossed || !ball) return false;

    // A click counts when the button is released, and a swipe when it has become long enough.
    const float delay = _hand == PlayerHand::Click ? ScriptedPlayer::ClickSeconds
                        : _hand == PlayerHand::Swipe
                            ? _model.SwipeSeconds * Court::SwipeMinPositionTreshold() / SwipePixels
                            : 0;
    if (InRealSeconds(*_serveMoment - ball->NormalizedTossTime() * FakeBall::SERVE_TOSS_TIME) > delay) return false;

    _serveMoment.reset();
    if (_hand == PlayerHand::Swipe) {
        SwipeAt(_serveTarget);
    } else if (_hand == PlayerHand::Click) {
        Click(_player.Hands().Cursor());
    } else {
        _hand == PlayerHand::Keys ? _player.Key("E") : _player.Pad("RightTrigger");
    }
    return true;
}

bool ModelPlay::AnswerBall() {
    const Ball* ball = Grid::BM->BallComponent();
    if (!_answer || !ball || _player.Seconds() < std::max(_answer->NotBefore, _cursorArrival)) return false;

    const float lead = _answer->Lead + (UsesMouse() ? 0 : StickHeadStart);
    if (_hand != PlayerHand::Click && InRealSeconds(ball->TimeToReturnHit) > lead) return false;

    _answer.reset();
    const float side = ChooseSide();
    if (_hand == PlayerHand::Swipe) {
        SwipeAt({side * _model.Wide, 0, FarBaseline});
    } else if (_hand == PlayerHand::Click) {
        const glm::vec2 target = Scattered(ClickTarget(side));
        WaitAt(target, TargetPixels);
        Click(target);
    } else {
        HoldButton(engine::Key::Space, engine::PadButton::RightBumper, true);
        PushAim({side, 1}, StickPushSeconds);
        HoldButton(engine::Key::Space, engine::PadButton::RightBumper, false);
    }
    return true;
}

bool ModelPlay::TakesSlowedBall() {
    using Commander = PlayerInputCharacterCommander;
    const Ball* ball = Grid::BM->BallComponent();
    if (!_answer || !ball || _player.Seconds() < _answer->NotBefore) return false;

    const float bestLead = Commander::CalcOptimalSwipeStartTime() +
                           (Commander::BeforePerfectSwipeTimeSpan - Commander::AfterPerfectSwipeTimeSpan) / 2;
    if (ball->TimeToReturnHit > bestLead + SlowedScatter * (_answer->Lead - _model.Lead)) return false;

    _answer.reset();
    return true;
}

bool ModelPlay::RunBack() {
    if (!_runBackAt || _player.Seconds() < *_runBackAt) return false;

    if (UsesMouse()) {
        _runBackAt.reset();
        const glm::vec2 home = Scattered(HomePosition);
        WaitAt(home, OwnHalfTargetPixels);
        Click(home);
        return true;
    }

    const glm::vec3 way = HomePosition - Grid::JDG->BottomPlayer->RootTransform().Position();
    const glm::vec2 direction(std::abs(way.x) > HomeWidth ? engine::Sign(way.x) : 0,
                              std::abs(way.z) > HomeDepth ? engine::Sign(way.z) : 0);
    Steer(direction);
    if (direction == glm::vec2(0)) _runBackAt.reset();
    return false;
}

bool ModelPlay::PressPowerShot() {
    const auto state = Grid::JDG->BottomPlayer->GameBehaviour()->PowerShotController().State();
    if (!Grid::JDG->IsPowerShotEnabled() || state != PowerShotStates::ReadyToUse) {
        _pressPowerShotAt.reset();
        return false;
    }
    if (!_pressPowerShotAt) {
        const bool isUsed = _player.Chance().Value() < _model.UsesPowerShot;
        _pressPowerShotAt = isUsed ? _player.Seconds() + DrawReaction() : std::numeric_limits<double>::infinity();
    }
    if (_player.Seconds() < *_pressPowerShotAt) return false;

    if (UsesMouse()) {
        // The match may end, or the camera leave the court, at any moment.
        engine::SceneObject* button = Nodes::Find(PowerShotButton);
        const std::optional<glm::vec2> place = button ? Nodes::ReachOf(*button).Point : std::nullopt;
        if (!place) return false;
        WaitAt(*place, TargetPixels);
        Click(*place);
    } else {
        _hand == PlayerHand::Keys ? _player.Key("F") : _player.Pad("B");
    }
    return true;
}

// The mouse

void ModelPlay::WaitAt(glm::vec2 screen, float targetPixels) {
    const float way = glm::distance(_player.Hands().Cursor(), screen);
    _cursorArrival = _player.Seconds() + _model.Reaching * std::log2(1 + way / targetPixels);
    _player.Hands().MoveMouse(screen);
}

void ModelPlay::Click(glm::vec2 screen) {
    while (_player.Seconds() < _cursorArrival) _player.Frame();
    _player.ClickAt(screen);
    _isSwipePrepared = false;
}

void ModelPlay::PrepareSwipe() {
    if (Grid::JDG->IsServeWaitAfterScore() || std::exchange(_isSwipePrepared, true)) return;

    const glm::vec3 origin{DrawNormal(SwipeOrigin.x, SwipeOriginScatter.x), 0,
                           DrawNormal(SwipeOrigin.z, SwipeOriginScatter.z)};
    WaitAt(KeptOnScreen(ToScreen(origin)), OwnHalfTargetPixels);
}

void ModelPlay::SwipeAt(glm::vec3 target) {
    PrepareSwipe();
    const glm::vec2 start = _player.Hands().Cursor(), way = ToScreen(target) - start;
    const float heading = std::atan2(way.x, way.y) + DrawNormal(0, _model.SwipeScatter) * engine::Deg2Rad;
    _player.DragFromTo(start, start + glm::vec2(std::sin(heading), std::cos(heading)) * SwipePixels,
                       _model.SwipeSeconds);
    _isSwipePrepared = false;
}

// Keyboard and gamepad

void ModelPlay::PushAim(glm::vec2 direction, float seconds) {
    SetStick(/*isRight*/ true, {}, direction);
    _player.Wait(seconds);
    SetStick(/*isRight*/ true, direction, {});
}

void ModelPlay::Steer(glm::vec2 direction) {
    if (direction != _steering) SetStick(/*isRight*/ false, std::exchange(_steering, direction), direction);
}

void ModelPlay::SetStick(bool isRight, glm::vec2 from, glm::vec2 to) {
    using enum engine::Key;
    if (_hand == PlayerHand::Pad) {
        _player.Hands().Stick(isRight, engine::Normalize(to));
        return;
    }

    const struct {
        engine::Key Arrow, Letter;
        glm::vec2 Way;
    } keys[] = {{Left, A, {-1, 0}}, {Right, D, {1, 0}}, {Down, S, {0, -1}}, {Up, W, {0, 1}}};
    for (const auto& key : keys) {
        // Keys stand for eight directions: a key is held when it points nearly where the stick would.
        const auto isDown = [&](glm::vec2 direction) {
            return glm::dot(engine::Normalize(direction), key.Way) > 0.38f;
        };
        if (isDown(from) != isDown(to)) _player.Hands().Key(isRight ? key.Arrow : key.Letter, isDown(to));
    }
}

void ModelPlay::HoldButton(engine::Key key, engine::PadButton button, bool isDown) {
    _hand == PlayerHand::Keys ? _player.Hands().Key(key, isDown) : _player.Hands().Pad(button, isDown);
}

// Chance

/// The side to aim at: -1 for the left, 1 for the right.
float ModelPlay::ChooseSide() {
    if (_player.Chance().Value() >= _model.AimsAway) return _player.Chance().Value() < 0.5f ? -1 : 1;
    return -engine::Sign(Grid::JDG->TopPlayer->RootTransform().Position().x);
}

/// A person sees the shot circle, and keeps it inside the lines.
glm::vec3 ModelPlay::ClickTarget(float side) const {
    const glm::vec3 wanted{side * _model.ClickAside, 0, _model.ClickDepth};
    const ShotCircle& circle = Grid::JDG->BottomPlayer->GameBehaviour()->ShotCircle();
    const float radius = circle.CalcShotCircleRadius(ShotPoint(wanted, ShotTypes::None));
    return {side * engine::Min(_model.ClickAside, Sideline - radius), 0,
            engine::Min(_model.ClickDepth, FarBaseline - radius)};
}

float ModelPlay::DrawReaction() {
    return DrawNormal(_model.Reaction, _model.Reaction * ReactionScatter);
}

float ModelPlay::DrawNormal(float mean, float deviation) {
    const float radius = std::sqrt(-2 * std::log(engine::Max(_player.Chance().Value(), 1e-6f)));
    return mean + deviation * radius * std::cos(2 * engine::Pi * _player.Chance().Value());
}

glm::vec2 ModelPlay::Scattered(glm::vec3 point) {
    return KeptOnScreen(ToScreen(point) +
                        glm::vec2{DrawNormal(0, _model.ClickScatter), DrawNormal(0, _model.ClickScatter)});
}
