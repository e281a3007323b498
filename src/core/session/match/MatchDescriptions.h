#pragma once

#include <memory>

#include "core/types/MatchTypes.h"

struct LeagueFixtures;
struct MatchInfo;
struct PlayerData;
namespace Data {
struct CoachInfo;
}

/// Who plays whom, where and how long, for each kind of match. The player who is logged in has the bottom side. Unless
/// a comment says otherwise, a match is played in their own club and in the format that the referee holds.
namespace Session::Describe {

using Match = std::shared_ptr<MatchInfo>;

Match FreeHits();
/// A single tiebreak.
Match Tutorial(TutorialType lesson, bool isTutorialComplete, bool isFullMatchRequested);
/// The coach plays with the opponent's skills and agent.
Match Mirror(PlayerData& opponent, const Data::CoachInfo& coach);
Match Training(const Data::CoachInfo& coach, TrainingType type);
/// In the opponent's club.
Match League(const LeagueFixtures& fixture);
Match Friendly(std::shared_ptr<PlayerData> opponent, FriendlyMatchType subtype);
/// In the tournament's club, or else the opponent's.
Match Tournament(const LeagueFixtures& fixture);
/// A single tiebreak in the opponent's club.
Match Quick(std::shared_ptr<PlayerData> opponent, bool forAds);
Match Developer(std::shared_ptr<PlayerData> opponent);

}  // namespace Session::Describe
