/*
 * Lets a developer choose who commands each of the two players, and load, save and display what
 * their agents know. In AISettingsUI the controls act directly on the character that Target
 * returns, while UpdateView copies a captured state back into them without notifying, so that
 * showing a value doesn't count as choosing it. CommonAISettingsUI sends its switches to both
 * agents. ShotCircleController instead changes one flag in a captured state and applies the whole
 * state.
 */
#include "devtools/menu/AISettingsUI.h"

#include <array>
#include <filesystem>

#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAI.h"
#include "core/session/Grid.h"
#include "core/session/SaveUtils.h"
#include "data/profile/PlayerData.h"
#include "devtools/gizmos/AdjustmentSituationGizmoDisplayer.h"
#include "devtools/menu/BothCharacters.h"
#include "devtools/settings/DevelopmentMenuSettings.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/indicators/GizmosController.h"
#include "ui/framework/views/UIController.h"

namespace {

// Compared with the index that the Graph control reports and also used to set it, so the order
// here must match the order of its options.
enum Graphs { NoGraph, AgeGraph, RLGraph };

// The position in this array is the index in the Commander control, both when a choice is read and
// when the present commander is shown.
constexpr std::array Commanders{CommanderTypes::Human, CommanderTypes::PluginAI, CommanderTypes::WallAI};

}  // namespace

AISettingsUI::AISettingsUI()
    : OverlayPanel("Agents", "Commanders and agents",
                   {&SwitchTarget, &Commander, &LearnAC, &Graph, &ActionPoints, &AdjustmentPoints, &KnowledgeFileStatus,
                    &Load, &Save}) {
    WhenClicked(SwitchTarget, [this] {
        _isBottomTargetCharacter = !_isBottomTargetCharacter;
        _notice.clear();
    });
    WhileAlive += Commander.Changed_E.Connect(this, &AISettingsUI::OnCommanderChosen);
    WhileAlive += LearnAC.Changed_E.Connect(this, &AISettingsUI::SetACLearn);
    WhileAlive += Graph.Changed_E.Connect([this](int graph) {
        if (!Target()) return;
        // Both calls are made for any choice, so picking one graph turns the other off, and
        // NoGraph turns off both.
        Target()->PluginAI->SetGraphAge(graph == AgeGraph);
        Target()->PluginAI->SetRL(graph == RLGraph);
    });
    WhileAlive += ActionPoints.Changed_E.Connect([this](bool isShown) {
        if (!Target()) return;
        Target()->GameBehaviour()->ShotCircle().SetDisplayShotCircle(isShown);
        GizmosController::Instance->DisplayActionPoints(isShown, Target()->CourtSide());
    });
    // Unlike the other controls this one isn't tied to the chosen player, so it needs no target
    // and stays usable without one.
    WhileAlive += AdjustmentPoints.Changed_E.Connect(
        [](bool isShown) { AdjustmentSituationGizmoDisplayer::SetIsDisplayAdsutmentPoints(isShown); });
    WhenClicked(Load, [this] { ShowFileSelector(); });
    WhenClicked(Save, [this] { ShowFileSave(); });
}

void AISettingsUI::OnShown() {
    _isBottomTargetCharacter = true;
    _notice.clear();
}

void AISettingsUI::Refresh() {
    SwitchTarget.Caption = _isBottomTargetCharacter ? "Apply To Bottom Player" : "Apply To Top Player";
    AdjustmentPoints.Set(AdjustmentSituationGizmoDisplayer::IsDisplayAdsutmentPoints(), /*notify*/ false);
    Character* character = Target();
    // Without a character these controls are disabled. Their handlers still check Target
    // themselves, as the character can be gone by the time they run.
    Commander.IsInteractable = LearnAC.IsInteractable = Graph.IsInteractable = character;
    ActionPoints.IsInteractable = Load.IsInteractable = Save.IsInteractable = character;
    ControlableExtentions::UpdateViewFromModel(*this);
}

