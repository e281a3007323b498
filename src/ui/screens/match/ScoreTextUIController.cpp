#include "ui/screens/match/ScoreTextUIController.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "core/runtime/AutobugAssertation.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "engine/input/Input.h"
#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gamepad/GamepadGraphics.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/statistics/ServeStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/effects/CanvasAlphaAnimation.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/OpponentsRemarks.h"

using engine::Routine;

namespace {

// The place of the texts, as shares of the screen.
constexpr glm::vec2 BoxMin{0.45f, 0.025f}, BoxMax{0.55f, 0.125f};
constexpr float BoxSink = 0.05f;
constexpr float TextShareOfBox = 0.8f;
constexpr float SideRoom = 222;  // canvas units: the stamina stands on the left, the round buttons on the right

constexpr float TextFadeSeconds = 0.5f;
constexpr float HintFadeSeconds = 0.25f;
constexpr float OwnWinnerScale = 1.6f;

// In metres from the middle line.
constexpr float MiddleOfCourt = 0.8f, WideBall = 1.8f;
constexpr float OneStep = 1.6f;  // beside the player, whom a ball passes that was just out of reach
constexpr float ShortWay = 2;    // in metres too: an opponent who has to run no farther can attack

const engine::LayoutClass<ScoreTextUIController> scoreTextUIControllerClass{"ScoreTextUIController"};
const engine::StaticReset showAnnouncements{[] { ScoreTextUIController::IsShowAnnouncements = true; }};

/// What a stroke is called that nobody could reach.
std::string_view WinnerKey(const BallHitStatisticsData& stroke, bool isOneStepShort) {
    using enum ShotTypes;
    if (UI::Match::OpponentsRemarks::IsLucky(stroke)) return "match.reason.winner.lucky";

    switch (stroke.ShotType) {
        case Lob: return "match.reason.winner.lob";
        case Smash: return "match.reason.winner.smash";
        case Volley:
        case QuickVolley:
        case DifficultStretchVolley: return "match.reason.winner.volley";
        default: break;
    }
    if (std::abs(stroke.RecivingCharacterPos_RecoveryEnd.z) < BallHitStatisticsData::NetPlayer)
        return "match.reason.winner.pass";
    if (std::abs(stroke.BallTargetPos.z) < BallHitStatisticsData::ShortBall) return "match.reason.winner.drop";

    if (isOneStepShort) return "match.reason.winner.step";
    const float from = stroke.HittingCharacterPos.x, to = stroke.BallTargetPos.x;
    if (std::abs(from) < MiddleOfCourt || std::abs(to) < WideBall) return "match.reason.winner";
    return from * to > 0 ? "match.reason.winner.line" : "match.reason.winner.cross";
}

/// What the player did wrong before a stroke of the opponent that they could not reach; empty if nothing.
std::string_view OwnFaultKey(const std::vector<BallHitStatisticsData>& strikes) {
    const BallHitStatisticsData& winner = strikes.back();
    if (strikes.size() < 3 || IsBottom(winner.ShotFromCourtSide)) return "";  // a serve is no return

    const BallHitStatisticsData& own = strikes[strikes.size() - 2];
    if (own.Timing == TimingState::Early) return "match.reason.early.weak";
    if (own.Timing == TimingState::Late) return "match.reason.late.weak";
    if (own.IsTired) return "match.reason.tired.weak";
    if (winner.IsMissingRecovery) return "match.reason.lost.wide";
    const float way = glm::distance(own.RecivingCharacterPos_RecoveryEnd, winner.HittingCharacterPos);
    return way < ShortWay ? "match.reason.lost.straight" : "";
}

/// What the last strike came to.
std::string_view ReasonKey(const GoalEventArgs& goal, const ServeStatisticsData& rally, bool isOneStepShort) {
    using enum GoalReasonTypes;
    const bool isServe = rally.ServeBallHitCount == 1;
    if (goal.GoalOfPlayer == rally.BallHitStatistics.back().ShotFromCourtSide) {
        if (goal.GoalReason == MissingShootPoint) return "match.reason.noshot";
        if (isServe) return "match.reason.ace";
        const std::string_view fault = OwnFaultKey(rally.BallHitStatistics);
        return fault.empty() ? WinnerKey(rally.BallHitStatistics.back(), isOneStepShort) : fault;
    }
    if (isServe && goal.GoalOfPlayer != PlayerCourtSides::None) return "match.reason.doublefault";

    const bool isNet = goal.GoalReason == NetShot || goal.GoalReason == BounceOnOwnCourtSide;
    const BallHitStatisticsData& error = rally.BallHitStatistics.back();
    if (!isServe && IsBottom(error.ShotFromCourtSide)) {
        if (error.Timing == TimingState::Early && isNet) return "match.reason.early.net";
        if (error.Timing == TimingState::Late && !isNet) return "match.reason.late.out";
    }
    if (rally.IsForcedError()) return isNet ? "match.reason.forced.net" : "match.reason.forced.out";
    return isNet ? "match.reason.net" : "match.reason.out";
}

/// None for a point that a developer gives before anybody has struck.
std::string Reason(const GoalEventArgs& goal, bool isOneStepShort) {
    const ServeStatisticsData* rally = goal.ServeStatistics;
    if (!rally || rally->BallHitStatistics.empty()) return "";
    return LocalizationManager::Text(ReasonKey(goal, *rally, isOneStepShort));
}

/// In metres over the ground; infinite for any ball but one that the player won't reach.
float DistanceOfLostBall() {
    const Ball* ball = Grid::BM ? Grid::BM->BallComponent() : nullptr;
    const Character* player = Grid::JDG ? Grid::JDG->BottomPlayer.Get() : nullptr;
    if (!ball || !player || ball->IsScored || !ball->IsOutOfReachFor(PlayerCourtSides::BottomPlayer))
        return std::numeric_limits<float>::infinity();
    return glm::distance(engine::Flat(ball->Position()), engine::Flat(player->RootTransform().Position()));
}

std::string PointCall(const GoalEventArgs& goal) {
    if (goal.GoalOfPlayer == PlayerCourtSides::None) return LocalizationManager::Text("match.secondserve");

    const MatchInfo& match = *goal.MatchInfo;
    const std::string winner = IsTop(goal.GoalOfPlayer) ? match.OpponentName() : match.PlayerData->Name;
    return LocalizationManager::Text("match.scorepoint") + engine::Text::Foreign(winner);
}

std::string SkipHint() {
    if (JoystickInputController::IsStickInHand()) {
        return LocalizationManager::Format("match.taptoskip.gamepad",
                                           UI::GamepadGraphics::Active().GetSpriteText(GamepadKey::ButtonA));
    }
    return LocalizationManager::TextTouchKeyboard("match.taptoskip", "match.taptoskip.keyboard");
}

void ShowLargePortraits(bool areShown) {
    if (auto* screen = Screens::MatchScreen::Current()) screen->SetCompactMode(!areShown);
}

bool IsTap(const engine::Pointer& pointer) {
    return pointer.Button() == 0 && pointer.State.WasPressed();
}

}  // namespace

