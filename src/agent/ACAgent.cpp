/*
 * Offers agents to a caller through plain functions that take numbers, pointers and sizes, with an
 * id in place of an object. CreateAgent puts an agent into a shared map and returns its id; the
 * other calls find it there until DestroyAgent erases it. Apart from these two, the functions run
 * their work through With, which turns failures into zero. Texts, logs and knowledge go into
 * buffers that the caller owns, so it asks for the size first where a function for it exists, and
 * lets the agent do nothing in between.
 */
#include "agent/ACAgent.h"

#include <algorithm>
#include <cstring>
#include <map>
#include <type_traits>

#include "agent/Agent.h"
#include "agent/KnowledgeFile.h"

namespace ACAgent {
namespace {

std::map<Id, Agent> agents;
Id lastId = 0;

/// The border of the library: returns zero for an unknown id, and for any exception.
template <class Work> auto With(Id id, Work work) noexcept {
    using Result = std::invoke_result_t<Work, Agent&>;
    // The type of the result follows from the work, so a failure yields 0, false or, for void,
    // nothing. What the work had changed before it threw stays changed.
    try {
        if (const auto found = agents.find(id); found != agents.end()) return work(found->second);
    } catch (...) {
    }
    return Result();
}

// A null pointer, or a size of zero or below, gives an empty view, so a negative size is not
// converted into a length.
ByteView Viewed(const std::uint8_t* bytes, std::int32_t size) {
    return bytes && size > 0 ? ByteView(bytes, size) : ByteView();
}

// Stricter than Viewed: a null pointer passes only with a size of 0, and a negative size fails.
bool IsBuffer(const std::uint8_t* bytes, std::int32_t size) {
    return size == 0 || (size > 0 && bytes);
}

// An expected value of 0 switches the check off.
bool HasChecksum(ByteView part, std::uint32_t expected) {
    return expected == 0 || expected == KnowledgeFile::Checksum(part);
}

// The primary value takes the upper 32 bits, so 2 and 3 give 0x200000003. The secondary one must
// fit into 32 bits, or it would run into the upper half.
std::uint64_t BothParts(std::uint64_t primary, std::uint64_t secondary) {
    return primary << 32 | secondary;
}

// The buffer needs one byte more than the text has, for the closing zero.
void CopyWithZero(const std::string& text, char* buffer) {
    if (buffer) std::memcpy(buffer, text.c_str(), text.size() + 1);
}

// Adds no closing zero, so the functions for the log sizes count the bytes of the text alone.
void CopyLog(const SessionLog& log, std::uint8_t* buffer) {
    if (buffer) std::ranges::copy(log.Text(), buffer);
}

}  // namespace

Id CreateAgent(const char* side, const char* configuration) try {
    if (!side || !configuration) return 0;

    const std::string_view name = side;
    if (name != "BottomPlayer" && name != "TopPlayer") return 0;

    // The counter moves only after the agent is in the map: if its making throws, the same number
    // is used for the next attempt. The first id is 1, which leaves 0 to mean failure, and the id
    // of a destroyed agent is not given out again.
    agents.try_emplace(lastId + 1, name == "BottomPlayer" ? Side::Bottom : Side::Top, Configuration(configuration));
    return ++lastId;
} catch (...) {
    return 0;
}

void DestroyAgent(Id id) {
    agents.erase(id);
}

// A zero can be the parameter's own value, but also stands for a null name, an unknown id or an
// exception.
std::int32_t GetAgentParameter(Id id, const char* name) {
    return With(id, [&](Agent& agent) { return name ? agent.Configuration.Get(name) : 0; });
}

void SeedRandom(Id id, std::uint32_t seed) {
    With(id, [&](Agent& agent) { agent.Seed(seed); });
}

void OnSessionStart(Id id) {
    With(id, [](Agent& agent) { agent.StartSession(); });
}

void OnSessionEnd(Id id) {
    With(id, [](Agent& agent) { agent.EndSession(); });
}

void Reset(Id id) {
    With(id, [](Agent& agent) { agent.ForgetPoint(); });
}

// The last argument has no name and no effect.
void OnScoreChanged(Id id, std::int32_t bottomPoints, std::int32_t topPoints, Bool) {
    With(id, [&](Agent& agent) { agent.HearScore(bottomPoints, topPoints); });
}

// Without a game name nothing is learnt, whereas a null frame or action still reaches the agent as
// an empty view.
void LearnAction(Id id, const std::uint8_t* frame, std::int32_t frameSize, const std::uint8_t* action,
                 std::int32_t actionSize, const char* gameName, std::int32_t frameIndex) {
    With(id, [&](Agent& agent) {
        if (gameName) agent.Learn(Viewed(frame, frameSize), Viewed(action, actionSize), gameName, frameIndex);
    });
}

void GetAction(Id id, const std::uint8_t* frame, std::int32_t frameSize, std::uint8_t* action,
               std::int32_t frameIndex) {
    With(id, [&](Agent& agent) {
        // With a null buffer the agent is not even asked. Otherwise the buffer must have room for
        // the whole answer.
        if (action) std::ranges::copy(agent.Answer(Viewed(frame, frameSize), frameIndex), action);
    });
}

void SetAllowMoveOnServeMode(Id id, Bool allow) {
    With(id, [&](Agent& agent) { agent.Switches.MayChangeServe = allow; });
}

std::uint32_t GetLastPoitentialActions(Id id, float* x, float* z, std::int32_t* weights) {
    return With(id, [&](Agent& agent) -> std::uint32_t {
        if (!x || !z || !weights || !agent.ShowsCandidates()) return 0;

        const std::vector<Agent::ShownCandidate>& shown = agent.LastDecision().Candidates;
        // Fills all MaxCandidates places, so each array must be that long. With two candidates
        // shown, the places from 2 on get default values, and nothing of an earlier call remains.
        for (std::size_t i = 0; i < MaxCandidates; ++i) {
            const Agent::ShownCandidate candidate = i < shown.size() ? shown[i] : Agent::ShownCandidate();
            x[i] = candidate.Target.X;
            z[i] = candidate.Target.Z;
            weights[i] = candidate.Share;
        }
        return shown.size();
    });
}

void GetLastActionSource(Id id, char* source) {
    With(id, [&](Agent& agent) { CopyWithZero(agent.LastDecision().Source, source); });
}

std::int32_t GetLastActionWeight(Id id) {
    return With(id, [](Agent& agent) { return agent.LastDecision().Weight; });
}

std::uint32_t GetProfilerString(Id id, char* text) {
    return With(id, [&](Agent& agent) -> std::uint32_t {
        const std::string profile = agent.Profile();
        CopyWithZero(profile, text);
        // Counts the closing zero, so a text of 3 characters gives 4. A call with a null buffer
        // just asks for this size.
        return profile.size() + 1;
    });
}

void EnableGraphAge(Id id, Bool state) {
    With(id, [&](Agent& agent) { agent.Switches.Preferences.Recent = state; });
}

Bool IsGraphAgeEnabled(Id id) {
    return With(id, [](Agent& agent) { return agent.Switches.Preferences.Recent; });
}

std::uint32_t GetGraphAge(Id id) {
    return With(id, [](Agent& agent) { return agent.Memory().Age; });
}

void EnableRL(Id id, Bool state) {
    With(id, [&](Agent& agent) { agent.Switches.Preferences.Successful = state; });
}

Bool IsRLEnabled(Id id) {
    return With(id, [](Agent& agent) { return agent.Switches.Preferences.Successful; });
}

void EnableUpdateRLWeights(Id id, Bool state) {
    With(id, [&](Agent& agent) { agent.Switches.UpdatesWeights = state; });
}

Bool IsUpdateRLWeightsEnabled(Id id) {
    return With(id, [](Agent& agent) { return agent.Switches.UpdatesWeights; });
}

void EnableExplorationAI(Id id, Bool state) {
    With(id, [&](Agent& agent) { agent.Switches.Explores = state; });
}

Bool IsExplorationAIEnabled(Id id) {
    return With(id, [](Agent& agent) { return agent.Switches.Explores; });
}

Bool LoadKnowledge2(Id id, const std::uint8_t* primary, std::int32_t primarySize, const std::uint8_t* secondary,
                    std::int32_t secondarySize, std::uint32_t primaryCrc, std::uint32_t secondaryCrc) {
    return With(id, [&](Agent& agent) {
        // All checks come before Replace, so a refused load leaves the agent's knowledge as it
        // was.
        if (!IsBuffer(primary, primarySize) || !IsBuffer(secondary, secondarySize)) return false;

        const ByteView whole = Viewed(primary, primarySize), spare = Viewed(secondary, secondarySize);
        if (!HasChecksum(whole, primaryCrc) || !HasChecksum(spare, secondaryCrc)) return false;
        // The secondary part only has to be readable; its contents are dropped, and the new memory
        // comes from the primary part alone.
        if (!spare.empty() && !KnowledgeFile::Read(spare)) return false;

        std::optional<Memory> memory = KnowledgeFile::Read(whole);
        if (memory) agent.Replace(std::move(*memory));
        return memory.has_value();
    });
}

// Both buffers must be large enough beforehand, for which GetKnowledgeSize2 gives the sizes. The
// upper half of the result is the checksum of the primary part and the lower half that of the
// secondary, as LoadKnowledge2 takes them in its last two arguments.
std::uint64_t SaveKnowledge2(Id id, std::uint8_t* primary, std::uint8_t* secondary) {
    return With(id, [&](Agent& agent) -> std::uint64_t {
        if (!primary || !secondary) return 0;

        const Bytes whole = KnowledgeFile::Write(agent.Memory()), spare = KnowledgeFile::Write(agent.Memory().Spare());
        std::ranges::copy(whole, primary);
        std::ranges::copy(spare, secondary);
        return BothParts(KnowledgeFile::Checksum(whole), KnowledgeFile::Checksum(spare));
    });
}

// Sizes in bytes, worked out from the numbers of cases without writing anything;
// GetKnowledgeActionsCount2 packs the bare numbers in the same way.
std::uint64_t GetKnowledgeSize2(Id id) {
    return With(id, [](Agent& agent) {
        return BothParts(KnowledgeFile::SizeFor(agent.Memory().Count()),
                         KnowledgeFile::SizeFor(agent.Memory().Spare().Count()));
    });
}

std::uint64_t GetKnowledgeActionsCount2(Id id) {
    return With(id, [](Agent& agent) { return BothParts(agent.Memory().Count(), agent.Memory().Spare().Count()); });
}

std::uint32_t CleanupKnowledge(Id id) {
    return With(id, [](Agent& agent) { return agent.ForgetOldCases(); });
}

std::uint32_t GetRefLogSize(Id id) {
    return With(id, [](Agent& agent) { return agent.ReferenceLog().Text().size(); });
}

void SaveRefLog(Id id, std::uint8_t* log) {
    With(id, [&](Agent& agent) { CopyLog(agent.ReferenceLog(), log); });
}

void SetLoggingState(Id id, Bool state) {
    With(id, [&](Agent& agent) { agent.Switches.LogsDecisions = state; });
}

std::uint32_t GetDmrLogSize(Id id) {
    return With(id, [](Agent& agent) { return agent.DecisionLog().Text().size(); });
}

// Copies the log as it is now, so a decision logged after GetDmrLogSize would need more room than
// that call told.
void SaveDmrLog(Id id, std::uint8_t* log) {
    With(id, [&](Agent& agent) { CopyLog(agent.DecisionLog(), log); });
}

}  // namespace ACAgent
