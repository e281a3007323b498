#include "devtools/log/DynamicGameLog.h"

#include <utility>

#include "ai/assistant/AssistantAI.h"
#include "core/session/Grid.h"
#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/input/gestures/Court.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/referee/Judge.h"
#include "match/referee/modes/GameplayDifficultyTunningController.h"
#include "match/referee/statistics/MatchHighlightController.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/quality/FPSCounter.h"
#include "presentation/quality/GraphicsController.h"

namespace {

std::string BallLog() {
    const Ball* ball = Grid::BM->BallComponent();
    return ball ? ball->GetLog() : "No Ball";
}

/// The text about the ways back; empty unless both characters are on the court.
std::string RecoveryLog() {
    const auto &bottom = Grid::JDG->BottomPlayer, &top = Grid::JDG->TopPlayer;
    if (!bottom || !top) return {};

    const auto& tuning = Grid::JDG->GameplayDifficultytunningController();
    return engine::Format(
        "Bottom Character\n{0}Is fault agent recovery: {1}\n\nTop Character\n{2}Is fault agent recovery: {3}",
        bottom->Motion()->GetRecoveryLog(), tuning.IsBottomCharacterFaultRecovery() ? "True" : "False",
        top->Motion()->GetRecoveryLog(), tuning.IsTopCharacterFaultRecovery() ? "True" : "False");
}

}  // namespace

DynamicGameLog::DynamicGameLog() : OverlayPanel("", "Match log", {&LogType, &AlwaysDisplay, &Text}) {
    Grid::DynamicLog = this;
    StaysOverGame = true;
    WhileAlive += LogType.Changed_E.Connect([this] { _nextUpdate = 0; });
    WhileAlive += Judge::MatchStart_E.Connect([this](const MatchStartEventArgs& start) {
        if (start.MatchInfo->Type == MatchTypes::Tutorial || !_isActive) return;
        FollowPoints(true);
        if (AlwaysDisplay.Value()) DisplayLogPanel(true);
    });
    WhileAlive += Judge::MatchEnd_E.Connect([this] {
        DisplayLogPanel(false);
        FollowPoints(false);
    });
}

DynamicGameLog::~DynamicGameLog() {
    Grid::DynamicLog = nullptr;
}

void DynamicGameLog::SetActive(bool isActive) {
    _isActive = isActive;
    if (Grid::JDG->IsMatchPlaying()) FollowPoints(isActive);
}

void DynamicGameLog::FollowPoints(bool state) {
    _points.Clear();
    if (!state) return;

    _points += Judge::NewServe_E.Connect([this] {
        if (!AlwaysDisplay.Value()) DisplayLogPanel(false);
    });
    _points += Judge::Goal_E.Connect([this] {
        if (!AlwaysDisplay.Value()) DisplayLogPanel(true);
    });
}

void DynamicGameLog::DisplayLogPanel(bool state) {
    if (state ? _isActive : !(_isActive && AlwaysDisplay.Value())) SetShown(state);
}

void DynamicGameLog::Refresh() {
    if (engine::Time().Real() < _nextUpdate) return;

    _nextUpdate = engine::Time().Real() + RefreshSeconds;
    Text.Text = GetCurrentLogTypeText();
}

std::string DynamicGameLog::GetCurrentLogTypeText() {
    const Judge& judge = *Grid::JDG;
    switch (static_cast<DynamicLogType>(LogType.Value())) {
        using enum DynamicLogType;
        case None: return {};
        case HighlightScore: return judge.MatchHighlightController().GetHighlightScoreLog(*judge.MatchStatistics());
        case WeakRecovery: return judge.GameplayDifficultytunningController().GetLog();
        case BallAndShotPoint:
            return BallLog() + (judge.BottomPlayer
                                    ? "\n\nShotCircle\n" + judge.BottomPlayer->GameBehaviour()->ShotCircle().GetLog()
                                    : "\n\nNo Shot Point");
        case PluginAI: {
            std::string text;
            if (judge.TopPlayer) text += "Top Character:\n" + judge.TopPlayer->PluginAI->GetAgentMessage();
            if (judge.BottomPlayer) text += "\n\nBottom Character;\n" + judge.BottomPlayer->PluginAI->GetAgentMessage();
            if (judge.IsAssistantEnabled() && judge.BottomPlayer)
                text += "\n\nAssistant:\n" + judge.BottomPlayer->AssistantAI()->GetLog();
            return text;
        }
        case SwipeInput:
            if (const TouchInfo* touch = Court::Instance ? Court::Instance->LastTouch() : nullptr)
                _lastTouchLog = touch->GetSwipeStateLog(Grid::GraphicsController->FPSCounter().FPS());
            return _lastTouchLog;
        case Recovery: return RecoveryLog();
    }
    throw engine::Exception("Usupported Log Type: " + std::to_string(LogType.Value()));
}

DynamicLogUI::DynamicLogUI() : OverlayPanel("Match", "Log of the match", {&IsActive}) {
    Bind(
        IsActive, [] { return Grid::DynamicLog && Grid::DynamicLog->IsActive(); },
        [](bool isActive) {
            if (Grid::DynamicLog) Grid::DynamicLog->SetActive(isActive);
        });
}

HotLogUI::HotLogUI() : OverlayPanel("", "Agents now", {&Output, &Text}) {
    _instance = this;
    StaysOverGame = true;
    WhileAlive += engine::Engine::At(engine::Phase::Contacts).Connect(this, &HotLogUI::OnStep);
    SetShown(_isEnabled);
}

HotLogUI::~HotLogUI() {
    _instance = nullptr;
}

void HotLogUI::SetEnabled(bool isEnabled) {
    _isEnabled = isEnabled;
    if (_instance) _instance->SetShown(isEnabled);
}

void HotLogUI::OnStep() {
    if (!IsShown()) return;

    const auto note = [](const engine::Ref<Character>& character, std::string& log) {
        if (character) log = engine::Format("{0}: {1}", character->CourtSide(), character->PluginAI->GetAgentMessage());
    };
    note(Grid::JDG->BottomPlayer, _bottomAgent);
    note(Grid::JDG->TopPlayer, _topAgent);
}

void HotLogUI::Refresh() {
    Text.Text = Output.Value() == 0 ? _topAgent + "\n" + _bottomAgent : Output.Value() == 1 ? BallLog() : RecoveryLog();
}
