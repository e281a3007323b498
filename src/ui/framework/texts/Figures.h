#pragma once

#include <cstdint>
#include <string>

struct LeagueFixtures;

/// How every window writes numbers.
namespace UI::Figures {

/// Gives "7:2".
std::string Score(std::int32_t own, std::int32_t opponent);
/// Of a match that somebody has left, it says so instead, in letters small enough for the place of a score.
std::string Score(const LeagueFixtures& match);

/// Gives "54%", or with a change that is not 0 "54% (+7)".
std::string Percent(std::int32_t value, std::int32_t change = 0);

/// Gives "125,640", with the separator of the player's language. Numbers of four digits have none, as ratings do.
std::string Count(std::int32_t value);

/// Gives "97.2" for 972, with the decimal sign of the player's language.
std::string Tenths(std::int32_t value);

}  // namespace UI::Figures
