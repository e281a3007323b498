/*
 * Runs the agent's cycle of learning, deciding and being rewarded. Learn turns a frame and an
 * action into a case in the memory; Answer reads a frame, lets Decide choose by the kind of
 * situation, and writes the result as a record. RepeatACase draws the case and notes its index in
 * the point's trail, through which HearScore later rewards or blames it. The trail holds indices
 * into the memory, so whatever replaces or thins out the memory must clear it.
 */
#include "agent/Agent.h"

#include <algorithm>
#include <iomanip>
#include <sstream>
#include <utility>

namespace ACAgent {
namespace {

constexpr std::size_t TrailLength = 3;

/// The source of an answer that is not exactly that of a case.
constexpr const char* OwnIdea = "Auto";

// In metres, from the centre line and from the net.
constexpr float WidestStroke = 3.9f;
constexpr float ShortestTimedDrive = 4, ShortestTimedSlice = 2;

constexpr int StrokesPerExploration = 10;
constexpr float ExplorationReach = 1, ShortestExploration = 2, DeepestExploration = 11.6f;

// Two agents that both aim at the middle would never end the rally. So after this many strokes they aim farther and
// farther to the side.
constexpr int PatientStrokes = 8;
// The ninth late stroke of a point shifts by 0.5 m and the tenth by 1 m, until WidestStroke stops
// it.
constexpr float ShiftPerImpatientStroke = 0.5f;
constexpr Point PlainTarget{0, 8.5f};

const char* NameOf(Kind kind) {
    // Indexed by the value of Kind, so the order must follow that enum.
    constexpr const char* names[] = {"serve", "receive", "recovery", "early", "late"};
    return names[static_cast<std::size_t>(kind)];
}

}  // namespace

Agent::Agent(Side side, ACAgent::Configuration configuration) : Configuration(std::move(configuration)), _side(side) {
    Seed(0);
}

void Agent::Seed(std::uint32_t seed) {
    // The bottom player gets an even number and the top player the next odd one: seed 5 gives 10
    // and 11. Widening before doubling keeps the top bit of large seeds.
    _dice = Dice(std::uint64_t{seed} * 2 + (_side == Side::Top));
}

void Agent::StartSession() {
    ForgetPoint();
    _session = {};
}

void Agent::EndSession() {
    // The exchange clears the flag even at MaxAge, so a second call without new learning does not
    // age the agent again.
    if (std::exchange(_session.HasLearned, false) && _memory.Age < Memory::MaxAge) ++_memory.Age;
}

// Scores are totals, so a point shows as a difference from the last totals heard. For the bottom
// player, 2:1 after 1:1 gives won 1 and lost 0, and the trail is rewarded. A repeated score or a
// jump such as 0:0 to 3:2 only updates the totals. They are updated even while the switch is off,
// so that turning it on later does not count old points.
void Agent::HearScore(std::int64_t bottomPoints, std::int64_t topPoints) {
    const std::int64_t own = _side == Side::Bottom ? bottomPoints : topPoints;
    const std::int64_t opponent = _side == Side::Bottom ? topPoints : bottomPoints;
    const std::int64_t won = own - std::exchange(_session.OwnPoints, own);
    const std::int64_t lost = opponent - std::exchange(_session.OpponentPoints, opponent);
    const bool isOnePoint = (won == 1 && lost == 0) || (won == 0 && lost == 1);
    if (!Switches.UpdatesWeights || !isOnePoint) return;

    for (const DrawnCase& drawn : _point.Trail) _memory.Reward(drawn.Kind, drawn.Index, won ? 1 : -1);
}

// Learning

void Agent::Learn(ByteView frame, ByteView action, std::string_view gameName, std::int32_t frameIndex) {
    const std::optional<Observation> seen = Observation::Read(frame, _side);
    const std::optional<Action> done = Action::Read(action, _side);
    if (!seen || !done) return;

    // The lesson is the age plus one, so even at age 0 an own case gets 1 and is never taken for
    // Inherited.
    const std::optional<Case> shown = Case::From(seen->Situation, *done, _memory.Age + 1);
    if (!shown || !_memory.Add(*shown)) return;

    _session.HasLearned = true;
    _session.References.Add(std::string(gameName) + ' ' + std::to_string(frameIndex) + ' ' +
                            NameOf(shown->Situation.Kind));
}

void Agent::Replace(ACAgent::Memory memory) {
    _memory = std::move(memory);
    _point.Trail.clear();
}

bool Agent::ForgetOldCases() {
    _point.Trail.clear();
    return _memory.ForgetOldCases();
}

// Deciding

Action::Record Agent::Answer(ByteView frame, std::int32_t frameIndex) {
    ++_decisionCount;
    // Cleared first, so that an unreadable frame or an empty memory reports "Not Found" and not
    // the decision before.
    _decision = {};
    const std::optional<Observation> seen = Observation::Read(frame, _side);
    const Action action = seen ? Decide(*seen) : Action();
    if (Switches.LogsDecisions) LogDecision(frameIndex, seen, action);
    return action.Write(_side, frameIndex);
}

Action Agent::Decide(const Observation& seen) {
    if (IsMove(seen.Situation.Kind)) return RepeatACase(seen);
    return IsStroke(seen.Situation.Kind) ? DecideStroke(seen) : DecideServe(seen);
}

Action Agent::DecideServe(const Observation& seen) {
    // An announced serve is returned without a new draw, so it does not enter the trail a second
    // time.
    if (!Switches.MayChangeServe && _point.Serve) {
        _decision.Source = OwnIdea;
        return *_point.Serve;
    }

    const Action serve = RepeatACase(seen);
    // An empty answer is not kept; otherwise it would be repeated for the rest of the point while
    // changes are off.
    if (serve.Type != ActionType::ActionNotFound) _point.Serve = serve;
    return serve;
}

Action Agent::DecideStroke(const Observation& seen) {
    const bool isLate = seen.Situation.Kind == Kind::LateStroke;
    Action stroke = RepeatACase(seen);
    if (stroke.Type != ActionType::ActionNotFound && Switches.Explores) Explore(stroke);
    // Only late strokes are counted, even those without a case. This must come before the return
    // below, because LosePatience can make a stroke where none was found.
    if (isLate && ++_point.LateStrokes > PatientStrokes) LosePatience(stroke, seen);
    if (stroke.Type == ActionType::ActionNotFound) return stroke;

    // A timed stroke stands for a player's swipe, and swipes cannot aim nearer to the net than this.
    if (stroke.Timing != Timing::None) {
        const float shortest = stroke.Shot == ShotType::Slice ? ShortestTimedSlice : ShortestTimedDrive;
        // Done after the changes above, so a timed drive that Explore has brought to 2 m goes back
        // to 4 m.
        stroke.Target.Z = std::max(stroke.Target.Z, shortest);
    }
    stroke.KeepsShotCircle = isLate;
    return stroke;
}

Action Agent::RepeatACase(const Observation& seen) {
    const Kind kind = seen.Situation.Kind;
    const std::vector<Recall::Candidate> candidates = Recall::Candidates(_memory, seen.Situation, Switches.Preferences);
    if (candidates.empty()) return {};

    const Recall::Candidate& drawn = Recall::Draw(candidates, _dice);
    const Case& known = _memory.Of(kind)[drawn.Index];
    _decision.Source = Recall::SourceName(drawn, known.IsOwn());
    _decision.Distance = drawn.Distance;
    _decision.Weight = known.Weight;
    if (ShowsCandidates()) Show(candidates, seen);

    // These two are left out of the credit for the point: an early stroke is replaced by the late one, and the
    // receiver's place decides few points.
    if (kind != Kind::EarlyStroke && kind != Kind::Receive) {
        // With three cases in the trail, a fourth pushes out the oldest.
        if (_point.Trail.size() == TrailLength) _point.Trail.erase(_point.Trail.begin());
        _point.Trail.push_back({kind, drawn.Index});
    }
    return known.Repeat(seen.Own, drawn.IsMirrored);
}

void Agent::Explore(Action& stroke) {
    if (_dice.Below(StrokesPerExploration) != 0) return;

    Point& target = stroke.Target;
    // A target at 3.5 m that is moved by 0.8 m ends at 3.9 m, not 4.3 m. The distance and weight
    // in the decision remain those of the drawn case.
    target.X = std::clamp(target.X + _dice.Within(ExplorationReach), -WidestStroke, WidestStroke);
    target.Z = std::clamp(target.Z + _dice.Within(ExplorationReach), ShortestExploration, DeepestExploration);
    _decision.Source = OwnIdea;
}

void Agent::LosePatience(Action& stroke, const Observation& seen) {
    if (stroke.Type == ActionType::ActionNotFound) {
        stroke.Type = ActionType::SetHitPoint;
        stroke.Target = PlainTarget;
    }
    // Aims at the side where the opponent is not; an opponent exactly at 0 counts as being on the
    // negative side.
    const float away = seen.Opponent.X > 0 ? -1 : 1;
    const float shift = ShiftPerImpatientStroke * static_cast<float>(_point.LateStrokes - PatientStrokes);
    stroke.Target.X = std::clamp(stroke.Target.X + away * shift, -WidestStroke, WidestStroke);
    _decision.Source = OwnIdea;
}

// For developers

void Agent::Show(const std::vector<Recall::Candidate>& candidates, const Observation& seen) {
    for (const Recall::Candidate& candidate : candidates) {
        // The caller's arrays have room for MaxCandidates entries and no more.
        if (_decision.Candidates.size() == MaxCandidates) break;

        // These are the cases' own targets, before exploration, impatience or the shortest depth
        // change the drawn one.
        const Action action = _memory.Of(seen.Situation.Kind)[candidate.Index].Repeat(seen.Own, candidate.IsMirrored);
        _decision.Candidates.push_back({Turned(action.Target, _side), candidate.Share});
    }
}

void Agent::LogDecision(std::int32_t frameIndex, const std::optional<Observation>& seen, const Action& action) {
    const Point target = Turned(action.Target, _side);
    std::ostringstream line;
    line << frameIndex << ' ' << (seen ? NameOf(seen->Situation.Kind) : "none") << ' ' << _decision.Source << ' '
         << _decision.Distance << std::fixed << std::setprecision(2) << ' ' << target.X << ' ' << target.Z;
    _session.Decisions.Add(line.str());
}

std::string Agent::Profile() const {
    return "decisions " + std::to_string(_decisionCount) + ", cases " + std::to_string(_memory.Count());
}

}  // namespace ACAgent
