/*
 * Connects a character in the match to its learning agent. In each step OnStep shows the agent the
 * last recorded frame, and if the agent is in charge and not learning, Act asks it for an action.
 * That action waits in one of two slots, for immediate actions and for delayed walks back, until
 * ActionExecution empties them in the middle of a step. Events of the match open and close the
 * agent's session and drop actions that a new game state has made useless. Loading knowledge and
 * setting switches create the agent through Bridge, while the queries leave a missing agent
 * missing and give an empty or zero answer.
 */
#include "ai/learning/PluginAI.h"

#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAgent.h"
#include "backend/files/FileZip.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/Range.h"
#include "data/profile/PlayerData.h"
#include "engine/math/Random.h"
#include "engine/scene/Clock.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/ActionReplayExecutionController.h"

namespace {

/// No real knowledge is as large. A file that unpacks to more was made to do harm.
constexpr std::size_t MaxKnowledgePartSize = 1 << 20;

/// A target outside the court is moved this far inside its lines.
constexpr float OutsideTargetMargin = -1;

/// Up to the first rating an agent has the longest artificial delay, from the second on none.
constexpr float SlowestRating = 500, PromptestRating = 1800;

}  // namespace

PluginAI::PluginAI() = default;
PluginAI::~PluginAI() = default;

void PluginAI::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect(this, &PluginAI::OnMatchStart);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &PluginAI::OnMatchEnd, MatchListenerOrder::Agents);
    WhileEnabled += CharacterGameBehaviour::GameStateUpdate_E.Connect(this, &PluginAI::OnGameStateUpdate);
    WhileEnabled += ActionReplayExecutionController::MiddleFixedUpdate.Connect(this, &PluginAI::ActionExecution);
}

void PluginAI::OnStart() {
    AIAgent::OnStart();
    // Creating the agent needs the character's side of the court, so before initialisation this is
    // left to a later call of Bridge.
    if (_isInited) Bridge();
}

PluginAgent& PluginAI::Bridge() {
    if (!_agent) CreateAgent();
    return *_agent;
}

void PluginAI::CreateAgent() {
    _agent = std::make_unique<PluginAgent>();
    // The configuration is checked after the bridge object exists. If it is empty, the exception
    // leaves a bridge whose id is still 0.
    const std::string& iniFile = Grid::ACM().IniFile();
    if (iniFile.empty()) {
        BackendLog::Send(LogEvent::AIProfile, "ERROR", "The agents' configuration is empty");
        Grid::BugReporter->SendAutoReport("Agent initialization failed");
        throw engine::Exception("Agent initialization failed");
    }
    _agent->CreateAgent(IsBottom(_character->CourtSide()), iniFile, InitialtKnowledge);
    // EnableLogging may have been called before there was an agent. The stored choice reaches the
    // library here.
    _agent->SetLoggingState(_isLoggingEnable);
}

bool PluginAI::HasAgent() const {
    // The pointer alone is not enough: a creation that failed leaves a bridge with id 0, which has
    // no texts to give.
    return _agent && _agent->Id() != 0;
}

void PluginAI::SetCommanderActivity() {
    engine::Runner::StopAll(*this);
}

/// Drops what was decided before: it is of no use when the agent takes over again.
void PluginAI::SetActing(bool isActing) {
    // Setting the same value again must not lose a decision that is waiting, so only a real change
    // gets past this line.
    if (std::exchange(_isActing, isActing) == isActing) return;

    _actionToExecute.reset();
    DropDelayedRecovery();
    if (_agent) _agent->ForgetDecisions();
}

void PluginAI::SetSeed(std::int32_t seed) {
    Bridge().SetSeed(seed);
}

// The match

void PluginAI::OnMatchStart(const MatchStartEventArgs&) {
    if (!_isInited) return;

    // This comes before the session starts and also turns off the other three switches, whatever a
    // previous match had set.
    SetFlags(AIFlags::GraphAge);
    _agent->MatchStart();
    _startKnowledgeActionsCount = CurrentActionsCount();
}

