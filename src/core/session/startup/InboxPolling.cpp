#include "core/session/startup/InboxPolling.h"

#include "backend/messages/InboxMessages.h"
#include "backend/requests/IBackend.h"
#include "core/session/Grid.h"
#include "core/session/PlayerPrefsExt.h"
#include "core/util/TimeUtility.h"

namespace Session {
namespace {

constexpr std::string_view OfferWallTimeKey = "ads.offerwalltime";
constexpr std::string_view IntervalIndexKey = "ads.checkintervalindex";

}  // namespace

void InboxPolling::ReadStoredState() {
    _offerWallOpenTime = PlayerPrefsExt::GetLong(OfferWallTimeKey);
    _intervalIndex = IsOfferWallRecent() ? engine::Prefs::GetInt(IntervalIndexKey, Off) : Off;
}

void InboxPolling::SetOfferWallOpenTime(std::int64_t time) {
    _offerWallOpenTime = time;
    PlayerPrefsExt::SetLong(OfferWallTimeKey, time);
    StoreIntervalIndex(0);
}

void InboxPolling::PollIfDue() {
    if (_intervalIndex < 0 || _intervalIndex >= std::ssize(Intervals)) return;

    const Networking::RequestMessage* last = Grid::Backend->LastRequest();
    if (!last || Grid::Backend->HasRunningRequest()) return;
    if (TimeUtility::UnixTimeStampNow() < last->Timestamp + Intervals[_intervalIndex]) return;

    StoreIntervalIndex(_intervalIndex + 1);
    AskForMessages();
}

void InboxPolling::OnResumed() const {
    if (IsOfferWallRecent() && _intervalIndex == 0) AskForMessages();
}

Networking::RequestTaskPtr<> InboxPolling::AskForMessages() {
    return Grid::Backend->SendRequest(Networking::Messages::GetMessagesRequest(), Networking::RequestStrategy::Silent);
}

bool InboxPolling::IsOfferWallRecent() const {
    return TimeUtility::UnixTimeStampNow() - _offerWallOpenTime < OfferWallPollingTime;
}

void InboxPolling::StoreIntervalIndex(std::int32_t index) {
    _intervalIndex = index;
    engine::Prefs::SetInt(IntervalIndexKey, index);
    engine::Prefs::Save();
}

}  // namespace Session
