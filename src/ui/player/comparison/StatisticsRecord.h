#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

struct PlayerData;

/// One line of a comparison. The left value is always the player's.
struct StatisticsRecord {
    using Value = std::optional<std::int32_t>;

    std::string NameKey;
    Value LeftValue, RightValue;
    Value LeftValueSecond, RightValueSecond;  // shown in brackets; if both sides have one, these decide who is better
    bool IsPercent = false;
    bool IsInverted = false;  // less is better
    bool ShowDelta = false;

    /// Whether the player's value is at least as good; false when one of the values is missing.
    bool IsLeftBetter() const;
    /// Whether the values differ, and so are coloured.
    bool Differs() const;

    /// The value as a text: "12(15)", "40%" or "-".
    std::string LeftText() const { return Text(LeftValue, LeftValueSecond); }
    std::string RightText() const { return Text(RightValue, RightValueSecond); }
    /// The difference as a text, such as "+5"; empty when none is shown.
    std::string DeltaText() const;

    // The lines for each of the three pages.
    static std::vector<StatisticsRecord> Summary(const PlayerData& player, const PlayerData& target);
    static std::vector<StatisticsRecord> Statistics(const PlayerData& player, const PlayerData& target);
    static std::vector<StatisticsRecord> Skills(const PlayerData& player, const PlayerData& target);

private:
    std::string Text(Value value, Value second) const;
};
