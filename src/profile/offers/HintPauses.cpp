#include "profile/offers/HintPauses.h"

#include "core/session/PlayerPrefsExt.h"
#include "core/util/TimeUtility.h"
#include "engine/base/Format.h"
#include "profile/controller/PlayerController.h"

namespace Hints {

namespace {

constexpr std::int64_t Evening = 12 * TimeUtility::HourLength, Week = TimeUtility::WeekLength;
constexpr std::int32_t PassesBeforeWeek = 2;
constexpr std::string_view EveningEndKey = "hints.evening-end";

std::string EndKey(TutorialStepId subject) {
    return engine::Format("hints.{0}.pause-end", subject);
}
std::string PassesKey(TutorialStepId subject) {
    return engine::Format("hints.{0}.passed-over", subject);
}

}  // namespace

bool HintPauses::IsPausing(TutorialStepId subject) {
    return PlayerController::ServerTime() < PlayerPrefsExt::GetLong(EndKey(subject));
}

bool HintPauses::HasSuggested() {
    return PlayerController::ServerTime() < PlayerPrefsExt::GetLong(EveningEndKey);
}

void HintPauses::OnSaid(TutorialStepId subject) {
    const std::int64_t now = PlayerController::ServerTime();
    const std::int32_t passes = engine::Prefs::GetInt(PassesKey(subject)) + 1;
    engine::Prefs::SetInt(PassesKey(subject), passes);
    PlayerPrefsExt::SetLong(EndKey(subject), now + (passes < PassesBeforeWeek ? Evening : Week));
    if (subject != TutorialStepId::AdaptiveSkillPoints) PlayerPrefsExt::SetLong(EveningEndKey, now + Evening);
    engine::Prefs::Save();
}

void HintPauses::OnFollowed(TutorialStepId subject) {
    engine::Prefs::SetInt(PassesKey(subject), 0);
    PlayerPrefsExt::SetLong(EndKey(subject), PlayerController::ServerTime() + Evening);
    engine::Prefs::Save();
}

}  // namespace Hints
