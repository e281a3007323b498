/*
 * Turns strikes, bounces, net touches and exits from the game area into verdicts on who wins the
 * point and why. OnNewServe and OnHit set the state that the other handlers judge by: the bounce
 * count, the last striker, and whether a serve has yet to land in its box. While it has not, a bad
 * bounce, a net touch or an exit goes through one fault counter instead of losing the rally at
 * once.
 */
#include "match/referee/RallyRules.h"

#include "core/types/GameplayExtentions.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/ServePositions.h"

using enum GoalReasonTypes;

void RallyRules::OnNewServe(bool isServing, bool mustLandInBox) {
    BallGroundTouchCount = 0;
    LastShotFromSide = PlayerCourtSides::None;
    IsServing = isServing;
    // The fault count is left alone here, because the second serve of a point also starts with
    // this call and must still know of the first.
    _isFirstHitInServe = mustLandInBox;
    _missingShootPoint = false;
}

void RallyRules::OnHit(PlayerCourtSides side, bool isServe) {
    BallGroundTouchCount = 0;
    LastShotFromSide = side;
    IsServing = false;
    if (isServe) return;

    // Who takes a serve out of the air has accepted it: the bounce of his return is no serve's bounce.
    _isFirstHitInServe = false;
    ForgetFault();
}

RallyRules::LineCall RallyRules::OnBounce(glm::vec3 position, PlayerCourtSides hitter, const ServePositions& serve) {
    // The count goes up before anything is judged, so 1 means the first bounce since the last
    // strike.
    const bool isFirstBounce = ++BallGroundTouchCount == 1;
    if (isFirstBounce && _isFirstHitInServe) return JudgeServeBounce(position, serve);

    LineCall call;
    const auto isInHalfOf = [&](PlayerCourtSides side) {
        const Area& half = serve.Court().GetAreaByCourtSide(side);
        return half.ContainsInAreaBoxWithBallMargin(position, &call.OutOfAreaDistance);
    };
    const PlayerCourtSides opponent = Invert(hitter);

    if (!isFirstBounce && _missingShootPoint) {
        call.Verdict = {hitter, MissingShootPoint};
    } else if (!isFirstBounce) {
        // A second bounce wins the point for the hitter wherever it lands; the place changes only
        // the reason.
        call.Verdict = {hitter, isInHalfOf(opponent) ? SecondBounceOnCourt : SecondBounceOutOfCourt};
    } else if (isInHalfOf(hitter)) {
        call.Verdict = {opponent, BounceOnOwnCourtSide};
    } else if (!isInHalfOf(opponent)) {
        call.Verdict = {opponent, BounceOutOfCourt};
    }
    return call;
}

RallyRules::LineCall RallyRules::JudgeServeBounce(glm::vec3 position, const ServePositions& serve) {
    const PlayerCourtSides server = serve.ServeSide();
    LineCall call;
    if (serve.ServeTargetArea(server).ContainsInAreaBoxWithBallMargin(position, &call.OutOfAreaDistance)) {
        _isFirstHitInServe = false;
        ForgetFault();
        return call;
    }

    const Area& receiversHalf = serve.Court().GetAreaByCourtSide(Invert(server));
    const bool isInHalf = receiversHalf.ContainsInAreaBoxWithBallMargin(position, &call.OutOfAreaDistance);
    call.Verdict = Fault(server, None, isInHalf ? BounceOutOfServeArea : BounceOutOfCourt);
    return call;
}

std::optional<RallyRules::Verdict> RallyRules::OnOutOfGame(PlayerCourtSides hitter, PlayerCourtSides server) {
    if (_isFirstHitInServe) return Fault(server, BallOutOfGameArea, BallOutOfGameArea);

    // With no bounce the ball flew out and the hitter loses. After one bounce it was not returned
    // and he wins. From the second bounce on, OnBounce has already given the verdict, so none is
    // added.
    switch (BallGroundTouchCount) {
        case 0: return Verdict{Invert(hitter), _missingShootPoint ? MissingShootPoint : BallOutOfGameArea};
        case 1: return Verdict{hitter, _missingShootPoint ? MissingShootPoint : Common};
        default: return std::nullopt;
    }
}

RallyRules::Verdict RallyRules::OnNet(PlayerCourtSides server) {
    // There is no let.
    if (_isFirstHitInServe) return Fault(server, NetShot, NetShot);
    return {Invert(LastShotFromSide), NetShot};
}

RallyRules::Verdict RallyRules::Fault(PlayerCourtSides server, GoalReasonTypes firstReason,
                                      GoalReasonTypes secondReason) {
    // The first fault raises the count from 0 to 1 and names no winner. The second makes it 2,
    // clears it for the next point and gives that point to the receiver.
    if (++_serveMissedCount == 1) return {PlayerCourtSides::None, firstReason};

    ForgetFault();
    return {Invert(server), secondReason};
}
