#include <gtest/gtest.h>

#include "app/CommandLine.h"
#include "app/GameServer.h"
#include "app/GameStart.h"
#include "core/session/StoredProfile.h"
#include "engine/scene/Scene.h"
#include "engine/storage/Files.h"
#include "server/Box.h"
#include "support/GameRig.h"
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

}  // namespace
