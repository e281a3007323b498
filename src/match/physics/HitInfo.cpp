#include "match/physics/HitInfo.h"

#include "core/session/Grid.h"
#include "core/util/Utils.h"
#include "engine/base/Format.h"
#include "engine/math/Math.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/ShotEventArgs.h"

using engine::Format;

HitInfo HitInfo::Create(HitInfo strike) {
    strike.JudgeLanding(strike.TargetPos);
    return strike;
}

void HitInfo::JudgeLanding(glm::vec3 landing) {
    IsBallFlyingToTargetArea =
        Grid::JDG->IsBallPosInTargetArea(landing, ShotFromCourtSide, /*isServing*/ ShotType == ShotTypes::Serve);
}

void HitInfo::UpdateHitInfoWithPreviousParametrs(const HitInfo* previous, int previousBounceCount) {
    if (!previous) return;

    IsAfterbounceHit = previousBounceCount > 0;
    IncomingTargetPos = previous->TargetPos;
}

HitBallEventArgs HitInfo::GetAsHitBallEventArgs() const {
    return HitBallEventArgs(*this);
}

float HitInfo::IncomingBallSpeed() const {
    return Utils::Round(glm::length(LastGeometricBallInfo.velocity));
}

glm::vec3 HitInfo::ShotDirection() const {
    return engine::Normalize(TargetPos - StartPos);
}

glm::vec3 HitInfo::OnGroundShotDirection() const {
    return engine::Flat(ShotDirection());
}

float HitInfo::CalcDirectionChangeAmount(glm::vec3 target, glm::vec3 start) const {
    return engine::Angle(TargetPos - StartPos, start - target) / 180;
}

std::string HitInfo::GetLog() const {
    std::string log;
    const auto line = [&log](std::string_view text, const auto& value) {
        log += (log.empty() ? "" : "\n") + Format(text, value);
    };
    line("Ball Start Pos: {0}", StartPos);
    line("Ball Target Pos: {0}", TargetPos);
    line("Shot Type: {0}", ShotType);
    line("Hand Type: {0}", HandType);
    line("Shot Power: {0}", Power);
    line("Is Power Shot: {0}", IsPowerShot);
    line("Shot From Side: {0}", ShotFromCourtSide);
    line("Net Hit Coeff: {0}", NetHitCoeff);
    line("Normal Random Value: {0}", NormalRandomValue);
    line("Incoming Ball Speed: {0}", IncomingBallSpeed());
    line("Is Ball Flying to Target Area: {0}", IsBallFlyingToTargetArea);
    line("Desired Ball Speed: {0}", DesiredSpeed);
    line("Clamped Speed: {0}", ClampedSpeed);
    line("Skill Based Speed: {0}", SkillBasedSpeed);
    line("Virtual Net Pos: {0}", VirtualNetPos);
    line("Incoming Shot Type: {0}", IncomingShotType);
    line("Shot Circle Radius: {0}", ShotCircleRadius);
    line("Is Shot Circle Out OF Target Area: {0}", IsShotCircleOutOfTargetArea);
    line("Random Generator Iteration: {0}", RandomGeneratorIteration);
    line("Shot Direction Change Amount: {0}", ShotDirectionChangeAmount);
    line("Miss Probability: {0}", MissProbability);
    return log;
}

std::string HitInfo::GetPhysicsLog() const {
    return Format("Desired Ball Speed: {0} : {1}\n", DesiredSpeedSyntheticModified(), DesiredSpeed) +
           Format("Clamped Speed: {0} : {1}\n", ClampedSpeedSyntheticModified(), ClampedSpeed) +
           Format("Skill Speed: {0} : {1}\n", SkillBasedSpeedSyntheticModified(), SkillBasedSpeed) +
           Format("Is Speed Clamped: {0}\n", IsBallSpeedClamped()) +
           Format("Synthetic Speed Modifier: {0}\n", SyntheticBallSpeedModifier) +
           Format("Virtual Net Pos: {0}:{1}:{2}\n", VirtualNetPos.x, VirtualNetPos.y, VirtualNetPos.z) +
           Format("Direction Change Amount: {0}\n", ShotDirectionChangeAmount);
}
