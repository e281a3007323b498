#include "ui/screens/match/AbstractScoreView.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "engine/ui/graphics/Text.h"
#include "match/referee/Judge.h"
#include "recording/replay/AnimationReplayController.h"
#include "ui/framework/effects/ImageWithDustEffect.h"
#include "ui/framework/widgets/PortraitView.h"
#include "ui/screens/match/MatchPortraits.h"

namespace UI::Match {

constexpr double ServeBallPassSeconds = 0.5;

void AbstractScoreView::Init(const MatchInfo& matchInfo) {
    if (_topPlayerNameLabel) _topPlayerNameLabel->Set(engine::Text::Foreign(matchInfo.OpponentName()));
    if (_bottomPlayerNameLabel) _bottomPlayerNameLabel->Set(engine::Text::Foreign(matchInfo.PlayerData->Name));
    ShowPortraits(matchInfo, *_bottomHead, *_topHead);
}

void AbstractScoreView::OnEnable() {
    UiComponent::OnEnable();
    WhileEnabled += Judge::Goal_E.Connect(this, &AbstractScoreView::OnGoal);
    WhileEnabled += Judge::NewServe_E.Connect(this, &AbstractScoreView::OnNewServe);
    WhileEnabled += Judge::MatchRestartedEvent.Connect(
        [this](const MatchStartEventArgs& start) { UpdateScore(*start.Score, /*immediately*/ true); });
    WhileEnabled += AnimationReplayController::AnimationReplayScoreUpdate_E.Connect(
        [this](const auto& point) { UpdateScore(*point.Score, /*immediately*/ false); });
    if (!Grid::JDG) return;

    UpdateScore(Grid::JDG->Score(), /*immediately*/ true);
    UpdateServeSide(Grid::JDG->ServeSide(), /*immediately*/ true);
}

void AbstractScoreView::OnGoal(const GoalEventArgs& goal) {
    UpdateScore(*goal.Score, /*immediately*/ false);
}

void AbstractScoreView::OnNewServe(const NewServeEventArgs& serve) {
    UpdateScore(*serve.Score, /*immediately*/ true);
    UpdateServeSide(serve.ServeSide, /*immediately*/ serve.ServeIndex == 0);
}

void AbstractScoreView::UpdateServeSide(PlayerCourtSides serveSide, bool immediately) {
    _serveBallRoutine.Stop();
    if (immediately) {
        _serveBallBottom->Show(IsBottom(serveSide), immediately);
        _serveBallTop->Show(!IsBottom(serveSide), immediately);
    } else {
        _serveBallRoutine = Start(PassServeBall(serveSide));
    }
}

engine::Routine AbstractScoreView::PassServeBall(PlayerCourtSides serveSide) {
    (IsTop(serveSide) ? _serveBallBottom : _serveBallTop)->Show(false, /*immediately*/ false);
    co_await engine::RealSeconds{ServeBallPassSeconds};
    (IsTop(serveSide) ? _serveBallTop : _serveBallBottom)->Show(true, /*immediately*/ false);
}

}  // namespace UI::Match
