/*
 * Keeps the bare counts of points and games and derives the sets from them, without knowing when a
 * game or set is won. The two lists of games are read in pairs by index and by their last entry,
 * so whatever changes them must keep them equally long and not empty. Score records its points
 * alone, and ScoreFullSerializable appends the games.
 */
#include "match/referee/score/Score.h"

#include <cstdlib>
#include <tuple>

#include "core/types/GameplayExtentions.h"
#include "core/util/RecordBinaryReader.h"
#include "core/util/RecordBinaryWriter.h"
#include "engine/base/Format.h"

namespace {

std::int32_t CompletedSetsWon(const std::vector<std::int32_t>& games, const std::vector<std::int32_t>& otherGames) {
    std::int32_t won = 0;
    // Leaves out the last entry, the set in play. Games of 6, 3, 2 against 4, 6, 1 give one set
    // each; a level set counts for nobody.
    for (std::size_t set = 0; set + 1 < games.size(); ++set) won += games[set] > otherGames[set];
    return won;
}

}  // namespace

void Score::SetCurrentGames(std::int32_t bottom, std::int32_t top) {
    GameBottomPlayerScoreList.back() = bottom;
    GameTopPlayerScoreList.back() = top;
}

std::int32_t Score::SetBottomPlayerScore() const {
    return CompletedSetsWon(GameBottomPlayerScoreList, GameTopPlayerScoreList);
}

std::int32_t Score::SetTopPlayerScore() const {
    return CompletedSetsWon(GameTopPlayerScoreList, GameBottomPlayerScoreList);
}

PlayerCourtSides Score::GetLeadingPlayer() const {
    const std::tuple bottom{SetBottomPlayerScore(), GameBottomPlayerScore(), BottomPlayerScore()};
    const std::tuple top{SetTopPlayerScore(), GameTopPlayerScore(), TopPlayerScore()};
    // Tuples compare from the first element on, so one set and no games beats no sets and five
    // games.
    if (bottom == top) return PlayerCourtSides::None;
    return bottom > top ? PlayerCourtSides::BottomPlayer : PlayerCourtSides::TopPlayer;
}

bool Score::IsCharacterLeadingWithPoints(PlayerCourtSides side, std::int32_t points) const {
    return side == GetLeadingPlayer() && std::abs(BottomPlayerScore() - TopPlayerScore()) >= points;
}

bool Score::Equals(const Score& other) const {
    return BottomPlayerScore() == other.BottomPlayerScore() && TopPlayerScore() == other.TopPlayerScore();
}

std::uint32_t Score::CalcScoreDifference(const Score& other) const {
    // Compares totals, so 2:1 and 1:2 differ by 0, and 3:1 and 1:1 by 2.
    return static_cast<std::uint32_t>(std::abs(TotalScore() - other.TotalScore()));
}

void Score::Copy(const Score& other) {
    PointBottomPlayerScore = other.PointBottomPlayerScore;
    PointTopPlayerScore = other.PointTopPlayerScore;
}

void Score::AddPointPlayerScore(PlayerCourtSides player) {
    ++(IsTop(player) ? PointTopPlayerScore : PointBottomPlayerScore);
}

void Score::AddGamePlayerScore(PlayerCourtSides player) {
    ++(IsTop(player) ? GameTopPlayerScoreList : GameBottomPlayerScoreList).back();
}

void Score::AdvanceToNextSet() {
    // The new entry also makes the previous set a completed one for CompletedSetsWon.
    GameBottomPlayerScoreList.push_back(0);
    GameTopPlayerScoreList.push_back(0);
}

void Score::Reset() {
    ResetPointScore();
    // One zero each, since back() needs an entry.
    GameBottomPlayerScoreList = {0};
    GameTopPlayerScoreList = {0};
}

ScoreFullSerializable Score::GetAsFullScore() const {
    return ScoreFullSerializable(*this);
}

std::string Score::ToString() const {
    return engine::Format("{0}:{1}", PointBottomPlayerScore, PointTopPlayerScore);
}

void Score::Serialize(RecordBinaryWriter& writer) const {
    writer.Write(PointBottomPlayerScore);
    writer.Write(PointTopPlayerScore);
}

void Score::Deserialize(RecordBinaryReader& reader) {
    PointBottomPlayerScore = reader.ReadInt32();
    PointTopPlayerScore = reader.ReadInt32();
}

void ScoreFullSerializable::Serialize(RecordBinaryWriter& writer) const {
    // Points first, then bottom and top games; Deserialize reads in the same order. Serialize is
    // not virtual, so a call through a Score reference writes the points only.
    Score::Serialize(writer);
    writer.Write(GameBottomPlayerScoreList);
    writer.Write(GameTopPlayerScoreList);
}

void ScoreFullSerializable::Deserialize(RecordBinaryReader& reader) {
    Score::Deserialize(reader);
    std::vector<std::int32_t> bottom = reader.ReadListInt32();
    std::vector<std::int32_t> top = reader.ReadListInt32();
    // Checked on local lists, so a throw leaves the stored games a matching pair.
    if (bottom.empty() || bottom.size() != top.size()) throw engine::BadData("The sets of a score do not match");

    GameBottomPlayerScoreList = std::move(bottom);
    GameTopPlayerScoreList = std::move(top);
}
