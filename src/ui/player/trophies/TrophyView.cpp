#include "ui/player/trophies/TrophyView.h"

#include "engine/ui/files/LayoutClass.h"
#include "ui/player/trophies/TrophiesRenderer.h"

const engine::LayoutClass<TrophyView> trophyViewClass{"TrophyView"};

void TrophyView::Show(const Data::TournamentScheduleRecord& tournament, int place, int level) {
    Hide();
    _tournament = &tournament;
    _place = place;
    _level = level;
    Object().SetActive(place <= 2);
}

void TrophyView::HideLive() {
    if (_live) _live->Hide();
}

void TrophyView::OnEnable() {
    RawImage::OnEnable();
    HideLive();
    _live = this;
    SetTexture(TrophiesRenderer::Instance().StartRenderTrophy(*_tournament, _place, _level));
}

void TrophyView::OnDisable() {
    RawImage::OnDisable();
    if (!IsLive()) return;

    _live = nullptr;
    TrophiesRenderer::Instance().StopRenderTrophy();
}
