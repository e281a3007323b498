#pragma once

#include <string>

#include "data/items/RewardData.h"

/// The coins and premium coins of a reward, in the player's language.
std::string RewardToString(const Data::RewardData& reward);
