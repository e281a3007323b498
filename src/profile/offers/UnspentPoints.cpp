#include "profile/offers/UnspentPoints.h"

#include <algorithm>

#include "engine/storage/Prefs.h"

namespace Hints {

namespace {

constexpr std::string_view ToldPref = "hints.unspent-points.told";
constexpr std::int32_t Season = 30;  // about so many points are earned in one

void SetTold(std::int32_t points) {
    if (engine::Prefs::GetInt(ToldPref) == points) return;

    engine::Prefs::SetInt(ToldPref, points);
    engine::Prefs::Save();
}

}  // namespace

bool UnspentPoints::IsReminderDue(std::int32_t points) {
    const std::int32_t told = points < Many ? 0 : std::min(engine::Prefs::GetInt(ToldPref), points);
    SetTold(told);
    return points >= Many && (told == 0 || points >= told + Season);
}

void UnspentPoints::OnReminded(std::int32_t points) {
    SetTold(points);
}

}  // namespace Hints
