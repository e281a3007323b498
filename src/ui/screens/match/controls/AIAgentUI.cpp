#include "ui/screens/match/controls/AIAgentUI.h"

#include "ai/learning/PluginAI.h"
#include "core/session/Grid.h"
#include "core/text/LocalizationManager.h"
#include "core/types/GameplayExtentions.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "services/analytics/AnalyticsHelper.h"
#include "ui/screens/quality/ViewFpsUI.h"

namespace {

const engine::LayoutClass<AIAgentUI> aiAgentUIClass{"AIAgentUI"};

bool IsAgentPlaying() {
    const Character* player = Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr;
    return player && player->CommanderType() == CommanderTypes::PluginAI;
}

}  // namespace

void AIAgentUI::OnDisable() {
    MatchActionButton::OnDisable();
    ViewFpsUI::MoveLeft();
}

void AIAgentUI::OnEnable() {
    UiComponent::OnEnable();
    ViewFpsUI::MoveRight();
    UpdateState();
    WhileEnabled += Character::CommanderSet_E.Connect([this](const CommanderSetEventArgs& change) {
        if (IsBottom(change.CourtSide)) UpdateState();
    });
}

void AIAgentUI::UpdateState() {
    const bool isOn = IsAgentPlaying();
    if (_buttonText) _buttonText->Set(LocalizationManager::Text(isOn ? "match.agent.on" : "match.agent.off"));
    _agent->Object().SetActive(isOn);
}

void AIAgentUI::OnAIButtonClick() {
    Character& player = *Grid::CHM->PlayerCharacter();
    const bool turnsOn = !IsAgentPlaying();

    Utilities::AnalyticsHelper::TurnAgent(turnsOn);
    player.SetCommander(turnsOn ? CommanderTypes::PluginAI : CommanderTypes::Human);
    player.PluginAI->IsLearningFromHuman = !turnsOn;
    OnClick.Raise();
}
