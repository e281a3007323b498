#include <gtest/gtest.h>

#include <filesystem>

#include "app/CommandLine.h"
#include "app/GameServer.h"
#include "app/GameStart.h"
#include "core/session/StoredProfile.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "server/Box.h"
#include "support/GameRig.h"
#include "support/StartedGame.h"
#include "support/TestServer.h"
#include "ui/screens/start/LoadingScreen.h"
#include "ui/screens/start/StartNotice.h"

namespace {

TEST(GameScene, WhoHasPlayedIsAskedBeforeACareerBeginsInAnEmptyFile) {
    const struct {
        const char *Login, *Store;
        bool IsAsked;
    } cases[] = {{"", "", false}, {"ann", "a career", false}, {"ann", "", true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.Store);
        GameRig rig;
        const CommandLine commandLine({});
        const std::string store = Server::Box(ServerFolder(commandLine)).Path();
        engine::Files::WriteText(store, c.Store);
        Session::StoredProfile::SaveLocalProfile({.Login = c.Login, .Password = "secret"});

        StartGame(commandLine);
        const engine::Ref<StartNotice> notice = engine::Scenes::Find<StartNotice>();
        ASSERT_EQ(notice != nullptr, c.IsAsked);
        EXPECT_EQ(LoadingScreen::IsOpened(), !c.IsAsked);
        EXPECT_EQ(engine::Files::ReadText(store), c.Store);

        if (notice) notice->OnContinueClicked();
        EXPECT_TRUE(LoadingScreen::IsOpened());
    }
}

TEST(GameScene, WhoseKeysOpenNoneOfTheCareersIsAskedToo) {
    const auto lose = [](std::string_view name) { std::filesystem::remove_all(engine::Files::SavesPath(name)); };
    const struct {
        const char* what;
        std::function<void()> spoil;
        bool isAsked;
    } cases[] = {
        {"nothing", [] {}, false},
        {"the preferences, which the automatic account does not need", [&] { lose("/preferences.json"); }, false},
        {"the preferences and the keys", [&] { lose("/preferences.json"), lose("/secrets.json"); }, true},
        {"the server's file, for another one",
         [&] {
             lose("/server");
             Server::Box(engine::Files::SavesPath("/server")).File();
         },
         true}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.what);
        GameRig rig;
        {
            const TestServer server;
            ASSERT_TRUE(RunStartUp(rig));
            rig.Settle();
        }
        rig.RestartEngine();
        c.spoil();

        StartGame(CommandLine({}));
        EXPECT_EQ(engine::Scenes::Find<StartNotice>() != nullptr, c.isAsked);
    }
}

TEST(GameScene, WithoutTheRightToReadItsKeysTheGameBeginsNothing) {
    GameRig rig;
    std::filesystem::create_directories(engine::Files::SavesPath("/secrets.json/another user's"));
    StartGame(CommandLine({}));
    const engine::Ref<StartNotice> notice = engine::Scenes::Find<StartNotice>();
    ASSERT_TRUE(notice);
    EXPECT_FALSE(notice->Object().FindBelow("_continueButton")->IsActive());
    EXPECT_FALSE(LoadingScreen::IsOpened());
}

}  // namespace
