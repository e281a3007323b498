#pragma once

#include "engine/ui/graphics/Image.h"

namespace Data {
struct TournamentScheduleRecord;
}

/// Shows one of the player's tournament trophies as it turns, while it is shown itself. At most one of all turns,
/// because they share a stage: see TrophiesRenderer.
class TrophyView : public engine::RawImage {
public:
    /// Only the first two places have a trophy; for others it hides itself.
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
