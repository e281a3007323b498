#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "core/runtime/ReferenceManager.h"
#include "core/util/Version.h"
#include "data/profile/CharacterParams.h"
#include "data/profile/ClubParams.h"
#include "data/skills/PlayerSkills.h"
#include "engine/base/Bytes.h"
#include "recording/format/RecordFormatMode.h"
#include "recording/format/RecordRange.h"
#include "recording/frames/GameFrame.h"
#include "recording/frames/ScreenActions.h"

struct AnimationFrame;
struct AnimationTransition;
struct JudgeTennisAction;
struct KeyPoint;
struct MatchStatisticsData;

/// The recording of one match: who played where, and what happened in every physics step. GameRecorder fills it.
///
/// The four lists of pointers hold parts of the record pools, which blank them when the next recording starts. A
/// recording that must last longer has to be written to bytes first.
struct Record : IRecordPartSerializable {
    using RecordRange = ::RecordRange;

    /// Inflated. It holds 25 minutes of the Full format.
    static constexpr std::size_t LargestFileSize = 32 << 20;

    /// Every recording that was made, under its name and its time; it keeps none of them alive.
    static inline ReferenceManager RecordsReferenceManager;

    explicit Record(std::string_view name);
    Record(Record&&) = default;

    // The header

    Version FormatVersion{0, 17};
    RecordFormatMode FormatMode = RecordFormatMode::Full;
    std::string GameVersion = "0.1";
    std::string Date;
    std::int32_t Platform = 0;
    MatchTypes MatchType = MatchTypes::League;
    std::int32_t MatchId = 0;
    float Duration = 0;  // simulated seconds, those that were cut out too
    ::Score Score;

    std::string BottomPlayerId, TopPlayerId;  // may be empty
    std::string BottomPlayerName, TopPlayerName;
    CharacterParams BottomPlayerCharacterParams, TopPlayerCharacterParams;
    Data::PlayerSkills BottomPlayerSkills, TopPlayerSkills;  // with racket and shoes

    std::int32_t RandomSeed = 0;
    std::int32_t RandomGeneratorItteration = 0;  // not written
    std::string DevelopmentMenuSettings;         // as XML
    std::string MatchInfoString;

    // The steps. Every list is in the order of its frame numbers.

    /// These lists belong to the Full format. While the Animation format is recorded, `Frames` holds the last two steps
    /// for the agents, in either order.
    std::vector<GameFrame> Frames;
    std::vector<TennisAction> TennisActions;
    std::vector<AssistantHintAction> AssistantActions;
    float ScreenAspectRatio = 0;
    std::vector<TouchAction> TouchActions;

    /// These lists belong to both formats. A serve's id is its place in JudgeTennisActions.
    std::vector<JudgeTennisAction*> JudgeTennisActions;
    std::vector<KeyPoint*> KeyPoints;

    /// These lists belong to the Animation format.
    std::vector<AnimationTransition*> AnimationTransitions;
    std::vector<AnimationFrame*> GameAnimationFrames;

    // The trailer

    ClubParams PlayedClubParams;
    std::optional<std::string> CoachId;               // written for a training, which needs one
    std::shared_ptr<MatchStatisticsData> Statistics;  // never none; the referee's own, which it completes at the end

    std::int32_t TotalFrameCount() const;

    // The file

    void Serialize(RecordBinaryWriter& writer) const override;
    void Deserialize(RecordBinaryReader& reader) override;

    /// The whole file, not compressed.
    engine::Bytes ToBytes() const;
    /// Throws when the file exists.
    void SaveToFile(const std::string& path) const;

    /// These throw engine::BadData for what cannot be played; the recording is of no use then.
    void LoadFromBytes(engine::ByteView bytes);
    void DecompressAndLoadFromBytes(engine::ByteView bytes);
    void ReadFromFile(const std::string& path);

    /// A copy of all that a file would hold.
    std::shared_ptr<Record> DeepClone() const;

    // Editing

    /// The serve with that id, or none.
    JudgeTennisAction* GetServeAction(std::size_t serveId) const;
    /// The step of the serve with that id, or the step before it. For an id beyond the last serve, the last step.
    std::int32_t GetServeFrame(std::size_t serveId, bool isStepBefore) const;
    /// The last serve that opened a game or a tiebreak, but not the match; or none.
    JudgeTennisAction* GetLastGameOrTiebreakNewServeAction() const;

    /// The steps from a serve to `framesAfterGoal` steps after its point, but never into the next serve.
    RecordRange GetServeRangeUntilGoal(std::size_t serveId, std::int32_t framesAfterGoal) const;
    std::vector<RecordRange> CalcServesRanges(std::vector<std::size_t> serveIds, float afterGoalTime) const;
    /// If those serves end before `frameToCutAfter`, the steps from there on are one more range: the serve that they
    /// belong to is moved there, and both characters are put into their poses. For the Animation format.
    std::vector<RecordRange> CalcServesRanges(std::vector<std::size_t> serveIds, float afterGoalTime,
                                              std::int32_t frameToCutAfter);

    /// Removes the serve with that id, if one is given, and of all others what comes more than `afterGoalTime` seconds
    /// after the point.
    void RemoveServe(std::optional<std::size_t> serveId, float afterGoalTime,
                     std::optional<std::int32_t> frameToCutAfter = {});
    /// Joins the ranges, which must ascend, and numbers their steps as if no others had been recorded.
    void CutRecordRanges(std::span<const RecordRange> rangesToKeep);
    /// Returns false when the recording begins with the current game already.
    bool TryCutRecordUntilLastGameOrTiebreakStart();
    void CutTwoServeFromEnd();

    // The pools

    /// Makes all pools anew, each large enough for a usual match.
    static void InitRecordPools();
    /// Takes back all parts that the pools have handed out.
    static void ResetRecordPools();

private:
    std::shared_ptr<const void> _life;  // what the registry watches
};
