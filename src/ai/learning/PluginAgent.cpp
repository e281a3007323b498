/*
 * Owns one agent in the native library and passes it what happens in the match. Each frame first
 * updates the ball's direction and the power shot's state, then may close the last point, and then
 * goes to the learning or the acting part. Those parts can come back through Ask or Decide, which
 * turn the frame into bytes and the library's record into an answer. The end of a point is
 * recognised by the next preparation of a serve: the score is told, the library is reset and the
 * state of the point is cleared. Nearly all other methods pass the agent's id and their values
 * straight on.
 */
#include "ai/learning/PluginAgent.h"

#include <chrono>

#include "ai/learning/AgentFallbacks.h"
#include "ai/learning/AgentLibrary.h"
#include "ai/learning/AgentMarkers.h"
#include "core/session/Grid.h"
#include "core/util/IRecordPartSerializableExtentions.h"
#include "match/referee/Judge.h"

namespace {

/// So near to the net the ball's direction tells nothing, because it may be dropping from the tape.
constexpr float NetZone = 0.3f;

const AgentLibrary& Native() {
    return AgentLibrary::Get();
}

// The library packs two 32-bit numbers into one result, the first in the upper half:
// 0x0000000200000007 gives 2 and 7.
AI::KnowledgeSize Halves(std::uint64_t both) {
    return {static_cast<std::uint32_t>(both >> 32), static_cast<std::uint32_t>(both)};
}

}  // namespace

void PluginAgent::CreateAgent(bool isBottom, const std::string& iniFile, engine::ByteView knowledge) {
    // An agent that already exists is released first, so calling this again neither leaks it nor
    // leaves two.
    DestroyAgent();
    _agentId = Native().CreateAgent(isBottom ? "BottomPlayer" : "TopPlayer", iniFile.c_str());
    _isBottom = isBottom;
    // These three switches are not kept per agent. The agent that was created last sets them for
    // everyone who uses AgentFallbacks.
    AgentFallbacks::UseForcedServes = Native().GetAgentParameter(_agentId, "UseForcedServes");
    AgentFallbacks::UseForcedMoves = Native().GetAgentParameter(_agentId, "UseForcedMoves");
    AgentFallbacks::UseForcedShots = Native().GetAgentParameter(_agentId, "UseForcedShots");
    _resetOnPrevFrame = true;
    if (!knowledge.empty()) LoadKnowledge2(knowledge, {}, std::nullopt, std::nullopt);
}

void PluginAgent::DestroyAgent() {
    // The id becomes 0 as it is handed over, so a second call, such as the one from the
    // destructor, does nothing.
    if (_agentId != 0) Native().DestroyAgent(std::exchange(_agentId, 0));
}

// A match

void PluginAgent::MatchStart() {
    ResetVariables();
    Native().OnSessionStart(_agentId);
    // The first preparation of a serve in a match follows no point. With the flag already set,
    // ResetOnServe does not report a score for it.
    _resetOnPrevFrame = true;
}

void PluginAgent::MatchEnd() {
    TellScore();
    Native().OnSessionEnd(_agentId);
}

void PluginAgent::SetSeed(std::int32_t seed) {
    // A negative seed is allowed and wraps around: -1 becomes 4294967295.
    Native().SeedRandom(_agentId, static_cast<std::uint32_t>(seed));
}

void PluginAgent::OnNextFrame_Learning(const GameFrame& frame, std::int32_t frameNo, bool doLearning) {
    const AgentView view{frame, frameNo, _isBottom};
    UpdatePowerStateAndBallZ(view);
    // The ball's direction and the power state are updated before this check, so they stay current
    // while the ball is out. The reset and the learning wait for a frame in which it is in bounds.
    if (view.IsBallOutOfBounds()) return;

    ResetOnServe(view);
    _learning.OnNextFrame(view, doLearning);
}

