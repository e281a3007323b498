#include "recording/format/Record.h"

#include <algorithm>
#include <ranges>

#include "engine/math/Math.h"
#include "engine/scene/Clock.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/AnimationTransition.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"

Record::RecordRange Record::GetServeRangeUntilGoal(std::size_t serveId, std::int32_t framesAfterGoal) const {
    const JudgeTennisAction& serve = *JudgeTennisActions.at(serveId);
    const bool isLast = serveId + 1 == JudgeTennisActions.size();
    const std::int32_t limit = (isLast ? TotalFrameCount : JudgeTennisActions[serveId + 1]->FrameNumber) - 1;

    const bool isDecided = serve.ServeFinalGoalFrame != 0;
    return {serve.FrameNumber, isDecided ? std::min(serve.ServeFinalGoalFrame + framesAfterGoal, limit) : limit};
}

void Record::RemoveServe(std::optional<std::size_t> serveId, float afterGoalTime,
                         std::optional<std::int32_t> frameToCutAfter) {
    const std::int32_t framesAfterGoal = engine::ToInt(afterGoalTime / engine::Clock::Step);
    std::vector<RecordRange> kept;
    for (std::size_t id = 0; id < JudgeTennisActions.size(); ++id) {
        if (id != serveId) kept.push_back(GetServeRangeUntilGoal(id, framesAfterGoal));
    }

    if (frameToCutAfter && (kept.empty() || kept.back().EndFrame < *frameToCutAfter)) {
        for (JudgeTennisAction* serve : JudgeTennisActions | std::views::reverse) {
            if (serve->FrameNumber > *frameToCutAfter) continue;

            serve->FrameNumber = *frameToCutAfter;
            serve->IsActionShiftedForLastBallAnimationReplay = true;
            break;
        }
        kept.push_back({*frameToCutAfter, TotalFrameCount - 1});
    }
    CutRecordRanges(kept);
}

void Record::CutRecordRanges(std::span<const RecordRange> rangesToKeep) {
    std::vector<JudgeTennisAction*> others = std::exchange(JudgeTennisActions, {});
    TotalFrameCount = 0;
    for (const RecordRange& range : rangesToKeep) {
        for (JudgeTennisAction*& serve : others) {
            if (!serve || !range.Contains(serve->FrameNumber)) continue;

            serve->ShiftFrameNumber(range.StartFrame - TotalFrameCount);
            JudgeTennisActions.push_back(std::exchange(serve, nullptr));
        }
        TotalFrameCount += range.EndFrame - range.StartFrame + 1;
    }
    for (JudgeTennisAction* serve : others) {
        if (serve) JudgeTennisAction::Pool->Release(serve);
    }
}

void Record::InitRecordPools() {
    KeyPoint::InitPool(3000);
    JudgeTennisAction::InitPool(20);
    AnimationTransition::InitPool(200);
    AnimationFrame::InitPool(3000);
}

void Record::ResetRecordPools() {
    KeyPoint::Pool->ReleaseAll();
    JudgeTennisAction::Pool->ReleaseAll();
    AnimationTransition::Pool->ReleaseAll();
    AnimationFrame::Pool->ReleaseAll();
}
