#pragma once

#include <vector>

#include "ui/screens/match/AbstractScoreView.h"

class TextWithDustEffect;

namespace UI::Match {

/// The score of a match of sets: the finished sets, the games of the running one, and the points as an umpire calls
/// them. The points of the player who leads the game are on yellow.
class FullMatchScoreView : public AbstractScoreView {
public:
    /// Gives "15", "D" for deuce or "Ad" for an advantage; empty while the other side has the advantage.
    static std::string GamePointsText(std::int32_t points, std::int32_t opponentPoints);

    void UpdateScore(const Score& score, bool immediately) override;

    template <class V> static void Fields(V& v) {
        AbstractScoreView::Fields(v);
        v("_currentGameScoreTopText", &FullMatchScoreView::_currentGameScoreTopText);
        v("_currentGameScoreBottomText", &FullMatchScoreView::_currentGameScoreBottomText);
        v("_topLead", &FullMatchScoreView::_topLead);
        v("_bottomLead", &FullMatchScoreView::_bottomLead);
        v("_currentSetScoreTopText", &FullMatchScoreView::_currentSetScoreTopText, engine::MayBeAbsent);
        v("_currentSetScoreBottomText", &FullMatchScoreView::_currentSetScoreBottomText, engine::MayBeAbsent);
        v("_setScoresTop", &FullMatchScoreView::_setScoresTop);
        v("_setScoresBottom", &FullMatchScoreView::_setScoresBottom);
        v("_topScore", &FullMatchScoreView::_topScore, engine::MayBeAbsent);
        v("_bottomScore", &FullMatchScoreView::_bottomScore, engine::MayBeAbsent);
    }

private:
    engine::Ref<TextWithDustEffect> _currentGameScoreTopText, _currentGameScoreBottomText;
    engine::Ref<engine::Graphic> _topLead, _bottomLead;
    engine::Ref<engine::Text> _currentSetScoreTopText, _currentSetScoreBottomText;
    std::vector<engine::Ref<engine::Text>> _setScoresTop, _setScoresBottom;  // one for each finished set
    engine::Ref<engine::Text> _topScore, _bottomScore;                       // how many sets each has won
};

}  // namespace UI::Match
