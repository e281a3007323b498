#include <ctime>
#include <iostream>
#include <limits>

#include "agent/KnowledgeFile.h"
#include "ai/knowledge/ACManager.h"
#include "ai/learning/PluginAI.h"
#include "app/CommandLine.h"
#include "app/Commands.h"
#include "app/agents/Sparring.h"
#include "core/session/Grid.h"
#include "devtools/agents/Teacher.h"
#include "devtools/agents/Tricks.h"
#include "engine/base/Format.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"

namespace {

/// Measures whether the agents still play and learn as they should. It takes minutes, so it is no test.
class AgentChecks {
public:
    /// Runs the check with this name, or all checks if it is empty.
    void Run(std::string_view only) {
        const std::pair<std::string_view, void (AgentChecks::*)()> checks[] = {
            {"ladder", &AgentChecks::Ladder},     {"career", &AgentChecks::Career},
            {"rallies", &AgentChecks::Rallies},   {"tricks", &AgentChecks::NoTrickWins},
            {"likeness", &AgentChecks::Likeness}, {"styles", &AgentChecks::PupilsStyles},
            {"cost", &AgentChecks::Cost},         {"reward", &AgentChecks::Reward}};
        bool isKnown = false;
        for (const auto& [name, check] : checks) {
            if (!only.empty() && only != name) continue;

            isKnown = true;
            std::cout << name << std::endl;
            (this->*check)();
        }
        if (!isKnown) throw UsageError("--only takes the name of a check, such as ladder.");

        std::cout << _sparring.Matches().DescribeCost() << _sparring.Matches().Summary().DescribeFaults();
    }

    int ExitCode() const { return _hasMissed ? 1 : _sparring.Matches().ExitCode(); }

private:
    using Team = Sparring::Team;

    static constexpr float Any = std::numeric_limits<float>::infinity();
    static constexpr int PupilsTeacherGrade = 4, PupilsOpponentGrade = 3;
    static constexpr int OrdinaryTiming = 50, BestTiming = 95;

    // Matches in which an agent learns, plays or is measured never have the same seed.
    static constexpr std::int32_t PlayedSeeds = 0, WatchedSeeds = 10'000, OtherSeeds = 20'000;

    void Expect(const std::string& what, float value, float least, float most) {
        const bool isMissed = value < least || value > most;
        _hasMissed |= isMissed;
        std::cout << engine::Format("  {0}: {1:0.###}{2}", what, value, isMissed ? "  OUT OF RANGE" : "") << std::endl;
    }

    void Tell(const std::string& what, float value) { Expect(what, value, -Any, Any); }

    PlayTally Play(const Team& team, const Team& opponents, int tiebreaks) {
        return _sparring.Play(team, opponents, tiebreaks, PlayedSeeds);
    }

    /// Expects a share of the points. After 100 tiebreaks chance still changes it by 3, so what looks out of range is
    /// measured again with many more.
    void ExpectPoints(const std::string& what, const Team& team, const Team& opponents, int tiebreaks, float least,
                      float most) {
        float share = Play(team, opponents, tiebreaks).PointShare();
        if (share < least || share > most) share = Play(team, opponents, 8 * tiebreaks).PointShare();
        Expect(what, share, least, most);
    }

    /// Lets an agent learn by watching the tiebreaks from `first` up to, but without, `end`.
    void Watch(AI::KnowledgeData& pupil, const TeacherStyle& style, int first, int end) {
        const Contestant teacher = Contestant::Scripted(Teachers::Of(style, PupilsTeacherGrade)).WatchedBy(pupil);
        const Team opponents = Sparring::TeachersOf(PupilsOpponentGrade);
        for (int match = first; match < end; ++match) {
            _sparring.Play({teacher}, {opponents[match % opponents.size()]}, 1, WatchedSeeds + match);
        }
    }

