#pragma once

#include <vector>

#include "core/types/PlayerCourtSides.h"
#include "engine/ui/graphics/Text.h"

struct JudgeUpdateArgs;
struct MatchInfo;
struct MatchStartEventArgs;
struct Score;

/// The developers' scoreboard: raw points, who must strike next, the bounces since the last strike, and who serves.
class ScoreUI : public engine::Component {
public:
    void SetScore(const Score& score);
    void SetPlayerName(std::string_view player, std::string_view opponent);
    void SetServeSide(PlayerCourtSides side);
    void UpdateEndMatchBtn();

    template <class V> static void Fields(V& v) {
        v("PlayerScoreText", &ScoreUI::_playerScoreText);
        v("OpponentScoreText", &ScoreUI::_opponentScoreText);
        v("PlayerNameText", &ScoreUI::_playerNameText);
        v("OpponentNameText", &ScoreUI::_opponentNameText);
        v("TopPlayerHitIcon", &ScoreUI::_topPlayerHitIcon);
        v("BottomPlayerhitIcon", &ScoreUI::_bottomPlayerHitIcon);
        v("BallOnGroundIndicators", &ScoreUI::_ballOnGroundIndicators);
        v("ServeIndicator", &ScoreUI::_serveIndicator);
        v("_endMatchBtnText", &ScoreUI::_endMatchBtnText, engine::MayBeAbsent);
    }

protected:
    void OnEnable() override;

private:
    void ShowMatch(const MatchInfo& match);
    void OnMatchStart(const MatchStartEventArgs& start);
    void OnMatchRestarted();
    void OnJudgeUpdate(const JudgeUpdateArgs& update);

    engine::Ref<engine::Text> _playerScoreText, _opponentScoreText, _playerNameText, _opponentNameText;
    engine::Ref<engine::Graphic> _topPlayerHitIcon, _bottomPlayerHitIcon, _serveIndicator;
    std::vector<engine::Ref<engine::Graphic>> _ballOnGroundIndicators;
    engine::Ref<engine::Text> _endMatchBtnText;
};
