#include "devtools/match/FreeHitsPanel.h"

#include "core/session/Grid.h"
#include "core/session/SaveUtils.h"
#include "data/profile/PlayerData.h"
#include "devtools/files/FileMenus.h"
#include "devtools/menu/EnumOptions.h"
#include "match/character/model/Character.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/modes/FreeHitsMatchModeController.h"

namespace {

FreeHitsMatchModeController& Practice() {
    return Grid::JDG->FreeHitsMatchController();
}

/// Leaves the opponent where they are: only the skills change.
void GiveOpponentThePlayersSkills() {
    Grid::JDG->DeveloperUpdateOpponentParams(Grid::JDG->BottomPlayer->PlayerData()->FinalSkills,
                                             Grid::JDG->TopPlayer->RootTransform().Position(),
                                             PlayerCourtSides::BottomPlayer);
}

}  // namespace

FreeHitsPanel::FreeHitsPanel()
    : OverlayPanel(
          "Match", "Free practice",
          {&Repeat, &IsPlayerPutBack, &Save, &Load, &Status, &Surface, &IsServed, &IsServedFromRight, &Server,
           &RunsToMarker, &RunsFast, &RunFreely, &EqualOpponent, &HasShotCircles, &PreviewShot, &Preview, &LastStrike}),
      Surface("Surface of a repeated shot", OptionsOf<SurfaceType>()),
      PreviewShot("Previewed shot", OptionsOf<ShotTypes>()) {
    const auto bind = [this]<class Enum>(engine::overlay::Dropdown& dropdown,
                                         Enum FreeHitsMatchModeController::*value) {
        Bind(
            dropdown, [value] { return static_cast<int>(Practice().*value); },
            [value](int index) { Practice().*value = static_cast<Enum>(index); });
    };
    const auto bindToggle = [this](engine::overlay::Toggle& toggle, bool FreeHitsMatchModeController::*value) {
        Bind(
            toggle, [value] { return Practice().*value; }, [value](bool isOn) { Practice().*value = isOn; });
    };
    bind(Surface, &FreeHitsMatchModeController::SurfaceType);
    bind(Server, &FreeHitsMatchModeController::ServingSide);
    bind(PreviewShot, &FreeHitsMatchModeController::ShotCirclePreviewShotType);
    bindToggle(IsServed, &FreeHitsMatchModeController::IsUseServeMode);
    bindToggle(IsServedFromRight, &FreeHitsMatchModeController::IsServeFromRight);
    bindToggle(RunsToMarker, &FreeHitsMatchModeController::UseRecoveryForBottomCharacter);
    bindToggle(RunsFast, &FreeHitsMatchModeController::IsAllwaysUseFastRecovery);
    Bind(
        HasShotCircles, [] { return Practice().UseShotCircleAndServeMiniGame(); },
        [](bool isOn) { Practice().SetShotCircleAndServeMinigame(isOn); });

    WhenClicked(Repeat, [this] { Practice().RepeatLastShot(IsPlayerPutBack.Value()); });
    WhenClicked(Save, [this] { ShowFileSave(); });
    WhenClicked(Load, [this] { ShowFileSelector(); });
    WhenClicked(RunFreely, [] { Practice().StartFreeMotion(); });
    WhenClicked(EqualOpponent, GiveOpponentThePlayersSkills);
    WhenClicked(Preview, [] { Practice().PreviewShotCircleForTopPlayer(); });
}

void FreeHitsPanel::Refresh() {
    const bool isPractising = Practice().RecoveryMarker() != nullptr;
    for (auto* button : {&Load, &RunFreely, &EqualOpponent, &Preview}) button->IsInteractable = isPractising;
    Repeat.IsInteractable = Save.IsInteractable = isPractising && Practice().HasLastShot();
    HasShotCircles.IsInteractable = isPractising;
    LastStrike.Text = Grid::BM->V2_PhysicsBallMotion.GetLastHitInfo();
}

void FreeHitsPanel::ShowFileSave() {
    FileSaveMenu::Get().Init(
        "Shot", [this](const std::string& name, bool isLocal) { Keep(name, isLocal); }, /*exit*/ nullptr);
}

void FreeHitsPanel::Keep(const std::string& name, bool isLocal) {
    Status.Text = "Not stored: shots are kept on this machine only";
    if (!isLocal) return;

    const std::string file = engine::Files::SafeName(name) + ".json";
    const bool isStored = Practice().SaveLastShotData(SaveUtils::SavesPath(std::string(ShotsFolder) + file));
    Status.Text = isStored ? "Stored as " + file : "The shot could not be stored";
}

void FreeHitsPanel::ShowFileSelector() {
    auto* menu = dynamic_cast<FileSelectorMenu*>(Grid::UI->GetMenu(UIMenuTypes::FileSelector));
    if (!menu) return;

    menu->Init(std::string(ShotsFolder), "json", [this](const FileSelectorMenu::Choice& choice) {
        const bool isLoaded = choice.Player == nullptr && Practice().LoadShotData(choice.Path);
        Status.Text = isLoaded ? "Loaded: play it again" : "This file holds no shot";
    });
    menu->Show(true);
}
