#pragma once

#include <cstdint>
#include <string>

class LeagueFixtures;

/// How every window writes figures.
namespace UI::Figures {

/// "7:2".
std::string Score(std::int32_t own, std::int32_t opponent);
std::string Score(const LeagueFixtures& match);

/// "54%", or with a change that is not 0 "54% (+7)".
std::string Percent(std::int32_t value, std::int32_t change = 0);

/// "125,640", with the sign of the player's language. Four digits stand together, as in a rating.
std::string Count(std::int32_t value);

}  // namespace UI::Figures
