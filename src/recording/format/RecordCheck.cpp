#include "recording/format/RecordCheck.h"

#include "core/types/CameraTypes.h"
#include "engine/base/Format.h"
#include "engine/formats/Binary.h"
#include "recording/format/Record.h"
#include "recording/format/RecordUtils.h"
#include "recording/frames/AnimationFrame.h"
#include "recording/frames/AnimationTransition.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/frames/KeyPoint.h"
#include "recording/recorder/CommandMarks.h"

namespace {

// Each is far beyond what play brings.
constexpr float FarthestPlace = 1000, LargestFactor = 100, LargestStamina = 1e6f, LongestFade = 100;
constexpr std::int32_t LargestCount = 10'000, MostDraws = 1'000'000;

void Require(bool isSound, std::string_view what) {
    if (!isSound) throw engine::BadData(engine::Format("The recording has a damaged {0}", what));
}

/// False for a value that is not a number.
bool IsWithin(float value, float limit) {
    return std::abs(value) <= limit;
}

bool IsWithin(glm::vec3 value, float limit) {
    return IsWithin(value.x, limit) && IsWithin(value.y, limit) && IsWithin(value.z, limit);
}

bool IsCount(std::int32_t value, std::int32_t limit = LargestCount) {
    return value >= 0 && value <= limit;
}

bool AreKnown(auto... enumerators) {
    return (!engine::EnumName(enumerators).empty() && ...);
}

bool IsSound(const Score& score) {
    const auto areCounts = [](const auto& games) {
        return std::ranges::all_of(games, [](std::int32_t won) { return IsCount(won); });
    };
    return IsCount(score.BottomPlayerScore()) && IsCount(score.TopPlayerScore()) &&
           score.GameBottomPlayerScoreList.size() == score.GameTopPlayerScoreList.size() &&
           areCounts(score.GameBottomPlayerScoreList) && areCounts(score.GameTopPlayerScoreList);
}

bool IsSound(const GameFrame& frame) {
    return IsWithin(frame.BottomPlayer.Position, FarthestPlace) && IsWithin(frame.TopPlayer.Position, FarthestPlace) &&
           IsWithin(frame.Ball.Position, FarthestPlace);
}

bool IsSound(const TennisAction& command) {
    using enum ActionsType;
    if (command.ActionType == CameraSwitch) return AreKnown(static_cast<CameraTypes>(command.ShotType));
    if (command.ActionType == DoNothing) return AreKnown(CommandMarks::MomentOf(command));

    constexpr ActionsType kinds[] = {SetMovePoint, SetHitPoint, SetServeHitPoint, ActivatePowerShot, ServeToss};
    return std::ranges::count(kinds, command.ActionType) > 0 && IsWithin(command.Position, FarthestPlace) &&
           IsWithin(command.Power, LargestFactor) && IsWithin(command.Precision, LargestFactor) &&
           AreKnown(command.ShotType, command.ShotCircleModifier, command.ShotTiming);
}

bool IsSound(const AssistantHintAction& hint) {
    return IsWithin(hint.Suggestion.Position, FarthestPlace);
}

bool IsSound(const TouchAction& touch) {
    return IsWithin(touch.ViewportPosition, LargestFactor) && touch.PointerId > -LargestCount &&
           touch.PointerId < LargestCount;
}

bool IsSound(const JudgeTennisAction& serve) {
    const JudgeFrameFullScore& judge = serve.BeforeNewServeJudgeState;
    const ServeCharactersState& characters = serve.BeforeNewServeCharactersState;
    return serve.ActionType == ActionsType::NewServe && IsCount(serve.RandomGeneratorItteration, MostDraws) &&
           IsSound(judge.Score) && IsSound(judge.LastScore) && IsSound(serve.ServeFinalScore) &&
           IsCount(judge.TieBreakPhase) && IsCount(judge.BallGroundTouchCount) &&
           AreKnown(serve.GoalReason, judge.MatchType, judge.ServeSide, judge.LastHitSide, judge.LastBallStatus,
                    judge.LastBallPlayer, judge.MatchPhase) &&
           judge.ServeSide != PlayerCourtSides::None && IsWithin(characters.BottomCharacterStamina, LargestStamina) &&
           IsWithin(characters.TopCharacterStamina, LargestStamina);
}

bool IsSound(const KeyPoint& point) {
    constexpr float TwoTurns = 720;
    return IsWithin(point.BottomPlayerPosition, FarthestPlace) && IsWithin(point.TopPlayerPosition, FarthestPlace) &&
           IsWithin(point.BallPosition, FarthestPlace) && IsWithin(point.BottomCharatcerRotation, TwoTurns) &&
           IsWithin(point.TopCharacterRotation, TwoTurns);
}

bool IsSound(const AnimationTransition& transition) {
    return AreKnown(transition.CourtSide) && IsWithin(transition.TransitionDuration, LongestFade) &&
           IsWithin(transition.TransitionOffset, FarthestPlace);
}

/// What is given after the last step carries the number of the step that never came.
void CheckActions(const auto& actions, std::int32_t frameCount, std::string_view what) {
    std::int32_t previous = 0;
    for (const auto& action : actions) {
        const std::int32_t frame = RecordUtils::FrameOf(action);
        Require(frame >= previous && frame <= frameCount && IsSound(PartOf(action)), what);
        previous = frame;
    }
}

}  // namespace

void CheckRecord(const Record& record) {
    Require(AreKnown(record.FormatMode, record.MatchType, record.PlayedClubParams.ClubType) && IsSound(record.Score) &&
                record.PlayedClubParams.ClubType != ClubTypes::None &&
                IsWithin(record.ScreenAspectRatio, LargestFactor),
            "header");
    Require(AreKnown(record.BottomPlayerCharacterParams.Skin(), record.TopPlayerCharacterParams.Skin()), "player");
    for (const GameFrame& frame : record.Frames) Require(IsSound(frame), "frame");
    for (const AnimationFrame* frame : record.GameAnimationFrames) {
        Require(AreKnown(frame->BottomCharacterAnimationState.MovementState,
                         frame->TopCharacterAnimationState.MovementState),
                "pose");
    }

    const std::int32_t frameCount = record.TotalFrameCount();
    Require(frameCount == 0 || !record.KeyPoints.empty(), "list of key points");
    CheckActions(record.TennisActions, frameCount, "command");
    CheckActions(record.AssistantActions, frameCount, "hint");
    CheckActions(record.TouchActions, frameCount, "touch");
    CheckActions(record.JudgeTennisActions, frameCount, "serve");
    CheckActions(record.KeyPoints, frameCount, "key point");
    CheckActions(record.AnimationTransitions, frameCount, "transition");
}
