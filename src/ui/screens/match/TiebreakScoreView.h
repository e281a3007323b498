#pragma once

#include "ui/screens/match/AbstractScoreView.h"

class TextWithDustEffect;
namespace engine {
class Graphic;
}

namespace UI::Match {

/// The score of a match that is one tiebreak: the points as plain numbers. A player who has a match point has them on
/// yellow.
class TiebreakScoreView : public AbstractScoreView {
public:
    void UpdateScore(const Score& score, bool immediately) override;

    template <class V> static void Fields(V& v) {
        AbstractScoreView::Fields(v);
        v("_topScoreLabel", &TiebreakScoreView::_topScoreLabel);
        v("_bottomScoreLabel", &TiebreakScoreView::_bottomScoreLabel);
        v("_topMatchPoint", &TiebreakScoreView::_topMatchPoint);
        v("_bottomMatchPoint", &TiebreakScoreView::_bottomMatchPoint);
    }

private:
    engine::Ref<TextWithDustEffect> _topScoreLabel, _bottomScoreLabel;
    engine::Ref<engine::Graphic> _topMatchPoint, _bottomMatchPoint;
};

}  // namespace UI::Match
