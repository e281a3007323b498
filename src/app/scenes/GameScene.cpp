#include "app/CommandLine.h"
#include "app/DataFolderLock.h"
#include "app/DeveloperScenes.h"
#include "app/GameServer.h"
#include "core/session/StartScene.h"
#include "core/session/StoredProfile.h"
#include "core/text/LocalizationManager.h"
#include "data/catalogue/GameConfig.h"
#include "engine/storage/Files.h"
#include "engine/ui/graphics/Text.h"
#include "server/Box.h"
#include "ui/screens/start/LoadingScreen.h"
#include "ui/screens/start/StartNotice.h"

namespace {

/// Where whoever played last would begin a new career: what is gone, and how to get it back.
std::optional<std::string> LostCareer(const CommandLine& commandLine) {
    using Session::StoredProfile;

    if (StoredProfile::HasLostPassword()) {
        const std::string secrets = engine::Text::Foreign(engine::Files::SavesPath("/secrets.json"));
        return LocalizationManager::Format("start.password.lost", secrets);
    }
    const Server::Box ownServer(ServerFolder(commandLine));
    if (!commandLine.Has("--server") && !StoredProfile::CachedLogin().empty() && ownServer.IsNew())
        return LocalizationManager::Format("start.careers.lost", engine::Text::Foreign(ownServer.Path()));
    return std::nullopt;
}

void OpenGame(const CommandLine& commandLine) {
    static const DataFolderLock dataFolder;
    if (const std::optional<std::string> problem = dataFolder.Problem()) {
        StartNotice::Show(*problem);
    } else if (const std::optional<std::string> loss = LostCareer(commandLine)) {
        StartNotice::Show(*loss, StartSession);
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