    void Ladder() {
        for (int grade = 1; grade < std::ssize(Teachers::Grades); ++grade) {
            ExpectPoints(engine::Format("% of points, grade {0} against the one below", grade),
                         Sparring::AgentsOf(grade), Sparring::AgentsOf(grade - 1), 200, 53, Any);
        }
        for (const int level : {1, 30, 80}) {
            ExpectPoints(engine::Format("% of points, grade 3 with 20 levels more than {0}", level),
                         Sparring::AgentsOf(3, level + 20), Sparring::AgentsOf(3, level), 200, 53, 64);
        }
    }

    /// Lets the computer players of each rating play against each other.
    void Career() {
        using enum PointEnding;
        for (const std::int32_t rating : {320, 440, 540, 700, 1000, 1400, 1985, 2150}) {
            const Team players = Sparring::CareerPlayers(rating);
            const PlayTally all = Play(players, players, 500);
            std::cout << engine::Format("  rating {0}", rating) << std::endl;
            Expect("  % errors", all.Share({Out, Net, DoubleFault}), 25, 48);
            Expect("  % aces", all.Share({Ace}), 0, 11);
            Expect("  strokes a point", all.StrikesAPoint(), 4, 12);
            Expect("  % of points to the server", PlayTally::Percent(all.ServedPointsWon, all.PointsServed), 50, 68);
            Tell("  % half volleys among strokes", PlayTally::Percent(all.HalfVolleys, all.Strokes));
            Expect("  % serves into the middle third", PlayTally::Percent(all.ServesInTheMiddle, all.Serves), 0, 66);
            for (std::size_t i = 0; i < players.size(); ++i) {
                ExpectPoints(engine::Format("  % of points, {0}", Teachers::Styles[i].Name), {players[i]}, players, 100,
                             45, 55);
            }
        }
    }

    void Rallies() {
        using enum PointEnding;
        const Team agents = Sparring::AgentsOf(3);
        const PlayTally all = Play(agents, agents, 200);
        Tell("% double faults", all.Share({DoubleFault}));
        Tell("% with somebody at the net", all.PercentOfPoints(all.PointsWithAnybodyAtTheNet));
        Tell("% first serves in", 100 - all.PercentOfPoints(all.FirstFaults));
        Expect("strokes a point", all.StrikesAPoint(), 7, 11.5f);
        Expect("% of tiebreaks to the bottom side", PlayTally::Percent(all.BottomWins, all.Matches), 40, 60);
    }

    /// The frames in which this teacher decides its late strokes, seen as the bottom player.
    std::vector<GameFrame> SituationsOf(const TeacherManner& manner) {
        std::vector<GameFrame> situations;
        Contestant noting;
        noting.MakeScript = [&](std::int32_t seed) {
            return [&, teacher = Teacher(manner, seed)](const AgentView& view, bool mayChangeServe) mutable {
                if (view.IsBottom && view.IsAwaitingBall() && view.BallPassedSecondHitPoint()) {
                    situations.push_back(view.Frame);
                }
                return teacher(view, mayChangeServe);
            };
        };
        _sparring.Play({noting}, Sparring::TeachersOf(PupilsOpponentGrade), 40, OtherSeeds);
        return situations;
    }

    static std::unique_ptr<PluginAgent> AgentWith(const engine::Bytes& knowledge) {
        auto agent = std::make_unique<PluginAgent>();
        agent->CreateAgent(/*isBottom*/ true, Grid::ACM().IniFile(), knowledge);
        agent->EnableGraphAge(true);
        return agent;
    }

    /// Asks the agent in a new point each time, so that it never loses its patience.
    static glm::vec3 TargetOf(PluginAgent& agent, const GameFrame& situation) {
        agent.MatchStart();
        return agent.Ask({situation, /*FrameNo*/ 1, /*IsBottom*/ true}).Action.Position;
    }

