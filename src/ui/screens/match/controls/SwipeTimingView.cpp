#include "ui/screens/match/controls/SwipeTimingView.h"

#include <cmath>

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/render/Camera.h"
#include "engine/storage/Prefs.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/camera/CameraController.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"
#include "ui/framework/texts/TextDisplayer.h"
#include "ui/screens/match/controls/StaminaControllerUI.h"

namespace UI::Match {

namespace {

constexpr float TimingWordSeconds = 0.7f, WordSecondsAfterStrike = 0.3f;
constexpr float RoomForWordOutside = 2;      // metres from the court's axis
constexpr float LongestCallToAttack = 1.3f;  // seconds: one that comes earlier pulls the swipe forward
constexpr float OutOfReachWordSeconds = 1.2f;
constexpr float PowerShotWordScale = 1.8f, BestMomentWordScale = 1.6f, ScaleOfEachInRow = 0.2f;
constexpr int MostInRow = 3;

/// Whoever has been called to attack so often knows what to do: from then on the call is small and explains nothing.
constexpr std::string_view CallsToAttackPref = "match.attack.calls";
constexpr int CallsToLearnAttack = 10;

/// By what share the word of a best moment is larger when it is struck, and for how long.
constexpr float Swell = 0.4f, SwellSeconds = 0.16f;
/// How much of the timing's colour the upper edge of the word has; the rest is white.
constexpr float TimingWordTopShare = 0.2f;

const engine::LayoutClass<SwipeTimingView> swipeTimingViewClass{"SwipeTimingView"};

engine::Gradient TimingWordColors(TimingState timing, bool isBestMoment = false) {
    const engine::Color color = isBestMoment ? MatchIndicatorsColorPalette::Gold
                                             : MatchIndicatorsColorPalette::Instance().GetColorForTiming(timing);
    return {engine::Lerp(engine::Color::White, color, TimingWordTopShare), color};
}

std::string TimingWord(TimingState timing, bool isBestMoment) {
    if (isBestMoment) return LocalizationManager::Text("swipetiming.best");

    switch (timing) {
        case TimingState::Early: return LocalizationManager::Text("swipetiming.early");
        case TimingState::Good: return LocalizationManager::Text("swipetiming.good");
        case TimingState::Late: return LocalizationManager::Text("swipetiming.late");
        default: return LocalizationManager::Text("swipetiming.perfect");
    }
}

/// What weakens the next return; empty if nothing. A power shot is as strong as ever when it comes early or late.
std::string_view EffectKey(TimingState timing) {
    const Character* player = Grid::JDG->BottomPlayer.Get();
    if (player && player->GameBehaviour()->PowerShotController().IsNextReturnCharged()) return "";
    if (IsMistimed(timing)) {
        return timing == TimingState::Late ? "swipetiming.effect.wild" : "swipetiming.effect.weak";
    }
    return player && player->GameBehaviour()->StaminaController().IsSpent() ? "swipetiming.effect.tired" : "";
}

/// None while the ball is the opponent's to strike.
const Ball* IncomingBall() {
    const Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
    return ball && ball->HitInfo && ball->Parametrs && IsTop(ball->HitInfo->ShotFromCourtSide) ? ball : nullptr;
}

/// Such a ball may end the point before the player can strike it.
bool IsBallGoingOut() {
    const Ball* ball = IncomingBall();
    return ball && ball->IsBallFlyingOutOrHittingNet();
}

/// Also a stroke that is aimed long before still has its word when it is struck.
float SecondsOfTimingWord() {
    const Ball* ball = IncomingBall();
    return ball ? engine::Max(TimingWordSeconds, ball->TimeToReturnHit + WordSecondsAfterStrike) : TimingWordSeconds;
}

}  // namespace

void SwipeTimingView::OnEnable() {
    WhileEnabled += Judge::MatchEnd_E.Connect([this] { Hide(); });
    // Beside the announcement it would look like the reason for the point.
    WhileEnabled += Judge::GoalSeen_E.Connect([this] { Hide(); });
    // After a change of the camera the word would stand in the wrong place.
    WhileEnabled += CameraController::CameraChangedEvent.Connect([this] { Hide(); });
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect(this, &SwipeTimingView::OnHitBall);
    WhileEnabled += PlayerInputCharacterCommander::SwipeTiming_E.Connect([this](const auto& swipe) {
        _isAttackDue = false;
        if (!IsDisplayTimingOnHit) return;

        const Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
        _isLostBallDue = ball && ball->IsOutOfReachFor(PlayerCourtSides::BottomPlayer);
        if (_isLostBallDue) return;

        const bool isReturn = !Grid::JDG->IsServing();
        _isWordHeld = isReturn && IsBallGoingOut();
        if (_isWordHeld) return;

        const Ball* incoming = isReturn ? IncomingBall() : nullptr;
        _isWordFromRight = swipe.IsFromRight;
        _isWordAbove = false;
        if (incoming) LeaveWayFree(*incoming);
        const glm::vec3 place = PlaceBesidePlayer();
        DisplayTiming(swipe.Timing, place, /*scale*/ 1, _isWordFromRight, swipe.IsBestMoment);
        if (const std::string_view effect = isReturn ? EffectKey(swipe.Timing) : ""; !effect.empty())
            DisplayEffect(effect, IsMistimed(swipe.Timing) ? swipe.Timing : TimingState::Early, place,
                          _isWordFromRight);
        _isBesidePlayer = true;
    });
}

/// Nobody looks at the pointer, where the swipe began.
glm::vec3 SwipeTimingView::PlaceBesidePlayer() const {
    constexpr glm::vec3 besideChest{0.8f, 1.3f, 0}, aboveHead{-0.6f, 2.35f, 0};
    const glm::vec3 place = _isWordAbove ? aboveHead : besideChest;
    return Grid::CHM->PlayerCharacter()->RootTransform().ShownPosition() +
           place * glm::vec3(_isWordFromRight ? 1 : -1, 1, 1);
}

/// Puts the word on the side where the ball does not arrive, or above the head if it would leave the picture there.
void SwipeTimingView::LeaveWayFree(const Ball& incoming) {
    const auto& plan = incoming.AdjustmentParameters;
    const bool isReturned = plan && incoming.IsCharacterReturnThisBall;
    const float place = Grid::CHM->PlayerCharacter()->RootTransform().Position().x;
    const float player = isReturned ? plan->CharacterMovePos.x : place;
    const float ball = isReturned ? incoming.BallReturnPosition.x : incoming.HitInfo->TargetPos.x;
    const bool isFreeToTheRight = ball < player;
    const auto isOutside = [&](float x) { return std::abs(x) > RoomForWordOutside && isFreeToTheRight == (x > 0); };
    _isWordAbove = isOutside(player) || isOutside(place);
    _isWordFromRight = isFreeToTheRight != _isWordAbove;
}

void SwipeTimingView::Hide() {
    _isWordHeld = _isBesidePlayer = _isAttackDue = _isLostBallDue = false;
    _swipeStatusDisplayer->Hide();
    _effectDisplayer->Hide();
}

void SwipeTimingView::OnLateFrame() {
    const Ball* ball = _isAttackDue ? IncomingBall() : nullptr;
    if (ball && ball->TimeToReturnHit > 0 && ball->TimeToReturnHit < LongestCallToAttack) CallToAttack(*ball);
    if (_isLostBallDue) TellOfLostBall();

    const engine::Camera* camera = _isBesidePlayer ? engine::Camera::Main() : nullptr;
    if (!camera || !Grid::CHM->PlayerCharacter()) return;

    const glm::vec3 place = camera->WorldToScreen(PlaceBesidePlayer());
    if (place.z <= 0) return Hide();  // a close-up has flown past him

    _swell = engine::Max(_swell - engine::Time().RealDelta() / SwellSeconds, 0);
    _swipeStatusDisplayer->Rectangle().Scale = glm::vec2(_wordScale * (1 + Swell * _swell));
    _swipeStatusDisplayer->Rectangle().SetScreenPosition(place);
    _effectDisplayer->Rectangle().SetScreenPosition(place);
}

void SwipeTimingView::DisplayTiming(TimingState timing, glm::vec3 worldPosition, float scale, bool isFromRight,
                                    bool isBestMoment) {
    DisplayWord(TimingWord(timing, isBestMoment), SecondsOfTimingWord(), TimingWordColors(timing, isBestMoment),
                worldPosition, scale, isFromRight);
}

void SwipeTimingView::DisplayWord(std::string word, float seconds, engine::Gradient colors, glm::vec3 worldPosition,
                                  float scale, bool isFromRight) {
    const engine::Camera* camera = engine::Camera::Main();
    _isBesidePlayer = false;
    _wordScale = scale;
    _swell = 0;
    _effectDisplayer->Hide();
    if (!camera) return;

    engine::Text& label = _swipeStatusDisplayer->Text();
    label.SetColor(colors);
    _swipeStatusDisplayer->SetAndDisplayText(std::move(word), seconds, isFromRight);
    label.Rectangle().Scale = glm::vec2(scale);
    label.Rectangle().SetScreenPosition(camera->WorldToScreen(worldPosition));
}

/// Not before it has passed the player: until then the rally is open. Nothing is said of a ball that is better let go.
void SwipeTimingView::TellOfLostBall() {
    const Ball* ball = IncomingBall();
    const float player = Grid::CHM->PlayerCharacter()->RootTransform().Position().z;
    if (ball && ball->Position().z > player) return;

    _isLostBallDue = false;
    if (!ball || IsBallGoingOut()) return;

    LeaveWayFree(*ball);
    DisplayWord(LocalizationManager::Text("swipetiming.outofreach"), OutOfReachWordSeconds,
                TimingWordColors(TimingState::Late), PlaceBesidePlayer(), /*scale*/ 1, _isWordFromRight);
    _isBesidePlayer = true;
}

void SwipeTimingView::DisplayEffect(std::string_view key, TimingState colorOf, glm::vec3 worldPosition,
                                    bool isFromRight) {
    const engine::Camera* camera = engine::Camera::Main();
    if (!camera) return;

    _effectDisplayer->Rectangle().Scale = glm::vec2(1);
    _effectDisplayer->Text().SetColor(TimingWordColors(colorOf));
    _effectDisplayer->SetAndDisplayText(LocalizationManager::Text(key), SecondsOfTimingWord(), isFromRight);
    _effectDisplayer->Rectangle().SetScreenPosition(camera->WorldToScreen(worldPosition));
}

void SwipeTimingView::DisplayTimingForShot(const HitBallEventArgs& hit, float scale) {
    if (!hit.ShotPoint || hit.ShotPoint->ShotPointTiming == TimingState::None) return;

    DisplayTiming(hit.ShotPoint->ShotPointTiming, hit.StartPos, scale, hit.ShotHandType == ShotHandTypes::Forehand,
                  hit.ShotPoint->IsBestMoment);
}

/// Who is out of breath had better play on safely.
bool SwipeTimingView::InvitesAttack(const HitBallEventArgs& hit) {
    const float stamina = Grid::JDG->BottomPlayer->GameBehaviour()->StaminaController().StaminaPercents();
    const bool isExhausted = StaminaController::IsUseStamina && stamina < StaminaControllerUI::ExhaustedStamina;
    return !hit.IsServeHit && hit.HitInfo.ShotTiming == TimingState::Late && !isExhausted && !IsBallGoingOut();
}

/// Tells that the next stroke can win the point. It is said beside the player, who is larger than the opponent and who
/// has to act.
void SwipeTimingView::CallToAttack(const Ball& ball) {
    _isAttackDue = false;
    LeaveWayFree(ball);
    const glm::vec3 place = PlaceBesidePlayer();
    const int calls = engine::Prefs::GetInt(CallsToAttackPref);
    const bool isNew = calls < CallsToLearnAttack;
    DisplayWord(LocalizationManager::Text("swipetiming.attack"), ball.TimeToReturnHit,
                TimingWordColors(TimingState::Perfect, /*isBestMoment*/ true), place, isNew ? BestMomentWordScale : 1,
                _isWordFromRight);
    if (isNew) {
        DisplayEffect("swipetiming.effect.attack", TimingState::Perfect, place, _isWordFromRight);
        engine::Prefs::SetInt(CallsToAttackPref, calls + 1);
    }
    _isBesidePlayer = true;
    _swell = 1;
}

/// Shows the timing of a serve by click, and of the strikes in a replay. Other swipes had their word when they were
/// judged, unless the ball was going out. A power shot is called when it is struck.
void SwipeTimingView::OnHitBall(const HitBallEventArgs& hit) {
    if (!IsDisplayTimingOnHit) return;
    _isAttackDue = IsTop(hit.ShotFromSide) && InvitesAttack(hit);
    if (IsTop(hit.ShotFromSide)) return;

    const bool isClickedServe = hit.IsServeHit && !ServeGame::Instance->IsSwipeInputServe;
    const bool isDue = std::exchange(_isWordHeld, false) || isClickedServe;
    if (isDue || Grid::JDG->IsMatchOfType(MatchTypes::Replay)) DisplayTimingForShot(hit, /*scale*/ 1);

    const glm::vec3 place = PlaceBesidePlayer();
    const bool isBestMoment = hit.ShotPoint && hit.ShotPoint->IsBestMoment;
    _bestInRow = isBestMoment ? engine::Min(_bestInRow + 1, MostInRow) : 0;
    if (isBestMoment) {
        const float scale = BestMomentWordScale + ScaleOfEachInRow * static_cast<float>(_bestInRow - 1);
        DisplayTiming(hit.HitInfo.ShotTiming, place, scale, _isWordFromRight, isBestMoment);
        _isBesidePlayer = true;
        _swell = 1;
    }
    if (!hit.HitInfo.IsCharged) return;

    if (hit.HitInfo.IsSwipeHit()) {
        DisplayTiming(hit.HitInfo.ShotTiming, place, /*scale*/ 1, _isWordFromRight, isBestMoment);
    } else {
        _swipeStatusDisplayer->Hide();
    }
    DisplayEffect("swipetiming.effect.power", TimingState::Perfect, place, _isWordFromRight);
    _effectDisplayer->Rectangle().Scale = glm::vec2(PowerShotWordScale);
    _isBesidePlayer = true;
}

}  // namespace UI::Match
