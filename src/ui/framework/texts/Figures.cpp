/*
 * Builds the number texts for labels. The thousands and decimal signs are looked up at each call,
 * so a text already built keeps the signs of its language.
 */
#include "ui/framework/texts/Figures.h"

#include "core/text/LocalizationManager.h"
#include "data/competition/LeagueFixtures.h"
#include "engine/base/Format.h"

namespace UI::Figures {
namespace {

// 9999 stays "9999", while 10000 is the first number to get a separator.
constexpr std::int32_t FirstGrouped = 10'000;

}  // namespace

std::string Score(std::int32_t own, std::int32_t opponent) {
    return engine::Format("{0}:{1}", own, opponent);
}

std::string Score(const LeagueFixtures& match) {
    if (match.WasLeft()) return "<style=label-strong>" + LocalizationManager::Text("league.schedule.left") + "</style>";

    std::string score = match.ScoreString();
    std::erase(score, ' ');
    return score;
}

std::string Percent(std::int32_t value, std::int32_t change) {
    // The two-part format writes the sign itself: 7 gives "(+7)" and -3 gives "(-3)".
    return engine::Format(change == 0 ? "{0}%" : "{0}% ({1:+#;-#})", value, change);
}

std::string Count(std::int32_t value) {
    std::string digits = std::to_string(value);
    if (value < FirstGrouped) return digits;

    const std::string separator = LocalizationManager::Text("number.thousands");
    // Works from the right, so that an insertion does not shift the places still to come: 1234567
    // is split at 4, then at 1.
    for (auto at = std::ssize(digits) - 3; at > 0; at -= 3) digits.insert(at, separator);
    return digits;
}

std::string Tenths(std::int32_t value) {
    return engine::Format("{0}{1}{2}", value / 10, LocalizationManager::Text("number.decimal"), value % 10);
}

}  // namespace UI::Figures