    /// How much the agent's targets differ from its teacher's; 1 is as much as the teacher's differ from each other.
    static float Unlikeness(const AI::KnowledgeData& knowledge, const TeacherManner& manner,
                            const std::vector<GameFrame>& situations) {
        const auto pupil = AgentWith(knowledge.Primary);
        Teacher teacher(manner, OtherSeeds);
        float fromPupil = 0, fromItself = 0;
        for (const GameFrame& situation : situations) {
            const AgentView view{situation, /*FrameNo*/ 1, /*IsBottom*/ true};
            const glm::vec3 target = teacher(view, /*mayChangeServe*/ true).Action.Position;
            fromPupil += glm::distance(target, TargetOf(*pupil, situation));
            fromItself += glm::distance(target, teacher(view, /*mayChangeServe*/ true).Action.Position);
        }
        return fromPupil / fromItself;
    }

    void Likeness() {
        struct Stage {
            int Watched;
            float Most, Sum = 0;
        } stages[] = {{0, Any}, {1, 1.25f}, {3, 1.2f}, {10, 1.15f}};
        for (const TeacherStyle& style : Teachers::Styles) {
            const TeacherManner manner = Teachers::Of(style, PupilsTeacherGrade);
            const std::vector<GameFrame> situations = SituationsOf(manner);
            AI::KnowledgeData pupil = Grid::ACM().DefaultPlayerKnowledge();
            for (int watched = 0; Stage & stage : stages) {
                Watch(pupil, style, std::exchange(watched, stage.Watched), stage.Watched);
                stage.Sum += Unlikeness(pupil, manner, situations);
            }
        }
        for (const Stage& stage : stages) {
            Expect(engine::Format("distance from the teacher's targets after {0} tiebreaks", stage.Watched),
                   stage.Sum / Teachers::Styles.size(), 0, stage.Most);
        }
    }

    void PupilsStyles() {
        const Team opponents = Sparring::TeachersOf(PupilsOpponentGrade);
        std::map<std::string_view, PlayTally> young;
        Team grown;
        for (const TeacherStyle& style : Teachers::Styles) {
            // Three tiebreaks are few lessons, so one pupil alone may have seen hardly any slice.
            Team pupils;
            for (const int first : {0, 10, 20}) {
                AI::KnowledgeData pupil = Grid::ACM().DefaultPlayerKnowledge();
                Watch(pupil, style, first, first + 3);
                pupils.push_back(Contestant::Knowing(pupil));
                Watch(pupil, style, first + 3, first + 10);
                grown.push_back(Contestant::Knowing(pupil));
            }
            young[style.Name] = Play(pupils, opponents, 60);
        }

        const PlayTally &baseliner = young["Baseliner"], &slicer = young["Slicer"], &rusher = young["Rusher"];
        Expect("% cross-court, the Baseliner's pupil",
               PlayTally::Percent(baseliner.CrossCourtStrokes, baseliner.Strokes), 50, Any);
        Expect("% slices, the Slicer's pupil", PlayTally::Percent(slicer.Slices, slicer.Strokes), 20, Any);
        Expect("% of points at the net, the Rusher's pupil", rusher.PercentOfPoints(rusher.PointsAtTheNet), 12, Any);
        Expect("% of points at the net, the Baseliner's pupil", baseliner.PercentOfPoints(baseliner.PointsAtTheNet), 0,
               5);

        const float teachers = Play(Sparring::TeachersOf(PupilsTeacherGrade), opponents, 200).PointShare();
        Tell("% of points, the teachers", teachers);
        Expect("% of points, their pupils", Play(grown, opponents, 200).PointShare(), teachers - 5, teachers + 5);
    }

    static float MillisecondsToDecide(const engine::Bytes& knowledge, const std::vector<GameFrame>& situations) {
        const auto agent = AgentWith(knowledge);
        const std::clock_t start = std::clock();
        for (const GameFrame& situation : situations) TargetOf(*agent, situation);
        return 1000.f * (std::clock() - start) / CLOCKS_PER_SEC / situations.size();
    }

