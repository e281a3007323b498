#include <filesystem>

#include <gmock/gmock.h>

#include "core/diagnostics/BackendLog.h"
#include "core/session/StartScene.h"
#include "data/catalogue/GameConfig.h"
#include "data/rules/Discounts.h"
#include "match/referee/JudgeEventArgs.h"
#include "services/Career.h"
#include "services/analytics/AnalyticsHelper.h"
#include "services/analytics/FacebookUtility.h"
#include "services/analytics/UIAnalyticsTracker.h"

namespace Utilities {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

/// A player without a name, whose events carry no common parameters.
struct Analytics : testing::Test {
    Analytics() {
        LoadStartScene();
        UIManager::LoadSceneNow();
        BackendLog::InitCustomLogger();
        Grid::PLC->PlayerData = std::make_shared<PlayerData>();
    }

    engine::SceneObject& Tracked(std::string name, engine::SceneObject* parent = nullptr) {
        engine::SceneObject& object = Rig.Create(std::move(name), parent);
        object.Add<UIAnalyticsTracker>();
        return object;
    }

    GameRig Rig;
    AppEvents Events;
};

TEST_F(Analytics, EventsKeepTheNamesAndTheOrderThatTheirReadersKnow) {
    using enum Data::CurrencyType;
    const struct {
        std::function<void()> report;
        const char* event;
        const char* record;
    } cases[] = {
        {[] { AnalyticsHelper::AcquireCredits("Daily", 50, PremiumCoins); },
         R"(AcquirePremiumCoins=50 {"Reason":"Daily","Currency":"PremiumCoins"})",
         "<Value>50</Value><Currency>PremiumCoins</Currency>"},
        {[] { AnalyticsHelper::DiscountOffer({.RacketId = 37, .DiscountId = "d66"}, OfferAnswer::Skip); },
         R"(Discount=0 {"Type":"d66","Answer":"Skip","Racket":37})",
         "<Discount>d66</Discount><Answer>Skip</Answer><Item>37</Item>"},
        {[] { AnalyticsHelper::ClubHint("Coach", false, true); },
         R"(ClubHint=1 {"Type":"Coach","Skip":false,"DontDisplayAgain":false})",
         "<Skip>False</Skip><DontDisplayAgain>False</DontDisplayAgain><Stage>1</Stage>"},
        {[] {
             AnalyticsHelper::PayForMatch({.Type = MatchTypes::League}, {1, Energy});
         },
         R"(fb_mobile_spent_credits=0 {"Category":"League","Currency":"Energy"})",
         "<Value>1</Value><Currency>Energy</Currency>"},
        {[] {
             AnalyticsHelper::PayForMatch({.Type = MatchTypes::Quick, .ForAds = true}, {7, Coins});
         },
         R"(fb_mobile_spent_credits=1 {"Category":"QuickMatch","Currency":"Ad"})",
         "<Value>7</Value><Currency>Coins</Currency>"},
        {[] {
             AnalyticsHelper::SpendCredits("JoinTournament", "t1", {0, Coins});
         },
         R"(fb_mobile_spent_credits=0 {"Category":"JoinTournament","Product":"t1","Currency":"Free"})",
         "<ID>t1</ID><Value>0</Value>"},
        {[] { AnalyticsHelper::SpecialOffer("PremiumMembership", OfferAnswer::Purchase); },
         R"(SpecialOffer=1 {"Type":"PremiumMembership","Answer":"Purchase"})", "premiummembership"},
    };
    for (const auto& c : cases) {
        c.report();
        EXPECT_THAT(Events.Take(), ElementsAre(c.event));
        EXPECT_EQ(Rig.Telemetry(c.record).size(), 1u) << c.record;
    }
}

TEST_F(Analytics, WhatDidNotHappenIsNotReported) {
    AnalyticsHelper::AcquireCredits("Daily", 0, Data::CurrencyType::Coins);
    AnalyticsHelper::AcquireSkillPoints("Daily", 0);
    AnalyticsHelper::TutorialStep("Intro");  // this player's tutorial is complete
    AnalyticsHelper::ServerError(Networking::ErrorCode::TimeOut, "");
    AnalyticsHelper::PayForMatch({.Type = MatchTypes::Tournament}, {5});
    AnalyticsHelper::EndCompareUsers();
    EXPECT_THAT(Events.Take(), IsEmpty());
}

TEST_F(Analytics, TimesOfVideosAreRoundedHalfToEven) {
    AnalyticsHelper::ShowAds(Networking::ErrorCode::Canceled, "Fyber", 13.5f, 12.5f);
    const engine::Json& parameters = Events.All.at(0)["parameters"];
    EXPECT_EQ(parameters["WatchTime"].As<double>(), 12);
    EXPECT_EQ(parameters["RequestTime"].As<double>(), 14);
    EXPECT_EQ(parameters["IsTargeted"].As<std::string>(), "null");
}

TEST_F(Analytics, TheCommonParametersComeLastExceptInTheNetworksOwnEvents) {
    Grid::PLC->PlayerData->Name = "My AutoTest";
    AnalyticsHelper::Help("FAQ");
    FacebookUtility::LogSpendSkillPoints("Upgrade", 3);
    FacebookUtility::LogRate(true);

    EXPECT_THAT(Events.Take(), ElementsAre(HasSubstr(R"(Help {"Type":"FAQ","Group":"Autotest","Name":"My AutoTest",)"),
                                           HasSubstr(R"("Gamepad":false,"Reason":"Upgrade"})"),
                                           HasSubstr(R"("Gamepad":false,"Like":true})")));
}

TEST_F(Analytics, TheDeepestOpenInterfaceIsTheLastOpened) {
    engine::SceneObject& shop = Tracked("ShopWindow");
    engine::SceneObject& tab = Tracked("Bank", &shop);
    engine::SceneObject& message = Tracked("MessageWindow");
    EXPECT_EQ(UIAnalyticsTracker::LastOpenedUI(), "Bank");

    Rig.Frames(900, 0.1);
    tab.SetActive(false);
    EXPECT_EQ(Events.Take().back(), R"(CloseUI=1.5 {"Type":"Bank"})");
    EXPECT_EQ(UIAnalyticsTracker::LastOpenedUI(), "Message");

    message.SetActive(false);
    shop.SetActive(false);
    EXPECT_EQ(UIAnalyticsTracker::LastOpenedUI(), std::nullopt);
}

TEST_F(Analytics, AReplayIsReportedOnceWithTheWindowThatOfferedIt) {
    const MatchEndEventArgs end{.MatchInfo = std::make_shared<MatchInfo>(MatchInfo{.Type = MatchTypes::Replay})};
    UIManager::OpenWindow("SelectLanguageWindow", /*closeOthers*/ false);
    AnalyticsHelper::WatchHighlight("LeagueOwn");
    AnalyticsHelper::StartMatch({.Matchtype = MatchTypes::Replay});
    Rig.Frames(20, 0.1);
    Events.Take();

    AnalyticsHelper::EndMatch(end);
    AnalyticsHelper::EndMatch(end);
    EXPECT_THAT(Events.Take(), ElementsAre(R"(WatchReplay=2 {"Source":"SelectLanguage"})"));
}

TEST_F(Analytics, TheJournalNeverGrowsBeyondTwoFiles) {
    const std::string path = AnalyticsJournal::Path(), filling(100'000, 'x');
    for (int i = 0; i < 80; ++i) AnalyticsHelper::Help(filling);

    EXPECT_LE(std::filesystem::file_size(path), AnalyticsJournal::MaxFileBytes);
    EXPECT_LE(std::filesystem::file_size(path + ".old"), AnalyticsJournal::MaxFileBytes);
}

TEST_F(Career, TheFirstStartReportsARegistrationAndALogin) {
    EXPECT_EQ(Events.Named("fb_mobile_complete_registration").size(), 1u);
    EXPECT_EQ(Events.Named("UserLogin").size(), 1u);
    EXPECT_EQ(Events.Named("login").size(), 1u);
}

TEST_F(Career, ARewardIsReportedWithItsReason) {
    Events.Take();
    ASSERT_EQ(Finish(Grid::PLC->GetYoutubeClickRewardAsync()), Networking::ErrorCode::NoError);
    EXPECT_THAT(Events.Take(), testing::Contains(HasSubstr(R"(AcquirePremiumCoins=3 {"Reason":"Youtube")")));
}

}  // namespace
}  // namespace Utilities
