/*
 * Copies the developers' switches between the running match and plain values that can be stored as
 * XML. Capture reads the two characters of Grid::CHM, their agents and the gizmos, and Apply
 * writes the values back to them. Parts that are missing are empty optionals, which Apply skips.
 * The top settings belong to OpponentCharacter and the bottom ones to PlayerCharacter.
 */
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
    // One flag drives two displays, the character's own shot circle and the gizmos of its court
    // side. Capture reads it back from the gizmos alone.
    character.GameBehaviour()->ShotCircle().SetDisplayShotCircle(DisplayActionPoints);
    GizmosController::Instance->DisplayActionPoints(DisplayActionPoints, character.CourtSide());
}

AISettingsState AISettingsState::Capture() {
    // Turns a null character into an empty optional, so one missing character does not prevent
    // capturing the other.
    const auto capture = [](Character* character) {
        return character ? std::optional(CharacterCommanderSettings::Capture(*character)) : std::nullopt;
    };
    AISettingsState state;
    state.TopPlayerSettings = capture(Grid::CHM->OpponentCharacter());
    state.BottomPlayerSettings = capture(Grid::CHM->PlayerCharacter());
    return state;
}

void AISettingsState::Apply() const {
    Character *bottom = Grid::CHM->PlayerCharacter(), *top = Grid::CHM->OpponentCharacter();
    if (bottom && BottomPlayerSettings) BottomPlayerSettings->Apply(*bottom);
    if (top && TopPlayerSettings) TopPlayerSettings->Apply(*top);
}

ShotCircleControllerState ShotCircleControllerState::Capture() {
    const Character *bottom = Grid::CHM->PlayerCharacter(), *top = Grid::CHM->OpponentCharacter();
    ShotCircleControllerState state;
    // A missing character gives false, just like one that does not use the circle, so this struct
    // alone cannot tell the two apart.
    state.IsBottomCharacterUseShotCircle = bottom && bottom->GameBehaviour()->IsUseShotCircle;
    state.IsTopCharacterUseShotCircle = top && top->GameBehaviour()->IsUseShotCircle;
    return state;
}

void ShotCircleControllerState::Apply() const {
    Character *bottom = Grid::CHM->PlayerCharacter(), *top = Grid::CHM->OpponentCharacter();
    if (bottom) bottom->GameBehaviour()->IsUseShotCircle = IsBottomCharacterUseShotCircle;
    if (top) top->GameBehaviour()->IsUseShotCircle = IsTopCharacterUseShotCircle;
}

DevelopmentMenuSettings DevelopmentMenuSettings::Capture() {
    // If either character is missing, both optionals stay empty, and a later Apply changes
    // nothing.
    if (!Grid::CHM->PlayerCharacter() || !Grid::CHM->OpponentCharacter()) return {};
    // The leading :: reaches the types, because inside this struct the same names mean its
    // members.
    return {::AISettingsState::Capture(), ::ShotCircleControllerState::Capture()};
}

void DevelopmentMenuSettings::Apply() const {
    if (AISettingsState) AISettingsState->Apply();
    if (ShotCircleControllerState) ShotCircleControllerState->Apply();
}

void DevelopmentMenuSettings::SetDisplayActionPoints(bool isDisplayed) {
    if (!AISettingsState) return;

    // Goes through pointers to the optionals, so the stored settings themselves change. The match
    // sees the new value only after Apply.
    for (auto* settings : {&AISettingsState->TopPlayerSettings, &AISettingsState->BottomPlayerSettings}) {
        if (*settings) (*settings)->DisplayActionPoints = isDisplayed;
    }
}

std::string DevelopmentMenuSettings::ToString() const {
    return GameSerializer::SerializeToXMLString(*this);
}

DevelopmentMenuSettings DevelopmentMenuSettings::Parse(std::string_view text) {
    // A result without a value becomes empty settings with no log entry, while an
    // engine::Exception is logged first. Other kinds of exception pass on to the caller.
    try {
        return GameSerializer::DeserializeFromXMLString<DevelopmentMenuSettings>(text).value_or(
            DevelopmentMenuSettings{});
    } catch (const engine::Exception& failure) {
        Log::WriteFormat("The developer settings of the recording are ignored: {0}", failure.what());
        return {};
    }
}
