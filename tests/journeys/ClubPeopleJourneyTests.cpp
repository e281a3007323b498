#include "support/PreparedCareer.h"

namespace {

using ClubPeople = PreparedCareer;

TEST_F(ClubPeople, TheStrangerOnTheBenchInvitesToAQuickMatch) {
    StartWith([](PlayerData& profile) { profile.Statistics.TrainingMatchesPlayed = 2; });
    Rig.Run(
        "click QuickMatchOpponent\nwait window = QuickMatchWindow\nwait 2\npicture invitation\n"
        "key Escape\nwait window = none\nwait 1\nclick QuickMatchOpponent\nwait window = QuickMatchWindow");
}

}  // namespace
