#pragma once

class Judge;

/// What the match screen offers to the player. The referee owns it and passes the setters on, which tell a change
/// through the referee's events; writing a field tells nobody.
class MatchSwitches {
public:
    explicit MatchSwitches(const Judge& judge) : _judge(judge) {}

    bool IsScoreEnabled = true;
    bool IsAgentModeEnabled = true;
    bool IsPowerShotEnabled = true;
    bool IsLeaveMatchEnabled = true;

    /// Sets the switches for a new match. There are no events: the screen reads the switches when it opens.
    void OfferForNewMatch();

    void SetScoreEnabled(bool isEnabled);
    void SetAgentModeEnabled(bool isEnabled);
    void SetPowerShotEnabled(bool isEnabled);
    void SetLeaveMatchEnabled(bool isEnabled);

private:
    bool IsReplay() const;

    const Judge& _judge;
};
