/*
 * Turns a recording into bytes and back, for files, compressed data and copies. Serialize and
 * Deserialize are mirror images: a field added to one needs the same place in the other.
 * FormatMode and MatchType are read early because they decide which parts follow. Loading from
 * outside goes through LoadFromBytes, which limits the size, reads the fields and then checks the
 * whole record; DeepClone goes round these checks.
 */
#include "recording/format/Record.h"

#include "core/util/IRecordPartSerializableExtentions.h"
#include "core/util/RecordFields.h"
#include "engine/base/ArgumentException.h"
#include "engine/base/DateTime.h"
#include "engine/base/Format.h"
#include "engine/formats/Zip.h"
#include "engine/storage/Files.h"
#include "match/referee/statistics/MatchStatisticsData.h"
#include "recording/format/RecordCheck.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/AnimationTransition.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"

namespace {

/// The longest lists that are read. A part is larger in memory than in the file, so the file's limit is not enough.
constexpr std::size_t MostStepParts = 200'000, MostServes = 5'000;

/// Reads a list of parts, or of pooled parts, of which none is shorter in the file than `smallestSize` bytes.
template <class Element>
void ReadParts(RecordBinaryReader& reader, std::vector<Element>& list, std::size_t smallestSize, std::size_t mostParts,
               const auto& read) {
    // The count comes from the data, so it is tested before memory is taken for it: a list of
    // 5,000 serves is read, one of 5,001 throws BadData.
    const std::size_t count = reader.ReadCount(smallestSize);
    if (count > mostParts) throw engine::BadData(engine::Format("A list of the recording has {0} entries", count));

    // Clearing first makes resize create new elements; otherwise a second load would read into
    // parts left from the first.
    list.clear();
    list.resize(count);
    for (Element& element : list) {
        // A list of pointers starts with nulls, so each entry first gets a part from its pool.
        if constexpr (std::is_pointer_v<Element>) element = std::remove_pointer_t<Element>::Get();
        read(PartOf(element));
    }
}

void Append(std::vector<std::int32_t>& games, const std::vector<std::int32_t>& more) {
    games.insert(games.end(), more.begin(), more.end());
}

}  // namespace

Record::Record(std::string_view name)
    : Statistics(std::make_shared<MatchStatisticsData>()), _life(std::make_shared<char>()) {
    // The token _life holds no data of its own; it stands for this record in the manager, under
    // the name and the present time.
    RecordsReferenceManager.Set(engine::Format("{0}-{1}", name, engine::DateTime::Now().ToString()), _life);

    // Reserves room only: the lists are still empty, and longer ones simply grow.
    Frames.reserve(1024);
    TennisActions.reserve(256);
    AssistantActions.reserve(256);
    TouchActions.reserve(1000);
    JudgeTennisActions.reserve(64);
    KeyPoints.reserve(1024);
}

// Counts the list that belongs to the format. A mode other than these two throws, rather than
// passing for an empty recording.
std::int32_t Record::TotalFrameCount() const {
    switch (FormatMode) {
        case RecordFormatMode::Full: return static_cast<std::int32_t>(Frames.size());
        case RecordFormatMode::Animation: return static_cast<std::int32_t>(GameAnimationFrames.size());
    }
    throw engine::ArgumentException("FormatMode", engine::Format("Unsupported Record Format Mode: {0}", FormatMode));
}

void Record::Serialize(RecordBinaryWriter& writer) const {
    using RecordFields::Write;
    const bool isTraining = MatchType == MatchTypes::Training;
    // Tested before the first write, so a training without a coach leaves no half-written output.
    if (isTraining && !CoachId) throw engine::ArgumentException("CoachId", "The recording of a training needs a coach");

    Write(writer, FormatVersion, FormatMode, GameVersion, Date, Platform, MatchType, MatchId, Duration, Score);
    Write(writer, BottomPlayerId, BottomPlayerName, BottomPlayerCharacterParams, BottomPlayerSkills);
    Write(writer, TopPlayerId, TopPlayerName, TopPlayerCharacterParams, TopPlayerSkills);
    Write(writer, RandomSeed, DevelopmentMenuSettings, MatchInfoString);

    if (FormatMode == RecordFormatMode::Full) {
        Write(writer, Frames, TennisActions, AssistantActions, ScreenAspectRatio, TouchActions);
    }
    writer.Write(JudgeTennisActions);
    // Compressed points have a different layout, so Deserialize must choose by the same mode.
    writer.Write(KeyPoints, /*compressed*/ FormatMode == RecordFormatMode::Animation);
    Write(writer, AnimationTransitions, GameAnimationFrames, PlayedClubParams);

    // No flag tells whether a coach follows; the reader knows it from MatchType.
    if (isTraining) writer.Write(*CoachId);
    Statistics->Serialize(writer);
}