void PluginAI::OnMatchEnd() {
    if (!_agent) return;

    _agent->MatchEnd();
    // Counted after the session has ended, as the start count is taken after it has begun, so the
    // two enclose the whole match.
    _endKnowledgeActionsCount = CurrentActionsCount();
}

void PluginAI::OnGameStateUpdate(const GameStateUpdateEventArgs& update) {
    // The event is shared by both sides, so changes of the opponent's state arrive here too and
    // must not touch this agent's actions.
    if (!_isInited || update.CourtSide != _character->CourtSide()) return;

    // A walk back that is still waiting belongs to the state that has just been left. Carried out
    // later, it would pull the character away from its next task.
    if (update.OldGameState == GameStates::RecoveryMovement) DropDelayedRecovery();

    // An action from the last step of the point would replace the walk back, and the referee waits for the end of that
    // walk.
    if (update.NewGameState == GameStates::NotInGame) _actionToExecute.reset();
}

void PluginAI::OnStep() {
    // Learning wins over acting: with both on, the frame is watched and learned from, but Act is
    // not called. With only acting on, the frame is still watched, with learning off, so that the
    // agent can follow the point.
    if ((!IsLearningFromHuman && !_isActing) || !Grid::GMR->IsRecording()) return;

    Watch(/*doLearning*/ IsLearningFromHuman);
    if (!IsLearningFromHuman) Act();
}

/// The agent needs a frame before this one to see which commands are new.
void PluginAI::Watch(bool doLearning) {
    if (!Grid::GMR->GetBeforeLastRecordedFrame()) return;

    _agent->OnNextFrame_Learning(*Grid::GMR->GetLastRecordedFrame(), Grid::GMR->CurrentFrameNumber(), doLearning);
}

void PluginAI::Act() {
    const CharacterGameBehaviour& behaviour = *_character->GameBehaviour();
    const GameFrame* frame = Grid::GMR->GetLastRecordedFrame();
    // While the character may not act the agent is not asked at all, although Watch has already
    // shown it the frame.
    if (!frame || !behaviour.IsAgentCanActing()) return;

    const std::optional<TennisAction> action = _agent->OnNextFrame_Acting(*frame, Grid::GMR->CurrentFrameNumber());
    if (!action) return;

    _actionToExecute = action;
    // The agent answers relative to the centre of the court, but the slot holds world positions.
    // With the centre at (10, 0, 0), an answer of (1, 0, 2) becomes (11, 0, 2). This must be done
    // once only, before the action goes into either slot.
    _actionToExecute->Position += Grid::ENV->CourtAreas().CourtCenterPoint->Position();

    const bool isRecovery =
        action->ActionType == ActionsType::SetMovePoint && behaviour.GameState() == GameStates::RecoveryMovement;
    if (isRecovery && IsNeedToDelayRecovery()) {
        // The exchange empties the immediate slot, or ActionExecution would start the walk without
        // the delay. A newer walk back replaces one that is still waiting and draws a new delay.
        _delayedRecoveryAction = std::exchange(_actionToExecute, std::nullopt);
        _recoveryDelayTimer = _lastRecoveryDelay = DrawRecoveryDelay();
    }
}

void PluginAI::ActionExecution() {
    if (!_isActing) return;

    // The slot is emptied before the action runs, so a decision is carried out once and not
    // repeated in the next step.
    if (_actionToExecute) Execute(*std::exchange(_actionToExecute, std::nullopt));
    if (!_delayedRecoveryAction) return;

    // The time is checked before it is reduced. With a step of 0.02 and a delay of 0.05, three
    // steps bring the timer to -0.01 and the fourth starts the walk. A delay of 0 starts it in the
    // first step.
    if (_recoveryDelayTimer > 0) {
        _recoveryDelayTimer -= engine::Clock::Step;
    } else {
        Execute(*std::exchange(_delayedRecoveryAction, std::nullopt));
    }
}

