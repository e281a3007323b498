/*
 * Exercises what the game keeps on the device: recordings, login data, preferences, and the loader
 * that moves on to the next scene. The profile is split between the preferences and a file of
 * secrets, and the tests damage or put back that file alone to see how the two are brought
 * together again. RestartEngine is needed after such a swap, so that the stored state is read
 * afresh.
 */
#include <gtest/gtest.h>

#include "backend/account/BackendManager.h"
#include "backend/parse/ParseUser.h"
#include "core/session/NextSceneLoader.h"
#include "core/session/PlayerPrefsExt.h"
#include "core/session/SaveUtils.h"
#include "core/session/StoredProfile.h"
#include "support/GameRig.h"

namespace {

TEST(SaveUtils, ARecordingIsFoundAgainByBothPaths) {
    GameRig rig;
    const engine::Bytes bytes = {1, 2};
    SaveUtils::SaveBytes("/Records/final.rec", bytes);

    EXPECT_EQ(SaveUtils::GetFileNames("/Records/", ".rec"), std::vector{SaveUtils::PathToRecords() + "final.rec"});
    // The listing returns full paths, which are read as they are; the short form is resolved
    // against the folder of saves.
    EXPECT_EQ(SaveUtils::GetBytes(SaveUtils::PathToRecords() + "final.rec", /*isUnderSaves*/ false), bytes);
    EXPECT_EQ(SaveUtils::GetBytes("/Records/final.rec", /*isUnderSaves*/ true), bytes);
}

TEST(StoredProfile, ADamagedFileOfSecretsIsNoticedAndALogOutIsNot) {
    GameRig rig;
    engine::Prefs::SetString("email", "ab");
    // The text breaks off inside a string and cannot be parsed, while the preferences still name a
    // login. That mismatch is what counts as a lost password.
    engine::Files::WriteText(engine::Files::SavesPath("/secrets.json"), R"({"pass": "sec)");
    EXPECT_TRUE(Session::StoredProfile::HasLostPassword());

    Session::StoredProfile::SaveLocalProfile({.Login = "ab", .Password = "secret"});
    EXPECT_FALSE(Session::StoredProfile::HasLostPassword());
    // Logging out drops the login as well, so a missing password is no longer a loss.
    Session::StoredProfile::ForgetAll();
    EXPECT_FALSE(Session::StoredProfile::HasLostPassword());
}

TEST(StoredProfile, TheKeysThatSomebodyHasPutBackOpenTheirOwnCareer) {
    using Session::StoredProfile;

    GameRig rig;
    // Leaves behind the stored state of a player who has logged in and been confirmed by the
    // server.
    const auto play = [](const char* login) {
        StoredProfile::SaveLocalProfile({.Login = login, .Password = login + std::string("'s password")});
        Networking::ParseUser::SetCurrent(Networking::ParseUser{"id", login, "r:token"});
        StoredProfile::SetIsAuthenticated(true);
    };
    const std::string path = engine::Files::SavesPath("/secrets.json");
    play("first");
    const engine::Bytes backup = engine::Files::Read(path);
    play("second");
    // Now the secrets belong to "first", while the rest was last written for "second". The login
    // must follow the secrets, or it would be paired with another account's password.
    engine::Files::Write(path, backup);
    rig.RestartEngine();

    EXPECT_EQ(StoredProfile::LoadLocalProfile().Login, "first");
    EXPECT_EQ(StoredProfile::LoadLocalProfile().Password, "first's password");
}

TEST(StoredProfile, KeysFromBeforeTheFirstVisitToAServerOpenTheAccountThere) {
    GameRig rig;
    // Switches the server first, because the loaded password depends on the current origin.
    const auto passwordAt = [](const char* server) {
        BackendManager::UseOrigin(server);
        return Session::StoredProfile::LoadLocalProfile().Password;
    };
    const std::string path = engine::Files::SavesPath("/secrets.json");
    const std::string own = Session::StoredProfile::LoadLocalProfile().Password;
    // The copy is taken before the friend's server is first visited. Getting the same password
    // after restoring it means that it does not hang on anything the visit added to this file.
    const engine::Bytes backup = engine::Files::Read(path);
    const std::string password = passwordAt("http://friend:1337");
    engine::Files::Write(path, backup);
    rig.RestartEngine();

    EXPECT_EQ(passwordAt("http://friend:1337"), password);
    EXPECT_NE(passwordAt("http://stranger:1337"), password);
    EXPECT_NE(password, own);
}

TEST(PlayerPrefsExt, LongsAreTextsAndBoolsAreInts) {
    GameRig rig;
    // The value does not fit into 32 bits, which is why it is stored as text.
    PlayerPrefsExt::SetLong("time", -5'000'000'000);
    engine::Prefs::SetString("word", "5x");
    engine::Prefs::SetInt("flag", 2);

    EXPECT_EQ(engine::Prefs::GetString("time"), "-5000000000");
    EXPECT_EQ(PlayerPrefsExt::GetLong("time"), -5'000'000'000);
    // A text that is only partly a number gives the default 9, not 5.
    EXPECT_EQ(PlayerPrefsExt::GetLong("word", 9), 9);
    // A stored 2 counts as true, not just 1.
    EXPECT_TRUE(PlayerPrefsExt::GetBool("flag"));
    EXPECT_TRUE(PlayerPrefsExt::GetBool("absent", true));
}

TEST(NextSceneLoader, ShowsProgressAndReplacesItsOwnScene) {
    GameRig rig;
    engine::Scenes::Register("Club", [](engine::Scene&) {});
    engine::Image& bar = rig.Create("Bar").Add<engine::Image>();
    // The bar has to survive the change of scene to be examined afterwards.
    engine::Scenes::KeepAcrossLoads(bar.Object());
    rig.Create("Loader").Add<NextSceneLoader>([&](NextSceneLoader& loader) {
        loader.SceneName = "Club";
        loader.ProgressImage = &bar;
    });

    rig.Frames(2);
    // The bar stops at 0.9, and the loader has gone with its own scene by then.
    EXPECT_EQ(bar.FillAmount(), 0.9f);
    EXPECT_TRUE(engine::Scenes::Loaded("Club"));
    EXPECT_FALSE(engine::Scenes::FindByName("Loader"));
}

}  // namespace