    /// A full memory, in which the file's last cases, which are late strokes, are repeated.
    static engine::Bytes FullOfStrokes(const engine::Bytes& file) {
        using namespace ACAgent::KnowledgeFile;
        constexpr std::size_t repeated = 512;
        engine::Bytes full(file.begin(), file.begin() + Header::Size);
        Header::Count.Put(full, ACAgent::Memory::Capacity);
        while (full.size() < SizeFor(ACAgent::Memory::Capacity)) {
            full.insert(full.end(), file.end() - repeated * Entry::Size, file.end());
        }
        return full;
    }

    void Cost() {
        AI::KnowledgeData pupil = Grid::ACM().DefaultPlayerKnowledge();
        Watch(pupil, Teachers::Allround, 0, 100);
        const auto situations = SituationsOf(Teachers::Of(Teachers::Allround, PupilsTeacherGrade));
        Expect("KB after 100 tiebreaks", pupil.Primary.size() / 1024.f, 0, 150);
        Expect("ms for a decision", MillisecondsToDecide(pupil.Primary, situations), 0, 0.1f);

        const engine::Bytes full = FullOfStrokes(pupil.Primary);
        const float capacity = ACAgent::Memory::Capacity;
        Expect("cases in a full memory", AgentWith(full)->GetKnowledgeActionsCount2().Primary, capacity, capacity);
        Expect("ms for a decision with it", MillisecondsToDecide(full, situations), 0, 1);
    }

    void Reward() {
        const Team opponents = Sparring::AgentsOf(3);
        const Contestant born = opponents.front();
        Contestant trained = born;
        trained.Switches = {.IsRL = true, .UpdatesWeights = true};
        for (int match = 0; match < 300; ++match) {
            const std::int32_t seed = WatchedSeeds + match;
            _sparring.Play({trained}, {opponents[match % opponents.size()]}, 1, seed);
            trained.Knowledge = Grid::JDG->GetCharacter(Sparring::SideIn(seed))->PluginAI->GetKnowledgeData();
        }

        const float before = Play({born}, opponents, 100).PointShare();
        const std::uint64_t hashBefore = _sparring.LastMatch().Hash;
        trained.Switches.UpdatesWeights = false;
        Tell("% of points before", before);
        Expect("% of points after 300 tiebreaks", Play({trained}, opponents, 100).PointShare(), before + 8, Any);

        trained.Switches.IsRL = false;
        Expect("% of points with the weights ignored", Play({trained}, opponents, 100).PointShare(), before, before);
        Expect("its last match is the same as before", _sparring.LastMatch().Hash == hashBefore, 1, 1);
    }

    /// Checks that nobody wins with a single trick, neither with the timing of an ordinary player nor with that of the
    /// best.
    void NoTrickWins() {
        struct Opponents {
            int Grade, Level;
        };
        for (const auto& [grade, level] : {Opponents{5, 30}, Opponents{6, 30}, Opponents{6, 90}}) {
            const Team agents = Sparring::AgentsOf(grade, level);
            for (const int perfect : {OrdinaryTiming, BestTiming}) {
                std::cout << engine::Format("  grade {0}, level {1}, {2} % perfect", grade, level, perfect)
                          << std::endl;
                for (const auto& [name, trick] : Tricks::All(perfect)) {
                    ExpectPoints("  % of points with " + name, {trick.AtLevel(level)}, agents, 100, 0, 55);
                }
            }
        }
    }

    Sparring _sparring;
    bool _hasMissed = false;
};

int CheckAgents(const CommandLine& commandLine) {
    AgentChecks checks;
    checks.Run(commandLine.Text("--only"));
    return checks.ExitCode();
}

const Command checkAgentsCommand{"--check-agents", "measures how the agents play and learn, for minutes (--only NAME)",
                                 CheckAgents};

}  // namespace
