#include "recording/recorder/GameRecorder.h"

#include "core/session/Grid.h"
#include "core/util/RandomGenerator.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Engine.h"
#include "match/referee/Judge.h"
#include "recording/format/Record.h"
#include "recording/frames/JudgeTennisAction.h"

void GameRecorder::OnEnable() {
    Record::InitRecordPools();
    WhileEnabled += engine::Engine::At(engine::Phase::Recorder).Connect(this, &GameRecorder::RecordStep);
    WhileEnabled += Judge::MatchStart_E.Connect(this, &GameRecorder::OnMatchStart, MatchListenerOrder::Recorder);
    WhileEnabled += Judge::NewServe_E.Connect(this, &GameRecorder::OnNewServe, MatchListenerOrder::Recorder);
    WhileEnabled += Judge::Goal_E.Connect(this, &GameRecorder::OnGoal);
}

void GameRecorder::StartRecording(std::int32_t seed) {
    if (_currentRecord) _currentRecord->JudgeTennisActions.clear();
    Record::ResetRecordPools();

    _currentRecord = std::make_shared<Record>();
    _currentRecord->FormatMode = RecorderFormatMode();
    _currentRecord->RandomSeed = seed;
    _currentFrameNumber = _lastGoalFrame = 0;
    _isRecording = true;
}

void GameRecorder::StopRecording() {
    _isRecording = false;
}

void GameRecorder::RecordStep() {
    if (!_isRecording) return;

    ++_currentFrameNumber;
    ++_currentRecord->TotalFrameCount;
    _currentRecord->Duration += engine::Clock::Step;
}

void GameRecorder::OnMatchStart(const MatchStartEventArgs& start) {
    if (!start.IsReplay) StartRecording(start.Seed);
}

/// Before the other listeners: a replay that begins at this serve repeats their draws.
void GameRecorder::OnNewServe(const NewServeEventArgs& serve) {
    if (!_isRecording) return;

    const RandomGenerator& generator = *Grid::GameplayRandomGenerator;
    _currentRecord->JudgeTennisActions.push_back(&JudgeTennisAction::Get()->Init(
        *serve.BeforeNewServeJudgeState, *serve.BeforeNewServeCharactersState, _currentFrameNumber, generator.Seed(),
        generator.Iteration(), serve.GoalReason, _lastGoalFrame));
}

void GameRecorder::OnGoal(const GoalEventArgs& goal) {
    if (!_isRecording) return;

    _lastGoalFrame = _currentFrameNumber;
    if (_currentRecord->JudgeTennisActions.empty()) return;

    JudgeTennisAction& serve = *_currentRecord->JudgeTennisActions.back();
    serve.ServeFinalGoalFrame = _currentFrameNumber;
    serve.ServeFinalScore = goal.Score->GetAsFullScore();
    serve.Statistics = goal.ServeStatistics ? std::optional(*goal.ServeStatistics) : std::nullopt;
}
