#include "devtools/menu/InputPanels.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/menu/BothCharacters.h"
#include "devtools/replay/ScreenTouchDisplayer.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "engine/platform/Screen.h"
#include "match/character/model/Character.h"
#include "match/input/commander/PlayerInputCharacterCommander.h"
#include "match/input/gestures/Court.h"
#include "match/input/shot/StaminaController.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/indicators/AdvancedGizmoController.h"
#include "presentation/quality/FPSCounter.h"
#include "presentation/quality/GraphicsController.h"

using engine::Format;

SwipeInputControlUI::SwipeInputControlUI()
    : OverlayPanel(
          "Input", "Swipes",
          {&EarlyPower, &GoodPower, &PerfectPower, &LatePower, &BeforePerfect, &AfterPerfect, &ShotCircle, &NoMiss,
           &ConstantTiming, &OptimalTiming, &MinimumLength, &ScreenDensity, &ShowLength, &ReportSwipe, &LastSwipe}) {
    BindNumber(EarlyPower, "0.0", SwipeTuning::EarlySwipeShotPowerCoeff);
    BindNumber(GoodPower, "0.0", SwipeTuning::GoodSwipeShotPowerCoeff);
    BindNumber(PerfectPower, "0.0", SwipeTuning::PerfectSwipeShotPowerCoeff);
    BindNumber(LatePower, "0.0", SwipeTuning::LateSwipeShotPowerCoeff);
    BindNumber(BeforePerfect, "0.0", SwipeTuning::BeforePerfectSwipeTimeSpan);
    BindNumber(AfterPerfect, "0.0", SwipeTuning::AfterPerfectSwipeTimeSpan);
    Bind(ShotCircle, SwipeTuning::IsDisplayShotCircleForSwipe);
    Bind(NoMiss, SwipeTuning::IsNoMissForPerfectSwipe);
    Bind(ConstantTiming, SwipeTuning::IsConstantSwipeTiming);
    BindNumber(OptimalTiming, "0.0", SwipeTuning::OptimalSwipeStartTime);
    BindNumber(MinimumLength, "0.000", Court::SwipeMinDeltaPosInches);
    WhenClicked(ReportSwipe, &SwipeInputControlUI::OnIncorrectswipeInput);
}

void SwipeInputControlUI::Refresh() {
    ScreenDensity.Text = Format("Screen DPI: {0}", engine::Screen::Density());

    // A bar of characters that shows the length, beside the number of pixels.
    constexpr float SignPixels = 7;
    constexpr float LongestBar = 200;
    const float pixels = Court::SwipeMinPositionTreshold();
    const float signs = pixels > 0 ? engine::Min(pixels / SignPixels, LongestBar) : 0;
    LastSwipe.Text.clear();
    if (ShowLength.Value()) {
        LastSwipe.Text = std::string(static_cast<std::size_t>(signs), '=') + Format(" {0:0} pixels", pixels);
    }
}

void SwipeInputControlUI::OnIncorrectswipeInput() {
    const Court* court = Grid::ENV->Court();
    const TouchInfo* touch = court ? court->LastTouch() : nullptr;
    Grid::BugReporter->SendAutoReport("Incorrect Swipe Input",
                                      touch ? touch->GetLog(Grid::GraphicsController->FPSCounter().FPS()) : "");
}

PowerShotSwitchUI::PowerShotSwitchUI() : OverlayPanel("Input", "Power shot", {&PowerShot, &Refusal}) {
    Bind(
        PowerShot, [] { return Grid::JDG->IsPowerShotEnabled(); },
        [this](bool isOn) {
            Refusal.Text.clear();
            try {
                Grid::JDG->SetPowerShotEnabled(isOn);
            } catch (const engine::Exception& refusal) {
                Refusal.Text = refusal.what();
            }
        });
}

StaminaBarsUI::StaminaBarsUI() : OverlayPanel("Input", "Stamina", {&Stamina}) {
    Bind(Stamina, StaminaController::IsUseStamina);
}

BallFootprintControlsUI::BallFootprintControlsUI()
    : OverlayPanel("Input", "Ball's mark", {&Radius, &AdjustsNearLines, &OutThreshold}) {
    BindNumber(Radius, "0.00", BallMotion::BallFootprintCoeff);
    Bind(AdjustsNearLines, AdvancedGizmoController::UseBallFootprintAdjustmentNearLines);
    BindNumber(OutThreshold, "0.00", AdvancedGizmoController::OutOfCourtBallFootprintShift);
}

TimeSliderUI::TimeSliderUI() : OverlayPanel("Input", "Game speed", {&Scale}) {
    Bind(
        Scale, [] { return Grid::SEC->TimeScale(); }, [](float scale) { Grid::SEC->SetTimescale(scale); });
}

InvertPlayerInputUI::InvertPlayerInputUI() : OverlayPanel("Input", "Mouse buttons", {&Inverted}) {
    WhileAlive += Inverted.Changed_E.Connect([](bool isInverted) {
        for (const Character* character : BothCharacters()) {
            if (character) character->InputCommmander->SetInputMode(isInverted);
        }
    });
}

DisplayScreenInputUI::DisplayScreenInputUI() : OverlayPanel("Input", "Touches", {&Touches}) {
    Bind(Touches, ScreenTouchDisplayer::IsShown, ScreenTouchDisplayer::SetShown);
}
