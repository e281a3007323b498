#include "ui/screens/match/controls/PowerShotUI.h"

#include <cmath>

#include "core/runtime/AutobugAssertation.h"
#include "core/runtime/FixedUpdateCoroutinesHandler.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"

namespace {

/// Perfect strokes begin the charge anew. That would look like a loss if all of it were seen.
constexpr float ChargeThatShows = 0.9f;
// Of game time: before the strike, and after the point, when a charge that nobody used is lost.
constexpr float FlightSeconds = 0.3f, DrainSeconds = 0.6f;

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
    const bool isNextStroke = powerShot.IsNextReturnCharged();
    const float flight = isNextStroke && player.NextShotPoint() ? ProgressOfFlight() : 0;
    const PowerShotStates state = powerShot.State();
    const bool isLost = state == PowerShotStates::RechargingDelay, isWaiting = state == PowerShotStates::ReadyToUse;
    const float drained = isLost ? _chargeRing->FillAmount() - engine::Time().GameDelta() / DrainSeconds : 0;
    const float filled = engine::InverseLerp(ChargeThatShows, 1, GetFillAmount(powerShot));
    const float light = isNextStroke ? 0 : engine::Max(filled, drained);

    _chargeRing->SetFillAmount(isNextStroke ? 1 - flight : light);
    _directFill->SetFillAmount(light);
    _inverseFill->SetFillAmount(1 - light);
    _inverseFill->SetColor(isNextStroke ? _activatedColor : _chargingColor);
    _text->Set(PowerShotCaption(state, isNextStroke));
    Rectangle().Scale = glm::vec2(!isNextStroke && isWaiting ? ScaleOfBeat() : 1);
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
