#pragma once

#include "engine/scene/Component.h"
#include "match/referee/score/Score.h"

/// Watches the score, and reports a match that does not begin at 0:0, or a score that jumps. It is a part of the scene
/// "Start".
class BugTracker : public engine::Component {
protected:
    void OnEnable() override;

private:
    void OnMatchStart(const Score& score);
    void OnNewServe(const Score& score);
    void Report(std::string_view subject, const Score& score) const;

    Score _oldScore;
};
