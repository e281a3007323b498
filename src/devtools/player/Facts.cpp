// What scripts can ask about screens and matches.

#include <unistd.h>

#include <fstream>

#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "data/rules/Payment.h"
#include "devtools/player/Condition.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "match/character/model/Character.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "presentation/camera/CameraController.h"
#include "presentation/camera/closeup/CameraCloseUpController.h"
#include "presentation/club/EnviromentController.h"
#include "profile/controller/PlayerController.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/windows/UIScreen.h"
#include "ui/framework/windows/UIWindow.h"

namespace {

std::string ScreenName() {
    return UI::UIScreen::CurrentScreen() ? UI::UIScreen::CurrentScreen()->Id() : "none";
}

/// The name of the window on top. Of two with the same order, the one that was opened last comes later among its
/// siblings.
std::string TopmostWindowName() {
    const auto orderOf = [](const UIWindow& window) {
        const auto* canvas = window.Object().Get<engine::Canvas>();
        return canvas ? canvas->SortingOrder() : 0;
    };
    const UIWindow* topmost = nullptr;
    for (const UIWindow* window : engine::Scenes::FindAll<UIWindow>()) {
        if (!topmost || orderOf(*window) >= orderOf(*topmost)) topmost = window;
    }
    return topmost ? topmost->Name() : "none";
}

std::string MatchStage() {
    const Judge* judge = Grid::JDG;
    if (!judge || !judge->CurrentOrPreviousMatch()) return "none";
    if (!judge->IsMatchPlaying()) {
        const bool isOver = judge->CurrentOrPreviousMatch()->IsComplete && ScreenName() != "MainScreen";
        return isOver ? "over" : "none";
    }
    if (judge->IsServeWaitAfterScore()) return "between";
    return judge->IsServing() ? "serve" : "rally";
}

std::string CloseUpName() {
    if (!Grid::ENV || !Grid::ENV->CameraController) return "None";
    return std::string(engine::EnumName(Grid::ENV->CameraController->CloseUpController().CurrentCloseUp()));
}

/// The profile, read through the player's character, which shares it.
const PlayerData* PlayersProfile() {
    Character* player = Grid::CHM ? Grid::CHM->PlayerCharacter() : nullptr;
    return player ? player->PlayerData().get() : nullptr;
}

/// Whether the game is loading, blocked or waiting for the server. A person would wait then too, because the next
/// window may open when it is over.
bool IsBusy() {
    return !Grid::SEC || !Grid::SEC->IsGameLoaded() || UI::FullScreenBlocker::IsActive() ||
           Grid::Backend->HasRunningRequest();
}

std::string ResidentMegabytes() {
    long size = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> size >> resident;
    return std::to_string(resident * sysconf(_SC_PAGESIZE) / 1'000'000);
}

template <class Count> ScriptFact::Reader OfMatch(Count count) {
    return [count] { return std::to_string(Grid::JDG ? count(*Grid::JDG->MatchStatistics()) : 0); };
}

template <class Count> ScriptFact::Reader OfProfile(Count count) {
    return [count] { return std::to_string(PlayersProfile() ? count(*PlayersProfile()) : 0); };
}

const ScriptFact screenFact{"screen", ScreenName};
const ScriptFact windowFact{"window", TopmostWindowName};
const ScriptFact pausedFact{"paused", [] { return engine::Time().Scale() == 0 ? "yes" : "no"; }};

const ScriptFact busyFact{"busy", [] { return IsBusy() ? "yes" : "no"; }};
const ScriptFact memoryFact{"memory", ResidentMegabytes};

const ScriptFact matchFact{"match", MatchStage};
const ScriptFact closeUpFact{"closeup", CloseUpName};
const ScriptFact serverFact{"server",
                            [] { return Grid::JDG && IsBottom(Grid::JDG->ServeSide()) ? "player" : "opponent"; }};
const ScriptFact pointsFact{
    "points", OfMatch([](const auto& match) { return match.BottomPlayer.Points + match.TopPlayer.Points; })};
const ScriptFact wonFact{"won", OfMatch([](const auto& match) { return match.BottomPlayer.Points; })};
const ScriptFact strikesFact{"strikes", OfMatch([](const auto& match) { return match.TotalBallHitsCount; })};

const ScriptFact levelFact{"level",
                           OfProfile([](const PlayerData& player) { return player.PlayerCharacterParams.Level; })};
const ScriptFact coinsFact{"coins", OfProfile([](const PlayerData& player) { return player.Currency.GoldCoins; })};
const ScriptFact skillPointsFact{"skillpoints",
                                 OfProfile([](const PlayerData& player) { return player.Currency.SkillPoints; })};
const ScriptFact energyFact{"energy", OfProfile([](const PlayerData& player) {
                                return PlayerDataUtility::GetRestoredEnergyValue(player,
                                                                                 PlayerController::ServerTime());
                            })};
const ScriptFact ratingFact{"rating", OfProfile([](const PlayerData& player) { return player.EloRating; })};

}  // namespace
