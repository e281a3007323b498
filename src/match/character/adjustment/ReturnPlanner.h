#pragma once

#include <memory>

#include "match/character/adjustment/AdjustmentParametrs.h"
#include "match/character/adjustment/Calculation.h"

namespace AutoAdjustment {

/// Decides how a character returns one ball. This is the order of the attempts:
///
/// 1. To a ball that will end in the net the character only runs.
/// 2. VolleySelection looks for a volley, unless the ball is a serve, and another search for a stroke after the bounce.
///    The volley is taken at the net, and where it alone is comfortable.
/// 3. A high ball is smashed if there is time, even where that stroke would be comfortable. If there is not, a volley
///    that is not comfortable gives way to a stroke after the bounce.
/// 4. Without a comfortable return so far, Fallbacks looks where the ball is last above the ground, where it passes
///    nearest, and where the shortest run leads. If all of these fail, it chooses how the miss looks.
/// 5. If the return is still not comfortable, the first point of all these that a difficult swing reaches is taken.
/// 6. Whoever stands in the ball's way and has found nothing swings on the spot.
///
/// For each point CandidateEvaluator tries the swings from the finest to the most desperate, and Reachability tells
/// whether there is time for the run.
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
