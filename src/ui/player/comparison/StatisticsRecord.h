#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct PlayerData;

/// One line of a comparison. Left is always the player.
struct StatisticsRecord {
    using Value = std::optional<std::int32_t>;

    std::string NameKey;
    Value LeftValue, RightValue;
    Value LeftValueSecond, RightValueSecond;  // in brackets; where both have one, these decide
    bool IsPercent = false;
    bool IsInverted = false;  // less is better
    bool ShowDelta = false;

    /// Also when the two are equal; never when one is missing.
    bool IsLeftBetter() const;
    /// Whether there is a difference to be coloured.
    bool Differs() const;

    /// "12(15)", "40%" or "-".
    std::string LeftText() const { return Text(LeftValue, LeftValueSecond); }
    std::string RightText() const { return Text(RightValue, RightValueSecond); }
    /// "+5"; empty when none is shown.
    std::string DeltaText() const;

    // The lines of the three pages.
    static std::vector<StatisticsRecord> Summary(const PlayerData& player, const PlayerData& target);
    static std::vector<StatisticsRecord> Statistics(const PlayerData& player, const PlayerData& target);
    static std::vector<StatisticsRecord> Skills(const PlayerData& player, const PlayerData& target);

private:
    std::string Text(Value value, Value second) const;
};
