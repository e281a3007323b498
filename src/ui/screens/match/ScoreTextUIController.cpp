#include "ui/screens/match/ScoreTextUIController.h"

#include <algorithm>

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
#include "match/input/gamepad/GamepadGraphics.h"
#include "match/input/gamepad/JoystickInputController.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "tutorial/TutorialManager.h"
#include "ui/framework/effects/CanvasAlphaAnimation.h"
#include "ui/screens/match/MatchScreen.h"

using engine::Routine;

namespace {

// The place of the texts, as shares of the screen.
constexpr glm::vec2 BoxMin{0.45f, 0.025f}, BoxMax{0.55f, 0.125f};
constexpr float BoxSink = 0.05f;
constexpr float TextShareOfBox = 0.8f;
constexpr float SideRoom = 222;  // canvas units: the stamina stands on the left, the round buttons on the right

constexpr float TextFadeSeconds = 0.5f;
constexpr float HintFadeSeconds = 0.25f;
constexpr float SkipHintDelay = 2.5f;

const engine::LayoutClass<ScoreTextUIController> scoreTextUIControllerClass{"ScoreTextUIController"};
const engine::StaticReset showAnnouncements{[] { ScoreTextUIController::IsShowAnnouncements = true; }};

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
    WhileEnabled += Judge::Goal_E.Connect(this, &ScoreTextUIController::OnGoal);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &ScoreTextUIController::OnMatchEnded);
    WhileEnabled += Judge::MatchRestartedEvent.Connect(this, &ScoreTextUIController::StopAllAnimations);
    HideBottomHint();
}

void ScoreTextUIController::OnDisable() {
    UiComponent::OnDisable();
    if (_messageText) _messageText->Object().SetActive(false);
}

void ScoreTextUIController::OnFrame() {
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
    ShowLargePortraits(true);
    _serveData.reset();
    StopAllAnimations();
    const PlayerCourtSides winner = goal.GoalOfPlayer;
    Announce(PointCall(goal), engine::Text::Foreign(Grid::JDG->GetScoreAsString()),
             IsTop(winner)      ? _topColor
             : IsBottom(winner) ? _bottomColor
                                : _neutralColor);
    if (!goal.MatchInfo->IsReplay() && !goal.IsMatchBall) OfferToSkip();
}

void ScoreTextUIController::OnHitBall(const HitBallEventArgs& hit) {
    ShowLargePortraits(false);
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
    SetBottomHintText(SkipHint());
    _bottomHintAlphaAnimation->SetTargetAlpha(0, 1, HintFadeSeconds, SkipHintDelay);
}

void ScoreTextUIController::FadeHintOut() {
    _bottomHintAlphaAnimation->SetTargetAlpha(_bottomHintAlphaAnimation->Target().Opacity, 0, HintFadeSeconds);
}
