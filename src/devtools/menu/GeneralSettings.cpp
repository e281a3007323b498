#include "devtools/menu/GeneralSettings.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "ai/learning/PluginAI.h"
#include "core/runtime/CoroutineRunner.h"
#include "core/session/Grid.h"
#include "data/catalogue/GameConfig.h"
#include "devtools/menu/ProfileAccess.h"
#include "engine/math/Math.h"
#include "engine/render/Daylight.h"
#include "engine/scene/Scene.h"
#include "match/character/motion/AnimatedMovementSystem.h"
#include "match/input/commander/SwipeTuning.h"
#include "match/physics/BallMotion.h"
#include "match/physics/flight/PhysicConsts.h"
#include "match/referee/Judge.h"
#include "match/referee/modes/GameplayDifficultyTunningController.h"
#include "presentation/indicators/AdvancedGizmoController.h"
#include "ui/competition/clan/ClubTab.h"
#include "ui/framework/settings/UISettings.h"
#include "ui/screens/main/MainScreen.h"
#include "ui/screens/match/MatchScreen.h"
#include "ui/screens/match/ScoreTextUIController.h"
#include "ui/screens/quality/ViewFpsUI.h"

namespace {

constexpr float Sunrise = 6, DayHours = 12;

engine::Daylight* Sunlight() {
    return engine::Scenes::Find<engine::Daylight>();
}

/// The sun rises in the east of its longitude, and stands overhead at noon.
glm::vec3 DirectionToSun(float longitude, float hour) {
    const float height = (hour - Sunrise) / DayHours * std::numbers::pi_v<float>;
    const float side = glm::radians(longitude);
    return {std::cos(height) * std::sin(side), std::sin(height), std::cos(height) * std::cos(side)};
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
    const auto move = [this] {
        if (engine::Daylight* light = Sunlight()) light->Light.ToSun = DirectionToSun(Longitude.Value(), Time.Value());
    };
    WhileAlive += Longitude.Changed_E.Connect(move);
    WhileAlive += Time.Changed_E.Connect(move);
}

ClubSwitcherUI::ClubSwitcherUI() : OverlayPanel("Profile", "Location", {&Location, &Switch}) {
    WhenClicked(Switch, [this] {
        const auto locations = GameConfig::Locations();
        const int chosen = Location.Value();
        if (!DeveloperProfile() || chosen < 0 || chosen >= std::ssize(locations)) return;
        Utilities::CoroutineRunner::StartCoroutine(SwitchClubRoutine(locations[chosen]));
    });
}

void ClubSwitcherUI::OnShown() {
    if (!DeveloperProfile()) return;

    const auto locations = GameConfig::Locations();
    Location.Options.clear();
    for (const Data::LocationInfo* location : locations) Location.Options.push_back(location->LocalizedName());
    const auto home = std::ranges::find(locations, Grid::PLC->Location(), &Data::LocationInfo::Type);
    Location.Set(home == locations.end() ? -1 : static_cast<int>(home - locations.begin()), /*notify*/ false);
}
