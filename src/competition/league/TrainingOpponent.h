#pragma once

#include "competition/league/League.h"

class RandomGenerator;

/// The player whose agent the coach imitates in an advanced training: whoever won the last fixture against the player,
/// or else the next better or the next weaker player by rating. None if no other player's agent has learned anything.
/// Throws if the player is not in the league.
League::Player ChooseTrainingOpponent(const League& league, std::string_view playerId, RandomGenerator& random);
