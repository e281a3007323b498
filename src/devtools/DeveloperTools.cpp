/*
 * Creates and removes the developer's panels, menus and views as the account changes. They live in
 * two boxes, components on scene objects that survive scene loads: one for the logs, which anybody
 * may have, and one for everything else, which only a developer account gets. Creating a box
 * constructs all the panels in it, and destroying its object takes them away again. FollowAccount
 * rebuilds the second box at each login, while the log box stays once it exists.
 */
#include "devtools/DeveloperTools.h"

#include <vector>

#include "core/session/Grid.h"
#include "devtools/files/FileMenus.h"
#include "devtools/gizmos/AdjustmentSituationGizmoDisplayer.h"
#include "devtools/log/DynamicGameLog.h"
#include "devtools/log/LogUI.h"
#include "devtools/match/FreeHitsPanel.h"
#include "devtools/match/MovementPanels.h"
#include "devtools/menu/AISettingsUI.h"
#include "devtools/menu/GeneralSettings.h"
#include "devtools/menu/InputPanels.h"
#include "devtools/menu/MatchPanels.h"
#include "devtools/menu/NotificationsDevMenu.h"
#include "devtools/menu/PicturePanels.h"
#include "devtools/menu/ProfilePanels.h"
#include "devtools/menu/ServerPanels.h"
#include "devtools/menu/ToolPanels.h"
#include "devtools/menu/TutorialDevMenu.h"
#include "devtools/replay/ReplayPanel.h"
#include "devtools/simulation/ShotCircleSimulationController.h"
#include "engine/overlay/Overlay.h"
#include "engine/scene/Engine.h"
#include "engine/scene/Scene.h"
#include "engine/ui/files/Template.h"
#include "profile/controller/PlayerController.h"

namespace {

/// Panels that everybody may open.
struct LogPanels {
    LogUI Log;
    LoggingUI Recordings;
};

/// The panels in the order in which they stand in the overlay's menus.
struct Panels {
    // C++ constructs members from top to bottom and destroys them in reverse, so moving a line
    // here also changes when its panel is set up and taken down.
    GeneralSettings General;
    ShotCircleController ShotCircles;
    ShotCircleSimulationPanel ShotCircleSimulation;
    FreeHitsPanel FreeHits;
    GlobalCharacterParametrsModifierUI Skills;
    MovementPanel Movement;
    MovementRulesPanel MovementRules;
    SpeedPanelsDisplayerUI PlayerLabels;
    MatchSimulationUI Simulation;
    DynamicGameLog MatchLog;
    DynamicLogUI MatchLogSwitch;
    HotLogUI HotLog;
    GizmosPanel Gizmos;
    BugReportUI BugReport;

    AISettingsUI Agents;
    CommonAISettingsUI BothAgents;

    SwipeInputControlUI Swipes;
    PowerShotSwitchUI PowerShot;
    StaminaBarsUI Stamina;
    BallFootprintControlsUI BallFootprint;
    TimeSliderUI TimeSlider;
    InvertPlayerInputUI MouseButtons;
    DisplayScreenInputUI Touches;

    CoinDeveloperManager Wallet;
    StatisticsPanel Counters;
    LeagueLevelView League;
    ELORatingUI Rating;
    InventoryPanel Belongings;
    TournamentsPanel Tournaments;
    AchievementsUI Achievements;
    ClubSwitcherUI Location;
    UI::Developer_Menu::NotificationsDevMenu Notifications;
    UI::Developer_Menu::TutorialDevMenu Lessons;
    DevUI::UISettingsPanel ForcedHints;
    UI::Developer_Menu::UISettingsDevMenu GearList;

    DevUI::BackendSettingsMenu Backend;
    DevUI::HighlightsPanel Highlights;
    DevUI::FyberSettingsMenu Videos;
    DevUI::PreciseLocalePanel Locale;

    ShadowsSettings Quality;
    PostEffectsSetter PostEffects;
    DeveloperGraphicOption Ball;
    LightControllerUI Sun;
    CameraControllerUI Cameras;
    CycleCameras NextView;
    FreeFlyCameraModUI FreeCamera;
    SendPErformanceInfoUI Telemetry;
    FPSMeasurmentTableUI FrameRates;