std::optional<TennisAction> PluginAgent::OnNextFrame_Acting(const GameFrame& frame, std::int32_t frameNo) {
    const AgentView view{frame, frameNo, _isBottom};
    UpdatePowerStateAndBallZ(view);
    ResetOnServe(view);
    return _acting.OnNextFrame(view);
}

void PluginAgent::UpdatePowerStateAndBallZ(const AgentView& view) {
    const float ballZ = view.Frame.Ball.Position.z;
    // Near the net both values stay as they are. If z goes from 0.5 to 0.2 and then to -0.4, the
    // 0.2 is skipped and the direction comes from 0.5 and -0.4.
    if (std::abs(ballZ) > NetZone) _prevBallZ = std::exchange(_curBallZ, ballZ);
    _prevFramePowerState = std::exchange(_curFramePowerState, view.Own().PowerShotState);
}

/// Tells the agent how the last point has ended when the next one is being prepared.
void PluginAgent::ResetOnServe(const AgentView& view) {
    const bool isPreparation = view.Own().GameState == GameStates::ServePreparation ||
                               view.Opponent().GameState == GameStates::ServePreparation;
    // The flag lets only the first frame of a preparation through. It also stops a second reset
    // when the same frame comes once for learning and once for acting.
    const bool wasReset = std::exchange(_resetOnPrevFrame, isPreparation);
    if (!isPreparation || wasReset) return;

    // The score must go out before the reset, so that the library hears it while the point that it
    // belongs to is still open.
    TellScore();
    Native().Reset(_agentId);
    ResetVariables();
}

void PluginAgent::ResetVariables() {
    _learning.Reset();
    _acting.Reset();
    _prevFramePowerState = _curFramePowerState = PowerShotStates::Recharging;
    // Clearing the statistics here makes them cover a single point. The ball's last z values are
    // not cleared.
    _agentStats = {};
}

void PluginAgent::TellScore() const {
    const Score& score = Grid::JDG->Score();
    // For the bottom side the ball approaches while z falls: 3 and then 1 gives true there and
    // false for the top side. Two equal values give false for both.
    const bool isLastBallApproaching = _isBottom ? _prevBallZ > _curBallZ : _prevBallZ < _curBallZ;
    Native().OnScoreChanged(_agentId, score.BottomPlayerScore(), score.TopPlayerScore(), isLastBallApproaching);
}

TennisActionExt PluginAgent::Ask(const AgentView& view) {
    using namespace IRecordPartSerializableExtentions;
    if (StandIn) return StandIn(view, _mayChangeServe);

    // So that the record counts as no answer if the library writes nothing into it.
    TennisActionExt answer = TennisActionExt::NotFound();
    std::array<std::uint8_t, ACAgent::ActionSize> record;
    GetAsBytesToBuffer(answer, record);

    const engine::Bytes frame = GetAsBytes(view.Frame);
    // FrameNo counts the recorded frames, this one included, while the library is given an index
    // from 0: with 120 frames it gets 119.
    Native().GetAction(_agentId, frame.data(), frame.size(), record.data(), view.FrameNo - 1);
    GetFromBytes(answer, record);
    return answer;
}

TennisActionExt PluginAgent::Decide(const AgentView& view) {
    using namespace std::chrono;
    const auto start = steady_clock::now();
    const TennisActionExt decision = Ask(view);
    AgentMarkers::ShowPotentialActions(_agentId);
    const auto elapsed = duration_cast<milliseconds>(steady_clock::now() - start);

    char source[ACAgent::SourceSize] = "";
    Native().GetLastActionSource(_agentId, source);
    // The library is asked about its last action, so this must follow Ask before another question
    // is put to the same agent.
    _agentStats.OnAgentDecidedAction(elapsed.count(), source, Native().GetLastActionWeight(_agentId));
    return decision;
}

// Switches

void PluginAgent::SetLoggingState(bool state) {
    Native().SetLoggingState(_agentId, state);
}

