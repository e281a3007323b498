#pragma once

#include "core/types/PlayerCourtSides.h"
#include "engine/ui/UiComponent.h"

class ImageWithDustEffect;
struct GoalEventArgs;
struct MatchInfo;
struct NewServeEventArgs;
struct Score;
namespace engine {
class Graphic;
class Text;
}  // namespace engine
namespace UI::Controls {
class PortraitView;
}

namespace UI::Match {

/// What every view of the score has: the two heads and names, and a ball beside the server's. While it is enabled it
/// listens to the referee; it stores no score itself.
class AbstractScoreView : public engine::UiComponent {
public:
    void Init(const MatchInfo& matchInfo);

    virtual void UpdateScore(const Score& score, bool immediately) = 0;
    void UpdateServeSide(PlayerCourtSides serveSide, bool immediately);

    template <class V> static void Fields(V& v) {
        v("_topPlayerNameLabel", &AbstractScoreView::_topPlayerNameLabel, engine::MayBeAbsent);
        v("_bottomPlayerNameLabel", &AbstractScoreView::_bottomPlayerNameLabel, engine::MayBeAbsent);
        v("_topHead", &AbstractScoreView::_topHead);
        v("_bottomHead", &AbstractScoreView::_bottomHead);
        v("_serveBallTop", &AbstractScoreView::_serveBallTop);
        v("_serveBallBottom", &AbstractScoreView::_serveBallBottom);
    }

protected:
    void OnEnable() override;

private:
    void OnGoal(const GoalEventArgs& goal);
    void OnNewServe(const NewServeEventArgs& serve);
    engine::Routine PassServeBall(PlayerCourtSides serveSide);

    engine::Ref<engine::Text> _topPlayerNameLabel, _bottomPlayerNameLabel;
    engine::Ref<Controls::PortraitView> _topHead, _bottomHead;
    engine::Ref<ImageWithDustEffect> _serveBallTop, _serveBallBottom;
    engine::Handle _serveBallRoutine;
};

}  // namespace UI::Match
