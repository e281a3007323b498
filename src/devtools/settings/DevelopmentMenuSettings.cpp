#include "devtools/settings/DevelopmentMenuSettings.h"

#include "ai/learning/PluginAI.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/util/GameSerializer.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/indicators/GizmosController.h"

CharacterCommanderSettings CharacterCommanderSettings::Capture(Character& character) {
    const PluginAI& agent = *character.PluginAI;
    return {.CommanderType = character.CommanderType(),
            .LearnAC = agent.IsLearningFromHuman,
            .DisplayActionPoints = GizmosController::Instance->IsGeezmosDisplayedForPlayer(character.CourtSide()),
            .KnowledgeFileStatus = agent.FileName.empty() ? "Knowledge NOT loaded" : agent.FileName,
            .IsGraphAgeEnabled = agent.GraphAge(),
            .IsRLEnabled = agent.RL()};
}

void CharacterCommanderSettings::Apply(Character& character) const {
    character.SetCommander(CommanderType);
    character.PluginAI->IsLearningFromHuman = LearnAC;
    character.PluginAI->SetGraphAge(IsGraphAgeEnabled);
    character.PluginAI->SetRL(IsRLEnabled);
    character.GameBehaviour()->ShotCircle().SetDisplayShotCircle(DisplayActionPoints);
    GizmosController::Instance->DisplayActionPoints(DisplayActionPoints, character.CourtSide());
}

DevelopmentMenuSettings DevelopmentMenuSettings::Capture() {
    Character *bottom = Grid::CHM->PlayerCharacter(), *top = Grid::CHM->OpponentCharacter();
    if (!bottom || !top) return {};

    return {
        ::AISettingsState{CharacterCommanderSettings::Capture(*top), CharacterCommanderSettings::Capture(*bottom)},
        ::ShotCircleControllerState{bottom->GameBehaviour()->IsUseShotCircle, top->GameBehaviour()->IsUseShotCircle}};
}

void DevelopmentMenuSettings::Apply() const {
    Character *bottom = Grid::CHM->PlayerCharacter(), *top = Grid::CHM->OpponentCharacter();
    if (!bottom || !top) return;

    if (AISettingsState && AISettingsState->BottomPlayerSettings) AISettingsState->BottomPlayerSettings->Apply(*bottom);
    if (AISettingsState && AISettingsState->TopPlayerSettings) AISettingsState->TopPlayerSettings->Apply(*top);
    if (ShotCircleControllerState) {
        bottom->GameBehaviour()->IsUseShotCircle = ShotCircleControllerState->IsBottomCharacterUseShotCircle;
        top->GameBehaviour()->IsUseShotCircle = ShotCircleControllerState->IsTopCharacterUseShotCircle;
    }
}

void DevelopmentMenuSettings::SetDisplayActionPoints(bool isDisplayed) {
    if (!AISettingsState) return;

    for (auto* settings : {&AISettingsState->TopPlayerSettings, &AISettingsState->BottomPlayerSettings}) {
        if (*settings) (*settings)->DisplayActionPoints = isDisplayed;
    }
}

std::string DevelopmentMenuSettings::ToString() const {
    return GameSerializer::SerializeToXMLString(*this);
}

DevelopmentMenuSettings DevelopmentMenuSettings::Parse(std::string_view text) {
    try {
        return GameSerializer::DeserializeFromXMLString<DevelopmentMenuSettings>(text).value_or(
            DevelopmentMenuSettings{});
    } catch (const engine::Exception& failure) {
        Log::WriteFormat("The developer settings of the recording are ignored: {0}", failure.what());
        return {};
    }
}