    ScenarioUI Scenario;
    CharactersPanel Characters;

    ReplayPanel Replay;
    PosePanel Poses;
    RacePanel Race;

    UI::Diagnostics::MemoryView Memory;
    UI::Developer_Menu::MemoryToolsView HoldMemory;
    SystemInfoUI Machine;
};

/// Menus that are only shown through Grid::UI, and are destroyed with its objects.
struct Menus {
    // Needs a living Grid::UI with an object named _uiRoot below it, because the result of the
    // search is used without a check. The tools can therefore only be created once the interface
    // stands.
    Menus() {
        // The casts give the list one element type, as the menus are of different classes. Only
        // their scene objects are kept, since that is what the destructor has to remove.
        for (Menu* menu :
             {static_cast<Menu*>(&FileSaveMenu::Get()), static_cast<Menu*>(&PanelMenu::Create<FileSelectorMenu>()),
              static_cast<Menu*>(&PanelMenu::Create<FileLoadMenu>()),
              static_cast<Menu*>(&PanelMenu::Create<ParseFileSelectorWindow>()),
              static_cast<Menu*>(&PanelMenu::Create<MatchInfoMenuUI>()),
              static_cast<Menu*>(&PanelMenu::Create<DeveloperMenuUI>())}) {
            Objects.emplace_back(&menu->Object());
        }
        engine::SceneObject& root = *Grid::UI->Object().FindBelow("_uiRoot");
        Objects.emplace_back(&engine::Template::Load("Developer/CourtView").Instantiate(&root));
        // The court view starts hidden, until something else activates it.
        Objects.back()->SetActive(false);
        Objects.emplace_back(&engine::Template::Load("Developer/CharactersPanelUI").Instantiate());
    }
    // A copy would destroy the same objects a second time.
    Menus(const Menus&) = delete;
    // Some of the objects may already be gone together with Grid::UI, so each reference is tested
    // before use.
    ~Menus() {
        for (const auto& object : Objects) {
            if (object) engine::Destroy(*object);
        }
    }

    std::vector<engine::Ref<engine::SceneObject>> Objects;
};

/// Owns the tools. As a component it is destroyed with the scenes, while everything that the tools look at still
/// exists.
class ToolBox : public engine::Component {
public:
    // The order counts at both ends: the menus exist before the panels are constructed, and the
    // panels are destroyed before the menus.
    AdjustmentSituationGizmoDisplayer Adjustment;
    Menus GridMenus;
    Panels Overlay;
};

// Separate from ToolBox so that the logs can be open without a developer account and outlast
// Close.
class LogBox : public engine::Component {
public:
    LogPanels Panels;
};

// The object is kept across loads before the component is added, so a box does not end with the
// scene that was active when it was made. The returned reference is owned by the scene object.
template <class Box> Box& CreateBox(std::string name) {
    engine::SceneObject& object = engine::Scenes::Active().Create(std::move(name));
    engine::Scenes::KeepAcrossLoads(object);
    return object.Add<Box>();
}

}  // namespace

// Closing comes first and for every account. A second login by a developer thus replaces the tools
// instead of doubling them, and a switch to an ordinary account removes them.
void DeveloperTools::FollowAccount() {
    Close();
    if (!Grid::PLC->IsDeveloper()) return;

    // An overlay that is already open, for instance through OpenOverlay, is left as it is and not
    // hidden.
    if (!engine::Engine::FindService<engine::Overlay>()) engine::Overlay::Open().SetHidden(true);
    // The log box may exist from OpenOverlay or an earlier login, and a second one would show the
    // same panels twice.
    if (!engine::Scenes::Find<LogBox>()) CreateBox<LogBox>("Logs");
    CreateBox<ToolBox>("DeveloperTools");
}

// Does nothing if no tools are open. The overlay and the log box remain.
void DeveloperTools::Close() {
    if (auto* tools = engine::Scenes::Find<ToolBox>()) engine::Destroy(tools->Object());
}

// Unlike FollowAccount, this does not look for an existing overlay or log box, so it belongs
// before the first login and is to be called once. A later login finds both and reuses them.
void DeveloperTools::OpenOverlay() {
    engine::Overlay::Open();
    CreateBox<LogBox>("Logs");
}
