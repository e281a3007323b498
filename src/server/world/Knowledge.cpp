#include "server/world/Knowledge.h"

#include <cstring>

#include "engine/formats/Zip.h"
#include "engine/math/Random.h"

namespace Server::Knowledge {

namespace {

constexpr float ShareLeftOut = 0.85f;
// The best players lose if they play to the forehand every time, so their habit is weaker.
constexpr int GradeOfTheBest = 5;
constexpr float ShareLeftOutByTheBest = 0.5f;
constexpr int FewestStrokesToJudge = 50;
constexpr std::size_t LargestFile = 1 << 20;

// The positions in the file, as described in KnowledgeFile.h of the agents' library: a header that ends with the number
// of cases, and then the cases.
constexpr std::string_view Signature = "CLAK";
constexpr std::size_t HeaderSize = 12, CountAt = 8, CaseSize = 21, TargetXAt = 10, TimingAt = 15, DelayAt = 16,
                      LessonAt = 19;
constexpr std::uint8_t Recovery = 2, FirstKindOfStroke = 3, NoTiming = 0, PerfectTiming = 3;

// What aims at the middle stays there, and nobody aims nearer to a sideline than 27 cm, or stands still for longer than
// 0.8 s.
constexpr int MiddleWidth = 50, WidestAim = 385;
constexpr int LongestDelay = 40;

// Beginners are slow rather than wild, so that whoever plays into the open corner beats them: they mistime no stroke,
// stand still for a second, and aim at most so many centimetres from the middle. They aim a little wider than their
// teachers, so that rallies with them end sooner, by winners and by errors.
constexpr std::uint8_t BeginnersDelay = 50;
constexpr int BeginnersWidths[] = {290, 340};  // of the grades from 1 on
constexpr float BeginnersWidening = 1.07f;

template <class T> T At(const std::uint8_t* bytes) {
    T value;
    std::memcpy(&value, bytes, sizeof value);
    return value;
}

template <class T> void Put(std::uint8_t* bytes, T value) {
    std::memcpy(bytes, &value, sizeof value);
}

bool IsStroke(const std::uint8_t* known) {
    return *known >= FirstKindOfStroke;
}

void PlayLikeABeginner(std::uint8_t* known, int width) {
    if (*known == Recovery) known[DelayAt] = BeginnersDelay;
    if (!IsStroke(known)) return;

    const int x = static_cast<int>(BeginnersWidening * At<std::int16_t>(known + TargetXAt));
    Put(known + TargetXAt, static_cast<std::int16_t>(std::clamp(x, -width, width)));
    if (known[TimingAt] != PerfectTiming) known[TimingAt] = NoTiming;
}

/// Appends the cases for which `isKept` says so.
template <class Choice> void Append(engine::Bytes& knowledge, const engine::Bytes& more, Choice isKept) {
    for (std::size_t at = HeaderSize; at + CaseSize <= more.size(); at += CaseSize) {
        const std::uint8_t* known = &more[at];
        if (isKept(known)) knowledge.insert(knowledge.end(), known, known + CaseSize);
    }
    Put(&knowledge[CountAt], static_cast<std::uint32_t>((knowledge.size() - HeaderSize) / CaseSize));
}

}  // namespace

engine::Bytes WithHabit(const engine::Bytes& knowledge, int grade, std::int32_t seed) {
    engine::Random dice(seed);
    const int sideLeftOut = dice.Range(-1, 2);
    const bool playsToForehand = sideLeftOut > 0;
    const float share = playsToForehand && grade >= GradeOfTheBest ? ShareLeftOutByTheBest : ShareLeftOut;

    engine::Bytes kept(knowledge.begin(), knowledge.begin() + HeaderSize);
    Append(kept, knowledge, [&](const std::uint8_t* known) {
        const bool isLeftOut = IsStroke(known) && At<std::int16_t>(known + TargetXAt) * sideLeftOut > 0;
        return !isLeftOut || dice.Value() >= share;
    });
    return kept;
}

engine::Bytes Mix(const engine::Bytes& lower, const engine::Bytes& higher, double share, std::int32_t seed) {
    engine::Random dice(seed);
    engine::Bytes mixed(lower.begin(), lower.begin() + HeaderSize);
    Append(mixed, lower, [&](const std::uint8_t*) { return dice.Value() >= share; });
    Append(mixed, higher, [&](const std::uint8_t*) { return dice.Value() < share; });
    return mixed;
}

engine::Bytes InManner(engine::Bytes knowledge, int grade, const Manner& manner) {
    if (grade >= GradeOfTheBest) return knowledge;

    const auto raise = [](int value, int by, int limit) { return std::max(value, std::min(value + by, limit)); };
    for (std::size_t at = HeaderSize; at + CaseSize <= knowledge.size(); at += CaseSize) {
        std::uint8_t* known = &knowledge[at];
        if (grade <= std::ssize(BeginnersWidths)) {
            PlayLikeABeginner(known, BeginnersWidths[grade - 1]);
        } else if (IsStroke(known) && known[TimingAt] == PerfectTiming) {
            const int x = At<std::int16_t>(known + TargetXAt);
            if (std::abs(x) <= MiddleWidth) continue;

            const int width = raise(std::abs(x), manner.AimsWider, WidestAim);
            Put(known + TargetXAt, static_cast<std::int16_t>(x < 0 ? -width : width));
        } else if (*known == Recovery) {
            known[DelayAt] = static_cast<std::uint8_t>(raise(known[DelayAt], manner.RunsBackLater, LongestDelay));
        }
    }
    return knowledge;
}

std::optional<double> ShareOfPerfectStrokes(const engine::Bytes& file) {
    engine::Bytes knowledge;
    engine::Guarded([&] { knowledge = engine::Zip::Decompress(file, LargestFile); });
    if (!engine::AsText(knowledge).starts_with(Signature)) return std::nullopt;

    int strokes = 0, perfect = 0;
    for (std::size_t at = HeaderSize; at + CaseSize <= knowledge.size(); at += CaseSize) {
        const bool isInherited = At<std::uint16_t>(&knowledge[at + LessonAt]) == 0;
        if (!IsStroke(&knowledge[at]) || isInherited) continue;
        strokes += 1;
        perfect += knowledge[at + TimingAt] == PerfectTiming;
    }
    return strokes < FewestStrokesToJudge ? std::nullopt : std::optional(static_cast<double>(perfect) / strokes);
}

}  // namespace Server::Knowledge
