#include "ai/learning/PluginAI.h"

#include <cmath>

#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAgent.h"
#include "backend/files/FileZip.h"
#include "core/diagnostics/BackendLog.h"
#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "core/util/Range.h"
#include "data/profile/PlayerData.h"
#include "engine/math/Math.h"
#include "engine/math/Random.h"
#include "engine/scene/Clock.h"
#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/CharacterAutoAjustment.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/Ball.h"
#include "match/physics/BallMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "presentation/club/EnviromentController.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/ActionReplayExecutionController.h"

namespace {

/// No real knowledge is as large. A file that unpacks to more was made to do harm.
constexpr std::size_t MaxKnowledgePartSize = 1 << 20;

/// A target outside the court is moved this far inside its lines.
constexpr float OutsideTargetMargin = -1;

/// Whoever answers a stroke of the best moment is late, and so is whoever only just reaches a person's good stroke or
/// is out of breath. The answer is weak, shorter and nearer to the middle, and the run back begins after so many
/// seconds: so the next stroke can win the point.
constexpr float HurriedShareOfWidth = 0.5f, HurriedShareOfDepth = 0.85f, HurriedRecoveryDelay = 0.7f;

/// Such answers may be errors: this share of them is aimed at a corner, where most fly out. Aimed at the net, those
/// that are in would win the point, just when the player has been called to attack.
constexpr float HurriedIntoCorner = 0.4f;
constexpr glm::vec2 Corner{4, 11.8f};

/// A person's well timed stroke leaves little time to aim: so many answers lose their perfect timing, and none flies
/// farther beside the middle. Whoever times well and has run back is seldom passed. The best are hardly impressed.
constexpr float PressedAnswersWithoutTiming = 0.7f, PressedWidth = 2.6f, UsualWidth = 4;

/// A person's weak stroke, mistimed or out of breath, leaves time to attack: the answer is perfectly timed, and flies
/// at least so far beside the middle.
constexpr float AttackWidth = 2.8f;

/// Whoever leads a person by so many points grows careless: they attack nothing, and feel pressure from every stroke.
/// Whoever is so far behind fights, and feels none.
constexpr int CarelessLead = 4, FightingLead = -2;

/// The share of the way to the middle that the first steps after a stroke cover.
constexpr float FirstSteps = 0.8f, HurriedFirstSteps = 0.5f;

/// Whoever has seen a person's drop shot is on guard for the rest of the match: they run back at once, and not as far
/// from the net as before.
constexpr float GuardDepth = 9;

/// From so many strokes on an agent loses its patience with a person, and all its answers are hurried. The best never
/// do.
constexpr int LongRally = 12;

/// Up to the first level of skills an agent feels pressure most, from the second on none. The rating doesn't tell how
/// well somebody plays today.
constexpr float ImpressedLevel = 4, UnimpressedLevel = 35;

/// Up to the first rating an agent has the longest artificial delay, from the second on none.
constexpr float SlowestRating = 500, PromptestRating = 1800;

bool IsOfPerson(const HitBallEventArgs& hit) {
    const auto& striker = hit.HitInfo.Character;
    return striker && striker->CommanderType() == CommanderTypes::Human;
}

}  // namespace

PluginAI::PluginAI() = default;
PluginAI::~PluginAI() = default;

void PluginAI::OnEnable() {
    WhileEnabled += Judge::MatchStart_E.Connect(this, &PluginAI::OnMatchStart);
    WhileEnabled += Judge::MatchEnd_E.Connect(this, &PluginAI::OnMatchEnd, MatchListenerOrder::Agents);
    WhileEnabled += CharacterGameBehaviour::GameStateUpdate_E.Connect(this, &PluginAI::OnGameStateUpdate);
    WhileEnabled += CharacterGameBehaviour::HitBall_E.Connect(this, &PluginAI::OnHitBall);
    WhileEnabled += ActionReplayExecutionController::MiddleFixedUpdate.Connect(this, &PluginAI::ActionExecution);
}

void PluginAI::OnStart() {
    AIAgent::OnStart();
    if (_isInited) Bridge();
}

PluginAgent& PluginAI::Bridge() {
    if (!_agent) CreateAgent();
    return *_agent;
}

void PluginAI::CreateAgent() {
    _agent = std::make_unique<PluginAgent>();
    const std::string& iniFile = Grid::ACM().IniFile();
    if (iniFile.empty()) {
        BackendLog::Send(LogEvent::AIProfile, "ERROR", "The agents' configuration is empty");
        Grid::BugReporter->SendAutoReport("Agent initialization failed");
        throw engine::Exception("Agent initialization failed");
    }
    _agent->CreateAgent(IsBottom(_character->CourtSide()), iniFile, InitialtKnowledge);
    _agent->SetLoggingState(_isLoggingEnable);
}

bool PluginAI::HasAgent() const {
    return _agent && _agent->Id() != 0;
}

void PluginAI::SetCommanderActivity() {
    engine::Runner::StopAll(*this);
}

