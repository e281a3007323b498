#include "ui/screens/match/controls/SwipeTimingView.h"

#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/animation/UiAnimator.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "match/referee/strike/ServeGame.h"
#include "presentation/camera/CameraController.h"
#include "presentation/indicators/MatchIndicatorsColorPalette.h"
#include "ui/framework/texts/TextDisplayer.h"

namespace UI::Match {

namespace {

constexpr float TimingWordSeconds = 1;
/// How much of the timing's colour the upper edge of the word has; the rest is white.
constexpr float TimingWordTopShare = 0.2f;

const engine::LayoutClass<SwipeTimingView> swipeTimingViewClass{"SwipeTimingView"};

/// A place beside the player's chest, because nobody looks at the pointer, where the swipe began.
glm::vec3 PlaceBesidePlayer(bool isFromRight) {
    constexpr float aside = 0.8f, height = 1.3f;
    return Grid::CHM->PlayerCharacter()->RootTransform().ShownPosition() +
           glm::vec3(isFromRight ? aside : -aside, height, 0);
}

std::string TimingWord(TimingState timing) {
    switch (timing) {
        case TimingState::Early: return LocalizationManager::Text("swipetiming.early");
        case TimingState::Good: return LocalizationManager::Text("swipetiming.good");
        case TimingState::Late: return LocalizationManager::Text("swipetiming.late");
        default: return LocalizationManager::Text("swipetiming.perfect");
    }
}

/// None for a return with its usual power.
std::string_view EffectKey(TimingState timing) {
    const Character* player = Grid::JDG->BottomPlayer.Get();
    if (player && player->GameBehaviour()->PowerShotController().IsNextReturnPowerShot())
        return "swipetiming.effect.power";

    switch (timing) {
        case TimingState::Perfect: return Grid::JDG->IsPowerShotEnabled() ? "swipetiming.effect.power" : "";
        case TimingState::Early:
        case TimingState::Late: return "swipetiming.effect.weak";
        default: return "";
    }
}

}  // namespace

void SwipeTimingView::OnEnable() {
    WhileEnabled += Judge::MatchEnd_E.Connect([this] { Hide(); });
    // Beside the announcement it would look like the reason for the point.
    WhileEnabled += Judge::Goal_E.Connect([this] { Hide(); });
    // After a change of the camera the word would stand in the wrong place.
    WhileEnabled += CameraController::CameraChangedEvent.Connect([this] { Hide(); });
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect(this, &SwipeTimingView::OnHitBall);
    WhileEnabled += PlayerInputCharacterCommander::SwipeTiming_E.Connect([this](const auto& swipe) {
        if (!IsDisplayTimingOnHit) return;

        const glm::vec3 place = PlaceBesidePlayer(swipe.IsFromRight);
        DisplayTiming(swipe.Timing, place, /*scale*/ 1, swipe.IsFromRight);
        if (!Grid::JDG->IsServing()) DisplayEffect(swipe.Timing, place, swipe.IsFromRight);
    });
}

void SwipeTimingView::Hide() {
    _swipeStatusDisplayer->Hide();
    _effectDisplayer->Hide();
}

void SwipeTimingView::DisplayTiming(TimingState timing, glm::vec3 worldPosition, float scale, bool isFromRight) {
    const engine::Color color = MatchIndicatorsColorPalette::Instance().GetColorForTiming(timing);
    const engine::Camera* camera = engine::Camera::Main();
    _effectDisplayer->Hide();
    if (!camera) return;

    engine::Text& label = _swipeStatusDisplayer->Text();
    label.SetColor({engine::Lerp(engine::Color::White, color, TimingWordTopShare), color});
    _swipeStatusDisplayer->SetAndDisplayText(TimingWord(timing), TimingWordSeconds, isFromRight);
    label.Rectangle().Scale = glm::vec2(scale);
    label.Rectangle().SetScreenPosition(camera->WorldToScreen(worldPosition));
}

void SwipeTimingView::DisplayEffect(TimingState timing, glm::vec3 worldPosition, bool isFromRight) {
    const engine::Camera* camera = engine::Camera::Main();
    const std::string_view effect = EffectKey(timing);
    if (!camera || effect.empty()) return;

    _effectDisplayer->Text().SetColor(_swipeStatusDisplayer->Text().Colors());
    _effectDisplayer->SetAndDisplayText(LocalizationManager::Text(effect), TimingWordSeconds, isFromRight);
    _effectDisplayer->Rectangle().SetScreenPosition(camera->WorldToScreen(worldPosition));
}

void SwipeTimingView::DisplayTimingForShot(const HitBallEventArgs& hit, float scale) {
    if (!hit.ShotPoint || hit.ShotPoint->ShotPointTiming == TimingState::None) return;

    DisplayTiming(hit.ShotPoint->ShotPointTiming, hit.StartPos, scale, hit.ShotHandType == ShotHandTypes::Forehand);
}

/// Shows the timing of a serve by click, and of the strikes in a replay. A swipe had its word when it was judged.
void SwipeTimingView::OnHitBall(const HitBallEventArgs& hit) {
    if (!IsDisplayTimingOnHit || !IsBottom(hit.ShotFromSide)) return;

    const bool isClickedServe = hit.IsServeHit && !ServeGame::Instance->IsSwipeInputServe;
    if (isClickedServe || Grid::JDG->IsMatchOfType(MatchTypes::Replay)) DisplayTimingForShot(hit, /*scale*/ 1);
}

}  // namespace UI::Match
