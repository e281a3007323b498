/*
 * Adds up match reports and fault texts into counters and maps, and turns those into text on
 * request. Add takes one finished report at a time and passes any slide on to AddFault, which can
 * also be called directly. The Describe methods only read the totals, so they can be called at any
 * moment, even before the first match.
 */
#include "devtools/match/MatchSummary.h"

#include <algorithm>
#include <limits>

#include "engine/base/Format.h"
#include "engine/scene/Clock.h"

using engine::Format;

void MatchSummary::Add(const MatchReport& match) {
    ++_matches;
    _bottomWins += match.Winner == PlayerCourtSides::BottomPlayer;
    _firstFaults += match.FirstFaults;
    _steps += match.Steps;
    _stepsAtTheNet += match.StepsAtTheNet;
    for (const MatchReport::Point& point : match.Points) {
        ++_points;
        ++_endings[point.Ending];
        ++_ralliesByStrikes[point.Strikes];
    }
    // However many slides a match had, it adds one to this fault's count.
    if (match.Slides > 0) AddFault("A character moved other than by its animation", match.Seed);
}

void MatchSummary::AddFault(std::string_view text, std::int32_t seed) {
    // Without a line break, find gives npos and the whole text is the key. try_emplace leaves an
    // existing entry alone: "A\nx" with seed 7, then "A\ny" with seed 9, give one entry with count
    // 2 and first seed 7.
    const auto [kind, isNew] = _faults.try_emplace(std::string(text.substr(0, text.find('\n'))), Fault{0, seed});
    ++kind->second.Count;
}

double MatchSummary::SimulatedSeconds() const {
    return static_cast<double>(_steps) * engine::Clock::Step;
}

std::string MatchSummary::ShareOfPoints(std::string_view name, std::int64_t count) const {
    // Dividing by at least 1 avoids 0/0 when there are no points. 3 of 12 points give 25.0.
    const double percent = 100.0 * static_cast<double>(count) / static_cast<double>(std::max<std::int64_t>(_points, 1));
    return Format("  {0,-13}{1,7}{2,7:0.0} %\n", name, count, percent);
}

std::string MatchSummary::DescribePlay() const {
    std::string text = Format("{0} matches, {1} won by the bottom side; {2} points, {3} first faults\n", _matches,
                              _bottomWins, _points, _firstFaults);
    text += Format("The net held a character back in {0} of {1} steps\n\nHow points ended\n", _stepsAtTheNet, _steps);
    // Walks the enum and not the map, so an ending that never occurred still gets its line, with
    // 0.
    for (const PointEnding ending : engine::EnumValues<PointEnding>()) {
        const auto found = _endings.find(ending);
        text += ShareOfPoints(engine::ToText(ending), found == _endings.end() ? 0 : found->second);
    }
    return text + DescribeRallies();
}

std::string MatchSummary::DescribeRallies() const {
    // Guards both the division by _points and rbegin() on an empty map.
    if (_points == 0) return {};

    std::int64_t strikes = 0;
    for (const auto& [length, count] : _ralliesByStrikes) strikes += length * count;
    std::string text =
        Format("\nStrikes in a rally: {0:0.0} on average, {1} at most\n",
               static_cast<double>(strikes) / static_cast<double>(_points), _ralliesByStrikes.rbegin()->first);

    constexpr struct {
        std::string_view Name;
        std::int32_t Longest;
    } Bands[] = {{"1", 1},        {"2 to 3", 3},    {"4 to 6", 6},
                 {"7 to 10", 10}, {"11 to 20", 20}, {"over 20", std::numeric_limits<std::int32_t>::max()}};
    // The iterator carries on from band to band. This needs the map's ascending keys and ascending
    // bands; the last band has no real limit, so no rally is left out.
    auto rally = _ralliesByStrikes.begin();
    for (const auto& band : Bands) {
        std::int64_t count = 0;
        for (; rally != _ralliesByStrikes.end() && rally->first <= band.Longest; ++rally) count += rally->second;
        text += ShareOfPoints(band.Name, count);
    }
    return text;
}

std::string MatchSummary::DescribeFaults() const {
    if (_faults.empty()) return "Nothing was reported as broken\n";

    std::string text = "Reported as broken\n";
    for (const auto& [what, fault] : _faults) {
        text += Format("  {0,6} x, first with seed {1}: {2}\n", fault.Count, fault.FirstSeed, what);
    }
    return text;
}
