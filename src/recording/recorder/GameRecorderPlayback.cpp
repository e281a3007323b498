// The half of GameRecorder that plays a recording back.

#include "ai/wall/WallAI.h"
#include "core/diagnostics/Log.h"
#include "core/session/Grid.h"
#include "core/session/SessionController.h"
#include "devtools/settings/DevelopmentMenuSettings.h"
#include "match/character/model/Character.h"
#include "match/character/motion/CharacterMotion.h"
#include "match/physics/BallMotion.h"
#include "match/referee/CharactersManager.h"
#include "match/referee/Judge.h"
#include "match/referee/strike/CharacterGameBehaviour.h"
#include "recording/format/Record.h"
#include "recording/format/RecordUtils.h"
#include "recording/frames/JudgeTennisAction.h"
#include "recording/recorder/GameRecorder.h"
#include "recording/recorder/Snapshots.h"
#include "recording/replay/ActionReplayController.h"
#include "recording/replay/AnimationReplayController.h"
#include "recording/replay/RecordErrorController.h"
#include "ui/framework/views/UIController.h"

void GameRecorder::ApplyDeveloperMenuSettingsFromRecording(bool displayActionPoints) {
    _gameSettings = std::make_unique<DevelopmentMenuSettings>(DevelopmentMenuSettings::Capture());

    DevelopmentMenuSettings recorded = DevelopmentMenuSettings::Parse(SelectedRecord->DevelopmentMenuSettings);
    recorded.SetDisplayActionPoints(displayActionPoints);
    recorded.Apply();

    // The referee's first serve comes before the playback begins, and a wall would answer it.
    Grid::CHM->PlayerCharacter()->WallAI->SetEnabled(false);
    Grid::CHM->OpponentCharacter()->WallAI->SetEnabled(false);
}

void GameRecorder::StartPlayback(bool isActionPlayback) {
    StopRecording();
    StopReplayControllers();
    _playingRecord = SelectedRecord;
    _isPlaying = true;
    _currentFrameNumber = 0;
    if (!isActionPlayback) return;

    _actionReplayController =
        std::make_unique<ActionReplayController>(*_playingRecord, *_bottomCharacter, *_topCharacter);
    if (_playingRecord->FormatMode == RecordFormatMode::Animation) {
        _animationReplayController =
            std::make_unique<::AnimationReplayController>(*_playingRecord, *_bottomCharacter, *_topCharacter);
    }
}

void GameRecorder::StopPlayback() {
    _isPlaying = _isPause = false;
    _currentFrameNumber = 0;
    StopReplayControllers();

    Grid::BM->DestroyCurrentBall(/*immediately*/ true);
    Grid::BM->SetUseTrail(true);
    if (const auto settings = std::move(_gameSettings)) settings->Apply();
    _recordErrorController->ClearError();
}

void GameRecorder::StopActionPlaybackAndContinueMatchWithGameInput() {
    if (!IsActionPlaybackAndPlaying()) return;

    _isPlaying = false;
    StopReplayControllers();
    Grid::BM->SetUseTrail(true);
    _bottomCharacter->SetCommander(CommanderTypes::Human);
    _topCharacter->SetCommander(CommanderTypes::WallAI);
    _recordErrorController->SetDisplayError(false);
    _recordErrorController->ClearError();
}

void GameRecorder::StopReplayControllers() {
    _animationReplayController = nullptr;
    _actionReplayController = nullptr;
}

bool GameRecorder::IsAnimationPlaybackAndPlaying() const {
    return _isPlaying && _playingRecord && _playingRecord->FormatMode == RecordFormatMode::Animation;
}

std::int32_t GameRecorder::PlaybackFrameCount() const {
    return _playingRecord ? _playingRecord->TotalFrameCount() : 0;
}

// Every step

void GameRecorder::PlayMoment(StepMoment moment) {
    if (moment == StepMoment::BeforeStep) _hasJumped = false;
    if (!IsActionPlaybackAndPlaying() || _isPause || _hasJumped || _currentFrameNumber >= PlaybackFrameCount()) return;

    // Nothing but its key points moves anybody in an Animation recording.
    _actionReplayController->ActionPlayback(_currentFrameNumber, moment,
                                            UseActionReplayCorrection || _animationReplayController);
    if (_animationReplayController && moment == StepMoment::Middle) {
        _animationReplayController->AnimationPlayback(_currentFrameNumber);
    }
}

void GameRecorder::AdvancePlayback() {
    if (!IsActionPlaybackAndPlaying() || _isPause || _hasJumped) return;

    if (_currentFrameNumber >= PlaybackFrameCount()) {
        Grid::JDG->InterruptAndEndMatch(/*isTimeLimitInterruption*/ false, /*isReplayEndMatchInterruption*/ true);
        Grid::UI->DisplayMessage("End of the recording", /*lifetime*/ 2);
        return;
    }
    if (_playingRecord->FormatMode == RecordFormatMode::Full) CompareWith(*_playingRecord);
    ++_currentFrameNumber;
}

void GameRecorder::CompareWith(const Record& record) {
    if (_currentFrameNumber <= 1 || _currentFrameNumber >= std::ssize(record.Frames)) return;

    GameFrame live;
    Snapshots::FillGameFrame(live, /*previous*/ nullptr, _currentFrameNumber, *_bottomCharacter, *_topCharacter);
    _recordErrorController->GetFrameDiff(live, record.Frames[_currentFrameNumber]);
}

// The viewer's controls

void GameRecorder::SwitchToServe(bool isNext) {
    if (!IsActionPlaybackAndPlaying()) return;

    const auto& serves = _playingRecord->JudgeTennisActions;
    const auto later = RecordUtils::ActionsAfter(serves, _currentFrameNumber);
    if (isNext) {
        _currentFrameNumber = later.empty() ? PlaybackFrameCount() : later.front()->FrameNumber;
    } else if (!serves.empty()) {
        const std::size_t next = later.empty() ? 0 : serves.size() - later.size();
        _currentFrameNumber = serves[next < 2 ? 0 : next - 2]->FrameNumber;
    }
    _hasJumped = true;
}

void GameRecorder::SetPause(bool isPaused) {
    _isPause = isPaused;
    Grid::SEC->SetGamePaused(isPaused);
    if (!isPaused && IsRecording()) ResumeRecording();

    Grid::BM->SetUseTrail(!isPaused);
    PauseState_E.Raise(isPaused);
}

/// A developer may have gone back to an earlier step during the pause.
void GameRecorder::ResumeRecording() {
    std::vector<GameFrame>& frames = _currentRecord->Frames;
    Log::WriteFormat("Total Frames {0} current frame {1}", frames.size(), _currentFrameNumber);
    if (std::ssize(frames) > _currentFrameNumber) frames.resize(_currentFrameNumber);

    for (const engine::Ref<Character>& character : {_bottomCharacter, _topCharacter}) {
        character->Motion()->ApplyCurrentPoints();
        character->GameBehaviour()->ApplyCurrentPoints();
    }
    _pauseFrameNumber = _currentFrameNumber;
}
