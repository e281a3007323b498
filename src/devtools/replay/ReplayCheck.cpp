#include "devtools/replay/ReplayCheck.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "core/util/IRecordPartSerializableExtentions.h"
#include "engine/base/Format.h"
#include "engine/scene/Engine.h"
#include "match/character/model/Character.h"
#include "match/referee/Judge.h"
#include "recording/format/Record.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/recorder/Snapshots.h"
#include "recording/replay/RecordErrorController.h"
#include "recording/replay/ReplayStart.h"

namespace {

/// Keeps what the simulation decides. The flags and the move points are only notes for the agents.
engine::Bytes OutcomeOf(GameFrame frame) {
    frame.Score = {};
    frame.Time = 0;
    frame.Judge.MatchType = MatchTypes::None;

    // Between two points the referee clears these in its next frame, which may come sooner or later.
    frame.Judge.BallGroundTouchCount = 0;
    frame.Judge.LastHitSide = PlayerCourtSides::None;

    for (ActionPointsFrame* points : {&frame.BottomPlayer.ActionPoints, &frame.TopPlayer.ActionPoints}) {
        points->NextHitPoint.IsNew = points->ExecutedPlannedHitPoint.IsNew = points->ExecutedActualHitPoint.IsNew =
            false;
        points->NextMovePoint = points->ExecutedMovePoint = {};
    }
    return IRecordPartSerializableExtentions::GetAsBytes(frame);
}

}  // namespace

ReplayCheck::ReplayCheck(engine::ByteView file)
    : _record(std::make_shared<Record>("replay check")), _wasCorrecting(Grid::GMR->UseActionReplayCorrection) {
    _record->DecompressAndLoadFromBytes(file);
    Grid::GMR->UseActionReplayCorrection = false;

    ReplayStart::Prepare(*_record, {});
    _match = Grid::SEC->CurrentMatch;
    ReplayStart::Play(_record, {});
    _step = engine::Engine::At(engine::Phase::Recorder).Connect(this, &ReplayCheck::CompareStep, /*order*/ 1);
}

ReplayCheck::~ReplayCheck() {
    Grid::GMR->UseActionReplayCorrection = _wasCorrecting;
}

bool ReplayCheck::HasEnded() const {
    return _match->IsComplete;
}

void ReplayCheck::CompareStep() {
    const std::int32_t step = Grid::GMR->CurrentFrameNumber() - 1;
    if (_difference || HasEnded() || step < 0 || step >= _record->TotalFrameCount()) return;

    GameFrame live;
    Snapshots::FillGameFrame(live, /*previous*/ nullptr, step, *Grid::JDG->BottomPlayer, *Grid::JDG->TopPlayer);
    const engine::Bytes now = OutcomeOf(live), then = OutcomeOf(_record->Frames[step]);
    if (now == then) return;

    _difference = engine::Format("Step {0} differs from byte {1} of its frame on.\n{2}", step,
                                 std::ranges::mismatch(now, then).in1 - now.begin(),
                                 RecordErrorController().GetFrameDiff(live, _record->Frames[step]).ToString());
}