void Record::Deserialize(RecordBinaryReader& reader) {
    using RecordFields::Read;
    const auto whole = [&](auto& part) { part.Deserialize(reader); };
    const auto compressed = [&](KeyPoint& point) { point.DeserializeCompressed(reader); };

    FormatVersion = reader.ReadVersion();
    Read(reader, FormatMode, GameVersion, Date, Platform, MatchType, MatchId, Duration, Score);
    Read(reader, BottomPlayerId, BottomPlayerName, BottomPlayerCharacterParams, BottomPlayerSkills);
    Read(reader, TopPlayerId, TopPlayerName, TopPlayerCharacterParams, TopPlayerSkills);
    Read(reader, RandomSeed, DevelopmentMenuSettings, MatchInfoString);

    if (FormatMode == RecordFormatMode::Full) {
        // The smallest sizes are bytes in the file. If a part's layout gets shorter, its number
        // here must go down too, or valid lists may be refused.
        ReadParts(reader, Frames, /*smallestSize*/ 351, MostStepParts, whole);
        ReadParts(reader, TennisActions, /*smallestSize*/ 42, MostStepParts, whole);
        ReadParts(reader, AssistantActions, /*smallestSize*/ 58, MostStepParts, whole);
        Read(reader, ScreenAspectRatio);
        ReadParts(reader, TouchActions, /*smallestSize*/ 25, MostStepParts, whole);
    }
    ReadParts(reader, JudgeTennisActions, /*smallestSize*/ 145, MostServes, whole);
    if (FormatMode == RecordFormatMode::Animation) {
        ReadParts(reader, KeyPoints, /*smallestSize*/ 38, MostStepParts, compressed);
    } else {
        ReadParts(reader, KeyPoints, /*smallestSize*/ 72, MostStepParts, whole);
    }
    ReadParts(reader, AnimationTransitions, /*smallestSize*/ 25, MostStepParts, whole);
    ReadParts(reader, GameAnimationFrames, /*smallestSize*/ 88, MostStepParts, whole);

    Read(reader, PlayedClubParams);
    // For other matches the coach is cleared, so none stays from an earlier load.
    CoachId = MatchType == MatchTypes::Training ? std::optional(reader.ReadString()) : std::nullopt;
    Statistics->Deserialize(reader);
    // Needs both Score and Statistics, so it comes last: the games of a full game are added to the
    // end of the score lists.
    if (Statistics->FullGame) {
        Append(Score.GameTopPlayerScoreList, Statistics->TopPlayer.Games);
        Append(Score.GameBottomPlayerScoreList, Statistics->BottomPlayer.Games);
    }
}

engine::Bytes Record::ToBytes() const {
    return IRecordPartSerializableExtentions::GetAsBytes(*this);
}

void Record::SaveToFile(const std::string& path) const {
    // The bytes are complete before the file is created, so an exception from Serialize leaves no
    // file behind.
    engine::Files::CreateNew(path, ToBytes());
}

void Record::LoadFromBytes(engine::ByteView bytes) {
    if (bytes.size() > LargestFileSize) throw engine::BadData("The recording is too large");

    IRecordPartSerializableExtentions::GetFromBytes(*this, bytes);
    // The check runs on the filled record. If it or the reading throws, this object has already
    // been changed and should not be used.
    CheckRecord(*this);
}

void Record::DecompressAndLoadFromBytes(engine::ByteView bytes) {
    // The limit is also given to Decompress, because a small input can unpack to a very large one.
    LoadFromBytes(engine::Zip::Decompress(bytes, LargestFileSize));
}

void Record::ReadFromFile(const std::string& path) {
    LoadFromBytes(engine::Files::Read(path));
}

/// Unchecked: a bug report wants the copy most when something is wrong in it.
std::shared_ptr<Record> Record::DeepClone() const {
    auto clone = std::make_shared<Record>("deep_clone");
    // Copying through bytes gives the clone pooled parts of its own, instead of pointers shared
    // with this record.
    IRecordPartSerializableExtentions::GetFromBytes(*clone, ToBytes());
    return clone;
}

void Record::InitRecordPools() {
    KeyPoint::InitPool(3000);
    JudgeTennisAction::InitPool(20);
    AnimationTransition::InitPool(200);
    AnimationFrame::InitPool(3000);
}

// Records that still hold parts from these pools must not use them after this call, as the pools
// may hand them out again.
void Record::ResetRecordPools() {
    KeyPoint::Pool->ReleaseAll();
    JudgeTennisAction::Pool->ReleaseAll();
    AnimationTransition::Pool->ReleaseAll();
    AnimationFrame::Pool->ReleaseAll();
}
