#include "app/CommandLine.h"
#include "app/DataFolderLock.h"
#include "app/DeveloperScenes.h"
#include "core/session/StartScene.h"
#include "core/session/StoredProfile.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "engine/storage/Files.h"
#include "engine/ui/graphics/Text.h"
#include "ui/screens/start/LoadingScreen.h"
#include "ui/screens/start/StartNotice.h"

namespace {

void OpenGame(const CommandLine&) {
    static const DataFolderLock dataFolder;
    if (const std::optional<std::string> problem = dataFolder.Problem()) {
        StartNotice::Show(*problem);
    } else if (Session::StoredProfile::HasLostPassword()) {
        const std::string secrets = engine::Text::Foreign(engine::Files::SavesPath("/secrets.json"));
        StartNotice::Show(LocalizationManager::Format("start.password.lost", secrets), StartSession);
    } else {
        StartSession();
    }
}

void OpenLoadingScreen(const CommandLine& commandLine) {
    LoadingScreen::Show(/*showTip*/ true);
    if (!commandLine.Has("--name")) return;

    const auto club = engine::ParseEnum<ClubTypes>(commandLine.Text("--name"));
    if (!club || !GameConfig::GetClub(*club)) throw UsageError("--name takes a location, such as Italy.");
    LoadingScreen::SetDestination(*GameConfig::GetClub(*club));
}

const DeveloperScene gameScene{"game", "the game itself, from its log-in on", OpenGame};
const DeveloperScene loadingScene{"loading", "the loading screen (--name LOCATION)", OpenLoadingScreen};

}  // namespace
