#include "ui/screens/match/controls/PowerShotUI.h"

#include <cmath>

#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "ui/screens/match/controls/PaleOverPlayer.h"

namespace {

/// From here on the face lights up: the button can soon be pressed.
constexpr float AlmostFull = 0.9f;
// Of game time: before the strike, and after the point, when a charge that nobody used is lost.
constexpr float FlightSeconds = 0.3f, DrainSeconds = 0.6f;
constexpr float SizeOfPartialCharge = 0.6f;

const engine::LayoutClass<PowerShotUI> powerShotUIClass{"PowerShotUI"};

std::string PowerShotCaption(PowerShotStates state, bool isNextStroke) {
    if (isNextStroke) return LocalizationManager::Text("match.powershot.activated");
    if (state == PowerShotStates::ReadyToUse) return LocalizationManager::Text("match.powershot.ready");
    return state == PowerShotStates::RechargingDelay ? "0%" : "";
}

/// From 0 to 1, just before the player strikes. The strike may come a moment after its planned time.
float ProgressOfFlight() {
    const Ball* ball = Grid::BM->BallComponent();
    const bool isComing = ball && ball->HitInfo && IsTop(ball->HitInfo->ShotFromCourtSide) &&
                          std::abs(ball->TimeToReturnHit) < FlightSeconds;
    return isComing ? engine::InverseLerp(FlightSeconds, 0, ball->TimeToReturnHit) : 0;
}

/// The button beats while it waits to be pressed.
float ScaleOfBeat() {
    constexpr double beatsPerSecond = 1.2;
    constexpr float size = 0.1f;
    return 1 + size * static_cast<float>(std::abs(std::sin(beatsPerSecond * engine::Pi * engine::Time().Game())));
}

}  // namespace

float PowerShotUI::GetFillAmount(const PowerShotController& powerShot) {
    switch (powerShot.State()) {
        case PowerShotStates::Recharging: return powerShot.RechargePercents() / 100;
        case PowerShotStates::ReadyToUse: return 1;
        default: return 0;
    }
}

void PowerShotUI::DoActivatePowerShot() {
    AutobugAssertation::IsNotNull(Grid::JDG->BottomPlayer, "player != null");
    Grid::JDG->BottomPlayer->GameBehaviour()->PowerShotController().TryActivatePowerShot();
}

void PowerShotUI::OnPowerButtonClick() {
    Grid::FixedUpdateCoroutinesHandler->ActivatePowerShotActionToExecute = DoActivatePowerShot;
    OnClick.Raise();
}

/// Reads the power shot's state in every frame instead of listening to its events, so that the button is also right
/// after it was hidden for a time.
void PowerShotUI::OnFrame() {
    if (!Grid::JDG || !Grid::JDG->BottomPlayer) return;

    CharacterGameBehaviour& player = *Grid::JDG->BottomPlayer->GameBehaviour();
    const PowerShotController& powerShot = player.PowerShotController();
    const std::shared_ptr<ShotPoint>& nextShot = player.NextShotPoint();
    const PowerShotStates state = powerShot.State();
    const bool isNextStroke = powerShot.IsNextReturnCharged();
    const bool isSpent = isNextStroke || (nextShot && nextShot->IsPerfectSwipe());
    const float flight = isSpent && nextShot ? ProgressOfFlight() : 0;
    const float drained = engine::Time().GameDelta() / DrainSeconds;

    // A perfect swipe has begun the charge anew, but what there was stays in the ring until the strike takes it.
    const float charge = GetFillAmount(powerShot), ring = _chargeRing->FillAmount();
    _chargeRing->SetFillAmount(isNextStroke ? 1 - flight
                               : isSpent    ? engine::Min(ring, 1 - flight)
                                            : engine::Max(charge, ring - drained));

    const float light = engine::Max(engine::InverseLerp(AlmostFull, 1, charge), _directFill->FillAmount() - drained);
    _directFill->SetFillAmount(isNextStroke ? 0 : light);
    _inverseFill->SetFillAmount(1 - _directFill->FillAmount());
    _inverseFill->SetColor(isNextStroke ? _activatedColor : _chargingColor);

    const std::string caption = PowerShotCaption(state, isNextStroke);
    _caption->Object().SetActive(!caption.empty());
    _text->Set(caption);
    const bool isWaiting = !isNextStroke && state == PowerShotStates::ReadyToUse;
    Rectangle().Scale = glm::vec2(isWaiting ? ScaleOfBeat() : 1);
    const auto* host = Object().Parent()->Get<PaleOverPlayer>();
    Object().GetOrAdd<engine::CanvasGroup>().TakesPointer = isWaiting || !host || !host->IsPale();
    _flyingCharge->Rectangle().Scale = glm::vec2(isNextStroke ? 1 : SizeOfPartialCharge);
    ShowFlight(flight);
}

void PowerShotUI::ShowFlight(float progress) {
    const engine::Camera* camera = engine::Camera::Main();
    _flyingCharge->Object().SetActive(progress > 0 && camera);
    if (progress <= 0 || !camera) return;

    const glm::vec2 ball = camera->WorldToScreen(Grid::BM->BallComponent()->Transform().ShownPosition());
    _flyingCharge->Rectangle().SetScreenPosition(
        engine::Lerp(Rectangle().ScreenRect().Center(), ball, engine::Square(progress)));
}
