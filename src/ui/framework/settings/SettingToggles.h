#pragma once

#include "engine/ui/controls/Toggle.h"

/// Binds the toggle beside it to one switch of the game.
class SettingToggle : public engine::Component {
public:
    void OnToggleSwitch(bool value) { Setting() = value; }

protected:
    void OnEnable() override;
    virtual bool& Setting() const = 0;
};

/// Whether the score is announced during a match.
class AnnouncementsDisplayUI : public SettingToggle {
protected:
    bool& Setting() const override;
};

/// Whether the opponent's recovery is always weak.
class WeekRecoveryUI : public SettingToggle {
protected:
    bool& Setting() const override;
};
