#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Bytes.h"
#include "engine/base/Event.h"

struct MatchInfo;
struct Record;

/// Simulates a Full recording again without correcting it by its key points, and compares every step with the recorded
/// one, to the bit: both characters, their aims and strikes, the ball and the score.
class ReplayCheck {
public:
    /// Starts the replay in the loaded club; no match may be playing. The caller lets the time pass.
    explicit ReplayCheck(engine::ByteView file);
    ReplayCheck(const ReplayCheck&) = delete;
    ~ReplayCheck();

    bool HasEnded() const;

    /// Describes the first step that differed from the recording; none if there was none so far.
    const std::optional<std::string>& Difference() const { return _difference; }

private:
    void CompareStep();

    std::shared_ptr<Record> _record;
    std::shared_ptr<MatchInfo> _match;
    std::optional<std::string> _difference;
    bool _wasCorrecting;
    engine::Connection _step;
};
