#include "app/CommandLine.h"
#include "app/DeveloperScenes.h"
#include "app/Exhibition.h"
#include "app/SceneView.h"
#include "app/scenes/play/MatchSeries.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/TutorialStepId.h"
#include "data/catalogue/GameConfig.h"
#include "engine/scene/Scene.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"
#include "tutorial/TutorialManager.h"
#include "ui/screens/match/MatchScreen.h"

namespace {

/// Plays the coach's lessons without a career around them.
class Lesson : public MatchSeries {
public:
    Lesson() : MatchSeries(/*pauseSeconds*/ 1) {}

    TutorialType Type = TutorialType::Common;
    bool IsFollowedByMatch = false;

private:
    bool IsPlaying() const override { return Grid::SEC->CurrentMatch != nullptr; }

    void Play(std::int32_t seed) const override {
        const auto match = Exhibition::Describe(seed);
        match->Type = MatchTypes::Tutorial;
        match->TutorialType = Type;
        match->SelectedCoach = &GameConfig::Coaches()[1];
        Grid::PLC->PlayerData = match->PlayerData;
        TutorialManager::IsFullMatchRequested = IsFollowedByMatch;
        TutorialManager::IsBasicControlsTutorialActive = true;
        TutorialManager::Instance->ActivateStep(TutorialStepId::MatchIntro);

        Grid::SEC->CurrentMatch = match;
        Grid::JDG->InitializeMatch(match);
        Screens::MatchScreen::Show(match);
        Exhibition::Start(match, [](Character& character, const MatchInfo&) {
            const bool isPlayer = character.CourtSide() == PlayerCourtSides::BottomPlayer;
            character.SetCommander(isPlayer ? CommanderTypes::Human : CommanderTypes::PluginAI);
        });
    }
};

void OpenLesson(const CommandLine& commandLine) {
    const auto type = engine::ParseEnum<TutorialType>(commandLine.Text("--lesson", "Common"));
    if (!type)
        throw UsageError("--lesson takes Common, Tap, Swipe, SwipeTiming, SwipeLob, SwipeSlice or TargetPractice.");

    OpenMatchView(commandLine);

    auto& lesson = engine::Scenes::Active().Create("Lesson").Add<Lesson>();
    lesson.Type = *type;
    lesson.IsFollowedByMatch = commandLine.Has("--then-match");
    lesson.Begin(commandLine);
}

const DeveloperScene lessonScene{"lesson",
                                 "the coach's lessons on the court (--lesson Common|Tap|Swipe|SwipeTiming|SwipeLob|"
                                 "SwipeSlice|TargetPractice, --then-match, --seed N, --camera TYPE)",
                                 OpenLesson};

}  // namespace
