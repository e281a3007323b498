#pragma once

#include "engine/ui/graphics/Image.h"

namespace Data {
struct TournamentScheduleRecord;
}

/// Shows a turning tournament trophy of the player. Only one at a time turns, because all views share a stage: see
/// TrophiesRenderer.
class TrophyView : public engine::RawImage {
public:
    /// Shows the trophy for a place. Only the first two places have one; for others the view hides itself.
    void Show(const Data::TournamentScheduleRecord& tournament, int place, int level);
    void Hide() { Object().SetActive(false); }
    bool IsLive() const { return _live.Get() == this; }

    static void HideLive();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static inline engine::Ref<TrophyView> _live;

    const Data::TournamentScheduleRecord* _tournament = nullptr;
    int _place = 0, _level = 0;
};
