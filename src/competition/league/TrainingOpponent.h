#pragma once

#include "competition/league/League.h"

class RandomGenerator;

/// Whose agent the coach imitates in an advanced training: whoever won the last fixture against the player, or else the
/// next better or the next weaker player by rating. None when no other player's agent has learned anything. Throws for
/// a player who is not in the league.
League::Player ChooseTrainingOpponent(const League& league, std::string_view playerId, RandomGenerator& random);