/// Drops what was decided before: it is of no use when the agent takes over again.
void PluginAI::SetActing(bool isActing) {
    if (std::exchange(_isActing, isActing) == isActing) return;

    _actionToExecute.reset();
    _firstSteps.reset();
    DropDelayedRecovery();
    if (_agent) _agent->ForgetDecisions();
}

void PluginAI::SetSeed(std::int32_t seed) {
    Bridge().SetSeed(seed);
}

// The match

void PluginAI::OnMatchStart(const MatchStartEventArgs&) {
    if (!_isInited) return;

    _isOnGuard = false;
    SetFlags(AIFlags::GraphAge);
    _agent->MatchStart();
    _startKnowledgeActionsCount = CurrentActionsCount();
}

void PluginAI::OnMatchEnd() {
    if (!_agent) return;

    _agent->MatchEnd();
    _endKnowledgeActionsCount = CurrentActionsCount();
}

void PluginAI::OnGameStateUpdate(const GameStateUpdateEventArgs& update) {
    if (!_isInited || update.CourtSide != _character->CourtSide()) return;

    if (update.OldGameState == GameStates::RecoveryMovement) DropDelayedRecovery();

    if (update.NewGameState != GameStates::NotInGame) return;

    // An action from the last step of the point would replace the walk back, and the referee waits for the end of that
    // walk.
    _actionToExecute.reset();
    _firstSteps.reset();
    _isHurried = _wasHurried = _mayBeHurried = _isPressed = _mayAttack = _isStrokeOfPerson = false;
}

void PluginAI::OnHitBall(const HitBallEventArgs& hit) {
    const bool isOwn = hit.ShotFromSide == _character->CourtSide();
    _wasHurried = isOwn && _isHurried;
    if (isOwn) _ownStrike = engine::Time().Steps();
    _isHurried = !isOwn && hit.ShotPoint && hit.ShotPoint->IsBestMoment;
    const TimingState timing = hit.HitInfo.ShotTiming;
    const bool isOfPerson = !isOwn && IsOfPerson(hit);
    const bool isTired = hit.HitInfo.IsTired && timing != TimingState::Perfect;
    const bool isWeak = (IsMistimed(timing) && !hit.HitInfo.IsCharged) || isTired;
    _isStrokeOfPerson = isOfPerson && !hit.IsServeHit;
    const bool isCareless = Lead() >= CarelessLead, isFighting = Lead() <= FightingLead;
    const bool isWellTimed = IsWellTimed(timing) || timing == TimingState::PerfectServeSwipe;
    _mayAttack = _isStrokeOfPerson && isWeak && !isCareless;
    _mayBeHurried = _isStrokeOfPerson && !isWeak && !isFighting;
    _isPressed = isOfPerson && ((isWellTimed && !hit.HitInfo.IsTired) || isCareless) && !isFighting;
    _isOnGuard |= !isOwn && CharacterAutoAjustment::IsDropShotOfPerson(hit);
    if (isOwn && _isActing && (_isOnGuard || !hit.IsServeHit) && !IsNeedToDelayRecovery()) SetOff();
}

/// Nobody stands and waits where the stroke was played: the first steps back come at once, and the agent's own choice
/// replaces them later.
void PluginAI::SetOff() {
    const bool isBottom = IsBottom(_character->CourtSide());
    const glm::vec3 center = Grid::ENV->CourtAreas().CourtCenterPoint->Position();
    glm::vec3 place = center + glm::vec3(0, 0, isBottom ? -GuardDepth : GuardDepth);
    if (!_isOnGuard) {
        place = _character->RootTransform().Position();
        place.x = engine::Lerp(place.x, center.x, _wasHurried ? HurriedFirstSteps : FirstSteps);
    }
    _firstSteps =
        TennisAction(Grid::GMR->CurrentFrameNumber(), ActionsType::SetMovePoint, isBottom, place, ShotTypes::None,
                     /*power*/ 0, /*precision*/ 0, /*isFastMotion*/ _isOnGuard, TimingState::None);
}

void PluginAI::OnStep() {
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
    if (!frame || !behaviour.IsAgentCanActing()) return;

    const std::optional<TennisAction> action = _agent->OnNextFrame_Acting(*frame, Grid::GMR->CurrentFrameNumber());
    if (!action) return;

    _actionToExecute = action;
    _isHurried |= (_mayBeHurried && IsStretchedOrBreathless()) || (_isStrokeOfPerson && HasLostPatience());
    if (action->ActionType == ActionsType::SetHitPoint) SuitLastStroke(*_actionToExecute);
    _actionToExecute->Position += Grid::ENV->CourtAreas().CourtCenterPoint->Position();

    const bool isRecovery =
        action->ActionType == ActionsType::SetMovePoint && behaviour.GameState() == GameStates::RecoveryMovement;
    // On guard only the way to the net is still the agent's own choice.
    const bool isToNet = std::abs(action->Position.z) < GuardDepth;
    if (isRecovery && _isOnGuard && !isToNet) return _actionToExecute.reset();

    if (isRecovery && (_wasHurried || IsNeedToDelayRecovery())) {
        _delayedRecoveryAction = std::exchange(_actionToExecute, std::nullopt);
        const float waited = static_cast<float>(engine::Time().Steps() - _ownStrike) * engine::Clock::Step;
        _recoveryDelayTimer = _lastRecoveryDelay =
            _wasHurried ? engine::Max(HurriedRecoveryDelay - waited, 0) : DrawRecoveryDelay();
    }
}

