#pragma once

#include "backend/messages/FileReference.h"
#include "backend/messages/PurchaseResponse.h"
#include "backend/messages/RequestMessage.h"
#include "core/types/MatchTypes.h"
#include "data/competition/LeagueFixtures.h"
#include "data/profile/PlayerStatistics.h"

namespace Networking::Messages {

// Starting a match pays for it. `Sets` and `Games` are taken from the MatchInfo; they are none for a single tiebreak.

struct StartFixtureRequest {
    static constexpr std::string_view Type = "OnFixtureStarted";
    using Reply = PurchaseResponse;

    std::string FixtureId;
    std::optional<std::int32_t> Sets;
    std::optional<std::int32_t> Games;

    template <class V> static void Fields(V& v) {
        v("FixtureID", &StartFixtureRequest::FixtureId);
        v("Sets", &StartFixtureRequest::Sets);
        v("Games", &StartFixtureRequest::Games);
    }
};

using StartTournamentMatchResponse = PurchaseResponse;

struct StartTournamentMatchRequest {
    static constexpr std::string_view Type = "OnTMStarted";
    using Reply = StartTournamentMatchResponse;

    std::string FixtureId;
    std::optional<std::int32_t> Sets;
    std::optional<std::int32_t> Games;

    template <class V> static void Fields(V& v) {
        v("FixtureID", &StartTournamentMatchRequest::FixtureId);
        v("Sets", &StartTournamentMatchRequest::Sets);
        v("Games", &StartTournamentMatchRequest::Games);
    }
};

struct StartFriendlyMatchRequest {
    static constexpr std::string_view Type = "OnFriendlyStarted";
    using Reply = PurchaseResponse;

    std::optional<std::int32_t> Sets;
    std::optional<std::int32_t> Games;

    template <class V> static void Fields(V& v) {
        v("Sets", &StartFriendlyMatchRequest::Sets);
        v("Games", &StartFriendlyMatchRequest::Games);
    }
};

struct StartQuickMatchResponse {
    std::optional<Data::PlayerCurrency> Currency;
    std::string FixtureId;

    template <class V> static void Fields(V& v) {
        v("Currency", &StartQuickMatchResponse::Currency);
        v("QMID", &StartQuickMatchResponse::FixtureId);
    }
};

struct StartQuickMatchRequest {
    static constexpr std::string_view Type = "OnQMStarted";
    using Reply = StartQuickMatchResponse;

    std::optional<std::int32_t> Sets;
    std::optional<std::int32_t> Games;
    std::string OpponentId;
    bool ForAd = false;  // true if the player has watched an advertisement instead of paying

    template <class V> static void Fields(V& v) {
        v("Sets", &StartQuickMatchRequest::Sets);
        v("Games", &StartQuickMatchRequest::Games);
        v("OpponentId", &StartQuickMatchRequest::OpponentId);
        v("ForAd", &StartQuickMatchRequest::ForAd);
    }
};

struct StartTrainingRequest {
    static constexpr std::string_view Type = "OnTrainingStarted";
    using Reply = PurchaseResponse;

    ::TrainingType TrainingType = ::TrainingType::None;
    std::optional<std::int32_t> Sets;
    std::optional<std::int32_t> Games;
    bool IsTutorial = false;  // the first match of the tutorial

    /// The request for a MatchInfo, which is a template parameter because this layer does not know that type. Every
    /// lesson of the tutorial counts as a basic training.
    static StartTrainingRequest For(const auto& match) {
        const ::TrainingType type = match.Type == MatchTypes::Tutorial ? ::TrainingType::Basic : match.TrainingType;
        return {type, match.SetsCount, match.GamesCount, match.IsFirstTutorialMatch};
    }

    template <class V> static void Fields(V& v) {
        v("TrainingType", &StartTrainingRequest::TrainingType);
        v("Sets", &StartTrainingRequest::Sets);
        v("Games", &StartTrainingRequest::Games);
        v("Tutorial", &StartTrainingRequest::IsTutorial);
    }
};

struct SaveMatchResponse {
    std::optional<Data::PlayerStatistics> PlayerStats;
    std::int32_t EloRating = 0;
    std::int32_t OldEloRating = 0;
    std::int32_t OpponentEloRating = 0;
    std::int32_t OpponentOldEloRating = 0;
    std::optional<Data::PlayerCurrency> Currency;

    template <class V> static void Fields(V& v) {
        v("PlayerStats", &SaveMatchResponse::PlayerStats);
        v("ELO", &SaveMatchResponse::EloRating);
        v("OldELO", &SaveMatchResponse::OldEloRating);
        v("ELO1", &SaveMatchResponse::OpponentEloRating);
        v("OldELO1", &SaveMatchResponse::OpponentOldEloRating);
        v("Currency", &SaveMatchResponse::Currency);
    }
};

/// The base of the requests that save a match.
struct AbstractSaveMatchRequest {
    using Reply = SaveMatchResponse;

