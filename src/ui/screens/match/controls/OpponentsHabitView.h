#pragma once

#include <string_view>

#include "engine/scene/Component.h"

struct HitBallEventArgs;
struct SetMovePointCommandEventArgs;

namespace UI::Match {

/// Names beside the opponent what they are known for, when they do it: only the first few times in a match, so that the
/// player learns to see it coming. It is silent while anybody else speaks, and for players without hints.
class OpponentsHabitView : public engine::Component {
public:
    static constexpr int TimesToName = 3;

    int Order() const override { return engine::order::Projections; }

protected:
    void OnEnable() override;

private:
    void OnLateFrame() override;
    void OnHitBall(const HitBallEventArgs& hit);
    void OnMoveOrdered(const SetMovePointCommandEventArgs& move);
    void Name(std::string_view key);

    int _timesNamed = 0;
    bool _isToTheRight = true;
};

}  // namespace UI::Match
