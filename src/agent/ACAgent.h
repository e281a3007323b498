#pragma once

#include <cstdint>

/// The C interface of the agents' library, a shared object that knows nothing of the game. docs/agents.md tells how an
/// agent thinks.
///
/// All calls must come from one thread. A truth value is a 32-bit 0 or 1, a text is UTF-8 and ends with a zero. A
/// 64-bit result holds the primary part's number in its upper half and the secondary part's in its lower. A call with
/// an unknown id or a null buffer does nothing and returns 0. No exception leaves the library.
namespace ACAgent {

using Id = std::uint32_t;
using Bool = std::int32_t;

constexpr std::int32_t FrameSize = 351;
constexpr std::int32_t ActionSize = 86;
constexpr std::int32_t SourceSize = 200;
constexpr std::int32_t MaxCandidates = 1000;

#pragma GCC visibility push(default)
extern "C" {

/// `side` is "BottomPlayer" or "TopPlayer"; `configuration` has lines of `name=integer`. Ids start at 1 and are never
/// used again.
Id CreateAgent(const char* side, const char* configuration);
void DestroyAgent(Id id);
std::int32_t GetAgentParameter(Id id, const char* name);

/// Both agents of a match may get the same seed: each mixes its side into it.
void SeedRandom(Id id, std::uint32_t seed);

// The course of a match

void OnSessionStart(Id id);

/// If the agent has learned anything since the session's start, its age grows by one.
void OnSessionEnd(Id id);

/// Forgets the point that was just played, but not what was learned in it.
void Reset(Id id);
void OnScoreChanged(Id id, std::int32_t bottomPoints, std::int32_t topPoints, Bool isLastBallApproaching);

// Learning and deciding

/// Remembers that the action was taken in the situation of the frame. A pair that makes no sense is ignored.
void LearnAction(Id id, const std::uint8_t* frame, std::int32_t frameSize, const std::uint8_t* action,
                 std::int32_t actionSize, const char* gameName, std::int32_t frameIndex);

/// Writes all ActionSize bytes of `action`.
void GetAction(Id id, const std::uint8_t* frame, std::int32_t frameSize, std::uint8_t* action, std::int32_t frameIndex);

/// While this is off, the agent does not change the serve that it has last announced.
void SetAllowMoveOnServeMode(Id id, Bool allow);

/// Fills three arrays of MaxCandidates with the targets and shares among which the last decision was drawn, and returns
/// their count. Gives 0 unless the configuration sets ShowCandidates to 1.
std::uint32_t GetLastPoitentialActions(Id id, float* x, float* z, std::int32_t* weights);

/// Names how close the last decision's case was, in at most SourceSize bytes.
void GetLastActionSource(Id id, char* source);
std::int32_t GetLastActionWeight(Id id);

/// Returns the text's length with its final zero, and writes the text if there is a buffer.
std::uint32_t GetProfilerString(Id id, char* text);

// Switches, all off at first

/// Own cases are preferred to inherited ones, and recent cases to old ones.
void EnableGraphAge(Id id, Bool state);
Bool IsGraphAgeEnabled(Id id);
std::uint32_t GetGraphAge(Id id);

/// Cases that have won points are drawn more often.
void EnableRL(Id id, Bool state);
Bool IsRLEnabled(Id id);

/// Won and lost points change the weights of the cases that led to them.
void EnableUpdateRLWeights(Id id, Bool state);
Bool IsUpdateRLWeightsEnabled(Id id);

/// Now and then a stroke goes a little beside its case's target.
void EnableExplorationAI(Id id, Bool state);
Bool IsExplorationAIEnabled(Id id);

// Knowledge

/// Checks both parts, which may come from anybody. A checksum of 0 is not checked. On any fault the agent keeps what it
/// knew.
Bool LoadKnowledge2(Id id, const std::uint8_t* primary, std::int32_t primarySize, const std::uint8_t* secondary,
                    std::int32_t secondarySize, std::uint32_t primaryCrc, std::uint32_t secondaryCrc);

/// Fills two buffers of the sizes that GetKnowledgeSize2 has given, and returns their checksums.
std::uint64_t SaveKnowledge2(Id id, std::uint8_t* primary, std::uint8_t* secondary);
std::uint64_t GetKnowledgeSize2(Id id);
std::uint64_t GetKnowledgeActionsCount2(Id id);

/// Removes old cases if there are too many; the agent forgets nothing otherwise. Returns 1 if the primary part has lost
/// cases, else 0.
std::uint32_t CleanupKnowledge(Id id);

// The session's logs: a line for each case learned and, while logging is on, a line for each decision

std::uint32_t GetRefLogSize(Id id);
void SaveRefLog(Id id, std::uint8_t* log);
void SetLoggingState(Id id, Bool state);
std::uint32_t GetDmrLogSize(Id id);
void SaveDmrLog(Id id, std::uint8_t* log);
}
#pragma GCC visibility pop

}  // namespace ACAgent
