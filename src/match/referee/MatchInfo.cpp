/*
 * Works out what a match can't answer from its plain fields: where it is played, what the opponent
 * is called, and a text for the log. The place is resolved on the first request and kept in a
 * mutable field, so a const match can still change there.
 */
#include "match/referee/MatchInfo.h"

#include "core/runtime/IBugReportService.h"
#include "core/session/Grid.h"
#include "data/catalogue/CoachInfo.h"
#include "data/profile/PlayerData.h"
#include "data/rules/ProfileQueries.h"
#include "engine/base/Format.h"
#include "profile/controller/PlayerController.h"

const Data::LocationInfo* MatchInfo::Location() const {
    if (!ChosenLocation) {
        const auto& player = Grid::PLC && Grid::PLC->PlayerData ? Grid::PLC->PlayerData : PlayerData;
        // The session's profile goes before the match's own, and an empty one stands in when there
        // is neither.
        ChosenLocation = PlayerDataUtility::GetCurrentLocation(player ? *player : ::PlayerData());
        Grid::BugReporter->SendAutoReport(engine::Format("Location is not set for {0} match", Type));
    }
    return ChosenLocation;
}

std::string MatchInfo::OpponentName() const {
    if (SelectedCoach) return SelectedCoach->LocalizedName();
    return OpponentData ? OpponentData->Name : std::string();
}

std::string MatchInfo::GetLog() const {
    return engine::Format(
        "\nMatch Type: {0}\nTraining Type: {1}\nIs Help Match: {2}\nIs First tutorial Match: {3}\nIs Started: {4}"
        "\nIs Complete: {5}\nIs TieBreakOnly: {6}\nFor Ads: {7}\nIs Saved: {8}\nIs Replay: {9}\nIs Played: {5}",
        Type, TrainingType, IsHelpMatch, IsFirstTutorialMatch, IsStarted, IsComplete, IsTieBreakOnly, ForAds, IsSaved,
        IsReplay());
}
