#include "devtools/player/Evening.h"

#include <iostream>

#include "devtools/player/Nodes.h"
#include "devtools/player/Script.h"
#include "devtools/player/ScriptedPlayer.h"
#include "engine/base/Strings.h"

namespace {

constexpr float GlanceSeconds = 0.5f, LongestWayToCourt = 90, LongestWayToMenu = 60;
constexpr int TournamentMatch = 4, MostSkillsAtOnce = 120, MostPrizesAtOnce = 8;

/// A place where money can be spent: the entry of the menu, the tab, the card to select, if any, and the button that
/// buys it.
struct Counter {
    const char *Entry, *Tab, *Card, *Button;
};
constexpr Counter Counters[] = {{"Player", "_equipmentTabHeader", "_racketsList/_itemTemplate", "Rackets/_applyButton"},
                                {"Player", "_styleTabHeader", "_topsList/_itemTemplate", "Style/_applyButton"},
                                {"Club", "_locationTabHeader", "_clubsList/_itemTemplate", "_applyBtn"},
                                {"Coach", "_coachesTabHeader", "", "_hireButton"},
                                {"Shop", "_bankTabHeader", "", "_bankTab/_purchaseButton"},
                                {"Shop", "_lobbyTabHeader", "", "_lobbyTab/_purchaseButton"}};

bool Holds(const char* condition) {
    return Condition(condition).Holds();
}

void SpendEvening(ScriptedPlayer& player, ScriptLine& line) {
    const PlayerModel& model = PlayerModel::Named(line.Word("a model"));
    Evening evening(player, model);
    evening.Spend(static_cast<int>(line.NumberIfAny().value_or(Evening::UsualMatches)));
    std::cout << evening.ToString() << std::endl;
}

const ScriptVerb eveningVerb{"evening", SpendEvening};

}  // namespace

void Evening::Spend(int matches) {
    _player.Wait("busy = no", LongestWayToCourt);
    _player.Wait(2 * GlanceSeconds);
    _player.Home();
    while (_matches < matches && PlayMatch(_matches)) {
        ++_matches;
        _won += Holds("text _resultLabel \"Victory\"");
        _player.Home();
    }
    CollectPrizes();
    LearnSkills();
    BuySomething();
}

std::string Evening::ToString() const {
    std::string text = engine::Format("{0} of {1} matches won", _won, _matches);
    for (const char* fact : {"level", "rating", "coins", "skillpoints", "energy", "memory"}) {
        text += engine::Format(", {0} {1}", fact, ScriptFact::Named(fact).Read());
    }
    return text;
}

// Matches

bool Evening::PlayMatch(int number) {
    if (number == 0 && PlayQuickMatch()) return true;
    if (number >= TournamentMatch && PlayTournamentRound()) return true;
    return PlayLeagueMatch() || Train();
}

bool Evening::PlayQuickMatch() {
    Open("QuickMatch");
    return Press("QuickMatchWindow/_playButton") && PlayToTheEnd();
}

bool Evening::PlayTournamentRound() {
    Open("League");
    Press("_tournamentsTabHeader");
    if (!Press("TournamentMatch/_startButton")) {
        if (!Press("_tournamentsList/_itemTemplate") || !Press("TournamentInfo/_joinButton")) return false;

        _player.Wait({"the draw, or the price", [] {
                          return Holds("shown TournamentMatch/_startButton") || Holds("window = NotEnoughCoinsWindow");
                      }});
        if (!Press("TournamentMatch/_startButton")) return false;
    }
    return PlayToTheEnd();
}

bool Evening::PlayLeagueMatch() {
    if (Holds("energy < 1")) return false;

    Open("League");
    _player.Click("_scheduleTabHeader");
    _player.Click("LeagueUI/_playWatchButton");
    return PlayToTheEnd();
}

bool Evening::Train() {
    Open("Coach");
    Press("_trainingModesList/_itemTemplate");
    Press("_opponentsList/_itemTemplate");  // the player whom the coach of the mirror training is to imitate
    if (!Press("_startTrainingButton")) {
        _player.Click("_trainingModesList/_itemTemplate[1]");
        _player.Click("_startTrainingButton");
    }
    return PlayToTheEnd();
}

bool Evening::PlayToTheEnd() {
    for (const double end = _player.Seconds() + LongestWayToCourt; !Holds("screen = MatchScreen");
         _player.Wait(GlanceSeconds)) {
        if (_player.Seconds() >= end) throw ScriptFailure("The match does not begin.");
        if (Holds("window = NotEnoughCoinsWindow")) return false;

        Press("PreMatchScreen/Skip") || Press("MatchDurationWindow/Play") || Press("TryNewRacketWindow/Button[1]");
    }
    _player.Follow(PlayerHand::Swipe, "match = over", _model);
    _player.Wait("shown resultUI/_okButton", /*within*/ 60);
    return true;
}

// Prizes and purchases

void Evening::CollectPrizes() {
    Open("Player");
    Press("_trophiesTabHeader");
    Press("_achievementsTabToggle");
    for (int row = 1; row <= MostPrizesAtOnce; ++row)  // those that are ready come first
        Press(engine::Format("_achievementsList/_itemTemplate[{0}]/_rewardPanel", row));
    _player.Home();
}

void Evening::LearnSkills() {
    Open("Player");
    for (int learned = 0; learned < MostSkillsAtOnce && Press("Skills/_plusButton");) ++learned;
    Press("Skills/_applyButton");
    _player.Home();
}

void Evening::BuySomething() {
    const Counter& counter = Counters[_player.Chance().Range(0, static_cast<int>(std::size(Counters)))];
    Open(counter.Entry);
    Press(counter.Tab);
    Press(counter.Card);
    Press(counter.Button);
    _player.Home();
}

// The menu

void Evening::Open(std::string_view menuEntry) {
    const std::string entry = "_mainMenu/" + std::string(menuEntry);
    for (const double end = _player.Seconds() + LongestWayToMenu;; _player.Wait(GlanceSeconds)) {
        _player.Home();
        if (Nodes::FindAll(entry).empty()) Press("_menuButton");
        if (Press(entry)) break;  // otherwise a reward or a message has opened in between
        if (_player.Seconds() >= end) throw ScriptFailure("The menu does not open {0}.", menuEntry);
    }
    _player.Wait(GlanceSeconds);
}

bool Evening::Press(std::string_view path) {
    std::vector<glm::vec2> points;
    for (engine::SceneObject* node : Nodes::FindAll(path)) {
        if (const auto point = Nodes::ReachOf(*node).Point) points.push_back(*point);
    }
    if (points.empty()) return false;

    _player.ClickAt(points[_player.Chance().Range(0, static_cast<int>(points.size()))]);
    _player.Wait(GlanceSeconds);
    return true;
}
