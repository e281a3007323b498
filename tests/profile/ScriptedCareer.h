#pragma once

#include "core/session/SessionController.h"
#include "core/session/StartScene.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/PlayerDataUtility.h"
#include "profile/notifications/NotificationManager.h"
#include "support/CareerTest.h"
#include "support/EventLog.h"
#include "support/ScriptedServer.h"
#include "support/StartedGame.h"
#include "ui/framework/blocking/FullScreenBlocker.h"
#include "ui/framework/windows/UIScreen.h"

/// The real start and the real profile controller, before a server that says yes unless a test scripts otherwise.
struct ScriptedCareer : CareerTest {
    using Json = engine::Json;

    static constexpr std::int64_t Start = 1'700'000'000'000;

    ScriptedCareer() {
        SetClock(Start);
        Stored.ID = "me";
        Stored.Name = "Anna";
        Stored.LeagueLevel = 1;
        FinishIntroduction(Stored);
        Stored.Currency.GoldCoins = 100;
        Stored.Currency.Energy = Stored.Currency.MaxEnergy = 5;
        Stored.Currency.DailyBonus.NextTimestamp = 2 * Start;
        Server.On("/parse/login", 200, R"({"objectId":"u1","sessionToken":"r:token"})");
    }

    static void SetClock(std::int64_t time) {
        engine::DateTime::SetUtcNow(engine::DateTime::FromUnixMilliseconds(time));
    }

    /// Starts the game with `Stored`, or loads it anew.
    void LogIn() {
        Server.OnFunction("GetUserData", R"({"Data":{"UserData":)" + engine::ToJson(Stored).ToString() + "}}");
        Grid::SEC ? Grid::SEC->ReloadGame() : StartSession();
        ASSERT_TRUE(
            Rig.Until([] { return Grid::SEC && Grid::SEC->IsGameLoaded() && !UI::FullScreenBlocker::IsActive(); }));
        Settle();
    }

    void ShowScreen(std::string id) { UI::UIScreen::SetCurrentScreen(&Rig.Create(std::move(id)).Add<UI::UIScreen>()); }
    static std::vector<Json> Messages(std::string_view array) { return Json::Parse(array).As<std::vector<Json>>(); }

    /// Takes the bug reports, and tells how many of them hold this text.
    int TakeReports(std::string_view holding) {
        return std::ranges::count_if(
            Rig.TakeBugReports(), [&](const std::string& report) { return report.find(holding) != std::string::npos; });
    }

    static PlayerController& Player() { return *Grid::PLC; }

    ScriptedServer Server;
    PlayerData Stored;
};
