#include "ui/screens/match/TiebreakScoreView.h"

#include "core/session/Grid.h"
#include "engine/ui/files/LayoutClass.h"
#include "engine/ui/graphics/Text.h"
#include "match/referee/Judge.h"
#include "ui/framework/effects/ImageWithDustEffect.h"
#include "ui/framework/effects/TextWithDustEffect.h"
#include "ui/framework/widgets/PortraitView.h"

namespace UI::Match {
namespace {

constexpr float MatchPointFadeSeconds = 0.4f;

const engine::LayoutClass<TiebreakScoreView> tiebreakScoreViewClass{"TiebreakScoreView"};

bool HasMatchPoint(std::int32_t points, std::int32_t opponentPoints) {
    if (!Grid::JDG || !Grid::JDG->CanScoreEndMatch()) return false;
    return points > opponentPoints && points + 1 >= Grid::JDG->TiebreakPoints;
}

}  // namespace

void TiebreakScoreView::UpdateScore(const Score& score, bool immediately) {
    const std::int32_t top = score.TopPlayerScore(), bottom = score.BottomPlayerScore();
    _topScoreLabel->SetText(std::to_string(top), immediately);
    _bottomScoreLabel->SetText(std::to_string(bottom), immediately);

    const float seconds = immediately ? 0 : MatchPointFadeSeconds;
    _topMatchPoint->CrossFadeOpacity(HasMatchPoint(top, bottom) ? 1 : 0, seconds);
    _bottomMatchPoint->CrossFadeOpacity(HasMatchPoint(bottom, top) ? 1 : 0, seconds);
}

}  // namespace UI::Match
