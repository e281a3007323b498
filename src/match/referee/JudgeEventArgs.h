#pragma once

#include <cstdint>
#include <glm/vec3.hpp>
#include <memory>
#include <optional>

#include "match/referee/GoalReasonTypes.h"
#include "match/referee/MatchInfo.h"
#include "match/referee/score/Score.h"
#include "match/referee/score/ScoringTypes.h"

class Character;
struct JudgeFrameFullScore;
struct LeagueFixtures;
struct MatchStatisticsData;
struct Record;
struct ServeCharactersState;
struct ServeStatisticsData;

// What the referee's events carry. Plain pointers look at live data and are good for the call: who keeps them copies.

struct MatchStartingEventArgs {
    std::shared_ptr<MatchInfo> Match;
    Character* BottomCharacter = nullptr;
    Character* TopCharacter = nullptr;
};

struct MatchStartEventArgs {
    Character* BottomCharacter = nullptr;
    Character* TopCharacter = nullptr;
    const Data::CoachInfo* SelectedCoach = nullptr;
    MatchTypes Matchtype = MatchTypes::None;
    bool IsReplay = false;
    std::int32_t Seed = 0;
    const ::Score* Score = nullptr;
    std::shared_ptr<::MatchInfo> MatchInfo;
};

struct MatchEndEventArgs {
    std::shared_ptr<::MatchInfo> MatchInfo;
    std::shared_ptr<MatchStatisticsData> Statistics;
    std::shared_ptr<Record> GameplayRecord;
    PlayerCourtSides WinnerSide = PlayerCourtSides::None;
    ::Score Score;  // all the points that each side won in the match
    bool IsForceStop = false;
    Character* BottomCharacter = nullptr;
    Character* TopCharacter = nullptr;
    bool IsMatchTimeLimitReached = false;
    bool IsDevCompleted = false;
    std::optional<std::int32_t> HighlightScore;
    std::shared_ptr<LeagueFixtures> Fixture;  // the one in play; none outside a career

    MatchTypes MatchType() const { return MatchInfo->Type; }
    bool IsReplay() const { return MatchInfo->IsReplay(); }
    const Data::CoachInfo* SelectedCoach() const { return MatchInfo->SelectedCoach; }
};

struct NewServeEventArgs {
    PlayerCourtSides ServeSide = PlayerCourtSides::None;
    const ::Score* Score = nullptr;
    const JudgeFrameFullScore* BeforeNewServeJudgeState = nullptr;
    const ServeCharactersState* BeforeNewServeCharactersState = nullptr;
    GoalReasonTypes GoalReason = GoalReasonTypes::None;  // why the point before was decided
    PreServeAnnouncementType PreServeAnnouncement = PreServeAnnouncementType::None;
    ::LastBallStatusType LastBallStatusType = ::LastBallStatusType::None;
    std::int32_t ServeIndex = 0;
};

struct GoalEventArgs {
    std::shared_ptr<::MatchInfo> MatchInfo;
    PlayerCourtSides GoalOfPlayer = PlayerCourtSides::None;  // None for a first fault
    const ::Score* Score = nullptr;                          // with this point counted, so it is 0:0 after a won game
    GoalReasonTypes GoalReason = GoalReasonTypes::None;
    bool IsMatchBall = false;
    LastBallStatusType BallStatusType = LastBallStatusType::None;
    const ServeStatisticsData* ServeStatistics = nullptr;  // none when a developer gave a game or a set
};

struct PreGoalEventArgs {
    PlayerCourtSides GoalOfPlayer = PlayerCourtSides::None;  // who struck the ball that cannot be reached
};

struct JudgeUpdateArgs {
    PlayerCourtSides ServeSide = PlayerCourtSides::None;
    std::int32_t BallGroundTouchCount = 0;
    PlayerCourtSides LastHitSide = PlayerCourtSides::None;
    const ::Score* Score = nullptr;
    bool IsServing = false;
};

struct BallOnGroundScoreCheckEventArgs {
    glm::vec3 BouncePosition;
    glm::vec3 OutOfTargetareaDistance;  // zero for a ball that is in
    bool IsOnGroundCheck = false;       // false for a bounce that was only foreseen
};