void ScoreTextUIController::OnCreate() {
    if (Instance) throw engine::Exception("Multiple Singleton Objects");
    Instance = this;
}

void ScoreTextUIController::OnEnable() {
    UiComponent::OnEnable();
    WhileEnabled += Judge::NewServe_E.Connect(this, &ScoreTextUIController::OnNewServe);
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect(this, &ScoreTextUIController::OnHitBall);
    WhileEnabled += CharacterGameBehaviour::SetHitPoint_E.Connect(this, &ScoreTextUIController::OnSetHitPoint);
    WhileEnabled += PlayerInputCharacterCommander::SwipeTiming_E.Connect(
        [this](const auto& swipe) { _isSwipeLate = swipe.Timing == TimingState::Late; });
    WhileEnabled += Judge::GoalSeen_E.Connect(this, &ScoreTextUIController::OnGoal);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &ScoreTextUIController::OnMatchEnded);
    WhileEnabled += Judge::MatchRestartedEvent.Connect(this, &ScoreTextUIController::StopAllAnimations);
    HideBottomHint();
}

void ScoreTextUIController::OnDisable() {
    UiComponent::OnDisable();
    if (_messageText) _messageText->Object().SetActive(false);
}

void ScoreTextUIController::OnFrame() {
    _nearestBall = engine::Min(_nearestBall, DistanceOfLostBall());
    if (TutorialManager::IsTutorialComplete && std::ranges::any_of(engine::Input::Pointers(), IsTap))
        StopTextAnimation();

    if (std::exchange(_sendServeEvent, false) && _serveData) ServeTextHide_E.Raise(*std::exchange(_serveData, {}));
}