void PluginAI::Execute(TennisAction action) {
    const Area& court = *Grid::ENV->CourtAreas().FullCourtArea;
    if (action.ActionType == ActionsType::SetMovePoint) {
        SetMovePointCommandEventArgs command{action.Position, _character->CourtSide(), CommanderTypes::PluginAI,
                                             action.IsFastMotion};
        PrepareSetMovePointCommand_E.Raise(command);
        // Whatever the listeners of the first event did to the target is taken over here. The
        // correction at the net below goes only into the second event, not into the action that
        // the character receives.
        action.Position = command.Position;

        // The character keeps out of the zone at the net. The recording must have the place to which it really goes.
        command.Position = _character->Motion()->CorrectPointWithNetBuffer(command.Position, /*additionalShift*/ 0);
        SetMovePointCommand_E.Raise(command);
    } else if (action.ActionType == ActionsType::SetHitPoint && !court.Contains(action.Position)) {
        // Only hit points outside the court are moved. One that is inside stays exactly where the
        // agent put it, even if it is close to a line.
        action.Position = court.ClampPositionToAreaBox(action.Position, OutsideTargetMargin);
    }
    _character->ExecuteAction(action);
}

// The artificial delay

bool PluginAI::IsNeedToDelayRecovery() const {
    const std::optional<Data::PlayerAgent>& agent = _character->PlayerData()->Agent;
    // Version 67 gets the artificial delay and version 68 does not. A character whose profile has
    // no agent is delayed only when the developers force it.
    return ForceRecoveryDelay || (agent && agent->AcVersion < FirstVersionWithOwnDelay);
}

float PluginAI::DrawRecoveryDelay() const {
    if (ForceRecoveryDelay) return CustomRecoveryDelay;

    const auto rating = static_cast<float>(_character->PlayerData()->EloRating);
    // A rating of 0 is handled apart, because it would otherwise fall below the slowest rating and
    // get the longest delay. At 500 the limit is MaxArtificialRecoveryDelay, and from 1800 on it
    // is 0.
    const float longest = rating == 0 ? 0
                                      : Range::GetRangeRelativeValue(rating, SlowestRating, PromptestRating,
                                                                     MaxArtificialRecoveryDelay, 0);
    // The limit is only the upper end of the draw, so even an agent with a low rating sometimes
    // runs back almost at once.
    return engine::Random::Shared.Range(0.f, longest);
}

void PluginAI::DropDelayedRecovery() {
    _delayedRecoveryAction.reset();
    _recoveryDelayTimer = 0;
}

// Knowledge

bool PluginAI::LoadKnowledge(const AI::KnowledgeData& data, std::string fileName, std::string fileParent) try {
    // Both parts are unpacked before anything is changed, so a damaged part leaves the names and
    // the agent as they were. The size limit holds for each part separately.
    const engine::Bytes primary = FileZip::Decompress(data.Primary, MaxKnowledgePartSize);
    const engine::Bytes secondary = FileZip::Decompress(data.Secondary, MaxKnowledgePartSize);
    FileName = std::move(fileName);
    FileParent = std::move(fileParent);
    return Bridge().LoadKnowledge2(primary, secondary, data.PrimaryCrc, data.SecondaryCrc);
} catch (const std::exception&) {
    // This also catches the exception that Bridge throws when the agent cannot be created, so the
    // caller sees only false.
    return false;
}

AI::KnowledgeData PluginAI::GetKnowledgeData() {
    return Bridge().GetKnowledge2();
}

AI::CleanupResult PluginAI::CleanupKnowledge() {
    return Bridge().CleanupKnowledge();
}

AI::KnowledgeSize PluginAI::CurrentKnowledgeSize() const {
    return _agent ? _agent->GetKnowledgeSize2() : AI::KnowledgeSize::Zero;
}

AI::KnowledgeSize PluginAI::CurrentActionsCount() const {
    return _agent ? _agent->GetKnowledgeActionsCount2() : AI::KnowledgeSize::Zero;
}

std::int32_t PluginAI::GraphAgeLife() const {
    return _agent ? static_cast<std::int32_t>(_agent->GetGraphAge()) : 0;
}

bool PluginAI::IsSaveKnowledge() const {
    // Only the agent on the bottom side is saved, even if the profile has the flag and both sides
    // have agents.
    return HasFlag(ACManager::PlayerAgentFlags(), AIFlags::SaveKnowledge) && IsBottom(_character->CourtSide());
}