void PluginAgent::SetAllowMoveOnServeMode(bool allow) {
    _mayChangeServe = allow;
    Native().SetAllowMoveOnServeMode(_agentId, allow);
}

void PluginAgent::EnableGraphAge(bool state) {
    Native().EnableGraphAge(_agentId, state);
}

void PluginAgent::EnableRL(bool state) {
    Native().EnableRL(_agentId, state);
}

void PluginAgent::EnableUpdateRLWeights(bool state) {
    Native().EnableUpdateRLWeights(_agentId, state);
}

void PluginAgent::EnableExplorationAI(bool state) {
    Native().EnableExplorationAI(_agentId, state);
}

bool PluginAgent::IsGraphAgeEnabled() const {
    return Native().IsGraphAgeEnabled(_agentId);
}

bool PluginAgent::IsRLEnabled() const {
    return Native().IsRLEnabled(_agentId);
}

bool PluginAgent::IsUpdateRLWeightsEnabled() const {
    return Native().IsUpdateRLWeightsEnabled(_agentId);
}

bool PluginAgent::IsExplorationAIEnabled() const {
    return Native().IsExplorationAIEnabled(_agentId);
}

// Knowledge and logs

bool PluginAgent::LoadKnowledge2(engine::ByteView primary, engine::ByteView secondary,
                                 std::optional<std::uint32_t> primaryCrc, std::optional<std::uint32_t> secondaryCrc) {
    // A checksum that is not given is passed as 0.
    return Native().LoadKnowledge2(_agentId, primary.data(), primary.size(), secondary.data(), secondary.size(),
                                   primaryCrc.value_or(0), secondaryCrc.value_or(0));
}

AI::KnowledgeData PluginAgent::GetKnowledge2() const {
    const AI::KnowledgeSize size = GetKnowledgeSize2();
    // Knowledge counts only if both parts have a size. The sizes are also needed first because the
    // library writes into buffers that are allocated here.
    if (size.Primary == 0 || size.Secondary == 0) return AI::KnowledgeData::Empty;

    engine::Bytes primary(size.Primary), secondary(size.Secondary);
    const AI::KnowledgeSize crcs = Halves(Native().SaveKnowledge2(_agentId, primary.data(), secondary.data()));
    // Two checksums of 0 mean that nothing was saved, so the buffers are thrown away.
    if (crcs == AI::KnowledgeSize::Zero) return AI::KnowledgeData::Empty;

    return {std::move(primary), std::move(secondary), crcs.Primary, crcs.Secondary};
}

AI::KnowledgeSize PluginAgent::GetKnowledgeSize2() const {
    return Halves(Native().GetKnowledgeSize2(_agentId));
}

AI::KnowledgeSize PluginAgent::GetKnowledgeActionsCount2() const {
    return Halves(Native().GetKnowledgeActionsCount2(_agentId));
}

AI::CleanupResult PluginAgent::CleanupKnowledge() {
    return AI::CleanupResult{Native().CleanupKnowledge(_agentId)};
}

std::uint32_t PluginAgent::GetGraphAge() const {
    return Native().GetGraphAge(_agentId);
}

engine::Bytes PluginAgent::GetRefLog() const {
    engine::Bytes log(Native().GetRefLogSize(_agentId));
    Native().SaveRefLog(_agentId, log.data());
    return log;
}

engine::Bytes PluginAgent::GetDmrLog() const {
    engine::Bytes log(Native().GetDmrLogSize(_agentId));
    Native().SaveDmrLog(_agentId, log.data());
    return log;
}

std::string PluginAgent::GetProfilerString() const {
    // The first call, without a buffer, only asks for the length. That length includes the closing
    // zero, which is removed after the second call has filled the text.
    std::string text(Native().GetProfilerString(_agentId, nullptr), '\0');
    if (text.empty()) return text;

    Native().GetProfilerString(_agentId, text.data());
    text.pop_back();
    return text;
}
