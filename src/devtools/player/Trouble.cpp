// Verbs for trouble around the program: a bad network, a window that is minimised, a machine that stops.

#include <csignal>

#include "core/session/Grid.h"
#include "data/profile/PlayerData.h"
#include "data/rules/Levels.h"
#include "devtools/player/Script.h"
#include "devtools/player/ScriptedPlayer.h"
#include "engine/base/Strings.h"
#include "engine/net/Http.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "engine/storage/Files.h"
#include "profile/controller/PlayerController.h"

namespace {

constexpr double LateSeconds = 12;  // longer than a request waits

engine::Http::Disturbance Disturb(std::string_view kind) {
    if (kind == "late") return {.DelaySeconds = LateSeconds};
    if (kind == "lost") return {.Replacement = engine::HttpAnswer::Unreachable("Lost")};
    if (kind == "refused") return {.Replacement = engine::HttpAnswer{.StatusCode = 503, .Error = "Refused"}};
    throw ScriptFailure("'{0}' is none of late, lost and refused.", kind);
}

/// `reply 3 lost`: the third request from now on reaches the server, but the answer does not arrive.
void DisturbReply(ScriptedPlayer&, ScriptLine& line) {
    const int number = static_cast<int>(line.Number("which reply"));
    const engine::Http::Disturbance disturbance = Disturb(line.Word("what becomes of it"));
    engine::Http::SetDisturbance([=, asked = 0](const engine::HttpQuestion&) mutable {
        return ++asked == number ? disturbance : engine::Http::Disturbance();
    });
}

/// Does what happens when a real window is minimised.
void Minimise(ScriptedPlayer& player, ScriptLine& line) {
    engine::Engine::SetFocus(false);
    {
        const engine::Clock::Hold clock = engine::Time().Pause("Minimised");
        engine::Engine::SetPaused(true);
        player.Wait(line.Number("seconds"));
    }
    engine::Engine::SetPaused(false);
    engine::Engine::SetFocus(true);
}

// What a career has reached, which can only grow. The journal keeps what the player was last shown.

using Reached = std::vector<std::int64_t>;

Reached ReachedBy(const PlayerData& player) {
    return {player.Statistics.MatchesPlayed(), PlayerDataUtility::GetTotalSkillPoints(player),
            std::ssize(player.Inventory.Rackets) + std::ssize(player.Inventory.Clubs), std::ssize(player.LastLeagues)};
}

std::string JournalPath() {
    return engine::Files::SavesPath("/reached.txt");
}

Reached ReachedNow() {
    return Grid::PLC && Grid::PLC->PlayerData ? ReachedBy(*Grid::PLC->PlayerData) : Reached();
}

void KeepJournal(ScriptedPlayer&, ScriptLine&) {
    static engine::Connection watch;
    watch = engine::Engine::At(engine::Phase::Input).Connect([written = Reached()]() mutable {
        const Reached now = ReachedNow();
        if (now.empty() || now == written) return;

        written = now;
        engine::Files::WriteText(JournalPath(), engine::ToJson(now).ToString());
    });
}

/// What the player has lost: "nothing", or what was shown before and what is there now.
std::string ReadLoss() {
    const std::optional<std::string> journal = engine::Files::ReadText(JournalPath());
    const Reached before = journal ? engine::Json::Parse(*journal).As<Reached>() : Reached(), now = ReachedNow();
    for (std::size_t i = 0; i < before.size(); ++i) {
        if (i >= now.size() || now[i] < before[i]) return *journal + ", now " + engine::ToJson(now).ToString();
    }
    return "nothing";
}

const ScriptVerb troubles[] = {{"reply", DisturbReply},
                               {"minimise", Minimise},
                               {"journal", KeepJournal},
                               {"die", [](ScriptedPlayer&, ScriptLine&) { std::raise(SIGKILL); }}};
const ScriptFact lostFact{"lost", ReadLoss};

}  // namespace
