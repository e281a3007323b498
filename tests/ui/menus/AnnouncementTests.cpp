#include "data/catalogue/GameConfig.h"
#include "support/BoxCareer.h"
#include "ui/menus/rewards/TournamentAnnouncementWindow.h"

namespace {

struct Announcement : BoxCareer {
    static const Data::TournamentScheduleRecord& Cup() { return *GameConfig::FindScheduledTournament("qthard"); }

    UI::TournamentAnnouncementWindow& Announce() {
        // The daily cup can always be entered, but only one that ends is announced.
        Run = Cup();
        Run.EndTime = PlayerController::ServerTime() + 86'400'000;
        return UI::TournamentAnnouncementWindow::Show(
            std::make_shared<Data::Notifications::TournamentAnnouncementNotification>(&Run));
    }

    Data::TournamentScheduleRecord Run;
};

TEST_F(Announcement, JoiningPaysOpensTheLeagueWindowAndIsRemembered) {
    BecomeAVeteran();
    const Data::PlayerCurrency before = Profile().Currency;
    Announce().OnJoinClicked();
    ASSERT_TRUE(Rig.Until([] { return UIManager::IsWindowOpened("LeagueUI"); }));
    EXPECT_NE(Profile().Currency, before);

    Reload();
    EXPECT_EQ(Profile().Tournaments.CurrentTournament, Cup().Id);
    EXPECT_TRUE(Profile().Hints.AnnouncedStartedTournaments.contains(Cup().Id));
}

}  // namespace
