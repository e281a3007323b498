#include "devtools/menu/GeneralSettings.h"

#include <algorithm>

#include "ai/learning/PluginAI.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "devtools/menu/ProfileAccess.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/SwipeTuning.h"
#include "match/physics/BallMotion.h"
#include "match/physics/flight/PhysicConsts.h"
#include "match/referee/Judge.h"
#include "match/referee/modes/GameplayDifficultyTunningController.h"
#include "presentation/club/ClubController.h"
#include "presentation/club/EnviromentController.h"
#include "presentation/club/LightController.h"
#include "presentation/indicators/AdvancedGizmoController.h"
#include "ui/competition/clan/ClubTab.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/screens/main/MainScreen.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/ScoreTextUIController.h"
#include "ui/screens/quality/ViewFpsUI.h"

namespace {

LightController* Sun() {
    return Grid::ENV->Club() ? Grid::ENV->Club()->LightController.Get() : nullptr;
}

engine::Routine SwitchClubRoutine(const Data::LocationInfo* location) {
    Grid::PLC->Developer.DebugSetLocation(*location);
    Screens::MainScreen::Show();
    co_await UI::Club::ClubTab::MoveIn();
}

}  // namespace

GeneralSettings::GeneralSettings()
    : OverlayPanel("Match", "General settings",
                   {&DynamicSliceBlend, &FPSCounter, &Announcements, &AnnouncementsInReplay, &ForceSaveFullRecordings,
                    &AgentLearningPositions, &JoystickMovePositionPrediction, &JoystickMovePoint, &ArcadeModeTester,
                    &WeakRecovery, &SwipeFiltering, &ForceRecoveryDelay, &CustomRecoveryDelay}) {
    Bind(DynamicSliceBlend, AnimatedMovementSystem::IsBlendSliceShots);
    Bind(
        FPSCounter, [] { return UI::UISettings::ShowFPSCounterOnProdServer; },
        [](bool isOn) {
            UI::UISettings::ShowFPSCounterOnProdServer = isOn;
            ViewFpsUI::IsVisibilityDirty = true;
        });
    Bind(Announcements, ScoreTextUIController::IsShowAnnouncements);
    Bind(AnnouncementsInReplay, Screens::MatchScreen::IsDisplayAnnounsmentsInReplay);
    Bind(
        ForceSaveFullRecordings,
        [] { return DeveloperProfile() && DeveloperProfile()->Hints.Settings.IsForceSaveFullRecording; },
        [](bool isOn) {
            if (!DeveloperProfile()) return;
            Grid::PLC->Hints().Settings.IsForceSaveFullRecording = isOn;
            Grid::PLC->SaveChangedHints();
        });
    Bind(AgentLearningPositions, PluginAI::IsDisplayLearnedActions);
    Bind(JoystickMovePositionPrediction, SwipeTuning::IsDisplayAgentLearnMovePosition);
    Bind(JoystickMovePoint, AdvancedGizmoController::IsDisplayMovePointsForContinuesMotions);
    Bind(
        ArcadeModeTester,
        [] { return DeveloperProfile() && DeveloperProfile()->Hints.IsAracadeModeTester.value_or(false); },
        [](bool isOn) {
            if (!DeveloperProfile()) return;
            Grid::PLC->Hints().IsAracadeModeTester = isOn;
            Grid::PLC->SaveChangedHints();
        });
    Bind(
        WeakRecovery, [] { return Grid::JDG->GameplayDifficultytunningController().IsConstantWeakRecovery; },
        [](bool isOn) { Grid::JDG->GameplayDifficultytunningController().IsConstantWeakRecovery = isOn; });
    Bind(SwipeFiltering, AdvancedGizmoController::IsDisplaySwipeFiltering);
    Bind(ForceRecoveryDelay, PluginAI::ForceRecoveryDelay);
    BindNumber(CustomRecoveryDelay, "0.##", PluginAI::CustomRecoveryDelay);
}

DeveloperGraphicOption::DeveloperGraphicOption() : OverlayPanel("Picture", "Ball", {&Trail, &Ball, &Spin, &Scale}) {
    Bind(
        Trail, [] { return Grid::BM->UseBallTrail(); }, [](bool isOn) { Grid::BM->SetUseTrail(isOn); });
    Bind(
        Ball, [] { return Grid::BM->IsDisplayBall(); }, [](bool isOn) { Grid::BM->SetDisplayBall(isOn); });
    Bind(Spin, flight::PhysicConsts::IsAllwaysUSeSpin);
    BindNumber(Scale, "0.##", BallMotion::BallSizeCoeff, [](float scale) { Grid::BM->SetBallSize(scale); });
}

LightControllerUI::LightControllerUI() : OverlayPanel("Picture", "Sun", {&Longitude, &Time}) {
    for (auto* slider : {&Longitude, &Time}) {
        WhileAlive += slider->Changed_E.Connect([this] {
            LightControllerUIState state;
            state.Longitude = Longitude.Value();
            state.Time = Time.Value();
            UpdateModel(state);
        });
    }
}

void LightControllerUI::UpdateModel(const IModelState& state) {
    const auto& place = static_cast<const LightControllerUIState&>(state);
    if (!Sun()) return;
    Sun()->SetLongitude(place.Longitude);
    Sun()->SetTime(place.Time);
}

void LightControllerUI::UpdateView(const IModelState& state) {
    const auto& place = static_cast<const LightControllerUIState&>(state);
    Longitude.Set(place.Longitude, /*notify*/ false);
    Time.Set(place.Time, /*notify*/ false);
}

std::unique_ptr<IModelState> LightControllerUI::GetModelState() const {
    auto state = std::make_unique<LightControllerUIState>();
    if (Sun()) {
        state->Longitude = Sun()->Longitude();
        state->Time = Sun()->Time();
    }
    return state;
}

ClubSwitcherUI::ClubSwitcherUI() : OverlayPanel("Profile", "Location", {&Location, &Switch}) {
    WhenClicked(Switch, [this] {
        const auto locations = GameConfig::Locations();
        const int chosen = Location.Value();
        if (!DeveloperProfile() || chosen < 0 || chosen >= std::ssize(locations)) return;
        SwitchClub(locations[chosen]);
    });
}

void ClubSwitcherUI::SwitchClub(const Data::LocationInfo* location) {
    Utilities::CoroutineRunner::StartCoroutine(SwitchClubRoutine(location));
}

void ClubSwitcherUI::OnShown() {
    if (!DeveloperProfile()) return;

    const auto locations = GameConfig::Locations();
    Location.Options.clear();
    for (const Data::LocationInfo* location : locations) Location.Options.push_back(location->LocalizedName());
    const auto home = std::ranges::find(locations, Grid::PLC->Location(), &Data::LocationInfo::Type);
    Location.Set(home == locations.end() ? -1 : static_cast<int>(home - locations.begin()), /*notify*/ false);
}