    MatchOutcome MatchStats;
    std::int32_t Score0 = 0;  // the bottom side's sets in a full match, or else its points
    std::int32_t Score1 = 0;
    float MatchTime = 0;  // in seconds

    void SetStats(const MatchOutcome& stats);

    template <class V> static void Fields(V& v) {
        v("Stats", &AbstractSaveMatchRequest::MatchStats);
        v("Score0", &AbstractSaveMatchRequest::Score0);
        v("Score1", &AbstractSaveMatchRequest::Score1);
        v("MatchTime", &AbstractSaveMatchRequest::MatchTime);
    }
};

/// The result of a fixture of a league or a tournament.
struct AbstractSaveFixtureRequest : AbstractSaveMatchRequest {
    std::string FixtureId;
    std::string OpponentId;

    AbstractSaveFixtureRequest() = default;
    AbstractSaveFixtureRequest(const LeagueFixtures& fixture, const MatchOutcome& stats);

    SignedText Signed() const;

    template <class V> static void Fields(V& v) {
        AbstractSaveMatchRequest::Fields(v);
        v("FixtureID", &AbstractSaveFixtureRequest::FixtureId);
        v("OpponentId", &AbstractSaveFixtureRequest::OpponentId);
    }
};

struct SavePlayedFixtureRequest : AbstractSaveFixtureRequest {
    static constexpr std::string_view Type = "SavePlayedFixture";
    using AbstractSaveFixtureRequest::AbstractSaveFixtureRequest;
};

struct SavePlayedTournamentRequest : AbstractSaveFixtureRequest {
    static constexpr std::string_view Type = "SavePlayedTM";
    using AbstractSaveFixtureRequest::AbstractSaveFixtureRequest;
};

struct SavePlayedFriendlyRequest : AbstractSaveMatchRequest {
    static constexpr std::string_view Type = "SavePlayedFriendly";

    SavePlayedFriendlyRequest() = default;
    explicit SavePlayedFriendlyRequest(const MatchOutcome& stats) { SetStats(stats); }
};

struct SavePlayedTrainingRequest : AbstractSaveMatchRequest {
    static constexpr std::string_view Type = "SavePlayedTraining";

    SavePlayedTrainingRequest() = default;
    SavePlayedTrainingRequest(std::string_view trainingId, const MatchOutcome& stats, bool isTutorial)
        : TrainingId(trainingId), IsTutorial(isTutorial) {
        SetStats(stats);
    }

    std::string TrainingId;
    bool IsTutorial = false;

    template <class V> static void Fields(V& v) {
        AbstractSaveMatchRequest::Fields(v);
        v("TType", &SavePlayedTrainingRequest::TrainingId);
        v("Tutorial", &SavePlayedTrainingRequest::IsTutorial);
    }
};

struct SaveQuickMatchRequest : AbstractSaveMatchRequest {
    static constexpr std::string_view Type = "SavePlayedQM";

    SaveQuickMatchRequest() = default;
    SaveQuickMatchRequest(std::string_view opponentId, const MatchOutcome& stats) : OpponentId(opponentId) {
        SetStats(stats);
    }

    std::string OpponentId;

    template <class V> static void Fields(V& v) {
        AbstractSaveMatchRequest::Fields(v);
        v("OpponentId", &SaveQuickMatchRequest::OpponentId);
    }
};

struct SavePlayedChallengeRequest {
    static constexpr std::string_view Type = "SavePlayedChallenge";
    using Reply = SaveMatchResponse;

    TutorialType ChallengeType = TutorialType::Common;

    template <class V> static void Fields(V& v) { v("ChallengeType", &SavePlayedChallengeRequest::ChallengeType); }
};

/// Tells the server to which match an uploaded recording belongs.
struct SaveRecordingForFixtureRequest {
    static constexpr std::string_view Type = "SaveRecordingForFixture";

    std::string FixtureId;
    std::string OpponentId;
    std::int32_t PlayerScore = 0;
    std::int32_t OpponentScore = 0;
    bool IsTieBreak = false;
    std::optional<std::int32_t> HighlightRating;
    bool NoRecordingForOpponent = false;
    std::int32_t Format = 0;  // as a RecordFormatMode
    std::optional<FileReference> Recording;

    template <class V> static void Fields(V& v) {
        v("FixtureID", &SaveRecordingForFixtureRequest::FixtureId);
        v("OpponentId", &SaveRecordingForFixtureRequest::OpponentId);
        v("score_0", &SaveRecordingForFixtureRequest::PlayerScore);
        v("score_1", &SaveRecordingForFixtureRequest::OpponentScore);
        v("TieBreak", &SaveRecordingForFixtureRequest::IsTieBreak);
        v("HR", &SaveRecordingForFixtureRequest::HighlightRating);
        v("NOOP", &SaveRecordingForFixtureRequest::NoRecordingForOpponent);
        v("Format", &SaveRecordingForFixtureRequest::Format);
        v("Recording", &SaveRecordingForFixtureRequest::Recording);
    }
};

}  // namespace Networking::Messages