void AISettingsUI::UpdateModel(const IModelState& state) {
    static_cast<const AISettingsState&>(state).Apply();
}

void AISettingsUI::UpdateView(const IModelState& state) {
    const auto& both = static_cast<const AISettingsState&>(state);
    const auto& settings = _isBottomTargetCharacter ? both.BottomPlayerSettings : both.TopPlayerSettings;
    // No settings for the chosen side leaves the controls as they were.
    if (!settings) return;

    const auto* commander = std::ranges::find(Commanders, settings->CommanderType);
    // A commander that isn't in the list is shown as -1, no choice, which OnCommanderChosen
    // ignores.
    Commander.Set(commander == Commanders.end() ? -1 : static_cast<int>(commander - Commanders.begin()), false);
    LearnAC.Set(settings->LearnAC, /*notify*/ false);
    // If both graphs are on, the age graph is the one shown.
    Graph.Set(settings->IsGraphAgeEnabled ? AgeGraph : settings->IsRLEnabled ? RLGraph : NoGraph, /*notify*/ false);
    ActionPoints.Set(settings->DisplayActionPoints, /*notify*/ false);
    // A notice hides the file status until it is cleared by switching the player, showing the
    // panel again or loading a file.
    KnowledgeFileStatus.Text = _notice.empty() ? settings->KnowledgeFileStatus.value_or("") : _notice;
}

std::unique_ptr<IModelState> AISettingsUI::GetModelState() const {
    return std::make_unique<AISettingsState>(AISettingsState::Capture());
}

// Looked up anew at each call and may be null, so callers test it first. Entry 0 is the bottom
// player, 1 the top one.
Character* AISettingsUI::Target() const {
    return BothCharacters()[_isBottomTargetCharacter ? 0 : 1];
}

/// Also stops the agent's learning when no human plays, because it learns only from one.
void AISettingsUI::OnCommanderChosen(int index) {
    if (!Target() || index < 0) return;

    const CommanderTypes type = Commanders.at(index);
    Target()->SetCommander(type);
    if (type != CommanderTypes::Human) Target()->PluginAI->IsLearningFromHuman = false;
}

void AISettingsUI::SetACLearn(bool isLearning) {
    if (!Target()) return;

    // The counterpart of OnCommanderChosen: turning learning on brings in a human commander, so
    // that there is someone to learn from. Turning it off leaves the commander as it is.
    Target()->PluginAI->IsLearningFromHuman = isLearning;
    if (isLearning && Target()->CommanderType() != CommanderTypes::Human) Target()->SetCommander(CommanderTypes::Human);
}

void AISettingsUI::ShowFileSelector() {
    auto* menu = dynamic_cast<FileSelectorMenu*>(Grid::UI->GetMenu(UIMenuTypes::FileSelector));
    // The cast gives null both for a missing menu and for one of another type.
    if (!menu) return;

    menu->Init(std::string(KnowledgeFolder), "ack", [this](const auto& choice) { OnFileSelectForLoad(choice); });
    menu->Show(true);
}

void AISettingsUI::ShowFileSave() {
    FileSaveMenu::Get().Init(
        "Knowledge", [this](const std::string& name, bool isLocal) { OnFileSelectForSave(name, isLocal); },
        /*exit*/ nullptr);
}

void AISettingsUI::OnFileSelectForSave(const std::string& name, bool isLocal) {
    // Set before the checks, so that it stands when a choice that isn't local returns early; a
    // completed save overwrites it below.
    _notice = "Not stored: knowledge is kept on this machine only";
    if (!isLocal || !Target()) return;

    const std::string path = std::string(KnowledgeFolder) + engine::Files::SafeName(name);
    // The ending is the one that ShowFileSelector asks for, so saved knowledge can be picked there
    // again. The decisions go to a second file of the same name, and an empty log writes none.
    SaveUtils::SaveBytes(path + ".ack", Target()->PluginAI->GetKnowledgeData().Primary);
    const engine::Bytes decisions = Target()->PluginAI->GetDmrLog();
    if (!decisions.empty()) SaveUtils::SaveBytes(path + ".dmr", decisions);
    _notice = "Stored as " + path.substr(KnowledgeFolder.size());
}

