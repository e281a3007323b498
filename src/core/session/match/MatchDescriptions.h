#pragma once

#include <memory>

#include "core/types/MatchTypes.h"

struct LeagueFixtures;
struct MatchInfo;
struct PlayerData;
namespace Data {
struct CoachInfo;
}

/// These functions describe each kind of match: who plays whom, where, and for how long. The player who is logged in is
/// at the bottom. If no comment says otherwise, the match is played in the player's own club and in the referee's
/// current format.
namespace Session::Describe {

using Match = std::shared_ptr<MatchInfo>;

Match FreeHits();
/// A single tiebreak.
Match Tutorial(TutorialType lesson, bool isTutorialComplete, bool isFullMatchRequested);
/// The coach plays with the skills and the agent of `opponent`.
Match Mirror(PlayerData& opponent, const Data::CoachInfo& coach);
Match Training(const Data::CoachInfo& coach, TrainingType type);
/// Played in the opponent's club.
Match League(const LeagueFixtures& fixture);
Match Friendly(std::shared_ptr<PlayerData> opponent, FriendlyMatchType subtype);
/// Played in the tournament's club, or in the opponent's if the tournament has none.
Match Tournament(const LeagueFixtures& fixture);
/// A single tiebreak in the opponent's club.
Match Quick(std::shared_ptr<PlayerData> opponent, bool forAds);
Match Developer(std::shared_ptr<PlayerData> opponent);

}  // namespace Session::Describe
