#include "profile/offers/UnspentPoints.h"

#include "core/session/PlayerPrefsExt.h"

namespace Hints {

namespace {

constexpr std::string_view ToldPref = "hints.unspent-points.told";

void SetTold(bool wasTold) {
    if (PlayerPrefsExt::GetBool(ToldPref) == wasTold) return;

    PlayerPrefsExt::SetBool(ToldPref, wasTold);
    engine::Prefs::Save();
}

}  // namespace

bool UnspentPoints::IsReminderDue(std::int32_t points) {
    if (points < Many) SetTold(false);
    return points >= Many && !PlayerPrefsExt::GetBool(ToldPref);
}

void UnspentPoints::OnReminded() {
    SetTold(true);
}

}  // namespace Hints
