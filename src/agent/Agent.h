#pragma once

#include <optional>
#include <string>
#include <vector>

#include "agent/Configuration.h"
#include "agent/Recall.h"
#include "agent/SessionLog.h"

namespace ACAgent {

/// A tennis player who imitates. It remembers every decision that it is shown; asked to decide, it draws one of the
/// cases whose situation is most alike, and repeats it whole. It never averages: the mean of two corners is the middle.
class Agent {
public:
    struct ShownCandidate {
        /// On the court, not turned to the agent's own view.
        Point Target;
        int Share = 0;
    };

    /// How the last decision was made.
    struct Decision {
        std::string Source = "Not Found";
        int Distance = 0;
        int Weight = 0;

        /// Empty unless ShowsCandidates is true.
        std::vector<ShownCandidate> Candidates;
    };

    const ACAgent::Configuration Configuration;

    struct {
        Recall::Preferences Preferences;
        bool UpdatesWeights = false;
        bool Explores = false;
        bool LogsDecisions = false;
        bool MayChangeServe = true;
    } Switches;

    Agent(Side side, ACAgent::Configuration configuration);

    void Seed(std::uint32_t seed);
    void StartSession();
    void EndSession();
    void ForgetPoint() { _point = {}; }
    void HearScore(std::int64_t bottomPoints, std::int64_t topPoints);

    void Learn(ByteView frame, ByteView action, std::string_view gameName, std::int32_t frameIndex);
    Action::Record Answer(ByteView frame, std::int32_t frameIndex);

    const ACAgent::Memory& Memory() const { return _memory; }
    void Replace(ACAgent::Memory memory);
    bool ForgetOldCases();

    const Decision& LastDecision() const { return _decision; }
    bool ShowsCandidates() const { return Configuration.Get("ShowCandidates") == 1; }
    const SessionLog& ReferenceLog() const { return _session.References; }
    const SessionLog& DecisionLog() const { return _session.Decisions; }
    std::string Profile() const;

private:
    struct DrawnCase {
        ACAgent::Kind Kind;
        std::size_t Index;
    };

    struct PointState {
        std::optional<Action> Serve;
        int LateStrokes = 0;

        /// The last cases that were played, which get the credit or the blame for the point.
        std::vector<DrawnCase> Trail;
    };

    struct SessionState {
        std::int64_t OwnPoints = 0, OpponentPoints = 0;
        bool HasLearned = false;
        SessionLog References, Decisions;
    };

    Action Decide(const Observation& seen);
    Action DecideServe(const Observation& seen);
    Action DecideStroke(const Observation& seen);
    Action RepeatACase(const Observation& seen);
    void Explore(Action& stroke);
    void LosePatience(Action& stroke, const Observation& seen);
    void Show(const std::vector<Recall::Candidate>& candidates, const Observation& seen);
    void LogDecision(std::int32_t frameIndex, const std::optional<Observation>& seen, const Action& action);

    Side _side;
    ACAgent::Memory _memory;
    Dice _dice{0};
    SessionState _session;
    PointState _point;
    Decision _decision;
    std::uint64_t _decisionCount = 0;
};

}  // namespace ACAgent
