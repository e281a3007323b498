#include "devtools/replay/ReplayPanel.h"

#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "engine/animation/Animator.h"
#include "engine/base/Format.h"
#include "engine/scene/Scene.h"
#include "match/character/model/Character.h"
#include "match/character/model/CharacterBody.h"
#include "match/referee/CharactersManager.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/replay/RecordErrorController.h"
#include "recording/worker/ServerSimulationController.h"

namespace {

RecordReplayLookController& Looks() {
    return Grid::SEC->ReplayLookController;
}

}  // namespace

ReplayPanel::ReplayPanel()
    : OverlayPanel("Replay", "Replay",
                   {&AnimationFormat, &Correction, &DisplayError, &ModifyLook, &SaveClub, &SaveBottomLook, &SaveTopLook,
                    &Paused, &PreviousServe, &NextServe, &PlayOn, &Progress}) {
    WhileAlive += AnimationFormat.Changed_E.Connect([](bool isOn) {
        Grid::GMR->SetRecorderFormatMode(isOn ? RecordFormatMode::Animation : RecordFormatMode::Full);
    });
    WhileAlive += Correction.Changed_E.Connect([](bool isOn) { Grid::GMR->UseActionReplayCorrection = isOn; });
    WhileAlive +=
        DisplayError.Changed_E.Connect([](bool isOn) { Grid::GMR->RecordErrorController().SetDisplayError(isOn); });

    WhileAlive += ModifyLook.Changed_E.Connect([](bool isOn) { Looks().IsModifyRecordLook = isOn; });
    WhileAlive += SaveClub.Clicked_E.Connect([] { Looks().SaveClubSettings(); });
    WhileAlive += SaveBottomLook.Clicked_E.Connect([] { Looks().SaveBottomCharacterSettingsForBottomPlayer(); });
    WhileAlive += SaveTopLook.Clicked_E.Connect([] { Looks().SaveBottomCharacterSettingsForTopPlayer(); });

    WhileAlive += Paused.Changed_E.Connect([](bool isOn) { Grid::GMR->SetPause(isOn); });
    WhileAlive += PreviousServe.Clicked_E.Connect([] { Grid::GMR->SwitchToServe(/*isNext*/ false); });
    WhileAlive += NextServe.Clicked_E.Connect([] { Grid::GMR->SwitchToServe(/*isNext*/ true); });
    WhenClicked(PlayOn, [] { Grid::GMR->StopActionPlaybackAndContinueMatchWithGameInput(); });
}

void ReplayPanel::Refresh() {
    const GameRecorder& recorder = *Grid::GMR;
    const RecordErrorController& errors = recorder.RecordErrorController();

    AnimationFormat.Set(recorder.RecorderFormatMode() == RecordFormatMode::Animation, /*notify*/ false);
    Correction.Set(recorder.UseActionReplayCorrection, /*notify*/ false);
    DisplayError.Set(errors.IsDisplayError(), /*notify*/ false);
    ModifyLook.Set(Looks().IsModifyRecordLook, /*notify*/ false);
    Paused.Set(recorder.IsPause(), /*notify*/ false);
    Paused.IsInteractable = recorder.IsPlaying() || recorder.IsRecording();
    PreviousServe.IsInteractable = NextServe.IsInteractable = recorder.IsPlaying();
    PlayOn.IsInteractable = recorder.IsActionPlaybackAndPlaying();

    Progress.Text = engine::Format("Step {0} of {1}", recorder.CurrentFrameNumber(), recorder.PlaybackFrameCount());
    if (errors.IsDisplayError() && errors.LastFrameDiff()) Progress.Text += "\n" + errors.LastFrameDiff()->ToString();
}

PosePanel::PosePanel() : OverlayPanel("Replay", "Poses", {&Record, &Moment, &Release}) {
    WhileAlive += Record.Changed_E.Connect(this, &PosePanel::OnRecord);
    WhileAlive += Moment.Changed_E.Connect([this](float seconds) {
        if (_recorder) _recorder->SetPlaybackFrame(static_cast<std::int32_t>(seconds / engine::Clock::Step));
    });
    WhenClicked(Release, [this] {
        Record.Set(false, /*notify*/ false);
        if (_recorder) _recorder->StopPlayback();
        _recorder.reset();
    });
}

void PosePanel::OnRecord(bool isRecording) {
    if (!isRecording) {
        if (!_recorder) return;
        _recorder->StopRecordingStartPlayback();
        _stepCount = engine::Time().Steps() - _firstStep;
        return;
    }
    const Character *bottom = Grid::CHM->PlayerCharacter(), *top = Grid::CHM->OpponentCharacter();
    if (!bottom || !top) return;

    _recorder.emplace(bottom->Body()->Animator(), top->Body()->Animator());
    _recorder->StartRecording(/*frameId*/ 0);
    _firstStep = engine::Time().Steps();
    _stepCount = 0;
}

void PosePanel::Refresh() {
    Moment.Max = static_cast<float>(_stepCount) * engine::Clock::Step;
    Moment.IsInteractable = Release.IsInteractable = _recorder && !Record.Value();
}

RacePanel::RacePanel() : OverlayPanel("Replay", "Race", {&IsRacing}) {
    WhileAlive += IsRacing.Changed_E.Connect([this](bool isRacing) {
        if (_racer) engine::Destroy(*_racer);
        _racer = isRacing ? &engine::Scenes::Active().Create("ServerSimulationController") : nullptr;
        if (isRacing) _racer->Add<ServerSimulationController>();
    });
}

RacePanel::~RacePanel() {
    if (_racer) engine::Destroy(*_racer);
}
