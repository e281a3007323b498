#include "devtools/replay/ReplayPanel.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/replay/ScreenTouchDisplayer.h"
#include "engine/base/Format.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/RecordErrorController.h"

namespace {

RecordReplayLookController& Looks() {
    return Grid::SEC->ReplayLookController;
}

}  // namespace

ReplayPanel::ReplayPanel()
    : OverlayPanel("Replay", {&AnimationFormat, &Correction, &DisplayError, &Touches, &ModifyLook, &SaveClub,
                              &SaveBottomLook, &SaveTopLook, &Paused, &PreviousServe, &NextServe, &Progress}) {
    WhileAlive += AnimationFormat.Changed_E.Connect([](bool isOn) {
        Grid::GMR->SetRecorderFormatMode(isOn ? RecordFormatMode::Animation : RecordFormatMode::Full);
    });
    WhileAlive += Correction.Changed_E.Connect([](bool isOn) { Grid::GMR->UseActionReplayCorrection = isOn; });
    WhileAlive +=
        DisplayError.Changed_E.Connect([](bool isOn) { Grid::GMR->RecordErrorController().SetDisplayError(isOn); });
    WhileAlive += Touches.Changed_E.Connect(ScreenTouchDisplayer::SetShown);

    WhileAlive += ModifyLook.Changed_E.Connect([](bool isOn) { Looks().IsModifyRecordLook = isOn; });
    WhileAlive += SaveClub.Clicked_E.Connect([] { Looks().SaveClubSettings(); });
    WhileAlive += SaveBottomLook.Clicked_E.Connect([] { Looks().SaveBottomCharacterSettingsForBottomPlayer(); });
    WhileAlive += SaveTopLook.Clicked_E.Connect([] { Looks().SaveBottomCharacterSettingsForTopPlayer(); });

    WhileAlive += Paused.Changed_E.Connect([](bool isOn) { Grid::GMR->SetPause(isOn); });
    WhileAlive += PreviousServe.Clicked_E.Connect([] { Grid::GMR->SwitchToServe(/*isNext*/ false); });
    WhileAlive += NextServe.Clicked_E.Connect([] { Grid::GMR->SwitchToServe(/*isNext*/ true); });
}

void ReplayPanel::Refresh() {
    const GameRecorder& recorder = *Grid::GMR;
    const RecordErrorController& errors = recorder.RecordErrorController();

    AnimationFormat.Set(recorder.RecorderFormatMode() == RecordFormatMode::Animation, /*notify*/ false);
    Correction.Set(recorder.UseActionReplayCorrection, /*notify*/ false);
    DisplayError.Set(errors.IsDisplayError(), /*notify*/ false);
    Touches.Set(ScreenTouchDisplayer::IsShown(), /*notify*/ false);
    ModifyLook.Set(Looks().IsModifyRecordLook, /*notify*/ false);
    Paused.Set(recorder.IsPause(), /*notify*/ false);
    Paused.IsInteractable = PreviousServe.IsInteractable = NextServe.IsInteractable = recorder.IsPlaying();

    Progress.Text = engine::Format("Step {0} of {1}", recorder.CurrentFrameNumber(), recorder.PlaybackFrameCount());
    if (errors.IsDisplayError() && errors.LastFrameDiff()) Progress.Text += "\n" + errors.LastFrameDiff()->ToString();
}
