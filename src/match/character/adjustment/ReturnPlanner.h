#pragma once

#include <memory>

#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/Calculation.h"

namespace AutoAdjustment {

/// Decides how a character returns one ball. It weighs a volley against a stroke after the bounce, lets a smash take
/// over a high ball, and falls back step by step when none of them is comfortable.
class ReturnPlanner {
public:
    static constexpr float MAX_DISTANCE_FOR_SHOT_FROM_BASE_LINE = 13.89f;  // counted from the net
    static constexpr float MIN_HEIGHT_FOR_DEFAULT_AFTERBOUNCE_POINT = 0.3f;

    /// Every candidate goes into `situation`. Draws once from the gameplay generator, unless the ball is a lob or
    /// flies into the net.
    static std::shared_ptr<AdjustmentParametrs> CalcAdjustmentParametrs(Character& character, const Ball& ball,
                                                                        AdjustmentCalculationArgs& args,
                                                                        AdjustmentSituation& situation);

private:
    explicit ReturnPlanner(const Calculation& calculation) : _calculation(calculation), _args(calculation.Args) {}

    std::shared_ptr<AdjustmentParametrs> Decide() const;
    bool IsSelectVolleyAdjustment(const AdjustmentPoint& volley, const AdjustmentPoint& afterBounce) const;
    bool TakeSmashOrLobAnswer(AdjustmentParametrs& plan, bool isVolleyPreferred) const;
    void TakeDifficultShot(AdjustmentParametrs& plan) const;
    bool IsCharacterInBallsWay() const;

    AdjustmentPoint CalcDefaultAfterBounceAdjustmentPoint() const;
    float CalcDefaultAfterbounceHeight() const;
    void CalcDefaultAfterbouncePointForPositionInTime(const std::optional<flight::PositionInTime>& meeting,
                                                      AdjustmentSubType type,
                                                      std::optional<AdjustmentPoint>& best) const;
    Candidate CalcSmashAdjustmentPoint() const;
    Candidate CalcLobAdjustmentPoint() const;

    void Complete(AdjustmentParametrs& plan) const;
    void SetMinimumSpeedForAutoadjustmentParametrs(AdjustmentParametrs& plan) const;
    void Check(AdjustmentParametrs& plan) const;

    const Calculation& _calculation;
    const AdjustmentCalculationArgs& _args;
};

}  // namespace AutoAdjustment
