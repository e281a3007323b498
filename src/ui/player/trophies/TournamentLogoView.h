#pragma once

#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"

namespace Data {
struct TournamentInfo;
}

/// A tournament's logo, with the level at which it is played and a star for each step of its difficulty.
class TournamentLogoView : public engine::Component {
public:
    void Init(const Data::TournamentInfo& tournament, int level) const;

    template <class V> static void Fields(V& v) {
        v("_logoImage", &TournamentLogoView::_logoImage, engine::MayBeAbsent);
        v("_levelLabel", &TournamentLogoView::_levelLabel);
        v("_difficultyStars", &TournamentLogoView::_difficultyStars);
    }

private:
    engine::Ref<engine::Image> _logoImage;
    engine::Ref<engine::Text> _levelLabel;
    std::vector<engine::Ref<engine::SceneObject>> _difficultyStars;
};
