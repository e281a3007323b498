#include "ui/screens/match/ScoreUI.h"

#include "core/session/Grid.h"
#include "core/types/GameplayExtentions.h"
#include "data/profile/PlayerData.h"
#include "engine/ui/files/LayoutClass.h"
#include "match/referee/Judge.h"

namespace {
const engine::LayoutClass<ScoreUI> scoreUIClass{"ScoreUI"};
}

void ScoreUI::OnEnable() {
    WhileEnabled +=
        Judge::NewServe_E.Connect([this](const NewServeEventArgs& serve) { SetServeSide(serve.ServeSide); });
    WhileEnabled += Judge::JudgeUpdate_E.Connect(this, &ScoreUI::OnJudgeUpdate);
    WhileEnabled += Judge::MatchStart_E.Connect(this, &ScoreUI::OnMatchStart);
    WhileEnabled += Judge::MatchRestartedEvent.Connect(this, &ScoreUI::OnMatchRestarted);
    WhileEnabled += Judge::Goal_E.Connect([this](const GoalEventArgs& goal) { SetScore(*goal.Score); });

    if (!Grid::JDG) return;
    if (const auto& match = Grid::JDG->CurrentOrPreviousMatch()) ShowMatch(*match);
    SetServeSide(Grid::JDG->ServeSide());
    SetScore(Grid::JDG->Score());
}

void ScoreUI::SetScore(const Score& score) {
    _playerScoreText->Set(std::to_string(score.BottomPlayerScore()));
    _opponentScoreText->Set(std::to_string(score.TopPlayerScore()));
}

void ScoreUI::SetPlayerName(std::string_view player, std::string_view opponent) {
    _playerNameText->Set(engine::Text::Foreign(player));
    _opponentNameText->Set(engine::Text::Foreign(opponent));
}

void ScoreUI::SetServeSide(PlayerCourtSides side) {
    _playerNameText->SetColor(IsBottom(side) ? engine::Color::Yellow : engine::Color::Black);
    _opponentNameText->SetColor(IsBottom(side) ? engine::Color::Black : engine::Color::Yellow);
}

void ScoreUI::UpdateEndMatchBtn() {
    const std::shared_ptr<MatchInfo>& match = Grid::JDG->CurrentOrPreviousMatch();
    if (_endMatchBtnText && match) _endMatchBtnText->Set(match->IsReplay() ? "END REPLAY" : "LEAVE MATCH");
}

void ScoreUI::ShowMatch(const MatchInfo& match) {
    SetPlayerName(match.PlayerData->Name, match.OpponentName());
    UpdateEndMatchBtn();
}

void ScoreUI::OnMatchStart(const MatchStartEventArgs& start) {
    ShowMatch(*start.MatchInfo);
    SetScore(*start.Score);
}

void ScoreUI::OnMatchRestarted() {
    UpdateEndMatchBtn();
    SetScore(Grid::JDG->Score());
}

void ScoreUI::OnJudgeUpdate(const JudgeUpdateArgs& update) {
    _topPlayerHitIcon->SetEnabled(IsBottom(update.LastHitSide));
    _bottomPlayerHitIcon->SetEnabled(IsTop(update.LastHitSide));
    for (int bounce = 1; const auto& indicator : _ballOnGroundIndicators) {
        indicator->SetEnabled(update.BallGroundTouchCount >= bounce++);
    }
    _serveIndicator->SetEnabled(update.IsServing);
    SetScore(*update.Score);
}