bool PluginAI::IsStretchedOrBreathless() const {
    const Ball* ball = Grid::BM->BallComponent();
    const auto plan = ball ? ball->AdjustmentParameters : nullptr;
    return (plan && plan->TimeSpanType == AdjustmentTimeSpanTypes::Barely) ||
           _character->GameBehaviour()->StaminaController().IsSpent();
}

bool PluginAI::HasLostPatience() const {
    const ServeStatisticsData* rally = Grid::JDG->MatchStatistics()->CurrentServeStatistics();
    return rally && rally->ServeBallHitCount >= LongRally && SkillLevel() < UnimpressedLevel;
}

float PluginAI::SkillLevel() const {
    return static_cast<float>(_character->PlayerData()->PlayerCharacterParams.FinalMasteryLevel);
}

void PluginAI::SuitLastStroke(TennisAction& answer) const {
    float &x = answer.Position.x, &z = answer.Position.z;
    if (_isHurried) {
        answer.ShotTiming = TimingState::Late;
        x *= HurriedShareOfWidth;
        z *= HurriedShareOfDepth;
        if (engine::Random::Shared.Value() < HurriedIntoCorner) {
            x = engine::Sign(x) * Corner.x;
            z = engine::Sign(z) * Corner.y;
        }
    } else if (_mayAttack) {
        answer.ShotTiming = TimingState::Perfect;
        x = engine::Sign(x) * engine::Max(std::abs(x), AttackWidth);
    } else if (_isPressed) {
        const float pressure = Range::GetRangeRelativeValue(SkillLevel(), ImpressedLevel, UnimpressedLevel, 1, 0);
        const bool isRushed = engine::Random::Shared.Value() < pressure * PressedAnswersWithoutTiming;
        if (isRushed && answer.ShotTiming == TimingState::Perfect) answer.ShotTiming = TimingState::None;
        const float width = engine::Lerp(UsualWidth, PressedWidth, pressure);
        x = std::clamp(x, -width, width);
    }
}

void PluginAI::ActionExecution() {
    if (!_isActing) return;

    if (_firstSteps) Execute(*std::exchange(_firstSteps, std::nullopt));
    if (_actionToExecute) Execute(*std::exchange(_actionToExecute, std::nullopt));
    if (!_delayedRecoveryAction) return;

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
        action.Position = command.Position;

        // The character keeps out of the zone at the net. The recording must have the place to which it really goes.
        command.Position = _character->Motion()->CorrectPointWithNetBuffer(command.Position, /*additionalShift*/ 0);
        SetMovePointCommand_E.Raise(command);
    } else if (action.ActionType == ActionsType::SetHitPoint && !court.Contains(action.Position)) {
        action.Position = court.ClampPositionToAreaBox(action.Position, OutsideTargetMargin);
    }
    _character->ExecuteAction(action);
}

// The artificial delay

bool PluginAI::IsNeedToDelayRecovery() const {
    const std::optional<Data::PlayerAgent>& agent = _character->PlayerData()->Agent;
    return ForceRecoveryDelay || (agent && agent->AcVersion < FirstVersionWithOwnDelay);
}

float PluginAI::DrawRecoveryDelay() const {
    if (ForceRecoveryDelay) return CustomRecoveryDelay;

    const auto rating = static_cast<float>(_character->PlayerData()->EloRating);
    const float longest = rating == 0 ? 0
                                      : Range::GetRangeRelativeValue(rating, SlowestRating, PromptestRating,
                                                                     MaxArtificialRecoveryDelay, 0);
    return engine::Random::Shared.Range(0.f, longest);
}

void PluginAI::DropDelayedRecovery() {
    _delayedRecoveryAction.reset();
    _recoveryDelayTimer = 0;
}

// Knowledge

bool PluginAI::LoadKnowledge(const AI::KnowledgeData& data, std::string fileName, std::string fileParent) try {
    const engine::Bytes primary = FileZip::Decompress(data.Primary, MaxKnowledgePartSize);
    const engine::Bytes secondary = FileZip::Decompress(data.Secondary, MaxKnowledgePartSize);
    FileName = std::move(fileName);
    FileParent = std::move(fileParent);
    return Bridge().LoadKnowledge2(primary, secondary, data.PrimaryCrc, data.SecondaryCrc);
} catch (const std::exception&) {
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
    if (IsLearningFromHuman) return _isActing ? "Acting&Learning" : "Learning";
    return _isActing ? "Acting" : "none";
}

float PluginAI::LastLearningRecoveryDelay() const {
    return _agent ? _agent->LastLearningRecoveryDelay() : 0;
}

float PluginAI::LastActingRecoveryDelay() const {
    return _agent ? _agent->LastActingRecoveryDelay() : 0;
}
