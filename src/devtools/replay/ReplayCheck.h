#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/Bytes.h"
#include "engine/base/Event.h"

struct MatchInfo;
struct Record;

/// Simulates a Full recording again without the key points' help, and compares every step with the recorded one: both
/// characters, their aims and strikes, the ball and the score, to the bit.
class ReplayCheck {
public:
    /// Starts the replay, in the club that is loaded and while no match is playing. The caller lets the time pass.
    explicit ReplayCheck(engine::ByteView file);
    ReplayCheck(const ReplayCheck&) = delete;
    ~ReplayCheck();

    bool HasEnded() const;

    /// The first step that was not as recorded; none so far.
    const std::optional<std::string>& Difference() const { return _difference; }

private:
    void CompareStep();

    std::shared_ptr<Record> _record;
    std::shared_ptr<MatchInfo> _match;
    std::optional<std::string> _difference;
    bool _wasCorrecting;
    engine::Connection _step;
};