void ScoreTextUIController::OnNewServe(const NewServeEventArgs& serve) {
    if (!IsShowAnnouncements) return;

    ShowLargePortraits(false);
    FadeHintOut();

    // Not the type of the running match, which in a replay is that of the recorded match.
    const MatchTypes type = Grid::JDG->CurrentAndLastMatchType();
    if (!Grid::JDG->IsServeMessageEnabled || type == MatchTypes::Replay || type == MatchTypes::Server) return;

    _serveData = serve;
    _serveData->Score = nullptr;
    _serveData->BeforeNewServeJudgeState = nullptr;
    _serveData->BeforeNewServeCharactersState = nullptr;
    Announce(MatchLogicType::GetAnnouncementAsString(serve.PreServeAnnouncement),
             LocalizationManager::Text(IsTop(serve.ServeSide) ? "match.serve.top" : "match.serve.bottom"),
             _neutralColor);
}

void ScoreTextUIController::OnGoal(const GoalEventArgs& goal) {
    if (!Grid::JDG->IsScoreEnabled() || !IsShowAnnouncements) return;

    if (auto* screen = Screens::MatchScreen::Current()) screen->ShowMoods(goal.GoalOfPlayer);
    const PlayerCourtSides winner = goal.GoalOfPlayer;
    const bool isFault = winner == PlayerCourtSides::None;
    ShowLargePortraits(!isFault);
    _serveData.reset();
    StopAllAnimations();
    Announce(PointCall(goal), engine::Text::Foreign(Grid::JDG->GetScoreAsString()),
             IsTop(winner)      ? _topColor
             : IsBottom(winner) ? _bottomColor
                                : _neutralColor);
    const bool isOwnWinner = IsBottom(winner) && MatchStatisticsData::IsWinner(goal.GoalReason);
    // Whoever has swiped too late for any stroke must not hear that they did nothing.
    const bool isTooLate = IsTop(winner) && goal.GoalReason == GoalReasonTypes::MissingShootPoint && _isSwipeLate;
    _reasonText->Set(isTooLate ? LocalizationManager::Text("swipetiming.late")
                               : Reason(goal, IsTop(winner) && _nearestBall < OneStep));
    _reasonText->SetColor(isOwnWinner ? _neutralColor : engine::Color::White);
    _reasonText->Rectangle().Scale = glm::vec2(isOwnWinner ? OwnWinnerScale : 1);
    if (!goal.MatchInfo->IsReplay() && !goal.IsMatchBall && !isFault) OfferToSkip();
}

void ScoreTextUIController::OnHitBall(const HitBallEventArgs& hit) {
    ShowLargePortraits(false);
    _isSwipeLate = false;
    _nearestBall = std::numeric_limits<float>::infinity();
    if (!_dontStopWhenHit) StopAllAnimations();
    if (IsTop(hit.ShotFromSide)) _dontStopWhenHit = false;
}

void ScoreTextUIController::OnSetHitPoint(const SetHitPointEventArgs& aim) {
    if (!_isHideTextOnPlayerInput || !IsBottom(aim.ShotSourceCourtSide) || !aim.Position) return;

    _isHideTextOnPlayerInput = false;
    StopAllAnimations();
}

void ScoreTextUIController::OnMatchEnded() {
    ShowLargePortraits(false);
    StopAllAnimations();
    HideBottomHint();
}

