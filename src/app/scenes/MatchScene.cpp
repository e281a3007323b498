#include <iostream>
#include <optional>

#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/Exhibition.h"
#include "app/SceneView.h"
#include "devtools/match/MatchWatcher.h"
#include "engine/math/Random.h"
#include "engine/scene/Scene.h"
#include "match/referee/Judge.h"
#include "ui/screens/match/MatchScreen.h"

namespace {

/// Plays one exhibition match after another, each with the next seed, and prints the results.
class EndlessExhibition : public engine::Component {
public:
    Exhibition::Briefing Players;

    void Play(std::int32_t seed) {
        _watcher.reset();
        const auto match = Exhibition::Describe(seed);
        Exhibition::Start(match, Players);
        Screens::MatchScreen::Show(match);
        _watcher.emplace();
    }

private:
    void OnFrame() override {
        if (!_watcher || !_watcher->HasMatchEnded()) return;

        std::cout << _watcher->Report().ToString() << std::endl;
        Play(static_cast<std::int32_t>(std::int64_t{_watcher->Report().Seed} + 1));
    }

    std::optional<MatchWatcher> _watcher;
};

void OpenMatch(const CommandLine& commandLine) {
    const std::int32_t anySeed = engine::Random::Cosmetic.Range(1, 1'000'000);
    const std::int32_t seed = commandLine.Integer("--match", commandLine.Integer("--seed", anySeed));

    OpenMatchView(commandLine);

    auto& exhibition = engine::Scenes::Active().Create("Exhibition").Add<EndlessExhibition>();
    exhibition.Players = commandLine.Has("--walls") ? Exhibition::Walls : Exhibition::Agents;
    exhibition.Play(seed);
}

const DeveloperScene matchScene{
    "match", "two agents play tiebreaks on clay (--seed N, --camera TYPE, --close-up TYPE, --walls)", OpenMatch};

}  // namespace
