#include "match/referee/ServeTransition.h"

#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/types/GameplayExtentions.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/court/CourtAreas.h"
#include "match/referee/Judge.h"
#include "match/referee/NextServeHold.h"
#include "profile/controller/PlayerController.h"
#include "recording/recorder/GameRecorder.h"

namespace {

// Simulated seconds.
constexpr float ServeDelayAfterArrival = 1;
constexpr float ServeDelayAfterSkip = 0.1f;
constexpr float SimulationSkipDelay = 1;
constexpr float QuickMatchSkipDelay = 2;
constexpr float WalkBackTimeLimit = 10;

constexpr float HandshakeDistanceToNet = 1;  // metres

glm::vec3 AwayFromNet(PlayerCourtSides side, float distance) {
    return {0, 0, IsBottom(side) ? -distance : distance};
}

/// True also for a character who still reacts to the point and has not set off yet.
bool IsOnTheWay(const Character& character) {
    return character.Motion()->IsMotionexecuted() || character.Motion()->QueueMoveParams();
}

}  // namespace

void ServeTransition::SendCharactersToTheNet() const {
    for (const PlayerCourtSides side : {PlayerCourtSides::BottomPlayer, PlayerCourtSides::TopPlayer}) {
        const glm::vec3 place =
            _judge.MatchCourt()->CourtCenterPoint->Position() + AwayFromNet(side, HandshakeDistanceToNet);
        _judge.GetCharacter(side)->Motion()->MoveToAfterpointPos(place, /*motionEndCallback*/ nullptr);
    }
}

/// In free hits the player says when to go on; everywhere else the characters' arrival does.
void ServeTransition::SendCharactersBack(float tutorialDelay) {
    std::function<void()> onArrival;
    if (!_judge.IsMatchOfType(MatchTypes::Free)) {
        onArrival = [this] { OnArrival(); };
        if (!Grid::GMR->IsPlaying()) _walkGuard.Restart(GiveUpWaitingForTheWalk());
    }
    for (const PlayerCourtSides side : {PlayerCourtSides::BottomPlayer, PlayerCourtSides::TopPlayer}) {
        const glm::vec3 start = _judge.Positions().StartPoint(side).Position();
        const glm::vec3 place = start + AwayFromNet(side, Judge::EXTRA_DEPTH_FOR_AFTERPOINT_BASELINE_POSITION);
        _judge.GetCharacter(side)->Motion()->MoveToAfterpointPos(place, onArrival);
    }
    StartAutomaticSkip(tutorialDelay);
}

void ServeTransition::StartAutomaticSkip(float tutorialDelay) {
    if (Grid::SEC->IsMatchSimulation || Grid::PLC->IsRtBotAccount()) {
        _autoSkip.Restart(SkipAfter(SimulationSkipDelay));
    } else if (_judge.IsMatchOfType(MatchTypes::Quick)) {
        _autoSkip.Restart(SkipAfter(QuickMatchSkipDelay));
    } else if (_judge.IsMatchOfType(MatchTypes::Tutorial) && !NextServeHold::IsHeld()) {
        _autoSkip.Restart(SkipAfter(tutorialDelay));
    }
}

bool ServeTransition::IsAnybodyOnTheWay() const {
    return IsOnTheWay(*_judge.BottomPlayer) || IsOnTheWay(*_judge.TopPlayer);
}

void ServeTransition::OnArrival() {
    if (IsAnybodyOnTheWay() || IsServeComing()) return;

    Stop();
    _newServe.Restart(NewServeAfter(ServeDelayAfterArrival));
}

void ServeTransition::Skip() {
    if (Grid::GMR->IsActionPlaybackAndPlaying()) return;

    Stop();
    _newServe.Restart(NewServeAfter(ServeDelayAfterSkip));
    Judge::InterraptTransition_E.Raise();
}

void ServeTransition::Stop() {
    _newServe.Stop();
    _autoSkip.Stop();
    _walkGuard.Stop();
}

/// Waits in simulated time: a pause stretches the wait, and a replay serves in the very same step.
engine::FixedRoutine ServeTransition::NewServeAfter(float seconds) {
    co_await FixedWaitForSeconds(seconds);

    if (_judge.IsMatchPlaying()) {
        _judge.NewServeMatch();
    } else {
        Log::Write("NewMatchFixedCoroutine was not stopped after match");
    }
}

engine::FixedRoutine ServeTransition::SkipAfter(float seconds) {
    co_await FixedWaitForSeconds(seconds);

    Skip();
}

/// An arrival that is never told would hold up for good a match that nobody taps in.
engine::FixedRoutine ServeTransition::GiveUpWaitingForTheWalk() {
    co_await FixedWaitForSeconds(WalkBackTimeLimit);

    // A reaction and the way from a far corner can honestly take longer, but not twice as long.
    if (IsAnybodyOnTheWay()) co_await FixedWaitForSeconds(WalkBackTimeLimit);
    if (!_judge.IsMatchPlaying()) co_return;

    Grid::BugReporter->SendAutoReport("Characters did not return to their serve positions", _judge.GetJudgeStateLog());
    _judge.NewServeMatch();
}
