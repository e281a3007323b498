#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "core/types/MatchTypes.h"

struct PlayerData;
namespace Data {
struct CoachInfo;
struct LocationInfo;
struct TournamentScheduleRecord;
}  // namespace Data

/// Describes a match to play. The session fills it and keeps it as its current match; the referee plays it.
struct MatchInfo {
    MatchTypes Type = MatchTypes::League;
    ::TrainingType TrainingType = ::TrainingType::None;
    ::TutorialType TutorialType = ::TutorialType::Common;
    FriendlyMatchType FriendlyMatchSubType = FriendlyMatchType::None;
    std::shared_ptr<const Data::TournamentScheduleRecord> Tournament;

    std::shared_ptr<::PlayerData> PlayerData;  // the player of the bottom side
    std::shared_ptr<::PlayerData> OpponentData;
    const Data::CoachInfo* SelectedCoach = nullptr;  // plays the opponent in training and in the tutorial

    /// What the screens, the requests and the recording say of the format. The referee plays by its own settings.
    bool IsTieBreakOnly = true;
    std::optional<std::int32_t> SetsCount;  // none for a single tiebreak
    std::optional<std::int32_t> GamesCount;

    std::int32_t RngSeed = 0;
    std::string LinkToRecording;  // what a replay plays

    bool IsHelpMatch = false;  // repeats a part of a finished tutorial, and pays nothing
    bool IsFirstTutorialMatch = false;
    bool ForAds = false;  // a quick match paid for by watching an advertisement
    bool IsDevTriggered = false;
    bool IsDisplayPreMatchAnimation = true;

    /// The court takes input only between the first two.
    bool IsStarted = false;
    bool IsComplete = false;
    bool IsSaved = false;

    /// Read it through Location.
    mutable const Data::LocationInfo* ChosenLocation = nullptr;

    /// Where it is played. When none was chosen, that is reported once and the player's own club is taken.
    const Data::LocationInfo* Location() const;

    bool IsReplay() const { return Type == MatchTypes::Replay; }
    bool IsTutorial(::TutorialType type) const { return Type == MatchTypes::Tutorial && TutorialType == type; }
    /// The opponent's name as the screens show it; the coach's name when a coach plays.
    std::string OpponentName() const;
    std::string GetLog() const;
};