// Logs

AI::KnowledgeData PluginAI::CurrentRefLog() const {
    if (!_agent) return AI::KnowledgeData::Empty;

    const engine::Bytes log = _agent->GetRefLog();
    return {log, log};
}

engine::Bytes PluginAI::GetDmrLog() const {
    return _agent ? _agent->GetDmrLog() : engine::Bytes();
}

void PluginAI::EnableLogging(bool state) {
    _isLoggingEnable = state;
    if (_agent) _agent->SetLoggingState(state);
}

// Switches

void PluginAI::SetFlags(AIFlags flags) {
    // Every switch is set, not only those that are named: passing GraphAge alone turns the other
    // three off. The fallback for shots is not among the flags and keeps its value.
    SetGraphAge(HasFlag(flags, AIFlags::GraphAge));
    SetRL(HasFlag(flags, AIFlags::RL));
    SetRLWeightsUpdate(HasFlag(flags, AIFlags::UpdateRLWeights));
    SetExplorationLearning(HasFlag(flags, AIFlags::ExplorationAI));
}

bool PluginAI::GraphAge() const {
    return _agent && _agent->IsGraphAgeEnabled();
}

bool PluginAI::RL() const {
    return _agent && _agent->IsRLEnabled();
}

bool PluginAI::RLWeightsUpdate() const {
    return _agent && _agent->IsUpdateRLWeightsEnabled();
}

bool PluginAI::ExplorationLearning() const {
    return _agent && _agent->IsExplorationAIEnabled();
}

void PluginAI::SetGraphAge(bool state) {
    Bridge().EnableGraphAge(state);
}

void PluginAI::SetRL(bool state) {
    Bridge().EnableRL(state);
}

void PluginAI::SetRLWeightsUpdate(bool state) {
    Bridge().EnableUpdateRLWeights(state);
}

void PluginAI::SetExplorationLearning(bool state) {
    Bridge().EnableExplorationAI(state);
}

bool PluginAI::IsDynamicShotActionFallback() const {
    return _agent && _agent->IsDynamicShotActionFallback;
}

void PluginAI::SetDynamicShotActionFallback(bool state) {
    Bridge().IsDynamicShotActionFallback = state;
}

// Statistics

std::int64_t PluginAI::MaxDecisionMs() const {
    // The statistics start anew with every point, so this and the counts below fall back to 0 when
    // the next serve is prepared.
    return _agent ? _agent->Stats().MaxActingMsec : 0;
}

std::int64_t PluginAI::PositiveActions() const {
    return _agent ? _agent->Stats().PositiveActions : 0;
}

std::int64_t PluginAI::NegativeActions() const {
    return _agent ? _agent->Stats().NegativeActions : 0;
}

std::int64_t PluginAI::NeutralActions() const {
    return _agent ? _agent->Stats().NeutralActions : 0;
}

std::uint32_t PluginAI::TotalDecisionMakingPoints() const {
    return _agent ? _agent->Stats().ActingFrames : 0;
}

std::vector<std::uint32_t> PluginAI::DMPointsBySource() const {
    if (!_agent) return {};

    const auto& counts = _agent->Stats().DecisionsBySource;
    return {counts.begin(), counts.end()};
}

std::string PluginAI::GetProfilerString() const {
    return HasAgent() ? _agent->GetProfilerString() : "";
}

std::string PluginAI::GetAgentMessage() const {
    return HasAgent() ? _agent->GetAgentMessage() : "";
}

std::string_view PluginAI::state() const {
    // With both flags on the text names both, although OnStep then only learns.
    if (IsLearningFromHuman) return _isActing ? "Acting&Learning" : "Learning";
    return _isActing ? "Acting" : "none";
}

float PluginAI::LastLearningRecoveryDelay() const {
    return _agent ? _agent->LastLearningRecoveryDelay() : 0;
}

float PluginAI::LastActingRecoveryDelay() const {
    return _agent ? _agent->LastActingRecoveryDelay() : 0;
}
