#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "core/types/PlayerCourtSides.h"

class RecordBinaryReader;
class RecordBinaryWriter;
struct ScoreFullSerializable;

/// The counts of a match; MatchLogicType knows what they mean. The live one is `Grid::JDG->Score()`.
struct Score {
    /// The points of the current game or tiebreak, counted 0, 1, 2...
    std::int32_t PointBottomPlayerScore = 0;
    std::int32_t PointTopPlayerScore = 0;

    /// The games of every set that was begun, the current one last. Both are equally long and never empty.
    std::vector<std::int32_t> GameBottomPlayerScoreList{0};
    std::vector<std::int32_t> GameTopPlayerScoreList{0};

    Score() = default;
    Score(std::int32_t bottomScore, std::int32_t topScore)
        : PointBottomPlayerScore(bottomScore), PointTopPlayerScore(topScore) {}

    std::int32_t BottomPlayerScore() const { return PointBottomPlayerScore; }
    std::int32_t TopPlayerScore() const { return PointTopPlayerScore; }
    std::int32_t TotalScore() const { return PointBottomPlayerScore + PointTopPlayerScore; }

    /// The games won in the current set.
    std::int32_t GameBottomPlayerScore() const { return GameBottomPlayerScoreList.back(); }
    std::int32_t GameTopPlayerScore() const { return GameTopPlayerScoreList.back(); }
    void SetCurrentGames(std::int32_t bottom, std::int32_t top);

    /// Completed sets won.
    std::int32_t SetBottomPlayerScore() const;
    std::int32_t SetTopPlayerScore() const;

    /// Who is ahead by sets, else by games, else by points; `None` when all three are level.
    PlayerCourtSides GetLeadingPlayer() const;
    bool IsCharacterLeadingWithPoints(PlayerCourtSides side, std::int32_t points) const;

    /// These three look at the points only, not at games and sets.
    bool Equals(const Score& other) const;
    std::uint32_t CalcScoreDifference(const Score& other) const;
    void Copy(const Score& other);

    /// Adds a point; `None` counts for the bottom side.
    void AddPointPlayerScore(PlayerCourtSides player);
    void AddGamePlayerScore(PlayerCourtSides player);
    void ResetPointScore() { PointBottomPlayerScore = PointTopPlayerScore = 0; }
    void AdvanceToNextSet();
    void Reset();

    Score DeepClone() const { return *this; }
    ScoreFullSerializable GetAsFullScore() const;

    /// "2:1"
    std::string ToString() const;

    /// Writes the points only, in 8 bytes.
    void Serialize(RecordBinaryWriter& writer) const;
    void Deserialize(RecordBinaryReader& reader);

    bool operator==(const Score&) const = default;
};

/// A score that takes its games into the recording too.
struct ScoreFullSerializable : Score {
    using Score::Score;
    explicit ScoreFullSerializable(const Score& score) : Score(score) {}

    void Serialize(RecordBinaryWriter& writer) const;
    /// Throws engine::BadData for games that no match can have.
    void Deserialize(RecordBinaryReader& reader);
};
