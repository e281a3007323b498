/*
 * Holds the rules for what the match screen may offer. The setters go through one helper that
 * raises the referee's event, while OfferForNewMatch writes the fields directly. Both ask the
 * referee whether this is a replay, so it must know the new match before the switches are set.
 */
#include "match/referee/MatchSwitches.h"

#include <utility>

#include "core/session/Grid.h"
#include "match/referee/Judge.h"
#include "profile/controller/PlayerController.h"

namespace {

// Stores first and raises afterwards, so a listener that reads the switch sees the new value;
// setting the same value again raises nothing.
void SetSwitch(bool& value, bool newValue, const engine::Event<bool>& changed) {
    if (std::exchange(value, newValue) != newValue) changed.Raise(newValue);
}

}  // namespace

void MatchSwitches::OfferForNewMatch() {
    const bool isCareer = Grid::PLC->PlayerData != nullptr;  // without a profile nothing is locked
    IsAgentModeEnabled = !IsReplay() && (!isCareer || Grid::PLC->IsAgentModeUnlocked());
    IsPowerShotEnabled = !IsReplay() && (!isCareer || Grid::PLC->IsPowerShotUnlocked());
    IsLeaveMatchEnabled = true;
}

void MatchSwitches::SetScoreEnabled(bool isEnabled) {
    SetSwitch(IsScoreEnabled, isEnabled, Judge::ScoreEnabledChanged);
}

void MatchSwitches::SetAgentModeEnabled(bool isEnabled) {
    // Enabling what is already enabled passes even in a replay, and has no effect.
    if (isEnabled && !IsAgentModeEnabled && IsReplay())
        throw engine::Exception("Agent mode can not be enabled in replay");
    SetSwitch(IsAgentModeEnabled, isEnabled, Judge::AgentModeEnabledChanged);
}

void MatchSwitches::SetPowerShotEnabled(bool isEnabled) {
    if (isEnabled && IsReplay()) throw engine::Exception("Power shot mode can not be enabled in replay");
    SetSwitch(IsPowerShotEnabled, isEnabled, Judge::PowerShotAvailabilityChanged);
}

void MatchSwitches::SetLeaveMatchEnabled(bool isEnabled) {
    SetSwitch(IsLeaveMatchEnabled, isEnabled, Judge::LeaveMatchAvailabilityChanged);
}

bool MatchSwitches::IsReplay() const {
    return _judge.IsMatchOfType(MatchTypes::Replay);
}