void AISettingsUI::OnFileSelectForLoad(const FileSelectorMenu::Choice& choice) {
    if (!Target()) return;

    _notice.clear();
    const std::string name = std::filesystem::path(choice.Path).filename();
    // A choice with a player's profile takes its knowledge from there through ACManager, with
    // learning requested for the bottom player only. The file name is set by hand on this path,
    // whereas LoadKnowledge receives it as an argument.
    if (choice.Player) {
        ACManager::SetData(*choice.Player, choice.WithPlayerParameters, /*isNeedLearning*/ _isBottomTargetCharacter,
                           *Target());
        Target()->PluginAI->FileName = name;
        return;
    }
    const engine::Bytes knowledge = SaveUtils::GetBytes(choice.Path, /*isUnderSaves*/ false);
    if (!Target()->PluginAI->LoadKnowledge({knowledge}, name, "local"))
        _notice = "This file holds no knowledge: " + name;
}

CommonAISettingsUI::CommonAISettingsUI() : OverlayPanel("Agents", "Both agents", {&Logging, &CoordGeneralizer}) {
    // The switches show the state of the player's own agent alone, and read as off when there is
    // no such character.
    const auto isOn = [](auto ask) {
        const Character* player = Grid::CHM->PlayerCharacter();
        return player && std::invoke(ask, *player->PluginAI);
    };
    const auto tellBoth = [](auto tell, bool state) {
        for (Character* character : BothCharacters()) {
            if (character) std::invoke(tell, *character->PluginAI, state);
        }
    };
    // The helpers are captured by value because these callbacks outlive the constructor's local
    // variables.
    Bind(
        Logging, [=] { return isOn(&PluginAI::IsLoggingEnable); },
        [=](bool state) { tellBoth(&PluginAI::EnableLogging, state); });
    Bind(
        CoordGeneralizer, [=] { return isOn(&PluginAI::IsCoordGeneralization); },
        [=](bool state) { tellBoth(&PluginAI::EnableCoordGeneralizer, state); });
}

ShotCircleController::ShotCircleController() : OverlayPanel("Match", "Shot circles", {&Bottom, &Top}) {
    // The member pointer names the flag that a toggle stands for. The state is captured afresh at
    // each change, so applying it keeps the other player's present setting.
    const auto write = [this](engine::overlay::Toggle& toggle, bool ShotCircleControllerState::*isUsed) {
        WhileAlive += toggle.Changed_E.Connect([this, isUsed](bool isOn) {
            auto state = ShotCircleControllerState::Capture();
            state.*isUsed = isOn;
            UpdateModel(state);
        });
    };
    write(Bottom, &ShotCircleControllerState::IsBottomCharacterUseShotCircle);
    write(Top, &ShotCircleControllerState::IsTopCharacterUseShotCircle);
}

void ShotCircleController::UpdateModel(const IModelState& state) {
    // The cast is unchecked: the state must be of the type that GetModelState creates.
    static_cast<const ShotCircleControllerState&>(state).Apply();
}

void ShotCircleController::UpdateView(const IModelState& state) {
    const auto& used = static_cast<const ShotCircleControllerState&>(state);
    Bottom.Set(used.IsBottomCharacterUseShotCircle, /*notify*/ false);
    Top.Set(used.IsTopCharacterUseShotCircle, /*notify*/ false);
}

std::unique_ptr<IModelState> ShotCircleController::GetModelState() const {
    return std::make_unique<ShotCircleControllerState>(ShotCircleControllerState::Capture());
}