void ScoreTextUIController::Announce(std::string first, std::string second, engine::Gradient color) {
    AutobugAssertation::IsTrue(Object().IsActiveInHierarchy(), "The announcements are not on the screen");
    HideBottomHint();  // it has the same place
    _messageText->SetColor(color);
    _announcementRoutine.Stop();
    _announcementRoutine = Start(ShowInTurn(std::move(first), std::move(second)));
}

Routine ScoreTextUIController::ShowInTurn(std::string first, std::string second) {
    for (const std::string* text : {&first, &second}) {
        if (text->empty()) continue;

        const engine::Handle showing = ShowText(*text);
        co_await showing;
    }
}

engine::Handle ScoreTextUIController::ShowText(std::string text) {
    _textRoutine.Stop();
    _reasonText->Set("");
    return _textRoutine = Start(RiseAndSink(std::move(text)));
}

Routine ScoreTextUIController::RiseAndSink(std::string text) {
    _messageText->Set(std::move(text));
    _messageText->Object().SetActive(true);

    co_await Fade(0, 1);
    co_await engine::NextFrame{};
    co_await Fade(1, 0);

    _messageText->Object().SetActive(false);
    _messageText->Set("");
    _sendServeEvent = _serveData.has_value();
}

Routine ScoreTextUIController::Fade(float from, float to) {
    const double start = engine::Time().Game();
    for (float progress = 0; progress < 1;
         progress = static_cast<float>(engine::Time().Game() - start) / TextFadeSeconds) {
        // The text moves most slowly near its place, like a ball at the top of a toss.
        PlaceText(1 - engine::Square(1 - engine::Lerp(from, to, progress)));
        co_await engine::NextFrame{};
    }
    PlaceText(to);
}

void ScoreTextUIController::PlaceText(float presence) {
    engine::RectTransform& box = _messageContainer->Rectangle();
    const glm::vec2 sunk{0, BoxSink * (1 - presence)};
    box.SetAnchors(BoxMin - sunk, BoxMax - sunk);
    _messageContainer->Opacity = presence;

    engine::RectTransform& text = _messageText->Rectangle();
    const glm::vec2 room{Rectangle().Size().x - 2 * SideRoom, TextShareOfBox * box.Size().y};
    text.Scale = glm::vec2(engine::Min(room.x / text.Size().x, room.y / text.Size().y));
}

void ScoreTextUIController::StopTextAnimation() {
    _dontStopWhenHit = false;
    _textRoutine.Stop();
    _messageText->Object().SetActive(false);
    _reasonText->Set("");
}

void ScoreTextUIController::StopAllAnimations() {
    _announcementRoutine.Stop();
    StopTextAnimation();
    FadeHintOut();
}

void ScoreTextUIController::SetBottomHintTextKey(std::string_view localizationKey) {
    SetBottomHintText(LocalizationManager::Text(localizationKey));
}

void ScoreTextUIController::SetBottomHintText(std::string message) {
    _bottomHintText->Set(std::move(message));
}

void ScoreTextUIController::ShowBottomHint(bool dontStopWhenHit, bool isHideTextOnPlayerInput, float duration) {
    _dontStopWhenHit = dontStopWhenHit;
    _isHideTextOnPlayerInput = isHideTextOnPlayerInput;
    _bottomHintAlphaAnimation->SetTargetAlpha(0, 1, duration);
}

void ScoreTextUIController::HideBottomHint() {
    _bottomHintAlphaAnimation->SetTargetAlpha(0, 0, /*duration*/ 0);
}

void ScoreTextUIController::OfferToSkip() {
    _skipHintText->Set(SkipHint());
    _skipHintAlphaAnimation->SetTargetAlpha(0, 1, HintFadeSeconds);
}

void ScoreTextUIController::FadeHintOut() {
    for (const auto& hint : {_bottomHintAlphaAnimation, _skipHintAlphaAnimation}) {
        hint->SetTargetAlpha(hint->Target().Opacity, 0, HintFadeSeconds);
    }
}
